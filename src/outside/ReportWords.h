#pragma once
#include <string>
#include <vector>

// What reports mean in plain words, for whoever reads the diary: from content/devtools/reports.csv.
class ReportWords {
public:
    ReportWords();

    // "Upgrade_move_speed_level_3_player": "The miner: move speed is level 3." Empty if nobody wrote it down.
    std::string Explain(std::string_view report) const;

private:
    struct Row {
        std::string report, says;  // both with {0} for what differs
    };
    std::vector<Row> rows;
};
