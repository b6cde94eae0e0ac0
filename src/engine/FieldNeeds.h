#pragma once
#include <limits>
#include <string>

// What a field asks of its value besides the type. The one list of a class's fields says it, so that the start of the
// game and `check-content` know it, too:
//
//     field("segmentLength", segmentLength, Required, MoreThan(0));
//     field("key", key, ASound);

// What is Expected and missing is told, and the game does without.
enum FieldNeed { Optional, Expected, Required };

// Of a number; of each, in a list or a vector. Whatever divides by it, or waits for it, asks for MoreThan(0): the game
// doesn't begin with less. Of all other limits, only a designer hears.
struct Limits {
    double least;
    double most;
    bool isMore = false;  // than the least
};
constexpr Limits From(double least, double most = std::numeric_limits<double>::infinity()) { return {least, most}; }
constexpr Limits MoreThan(double least, double most = std::numeric_limits<double>::infinity()) {
    return {least, most, true};
}
std::string ProblemOf(double number, const Limits& limits);  // empty: none

inline constexpr Limits AMoment = From(0, 10);       // s, of a motion
inline constexpr Limits AWhile = From(0, 3600);      // s, of a wait
inline constexpr Limits ARound = MoreThan(0, 3600);  // s, of something that begins again and again

// Others ask for a thing by this value, so no two have the same one: neither in this file nor, with a word for what
// they are, in any other.
struct OnlyOnce {
    const char* what = "";

    constexpr OnlyOnce AmongAll(const char* things) const { return {things}; }
};
inline constexpr OnlyOnce Once;

// What a name stands for; an empty one stands for nothing. The Glossary knows who answers.
struct Noun {
    const char* name;
    const char* before = "";  // what content leaves away: the icon "Icon_Gold" is "BuffIcon/Icon_Gold"
    const char* after = "";
    int values = 0;  // that are put into a text

    constexpr Noun In(const char* newBefore, const char* newAfter = "") const {
        return {name, newBefore, newAfter, values};
    }
    constexpr Noun With(int newValues) const { return {name, before, after, newValues}; }
};
inline constexpr Noun AModel{"model"};
inline constexpr Noun APart{"part"};      // of the model that the object shows, or the nearest around it
inline constexpr Noun AClip{"clip"};      // likewise
inline constexpr Noun ASocket{"socket"};  // an object below it, or such a part; see FindSocket
inline constexpr Noun AnEffect{"effect"};
inline constexpr Noun ASound{"sound"};
inline constexpr Noun AScreen{"screen"};
inline constexpr Noun AnIcon{"icon"};
inline constexpr Noun AFrame{"frame"};
inline constexpr Noun AColour{"colour"};  // of the world; a screen's is AnInk
inline constexpr Noun AnInk{"ink"};
inline constexpr Noun ALayer{"layer"};
inline constexpr Noun ATag{"tag"};
inline constexpr Noun AText{"text"};
inline constexpr Noun AnAsset{"asset"};  // a key of the catalogue
