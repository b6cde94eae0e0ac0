#include "engine/ui/BoardOrder.h"

#include "engine/graphics/Visuals.h"

static const Registered<BoardOrder> registeredBoardOrder;

static constexpr float interval = .1f;  // s; nobody sees that it isn't done in each frame

void BoardOrder::OnLateFrame(float seconds) {
    sinceArranged += seconds;
    if (sinceArranged >= interval) Arrange();
    for (const Shown& shown : all)
        if (shown.board) Move(shown, seconds);
}

void BoardOrder::OnDisable() {
    for (Board* board : Service<Ui>().Boards()) board->way = {};
    all.clear();
}

void BoardOrder::Arrange() {
    sinceArranged = 0;
    const auto& ui = Service<Ui>();
    all.clear();
    for (Board* board : ui.Boards()) {
        if (board->worth == BoardWorth::Ornament) continue;
        if (const std::optional<Rect> place = ui.ExtentOf(*board)) {
            all.push_back({*board, *place, RankOf(*board)});
        } else {
            board->way = {};
            board->way.presence = 0;  // once it shows something, it waits for its place
        }
    }
    std::ranges::sort(all, std::greater(), &Shown::rank);
    taken.clear();
    buttons.clear();
    if (std::ranges::any_of(all, [](const Shown& shown) { return shown.board->movesAside; })) FindButtons();
    own = OwnPlace();
    for (Shown& shown : all) Settle(shown);
}

void BoardOrder::FindButtons() {
    constexpr float rim = 18;  // units; a red dot may sit there
    const auto& ui = Service<Ui>();
    const auto note = [&](const Seen& seen) {
        if (seen.board || !seen.widget->isSolid) return;
        const Rect place = ui.ScreenPlaceOf(*seen.widget);
        const bool isEverywhere = place.width >= ui.Canvas().width;  // and so nothing to move away from
        if (!isEverywhere) buttons.push_back(place.Grown(rim));
    };
    ui.ForEachSeen(std::ref(note));
}

float BoardOrder::RankOf(const Board& board) const {
    constexpr float farthest = 1000;      // m
    constexpr float forWhoIsThere = .5f;  // m; two that are equally near don't take turns
    Vector3 way = board.Object().WorldPosition() - Object().WorldPosition();
    way.y = 0;
    return static_cast<float>(board.worth) * farthest - std::min(way.Length(), farthest - 1) +
           (board.way.presence > 0 ? forWhoIsThere : 0);
}

// From his soles to the top of his helmet.
Rect BoardOrder::OwnPlace() const {
    constexpr float height = 1.6f, halfWidth = .35f;  // m
    const auto& ui = Service<Ui>();
    const Vector3 soles = Object().WorldPosition();
    const Vector3 aside = Service<Visuals>().camera.placement.right * halfWidth;
    const auto low = ui.PointOf(soles - aside), high = ui.PointOf(soles + aside + Vector3{0, height, 0});
    return low && high ? Rect{low->x, low->y, high->x - low->x, high->y - low->y} : Rect{};
}

void BoardOrder::Settle(Shown& shown) {
    constexpr float comfort = 12;     // units; what has given way comes back when there is more than just room
    constexpr float patience = .25f;  // s
    const Board& board = *shown.board;
    Board::Way& way = shown.board->way;
    const bool gaveWay = way.isKnown && (way.presence < 1 || way.aside != Vector2{});
    const Vector2 wayIn = board.movesAside ? WayOntoScreen(shown.place) : Vector2{};
    if (wayIn == Vector2{} && IsFree(gaveWay ? shown.place.Grown(comfort) : shown.place, board))
        shown.aside = Vector2{};
    else if (board.movesAside)
        shown.aside = FindWayAside(shown.place, wayIn, board);
    way.waits = shown.aside ? std::max(way.waits - interval, 0.f) : patience;
    if (way.waits > 0) shown.aside.reset();
    if (shown.aside) taken.push_back({shown.place.Moved(*shown.aside), board.worth, board.keepsFree});
}

void BoardOrder::Move(const Shown& shown, float seconds) {
    constexpr float fading = .12f;  // s
    constexpr float speed = 1500;   // units/s
    Board::Way& way = shown.board->way;
    const bool isNew = !std::exchange(way.isKnown, true);
    const float share = isNew ? 1 : seconds / fading;
    way.presence = std::clamp(way.presence + (shown.aside ? share : -share), 0.f, 1.f);
    if (!shown.aside) return;
    const Vector2 left = *shown.aside - way.aside;
    const float step = isNew ? INFINITY : speed * seconds;
    way.aside = left.Length() > step ? way.aside + left * (step / left.Length()) : *shown.aside;
}

bool BoardOrder::IsFree(const Rect& place, const Board& board) const {
    constexpr float touch = 6;  // units that may lie on each other: corners are round
    const Rect core = place.Grown(-touch);
    const bool isHis = board.liesOnGround || board.Object().IsUnder(Object());
    if (!isHis && !core.Overlap(own).IsEmpty()) return false;
    const auto isUnder = [&](const Rect& button) { return !core.Overlap(button).IsEmpty(); };
    if (board.movesAside && std::ranges::any_of(buttons, isUnder)) return false;
    return std::ranges::none_of(taken, [&](const Taken& other) {
        const Rect kept = other.worth > board.worth ? other.place.Grown(other.keepsFree) : other.place;
        return !core.Overlap(kept).IsEmpty();
    });
}

Vector2 BoardOrder::WayOntoScreen(const Rect& place) const {
    const Rect canvas = Service<Ui>().Canvas();
    return {std::max(-place.x, 0.f) + std::min(canvas.width - place.Right(), 0.f),
            std::max(-place.y, 0.f) + std::min(canvas.height - place.Top(), 0.f)};
}

// The shortest way onto the screen and along one side of whatever is in the way, or nearly the one that it has taken
// already.
std::optional<Vector2> BoardOrder::FindWayAside(const Rect& place, Vector2 wayIn, const Board& board) const {
    constexpr float farthest = 260;  // units
    std::optional<Vector2> best;
    float least = INFINITY;
    const auto attempt = [&](Vector2 way) {
        const float cost = way.Length() + (way - board.way.aside).Length();
        const Rect there = place.Moved(way);
        if (way.Length() > farthest || cost >= least || WayOntoScreen(there) != Vector2{} || !IsFree(there, board))
            return;
        least = cost;
        best = way;
    };
    const auto passBy = [&](const Rect& other) {
        attempt({other.x - place.Right(), wayIn.y});
        attempt({other.Right() - place.x, wayIn.y});
        attempt({wayIn.x, other.y - place.Top()});
        attempt({wayIn.x, other.Top() - place.y});
    };
    if (wayIn != Vector2{}) attempt(wayIn);  // to come back, it needs more room: see Settle
    passBy(own);
    for (const Taken& other : taken) passBy(other.place);
    for (const Rect& button : buttons) passBy(button);
    return best;
}
