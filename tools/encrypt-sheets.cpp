// Makes the design tables unreadable for whoever lacks their key, or readable again: encrypt-sheets [--undo]
//
// The key lies beside them, in sheets.key. If there is none, it is made here. Whoever plays needs it, too.
#include <iostream>

#include "SheetEncryption.h"

int main(int count, char** words) {
    const std::string option = count > 1 ? words[1] : "";
    if (count > 2 || (!option.empty() && option != "--undo")) {
        std::cerr << "encrypt-sheets [--undo]\n";
        return 2;
    }
    try {
        EncryptSheets("content/journey", option.empty());
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
    return 0;
}
