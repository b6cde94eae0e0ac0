/*
 * Shows a tool on its stand and swaps it for the sold look once the miner has it. State 0 turns
 * the furniture off, 2 means sold, and other states let the tool float. Tick watches the user's
 * cache, so a tool unlocked elsewhere is noticed here too.
 */
#include "data/names/MineToolType.h"
#include "data/tables/MineToolData.h"
#include "engine/graphics/Visual.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"
#include "shop/FurnitureBase.h"

// A tool that floats over its stand until the miner has one, bought here or found in a mine.
class MineToolMockup final : public FurnitureBase {
public:
    void Authored(Fields& field) override;
    void ApplyState(int state) override;
    void Tick(float deltaTime) override;

private:
    bool IsFound() const;

    MineToolType tool = MineToolType::None;
    Ref<Visual> look;
    float floatHeight = 0.1f;  // m
    float floatSpeed = 2;      // radians/s
    float floatTime = 0;
    bool isSold = false;
};

static const Registered<MineToolMockup> registeredMineToolMockup;

void MineToolMockup::Authored(Fields& field) {
    FurnitureBase::Authored(field);
    field("tool", tool);
    field("look", look, Required);
    field("floatHeight", floatHeight);
    field("floatSpeed", floatSpeed);
}

void MineToolMockup::ApplyState(int state) {
    SetFurnitureActive(state != 0);
    isSold = state == 2;
    look->Show(look->Model(), {.hidden = {isSold ? "floatTarget" : "soldObject"}, .moving = {"floatTarget"}});
}

bool MineToolMockup::IsFound() const {
    const MineToolData* data = Service<ResourceService>().GetMineToolData(tool);
    // A tool without a data row counts as not found.
    return data && Service<UserCacheService>().IsMineToolUnlocked(data->ID);
}

void MineToolMockup::Tick(float deltaTime) {
    if (isSold) return;
    if (IsFound()) {
        // The state is stored as well as shown. ApplyState sets isSold, so later ticks stop at the
        // first line.
        Service<UserCacheService>().SetPlace(Place(), 2);
        return ApplyState(2);
    }
    floatTime += deltaTime * floatSpeed;
    // At 2 radians/s and 0.1 m it swings between -0.1 and 0.1 m about every 3.1 s.
    look->Current().PosePart("floatTarget", {.shift = {0, floatHeight * std::sin(floatTime), 0}});
}
