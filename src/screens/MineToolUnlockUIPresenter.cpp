#include "screens/MineToolUnlockUIPresenter.h"

#include "data/MineToolType.h"
#include "engine/Fields.h"

static const Registered<MineToolUnlockUIView> registeredView;
static const Registered<MineToolUnlockUIPresenter> registered;

MineToolUnlockUIModel::MineToolUnlockUIModel(MineToolType type) {
    const std::string number = "0" + std::to_string(static_cast<int>(type));
    titleKey = "UI_TEXT_MINE_TOOL_UNLOCK_TITLE_" + number;
    descKey = "UI_TEXT_MINE_TOOL_UNLOCK_DESC_" + number;
    icon = "MineToolUnlockIcon/" + ToText(type);
}
