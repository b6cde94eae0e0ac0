#pragma once
#include "engine/Fields.h"

// Lanterns on a piece of wall or on a gate. They burn once their room is open.
class CaveLantern final : public Component {
public:
    void Authored(Fields& field) override;
    void SetLit(bool isLit);

private:
    std::vector<Ref<SceneObject>> lights;  // what shines
    std::vector<std::string> hidden;       // parts of the model that never show
};
