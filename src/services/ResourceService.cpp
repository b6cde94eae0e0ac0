/*
 * Hands out objects, icons, materials and settings files by key. Find works out once what a key
 * stands for and keeps the answer in `sources`; Take creates, borrows or reuses an object by that
 * answer, and Release gives back what was borrowed. The warmup coroutines fill the shelves of
 * pooled templates ahead of use, spread over frames. Templates keeps those shelves, so the counts
 * are asked from it each time.
 */
#include "services/ResourceService.h"

#include "engine/Templates.h"
#include "engine/graphics/TextLine.h"
#include "engine/ui/ScreenTemplates.h"
#include "engine/ui/Ui.h"

using AssetLabel = AssetCatalogue::Label;

// What answers a key, worked out when it is first asked for.
struct ResourceService::Source {
    // None is an answer too and is kept like the others: Take then returns nullptr.
    enum class Kind { None, Template, Screen } kind = Kind::None;
    AssetLabel label = AssetLabel::None;
    std::string name;       // of the template
    Ref<SceneObject> only;  // if there is just one
};

// Ores lie about in thousands.
static constexpr int orePoolSize = 6000;
static constexpr const char* oreKeys[] = {"Ore/Ore.prefab", "Ore/OreBronze.prefab", "Ore/OreSilver.prefab",
                                          "Ore/OreGold.prefab", "Ore/OreStone.prefab"};

// Templates are named without the ending: "Ore/Ore.prefab" asks for "Ore/Ore". 7 is the length of
// ".prefab".
static std::string WithoutEnding(const std::string& key) {
    return key.ends_with(".prefab") ? key.substr(0, key.size() - 7) : key;
}

ResourceService::ResourceService(Scene& scene, const std::optional<AuthoredLists>& lists)
    : DesignData(lists ? lists->design
                       : DesignData("content/journey", [&scene](const std::string& line) { scene.log(line); })),
      scene(scene),
      templates(scene.services.Get<Templates>()),
      screens(scene.services.Get<ScreenTemplates>()),
      catalogue(lists ? lists->catalogue : AssetCatalogue()) {
    for (const char* ore : oreKeys) ConfigureMaxSize(ore, orePoolSize);
}

// Defined here because Source is complete only in this place, and destroying `sources` needs it.
ResourceService::~ResourceService() = default;

ResourceService::Source& ResourceService::Find(const std::string& key) const {
    const auto known = sources.find(key);
    if (known != sources.end()) return known->second;
    Source source;
    const AssetCatalogue::Entry* entry = catalogue.Find(key);
    // A scene object counts as Alone whatever its label says. Without an entry the label stays
    // None.
    if (entry) source.label = entry->kind == "scene object" ? AssetLabel::Alone : entry->label;
    if (templates.Has(WithoutEnding(key))) {
        source.kind = Source::Kind::Template;
        source.name = WithoutEnding(key);
    } else if (entry && entry->kind == "screen") {
        source.kind = Source::Kind::Screen;
        source.name = entry->file.stem();
    }
    return sources.emplace(key, std::move(source)).first->second;
}

SceneObject* ResourceService::Take(const std::string& key, SceneObject* parent, std::optional<Vector3> place) {
    Source& source = Find(key);
    // Parent and place count only when the object is made; later callers get it as it stands.
    if (source.only) return source.only.Get();
    SceneObject* made = nullptr;
    if (source.kind == Source::Kind::Screen) {
        made = &screens.Create(source.name, parent ? *parent : scene.services.Get<Ui>().Root());
    } else if (source.kind == Source::Kind::Template) {
        SceneObject& holder = parent ? *parent : scene.Root();
        made = source.label == AssetLabel::Pooled ? &templates.Borrow(source.name, holder, place)
                                                  : &templates.Create(source.name, holder, place);
    }
    if (source.label == AssetLabel::Alone) source.only = made;
    return made;
}

// Nobody gets it, because it lacks what was asked for.
void ResourceService::PutAway(const std::string& key, SceneObject& object) {
    switch (Find(key).label) {
        case AssetLabel::Pooled: return templates.GiveBack(object);
        // It may be in use elsewhere and is handed out again, so it stays.
        case AssetLabel::Alone: return;
        case AssetLabel::None: return object.Destroy();
    }
}

void ResourceService::Release(SceneObject* object) {
    // An object that was created and not borrowed is left as it is.
    if (object && !object->IsDestroyed() && Templates::IsBorrowed(*object)) templates.GiveBack(*object);
}

bool ResourceService::IsPooled(const std::string& key) const { return Find(key).label == AssetLabel::Pooled; }
bool ResourceService::IsAlone(const std::string& key) const { return Find(key).label == AssetLabel::Alone; }

std::string ResourceService::GetSprite(const std::string& key) {
    // "Gold.png" gives "Gold"; a key without a dot stays whole, since rfind then returns npos.
    const std::string name = key.substr(0, key.rfind('.'));
    return std::filesystem::exists("content/icons/" + name + ".svg") ? name : "";
}

const Material* ResourceService::GetMaterial(const std::string& key) {
    if (materials.empty())
        for (const TextLine& line : ReadTextLines("content/models/materials.txt")) {
            // The line "sword copper=gold black" becomes "Materials/Weapon/sword.mat", where
            // copper turns to gold and the line around it is black.
            Material& material = materials["Materials/Weapon/" + line.words[0] + ".mat"];
            for (std::size_t i = 1; i < line.words.size(); ++i) {
                const std::string& word = line.words[i];
                if (const auto equals = word.find('='); equals == std::string::npos)
                    material.line = word;
                else
                    material.colours[word.substr(0, equals)] = word.substr(equals + 1);
            }
        }
    const auto found = materials.find(key);
    return found == materials.end() ? nullptr : &found->second;
}

std::filesystem::path ResourceService::FileOf(const std::string& key) const {
    const AssetCatalogue::Entry* entry = catalogue.Find(key);
    return entry && entry->kind == "settings" ? entry->file : std::filesystem::path();
}

void ResourceService::AddTemplate(const std::string& key, std::function<void(SceneObject&)> furnish) {
    templates.Add(WithoutEnding(key), std::move(furnish));
    // Find may have kept an answer from before this template was added; now it has to look again.
    sources.erase(key);
}

Task<> ResourceService::EnsurePoolCapacityBatchAsync(PoolTargets targets, int frameBudget) {
    PoolTargets missing;
    // What is in use counts too: with 50 wanted, 10 borrowed and 15 on the shelf, 25 are missing.
    for (const auto& [key, wanted] : targets)
        if (const int count = wanted - GetTotalPoolCount(key); count > 0) missing[key] = count;
    if (!missing.empty()) co_await WarmupPoolBatchAsync(std::move(missing), frameBudget);
}

// The targets come by value, because the coroutine still reads them after its waits, when an
// argument of the caller might be gone.
Task<> ResourceService::WarmupPoolBatchAsync(PoolTargets targets, int frameBudget) {
    for (const auto& [key, count] : targets) {
        // A copy, because AddTemplate may erase the Source while this waits for a frame.
        const std::string name = Find(key).name;
        if (name.empty() || !IsPooled(key)) continue;
        // With a budget of 10 and a count of 25 it waits after the 10th and the 20th, and once
        // more when the key is done. A budget of 0 makes them all in one frame.
        for (int made = 1; made <= count; ++made) {
            const int before = templates.CountOnShelf(name);
            templates.Stock(name, 1);
            if (templates.CountOnShelf(name) == before) break;  // it holds no more
            if (frameBudget > 0 && made % frameBudget == 0) co_await NextFrame();
        }
        co_await NextFrame();
    }
}

void ResourceService::ConfigureMaxSize(const std::string& key, int maxSize) {
    templates.SetShelfSize(WithoutEnding(key), maxSize);
}

Task<> ResourceService::LoadWeaponMaterialsAsync(std::vector<std::string> keys) {
    for (const std::string& key : keys) {
        // Called for its side effect: the first call reads the whole file, so that later ones just
        // look up.
        GetMaterial(key);
        co_await NextFrame();
    }
}

int ResourceService::GetInactivePoolCount(const std::string& key) const {
    const Source& source = Find(key);
    return source.kind == Source::Kind::Template ? templates.CountOnShelf(source.name) : 0;
}

int ResourceService::GetTotalPoolCount(const std::string& key) const {
    const Source& source = Find(key);
    // Screens and unknown keys have no shelf.
    if (source.kind != Source::Kind::Template) return 0;
    return templates.CountOnShelf(source.name) + templates.CountBorrowed(source.name);
}
