// The panel of the dialogs that sell, decompose and buy by the count.
#pragma once
#include <string>

#include "ui/kit/DialogParts.h"

class GoodsFace;
class HistoryGoods;

/// Its origin is the middle of the screen.
class DealPanel : public engine::Node {
public:
    /// Shades the screen and shows the empty panel, with a button that closes the dialog.
    static DealPanel* install(engine::Node* dialog);
    /// The same with an item, which has `count` on its picture.
    static DealPanel* install(engine::Node* dialog, const HistoryGoods& item, int count);

    GoodsFace* face() const { return face_; }
    /// A heading and a bar with a currency's icon. Answers the label of the sum.
    engine::Label* addSum(float y, const char* headingKey, const std::string& icon);
    /// `plate` and `caption` are numbers in their series of pictures; the next ones show it pressed.
    void addAction(int plate, const char* captions, int caption, Pressed pressed);

private:
    GoodsFace* face_ = nullptr;
};
