#pragma once
#include <deque>

#include "engine/Component.h"
#include "engine/Ease.h"

class DesignData;
class InGameUIView;

// The player's level, and how far it is to the next one. Experience arrives in shares while orbs fly in; levels that
// were crossed are shown one after the other, however many there are.
class ExpGauge final : public Component {
public:
    void Authored(Fields& field) override;
    void OnDisable() override;

    void ApplyLevelImmediate(int level, int exp);

    // `isFinal`: the last share of the last flight.
    void PlayExpGain(int gain, bool isFinal);
    void PlayExpGain(int gain);

private:
    struct Progress {
        int current = 0;   // within the level
        int required = 0;  // for all of it
        float ratio = 0;
    };
    Progress CalculateExpProgress(int level, int exp) const;
    bool HasLevel(int level) const;
    int ExpOf(int level, int otherwise) const;
    bool IsLastReachable(int level) const { return HasLevel(level + 1) && !HasLevel(level + 2); }
    void Show(int level, const Progress& progress);
    void MoveTo(float ratio, bool isFinal);
    void FlashIfMoved(float ratio);
    Task<> Fill(float ratio, float duration);
    Task<> Flash();
    Task<> ShowLevelUps();
    const InGameUIView& View() const;

    float fillDuration = 0.25f;  // s, while more is on its way
    float finalFillDuration = 0.1f;
    float levelUpFillDuration = 0.2f;
    float levelUpResetDelay = 0.05f;
    Ease gaugeEase = OutCubic;
    float flashPeakIntensity = 1;
    float flashDuration = 0.3f;

    std::deque<int> levelUps;  // still to be shown
    int displayedLevel = 0;
    int queuedLevel = 0;
    int queuedExp = 0;
    bool isGainComplete = true;
    Running gauge;
    Running flash;
    Running showing;
};
