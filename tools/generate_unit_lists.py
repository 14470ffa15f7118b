"""Writes the arms and the facilities of data/arms.tsv and data/facilities.tsv as lists for macros.

An arm has its code, its name, the category of its troops, and the series that have it, by their numbers. A facility can be of
several categories."""

import sys
from pathlib import Path

from generating import read_table, write_if_changed


def macro(head, entries):
    return f"#define {head}" + "".join(f" \\\n    {entry}" for entry in entries)


def troops(arm):
    return " ".join(f"TROOP({series}{arm['code']})" for series in arm["series"].split())


def categories(facility):
    return " | ".join(f"UnitCategory::{category}" for category in facility["categories"].split())


def main():
    arms, facilities, out = map(Path, sys.argv[1:])
    text = "\n".join([
        "// Written by the build from data/arms.tsv and data/facilities.tsv.",
        "#pragma once", "",
        "// ARM(code, name, category, troops) for every arm; its troops are TROOP(id) for each series that has it.",
        macro("ARMS(ARM, TROOP)", [f"ARM({arm['code']}, {arm['name']}, {arm['category']}, {troops(arm)})" for arm in read_table(arms)]),
        "",
        "// FACILITY(name, id, category), by rising id.",
        macro("FACILITIES(FACILITY)",
              [f"FACILITY({facility['name']}, {facility['id']}, {categories(facility)})" for facility in read_table(facilities)]),
        ""])
    write_if_changed(out / "unit_lists.hpp", text)


if __name__ == "__main__":
    main()
