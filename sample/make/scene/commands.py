"""Every command that a scene can name: its code, its arguments, and how they lie in the file.

Arguments are given in this order or as name=value. "name:kind" says how one is read (kinds.py) where the name itself
isn't the kind; "name=value" is its default. In a layout h is 16 bits, i 32 bits and t a text; a bare letter is unread.
"""
from dataclasses import dataclass

MESSAGE = 114


@dataclass(frozen=True)
class Command:
    code: int
    arguments: str = ""
    layout: str = ""
    text: str = ""  # makes the argument "text" of the others


def message(sort, arguments, text):
    return Command(MESSAGE, arguments, f"i:{sort} t:text", text)


CELL = "i:cell.x i:cell.y"
AREA = "i:area.x1 i:area.y1 i:area.x2 i:area.y2"
NO_AREA = "i i i i"
CORNERS = "{area.x1},{area.y1}|{area.x2},{area.y2}"
ORDER = "order target:hero=nobody cell=0,0"
ORDER_FIELDS = f"h:order h:target {CELL}"
BONUSES = "hp:number=0 mp:number=0 power:number=0 defence:number=0 mind:number=0 burst:number=0 luck:number=0"
BONUS_LIST = "{hp},{mp},{power},{defence},{mind},{burst},{luck}"
STRIKE = "loss:number=0 states=none ability=none step=same"
STRIKE_FIELDS = "h:ability h:step h:states i:loss i"
RELATIVE = "h h:hero i h:other i:offset.x i:offset.y h:facing"

# Tests stand after "if" and "once".
TESTS = {
    "loses": Command(2, "hero percent:number", "t:text", "#122\n{hero.id},1,1,1,{percent}"),
    "answer": Command(4, "yes", "h:yes"),
    "army_sent": Command(7),
    "stands": Command(37, "who cell", f"h:who {CELL}"),
    "inside": Command(38, "who area", f"h:who {AREA}"),
    "tapped": Command(45, "hero", "h:hero"),
    "beside": Command(46, "who other:who", "h:who h:other h:1"),
    "stat": Command(54, "who stat is number", "h:who h:stat i:number h:is"),
    "purse": Command(55, "purse is number", "h:purse i:number h:is"),
    "army_come": Command(60),
    "round": Command(63, "is number", "i:number h:is"),
    "turn": Command(64, "side", "h:side"),
    "count": Command(65, "group is number", f"h:group i:number h:is h {NO_AREA}"),
    "count_in": Command(65, "area group is number", f"h:group i:number h:is h:1 {AREA}"),
    "won": Command(66),
    "lost": Command(67),
    "differ": Command(94, "hero other:hero", "h:hero h:other"),
    "chance": Command(110, "percent:number", "i:percent"),
    "value": Command(121, "value compares operand", "h:4 i:value h:compares h:operand.kind i:operand.number"),
}
# These leave no outcome behind that an "else" could read.
UNRECORDED = {3, 4, 7, 45, 60, 63, 64, 94}

FLOW = {
    "note": Command(2, "text", "t:text"),
    "wait": Command(9, "frames:number", "i:frames"),
    "clear_flags": Command(10),
    "set_flag": Command(11, "flag yes=yes", "i:flag h:yes"),
    "end_section": Command(12),
    "end_battle": Command(13),
    "fail": Command(14),
    "end_game": Command(15, "", "h"),
    "next_story": Command(17, "story", "h:story"),
    "gauge": Command(58, "change number", "h:2 h:change i:number"),
    "let": Command(119, "value operator operand", "h:2 i:value h:operator h:operand.kind i:operand.number"),
    "read": Command(120, "value hero property", "i:value h:0 h:hero h:property"),
    "write": Command(120, "hero property value", "i:value h:1 h:hero h:property"),
    "count_worn": message(333, "value counted goods", "{value},{counted},0,{goods}"),
    "count_quality": message(334, "value counted quality:number", "{value},{counted},{quality}"),
    "fail_reason": message(401, "number", "{number}"),
}

TEXTS_AND_SOUNDS = {
    "say": Command(21, "hero text other:hero=nobody", "h:hero h:other t:text"),
    "info": Command(22, "text", "t:text"),
    "title": Command(23, "text", "t:text"),
    "tip": Command(24, "text", "t:text"),
    "conditions": Command(26, "win:text lose:text", "t:text", "&win\n{win}\n&lost\n{lose}"),
    "sound": Command(35, "number", "h:number i:255"),
    "music": Command(36, "tune", "h:tune"),
    "caption": Command(44, "text keep:yes=no wait:number=2", "t:text h:keep h:1 h:wait"),
    "chapter": Command(103, "ordinal text", "i:ordinal t:text"),
}

STORY = {
    "deploy_limit": Command(6, "number", "h i:number" + " h:-1" * 10),
    "camp_menu": Command(8, "yes", "h:yes"),
    "face_switch": Command(32, "number", "h:number"),
    "background": Command(39, "background", "h:0 h:background h h h"),
    "free_move": Command(40, "yes", "h:yes"),
    "portrait": Command(41, "hero x:number y:number", "h:hero i:x i:y"),
    "move_portrait": Command(42, "hero x:number y:number", "h:hero i:x i:y"),
    "hide_portrait": Command(43, "hero", "h:hero"),
    "clear_stage": Command(47),
    "appear": Command(48, "hero cell facing=down", f"h:hero {CELL} h:facing h"),
    "look": Command(51, "hero facing", "h:hero h h:facing"),
    "pause": Command(52, "hero", "h:hero h:-1"),
}

SET_UP = {
    "enter": Command(28),
    "rules": Command(69, "rounds:number=0 boss:hero=nobody climate=fair",
                     "h h i:rounds h h h:boss h h:boss h:climate h"),
    "own_force": Command(74, "a:hero b:hero=nobody c:hero=nobody d:hero=nobody e:hero=nobody limit:number=0",
                         "i:limit h:a h:b h:c h:d h:e" + " h:-1" * 5),
    "place": Command(75, "slot:number cell facing=up", f"i:slot {CELL} h:facing h"),
    "rounds": Command(93, "change number", "h:change i:number"),
    "mirror": message(201, "mirrors", "{mirrors}"),
}
# One line of a "friends:" or "enemies:" block.
UNIT = "hero cell order=attack facing=down level=0 hidden:yes=no target:hero=nobody to:cell=0,0"
UNIT_FIELDS = f"h:hidden {CELL} h:facing h:level h h:order h:target i:to.x i:to.y"
LISTS = {"friends": (Command(70, UNIT, f"h:hero {UNIT_FIELDS}"), 20),
         "enemies": (Command(71, UNIT, f"h:hero h {UNIT_FIELDS}"), 80)}

FIELD = {
    "view": Command(31, "cell", CELL),
    "fire": Command(33, "cell", f"{CELL} h:0 h h:12"),
    "quench": Command(33, "cell", f"{CELL} h:1 h h:12"),
    "climate": Command(86, "climate", "h:climate"),
    "weather_draw": Command(87, "number", "h:number"),
    "gate": Command(88, "cell gate terrain door=whole", f"h:door.picture h:gate h:terrain {CELL} h h:door.frames"),
    "highlight": Command(91, "area forget:yes=no", f"{AREA} h:forget"),
    "point_at": Command(92, "hero", "h:hero"),
    "effect": message(200, "skill cell", "{skill}&{cell.x}&{cell.y}"),
    "weather": message(300, "schedule", "{schedule}"),
    "weather_for": message(301, "schedule", "{schedule}"),
}

UNITS = {
    "vanish": Command(49, "hero", f"h h:hero {NO_AREA} h"),
    "walk": Command(50, "hero cell facing=down", f"h h:hero i {CELL} h:facing"),
    "disguise": Command(53, "hero job", "h:hero h:job.picture"),
    "set_stat": Command(56, "hero stat change number", "h:hero h:stat h:change i:number"),
    "change_side": Command(59, "hero to:new_side", "h:hero h:to h"),
    "show": Command(76, "hero", "h h:hero i"),
    "strike": Command(77, f"hero {STRIKE}", f"h h:hero i {NO_AREA} h {STRIKE_FIELDS}"),
    "strike_all": Command(77, f"area group {STRIKE}", f"h:2 h i {AREA} h:group {STRIKE_FIELDS}"),
    "order": Command(78, f"hero {ORDER}", f"h h:hero {NO_AREA} h:-1 {ORDER_FIELDS}"),
    "order_all": Command(78, f"area group {ORDER}", f"h:1 h {AREA} h:group {ORDER_FIELDS}"),
    "face": Command(79, "hero other:hero", "h:hero h:other h:-1 h h h:1"),
    "pose": Command(80, "hero pose", "h:hero h:pose h h:1"),
    "job": Command(82, "hero job", "h:hero h:job"),
    "leave": Command(83, "hero", f"h h:hero {NO_AREA} h h"),
    "leave_all": Command(83, "area group", f"h:1 h {AREA} h:group h"),
    "revive": Command(85, "hero cell facing=down", f"h h:hero i {CELL} h:facing"),
    "copy_abilities": Command(108, "hero to:hero", "h:hero h:to"),
    "walk_to": Command(109, "hero other:hero offset facing=down", f"{RELATIVE} h:0"),
    "copy_power": Command(112, "hero to:hero", "h:hero h:to i:17"),
    "unmask": Command(117, "hero", "h:hero h:0"),
    "confine": message(6, "heroes area", "{area.x1},{area.y1},{area.x2},{area.y2}\n{heroes.numbers}"),
    "withdraw": message(99, "hero", "{hero.id}"),
    "random_enemies": message(111, "number heroes area",
                              "{number}\n1," + CORNERS + "\n1,{heroes.first},{heroes.last}\n0\n3"),
    "ambush": message(112, "area", CORNERS),
    "random_buffs": message(115, "sides number buffs", "{sides}|{number}|{buffs}"),
    "buff": message(116, "hero buffs", "{hero.id}|{buffs}"),
    "tune": message(160, f"heroes {BONUSES} by:measure=percent", "0|{by}|{heroes.ids}|" + BONUS_LIST),
    "tune_side": message(160, f"sides {BONUSES}", "{sides}|1|1,999|" + BONUS_LIST),
    "march_off": message(202, "slots", "{slots}"),
    "entrance": message(210, "hero skill", "1|{hero.id}|{skill}"),
    "change_hp": message(400, "area percent:number last:hero=合机关", "1\n1,{percent}\n{area.with_rim}\n1,{last.id}"),
}

GRANTS = {
    "receive": Command(61, "hero goods", "h:goods h h h:hero"),
    "throw_away": Command(111, "goods", "h:goods.index"),
    "refresh": message(5, "hero", "{hero.id}\n0"),
    "trait": message(9, "hero trait", "{trait},\n1\n{hero.id}"),
    "refresh_goods": message(10, "goods", "0\n1\n{goods}"),
    "tune_enemies": message(80, BONUSES, "0," + BONUS_LIST),
    "equipment_level": message(87, "number", "{number}"),
    "equip": message(88, "hero row:number", "{hero.id}&{row}"),
    "equip_elite": message(89, "hero row:number", "{hero.id}&{row}"),
    "join": message(100, "hero level:number", "1\n{hero.id}&0&{level}"),
    "show_goods": message(100, "goods count:number=1", "2\n{goods}&{count}"),
    "wear": message(120, "hero goods", "{hero.id}|{goods}"),
    "put_on": message(121, "hero goods", "{hero.id}|{goods}"),
}

# The enemy fights on the left.
DUEL = {
    "duel_end": Command(95),
    "duel_enter": Command(96, "fighter text=", "h:fighter t:text h:0"),
    "duel_pause": Command(97),
    "duel_fall": Command(98, "fighter:loser", "h:fighter"),
    "duel_talk": Command(99, "fighter text", "h:fighter t:text h"),
    "duel_pose": Command(100, "fighter stance", "h:fighter h:stance"),
    "duel_strike": Command(101, "fighter reaction strong:yes=no", "h:fighter h:reaction h:strong"),
    "duel_rush": Command(102, "fighter rush parried:yes=yes", "h:fighter h:rush h:parried"),
    "duel": Command(104, "hero other:hero", "h:hero h:other h"),
}

# The game reads these and passes over them.
WITHOUT_EFFECT = {
    "place_name": Command(25, "text", "t:text"),
    "retreat_lines": Command(27, "", "h h"),
    "palette": Command(29),
    "movie": Command(34, "", "h"),
    "level_up": Command(57, "hero number", "h:hero i:number"),
    "set_goods": Command(62, "", "h h h h h h"),
    "enemy_goods": Command(72, "", "h h h h h h"),
    "confirm_leave": Command(84),
    "battle_bonus": Command(89, "", "i h h h h h h h"),
    "start_battle": Command(90),
    "epilogue": Command(105, "text", "t:text"),
    "call_magic": Command(107, "", "i i h h"),
    "ask_effects": Command(113, "", "i"),
    "property": Command(115, "", "h i h h h h h h"),
    "switch_save": Command(116, "", "h"),
}

COMMANDS = FLOW | TEXTS_AND_SOUNDS | STORY | SET_UP | FIELD | UNITS | GRANTS | DUEL | WITHOUT_EFFECT
