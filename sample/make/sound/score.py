"""The music: phrases of four bars, strung together to pieces. All keep to one scale, so no jingle clashes with them."""
from sound.instruments import *

PHRASES = {  # the lowest step of each bar's chord; then the tune: steps of the scale, each with its beats unless it has one
    "river": ("0 2 -1 0", "4:3 5 7:3 5 4:2 2:2 3:4"),
    "bank": ("0 -2 -1 0", "4:3 5 8:3 7 5:2 4:2 2:4"),
    "reeds": ("0 1 -1 -2", "5:1.5 6:.5 5 3 4:2 3:2 2:1.5 3:.5 4 2 1:4"),
    "hill": ("0 -2 -1 0", "7:1.5 8:.5 7 5 6:2 5:2 4:1.5 5:.5 6 4 5:4"),
    "dusk": ("0 1 -2 0", "3:3 4 3:4 1:3 2 0:4"),
    "moon": ("-1 0 1 -2", "7:2 9:2 8:3 7 6:2 4:2 6:4"),
    "mist": ("0 2 -1 0", "2:4 4:4 5:3 4 2:4"),
    "lake": ("-1 0 1 -1", "0:4 2:2 3:2 4:8"),
    "crane": ("0 -1 2 -2", "7:3 5 4:4 5:2 4:2 3:4"),
    "lamp": ("-1 0 -2 0", "4:3 3 2:4 1:2 3:2 0:4"),
    "letter": ("-1 1 0 -1", "4:2 5 4 3:3 4 2:2 3 5 4:4"),
    "road": ("0 3 2 0", "5 5 7:2 8 7 5:2 4 5 7:2 5:4"),
    "ridge": ("0 -1 2 0", "8 8 10:2 9 8 7:2 5 7 4:2 5:4"),
    "ford": ("0 1 -1 -2", "7:1.5 5:.5 4 5 3:2 4:2 2:1.5 3:.5 4 5 6:4"),
    "camp": ("0 -1 -2 0", "8:1.5 7:.5 5:2 7:1.5 5:.5 4:2 3 4 5 7 5:4"),
    "mile": ("2 1 0 -2", "4 5 4 2 3:2 4:2 5:1.5 6:.5 7 5 6:4"),
    "banner": ("0 0 -2 -1", "5:1.5 6:.5 7 5 8:2 7:2 5 7 6 5 4:2 5:2"),
    "drill": ("-1 2 -2 0", "4 4 5 7 4:2 2:2 3 3 5 6 5:4"),
    "charge": ("0 2 -1 -2", "10:1.5 9:.5 8 7 9:2 7:2 7 8 7 5 6:4"),
    "wolf": ("-1 2 0 -1", "4:1.5 5:.5 4 2 4:2 5:2 7:1.5 5:.5 4 5 4:4"),
    "spears": ("0 -1 2 -1", "7 7 8 7 5:2 4:2 5 5 7 5 4:4"),
    "dust": ("-1 -1 2 -2", "2:3 3 4:4 5:3 4 3:4"),
    "night": ("-1 0 2 -1", "9:2 7 8 8:2 7 5 7:2 5 4 5:4"),
    "ring": ("-1 -1 2 -1", "4:.5 4:.5 5 4 2 4:.5 4:.5 5 7:2 5:.5 5:.5 4 5 4 2:4"),
    "gate": ("-1 -2 -1 1", "4:4 3:3 4 2:2 4:2 1:4"),
    "tower": ("-1 2 0 -1", "9:3 7 7:2 5:2 8:3 7 4:4")}

# In half beats, which tone of the chord the strings pluck; the phrases of a piece take turns.
BROKEN = ("01232132", "02321232", "02130213")

DRUMS = {  # a stroke each half beat, a bar a group: O deep, o light
    "slow": "O.......", "walk": "O...o...", "march": "O.ooO.oo O.ooO.oo O.ooO.oo O.ooOooo", "doom": "O..oO.o. O..oO.oo O..oO.o. O.O.Oooo"}

PIECES = {  # seconds of a beat, phrases, drums; the strings have the tune of a phrase with *, nobody that of one with ~
    "ui_101": (0.78, "river bank reeds* hill* moon dusk river* hill dusk~", None),                                          # the city
    "ui_102": (0.66, "road ridge ford* camp mile* road* ford camp road~", "walk"),                                          # maps
    "ui_103": (0.9, "mist lake crane* lamp* crane lamp", None),                                                             # the start
    "bg1": (0.8, "letter lake lamp* crane letter* lake", "slow"),                                                           # stories
    "bg2": (0.46, "road ridge banner* drill charge road~ drill* ridge* banner road charge camp", "march"),                  # first battles
    "bg3": (0.42, "wolf spears ring* dust night ring~ wolf* spears* dust night drill* spears ring* dust", "march"),         # usual battles
    "bg4": (0.5, "charge banner drill* night ring* charge~ banner* spears charge drill banner", "march"),                   # hard ones
    "bg5": (0.54, "gate dust tower* gate* night gate~ lake tower ring* dust letter*", "doom")}                              # the last enemy, duels


def chord(step):
    """Four tones from a step up; a third above the scale's fifth step lies the next one."""
    return step, step + (1 if step % 5 == 4 else 2), step + 3, step + 5


def piece(beat, phrases, drums):
    """A loop."""
    phrases = phrases.split()
    track = Track(len(phrases) * 16, beat)
    for number, phrase in enumerate(phrases):
        ground, tune = PHRASES[phrase.rstrip("*~")]
        strings_lead = "*" in phrase
        pluck(track, number * 16, ground, BROKEN[number % len(BROKEN)], 0.9 if strings_lead else 1)
        if drums:
            strike(track, number * 16, DRUMS[drums].replace(" ", ""), "O" if strings_lead else "Oo")
        if "~" not in phrase:
            sing(track, number * 16, tune, strings_lead)
    track.hall()
    return track.wave


def pluck(track, start, ground, broken, level):
    for bar, low in enumerate(map(int, ground.split())):
        track.add(start + bar * 4, string(pitch(low - 5), 3.2, 0.7), 0.6 * level)
        for half, tone in enumerate(map(int, broken)):
            track.add(start + bar * 4 + half / 2, string(pitch(chord(low)[tone]), 2.4, 0.55), (0.42 if half else 0.6) * level)


def strike(track, start, strokes, heard):
    for half in range(32):
        stroke = strokes[half % len(strokes)]
        if stroke in heard:
            track.add(start + half / 2, *{"O": (drum(62, 0.7), 0.75), "o": (drum(110, 0.7), 0.36)}[stroke])


def sing(track, at, tune, on_strings):
    for note in tune.split():
        step, _, beats = note.partition(":")
        tone, length = pitch(int(step), 293.7), float(beats or 1) * track.beat
        if on_strings:
            track.add(at, string(tone, 3 + round(length), 0.3), 1.1)
            track.add(at, string(tone / 2, 3 + round(length), 0.3), 0.7)
        else:
            track.add(at, flute(tone, length * 1.05), 0.34)
        at += length / track.beat
