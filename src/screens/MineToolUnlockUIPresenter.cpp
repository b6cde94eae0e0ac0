/*
 * Builds the news of an unlocked tool from its type: text keys and icon go to the shared unlock
 * popup, which does the rest.
 */
#include "screens/MineToolUnlockUIPresenter.h"

#include "data/ResourceKey.h"
#include "data/names/MineToolType.h"
#include "engine/Fields.h"
#include "engine/ui/CodeTexts.h"

static const Registered<MineToolUnlockUIView> registeredMineToolUnlockUIView;
static const Registered<MineToolUnlockUIPresenter> registeredMineToolUnlockUIPresenter;

MineToolUnlockUIModel::MineToolUnlockUIModel(MineToolType type)
    : UnlockPopupModel("UI_TEXT_MINE_TOOL_UNLOCK_", "0" + std::to_string(static_cast<int>(type)),
                       ResourceKey::GetMineToolUnlockIcon(type)) {}

// The keys are put together at run time, so a model is made for each named type but None to tell
// its texts.
static const CodeTexts newsOfTools([](const CodeTexts::Tell& tell) {
    for (const auto& [type, name] : NamesOf(MineToolType{}))
        if (type != MineToolType::None) MineToolUnlockUIModel(type).TellTexts(tell);
});
