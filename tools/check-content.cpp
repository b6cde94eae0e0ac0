// Names every fault in content/, one a line, and fails if there is any: check-content
#include <iostream>

#include "ContentCheck.h"

int main() {
    const std::vector<std::string> faults = FindContentFaults();
    for (const std::string& fault : faults) std::cout << fault << '\n';
    if (faults.empty()) std::cout << "Everything fits.\n";
    return faults.empty() ? 0 : 1;
}
