#include "data/tuning/TerrainTextureRuleBakeData.h"

#include <algorithm>

#include "engine/Cryptography.h"
#include "engine/Fields.h"
#include "engine/Format.h"
#include "engine/Gzip.h"

static void ReadBytes(Fields& field, const char* name, std::string& bytes) {
    std::string text;  // as Base64
    field(name, text, Required);
    bytes = FromBase64(text);
}

// ---- Patches

void TerrainTextureRuleBakePatch::Authored(Fields& field) {
    field("_patchHash", patchHash);
    field("_sourceLayerIndex", sourceLayerIndex);
    field("_priority", priority);
    field("_x", rect.x, Required);
    field("_y", rect.y, Required);
    field("_width", rect.width, Required);
    field("_height", rect.height, Required);
    field("_conditions", conditions);
    ReadBytes(field, "_compressedAlphaBytes", compressedAlphaBytes);
    ReadBytes(field, "_compressedMaskBytes", compressedMaskBytes);
}

bool TerrainTextureRuleBakePatch::IsValid(int alphaWidth, int alphaHeight) const {
    return !rect.IsEmpty() && rect.x >= 0 && rect.y >= 0 && rect.x <= alphaWidth - rect.width &&
           rect.y <= alphaHeight - rect.height && !compressedAlphaBytes.empty() && !compressedMaskBytes.empty();
}

bool TerrainTextureRuleBakePatch::TryDecodeAlphaBytes(std::string& alphaBytes, std::string& message) const {
    return TerrainTextureRuleBakeData::TryDecompress(
        compressedAlphaBytes, rect.width * rect.height * TerrainTextureRuleBakeData::ChannelCount, alphaBytes, message);
}

bool TerrainTextureRuleBakePatch::TryDecodeMaskBytes(std::string& maskBytes, std::string& message) const {
    return TerrainTextureRuleBakeData::TryDecompress(compressedMaskBytes, rect.width * rect.height, maskBytes, message);
}

// ---- All of it

TerrainTextureRuleBakeData TerrainTextureRuleBakeData::Load() {
    try {
        TerrainTextureRuleBakeData bake;
        Fields::Load(bake, file);
        return bake;
    } catch (const std::exception&) {
        return {};
    }
}

void TerrainTextureRuleBakeData::Authored(Fields& field) {
    field("_bakeVersion", bakeVersion, Required);
    field("_alphaWidth", alphaWidth, Required);
    field("_alphaHeight", alphaHeight, Required);
    field("_ruleHash", ruleHash, Required);
    field("_terrainLayerSignature", terrainLayerSignature, Required);
    field("_baseBakeHash", baseBakeHash, Required);
    ReadBytes(field, "_baseCompressedAlphaBytes", baseCompressedAlphaBytes);
    field("_layerPatches", layerPatches);
}

bool TerrainTextureRuleBakeData::TryValidate(const TerrainTextureRuleData& ruleData, std::string& message) const {
    constexpr int wanted = TerrainData::alphamapResolution;
    message.clear();
    if (bakeVersion != CurrentBakeVersion) {
        message =
            Format("Bake 검증 실패: BakeVersion이 다릅니다. bake={0}, expected={1}", {bakeVersion, CurrentBakeVersion});
    } else if (alphaWidth != wanted || alphaHeight != wanted) {
        message = Format("Bake 검증 실패: Runtime Bake 해상도는 {0}x{1}이어야 합니다. bake={2}x{3}",
                         {wanted, wanted, alphaWidth, alphaHeight});
    } else if (baseCompressedAlphaBytes.empty()) {
        const int expected = wanted * wanted * ChannelCount;
        message =
            Format("Bake 검증 실패: BaseAlpha 압축 데이터가 올바르지 않습니다. raw={0}, expected={1}, compressed={2}",
                   {expected, expected, 0});
    } else if (terrainLayerSignature != ruleData.GetTerrainLayerSignature()) {
        message = "Bake 검증 실패: TerrainLayer 구성이 다릅니다. Painter의 에셋 저장으로 다시 Bake 하세요.";
    } else if (ruleHash != ruleData.ComputeRuntimeRuleHash()) {
        message = "Bake 검증 실패: RuleData가 Bake 이후 변경되었습니다. Painter의 에셋 저장으로 다시 Bake 하세요.";
    } else {
        const auto broken = std::ranges::find_if(
            layerPatches, [&](const auto& patch) { return !patch.IsValid(alphaWidth, alphaHeight); });
        if (broken != layerPatches.end())
            message = Format("Bake 검증 실패: Patch {0}가 유효하지 않습니다.", {broken - layerPatches.begin()});
    }
    return message.empty();
}

bool TerrainTextureRuleBakeData::TryDecodeBaseAlphaBytes(std::string& alphaBytes, std::string& message) const {
    return TryDecompress(baseCompressedAlphaBytes, alphaWidth * alphaHeight * ChannelCount, alphaBytes, message);
}

TerrainTextureRuleBakeData::Patches TerrainTextureRuleBakeData::GetActivePatches(const GetPlaceState& getState) const {
    Patches active;
    for (const TerrainTextureRuleBakePatch& patch : layerPatches)
        if (patch.IsActive(getState)) active.push_back(&patch);
    return active;
}

bool TerrainTextureRuleBakeData::TryOverlay(Patches patches, std::string& alphaBytes) const {
    std::ranges::sort(patches, {}, [](const TerrainTextureRuleBakePatch* patch) {
        return std::tuple(patch->priority, patch->sourceLayerIndex, patch);
    });
    std::string alpha, mask, message;
    for (const TerrainTextureRuleBakePatch* patch : patches) {
        if (!patch->TryDecodeAlphaBytes(alpha, message) || !patch->TryDecodeMaskBytes(mask, message)) return false;
        const TerrainRect& rect = patch->rect;
        for (int i = 0; i < rect.width * rect.height; ++i)
            if (mask[i])
                std::copy_n(
                    &alpha[i * ChannelCount], ChannelCount,
                    &alphaBytes[((rect.y + i / rect.width) * alphaWidth + rect.x + i % rect.width) * ChannelCount]);
    }
    return true;
}

std::string TerrainTextureRuleBakeData::Compress(std::string_view rawBytes) {
    return rawBytes.empty() ? "" : ::Compress(rawBytes, Framing::None);
}

bool TerrainTextureRuleBakeData::TryDecompress(std::string_view compressedBytes, int expectedLength,
                                               std::string& rawBytes, std::string& message) {
    constexpr std::size_t most = 1 << 24;
    rawBytes.clear();
    message.clear();
    if (compressedBytes.empty()) {
        message = "압축 데이터가 비어 있습니다.";
    } else if (expectedLength < 1) {
        message = Format("압축 해제 대상 길이가 올바르지 않습니다. expected={0}", {expectedLength});
    } else if (auto bytes = Decompress(compressedBytes, most, Framing::None); !bytes) {
        message = "압축 해제 실패: the data is damaged";
    } else {
        rawBytes = std::move(*bytes);
        if (std::ssize(rawBytes) != expectedLength)
            message = Format("압축 해제 길이가 다릅니다. actual={0}, expected={1}", {rawBytes.size(), expectedLength});
    }
    return message.empty();
}
