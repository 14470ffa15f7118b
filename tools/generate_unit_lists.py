"""Writes the arms and the facilities of data/arms.tsv and data/facilities.tsv as lists for macros.

An arm has its code, its name, the category of its troops, and the countries that have it, by their numbers. A facility can be of
several categories."""

import csv
import sys
from pathlib import Path


def read(path):
    with open(path, encoding="utf-8", newline="") as file:
        return list(csv.DictReader(file, delimiter="\t"))


def macro(head, entries):
    return f"#define {head}" + "".join(f" \\\n    {entry}" for entry in entries)


def troops(arm):
    return " ".join(f"TROOP({country}{arm['code']})" for country in arm["countries"].split())


def categories(facility):
    return " | ".join(f"UnitCategory::{category}" for category in facility["categories"].split())


def main():
    arms, facilities, out = sys.argv[1:]
    text = "\n".join([
        "// Written by the build from data/arms.tsv and data/facilities.tsv.",
        "#pragma once", "",
        "// ARM(code, name, category, troops) for every arm; its troops are TROOP(id) for each country that has it.",
        macro("ARMS(ARM, TROOP)", [f"ARM({arm['code']}, {arm['name']}, {arm['category']}, {troops(arm)})" for arm in read(arms)]),
        "",
        "// FACILITY(name, id, category), by rising id.",
        macro("FACILITIES(FACILITY)",
              [f"FACILITY({facility['name']}, {facility['id']}, {categories(facility)})" for facility in read(facilities)]),
        ""])
    target = Path(out) / "unit_lists.hpp"
    if not target.exists() or target.read_text("utf-8") != text:
        target.write_text(text, "utf-8")


if __name__ == "__main__":
    main()
