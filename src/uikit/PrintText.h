#pragma once
#include "engine/Format.h"

enum NumberLook { Plain = 0, NeedComma = 1, NeedSign = 2 };

// A number as screens print it: 1234 with comma and sign is "+1,234", and one with a fraction has two decimals. Without
// the sign, one can't see that a number is below 0.
template <class Number> std::string PrintText(Number value, int look = Plain) {
    const char format[] = {look & NeedComma ? 'N' : 'F', std::is_integral_v<Number> ? '0' : '2'};
    std::string text = TextValue(value).Write({format, 2});
    if (text.starts_with('-')) text.erase(0, 1);
    return look & NeedSign ? (value < 0 ? "-" : "+") + text : text;
}
