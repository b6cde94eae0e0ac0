#pragma once
#include "engine/Fields.h"

// A donkey that is led. It walks where its master has walked, so it fits through whatever he fits through; once he
// stands, it comes to his side, where its template has it.
class LedDonkey final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnLateFrame(float seconds) override;  // he has moved, and it goes after him

    bool IsWalking() const { return isWalking; }
    Vector3 BesideHim() const { return besideHim; }  // where it stands, as he sees it

private:
    void ComeToHisSide(Vector3 his, float seconds);
    void Follow(Vector3 his, float seconds);
    Vector3 OnTrail(float behindHim) const;
    void TurnTo(Vector3 direction, float seconds);

    float leash = 1.6f;     // m, from him to its middle
    float speed = 2.4f;     // m/s
    float turnSpeed = 360;  // degrees/s
    Vector3 besideHim;

    Vector3 place;
    Vector3 direction;
    std::vector<Vector3> trail;  // where he has gone since he last stood, and how it stood then; empty while he stands
    float behind = 0;            // m on the trail
    Vector3 lastSeen;            // he was there
    bool isWalking = false;
    bool isNew = true;
};
