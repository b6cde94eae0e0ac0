#pragma once
#include <functional>
#include <optional>
#include <span>
#include <string>

// Texts in other forms. They are UTF-8; where letters are counted, each character above U+FFFF counts twice, as the
// peers do that these forms come from.

std::string Md5Sum(std::string_view text);    // 32 hexadecimal digits
std::string ToSha256(std::string_view text);  // in Base64

// Base64 of the text in UTF-16, low bytes first. What is none throws.
std::string EncodeToBase64(std::string_view text);
std::string DecodeFromBase64(std::string_view base64);

// All but plain ASCII letters as \u0041.
std::string Escaped(std::string_view text);

std::string ConvertClassString(std::string_view name);                            // "ad_unit_id" becomes "AdUnitId"
std::string ToSnakeCase(std::string_view name);                                   // "MoveSpeed" becomes "move_speed"
std::string Short(std::string_view text, std::size_t length);                     // "abcdef" to 3 letters is "abc..."
std::string Letters(std::string_view text, std::size_t from, std::size_t count);  // as many as there are

// Each letter as the callback wants it; without one it is left out.
std::string ReplaceChar(std::string_view value, const std::function<std::optional<char>(char)>& callback);

// With _ for what keys of the services can't have: a blank, and any of .#$[]/
std::string SanitizeString(std::string_view text);

// Capitals make no difference.
bool IsSameName(std::string_view one, std::string_view other);

std::string Join(std::span<const std::string> texts, std::string_view delimiter);
