#pragma once
#include <string>
#include <vector>

// A sheet as text: lines of cells, separated by commas.
//
//     ID,Name,Prices
//     # whoever begins with this is no row
//     7,"Sword, short","{10,20}"
//
// A cell in quotes may hold commas, and "" for a quote; blanks around each cell don't count.
struct CsvSheet {
    std::vector<std::string> columns;
    std::vector<std::vector<std::string>> rows;  // a short line has no cells in the last columns
};

// Whatever is wrong with a line only changes how it is cut.
CsvSheet ParseCsv(std::string_view text);
std::string WriteCsv(const CsvSheet& sheet);
std::vector<std::string> ParseCsvLine(std::string_view line);
