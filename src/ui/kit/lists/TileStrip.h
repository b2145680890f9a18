// A row of pictures to choose from, up to three in sight.
#pragma once
#include "ui/kit/lists/ListView.h"

struct StripLook {
    engine::Size tile{200, 310};
    float lift = 0;  // above the middle of the screen
    const char* leftArrow = "new_ui/img_global/turn_page.png";
};

/// Stands in the middle of the screen, between its arrows. `picture` makes what a tile shows; null leaves it
/// empty. A tapped tile bounces and clicks before it is `chosen`.
ListView* tileStrip(int count, std::function<engine::Node*(int index)> picture,
                    std::function<void(int index)> chosen, const StripLook& look = {});
