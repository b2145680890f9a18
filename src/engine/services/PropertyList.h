// XML property lists: the text dictionaries and the sprite-frame lists.
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// One value of a property list. Numbers and dates are kept as their texts, booleans as "true" and "false".
struct PropertyValue {
    std::string text;
    std::map<std::string, PropertyValue> entries;  ///< of a dictionary
    std::vector<PropertyValue> items;              ///< of an array

    /// The entry of a dictionary; an empty value when there is none.
    const PropertyValue& operator[](const std::string& key) const;
};

/// The top-level value; an empty one when the text is no property list.
PropertyValue parsePropertyList(std::string_view xml);

/// The same of a file found by the search paths; empty when it is missing or damaged.
PropertyValue readPropertyList(const std::string& path);

}  // namespace engine
