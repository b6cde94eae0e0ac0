#pragma once
#include <set>

#include "data/names/MineToolType.h"
#include "engine/Fields.h"

class Animator;
class Visual;

// What one sees of the miner, and the places on his body where things go. In a mine he wears helmet and lamp, and has a
// backpack.
class PlayerVisual final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    void SetMineVisual(bool show);

    // His backpack's load: shown at once; hidden at once, or shrinking away.
    void SetCarryAnchor(bool show, bool immediate);

    enum class HeldHammer { None, BlackSmith, Repair };
    void ShowHammer(HeldHammer hammer);

    // Where he holds a tool; nullptr: he has no hand for it.
    SceneObject* GetMineToolAnchor(MineToolType tool) const;

    Animator& Movements() const { return *animator; }
    SceneObject& CarryAnchor() const { return *carryAnchor; }
    SceneObject& DynamiteAnchor() const { return *dynamiteAnchor; }
    SceneObject& MineDetector() const { return *mineDetector; }    // from where he looks for rocks
    SceneObject& BrannicEffect() const { return *brannicEffect; }  // sparks of the anvil

    bool isMineToolAnchorMoving = true;  // he walks; some tools are then held in another way

private:
    // The hands for one tool: standing and, if that differs, walking.
    struct ToolAnchors {
        MineToolType tool = MineToolType::None;
        std::vector<Ref<SceneObject>> anchors;
        void Authored(Fields& field);
    };

    Task<> ShrinkCarryAnchor();
    void HidePart(const char* part, bool hide);

    Ref<SceneObject> carryAnchor;
    Ref<SceneObject> dynamiteAnchor;
    Ref<SceneObject> mineDetector;
    Ref<SceneObject> brannicEffect;
    Ref<SceneObject> lamp;  // on his helmet; lights his surroundings in a mine
    std::vector<ToolAnchors> mineToolAnchors;

    Visual* model = nullptr;
    Animator* animator = nullptr;
    std::set<std::string> hiddenParts;
    HeldHammer heldHammer = HeldHammer::None;
    Running shrinking;
    Vector3 carryAnchorScale;
};
