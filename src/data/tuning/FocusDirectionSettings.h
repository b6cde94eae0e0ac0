#pragma once
#include "engine/Fields.h"

// "Data/FocusDirectionSettings.asset": how the camera shows what a button of the HUD stands for. Times are in seconds.
struct FocusDirectionSettings {
    struct FocusParams {
        struct {
            float PingZoomOutMul = 1;  // times the field of view
            float PingZoomRestoreDuration = 0;
            void Authored(Fields& field) {
                field("PingZoomOutMul", PingZoomOutMul, From(0));
                field("PingZoomRestoreDuration", PingZoomRestoreDuration, AMoment);
            }
        } OnGround;  // from the town
        struct {
            float HoldDuration = 0;
            float FadeDuration = 0;
            float ZoomOutMul = 1;
            void Authored(Fields& field) {
                field("HoldDuration", HoldDuration, AMoment);
                field("FadeDuration", FadeDuration, AMoment);
                field("ZoomOutMul", ZoomOutMul, From(0));
            }
        } Underground;  // from a mine

        void Authored(Fields& field) {
            field("OnGround", OnGround);
            field("Underground", Underground);
        }
    };
    FocusParams TrainingCenter, OreStand, Shop, GuideQuest;

    void Authored(Fields& field);
};
