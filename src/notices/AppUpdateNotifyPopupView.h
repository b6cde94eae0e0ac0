#pragma once
#include "notices/NoticeView.h"

// Why the player should go to the page of the shop, and a button that opens it: for an update, which he may want or
// need, or for a rating. Developers can copy the id of the machine there.
class AppUpdateNotifyPopupView final : public NoticeView {
public:
    void Authored(Fields& field) override;
    void OnButtonEvent(const Button& button) override;

    // With the texts that begin so: "UPDATE". Where there is no choice, it stays, and tells of each press.
    void Show(const std::string& about, bool isForced, Answered whenAnswered);

private:
    void Answer(bool isYes) override;

    Ref<Button> BTN_DeviceId;
    Ref<Label> TXT_Title, TXT_Message, TXT_UpdateCaption, TXT_NotNowCaption, TXT_DeviceId;
    bool mvfOn = false;
};
