"""Writes the C++ of one enumeration from its members in data/enums and its line of data/enums.tsv."""

import argparse
import sys
from pathlib import Path

# A member that is called like one of these gets an underscore behind its name in code; its text stays as it is.
RESERVED = set("""
    alignas alignof and and_eq asm auto bitand bitor bool break case catch char char8_t char16_t char32_t class compl concept
    const consteval constexpr constinit const_cast continue co_await co_return co_yield decltype default delete do double
    dynamic_cast else enum explicit export extern false float for friend goto if inline int long mutable namespace new noexcept
    not not_eq nullptr operator or or_eq private protected public register reinterpret_cast requires return short signed sizeof
    static static_assert static_cast struct switch template this thread_local throw true try typedef typeid typename union
    unsigned using virtual void volatile wchar_t while xor xor_eq
    BUFSIZ DEBUG EOF INFINITY NAN NULL RAND_MAX assert errno linux major makedev minor stderr stdin stdout unix
""".split())

WORD = (1 << 64) - 1
SCANNED = 8  # so many members are compared in turn; beyond it a hash is faster


def mix(one, other):
    product = (one ^ 0x9E3779B97F4A7C15) * (other ^ 0xD1B54A32D192ED03)
    return (product ^ product >> 64) & WORD


def word(text):
    return int.from_bytes(text, "little")


def hash_name(name, seed):
    """The hash that src/platform/basics/enums.cpp computes."""
    text = name.encode()
    hashed = seed + len(text) & WORD
    if len(text) >= 8:
        at = 0
        while len(text) - at > 16:
            hashed = mix(word(text[at:at + 8]), hashed)
            at += 8
        return mix(word(text[at:at + 8]) ^ hashed, word(text[-8:]))
    if len(text) >= 4:
        return mix(word(text[:4]) ^ hashed, word(text[-4:]))
    return mix(int.from_bytes(bytes([len(text)]) + text, "big"), seed)


def hash_value(value, seed):
    return mix(value & WORD, seed)


def power_of_two(least):
    return 1 << (least - 1).bit_length()


def perfect_hash(keys, hash_key):
    """Seed, shifts and slots that give every key of {key: position} a slot of its own.

    The keys of one bucket move by one shift; the fullest buckets choose first."""
    bucket_count = power_of_two(-(-len(keys) // 4))
    slot_count = power_of_two(2 * len(keys))
    for attempt in range(1, 1000):
        seed = attempt * 0xA0761D6478BD642F & WORD
        buckets = [[] for _ in range(bucket_count)]
        for key, position in keys.items():
            hashed = hash_key(key, seed)
            buckets[hashed & bucket_count - 1].append((hashed >> 32, position))
        shifts = [0] * bucket_count
        slots = [None] * slot_count
        for bucket in sorted(range(bucket_count), key=lambda b: -len(buckets[b])):
            for shift in range(slot_count):
                places = [home + shift & slot_count - 1 for home, _ in buckets[bucket]]
                if len(set(places)) == len(places) and all(slots[place] is None for place in places):
                    break
            else:
                break
            shifts[bucket] = shift
            for place, (_, position) in zip(places, buckets[bucket]):
                slots[place] = position
        else:
            return seed, shifts, [slot or 0 for slot in slots]
    sys.exit("no perfect hash found")


def read_members(path):
    """(name, value, display text) of every line."""
    members = []
    for line in path.read_text(encoding="utf-8").splitlines():
        name, value, *display = line.split("\t")
        members.append((name, int(value), display[0] if display else name))
    return members


def identifier(name):
    return name + "_" if name in RESERVED else name


def literal(text):
    return '"' + text.replace("\\", "\\\\").replace('"', '\\"') + '"sv'


def index_code(name, keys, hash_key):
    """The array definitions and the initialiser of an EnumIndex; nothing where comparing in turn is as good."""
    if len(keys) <= SCANNED:
        return "", "{}"
    seed, shifts, slots = perfect_hash(keys, hash_key)
    arrays = "".join(f"constexpr std::uint16_t {name}{part}[] = {{{', '.join(map(str, numbers))}}};\n"
                     for part, numbers in (("Shifts", shifts), ("Slots", slots)))
    return arrays, f"{{{seed}u, {name}Shifts, {name}Slots}}"


def header(enum, members, aliases):
    scope = enum.namespace.replace(".", "::")
    name = enum.name
    lines = [f"// Written by the build from {enum.source}.", "#pragma once", ""]
    lines += ['#include "config/enums/enum_extensions.hpp"' if enum.operations else '#include "platform/basics/enums.hpp"', ""]
    lines += [f"namespace {scope} {{", "", f"enum class {name} : std::{enum.underlying}_t {{"]
    lines += [f"    {identifier(member)} = {value}," for member, value, _ in members]
    lines += ["};", ""]
    if enum.comparer:
        lines += [f"using {name}Comparer = EnumComparer<{name}>;", ""]
    if aliases:
        member_of = {value: member for member, value, _ in reversed(members)}
        lines += [f"struct {name}Alias {{"]
        lines += [f"    static constexpr {name} {identifier(alias)} = {name}::{identifier(member_of[value])};"
                  for alias, value, _ in aliases]
        lines += ["};", ""]
    lines += [f"}}  // namespace {scope}", ""]
    if enum.operations:
        base = "FlagEnumExtensions" if enum.flags else "EnumExtensions"
        lines += ["namespace Dorrik {", f"using {name}Extensions = {base}<{scope}::{name}>;", "}", ""]
    lines += ["template <>", f"struct platform::EnumInfo<{scope}::{name}> {{", "    static const EnumTable Table;", "};", ""]
    return "\n".join(lines)


def source(enum, members):
    values = [value for _, value, _ in members]
    run = next((i for i, value in enumerate(values) if value != values[0] + i), len(values))
    by_name, name_index = index_code("Name", {name: i for i, (name, _, _) in enumerate(members)}, hash_name)
    rest = {}
    for i, value in enumerate(values[run:], run):
        rest.setdefault(value, i)
    by_value, value_index = index_code("Value", rest, hash_value)
    table = f"{literal(f'{enum.namespace}.{enum.name}')}, Members, {run}, {name_index}, {value_index}"
    scope = enum.namespace.replace(".", "::")
    return "\n".join([
        f"// Written by the build from {enum.source}.",
        f'#include "{enum.header}"', "",
        "using namespace std::string_view_literals;", "",
        "namespace {", "",
        "constexpr platform::EnumMember Members[] = {",
        *(f"    {{{literal(name)}, {value}, {literal(display)}}}," for name, value, display in members),
        "};", by_name + by_value,
        "}  // namespace", "",
        f"constinit const platform::EnumTable platform::EnumInfo<{scope}::{enum.name}>::Table{{{table}}};", ""])


def main():
    parser = argparse.ArgumentParser(description=__doc__)
    parser.add_argument("data", type=Path, help="data/enums")
    parser.add_argument("out", type=Path, help="where the headers' include paths begin")
    parser.add_argument("path", help="of the enumeration below both: QuilpSDK/PayWay")
    for column in ("name", "namespace", "underlying"):
        parser.add_argument(column)
    for column, yes in (("flags", "yes"), ("comparer", "yes"), ("operations", "all")):
        parser.add_argument(column, type=lambda text, yes=yes: text == yes)
    enum = parser.parse_args()
    enum.source = f"data/enums/{enum.path}.tsv"
    enum.header = f"enums/{enum.path}.hpp"

    members = read_members(enum.data / f"{enum.path}.tsv")
    aliases = enum.data / "aliases" / f"{enum.name}Alias.tsv"
    target = enum.out / "enums" / enum.path
    target.parent.mkdir(parents=True, exist_ok=True)
    target.with_suffix(".hpp").write_text(header(enum, members, read_members(aliases) if aliases.exists() else []), "utf-8")
    target.with_suffix(".cpp").write_text(source(enum, members), "utf-8")


if __name__ == "__main__":
    main()
