/*
 * Names one button and four labels for NoticeView, filed by text key; without a `no` button, yes
 * is the one answer offered.
 */
#include "notices/ATTPrePopupView.h"

#include "engine/Fields.h"

static const Registered<ATTPrePopupView> registeredATTPrePopupView;

void ATTPrePopupView::Authored(Fields& field) {
    field("BTN_OK", yes, Required);
    field("TXT_Title", texts["TRACKING_TITLE"], Required);
    field("TXT_Message1", texts["TRACKING_MESSAGE1"], Required);
    field("TXT_Message2", texts["TRACKING_MESSAGE2"], Required);
    field("TXT_OK", texts["TRACKING_OK"], Required);
}
