/*
 * Loads "function.txt" into one shared object that the rest of the program reaches through
 * funConst. initInstance loads only when the pointer is still null, while reloadInstance replaces
 * the object every time. loadConfig looks for settings that parse to an object, read copies the
 * known keys into the fields, and the path and encryption setting then go to ChessFile.
 */
#include "data/FunctionConst.h"

#include <cstdio>
#include <cstdlib>
#include <memory>

#include "base/ChessFile.h"
#include "base/JsonRead.h"

FunctionConst* funConst = nullptr;

void FunctionConst::initInstance() {
    if (!funConst) reloadInstance();
}

void FunctionConst::reloadInstance() {
    static std::unique_ptr<FunctionConst> instance;
    // The assignment destroys the previous object, so pointers and references into it end here.
    instance = std::make_unique<FunctionConst>();
    funConst = instance.get();
    funConst->loadConfig();
}

void FunctionConst::loadConfig() {
    bool exists = false;
    const auto accept = [&](const std::string& content) {
        // Remembers whether any candidate had content, which decides between the parse message and
        // the read message below.
        exists = exists || !content.empty();
        Json::Value root;
        if (!readJson(content, root) || !root.isObject()) return false;
        read(root);
        return true;
    };
    if (!ChessFile::findSettings("function.txt", accept).empty()) return;
    std::fputs(exists ? "function.txt JSON解析异常, 即将退出" : "function.txt 数据读取异常, 即将退出",
               stderr);
    std::fflush(stderr);
    // _Exit runs no destructors or exit handlers, hence the explicit flush before it.
    std::_Exit(1);
}

void FunctionConst::read(const Json::Value& root) {
    // A missing key or a value of another type leaves the field as it was.
    const auto take = [&root](const char* key, auto& field) {
        const Json::Value& value = root[key];
        using Field = std::remove_reference_t<decltype(field)>;
        if constexpr (std::is_same_v<Field, bool>) {
            if (value.isBool()) field = value.asBool();
        } else if constexpr (std::is_same_v<Field, int>) {
            // isInt alone also accepts a real such as 5.0; the type check keeps that out.
            if (value.type() == Json::intValue && value.isInt()) field = value.asInt();
        } else {
            if (value.isString()) field = value.asCString();
        }
    };
    take("GameName", GameName);
    take("GamePath", GamePath);
    take("EnableTalkingData", EnableTalkingData);
    take("TalkingDataAppId", TalkingDataAppId);
    take("EncryptResource", EncryptResource);
    take("ShowFrame", ShowFrame);
    take("PackageName", PackageName);
    take("WXAPPID", WXAPPID);
    take("WXSecret", WXSecret);
    take("QQAPPID", QQAPPID);
    take("TalkingDataChannelId", TalkingDataChannelId);
    take("SDKChannelId", SDKChannelId);
    take("ChannelID", ChannelID);
    ChessFile::configure(GamePath.getChar(), EncryptResource);
}
