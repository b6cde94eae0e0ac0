#pragma once
#include <map>

#include "data/names/PlaygroundType.h"
#include "engine/Fields.h"
#include "engine/Random.h"

// Which file is played for a sound's key: content/sound/variants.json. A key may stand for a whole family, and for
// another one in each mine. So ten blows are ten blows, and one hears what he digs.
class SoundVariants {
public:
    explicit SoundVariants(const std::function<bool(const std::string& file)>& exists);
    void Authored(Fields& field);

    // Any of the key's files but the last one, or that whose turn it is. A key without a family is its only file.
    const std::string& Draw(const std::string& key) { return Take(key, true); }
    const std::string& Next(const std::string& key) { return Take(key, false); }
    bool HasFamily(const std::string& key) { return FamilyOf(key); }

    // Where a piece of music goes on if it was left at this time.
    float SectionBefore(const std::string& piece, float time) const;
    bool IsHush(const std::string& key) const;  // music makes way for it

    PlaygroundType playground = PlaygroundType::OnGround;  // where the miner is

private:
    using Family = std::vector<std::string>;  // whatever was played last stands at the end
    const std::string& Take(const std::string& key, bool byChance);
    Family* FamilyOf(const std::string& key);

    std::map<PlaygroundType, OrderedMap<std::string, Family>> families;  // None: everywhere
    std::vector<std::string> hush;
    OrderedMap<std::string, std::vector<float>> sections;  // s
    Random chance;  // its own: how the game goes on must not depend on how it sounds
};
