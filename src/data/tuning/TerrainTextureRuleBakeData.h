#pragma once
#include "data/tuning/TerrainTextureRuleData.h"

// Texels of the ground that change while some conditions hold.
struct TerrainTextureRuleBakePatch {
    void Authored(Fields& field);

    bool IsValid(int alphaWidth, int alphaHeight) const;
    bool IsActive(const GetPlaceState& getState) const { return AllMatch(conditions, getState); }

    // Three bytes a texel; and one, which is 0 where the patch has a hole.
    bool TryDecodeAlphaBytes(std::string& alphaBytes, std::string& message) const;
    bool TryDecodeMaskBytes(std::string& maskBytes, std::string& message) const;

    std::string patchHash;
    int sourceLayerIndex = 0;
    int priority = 0;
    TerrainRect rect;
    std::vector<TerrainRuleStateCondition> conditions;
    std::string compressedAlphaBytes;
    std::string compressedMaskBytes;
};

// The ground of the town, painted in advance: a base, and patches for what the player builds. Three bytes a texel, rows
// along x, say how much of it is grass, bare ground and paved; they add up to 255.
struct TerrainTextureRuleBakeData {
    static constexpr int CurrentBakeVersion = 3;
    static constexpr int ChannelCount = 3;
    static constexpr int PatchMaskDifferenceThreshold = 1;
    static constexpr char PatchMaskApplied = '\xff';
    static constexpr float RuntimeBakePatchMarginCells = 8;  // as far as a cell changes the ground around it

    static constexpr const char* file = "content/town/TownTerrain.bake";
    static TerrainTextureRuleBakeData Load();  // empty if there is none, or it is damaged

    void Authored(Fields& field);

    bool HasData() const { return alphaWidth > 0 && alphaHeight > 0 && !baseCompressedAlphaBytes.empty(); }

    // Was it made for this terrain and from these rules? If not, `message` says what differs.
    bool TryValidate(const TerrainTextureRuleData& ruleData, std::string& message) const;
    bool TryDecodeBaseAlphaBytes(std::string& alphaBytes, std::string& message) const;

    using Patches = std::vector<const TerrainTextureRuleBakePatch*>;
    Patches GetActivePatches(const GetPlaceState& getState) const;

    // Puts patches over a whole map, those with more priority and of later layers last. False: one is damaged.
    bool TryOverlay(Patches patches, std::string& alphaBytes) const;

    static std::string Compress(std::string_view rawBytes);
    static bool TryDecompress(std::string_view compressedBytes, int expectedLength, std::string& rawBytes,
                              std::string& message);

    int bakeVersion = CurrentBakeVersion;
    int alphaWidth = 0;
    int alphaHeight = 0;
    std::string ruleHash;
    std::string terrainLayerSignature;
    std::string baseBakeHash;
    std::string baseCompressedAlphaBytes;
    std::vector<TerrainTextureRuleBakePatch> layerPatches;
};
