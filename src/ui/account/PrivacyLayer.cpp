/*
 * Shows the agreement's short text with links to the web pages laid over the panel. open() puts a
 * new dialog on the scene, and init() has TextDialog build the panel before it adds the text, then
 * the links. Which page a link opens depends on the channel.
 */
#include "ui/account/PrivacyLayer.h"

#include "app/SceneHandler.h"
#include "data/FunctionConst.h"
#include "data/TextLookup.h"
#include "net/NetworkSettings.h"
#include "ui/DialogParts.h"

using namespace engine;

namespace {

struct Link {
    const char *text, *page, *overseasPage;  // text key, names of pages; null where there is none
    float x;                                 // from the middle
};
constexpr Link kLinks[] = {
    {"qimuranyouxyonghuxieyiheyinsilianjie2", "privacyFromPortrait", "overseasAgreement", 5},
    {"qimuranyouxyonghuxieyiheyinsilianjie1", "serviceAgreement", "overseasPrivacy", -120},
    {"qimuranyouxyonghuxieyiheyinsilianjie3", "childrenPrivacy", nullptr, 125},
};

}  // namespace

PrivacyLayer* PrivacyLayer::create() {
    return makeInit<PrivacyLayer>();
}

void PrivacyLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(create());
}

bool PrivacyLayer::init() {
    if (!TextDialog::init()) return false;
    addParagraphs(LL("qimuranPrivacy"), 5);
    addTextView(true);
    const auto [width, height] = panel_->contentSize();
    // A row without a page for the channel is left out: on the Google channel the third has null,
    // so two links appear instead of three.
    for (const Link& link : kLinks)
        if (const char* const page = funConst->isGoogleChannel() ? link.overseasPage : link.page)
            panel_->addChild(textButton({width / 2 + link.x, height - 60}, LL(link.text),
                                        {.size = 16, .color = {0, 0, 255}, .outline = Color::white()},
                                        [page] { openWebPage(page); }));
    return true;
}
