// The answers to a question of a script, one a row.
#pragma once
#include <string>

#include "app/VxLayer.h"

class ChoiceBoxLayer : public VxLayer {
public:
    static ChoiceBoxLayer* create(int asker, const std::string& text);
};
