/*
 * Adds developer commands that keep, list and read back saved states of the running game, remove
 * the used rooms of a mine from its data, write a data table as CSV and tell what is open in the
 * UI. Commands that take the state save it first, so that the data match the world at that moment.
 * A changed or older state is a separate UserDataRuntime, which is handed to
 * DeveloperTools::GoOnWith.
 */
#include "data/ColumnDataExtractor.h"
#include "data/SheetDataContainer.h"
#include "data/names/MineType.h"
#include "devtools/DeveloperTools.h"
#include "devtools/SavedMoments.h"
#include "devtools/Workshop.h"
#include "ingame/BrannicManager.h"
#include "ingame/InGamePhase.h"
#include "kit/StringExtensions.h"
#include "kit/TextReading.h"
#include "save/UserCacheService.h"
#include "save/UserDataPersistence.h"
#include "services/ResourceService.h"
#include "services/UIService.h"

void Workshop::AddSaves(SmallFiles& files) {
    // Played() is called when a command runs, not while the commands are being added.
    const auto game = [this] { return Played(); };
    // The commands share this object through their captures, so it lives as long as they do.
    const auto moments = std::make_shared<SavedMoments>(files, data / "saves", Service<ResourceService>());
    const auto keep = [game, moments](const std::string& name, int version) {
        UserCacheService& user = game().parts.user;
        user.SaveDiectly();  // with the world as it is now
        moments->Keep(name, user.Data(), version);
        return name + " is kept.";
    };
    Does("SavedMoments.Keep", [keep](const std::string& name) { return keep(name, UserDataPersistence::version); });
    // "3" is kept as "version 3" with the number 3. Text that is no number throws at value(),
    // before keep saves anything.
    Does("SavedMoments.KeepOld",
         [keep](const std::string& version) { return keep("version " + version, ToNumber<int>(version).value()); });
    Tells("SavedMoments.Names", [moments](auto&) { return Join(moments->Names(), ", "); });
    Does("SavedMoments.Read", [game, moments, keep](const std::string& name) {
        // Read comes before keep, because the wanted name may be "before" itself, which the next
        // line keeps anew.
        UserDataRuntime other = moments->Read(name);
        keep("before", UserDataPersistence::version);
        DeveloperTools::GoOnWith(game(), std::move(other));
        return "This is " + moments->About(name) + ".";
    });
    Does("UserDataRuntime.RemoveRoom", [game](const std::string& name) {
        UserCacheService& user = game().parts.user;
        user.SaveDiectly();
        UserDataRuntime other = user.Data();
        const MineType mine = FromText<MineType>(name).value();
        // The loop walks the live data but removes from other, so it doesn't change the list it is
        // walking.
        for (const UserRockRoomKey& room : user.Data().usedMineRooms)
            if (room.mineType == mine) other.RemoveRoom(mine, room.roomIndex);
        DeveloperTools::GoOnWith(game(), std::move(other));
        return "Its first rocks are there again.";
    });

    // Variants, encryption and typing errors show here, because it is what the game has understood.
    lists["*tables"] = [] {
        std::vector<std::string> names;
        ForEachSheet([&](auto kind) { names.push_back(ToText(kind.id)); });
        return names;
    };
    Does("RawSheet.ExtractToCSV", [this, &files](const std::string& table) {
        ColumnDataExtractor rows;
        // The row type differs from sheet to sheet and is known only inside this lambda, so the
        // name typed at run time is compared with that of each sheet.
        ForEachSheet([&](auto kind) {
            if (ToText(kind.id) != table) return;
            for (const auto& row : Service<ResourceService>().Sheets().GetAll<typename decltype(kind)::Data>())
                rows.ExtractToCSV(row);
        });
        files.Write(table + ".csv", WriteCsv(rows.sheet));
        return "It is in " + (data / (table + ".csv")).string();
    });

    Tells("UIService.IsOpen", [this](auto&) {
        std::vector<std::string> open;
        for (const auto& [type, name] : NamesOf(UIType{}))
            if (Service<UIService>().IsOpen(type)) open.push_back(ToDisplayName(type));
        return Join(open, ", ");
    });
}
