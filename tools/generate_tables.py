"""Writes the lists of configuration tables and the sources that compile them from data/tables.tsv, and prints the sources' paths.

Columns of the file: the table's class; its header below src/config, without ".hpp"; its places in the four load blocks, in the
order of resolving and in that of the split by battle ("-": in none); whether the configuration provider has a plain getter."""

import sys
from pathlib import Path

from generating import read_table, write_if_changed, wrong_line

LISTS = {
    "COMMON_TABLES": "common",
    "CLIENT_TABLES": "client",
    "DATA_SERVER_TABLES": "dataserver",
    "BATTLE_SERVER_TABLES": "battleserver",
    "ALL_TABLES": "resolve",
    "BATTLE_TABLES": "split",
}


def read_tables(path):
    tables = read_table(path)
    for number, table in enumerate(tables, 2):
        *places, getter = list(table.values())[2:]
        if not all(place == "-" or place.isdecimal() for place in places) or getter not in ("yes", "no"):
            wrong_line(path, number, "\t".join(table.values()), "The places are numbers or '-', the getter is 'yes' or 'no'.")
    return tables


def in_order(tables, column):
    """The names of the tables that have a place in this column, by place."""
    places = {}
    for table in tables:
        if table[column] != "-":
            place = int(table[column])
            if place in places:
                sys.exit(f"{places[place]} and {table['table']} share place {place} of column {column}.")
            places[place] = table["table"]
    return [places[place] for place in sorted(places)]


def macro(name, tables):
    return f"#define {name}(DO)" + "".join(f" \\\n    DO({table})" for table in tables)


def lists(tables):
    with_getter = [table for table in tables if table["getter"] == "yes"]
    return "\n".join([
        "// Written by the build from data/tables.tsv: NAME(DO) is DO(Table) for every table of that list, in its order.",
        "#pragma once", "",
        "namespace Dorrik {",
        *(f"struct {table['table']};" for table in tables),
        "}", "",
        *(macro(name, in_order(tables, column)) for name, column in LISTS.items()),
        macro("TABLES_WITH_GETTER", in_order([table for table in with_getter if table["split"] == "-"], "resolve")),
        macro("BATTLE_TABLES_WITH_GETTER", in_order(with_getter, "split")), ""])


def operations(header, tables):
    return "\n".join([
        "// Written by the build from data/tables.tsv.",
        f'#include "config/{header}.hpp"',
        '#include "config/core/table_operations_impl.hpp"', "",
        *(f"template struct Dorrik::TableOperations<Dorrik::{table['table']}>;" for table in tables if table["header"] == header),
        ""])


def all_tables(headers):
    return "\n".join(["// Written by the build from data/tables.tsv: every table of the set.", "#pragma once", "",
                      *(f'#include "config/{header}.hpp"' for header in headers), ""])


def main():
    data, out = map(Path, sys.argv[1:])
    tables = read_tables(data)
    write_if_changed(out / "table_lists.hpp", lists(tables))
    headers = sorted({table["header"] for table in tables})
    write_if_changed(out / "all_tables.hpp", all_tables(headers))
    sources = []
    for header in headers:
        sources.append(out / f"{header}.cpp")
        write_if_changed(sources[-1], operations(header, tables))
    print(";".join(map(str, sources)), end="")


if __name__ == "__main__":
    main()
