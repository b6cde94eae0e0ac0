#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/OrderedMap.h"

// JSON that the game did not author: records on the disk, answers of servers. Every value counts as a text: true,
// 60 and "60" are "true", "60" and "60"; null is empty; what has parts of its own is their JSON. A text with more than
// 20,000 values, or more than 32 of them inside each other, counts as damaged.

// The members of an object, in their order. Nothing if the text is no whole object.
std::optional<OrderedMap<std::string, std::string>> MembersIn(std::string_view json);

// The elements of a list. Nothing if the text is no whole list.
std::optional<std::vector<std::string>> ElementsIn(std::string_view json);

std::string ToJson(std::string_view text);               // with its quotation marks
void AddJson(std::string_view text, std::string& json);  // the same, after what is there already
std::string ToJson(double number);                       // null if there is no such number in JSON
