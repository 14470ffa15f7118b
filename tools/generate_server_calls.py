"""Writes the proxies of the account SDK's servers from data/server_calls.tsv, and prints the sources' paths.

Columns of the file: the server; the operation; its result, a record or "text"; the headers that the call sets, from arguments of
their names or with the value behind "="; the fields of its form, which are arguments too, ":int" for whole numbers."""

import sys
from pathlib import Path

from generating import read_table, write_if_changed

NOTE = "// Written by the build from data/server_calls.tsv."


class Operation:
    def __init__(self, row):
        self.name = row["operation"]
        self.result = "std::string" if row["result"] == "text" else row["result"]
        self.key = f"{prefix(row['server'])}/{self.name.lower()}"
        headers = [header.partition("=") for header in row["headers"].split()]
        fields = [field.partition(":") for field in row["form"].split()]
        self.headers = [(name, f'"{value}"' if fixed else name) for name, fixed, value in headers]
        self.form = [(name, f"std::to_string({name})" if kind else name) for name, _, kind in fields]
        self.arguments = [("OptionalText", name) for name, fixed, _ in headers if not fixed]
        self.arguments += [("std::int32_t" if kind else "OptionalText", name) for name, _, kind in fields]

    def forms(self):
        """The name, the result and the function of the client of the waiting form and of the task."""
        result = f"std::optional<{self.result}>"
        yield self.name, result, "Invoke"
        yield f"{self.name}Async", f"platform::Task<{result}>", "InvokeAsync"

    def parameters(self, *first, default=""):
        own = [f"{kind} {name}" for kind, name in self.arguments]
        return ", ".join([*first, *own, f"const OptionalInvokeOption& invokeOption{default}"])

    def request(self):
        parts = [f".{part} = {{{', '.join(f'{{{chr(34)}{name}{chr(34)}, {value}}}' for name, value in pairs)}}}"
                 for part, pairs in (("Headers", self.headers), ("Form", self.form)) if pairs]
        return f"{{{', '.join(parts)}}}"


def prefix(server):
    return f"quilpsdk_server/{server.lower()}"


def header(server, operations):
    name = f"{server}Server"
    constant = f'    static constexpr std::string_view InvokeKeyPrefix = "{prefix(server)}";'

    def declarations(start, end, *first):
        return [f"    {start}{result} {form}({operation.parameters(*first, default=' = {}')}){end};"
                for operation in operations for form, result, _ in operation.forms()]

    return "\n".join([
        NOTE, "#pragma once", "",
        '#include "sdk/proxies/server_call.hpp"',
        '#include "sdk/records/gm_results.hpp"' if server == "GM" else '#include "sdk/records/results.hpp"', "",
        "namespace Dorrik::QuilpSDK {", "",
        f"class I{name} : public platform::RemoteServer {{", "public:",
        *declarations("virtual ", " = 0"), "};", "",
        f"class {name} : public I{name} {{", "public:", constant, "",
        "    // The client belongs to the caller.",
        f"    explicit {name}(platform::RemoteClient* client) : _client(client) {{}}", "",
        *declarations("", " override"),
        "    platform::RemoteClient* Client() const override { return _client; }", "",
        "private:", "    platform::RemoteClient* const _client;", "};", "",
        f"class {name}Extensions {{", "public:", constant, "",
        *declarations("static ", "", "platform::RemoteClient* client"), "};", "",
        "}  // namespace Dorrik::QuilpSDK", ""])


def source(server, operations):
    name = f"{server}Server"
    lines = [NOTE, f'#include "sdk/proxies/{server.lower()}_server.hpp"', "", "namespace Dorrik::QuilpSDK {", ""]
    for operation in operations:
        for form, result, invoke in operation.forms():
            arguments = ", ".join(["ClientOf(*this)", *(name for _, name in operation.arguments), "invokeOption"])
            lines += [
                f"{result} {name}Extensions::{form}({operation.parameters('platform::RemoteClient* client')}) {{",
                f"    return Existing(client).{invoke}<{operation.result}>(",
                f'        "{operation.key}", {operation.request()}, invokeOption);', "}",
                f"{result} {name}::{form}({operation.parameters()}) {{",
                f"    return {name}Extensions::{form}({arguments});", "}", ""]
    return "\n".join([*lines, "}  // namespace Dorrik::QuilpSDK", ""])


def main():
    data, folder = Path(sys.argv[1]), Path(sys.argv[2])
    servers = {}
    for row in read_table(data):
        servers.setdefault(row["server"], []).append(Operation(row))
    for server, operations in servers.items():
        target = folder / "sdk/proxies" / f"{server.lower()}_server.cpp"
        write_if_changed(target.with_suffix(".hpp"), header(server, operations))
        write_if_changed(target, source(server, operations))
        print(target, end=";")


if __name__ == "__main__":
    main()
