#include <algorithm>

#include "contract/MineCommands.h"
#include "data/tables/MineToolData.h"
#include "engine/graphics/Visual.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"
#include "shop/FurnitureBase.h"

// A tool that floats over its stand until it is sold, or the miner has found his own in a cave.
class MineToolMockup final : public FurnitureBase {
public:
    void Authored(Fields& field) override;
    void Initialize(InGameOrder& order, PlaceType place) override;
    void CleanUp() override;
    void ApplyState(int state) override;
    void Tick(float deltaTime) override;

private:
    bool HasMinerOne() const;
    void Show();

    Ref<Visual> look;
    float floatHeight = 0.1f;  // m
    float floatSpeed = 2;      // radians/s
    float floatTime = 0;
    bool isSold = false;
    Subscription unlocked;
};

static const Registered<MineToolMockup> registeredMineToolMockup;

void MineToolMockup::Authored(Fields& field) {
    FurnitureBase::Authored(field);
    field("look", look, Required);
    field("floatHeight", floatHeight);
    field("floatSpeed", floatSpeed);
}

void MineToolMockup::Initialize(InGameOrder& order, PlaceType place) {
    FurnitureBase::Initialize(order, place);
    unlocked = Service<UserCacheService>().OnMineToolUpgradeChanged.Subscribe([this](int) {
        if (!isSold && HasMinerOne()) Show();
    });
}

void MineToolMockup::CleanUp() {
    unlocked = {};
    FurnitureBase::CleanUp();
}

bool MineToolMockup::HasMinerOne() const {
    return std::ranges::any_of(NamesOf(MineToolType{}), [this](const auto& kind) {
        if (BuildMineToolMockupCommand(kind.value).Place() != Place()) return false;
        const MineToolData* tool = Service<ResourceService>().GetMineToolData(kind.value);
        return tool && Service<UserCacheService>().IsMineToolUnlocked(tool->ID);
    });
}

void MineToolMockup::ApplyState(int state) {
    SetFurnitureActive(state != 0);
    isSold = state == 2;
    Show();
}

void MineToolMockup::Show() {
    isSold = isSold || HasMinerOne();
    look->Show(look->Model(), {.hidden = {isSold ? "floatTarget" : "soldObject"}, .moving = {"floatTarget"}});
}

void MineToolMockup::Tick(float deltaTime) {
    floatTime += deltaTime * floatSpeed;
    if (!isSold) look->Current().PosePart("floatTarget", {.shift = {0, floatHeight * std::sin(floatTime), 0}});
}
