#pragma once
#include "notices/NoticeView.h"

// Why the player wants or needs an update, and a button that opens the page of the shop. Developers can copy the id of
// the machine there.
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
