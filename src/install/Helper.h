#pragma once
#include "engine/SmallFiles.h"
#include "engine/Task.h"
#include "install/DataBase.h"

// Fills the DataBase with the tables that came with the game, or with newer ones from a server.
class Helper {
public:
    Helper(DataBase& dataBase, SmallFiles& files, const Log& log) : dataBase(dataBase), files(files), log(log) {}

    bool Load();  // false: not even the list of versions came with the game

    // Of each table, the version that the server names: the game's own text, if it has that one. A table that the
    // server doesn't deliver within some seconds stays as it came. False: neither here nor there is a list of versions.
    Task<bool> LoadFrom(std::string url);

private:
    bool LoadPacked(const std::string& table, const std::string& version);
    bool ParseStatic(const std::string& table, const std::string& json);  // false: the game knows no such table

    DataBase& dataBase;
    SmallFiles& files;
    const Log& log;
};
