#include "ui/account/LogoLayer.h"

#include "app/ChessViewTool.h"
#include "app/JavaCalls.h"
#include "data/Cell.h"
#include "data/ModConst.h"
#include "data/TextLookup.h"
#include "engine/Label.h"
#include "model/GuideTool.h"
#include "model/History.h"
#include "net/ITools.h"
#include "net/ServerReply.h"
#include "net/SignedRequest.h"
#include "ui/DialogParts.h"

using namespace engine;

namespace {

std::string versionLine() {
    std::string line = LL("banbenhao");
    line += statGetDeviceParams(kDeviceVersion).getChar();
    if (history->patchVersion != 0) line += '.' + std::to_string(history->patchVersion);
    return line;
}

}  // namespace

LogoLayer* LogoLayer::create(bool afterLogout) {
    return makeInit<LogoLayer>(afterLogout);
}

bool LogoLayer::init(bool afterLogout) {
    if (!VxLayer::init()) return false;
    // The next login may be another account's.
    GuideTool::getInstance()->setbIsInitialization(true);
    GuideTool::getInstance()->setIsOpenGuide(false);

    const auto [width, height] = ChessViewTool::getInstance()->getFullSize();
    addChild(sharedPicture("new_ui/main/logo_bg1.jpg", {width / 2, height / 2}), -10);

    Label* const approval = Label::create(LL("gdzjnum"), 14);
    approval->setOutline(Color::black(), 1);
    approval->setAnchor({0, 0});
    approval->setPosition(5, 2);
    addChild(approval);
    Label* const version = Label::create(versionLine(), 16);
    version->setOutline(Color::black());
    version->setAnchor({1, 0});
    version->setPosition(width - 5, 5);
    addChild(version);

    if (!afterLogout)
        scheduleOnce(
            "getServerState", [this](float) { getServerState(); }, 0.2f);
    return true;
}

void LogoLayer::getServerState() {
    const std::string body = SignedRequest()
                                 .add("version", statGetDeviceParams(kDeviceVersion).getChar())
                                 .addUnsigned("gameID", modConst->gameId)
                                 .body();
    ITools::getInstance()->connectingNetwork("hello", this, &LogoLayer::onHttpRequestCompleted, body,
                                             "REQ_SERVER");
    ITools::getInstance()->addWaitLayer(true);
}

void LogoLayer::getNetNotice() {
    ITools::getInstance()->connectingNetwork("getNotice", this, &LogoLayer::onHttpRequestCompleted,
                                             JsonText().add("gameID", modConst->gameId).text(),
                                             "REQ_GET_NOTICE");
    ITools::getInstance()->addWaitLayer(true);
}

void LogoLayer::onHttpRequestCompleted(const HttpResponse& response) {
    ITools::getInstance()->removeWaitLayer();
    const Json::Value reply = readReply(response.body);
    if (reply.isNull()) return;
    if (response.tag == "REQ_SERVER")
        getNetNotice();
    else
        showNotice(reply["result"]);
}

void LogoLayer::showNotice(const Json::Value& notice) {
    std::string text(Cell(notice, "title").text());
    const Json::Value entries = Cell(notice, "content").copy();
    if (entries.isArray())
        for (const Json::Value& entry : entries)
            text.append("\n").append(Cell(entry, "title").text()).append("  ").append(
                Cell(entry, "info").text());
    Label* const label = Label::create(text, 18, {}, Align::Center);
    label->setOutline(Color::black());
    const auto [width, height] = ChessViewTool::getInstance()->getFullSize();
    label->setPosition(width / 2, height / 2);
    addChild(label);
}
