#pragma once
#include "engine/ui/Ui.h"

// Keeps boards from lying on each other, and on whoever bears this: the miner. Where two would, the one that is worth
// less gives way as a whole: it moves aside, or goes until there is room. Of equals, the one nearer to the miner stays.
// What can be pressed there also keeps clear of the buttons of screens, which would catch the finger.
class BoardOrder final : public Component {
public:
    void OnLateFrame(float seconds) override;
    void OnDisable() override;

private:
    struct Shown {
        Ref<Board> board;
        Rect place;  // that it would like
        float rank;
        std::optional<Vector2> aside = {};  // nothing: it has to go
    };
    struct Taken {
        Rect place;
        BoardWorth worth;
        float keepsFree;
    };
    float RankOf(const Board& board) const;
    Rect OwnPlace() const;
    void Arrange();
    void FindButtons();
    void Settle(Shown& shown);
    static void Move(const Shown& shown, float seconds);
    bool IsFree(const Rect& place, const Board& board) const;
    Vector2 WayOntoScreen(const Rect& place) const;
    std::optional<Vector2> FindWayAside(const Rect& place, Vector2 wayIn, const Board& board) const;

    std::vector<Shown> all;
    std::vector<Taken> taken;  // in this frame, so far
    std::vector<Rect> buttons;
    Rect own;                 // where the miner is seen
    float sinceArranged = 1;  // s
};
