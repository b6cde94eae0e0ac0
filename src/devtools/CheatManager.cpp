/*
 * Keeps the entries of a cheat panel, sorted by group and numbered, and shows them in a CheatView.
 * The register methods wrap the caller's action and pass it to Register; for check boxes, sliders,
 * dropdowns and some input fields the wrapper also stores the new state in the metadata. With
 * isFirstCall, a stored state is applied again on registration. Groups come from the constructor
 * alone, so registering under another name fails.
 */
#include "devtools/CheatManager.h"

#include "engine/Format.h"
#include "engine/ui/ScreenTemplates.h"
#include "engine/ui/Ui.h"
#include "kit/CollectionExtensions.h"

CheatManager::CheatManager(Scene& scene, SmallFiles& files, const std::vector<CheatGroupInfo>& groups,
                           const std::string& headerTitle)
    : log(scene.log),
      metaData(files, scene.log),
      view(scene.services.Get<ScreenTemplates>()
               .Create("CheatView", scene.services.Get<Ui>().Root())
               .Need<CheatView>()) {
    // The bare index creates an empty entry for each group; Register accepts only groups found
    // here.
    for (const CheatGroupInfo& group : groups) _cheatGroups[group.GroupName];
    // The view calls this later, so the groups are captured as a copy; the constructor's argument
    // may be gone by then.
    const auto getItems = [this, groups](int index) {
        // Asking for a group's items also remembers the group, which is how Show can come back to
        // it.
        metaData.SetLastSelectGroupIndex(index);
        std::vector<CheatItem*> items;
        for (auto& [id, item] : _cheatGroups[groups[index].GroupName])
            if (item.IsRegistered) items.push_back(&item);
        return items;
    };
    const auto getStatus = [this](const std::string& group, const CheatItem& item) {
        return metaData.GetStatus(group, item.Name);
    };
    view->Init(groups, headerTitle, getItems, getStatus);
}

// The view hangs under the root of the Ui and its callbacks use this manager, so it must not stay
// behind. It may already be gone, hence the test.
CheatManager::~CheatManager() {
    if (view) view->Object().Destroy();
}

template <class Context> int CheatManager::Register(const std::string& group, const std::string& name,
                                                    const std::string& description, Context context) {
    const std::string place = "groupType(" + group + ")Name(" + name + ")";
    auto* items = _cheatGroups.Find(group);
    if (!items) {
        log("해당 그룹이 초기화되지 않았습니다." + place);
        return -1;
    }
    // Names must be unique among the registered items of one group, because the stored state is
    // found by group and name. An unregistered item no longer blocks its name.
    if (std::ranges::any_of(*items,
                            [&](const auto& item) { return item.second.IsRegistered && item.second.Name == name; })) {
        log("해당 그룹에 동일한 이름의 치트가 존재합니다." + place);
        return -1;
    }
    // The counter runs on across all groups, so an id alone is enough to find an item in
    // UnRegister and Answer. Failed registrations use up no number.
    const int id = _cheatAutoIndex++;
    (*items)[id] = {id, name, description, std::move(context)};
    return id;
}

int CheatManager::RegisterButton(const std::string& group, const std::string& name, const std::string& description,
                                 std::function<void()> action) {
    return Register(group, name, description, CheatButtonContext{std::move(action)});
}

int CheatManager::RegisterCheckBox(const std::string& group, const std::string& name, const std::string& description,
                                   const std::function<void(bool)>& action, bool isFirstCall) {
    // Stores the state after the action, so an action that throws leaves the old state in place.
    const auto toggle = [this, group, name, action](bool isOn) {
        action(isOn);
        metaData.SetStatus(group, name, isOn ? "True" : "False");
    };
    const int id = Register(group, name, description, CheatCheckboxContext{toggle});
    const std::string& status = metaData.GetStatus(group, name);
    // Calls the bare action and not `toggle`, as the value is already stored. If nothing is
    // stored, nothing is called.
    if (isFirstCall && !status.empty()) action(BoolValue(status, false));
    return id;
}

int CheatManager::RegisterInputField(const std::string& group, const std::string& name, const std::string& description,
                                     const std::function<void(const std::string&)>& action,
                                     const std::function<std::string()>& placeholder) {
    // A placeholder function supplies the field's text itself, so the entered text is kept only
    // when there is none.
    const auto submit = [this, group, name, action, isKept = !placeholder](const std::string& text) {
        action(text);
        if (isKept) metaData.SetStatus(group, name, text);
    };
    return Register(group, name, description, CheatInputFieldContext{submit, placeholder});
}

int CheatManager::RegisterSlider(const std::string& group, const std::string& name, const std::string& description,
                                 const std::function<void(float)>& action, bool isFirstCall) {
    const auto set = [this, group, name, action](float value) {
        action(value);
        // Kept with at most three decimals: 0.12345 is stored as 0.123, and that is what the next
        // start applies.
        metaData.SetStatus(group, name, TextValue(value).Write("0.###"));
    };
    const int id = Register(group, name, description, CheatSliderContext{set});
    // An empty or unreadable status gives no number, and then the action is not called.
    if (const auto stored = ToNumber<float>(metaData.GetStatus(group, name)); isFirstCall && stored) action(*stored);
    return id;
}

int CheatManager::RegisterLabel(const std::string& group, const std::string& name, const std::string& description,
                                const std::function<std::string()>& tell) {
    const auto update = [tell] {
        const std::string text = tell();
        // An empty text is replaced, so that the label stays visible.
        return text.empty() ? "None" : text;
    };
    return Register(group, name, description, CheatLabelContext{update});
}

int CheatManager::RegisterDropdown(const std::string& group, const std::string& name, const std::string& description,
                                   const std::vector<std::string>& options,
                                   const std::function<void(const std::string&)>& action, int defaultIndex,
                                   bool isFirstCall) {
    // Must come before the clamp below, whose upper limit would be -1 for an empty list.
    if (options.empty()) {
        log("RegisterDropdown: options list cannot be null or empty");
        return -1;
    }
    const int count = static_cast<int>(options.size());
    // The position is stored and not the text, so reordering the options changes what a stored
    // choice means.
    const auto choose = [this, group, name, options, action](int index) {
        action(options.at(index));
        metaData.SetStatus(group, name, std::to_string(index));
    };
    // With 3 options, a default of 7 becomes 2 and one of -1 becomes 0.
    defaultIndex = std::clamp(defaultIndex, 0, count - 1);
    const int id = Register(group, name, description, CheatDropdownContext{options, defaultIndex, choose});
    if (!isFirstCall) return id;
    const auto stored = ToNumber<int>(metaData.GetStatus(group, name));
    // With nothing stored, the default is both applied and stored. A stored position is only
    // applied, and one that no longer fits, such as 5 of 3 options, is passed over without falling
    // back to the default.
    if (!stored)
        choose(defaultIndex);
    else if (*stored >= 0 && *stored < count)
        action(options[*stored]);
    return id;
}

// Only marks the item, so that a cheat can unregister itself while its own function is still
// running. An unknown id changes nothing.
void CheatManager::UnRegister(int id) {
    for (auto& [group, items] : _cheatGroups)
        if (CheatItem* item = items.Find(id)) item->IsRegistered = false;
    view->Refresh();
}

void CheatManager::UnRegisterAll() {
    for (auto& [group, items] : _cheatGroups)
        for (auto& [id, item] : items) item.IsRegistered = group == "AppInfo" && item.IsRegistered;
    view->Refresh();
}

void CheatManager::SetHeaderTitle(const std::string& title) {
    // Leaves before the view is touched, so the title shown until now stays.
    if (title.empty()) return log.Warn("SetHeaderTitle: 빈 문자열은 설정할 수 없습니다. 기본값을 사용합니다.");
    view->SetHeaderTitle(title);
}

void CheatManager::SetGroupDescription(const std::string& group, const std::string& description) {
    if (!_cheatGroups.Contains(group))
        return log.Warn("그룹 '" + group + "'이 존재하지 않습니다. 그룹을 먼저 초기화해주세요.");
    view->SetGroupDescription(group, description);
}

// Finds unregistered items too, so a cheat that removed itself can still report its result.
void CheatManager::Answer(int id, const std::string& text) {
    for (auto& [group, items] : _cheatGroups)
        if (CheatItem* item = items.Find(id)) {
            item->Answer = text;
            view->ShowAnswer(*item);
        }
}

void CheatManager::Show() {
    // True only until an alpha has been stored; after that a value chosen by the user is left
    // alone.
    if (metaData.GetStatus("AppInfo", "Canvas Alpha").empty()) {
        SetAlpha(MAX_CANVAS_ALPHA);
        metaData.SetStatus("AppInfo", "Canvas Alpha", "1");  // so that its slider shows it
    }
    view->Show(metaData.LastSelectGroupIndex());
}
