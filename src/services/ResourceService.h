#pragma once
#include "data/DesignData.h"
#include "engine/Fields.h"
#include "engine/Scene.h"
#include "services/AssetCatalogue.h"
#include "services/IPoolWarmupPredictor.h"
#include "services/Material.h"

class ScreenTemplates;
class Templates;

// Settings and tables: something with fields of its own that never changes.
template <class T>
concept Asset =
    !std::derived_from<T, Component> && !std::same_as<T, SceneObject> && requires(T & asset, Fields& fields) {
    asset.Authored(fields);
};

// What is read at the start, and never changes: by whoever checks it, or else by the game.
struct AuthoredLists {
    DesignData design;
    AssetCatalogue catalogue;
};

// The one front door to all that designers decide, and to all assets, by key. Nothing found is nullptr, without a word.
//
// "Ore/Ore.prefab" is what content/templates/Ore/Ore.json describes. Where the catalogue says so, objects are pooled:
// they come from a pool and go back to it with Release. Others exist once, or are made anew for each Get.
//
// It also knows all tables and tuning.
class ResourceService : public DesignData {
public:
    ResourceService(Scene& scene, const std::optional<AuthoredLists>& lists);
    ~ResourceService();

    // Settings, as "Data/GameConfig.asset". Read once.
    template <Asset T> const T* Load(const std::string& key) {
        auto& [type, asset] = assets.try_emplace(key, typeid(void), nullptr).first->second;
        if (!asset)
            if (const auto file = FileOf(key); !file.empty()) {
                auto loaded = std::make_shared<T>();
                Fields::Load(*loaded, file);
                type = typeid(T);
                asset = std::move(loaded);
            }
        return type == typeid(T) ? static_cast<const T*>(asset.get()) : nullptr;
    }

    // An object, by its component T, switched on. Screens stand on the screen, all else in the world, at `place`, until
    // its user puts it somewhere else.
    template <class T = SceneObject> T* Get(const std::string& key, std::optional<Vector3> place = {}) {
        return Get<T>(key, nullptr, place);
    }
    template <class T = SceneObject>
    T* Get(const std::string& key, SceneObject& parent, std::optional<Vector3> place = {}) {
        return Get<T>(key, &parent, place);
    }

    // The same, if the component may also stand on a part of the object, even one that is switched off.
    template <class T> T* GetComponent(const std::string& key) {
        SceneObject* object = Get(key);
        T* found = object ? object->FindFirst<T>() : nullptr;
        if (object && !found) PutAway(key, *object);
        return found;
    }

    // Gives a pooled object back. All others stay as they are.
    void Release(SceneObject* object);
    void Release(Component* component) {
        if (component) Release(&component->Object());
    }

    bool IsPooled(const std::string& key) const;
    bool IsAlone(const std::string& key) const;

    // The name of an icon, for Image::icon, by its key ("Portrait/Smith.png") or by its name in a folder of icons.
    // Empty if there is none.
    static std::string GetSprite(const std::string& key);
    static std::string GetSprite(const std::string& atlas, const std::string& key) {
        return GetSprite(atlas + "/" + key + ".png");
    }

    // "Materials/Weapon/Weapon_Gold.mat"
    const Material* GetMaterial(const std::string& key);

    // Fills pools until there are so many objects of each key, counting those in use. Makes at most `frameBudget`
    // objects of a key in a frame, and only one key a frame; 0: all of a key at once.
    Task<> EnsurePoolCapacityBatchAsync(PoolTargets targets, int frameBudget);
    Task<> WarmupPoolBatchAsync(PoolTargets targets, int frameBudget);  // so many more, however many there are
    void ConfigureMaxSize(const std::string& key, int maxSize);         // of those that wait
    Task<> LoadWeaponMaterialsAsync(std::vector<std::string> keys);
    int GetInactivePoolCount(const std::string& key) const;
    int GetTotalPoolCount(const std::string& key) const;

    // For services whose assets need no template file of their own.
    const AssetCatalogue& Catalogue() const { return catalogue; }
    void AddTemplate(const std::string& key, std::function<void(SceneObject&)> furnish);

private:
    struct Source;

    template <class T> T* Get(const std::string& key, SceneObject* parent, std::optional<Vector3> place) {
        SceneObject* object = Take(key, parent, place);
        if constexpr (std::same_as<T, SceneObject>) {
            return object;
        } else {
            T* found = object ? object->Find<T>() : nullptr;
            if (object && !found) PutAway(key, *object);
            return found;
        }
    }
    SceneObject* Take(const std::string& key, SceneObject* parent, std::optional<Vector3> place);
    void PutAway(const std::string& key, SceneObject& object);
    Source& Find(const std::string& key) const;
    std::filesystem::path FileOf(const std::string& key) const;

    Scene& scene;
    Templates& templates;
    ScreenTemplates& screens;
    AssetCatalogue catalogue;
    mutable std::unordered_map<std::string, Source> sources;
    std::unordered_map<std::string, std::pair<std::type_index, std::shared_ptr<const void>>> assets;
    std::map<std::string, Material> materials;  // all, once one was asked for
};
