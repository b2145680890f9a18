// Base64, property lists and the settings store.
#include "engine/services/Base64.h"
#include "engine/services/PropertyList.h"
#include "engine/services/Settings.h"
#include "support/TempDirectory.h"

using namespace engine;

TEST(Base64, KnownTextsBothWays) {
    // One byte over a multiple of three pads with two signs, two bytes with one. The explicit
    // length keeps the zero byte at which a plain literal would end: FF 00 FE splits into 63, 48,
    // 3 and 62, which are "/", "w", "D" and "+".
    const std::pair<std::string, std::string> cases[] = {
        {"", ""},
        {"f", "Zg=="},
        {"fo", "Zm8="},
        {"foo", "Zm9v"},
        {"foobar", "Zm9vYmFy"},
        {std::string("\xff\x00\xfe", 3), "/wD+"},
        {"石勉", "55+z5YuJ"},
    };
    for (const auto& [bytes, text] : cases) {
        EXPECT_EQ(base64Encode(bytes), text);
        EXPECT_EQ(base64Decode(text), bytes);
    }
    // Line breaks are skipped and the padding may be absent: "Yg" still gives "b".
    EXPECT_EQ(base64Decode("Zm9v\r\nYg"), "foob");
    // An error anywhere empties the whole result: "Zm9v!" doesn't yield the "foo" before the bad
    // sign.
    for (const char* broken : {"Z", "Zm9v!", "Zg==Zg==", "Zm\xc3\xa9"})
        EXPECT_EQ(base64Decode(broken), "") << broken;
}

TEST(PropertyList, DictionariesNestAndTextsKeepTheirSigns) {
    const TempDirectory dir;
    dir.put("packaged/frames.plist", R"(<?xml version="1.0" encoding="UTF-8"?>
<!DOCTYPE plist PUBLIC "-//X//DTD PLIST 1.0//EN" "http://localhost/none.dtd">
<plist version="1.0"><dict>
    <key>frames</key><dict>
        <key>water_01.png</key><dict>
            <key>frame</key><string>{{2,2},{64,32}}</string>
            <key>rotated</key><false/>
            <key>sizes</key><array><integer>64</integer><real>0.5</real></array>
        </dict>
    </dict>
    <key>a&amp;b</key><string> 一 &lt;二&gt;<![CDATA[<三>]]>
</string>
    <key>blank</key><string> </string><key>empty</key><string/>
</dict></plist>)");
    const PropertyValue list = readPropertyList("frames.plist");
    const PropertyValue& frame = list["frames"]["water_01.png"];
    EXPECT_EQ(frame["frame"].text, "{{2,2},{64,32}}");
    EXPECT_EQ(frame["rotated"].text, "false");
    ASSERT_EQ(frame["sizes"].items.size(), 2u);
    EXPECT_EQ(frame["sizes"].items[1].text, "0.5");
    // Plain text, entities and CDATA join into one text, and the space in front and the line break
    // at the end survive.
    EXPECT_EQ(list["a&b"].text, " 一 <二><三>\n");
    EXPECT_EQ(list["blank"].text, " ");
    // The text of a missing key is empty too, so only the entry itself proves that the key was
    // read.
    EXPECT_TRUE(list.entries.contains("empty"));
    // An unknown key gives an empty value that can be indexed further, so a chain of keys needs no
    // checks between.
    EXPECT_EQ(list["none"]["deeper"].text, "");

    for (const char* broken : {"", "no xml", "<plist><dict><key>a</key>", "<html/>"})
        EXPECT_TRUE(parsePropertyList(broken).entries.empty()) << broken;
}

TEST(Settings, ValuesOutliveTheProgram) {
    const TempDirectory dir;
    EXPECT_EQ(settings().getInt("patch_version", 7), 7);
    EXPECT_TRUE(settings().setInt("patch_version", -12));
    EXPECT_TRUE(settings().setText("last_package_version", "1.0 \"beta\"\n"));
    // Reading the file again makes the following checks depend on what was written, not on values
    // still in memory.
    settings().reload();
    EXPECT_EQ(settings().getInt("patch_version"), -12);
    EXPECT_EQ(settings().getText("last_package_version"), "1.0 \"beta\"\n");
    // A text that is no number gives the fallback, just as a missing key does.
    EXPECT_EQ(settings().getInt("last_package_version", 3), 3);
}

TEST(Settings, ADamagedFileCountsAsEmpty) {
    const TempDirectory dir;
    // Deep nesting has to end as a failed read, not in an overrun stack. Two of the other texts
    // are valid JSON of the wrong shape: a list at the top and an object as a value.
    const std::string tooDeep(2000, '[');
    for (const char* broken : {"{\"a\":", "[1]", "{\"a\":{}}", tooDeep.c_str()}) {
        dir.put("writable/settings.json", broken);
        settings().reload();
        EXPECT_EQ(settings().getText("a", "none"), "none");
    }
    EXPECT_TRUE(settings().setText("a", "b"));
    settings().reload();
    EXPECT_EQ(settings().getText("a"), "b");
}
