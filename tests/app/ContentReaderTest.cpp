/*
 * Checks that mistakes in the game's content are found and named with their place. The tests
 * change content files through DamagedContent or WriteFile, let FindContentFaults go over the
 * content and look for the expected words in what it says. Mistake holds one change with its
 * words, and ExpectEachIsNamed makes a whole list of them before a single search. Two tests go
 * another way: one also plays a game whose content lacks some parts, and one spoils the names in
 * templates one by one and asks ContentReader directly.
 */
#include <nlohmann/json.hpp>
#include <set>

#include "ContentCheck.h"
#include "DamagedContent.h"
#include "TestGame.h"
#include "app/ContentReader.h"
#include "data/CSVLoader.h"

namespace {

// In file, from is replaced by to, and fault is a piece of what must then be said. The lists below
// and the structured bindings rely on this order of the fields. The piece is looked for inside a
// line, so it may begin or end in the middle of a sentence.
struct Mistake {
    std::string file, from, to, fault;
};

// Ends each fault with a line break, the last one too, so that a comparison can span several, as
// the test of table variants does with its first two.
std::string Said(const std::vector<std::string>& faults) {
    std::string said;
    for (const std::string& fault : faults) said += fault + "\n";
    return said;
}

// All are made together: none hides another.
void ExpectEachIsNamed(const std::vector<Mistake>& mistakes) {
    DamagedContent content;
    // Changes are made in the order of the list, and a later one finds the file as the earlier
    // ones left it. So entries can lean on each other: once "step": 7 has become 8, the entry that
    // turns 8 into 8 changes nothing and just asks for the words " is 8, too."
    for (const auto& [file, from, to, fault] : mistakes) content.Damage(file, from, to);
    const std::vector<std::string> faults = FindContentFaults();
    for (const auto& [file, from, to, fault] : mistakes)
        EXPECT_TRUE(std::ranges::any_of(faults, [&](const std::string& said) { return said.find(fault) != said.npos; }))
            << file << " should say: " << fault;
    // A miss alone doesn't tell what was said instead, so then the whole list is printed.
    // HasFailure looks at the test so far: where a test calls this twice, a miss in the first list
    // also prints the faults of the second.
    if (testing::Test::HasFailure()) std::cout << Said(faults);
}

}  // namespace

// One change of the game's own content each, and what is then said.
TEST(ContentReaderTest, NamesAllMistakesAtOnceWithFileAndPlace) {
    // Each from below is quoted from the content, so whoever edits a file may have to change its
    // entries here. Rows of tables are caught together with the line break before them: "\n1,Exp,"
    // can't hit row 11 or a cell in the middle of a row.
    const std::string sheets = "content/journey/sheets/", assets = "content/journey/assets/";
    const std::string bronze = assets + "Data/MineLayoutDesignData_Bronze.json";
    const std::string silver = assets + "Data/MineLayoutDesignData_Silver.json";
    const std::string gold = assets + "Data/MineLayoutDesignData_Gold.json";
    // One change can bring more than one fault, and then it has a second entry with the same from
    // and to. LoadWorkerCount,2 turns into LoadWorkerCunt,two, which must be named twice, for the
    // type and for the value of row 6: the first bad cell of a row may not hide the next. Such an
    // entry has to stay behind the one that makes the change.
    const std::vector<Mistake> mistakes = {
        {"content/templates/Rock/Copper01_Simple.json", "\"model\": \"Copper01_Simple\"",
         "\"model\": \"Copper01_Smple\"", ": Visual.model: there is no model Copper01_Smple."},
        {"content/templates/Layout/Mine/Part/NormalRail.json", "\"segmentLength\": 0.78", "\"segmentLength\": 0",
         ": MineRail.segmentLength: more than 0 is wanted here."},
        {assets + "Player/Config/PlayerObjectTransportConfig.json", "\"oreStandTakeMoveEndDuration\": 0.035",
         "\"oreStandTakeMoveEndDuration\": 35", ".oreStandTakeMoveEndDuration: at least 0 and at most 10 is wanted"},
        {assets + "Player/Config/PlayerMiningConfig.json", "\"Type\": \"Drill\"", "\"Type\": \"Hammer\"",
         "PlayerMiningConfig.mineToolAttackSettings: the Drill is missing."},
        {assets + "ABTestValueConfig.json", "[]", "[{\"sheetDataKey\": \"LevelDate\", \"abValue\": 2}]",
         "configList[0].sheetDataKey: there is no table LevelDate."},
        {assets + "Player/Config/PlayerObjectTransportConfig.json", "\"giveMoveDuration\"", "\"giveMoveDuraton\"",
         "PlayerObjectTransportConfig has no field giveMoveDuraton."},
        {assets + "Korvath/UpdateNotifySettings.json", "_viewPrefabPath", "_viewPrefabPaht",
         "UpdateNotifySettings has no field _viewPrefabPaht."},
        {assets + "DeviceTier/device_tier_map.json", "\"android\"", "\"andriod\"", "requires a bound android."},

        {sheets + "PointData.csv", "\n1,Exp,", "\n#1,Exp,", ": there is no row for Exp."},
        {sheets + "CustomerStatusData.csv", "\n1,", "\n#1,", ": row 1 is missing, that of customers."},
        {sheets + "WeaponUpgradeData.csv", "\n1,0,", "\n#1,0,", ": row 1: 0 is missing before 1."},
        {sheets + "PlayerUpgradeLevelData.csv", "\n1,2,", "\n1,77,", ": row 1: 76 is missing before 77."},
        {sheets + "StatusData.csv", "\n1011,", "\n99999,", "StatusData.csv: row 1011 is missing, that of rock 1011."},
        {sheets + "RockDropData.csv", "\n1011,Ore,", "\nx,Ore,",
         ": row x, ID: a whole number is wanted here and not \"x\"."},
        {sheets + "RockDropData.csv", "1012,Ore,Bronze,11", "1012,Ore,Bronz,11",
         ": row 1012, RockDropValue: there is no OreType Bronz."},
        {sheets + "WorkerUpgradeData.csv", "LoadWorkerCount,2,", "LoadWorkerCunt,two,",
         ": row 6, ConditionType: there is no ConditionType LoadWorkerCunt."},
        {sheets + "WorkerUpgradeData.csv", "two,", "two,",  // the same row
         ": row 6, ConditionValue: a whole number is wanted here and not \"two\"."},
        {sheets + "ConsumeData.csv", "\n1,Token,", "\n1,Currency,",
         "FieldRewardOfferData.csv: row 1 must cost a token."},
        {sheets + "PlayerUpgradeData.csv", "Icon_MoveSpeed", "Icon_MoveSpeeed",
         ": row 1, Icon: there is no icon PlayerUpgradeIcon/Icon_MoveSpeeed."},
        {sheets + "LocalizeTextData.csv", "\nUI_TEXT_NOT_ENOUGH_CURRENCY,", "\nUI_TEXT_NOT_ENUOGH_CURRENCY,",
         "The code: a text: there is no text UI_TEXT_NOT_ENOUGH_CURRENCY."},
        {sheets + "LocalizeTextData.csv", "Reach level {0} first", "Reach level {1} first",
         "there is no text UI_TEXT_LEVEL_UNLOCK_CONDITION_DESC."},
        {"content/catalogue/catalogue.tsv", "Customer/Customer.prefab\ttemplate\tPooled",
         "Customer/Customer.prefab\ttemplate\t",
         ": Customer/Customer.prefab: its label must be Pooled, Alone or Stays."},

        {gold, "\"_rooms\": [", "\"_rooms\": [{\"_railPoints\": [{}, {}]}, ",
         "_rooms: there are places and pads for 10 rooms only."},
        {bronze, "\"_nextRoom\": {\"_x\": 1", "\"_nextRoom\": {\"_x\": 50",
         "_rooms[0]._beacons.NextRoom: this is outside its room."},
        {bronze, "\"_rockDataID\": 1011", "\"_rockDataID\": 5",
         "_rooms[0]._rocks[0]._rockDataID: there is no RockData 5."},
        {silver, "\"_containerCreateIndex\": 1", "\"_containerCreateIndex\": 2",
         "_rooms[0]._containerCreateIndex: here, the cart stands in the way to a gate."},
        {silver, "\"_dynamiteBox\": {\"_x\": 0, \"_y\": 2}", "\"_dynamiteBox\": {\"_x\": 0, \"_y\": 20}",
         "_rooms[0]._dynamiteBox: this is outside its room."},

        {"content/screens/MineUI.json", "\"copper\"", "\"coper\"",
         ": MineUIView.ProgressBar.ColorBronze: there is no ink coper."},
        {"content/screens/MineUI.json", "\"OreIcon/Bronze\"", "\"OreIcon/Bonze\"", "there is no icon OreIcon/Bonze."},
        {"content/screens/MineUI.json", "\"style\": \"name\"", "\"style\": \"nam\"",
         "content/screens/MineUI.json: TextMineRoom: there is no text style nam"},
        {"content/screens/parts/popup.json", "\"frame\": \"panel\"", "\"frame\": \"panl\"",
         "parts/popup.json: a node in sheet: there is no frame panl"},
        {"content/screens/PopupSettingUI.json", "\"btnLow\"", "\"btnMedium\"",
         "content/screens/PopupSettingUI.json: two nodes are btnMedium"},
        {"content/screens/PopupContentsUnlockUI.json", "\"imgGlowRotateDuration\": 12", "\"imgGlowRotateDuration\": 0",
         ".imgGlowRotateDuration: more than 0 and at most 3600 is wanted here."},
        {"content/screens/parts/SpecialCustomerVipView.json", "\"loopDuration\": 0.5", "\"loopDuration\": 0",
         ".loopDuration: more than 0 and at most 3600 is wanted here."},

        {assets + "Data/UnlockBeaconDataGroup.json", "\"Dummy2\"", "\"Dummy1\"",
         "StandAloneUnlockDataGroup._datas[2 Dummy2]._beacon: there is no pad Dummy2."},
        {assets + "Data/UnlockBeaconDataGroup.json", "\"_type\": \"Gold\"", "\"_type\": \"SilverOre\"",
         "takes no SilverOre."},
        {assets + "Data/GuideQuestDataGroup.json", "\"step\": 7", "\"step\": 8", ": quest 7 is missing,"},
        {assets + "Data/GuideQuestDataGroup.json",
         "{\"type\": \"PlaceStateCondition\", \"_placeType\": \"Workbench_Axe\", \"_state\": 1}", "null",
         ".condition: a quest needs one."},
        {assets + "Data/GuideQuestDataGroup.json", "\"rewardID\": 0", "\"rewardID\": 4711",
         ".rewardID: there is no reward 4711."},

        {assets + "Data/GuideQuestDataGroup.json", "\"step\": 8", "\"step\": 8", " is 8, too."},  // since 7 is
        {assets + "Data/UnlockBeaconDataGroup.json", "\"Dummy1\"", "\"Dummy1\"", " is Dummy1, too."},
        {assets + "Data/StandAloneUnlockDataGroup.json", "\"Dummy3\"", "\"Dummy4\"", " is Dummy4, too."},
        {assets + "Data/Onboarding/SubSteps/OnboardingSubStepData_MineToolUnlockDrill.json", "\"MineToolUnlockDrill\"",
         "\"FirstDynamite\"", "subStepKey is FirstDynamite, too."},
        {sheets + "PlayerUpgradeData.csv", "\n2,BackpackCapacity,", "\n2,MoveSpeed,",
         "row 2, PlayerUpgradeType: row 1, PlayerUpgradeType is MoveSpeed, too."},
        {sheets + "WeaponUpgradeData.csv", "\n2,1,", "\n2,0,1,0,0,20,9,3.4,8\n2,1,", ": row 2: there are two 0."},
        {sheets + "DialogData.csv", "\n2,1,", "\n9,1,", "DialogData.csv: row 2: 1 is missing before 2."},
        {assets + "Data/UnlockBeaconDataGroup.json", "\"_amount\": 30}", "\"_amount\": -30}",
         "_payment._amount: at least 0 is wanted here."},
        {assets + "Data/GuideQuestDataGroup.json", "\"Worker_Axe\"", "\"None\"",
         "._placeType: None is not enough here."},
        {assets + "text/statics/RemoteConfig_1.json", "\"IS_INTERVAL\"", "\"IS_INTERVALL\"",
         "there is no IS_INTERVAL, which code asks for"},
        {"content/screens/PopupPlayerUpgradeUI.json", "\"PlayerUpgradeUIPresenter\"", "\"ContentsUnlockUIPresenter\"",
         ": presenter: ContentsUnlockUIPresenter is that of "},

        {"content/town/town.json", "\"Worker_OreSupport_01\"", "\"Worker_OreSupport_1\"",
         "things[33 LoadWorker1].place: there is no PlaceType Worker_OreSupport_1."},
        {"content/town/town.json", "\"TrainingDummy_02\"", "\"TrainingDummy_01\"", ".place is TrainingDummy_01, too."},
        {"content/templates/Worker/LoadWorker.json", "\"WalkAgent\"", "\"WalkAgnt\"",
         "LoadWorker.json: LoadWorker: there is no class WalkAgnt"},
        {"content/models/Bench.txt", "box 1.30 .08", "bx 1.30 .08", "Bench.txt, line 1: there is no shape bx."},
        {"content/models/Bench.txt", "0 .66 .18 woodLight", "0 .66 .18 wodLight",
         "line 2: there is no colour wodLight."},
        {"content/effects/Sale.txt", "star 2 chalk", "sar 2 chalk", "Sale.txt, line 5: there is no shape sar."},
        {"content/sound/sounds.json", "\"Backpack_Full\"", "\"Backpack_Ful\"",
         "sounds.json: there is no Backpack_Ful.ogg"},
        {"content/notices/notices.csv", "{0}", "{1}",
         "REFUND_LINK (kr) has other paragraphs or values than in English"},
    };
    ExpectEachIsNamed(mistakes);
}

TEST(ContentReaderTest, AForgottenCommaHidesNothingElse) {
    // Without its comma a JSON file can't be parsed at all, and what is said is the parser's own
    // message behind the name of the file. Four files are broken like this at once, and the last
    // entry, a wrong row in a table, must be found all the same. So an error of the parser may end
    // the reading of its own file, but not that of the others.
    ExpectEachIsNamed({
        {"content/screens/PopupSettingUI.json", "\"PopupSettingUI\",", "\"PopupSettingUI\"",
         "content/screens/PopupSettingUI.json: [json.exception.parse_error.101] parse error at line 1,"},
        {"content/screens/examples.json", ",\n", "\n", "content/screens/examples.json: [json.exception"},
        {"content/sound/sounds.json", "},", "}", "content/sound/sounds.json: [json.exception"},
        {"content/journey/assets/SheetDataLoadConfig.json", "},", "}", "SheetDataLoadConfig.json: [json.exception"},
        {"content/journey/sheets/StatusData.csv", "\n1011,", "\n99999,", "row 1011 is missing, that of rock 1011."},
    });
}

// Each number and name is possible, but whoever plays would pay for something worse, or get something else.
TEST(ContentReaderTest, NamesWhatIsNoBetterOrNotWhatItPromises) {
    const std::string sheets = "content/journey/sheets/", data = "content/journey/assets/Data/";
    // These values show as wrong only next to others. A level is compared with the one before: 33
    // in place of 3.3 follows 2.9 and is named as too big a step, and 1.0 in place of 2.0 is named
    // as well. A cost that loses a zero, 19000 for 190000, no longer fits its neighbours. Other
    // entries set one table against another, or against a text: 18 in place of 180 isn't what the
    // text promises.
    ExpectEachIsNamed({
        {sheets + "WorkerUpgradeLevelData.csv", "\n10,6,6.0,", "\n10,6,600,", "WorkerUpgradeLevelData 10, level 6: "},
        {sheets + "WorkerUpgradeLevelData.csv", "\n8,6,3.3,", "\n8,6,33,",
         "8, Value: level 6 has 33 after 2.9 of level 5. Is"},
        {sheets + "PlayerUpgradeLevelData.csv", "\n4,4,2.0,", "\n4,4,1.0,", "PlayerUpgradeLevelData 4, level 4: "},
        {sheets + "PlayerUpgradeLevelData.csv", ",190000,", ",19000,", "PlayerUpgradeLevelData 2, Cost: level"},
        {sheets + "WeaponUpgradeData.csv", "\n1,1,1,1,53,12,", "\n1,1,1,1,53,2,",
         "WeaponUpgradeData 1, SellPrice: step 1 has 2"},
        {data + "UnlockBeaconDataGroup.json", "\"_amount\": 90000}", "\"_amount\": 9000}", "Group: Dummy8 has 9000"},
        {data + "UnlockBeaconDataGroup.json", "\"BronzeOre\"", "\"SilverOre\"", "costs ore of another mine"},

        {sheets + "RockDropData.csv", "\n2011,Ore,Silver,17", "\n2011,Ore,Gold,17",
         "2011: Gold falls out of a rock in the"},
        {sheets + "StatusData.csv", "\n1021,80,", "\n1021,1300,",
         "StatusData, MaxHp: a room with 1021 1022 1023 has 15175 after"},

        {sheets + "BuffDetailData.csv", "MoveSpeed,Multiply,1500", "MoveSpeed,Add,1500", "BuffDetailData 1 makes 1510"},
        {sheets + "BuffDetailData.csv", "PickupRadius,Multiply", "None,Multiply", "TimePassData 5 has no effect"},
        {sheets + "ReceiveData.csv", "\n2,TimePass,2,", "\n2,TimePass,3,",
         "2 promises something else than TimePassData 3"},
        {sheets + "ReceiveData.csv", "\n1,TimePass,1,180", "\n1,TimePass,1,18",
         "UI_TEXT_OFFER_SPEED_DESC (kr) promises something else than 18"},
        {sheets + "FieldRewardOfferData.csv", "\n3,3,2,1,", "\n3,3,1,2,",
         "FieldRewardOfferData 3: PriorityConsume never"},
        {sheets + "FacilityUpgradeData.csv", "\n2,TrainingDummy,", "\n2,DisplayStand,",
         "a DisplayStand has no TrainingDummyHealth"},
        {data + "GuideQuestDataGroup.json", "\"_placeType\": \"Worker_Axe\"", "\"_placeType\": \"Worker_Sword\"",
         "CraftWorkerAxe, doesn't build Worker_Sword"},
        {data + "GuideQuestDataGroup.json", "\"RockAttackCount\", \"_scope\": \"Focus\", \"_target\": 300}",
         "\"RockBreakCount\", \"_scope\": \"Focus\", \"_target\": 500}", "step 31: by then, only "},

        {"content/screens/InGameUI.json", "\"pos\": [-24, 56]", "\"pos\": [2400, 56]", "leaves the screen: BtnShop"},
    });
}

TEST(ContentReaderTest, ATemplateLacksNothingThatShowsOnlyDuringPlay) {
    const std::string templates = "content/templates/";
    // Three of these cut out a component together with its comma and leave a blank, so the JSON
    // stays readable and it is the lack itself that must be named. The Dynamite keeps its collider
    // but has it in another layer, which counts as a lack too, since a Collider in the layer
    // Pickup is wanted.
    ExpectEachIsNamed({
        {templates + "Ore/Ore.json", "{\"type\": \"Body\", \"radius\": 0.15, \"mass\": 2.5, \"friction\": 0.1},", " ",
         "Ore/Ore.json: Ore has no Body"},
        {templates + "Weapons/Axe2.json", "{\"type\": \"Visual\", \"model\": \"Axe2\"},", " ",
         "Weapons/Axe2.json: Axe2 has no Visual"},
        {templates + "Dynamite/Dynamite.json", "\"layer\": \"Pickup\"", "\"layer\": \"Zone\"",
         "Dynamite.json: it has no Collider in the layer Pickup"},
        {templates + "Human/Human4.json", "{\"type\": \"Animator\", \"state\": \"Idle\"},", " ",
         "Human4 has no Animator"},
    });
    // Nothing is cut here; two letters change places. It must still be told as what the customer
    // then lacks, and not just as a name that nobody knows.
    ExpectEachIsNamed({{templates + "Customer/Customer.json", "\"OrderView\"", "\"OrderVeiw\"",
                        "Customer.json: Customer has no OrderView"}});
}

TEST(ContentReaderTest, TheGameBeginsWithoutWhatItCanDoWithout) {
    const std::string assets = "content/journey/assets/", screens = "content/screens/";
    // The first four stand for files that are gone altogether, as the words wanted for them show.
    // The next one asks for a variant LevelData2 that isn't there. In the screens, "bind" turns
    // into "name": the node stays, but the code that looks for it by its binding finds none. The
    // last two take from a pad its look and its board.
    const std::vector<Mistake> missing = {
        {assets + "Data/GuideQuestDataGroup.json", "", "", "GuideQuestDataGroup.json, and so no quest."},
        {assets + "Data/GameConfig.json", "", "", "There is no content/journey/assets/Data/GameConfig.json."},
        {assets + "Data/CustomerConfig.json", "", "", "There is no content/journey/assets/Data/CustomerConfig.json."},
        {"content/journey/sheets/FieldRewardOfferData.csv", "", "", "not found in Resources: FieldRewardOfferData"},
        {assets + "ABTestValueConfig.json", "[]", "[{\"sheetDataKey\": \"LevelData\", \"abValue\": 2}]",
         "not found in Resources: LevelData2"},
        {screens + "JoystickUI.json", "\"bind\": \"joystickBackground\"", "\"name\": \"ring\"",
         "JoystickUIView.joystickBackground: there is none."},
        {screens + "JoystickUI.json", "\"bind\": \"joystickHandle\"", "\"name\": \"knob\"",
         "JoystickUIView.joystickHandle: there is none."},
        {screens + "TutorialGuideUI.json", "\"bind\": \"TutorialHand\"", "\"name\": \"hand\"",
         "TutorialGuideUIPresenter.TutorialHand: there is none."},
        {"content/templates/Beacon/UnlockGoldBeacon.json", "\"look\": \"Look\",", " ",
         "UnlockGoldBeacon.look: there is none."},
        {"content/templates/Beacon/UnlockGoldBeacon.json",
         "\"components\": [{\"type\": \"Board\", \"screen\": \"UnlockBeaconVisual\", \"liesOnGround\": true}]",
         "\"active\": true", "there is no Board, so nobody can read what the pad is for."},
    };
    // Makes the changes through a DamagedContent of its own, which is gone when the call returns.
    // So they are made once more below, for the game.
    ExpectEachIsNamed(missing);

    DamagedContent content;
    for (const auto& [file, from, to, fault] : missing) content.Damage(file, from, to);
    // Destroyed in reverse order: first the game, then the folder that it was given for its data,
    // then the damaged content. In another order, the game could lose its files while it still
    // exists.
    const TempFolder folder;
    Game game({.data = folder.path, .begins = true});
    // From here on, whatever this log is told fails the test. What is said while the game is being
    // built comes before and doesn't count.
    game.scene.log = [](const std::string& error) { ADD_FAILURE() << error; };
    // 20 s of play in steps of 1/30 s. For the first 300 frames, 10 s, no finger has begun. Then
    // one goes down at 900, is drawn to 500 in the same frame and stays there, so the player is
    // steered for the other 10 s.
    for (int i = 0; i < 600; ++i) {
        if (i == 300) game.fingers.Begin(Fingers::mouse, {540, 900});
        game.fingers.Move(Fingers::mouse, {540, 500});
        game.Frame(1 / 30.0f);
    }
    // It isn't enough that nothing complains: the steps must move on, so steering has to work
    // although the joystick's background and handle aren't found.
    EXPECT_GT(game.bootstrap->userCache.GetOnboardingMainStep(), 2) << "he walks";
}

TEST(ContentReaderTest, MissesEachTextThatTheGameCanShow) {
    const std::string file = "content/journey/sheets/LocalizeTextData.csv";
    // Read before the table is overwritten, as its names are what is looked for below.
    const CsvSheet texts = ParseCsv(ReadFile(file).value());
    // Puts ID in place of ID and so changes nothing. The damage is done by the next line, which
    // leaves a single text in the table.
    const DamagedContent content(file, "ID", "ID");
    WriteFile(file, "ID,en,kr,jp\nUI_TEXT_ONLY,a,b,c\n");
    const std::string said = Said(FindContentFaults());
    // Goes by the real table, so a row added there is tested here at once: the search must know a
    // use for that text, or the test fails. The full stop behind the name is needed, or a name
    // would also be found as the beginning of a longer one.
    for (const auto& cells : texts.rows)
        EXPECT_TRUE(said.find("there is no text " + cells.front() + ".") != said.npos) << cells.front();
}

TEST(ContentReaderTest, VariantsOfATableMustFit) {
    const std::string table = ReadFile("content/journey/sheets/PlayerUpgradeLevelData.csv").value();
    const DamagedContent content("content/journey/sheets/LevelData.csv", "Level", "Level");
    const std::string sheet = "content/journey/sheets/PlayerUpgradeLevelData";
    // An exact copy has the same keys, so variant 2 must bring no fault.
    WriteFile(sheet + "2.csv", table);
    // Cuts off the last row. The search for a line break runs backwards and begins before the one
    // that ends the table: in "a\nb\n", of 4 characters, it begins at 2, finds the break at 1 and
    // keeps "a\n". So variant 3 lacks one key.
    WriteFile(sheet + "3.csv", table.substr(0, table.rfind('\n', table.size() - 2) + 1));
    // A variant without the table that it varies.
    WriteFile("content/journey/sheets/Prices3.csv", "ID,Price\n1,2\n");
    const std::vector<std::string> faults = FindContentFaults();
    // Compares everything that was said, so variant 2 and all the rest of the content must be
    // without faults. The set takes away order and repetition: a fault may be said twice.
    EXPECT_EQ(std::set(faults.begin(), faults.end()),
              (std::set<std::string>{"PlayerUpgradeLevelData3.csv has other keys than PlayerUpgradeLevelData.csv",
                                     "There are only variants of Prices"}));

    std::string gap = table;
    // Replaces the 5 characters of "\n1,2,", so level 2 of row 1 becomes 77. In order, the levels
    // are then 1, 3 and so on, with 77 at the end, which leaves two gaps. A gap is named by the
    // number just below the key that follows it: 2 before 3, and 76 before 77, however many more
    // are missing there.
    gap.replace(gap.find("\n1,2,"), 5, "\n1,77,");
    WriteFile(sheet + "2.csv", gap);
    const std::string said = Said(FindContentFaults());
    // Looks at the beginning only, since variant 3 and Prices3 are still in the folder and have
    // faults of their own.
    EXPECT_TRUE(
        said.starts_with("content/journey/sheets/PlayerUpgradeLevelData2.csv: row 1: 2 is missing before 3.\n"
                         "content/journey/sheets/PlayerUpgradeLevelData2.csv: row 1: 76 is missing before 77.\n"))
        << said;
}

namespace {

// Adds a walk through a JSON tree to the game that ContentReader is made with.
struct TemplateNamesTest : TestGame {
    // Each text in it that is a name, with its place.
    void ForEachName(Json& json, const std::string& place,
                     const std::function<void(Json&, const std::string&)>& visit) {
        // For an object, items() gives the names of its members, and for a list the numbers of its
        // entries; so texts in lists are visited too, with a place such as components/0/model.
        // value refers into the tree itself, and what visit writes there changes the template. It
        // may replace a text, but it must not add or remove members while the loop runs.
        for (const auto& [member, value] : json.items()) {
            if (member == "name" || member == "type") continue;  // those that others refer to, and classes
            if (value.is_string())
                visit(value, place + "/" + member);
            else if (value.is_structured())
                ForEachName(value, place + "/" + member, visit);
        }
    }
};

}  // namespace

TEST_F(TemplateNamesTest, NoneCanLoseALetter) {
    std::vector<std::string> faults;
    const auto hear = [&](const std::string& fault) { faults.push_back(fault); };
    // The reader takes two listeners. Both are the same here, so a fault counts whichever of them
    // hears it.
    ContentReader reader(*this, hear, hear);
    int count = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("content/templates")) {
        if (entry.path().extension() != ".json") continue;
        Json whole = ReadJson(entry.path());
        ForEachName(whole, entry.path(), [&](Json& name, const std::string& place) {
            // A copy, as name is a reference and changes in the next line. The copy is put back at
            // the end; otherwise the next name would be tried in a template that is already
            // broken, and a fault would prove nothing about it.
            const std::string right = name;
            // Leaves out the letter in the middle: Pickup has 6, so the first 3 stay, the fourth
            // goes, and Picup is left. The text needs at least one letter, since substr throws if
            // it begins behind the end.
            name = right.substr(0, right.size() / 2) + right.substr(right.size() / 2 + 1);
            // Or a fault of the name before would count for this one.
            faults.clear();
            // A wrong name can show as a fault that is heard or as an exception. Both count, and
            // catching it here lets the walk go on to the next name.
            try {
                reader.TryTemplate(whole);
            } catch (const std::exception& error) {
                faults.push_back(error.what());
            }
            EXPECT_FALSE(faults.empty()) << place << ": " << name;
            name = right;
            ++count;
        });
    }
    // Makes sure that the walk really met the names. If it skipped too much, the checks above
    // would hardly run and still pass. Whoever removes templates may have to lower the number.
    EXPECT_GT(count, 258);
}
