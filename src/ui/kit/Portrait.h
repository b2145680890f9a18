// A hero from the waist up.
#pragma once
#include "engine/draw/Sprite.h"

/// An empty sprite for an unknown hero.
engine::Sprite* bigPortrait(int heroId, engine::Vec2 position, float scale);
