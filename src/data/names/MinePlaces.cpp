#include "data/names/MinePlaces.h"

namespace {

// The places whose names say mine and room.
class PlacesByRoom {
public:
    template <class NameIt> explicit PlacesByRoom(NameIt nameIt) {
        for (int mine = 0; mine < 3; ++mine)
            for (int room = 1; room <= 10; ++room)
                places[mine][room] = FromText<PlaceType>(nameIt(ToText(MineType(mine)), std::to_string(room)));
    }

    std::optional<PlaceType> Of(MineType mine, int room) const {
        const int index = static_cast<int>(mine);
        return index >= 0 && index < 3 && room >= 1 && room <= 10 ? places[index][room] : std::nullopt;
    }

private:
    std::optional<PlaceType> places[3][11];
};

std::string WithTwoDigits(const std::string& room) { return room.size() < 2 ? "0" + room : room; }

// The numbers of these places are spread over several ranges.
std::optional<EMinePlaceType> PlaceNamed(const char* kind, int room) {
    return room >= 1 && room <= 10 ? FromText<EMinePlaceType>(kind + std::to_string(room)) : std::nullopt;
}

}  // namespace

std::optional<PlaceType> MinePlaces::TryGetRoomPlaceType(MineType mineType, int room) {
    static const PlacesByRoom places(
        [](const auto& mine, const auto& number) { return "Entrance_" + mine + "_Room" + WithTwoDigits(number); });
    return places.Of(mineType, room);
}

std::optional<PlaceType> MinePlaces::TryGetOreContainerPlaceType(MineType mineType, int room) {
    static const PlacesByRoom places(
        [](const auto& mine, const auto& number) { return "OreContainer_" + mine + "_Room" + WithTwoDigits(number); });
    return places.Of(mineType, room);
}

std::optional<PlaceType> MinePlaces::TryGetTeleportPlaceType(MineType mineType, int room) {
    static const PlacesByRoom places([](const auto& mine, const auto& number) { return "Exit_" + mine + number; });
    return places.Of(mineType, room);
}

std::optional<PlaceType> MinePlaces::TryGetDynamiteBoxPlaceType(MineType mineType, int room) {
    static const PlacesByRoom places(
        [](const auto& mine, const auto& number) { return "DynamiteBox_" + mine + "_Room" + WithTwoDigits(number); });
    return places.Of(mineType, room);
}

PlaceType MinePlaces::GetEntrancePlaceType(MineType mineType) {
    switch (mineType) {
        case MineType::Bronze: return PlaceType::Entrance_Bronze;
        case MineType::Silver: return PlaceType::Entrance_Silver;
        case MineType::Gold: return PlaceType::Entrance_Gold;
        default: return PlaceType::None;
    }
}

PlaceType MinePlaces::GetImmortalRockPlaceType(MineType mineType) {
    switch (mineType) {
        case MineType::Bronze: return PlaceType::ImmortalRock_Bronze;
        case MineType::Silver: return PlaceType::ImmortalRock_Silver;
        case MineType::Gold: return PlaceType::ImmortalRock_Gold;
        default: return PlaceType::None;
    }
}

std::optional<EMinePlaceType> MinePlaces::TryGetExitPlaceType(int room) { return PlaceNamed("ExitRoom", room); }
std::optional<EMinePlaceType> MinePlaces::TryGetNextRoomPlaceType(int room) { return PlaceNamed("ToRoom", room); }
std::optional<EMinePlaceType> MinePlaces::TryGetLiftPlaceType(int room) { return PlaceNamed("Lift", room); }
std::optional<EMinePlaceType> MinePlaces::TryGetDynamiteBoxPlaceType(int room) {
    return PlaceNamed("DynamiteBox", room);
}
