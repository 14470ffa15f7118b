"""Fails where a room includes a header of a room that it doesn't link.

usage: check_includes.py SOURCES ROOMS STAMP
ROOMS has a line for each room: its name, its folder below SOURCES and the libraries it links, separated by semicolons.
"""
import pathlib
import re
import sys

sources, rooms, stamp = map(pathlib.Path, sys.argv[1:])
folders, uses = {}, {}
for line in rooms.read_text().splitlines():
    name, folder, *links = line.split(";")
    uses[name] = links
    if folder:
        folders[folder] = name


def room_of(path):
    """The room of the innermost folder."""
    return next((folders[str(folder)] for folder in path.parents if str(folder) in folders), None)


def reachable(name, seen):
    if name not in seen:
        seen.add(name)
        for link in uses.get(name, ()):
            reachable(link, seen)
    return seen


allowed = {name: reachable(name, set()) for name in uses}
wrong = []
for file in sorted(sources.rglob("*.?pp")):
    room = room_of(file.relative_to(sources))
    for number, line in enumerate(file.read_text().splitlines(), 1):
        header = re.match(r'#include "(.+)"', line)
        other = header and room_of(pathlib.PurePath(header[1]))
        if room and other and other not in allowed[room]:
            wrong.append(f"{file}:{number}: error: {room} may not use {other}; its CMakeLists.txt names what it may.")
if wrong:
    sys.exit("\n".join(wrong))
stamp.touch()
