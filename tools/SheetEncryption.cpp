/*
 * Brings all CSV sheets of a design folder into the wanted state, encrypted or plain, and sets the
 * flag in the config to match. Everything is read and converted in memory first, so a sheet that
 * can't be read stops it before any file has changed.
 */
#include "SheetEncryption.h"

#include "data/CSVAesCrypto.h"
#include "data/SheetDataLoader.h"
#include "engine/Cryptography.h"
#include "engine/Files.h"

namespace fs = std::filesystem;

void EncryptSheets(const fs::path& design, bool isWanted) {
    const fs::path config = design / "assets/SheetDataLoadConfig.json";
    std::string settings = ReadFile(config).value();
    const std::string before = isWanted ? "\"isEncrypt\": false" : "\"isEncrypt\": true";
    const std::string after = isWanted ? "\"isEncrypt\": true" : "\"isEncrypt\": false";
    if (const std::size_t place = settings.find(before); place != settings.npos)
        settings.replace(place, before.size(), after);

    const fs::path folder = design / "sheets", keyFile = folder / CSVAesCrypto::keyFile;
    const auto kept = ReadFile(keyFile);
    // A key that exists is used again, since the sheets already encrypted depend on it.
    const std::string key = kept ? *kept : ToBase64(RandomBytes(32)) + "\n";
    std::vector<NamedBytes> changed;
    for (const auto& entry : fs::directory_iterator(folder)) {
        if (entry.path().extension() != ".csv") continue;
        const bool isEncrypted = ReadFile(entry.path())->find(',') == std::string::npos;  // Base64 has none
        const std::string text = ReadSheet(entry.path(), isEncrypted).value();  // throws if the key is another
        if (isEncrypted == isWanted) continue;
        changed.push_back({entry.path().filename(), isWanted ? CSVAesCrypto::Encrypt(text, key) + "\n" : text});
    }
    // Goes before the sheets: encrypted with a key that was never stored, they would be lost.
    if (!kept && isWanted) WriteFile(keyFile, key);
    WriteFiles(folder, changed);
    WriteFile(config, settings);
}
