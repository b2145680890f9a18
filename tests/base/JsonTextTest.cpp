#include "base/JsonText.h"

#include <gtest/gtest.h>
#include <json/json.h>

TEST(JsonText, KeepsTheOrderOfItsMembersAndWritesNoSpaces) {
    EXPECT_EQ(JsonText().text(), "{}");
    const std::string name = "shimian";
    EXPECT_EQ(JsonText()
                  .add("z", 1)
                  .add("a", name)
                  .add("m", true)
                  .add("k", -0.5)
                  .add("b", "x")
                  .addJson("l", "[1,2]")
                  .text(),
              R"({"z":1,"a":"shimian","m":true,"k":-0.5,"b":"x","l":[1,2]})");
}

TEST(JsonText, AnyTextComesBackFromAJsonReader) {
    std::string text = "\"}, \\ / 石勉 \x7F";
    for (char c = 0; c < ' '; ++c) text += c;
    Json::Value read;
    ASSERT_TRUE(Json::Reader().parse(JsonText().add("text", text).text(), read));
    EXPECT_EQ(read["text"].asString(), text);
}
