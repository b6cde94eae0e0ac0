#pragma once
#include "data/names/MineType.h"
#include "data/names/PlaceType.h"
#include "data/tuning/TerrainTextureRuleData.h"
#include "engine/Fields.h"

// Where everything in the town stands: content/town/town.json and dressing.json, with metres as x to the right and z
// forward, and yaws in degrees.
struct TownPlan {
    static TownPlan Load(Glossary* glossary = nullptr);
    void Authored(Fields& field);

    struct Spot {
        void Authored(Fields& field);
        Vector3 Place() const { return {at.x, 0, at.y}; }

        Vector2 at;
        float yaw = 0;
    };

    // A stand, a dummy, a worker. It is there from the beginning, but shows only when the player has paid for it.
    struct Thing : Spot {
        void Authored(Fields& field);

        std::string name;
        PlaceType place = PlaceType::None;  // by which the game and its saves know it
        std::string key;                    // of its template
    };

    // What scenery of one kind is like.
    struct Kind {
        void Authored(Fields& field);

        float size = 1;
        std::vector<std::vector<float>>
            blocks;  // x, z, width, depth, height, and where it begins, if not on the ground
    };

    struct ExpansionArea {
        void Authored(Fields& field);
        std::vector<Vector2> cashCounterPoints = std::vector<Vector2>(3);  // by the size of the shop
    };

    struct Layout {
        void Authored(Fields& field);

        std::vector<Thing> things;             // in the order in which the world ticks them
        OrderedMap<std::string, Spot> points;  // "PlayerSpawnPoint"
        OrderedMap<MineType, Spot> caves;
        ExpansionArea expansionArea;
        std::vector<Spot> specialCustomerOrderPoints;
        OrderedMap<std::string, Vector2> sequenceUnlockBeacons;  // pads, by the name of their UnlockBeacon
        OrderedMap<std::string, Vector2> standAloneUnlockBeacons;
        std::vector<std::vector<float>> fieldRewardOfferAreas;  // x, z, width, depth of each, kept free for offers
    };

    using Scenery = OrderedMap<std::string, std::vector<std::vector<float>>>;  // by kind: x, z, yaw of each piece

    // Scenery that comes or goes with what is built.
    struct Dressing : TerrainRuleStateCondition {
        void Authored(Fields& field);
        Scenery scenery;
    };

    Layout layout;
    TerrainData terrain;
    std::vector<Vector2> minerEdge;     // round the ground that the miner can reach, against the clock from above
    std::vector<Vector2> customerEdge;  // the same for people
    OrderedMap<std::string, Kind> kinds;
    Scenery scenery;
    std::vector<Dressing> dressing;
};
