/*
 * Turns XML property lists into a tree of `PropertyValue` by recursion: a dict fills `entries`, an
 * array `items`, and other elements `text`. Text that can't be parsed gives an empty value.
 */
#include "engine/services/PropertyList.h"

#include <cstring>
#include <pugixml.hpp>

#include "engine/services/Files.h"

namespace engine {

const PropertyValue& PropertyValue::operator[](const std::string& key) const {
    // One shared empty value, so the reference stays valid and lookups can be chained through keys
    // that don't exist.
    static const PropertyValue none;
    const auto found = entries.find(key);
    return found == entries.end() ? none : found->second;
}

static std::string textOf(const pugi::xml_node& node) {
    std::string text;
    // A CDATA section is a node of its own, so one text may come in several parts.
    for (const auto& part : node.children()) text += part.value();
    return text;
}

static PropertyValue valueOf(const pugi::xml_node& node) {
    PropertyValue value;
    if (!strcmp(node.name(), "dict")) {
        std::string key;
        for (const auto& child : node.children()) {
            if (child.type() != pugi::node_element) continue;
            if (!strcmp(child.name(), "key")) {
                key = textOf(child);
            } else {
                // Filed under the key read last; when a key occurs twice, the later value replaces
                // the earlier one.
                value.entries[key] = valueOf(child);
            }
        }
    } else if (!strcmp(node.name(), "array")) {
        for (const auto& child : node.children())
            if (child.type() == pugi::node_element) value.items.push_back(valueOf(child));
    } else if (!strcmp(node.name(), "true") || !strcmp(node.name(), "false")) {
        // These elements have no content, so the tag's name serves as the text.
        value.text = node.name();
    } else {
        value.text = textOf(node);
    }
    return value;
}

PropertyValue parsePropertyList(std::string_view xml) {
    pugi::xml_document document;
    // Keeps strings that consist only of white space. The breaks between elements then become
    // nodes too, which is why the loops check for elements.
    if (!document.load_buffer(xml.data(), xml.size(), pugi::parse_default | pugi::parse_ws_pcdata)) return {};
    for (const auto& child : document.child("plist").children())
        if (child.type() == pugi::node_element) return valueOf(child);
    return {};
}

PropertyValue readPropertyList(const std::string& path) {
    return parsePropertyList(files().read(path));
}

}  // namespace engine
