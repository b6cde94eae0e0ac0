/*
 * Sends a value, an array and a dictionary through one PersistentFile, closes it and reads them
 * again with new objects. A last part asks for a number as text, to see what a value that cannot
 * be read does to its neighbours.
 */
#include <gtest/gtest.h>

#include "TempFolder.h"
#include "save/PersistentValue.h"

TEST(PersistentValue, WritesEachChangeAtOnceBesideTheOthers) {
    const TempFolder folder;
    std::vector<std::string> said;
    Log log;
    log = [&](const std::string& line) { said.push_back(line); };
    int changes = 0;
    {
        SmallFiles files(log, folder.path);
        PersistentFile file(files);
        PersistentValue<int> volume(file, "volume", 5);
        PersistentArray<float> times(file, "times", {1, 2});
        PersistentDictionary<std::string, int> scores(file, "scores");
        const Subscription heard = volume.OnChanged.Subscribe([&](int before, int now) {
            EXPECT_EQ(before, 5);
            EXPECT_EQ(now, 5);
            ++changes;
        });
        // Setting the value it already has still tells the listeners, with 5 as before and after.
        volume.SetValue(5);
        times.Set(1, 7.5f);
        scores.Set("a", 3);
        scores.Set("b", 4);
        EXPECT_TRUE(scores.Remove("a"));
        EXPECT_FALSE(scores.Remove("a"));
        // The array keeps the length of its default, two, so index 2 is outside.
        EXPECT_THROW(times.Set(2, 0), std::out_of_range);
    }
    EXPECT_EQ(changes, 1);
    // The first objects are gone by now, so these values come from the disk. The defaults differ
    // from what was written and cannot pass for it.
    SmallFiles files(log, folder.path);
    PersistentFile file(files);
    EXPECT_EQ(PersistentValue<int>(file, "volume", 0).Value(), 5);
    EXPECT_EQ(PersistentArray<float>(file, "times", {})[1], 7.5f);
    const PersistentDictionary<std::string, int> scores(file, "scores");
    EXPECT_EQ(scores.GetValueOrDefault("b"), 4);
    EXPECT_FALSE(scores.ContainsKey("a"));

    // Damaged inside: only that value is lost, once, and the old file is kept.
    EXPECT_EQ(PersistentValue<std::string>(file, "volume", "none").Value(), "none");
    EXPECT_TRUE(std::filesystem::exists(folder.path / "persistentValue.save.unreadable"));
    EXPECT_EQ(said.size(), 1u);
    // These files stay open, so without the wait the next reader might look before the replaced
    // value has arrived.
    files.WaitUntilWritten();
    SmallFiles next(log, folder.path);
    PersistentFile mended(next);
    EXPECT_EQ(PersistentValue<std::string>(mended, "volume", "").Value(), "none");
    EXPECT_EQ(PersistentArray<float>(mended, "times", {})[1], 7.5f);
}
