/*
 * Sends customers through whole visits to a small shop and checks where they end up, what they pay
 * and what they leave behind. The fixture is itself the world that the furniture and the
 * CustomerManager ask for places, limits and wishes, so a test steers them through capacity,
 * wanted and dummyHealth. Live drives the time. A full visit leads from the shelf to the counter
 * and on to the yard, and ReportSale turns both payments into gold on a pile. Wishes are set
 * before customers.Start, since a customer is there within the first second.
 */
#include "ShopTest.h"
#include "contract/ICashier.h"
#include "contract/IRepairer.h"
#include "contract/TownEvents.h"
#include "contract/TradeEvents.h"
#include "data/names/PlaceType.h"
#include "data/names/SaleType.h"
#include "engine/AudioSource.h"
#include "engine/graphics/Animator.h"
#include "engine/graphics/EffectPlayer.h"
#include "engine/graphics/Visuals.h"
#include "engine/physics/WalkAgent.h"
#include "engine/physics/WalkMap.h"
#include "kit/SceneUtilities.h"
#include "shop/CashCounter.h"
#include "shop/CustomerManager.h"
#include "shop/DisplayStand.h"
#include "shop/TrainingCenter.h"
#include "uikit/NotiOnHead.h"

// A shop with one shelf, a counter, and a yard with one dummy.
class CustomerTest : public ShopTest {
protected:
    // Checkouts take one second each, so the tests can reckon how long a line needs; finished is
    // how they learn that somebody was served.
    struct Cashier final : ICashier {
        void Interaction(CashCounter&) override {}
        void Checkout(CashCounter&) override {}
        void CheckoutFinished(CashCounter&) override { ++finished; }
        float CheckoutDuration() const override { return 1; }
        int finished = 0;
    };

    CustomerTest() : yard(physics, "People", 0.35f, {{-20, 0, -20}, {20, 0, -20}, {20, 0, 20}, {-20, 0, 20}}) {
        scene.services.Register(yard);
        // The furniture is initialized in the body and not earlier because it may ask this world
        // for values, and dummyHealth, declared last, has its value only by then.
        shelf.Initialize(*this, PlaceType::DisplayStand_Sword_01);
        shelf.ApplyState(1);
        counter.Initialize(*this, PlaceType::Facility_CashCounter);
        counter.ApplyState(1);
        center.Initialize(*this, PlaceType::Facility_TrainingCenter);
        center.ApplyState(1);
        dummy.Initialize(*this, PlaceType::TrainingDummy_01);
        dummy.ApplyState(1);
        center.SetDummies({dummy});
        // A cashier stands at the counter from the start. A test that wants customers to wait
        // there has to unlink him first.
        counter.TrySetup(cashier);
    }
    void TearDown() override {
        customers.CleanUp();
        ShopTest::TearDown();
    }

    // What TryTake answers is dropped, so a full shelf raises no failure here, and a count of zero
    // puts nothing.
    void Fill(int swords) {
        for (int i = 0; i < swords; ++i) shelf.TryTake(MakeProduct(ProductType::Sword, OreType::Bronze), nullptr);
    }
    // Time passes in steps of 1/30 s, rounded to whole steps: 2.3 s are 69 of them. In each step
    // the scene moves first, then the facilities, then the customers, who so meet furniture that
    // is already up to date.
    void Live(float seconds) {
        for (int i = 0; i < std::lround(seconds * 30); ++i) {
            Frame(1 / 30.0f);
            // The list needs its type spelled out, as pointers to four different classes have no
            // common type to deduce.
            for (FurnitureBase* facility : std::initializer_list<FurnitureBase*>{&shelf, &counter, &center, &dummy})
                facility->Tick(1 / 30.0f);
            customers.Tick(1 / 30.0f);
        }
    }

    SceneObject* GetCustomerSpawnPoint() override { return &spawn; }
    SceneObject* GetCustomerFastSpawnPoint() override { return &spawn; }
    SceneObject* GetShopEntrancePoint() override { return &entrance; }
    SceneObject* GetTrainingCenterExit() override { return &entrance; }
    DisplayStand* GetDisplayStand(ProductType) override { return &shelf; }
    CashCounter* GetCashCounter() override { return &counter; }
    TrainingCenter* GetTrainingCenter() override { return &center; }
    // Everybody wants bronze swords. The number is read when the manager asks, so a later change
    // of wanted touches only wishes picked after it.
    PickedCustomerIntent PickCustomerIntent() override { return {ProductType::Sword, OreType::Bronze, 1, wanted}; }
    int GetCurrentCustomerCapacity() override { return capacity; }
    bool UseDefaultCustomerCapacity() override { return true; }
    // The dummy's health and the other facilities' values come through the same call, so the place
    // decides: 1000 for the dummy, 3 for the rest.
    int GetFacilityUpgradeValue(PlaceType place, FacilityUpgradeType) override {
        return place == PlaceType::TrainingDummy_01 ? dummyHealth : 3;
    }
    void ReportSale(SaleType type, int amount, bool) override {
        GoldBeacon& pile = type == SaleType::CashCounter ? counter.Gold() : center.Gold();
        pile.AddGold(amount);
    }

    WalkMap yard;
    DisplayStand& shelf = Create<DisplayStand>("Furniture/DisplayStand", {0, 0, 0});
    CashCounter& counter = Create<CashCounter>("Furniture/CashCounter", {-8, 0, 0});
    TrainingCenter& center = Create<TrainingCenter>("Furniture/TrainingArea", {10, 0, 10});
    TrainingDummy& dummy = Create<TrainingDummy>("Furniture/TrainingDummy", {14, 0, -8});
    SceneObject& spawn = scene.Root().AddChild("Spawn", {0, 0, 16});
    SceneObject& entrance = scene.Root().AddChild("Entrance", {0, 0, 9});
    Cashier cashier;
    // Made before capacity and wanted have their values, so it must not ask for them while it is
    // being constructed. Declared after the furniture and the yard, it is also destroyed before
    // them.
    CustomerManager customers{scene, *this};
    int capacity = 1;
    int wanted = 2;
    int dummyHealth = 1000;
};

TEST_F(CustomerTest, BuysPaysTrainsPaysAgainAndGoesHome) {
    Fill(3);
    customers.Start();
    Live(1);
    ASSERT_EQ(customers.Count(), 1);
    CustomerEntity& customer = *customers.FirstCustomer();
    // Waits at most 30 s in half seconds and goes on as soon as the pool is empty.
    for (int i = 0; i < 60 && customers.PoolCount() > 0; ++i) Live(0.5f);
    EXPECT_EQ(shelf.Size(), 1);
    EXPECT_EQ(CountOf(GlobalEvent(GlobalEventType::CustomerPickUp)), 2);
    EXPECT_EQ(CountOf(GlobalEvent(GlobalEventType::CheckoutComplete)), 1);
    EXPECT_EQ(cashier.finished, 1);
    // Two swords of the same kind cost the same, so their sum is even; an odd sum would mean that
    // only one was paid for or that something was added.
    EXPECT_EQ(counter.Gold().StoredGold() % 2, 0);
    EXPECT_GT(counter.Gold().StoredGold(), 0);

    capacity = 0;  // nobody else comes
    for (int i = 0; i < 80 && customer.CurrentState() != CustomerEntity::State::Leave; ++i) Live(0.5f);
    EXPECT_EQ(customer.CurrentState(), CustomerEntity::State::Leave);
    EXPECT_GT(center.Gold().StoredGold(), 0);
    EXPECT_LT(dummy.Hp(), 1000);
    EXPECT_TRUE(dummy.CanTrain());
}

TEST_F(CustomerTest, LeavesAngryIfThereIsNothingForHim) {
    customers.Start();
    Live(38);
    EXPECT_EQ(customers.FirstCustomer()->CurrentState(), CustomerEntity::State::AngryLeave);
    EXPECT_EQ(counter.Gold().StoredGold(), 0);
}

TEST_F(CustomerTest, WhileHeWaitsHeLooksForAnotherPlaceEveryEightSeconds) {
    customers.Start();
    Live(1);
    capacity = 0;  // nobody else comes
    const CustomerEntity& customer = *customers.FirstCustomer();
    const auto& legs = customer.Object().Need<WalkAgent>();
    while (customer.CurrentState() != CustomerEntity::State::Browse) Live(1 / 30.0f);
    // The seconds at which he sets off. Only a change from standing to walking counts, and
    // wasWalking starts as true so that a walk already under way is not taken for one.
    std::vector<int> leaves;  // s
    bool wasWalking = true;
    // 29 s are enough for the third departure at 24 and end before a fourth could come at 32.
    // Dividing by 30 drops the part of a second: frames 240 to 269 all give 8.
    for (int frame = 0; frame < 29 * 30; ++frame) {
        Live(1 / 30.0f);
        if (!std::exchange(wasWalking, legs.IsOnHisWay()) && wasWalking) leaves.push_back(frame / 30);
    }
    EXPECT_EQ(leaves, (std::vector{8, 16, 24}));
}

TEST_F(CustomerTest, OneSeesAndHearsInWhatMoodHeIs) {
    Fill(1);  // of the two that he wants
    customers.Start();
    Live(1);
    capacity = 0;  // nobody else comes
    // Clips and animation states share one set. Clips are cut to 13 letters, which leaves
    // "Customer_Happ" of any longer name that begins so.
    std::set<std::string> noticed;
    for (int i = 0; i < 3000 && customers.Count() > 0; ++i) {
        Live(1 / 30.0f);
        for (const AudioSource* source : soundStage.sources)
            if (source->IsPlaying()) noticed.insert(source->clip.substr(0, 13));
        // The last customer may have gone during this very step, and then there is no first one to
        // look at.
        if (customers.Count() == 0) break;
        for (const Animator* body : customers.FirstCustomer()->Object().FindInChildren<Animator>())
            noticed.insert(body->State());
    }
    EXPECT_EQ(customers.Count(), 0);
    for (const char* sign : {"Choose", "Customer_Happ", "AttackSword", "Hit_Sword", "MoveHappy"})
        EXPECT_TRUE(noticed.contains(sign)) << sign;
}

TEST_F(CustomerTest, BeforeAnEmptyShelfOneSeesEveryWish) {
    visuals.camera = Camera::LookingAt({}, 48.5f, -38.5f, 41.25f, 16, 9 / 16.0f);
    capacity = 7;
    customers.Start();
    Live(28);
    std::vector<Vector2> wishes;
    // Compares the wishes as the camera sees them, by their distance along its right and up axes.
    // Its position can be left out because only differences count. Two wishes 0.4 apart sideways
    // must be more than 0.65 apart in height, or one would cover the other.
    for (const CustomerEntity* customer : scene.Root().FindInChildren<CustomerEntity>()) {
        if (!customer->Object().IsActive() || !customer->ShowsWish()) continue;
        const Vector3 place = FindSocket(customer->Object(), "OrderView")->WorldPosition();
        const Placement& lens = visuals.camera.placement;
        const Vector2 seen{Dot(place, lens.right), Dot(place, lens.up)};
        for (const Vector2 other : wishes)
            EXPECT_TRUE(std::abs(seen.x - other.x) > 0.55f || std::abs(seen.y - other.y) > 0.65f);
        wishes.push_back(seen);
    }
    EXPECT_GT(wishes.size(), 3);
}

TEST_F(CustomerTest, WhileTheShopIsStoppedEverybodyStandsStill) {
    customers.Start();
    Live(1);
    const SceneObject& customer = customers.FirstCustomer()->Object();
    customers.Stop();
    const Vector3 place = customer.WorldPosition();
    // Live goes on ticking the customers, so it is Stop alone that has to hold them.
    Live(2);
    EXPECT_EQ(customer.WorldPosition(), place);
    customers.Start();
    Live(1);
    EXPECT_NE(customer.WorldPosition(), place);
}

TEST_F(CustomerTest, WhileTheShopIsStoppedNobodyIsServed) {
    counter.Unlink(cashier);
    wanted = 1;
    Fill(1);
    customers.Start();
    // Time enough to take the sword and reach the counter, where nobody serves him yet. Linking
    // the cashier after Stop then shows that a checkout does not begin by itself.
    Live(25);
    customers.Stop();
    counter.TrySetup(cashier);
    Live(5);
    EXPECT_EQ(cashier.finished, 0);
    customers.Start();
    Live(5);
    EXPECT_EQ(cashier.finished, 1);
}

TEST_F(CustomerTest, TheFirstOfTheLineWaitsUntilThereIsRoomInTheYardAndSaysSo) {
    dummy.ApplyState(0);
    wanted = 1;
    capacity = 8;
    customers.Start();
    const auto isTold = [&](const CustomerEntity& customer) {
        return customer.Object().Need<NotiOnHead>().Object().IsActive();
    };
    int told = 0;
    // The shelf is refilled every half second, so a lack of swords cannot be what stops the line.
    // All customers are counted in one pass: a sum of 1 means that only the first of them says it,
    // not those behind him.
    for (int i = 0; i < 180 && told == 0; ++i) {
        Fill(1);
        Live(0.5f);
        for (const CustomerEntity* customer : scene.Root().FindInChildren<CustomerEntity>()) told += isTold(*customer);
    }
    EXPECT_EQ(told, 1);
    EXPECT_TRUE(center.IsFull());

    const int served = cashier.finished;
    dummy.ApplyState(1);
    Live(15);
    EXPECT_GT(cashier.finished, served);
}

TEST_F(CustomerTest, TheirLineMovesWithTheCounter) {
    counter.Unlink(cashier);
    wanted = 1;
    capacity = 3;
    Fill(3);
    customers.Start();
    Live(25);
    counter.SetPosition({-8, 0, -3});
    Live(1);
    counter.TrySetup(cashier);
    // Three checkouts of a second each leave five seconds for stepping up to the counter at its
    // new place.
    Live(8);
    EXPECT_EQ(cashier.finished, 3);
}

TEST_F(CustomerTest, TenMinutesOfThemLoseNobodyAndNothing) {
    wanted = 1;
    customers.Start();
    for (int minute = 0; minute < 10; ++minute) {
        Fill(3 - shelf.Size());
        Live(60);
        // Nobody repairs here, so a broken dummy has its state applied again, or the yard would
        // stay without one for the rest of the time.
        if (dummy.IsBroken()) dummy.ApplyState(1);
    }
    EXPECT_GT(CountOf(GlobalEvent(GlobalEventType::CheckoutComplete)), 10);
    EXPECT_LE(customers.Count(), 8);
    customers.CleanUp();
    Play(1);
    // A pool whose total equals its inactive count has everything back; one product or customer
    // still held somewhere would make the two differ.
    EXPECT_EQ(resources.GetTotalPoolCount("Product/MergeProduct.prefab"),
              resources.GetInactivePoolCount("Product/MergeProduct.prefab"));
    EXPECT_EQ(resources.GetTotalPoolCount("Customer/Customer.prefab"),
              resources.GetInactivePoolCount("Customer/Customer.prefab"));
}

TEST_F(CustomerTest, ADummyThatIsBuiltBrokenLooksBroken) {
    const auto isSmoking = [&] { return dummy.Object().Need<EffectPlayer>().Object().IsActive(); };
    EXPECT_FALSE(isSmoking());
    // Health can also be set without a blow, so the smoke must follow the health and not only
    // TakeDamage.
    dummy.SetHpByRatio(0);
    EXPECT_TRUE(isSmoking());
}

TEST_F(CustomerTest, ABrokenDummyIsMendedFasterByTwo) {
    struct Repairer final : IRepairer {
        explicit Repairer(float time) : time(time) {}
        void Interaction(TrainingDummy&) override {}
        void RepairFinished(TrainingDummy& mended) override { mended.Unlink(*this); }
        float RepairTime() const override { return time; }
        // Together they do 1/4 + 1/6 = 5/12 of the work in a second and need 2.4 s: at 2.3 s it is
        // still broken, at 2.5 s it is whole. Both unlink themselves from within RepairFinished,
        // so the dummy must bear losing repairers while it tells them.
        float time;
    } quick(4), slow(6);
    dummy.TakeDamage(999999);
    EXPECT_TRUE(dummy.IsBroken());
    EXPECT_EQ(CountOf(TrainingDummyEvent(TrainingDummyEventType::RepairRequired)), 1);
    dummy.TrySetup(quick);
    dummy.TrySetup(slow);
    Live(2.3f);
    EXPECT_TRUE(dummy.IsBroken());
    Live(0.2f);
    EXPECT_EQ(dummy.Hp(), 1000);
    EXPECT_FALSE(dummy.HasRepairer());
}
