#pragma once
#include "devtools/CheatItem.h"
#include "devtools/CheatMetaData.h"
#include "devtools/CheatView.h"
#include "engine/Scene.h"

// A panel for developers: groups, and in each of them buttons, switches, things to choose and to read. It remembers the
// last value of each item; what the items do is registered anew in each run. Behind F1, it holds the workshop; the
// console in the game is a CheatConsole.
class CheatManager {
public:
    static constexpr float MIN_CANVAS_ALPHA = 0.3f, MAX_CANVAS_ALPHA = 1;

    CheatManager(Scene& scene, SmallFiles& files, const std::vector<CheatGroupInfo>& groups,
                 const std::string& headerTitle);
    ~CheatManager();

    // Each returns the number of the new item, or -1 if there is no such group, or already an item of this name in it.
    // With `isFirstCall`, the value of the last run is set again at once; a choice without one begins with its default.
    int RegisterButton(const std::string& group, const std::string& name, const std::string& description,
                       std::function<void()> action);
    int RegisterCheckBox(const std::string& group, const std::string& name, const std::string& description,
                         const std::function<void(bool)>& action, bool isFirstCall);
    int RegisterInputField(const std::string& group, const std::string& name, const std::string& description,
                           const std::function<void(const std::string&)>& action,
                           const std::function<std::string()>& placeholder = {});
    int RegisterSlider(const std::string& group, const std::string& name, const std::string& description,
                       const std::function<void(float)>& action, bool isFirstCall);
    int RegisterLabel(const std::string& group, const std::string& name, const std::string& description,
                      const std::function<std::string()>& tell);
    int RegisterDropdown(const std::string& group, const std::string& name, const std::string& description,
                         const std::vector<std::string>& options, const std::function<void(const std::string&)>& action,
                         int defaultIndex, bool isFirstCall);

    // Also while somebody looks at it. Its value is remembered for the next time.
    void UnRegister(int id);
    void UnRegisterAll();  // but for "AppInfo"

    void SetHeaderTitle(const std::string& title);
    void SetGroupDescription(const std::string& group, const std::string& description);

    // The last value of an item, as text; empty if there was none.
    const std::string& GetStatus(const std::string& group, const std::string& name) {
        return metaData.GetStatus(group, name);
    }
    void SaveStatus(const std::string& group, const std::string& name, const std::string& status) {
        metaData.SetStatus(group, name, status);
    }

    // What came of a press, for whoever looks at the item.
    void Answer(int id, const std::string& text);

    void Show();
    void Hide() { view->Hide(); }
    bool IsCheatViewVisible() const { return view->Object().IsActive(); }

    float Alpha() const { return view->Alpha(); }
    void SetAlpha(float alpha) { view->SetAlpha(alpha); }
    static float ConvertSliderValueToAlpha(float value) {
        return MIN_CANVAS_ALPHA + (MAX_CANVAS_ALPHA - MIN_CANVAS_ALPHA) * std::clamp(value, 0.0f, 1.0f);
    }

private:
    template <class Context>
    int Register(const std::string& group, const std::string& name, const std::string& description, Context context);

    const Log& log;
    CheatMetaData metaData;
    OrderedMap<std::string, OrderedMap<int, CheatItem>> _cheatGroups;
    int _cheatAutoIndex = 1;
    Ref<CheatView> view;
};
