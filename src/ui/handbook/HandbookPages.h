// The pages of one part of the handbook: a grid of tiles, and a button for each page.
#pragma once
#include <set>
#include <string>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/kit/lists/ListView.h"

class HandbookPages : public VxLayer {
protected:
    struct Page {
        std::string name;
        std::vector<int> ids;
    };

    /// The grid's view counts from the middle of the screen. The first page shows.
    bool initPages(std::vector<Page> pages, std::set<int> owned, const ListShape& grid);
    /// The tile of a hero or treasure, which is placed for it.
    virtual engine::Node* makeTile(int id, bool owned) = 0;
    virtual engine::Layer* makeDetails(int id, bool owned) = 0;

private:
    void addPageButtons();
    void fillCell(engine::Node& cell, int id);
    void updateGroup(int page);

    std::vector<Page> pages_;
    std::set<int> owned_;
    size_t shown_ = 0;
    ListView* grid_ = nullptr;
};

/// The background, the title and the return button.
void addHandbookCover(engine::Layer* screen);
/// In the top right corner; it removes the screen.
void addReturnButton(engine::Layer* screen);
