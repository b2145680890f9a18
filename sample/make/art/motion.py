"""Animations made of pictures that move. Places count from the middle, y up; turns are clockwise degrees, times seconds."""
import json

from art.shapes import save


def part(picture, keys, anchor=None):
    """keys: (time, values) with at, scale, rotation, opacity or tint; what is left out stays."""
    return {"picture": picture + ".png"} | ({"anchor": anchor} if anchor else {}) | {"keys": [{"time": round(time, 3)} | rounded(values) for time, values in keys]}


def rounded(values):
    return {name: [round(one, 3) for one in value] if isinstance(value, (tuple, list)) else round(value, 3) for name, value in values.items()}


def still(picture, at=(0, 0), scale=1, **more):
    return part(picture, [(0, {"at": at, "scale": (scale, scale)} | more)])


def life(picture, start, length, at=(0, 0), scale=1, turn=None, shine=(0, 1, 0), steps=6, tint=None, anchor=None):
    """A picture that shows from start on for that long; at, scale and turn may be functions of the share lived.

    scale is a number or a pair; shine gives the opacity at even steps of its life.
    """
    moving = [(name, what) for name, what in (("at", at), ("scale", scale), ("rotation", turn)) if callable(what)]
    first = {"at": at, "scale": scale} | ({"rotation": turn} if turn is not None else {}) | ({"tint": [channel * 255 for channel in tint]} if tint else {})
    keys = []
    for step in range(steps + 1):
        share = step / steps
        place, rest = divmod(share * (len(shine) - 1), 1)
        place = int(place)
        light = shine[place] + (shine[min(place + 1, len(shine) - 1)] - shine[place]) * rest
        pose = ({} if step else first) | {name: path(share) for name, path in moving} | {"opacity": light * 255}
        if "scale" in pose and not isinstance(pose["scale"], tuple):
            pose["scale"] = (pose["scale"], pose["scale"])
        keys.append((start + share * length, pose))
    if start > 0:
        keys.insert(0, (0, keys[0][1] | {"opacity": 0}))
        if shine[0]:
            keys.insert(1, (start - 0.001, {"opacity": 0}))
    if shine[-1]:
        keys.append((start + length + 0.001, {"opacity": 0}))
    return part(picture, keys, anchor)


def looping(total, picture, start, length, at, **more):
    """A life inside a loop of that length: what runs past the end goes on at the beginning."""
    start %= total
    late = max(start + length - total, 0) / length
    part_of = lambda first, last: lambda share: at(first + (last - first) * share)
    lives = [life(picture, start, length * (1 - late), at=part_of(0, 1 - late), shine=(1, 1), **more)]
    return lives + ([life(picture, 0, length * late, at=part_of(1 - late, 1), shine=(1, 1), **more)] if late > 0.02 else [])


def sized(parts, factor):
    """The same, larger or smaller, about the middle."""
    grown = lambda key: key | {name: [value * factor for value in key[name]] for name in ("at", "scale") if name in key}
    return [one | {"keys": [rounded(grown(key)) for key in one["keys"]]} for one in parts]


class Film:
    """One animation file, with its pictures beside it."""

    def __init__(self, file):
        self.file, self.skeletons = file, {}

    def picture(self, name, drawing):
        save(drawing, self.file.parent / f"{name}.png")
        return name

    def movement(self, skeleton, name, parts, length=None, loop=False, size=None):
        """Without a length it ends with its last key."""
        length = length or max(key["time"] for part in parts for key in part["keys"])
        entry = self.skeletons.setdefault(skeleton, {"name": skeleton} | ({"size": size} if size else {}) | {"movements": []})
        entry["movements"].append({"name": name, "duration": length, "loop": loop, "parts": parts})

    def write(self):
        self.file.parent.mkdir(parents=True, exist_ok=True)
        self.file.write_text(json.dumps({"skeletons": list(self.skeletons.values())}, separators=(",", ":")))
