/*
 * Loads the update notice's view from the path in the settings, shows it and passes the player's
 * answer to a callback. The stored callback doubles as the visible flag: ShowPopup sets it, and an
 * answer or HidePopup empties it. So it is called at most once per showing.
 */
#include "notices/UpdateNotifyHelper.h"

#include "notices/AppUpdateNotifyPopupView.h"
#include "services/ResourceService.h"

struct UpdateNotifySettings {
    void Authored(Fields& field) { field("_viewPrefabPath", _viewPrefabPath, AnAsset); }
    std::string _viewPrefabPath = "KV_UpdateNotifyPopup/UpdateNotifyPopupView";
};

static const Registered<UpdateNotifySettings> registeredUpdateNotifySettings;

AppUpdateNotifyPopupView* UpdateNotifyHelper::TryLoadView() const {
    auto& resources = scene.services.Get<ResourceService>();
    const auto fail = [&](const std::string& why) {
        scene.log("[UpdateNorifyHelper.TryLoadView] " + why);
        return nullptr;
    };
    const auto* settings = resources.Load<UpdateNotifySettings>("Korvath/UpdateNotifySettings");
    if (!settings) return fail("셋팅 로드에 실패했습니다.");
    if (settings->_viewPrefabPath.empty()) return fail("셋팅에 프리팹 경로가 없습니다.");
    auto* view = resources.Get<AppUpdateNotifyPopupView>(settings->_viewPrefabPath);
    return view ? view : fail("뷰 프리팹 로드에 실패했습니다. 경로 : " + settings->_viewPrefabPath);
}

void UpdateNotifyHelper::ShowPopup(std::function<void(EResult)> onHideCallback) {
    AppUpdateNotifyPopupView* view = IsVisiblePopup() ? nullptr : TryLoadView();
    // Also taken while a notice is up: the second caller hears NotNow at once, and the first one's
    // callback stays.
    if (!view) return onHideCallback(EResult::NotNow);
    onHide = std::move(onHideCallback);
    view->Show("UPDATE", false, [this](bool isYes) {
        // Emptied before the call, so that the callback finds the popup hidden and may show it
        // again.
        if (const auto told = std::exchange(onHide, {})) told(isYes ? EResult::Update : EResult::NotNow);
    });
}

void UpdateNotifyHelper::HidePopup() {
    if (std::exchange(onHide, {})) TryLoadView()->Hide();
}
