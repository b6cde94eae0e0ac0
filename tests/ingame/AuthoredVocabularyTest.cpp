#include <nlohmann/json.hpp>

#include "TestGame.h"
#include "contract/InGameCondition.h"

namespace {

struct Holder {
    void Authored(Fields& field) { field("held", held, Required); }
    std::unique_ptr<Authorable> held;
};

}  // namespace

// Commands, events and conditions stand deep inside of steps, quests and pads. This finds and reads them all.
TEST_F(TestGame, EveryCommandEventAndConditionInContentIsKnownWithAllItsFields) {
    int count = 0;
    const std::function<void(const Json&)> visit = [&](const Json& json) {
        if (json.is_object() && json.contains("type")) {
            const std::string type = json["type"];
            if (type.ends_with("Command") || type.ends_with("Event") || type.ends_with("Condition")) {
                Holder holder;
                EXPECT_NO_THROW(Fields::Fill(holder, type, Json{{"held", json}}, scene.Root()));
                ++count;
            }
        }
        if (json.is_structured())
            for (const Json& part : json) visit(part);
    };
    for (const auto& file : std::filesystem::recursive_directory_iterator("content/journey/assets/Data"))
        if (file.path().extension() == ".json") visit(ReadJson(file.path()));
    EXPECT_GT(count, 500);
}
