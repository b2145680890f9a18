#pragma once
#include "ui/kit/Figure.h"

/// A hero in an outfit on a small stand, whose middle is the position. Without a gender the outfit takes the
/// hero's; without clothes the hero shows as its unit.
engine::Sprite* heroOnDais(engine::Vec2 position, const HistoryActor& hero, Outfit outfit);
