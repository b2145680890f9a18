"""The pictures behind stories; each is "img/Mmap/" and its place in this list, from 1."""
BACKGROUNDS = ["beacon", "ford", "maples", "gorge", "stockade", "city", "night_river", "first_snow"]
