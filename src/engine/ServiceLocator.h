#pragma once
#include <functional>
#include <map>
#include <string>
#include <typeindex>
#include <vector>

// What a game offers to everything in its scene, found by type: sound, saves, the in-game phase. An object registered
// as an interface is found by this interface only.
class ServiceLocator {
public:
    // Whoever registers a service owns it, and keeps it alive as long as objects in the scene may ask for it. Of two
    // under the same type, the first stays.
    template <class T> void Register(T& service) { Register(typeid(T), &service); }

    // Throws if there is none.
    template <class T> T& Get() const { return *static_cast<T*>(Find(typeid(T))); }

    std::vector<std::string> All() const;  // the types, by name

    std::function<void(const std::string& warning)> log;

private:
    void Register(std::type_index type, void* service);
    void* Find(std::type_index type) const;
    std::map<std::type_index, void*> services;
};
