/*
 * Stores texts and bytes under names that may be encoded. Each method checks or maps the name and
 * hands the work to SmallFiles, and nothing is cached here. A file is found again only with the
 * same useEncodeFileName it was saved with, as the flag changes its name on the disk.
 */
#include "install/FileSaveUtil.h"

#include <algorithm>

#include "kit/StringExtensions.h"

static std::string OnDisk(const std::string& fileName, bool useEncodeFileName) {
    std::string name = useEncodeFileName ? EncodeToBase64(fileName) : fileName;
    // Base64 itself uses the slash, so encoded names need this too. Without encoding, "a/b" and
    // "a_b" are the same file.
    std::ranges::replace(name, '/', '_');  // which would be a folder
    return name;
}

bool FileSaveUtil::HasName(const std::string& fileName, const char* operation) const {
    if (fileName.empty()) log("[Korvath.Core.FileSaveUtil." + std::string(operation) + "] 파일명이 비어있습니다.");
    return !fileName.empty();
}

bool FileSaveUtil::Save(const std::string& fileName, const std::string& data, bool useEncodeFileName,
                        bool useEncodeData) {
    if (!HasName(fileName, "Save")) return false;
    // Only a warning: the empty text is still written, and Save returns true.
    if (data.empty()) log.Warn("[Korvath.Core.FileSaveUtil.Save] 저장할 정보가 비어있습니다.");
    files.Write(OnDisk(fileName, useEncodeFileName), useEncodeData ? EncodeToBase64(data) : data);
    return true;
}

std::string FileSaveUtil::Load(const std::string& fileName, bool useEncodeFileName, bool useEncodeData) {
    if (!HasName(fileName, "Load")) return {};
    const std::string name = OnDisk(fileName, useEncodeFileName);
    const auto text = files.Read(name);
    // A missing file and an empty one look alike here; LoadBytes tells them apart by nullopt.
    if (!text || !useEncodeData) return text.value_or("");
    try {
        return DecodeFromBase64(*text);
    } catch (const std::exception&) {
        // The caller gets an empty text, as if there were no file.
        files.SetAside(name);
        return {};
    }
}

bool FileSaveUtil::SaveBytes(const std::string& fileName, const std::string& bytes, bool useEncodeFileName) {
    return Save(fileName, bytes, useEncodeFileName, false);
}

std::optional<std::string> FileSaveUtil::LoadBytes(const std::string& fileName, bool useEncodeFileName) {
    if (!HasName(fileName, "Load")) return {};
    return files.Read(OnDisk(fileName, useEncodeFileName));
}

bool FileSaveUtil::Exists(const std::string& fileName, bool useEncodeFileName) {
    return HasName(fileName, "Exists") && files.Read(OnDisk(fileName, useEncodeFileName));
}

void FileSaveUtil::Delete(const std::string& fileName, bool useEncodeFileName) {
    if (HasName(fileName, "Delete")) files.Delete(OnDisk(fileName, useEncodeFileName));
}

void FileSaveUtil::SetAside(const std::string& fileName, bool useEncodeFileName) {
    files.SetAside(OnDisk(fileName, useEncodeFileName));
}
