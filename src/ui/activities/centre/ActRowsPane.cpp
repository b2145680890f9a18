#include "ui/activities/centre/ActRowsPane.h"

#include "ui/activities/centre/ActBaseSprite.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

ActRowsPane::ActRowsPane() {
    setPosition(22, 10);
    page_ = addTo(this, TextPage::create({0, 0, 390, 320}));
    page_->placeBar(18);
}

void ActRowsPane::addHeadings(const std::string& time, const std::string& content) {
    const auto addHeading = [this](const char* picture, float depth) {
        page_->column()->addChild(sharedPicture(picture, {0, -depth}, Anchors::TopLeft));
    };
    addHeading("img_ui/activity/activity_txt1.png", 5);
    page_->column()->addChild(
        textAt({0, -27}, time, {.size = 16, .color = Colors::Green, .anchor = Anchors::TopLeft}));
    addHeading("img_ui/activity/activity_txt2.png", 59);
    addContent(content, 14, 81);
    addHeading("img_ui/activity/activity_txt3.png", page_->depth() + 10);
    page_->addGap(30);
}

void ActRowsPane::addContent(const std::string& content, float size, float gap, float width) {
    Label* const label =
        addTo(page_->column(),
              textAt({0, -page_->depth() - gap}, content,
                     {.size = size, .color = kContentColor, .anchor = Anchors::TopLeft, .box = {width, 0}}));
    label->setLineHeight(22);
    page_->addGap(gap + label->contentSize().height);
}

void ActRowsPane::addRow(ActBaseSprite* row) {
    rows_.push_back(addTo(page_->addRow(ActBaseSprite::kHeight), row));
}

void ActRowsPane::updateDisplay() {
    for (ActBaseSprite* const row : rows_) row->updateReward();
}
