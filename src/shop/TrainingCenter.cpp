/*
 * Leads customers from a waiting line to training dummies. Tick watches the first in line: once he
 * has arrived and a dummy is free, he leaves the line and the dummy accepts him. If none is free,
 * a timer runs until he shows his anger. The dummies keep their own state of repair and
 * occupation, which the searches here ask for in the order in which they were set. Restoring puts
 * customers back in the line or at a dummy without going through Tick.
 */
#include "shop/TrainingCenter.h"

#include <algorithm>

#include "contract/InGameOrder.h"
#include "data/tuning/CustomerConfig.h"
#include "engine/graphics/Visual.h"
#include "save/SnapshotEntries.h"
#include "services/ResourceService.h"
#include "shop/CustomerEntity.h"

static const Registered<TrainingCenter> registeredTrainingCenter;

void TrainingCenter::Authored(Fields& field) {
    FurnitureBase::Authored(field);
    field("visual", visual, Required);
    field("customerLine", line, Required);
    field("goldBeacon", goldBeacon, Required);
}

void TrainingCenter::CleanUp() {
    line->Clear();
    frontWaitingCustomer = {};
    FurnitureBase::CleanUp();
}

// Closed, it is a place in the grass; people wait there all the same.
void TrainingCenter::ApplyState(int newState) {
    state = newState;
    const std::string shown =
        state <= 0 ? "offGroundOverState1" : "onGroundOnState" + std::to_string(std::min(state, 3));
    LookOptions options;
    // The model holds the parts of all four looks, so the other three have to be hidden by name.
    // States above 3 look like 3.
    for (const char* part : {"offGroundOverState1", "onGroundOnState1", "onGroundOnState2", "onGroundOnState3"})
        if (part != shown) options.hidden.insert(part);
    visual->Show(visual->Model(), options);
    goldBeacon->Object().SetActive(state > 0);
    // Nobody is first while it is closed, so his anger and his waiting time go too.
    if (state <= 0) Watch(nullptr);
}

void TrainingCenter::AcceptCustomer(CustomerEntity& customer) {
    if (line->Accept(customer)) Order().NotifyWorldStateChanged();
}

bool TrainingCenter::RestoreWaitingCustomer(CustomerEntity& customer) {
    if (!line->Restore(customer)) return false;
    // Tick hides these views only at the moment they stop being allowed, so one who is restored
    // later needs it done here.
    if (!ShouldShowWaitingThinkingView()) customer.HideThinkingView();
    return true;
}

bool TrainingCenter::TryRestoreTrainingCustomer(CustomerEntity& customer, const ActiveCustomerSnapshotEntry& saved,
                                                MergeProduct* product) {
    // The dummy is claimed before the customer is restored, so a failure leaves him untouched and
    // the caller can place him elsewhere.
    TrainingDummy* dummy = FindFreeDummy();
    if (!dummy || !dummy->RestoreTraining(customer)) return false;
    customer.RestoreTrainingCustomer(saved, product, *dummy);
    return true;
}

TrainingDummy* TrainingCenter::FindFreeDummy() const {
    const auto free = std::ranges::find_if(
        dummies, [](const auto& dummy) { return dummy && dummy->Object().IsActive() && dummy->CanTrain(); });
    return free == dummies.end() ? nullptr : free->Get();
}

TrainingDummy* TrainingCenter::FindRepairableDummy() const {
    const auto broken = std::ranges::find_if(dummies, [](const auto& dummy) {
        return dummy && dummy->Object().IsActive() && dummy->IsBroken() && !dummy->HasRepairer();
    });
    return broken == dummies.end() ? nullptr : broken->Get();
}

bool TrainingCenter::HasRepairAlertDummy() const {
    return std::ranges::any_of(dummies, [](const auto& dummy) {
        return dummy && dummy->Object().IsActive() && dummy->IsRepairAlertRequired();
    });
}

CustomerEntity* TrainingCenter::GetFirstDummyTrainingCustomer() const {
    return IsFirstDummyBuilt() ? dummies[0]->TrainingCustomer() : nullptr;
}

void TrainingCenter::Watch(CustomerEntity* customer) {
    // The anger belongs to the wait that ends here, so it is taken off the old customer before the
    // new one starts from zero.
    if (frontWaitingCustomer && frontWaitAngryShown) frontWaitingCustomer->HideEmotionView();
    frontWaitingCustomer = customer;
    frontWaitTimer = 0;
    frontWaitAngryShown = false;
}

void TrainingCenter::Tick(float deltaTime) {
    const bool isThinkingAllowed = ShouldShowWaitingThinkingView();
    if (std::exchange(wasWaitingThinkingAllowed, isThinkingAllowed) && !isThinkingAllowed)
        for (const auto& customer : line->Customers()) customer->HideThinkingView();

    // A closed yard has no first customer, so nobody leaves the line, though people may still join
    // it.
    CustomerEntity* first = state > 0 ? line->Peek() : nullptr;
    if (first != frontWaitingCustomer.Get()) Watch(first);
    if (!first || !first->IsArrived()) return;

    TrainingDummy* dummy = FindFreeDummy();
    if (!dummy) {
        frontWaitTimer += deltaTime;
        if (frontWaitTimer <= Service<ResourceService>().GetCustomerConfig()->trainingCenterFrontWaitAngryTime) return;
        if (!std::exchange(frontWaitAngryShown, true)) first->ShowAngryEmotionView();
        return;
    }
    // Watch clears this flag, so it has to be read before. Whoever had grown angry is glad that it
    // is his turn.
    const bool wasAngry = frontWaitAngryShown;
    line->Dequeue();
    Watch(nullptr);
    dummy->Accept(*first);
    if (wasAngry) first->ReactHappy();
    Order().NotifyWorldStateChanged();
}
