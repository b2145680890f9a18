// One row of the list of random wars.
#pragma once
#include "engine/scene/Geometry.h"
#include "ui/kit/Button.h"

struct RandomWarId;

inline constexpr engine::Size kRandomWarRow{630, 135};

/// Shows the war with its troop and its drops. A war without a row in the table leaves it empty.
void fillRandomWarRow(engine::Node& row, const RandomWarId& dealt, Pressed fight, Pressed sweep);
