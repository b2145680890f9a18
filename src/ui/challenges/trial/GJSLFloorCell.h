// The parts of a group of floors in the list.
#pragma once
#include "ui/challenges/trial/FloorData.h"

/// With its floors' numbers and the mark of its state.
engine::Sprite* floorGroupPicture(const FloorData& group, engine::Vec2 position);
/// Figure, name and clan on a dais.
engine::Sprite* firstKillerPicture(const GJSLKiller& killer, engine::Vec2 position);
