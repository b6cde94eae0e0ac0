/*
 * Shows the buffs in force as a column of rows, with pictures, a value and a draining timer.
 * Rebuild takes the list, creates rows as needed and fills in what stays the same while a buff
 * lasts; Tick then renews only times, height and opacity. Both pair rows and buffs by index, so
 * Tick needs the buffs in the order that Rebuild saw. visibleRowCount joins the two: Hide sets it
 * to 0, and Tick then leaves everything as it is.
 */
#include "screens/InstantBuffStatusView.h"

#include <algorithm>
#include <cmath>

#include "engine/Fields.h"
#include "engine/Format.h"
#include "engine/ui/ScreenTemplates.h"
#include "engine/ui/Ui.h"
#include "services/UIService.h"
#include "uikit/PrintText.h"

static const Registered<InstantBuffStatusRowView> registeredInstantBuffStatusRowView;
static const Registered<InstantBuffStatusView> registeredInstantBuffStatusView;

void InstantBuffStatusRowView::Authored(Fields& field) {
    field("backgroundImage", backgroundImage, Required);
    field("frameImage", frameImage, Required);
    field("remainTimeText", remainTimeText, Required);
    field("countText", countText, Required);
    field("percentText", percentText, Required);
    field("infiniteObject", infiniteObject, Required);
}

// A permille is a tenth of a percent: 1255 gives "125.5%", 1500 gives "150%".
static std::string FormatPermilleAsPercent(int permille) { return Format("{0:0.##}%", {permille / 10.0}); }

// Minutes don't carry over into hours: 3725 s gives "62m 05s".
std::string BuffTimeText(int seconds) { return Format("{0:00}m {1:00}s", {seconds / 60, seconds % 60}); }

void InstantBuffStatusRowView::Show(const ActiveBuffInfo& buff) {
    const auto show = [](Image& image, const std::string& key) {
        image.icon = key.empty() ? "" : "BuffIcon/" + key;
        image.SetEnabled(!key.empty());
    };
    show(*backgroundImage, buff.backgroundKey);
    show(*frameImage, buff.iconKey);

    // At most one of the three displays is on, since a buff has one valueMode; without showValue
    // all are off.
    const auto isShown = [&](BuffValueMode mode) { return buff.showValue && buff.valueMode == mode; };
    infiniteObject->SetActive(isShown(BuffValueMode::Unlimited));
    percentText->Object().SetActive(isShown(BuffValueMode::Multiply));
    percentText->Show(FormatPermilleAsPercent(buff.value));
    countText->Object().SetActive(isShown(BuffValueMode::Add) || isShown(BuffValueMode::Override));
    countText->Show(std::to_string(buff.value));
}

void InstantBuffStatusRowView::ShowTime(const ActiveBuffInfo& buff) {
    // A total of 0 can't be divided by, so it gives an empty frame.
    frameImage->share = buff.totalTime > 0 ? std::clamp(buff.remainTime / buff.totalTime, 0.0f, 1.0f) : 0;
    // Rounded up: 59.2 s reads "01m 00s", and zero appears only when the time is over. The label
    // is written only when the whole second changes.
    if ((remainSeconds = std::max(0, static_cast<int>(std::ceil(buff.remainTime)))).IsChanged())
        remainTimeText->Show(BuffTimeText(remainSeconds.Confirm()));
}

void InstantBuffStatusView::Authored(Fields& field) {
    field("rowContainer", rowContainer, Required);
    field("overflowBadge", overflowBadge, Required);
    field("overflowText", overflowText, Required);
    field("maxVisibleCount", maxVisibleCount, From(1));
    field("lowerInMine", lowerInMine);
}

// Tick measures from this height, not from the current one, so lowerInMine can't add up from frame
// to frame.
void InstantBuffStatusView::OnCreate() { top = Object().Need<Widget>().pos.y; }

void InstantBuffStatusView::Hide() {
    visibleRowCount = 0;
    Object().SetActive(false);
}

void InstantBuffStatusView::Rebuild(const std::vector<ActiveBuffInfo>& activeBuffs, bool hudVisible) {
    if (!hudVisible || activeBuffs.empty()) return Hide();
    Object().SetActive(true);
    const int count = static_cast<int>(activeBuffs.size());
    visibleRowCount = std::min(count, maxVisibleCount);
    // Rows are only ever added; surplus ones are switched off below and used again by a later
    // list.
    while (std::ssize(rows) < visibleRowCount)
        rows.push_back(&Service<ScreenTemplates>().Create("buff-row", *rowContainer).Need<InstantBuffStatusRowView>());
    for (int i = 0; i < std::ssize(rows); ++i) {
        rows[i]->Object().SetActive(i < visibleRowCount);
        if (i < visibleRowCount) rows[i]->Show(activeBuffs[i]);
    }
    overflowBadge->SetActive(count > visibleRowCount);
    overflowText->Show(PrintText(count - visibleRowCount, NeedSign));
}

void InstantBuffStatusView::Tick(const std::vector<ActiveBuffInfo>& activeBuffs) {
    // The list may have become shorter since Rebuild, hence the smaller of the two counts.
    for (int i = 0; i < std::min<int>(visibleRowCount, std::ssize(activeBuffs)); ++i) rows[i]->ShowTime(activeBuffs[i]);
    if (visibleRowCount == 0) return;
    auto& widget = Object().Need<Widget>();
    widget.pos.y = top - (Service<UIService>().IsOpen(UIType::MineUI) ? lowerInMine : 0);
    // Asked after the move, so that the new place counts. Opacity hides the column without
    // touching visibleRowCount.
    widget.opacity = Service<Ui>().HasBoardAt(widget.Place(), BoardWorth::Speech) ? 0 : 1;
}
