/*
 * Puts into words which limits a number had to keep, or nothing if it does; NaN passes no
 * comparison, so it is refused.
 */
#include "engine/FieldNeeds.h"

#include <cmath>

#include "engine/Format.h"

std::string ProblemOf(double number, const Limits& limits) {
    const auto [least, most, isMore] = limits;
    if ((isMore ? number > least : number >= least) && number <= most) return "";
    const std::string wanted = isMore ? "more than {0}" : "at least {0}";
    return Format(wanted + (std::isinf(most) ? "" : " and at most {1}") + " is wanted here", {least, most});
}
