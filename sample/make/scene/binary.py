"""The scene file as the game reads it: sections of events of commands, with its paddings and running numbers."""
import struct
from dataclasses import dataclass

CLOSE, OPEN, HEADER, JUMP = 0, 1, 2, 118
UNREAD_START = bytes(10)
PADDING = bytes(2)


@dataclass
class Op:
    code: int
    params: bytes = b""
    label: str = ""   # jumps may name this command
    target: str = ""  # of a jump


def field(sort, value):
    """One parameter behind its kind word, which the game doesn't read: h 16 bits, i 32 bits, t a text."""
    return bytes(2) + (value.encode() + b"\0" if sort == "t" else struct.pack("<" + sort, value))


def stream(event):
    """Each code of an event as it stands in the file, with whether padding follows it."""
    after_open = False
    for op in event + [Op(CLOSE)]:
        yield op, after_open and op.code != OPEN
        if op.code == HEADER and not after_open:
            yield Op(CLOSE), True  # the game swallows the next close after such a header: this is the one
        after_open = op.code == OPEN


def running_numbers(sections):
    """Label → the number of its command. Sections, events and swallowed closes count as well."""
    numbers, number = {}, -1
    for section in sections:
        number += 1
        for event in section:
            number += 1
            for op, _ in stream(event):
                number += 1
                numbers[op.label] = number
    return numbers


def pack(sections):
    """sections: lists of events, each a list of Op without the close that ends it."""
    numbers = running_numbers(sections)

    def command(op, padded):
        params = field("i", numbers[op.target]) if op.code == JUMP else op.params
        return struct.pack("<h", op.code) + params + PADDING * padded

    offsets, body = b"", b""
    for section in sections:
        offsets += struct.pack("<i", len(UNREAD_START) + 4 * len(sections) + len(body))
        body += struct.pack("<h", len(section))
        for event in section:
            body += bytes(2) + b"".join(command(op, padded) for op, padded in stream(event))
    return UNREAD_START + offsets + body
