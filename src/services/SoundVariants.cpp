/*
 * Chooses the file for a sound's key from families that are read once and checked at the start, so
 * a missing file shows up before it is to be played. Each family is also its own memory: Take
 * moves the chosen file to the end, and so the order of the files tells what was played last.
 * Sections and the hush list serve the music only.
 */
#include "services/SoundVariants.h"

#include <algorithm>

#include "engine/ReadAt.h"

SoundVariants::SoundVariants(const std::function<bool(const std::string& file)>& exists) {
    const std::string file = "content/sound/variants.json";
    Fields::Load(*this, file);
    ReadEach each;
    const auto check = [&](const std::string& sound) {
        each([&] {
            if (!exists(sound)) throw std::runtime_error(file + ": there is no sound " + sound + ".");
        });
    };
    for (const auto& [place, ofPlace] : families)
        for (const auto& [key, family] : ofPlace) {
            // Take relies on this: it returns the last file of a family, and an empty one has
            // none.
            if (family.empty()) throw std::runtime_error(file + ": " + key + " has no files.");
            check(key);
            std::ranges::for_each(family, check);
        }
    std::ranges::for_each(hush, check);
    for (const auto& [piece, begins] : sections) check(piece);
    each.End();
}

void SoundVariants::Authored(Fields& field) {
    using enum PlaygroundType;
    field("everywhere", families[None], Required);
    field("UnGround_Bronze", families[UnGround_Bronze]);
    field("UnGround_Silver", families[UnGround_Silver]);
    field("UnGround_Gold", families[UnGround_Gold]);
    field("hush", hush);
    field("sections", sections);
}

// The place's own family goes first, then the one for everywhere. A place without families gets an
// empty entry here, which finds nothing. The result is nullptr if neither has the key.
SoundVariants::Family* SoundVariants::FamilyOf(const std::string& key) {
    Family* here = families[playground].Find(key);
    return here ? here : families[PlaygroundType::None].Find(key);
}

const std::string& SoundVariants::Take(const std::string& key, bool byChance) {
    Family* family = FamilyOf(key);
    if (!family) return key;
    // By turns, a, b, c becomes b, c, a and gives a. By chance the last file is kept out of the
    // draw: if b is drawn, a, b, c becomes a, c, b. The result refers to the last place in the
    // family, so the next choice from it changes what a caller still holds.
    const auto next = family->begin() + (byChance ? chance.Below(static_cast<int>(family->size()) - 1) : 0);
    std::rotate(next, next + 1, family->end());
    return family->back();
}

// With sections at 0, 60 and 120, a piece left at 100 goes on from 60. Their order does not
// matter, and without any it is 0.
float SoundVariants::SectionBefore(const std::string& piece, float time) const {
    float begin = 0;
    if (const auto* begins = sections.Find(piece))
        for (const float section : *begins)
            if (section <= time) begin = std::max(begin, section);
    return begin;
}

bool SoundVariants::IsHush(const std::string& key) const { return std::ranges::count(hush, key) > 0; }
