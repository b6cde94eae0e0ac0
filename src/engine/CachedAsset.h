#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>

// Things that are read by name, each once. Whoever still uses one keeps it, also when it is let go here.
template <class T> class CachedAsset {
public:
    using Load = std::function<std::shared_ptr<T>(const std::string& path)>;
    explicit CachedAsset(Load load) : load(std::move(load)) {}

    // Nullptr if there is none; the next call tries again.
    std::shared_ptr<T> Get(const std::string& path) {
        if (const auto known = assets.find(path); known != assets.end()) return known->second;
        std::shared_ptr<T> loaded = load(path);
        if (loaded) assets.emplace(path, loaded);
        return loaded;
    }
    void Caching(const std::string& path) { Get(path); }  // before anybody needs it

    bool Remove(const std::string& path) { return assets.erase(path) > 0; }
    void Clear() { assets.clear(); }

    auto begin() const { return assets.begin(); }
    auto end() const { return assets.end(); }

private:
    const Load load;
    std::map<std::string, std::shared_ptr<T>> assets;
};
