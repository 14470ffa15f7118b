"""What the generators share."""

import sys


def read_table(path):
    """The lines of a file of data/ as dictionaries by column."""
    lines = path.read_text("utf-8").splitlines()
    columns = lines[0].split("\t")
    rows = []
    for number, line in enumerate(lines[1:], 2):
        cells = line.split("\t")
        if len(cells) != len(columns):
            wrong_line(path, number, line, f"There are {len(columns)} columns with a tab (no spaces) between them: "
                                           f"{', '.join(columns)}.")
        rows.append(dict(zip(columns, cells)))
    return rows


def wrong_line(path, number, line, reason):
    sys.exit(f"{path}:{number}: {reason}\n    {line}")


def write_if_changed(path, text):
    if not path.exists() or path.read_text("utf-8") != text:
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(text, "utf-8")
