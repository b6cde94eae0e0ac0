#pragma once
#include "engine/Ref.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "kit/BufferedValue.h"
#include "screens/InGameUIModel.h"

// "03m 00s"
std::string BuffTimeText(int seconds);

// One gift that is in force: what it does, and how long it still lasts.
class InstantBuffStatusRowView final : public Component {
public:
    void Authored(Fields& field) override;

    void Show(const ActiveBuffInfo& buff);
    void ShowTime(const ActiveBuffInfo& buff);

private:
    Ref<Image> backgroundImage;
    Ref<Image> frameImage;  // drains as time runs out
    Ref<Label> remainTimeText;
    Ref<Label> countText;
    Ref<Label> percentText;
    Ref<SceneObject> infiniteObject;
    BufferedValue<int> remainSeconds;
};

// The column of gifts on the HUD. Those that find no place are only counted. In a mine it hangs below the mine's card.
class InstantBuffStatusView final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    void Rebuild(const std::vector<ActiveBuffInfo>& activeBuffs, bool hudVisible);
    void Tick(const std::vector<ActiveBuffInfo>& activeBuffs);
    void Hide();
    bool HasVisibleRows() const { return visibleRowCount > 0; }

private:
    Ref<SceneObject> rowContainer;
    Ref<SceneObject> overflowBadge;
    Ref<Label> overflowText;
    int maxVisibleCount = 2;
    float lowerInMine = 0;
    float top = 0;  // in town
    std::vector<Ref<InstantBuffStatusRowView>> rows;
    int visibleRowCount = 0;
};
