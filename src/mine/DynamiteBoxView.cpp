/*
 * Passes the stock's state on to the ring and its label, remembering only the seconds last shown.
 */
#include "mine/DynamiteBoxView.h"

#include "engine/Fields.h"
#include "mine/DynamiteBoxStockController.h"

static const Registered<DynamiteBoxView> registeredDynamiteBoxView;

void DynamiteBoxView::Authored(Fields& field) {
    field("circle", circle, Required);
    field("circleFill", circleFill, Required);
    field("remainTimeText", remainTimeText, Required);
}

void DynamiteBoxView::Show(const DynamiteBoxStockController& stock) {
    // A full stock has no next stick, so the ring goes.
    circle->SetActive(!stock.IsFull());
    circleFill->share = stock.GetProgress();
    remainTimeText->Object().SetActive(stock.CurrentStock() == 0);
    // The text is made anew only when the whole second changes.
    if ((remainSeconds = stock.GetRemainSeconds()).IsChanged())
        remainTimeText->Show(std::to_string(remainSeconds.Confirm()) + "s");
}
