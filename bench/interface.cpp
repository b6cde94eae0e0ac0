/*
 * Times the interface from loading its screens to handing over triangles, and reports each result
 * with a goal. The three measurements each build their own Shown, a game with a renderer whose
 * painter discards what it gets. The global operator new is replaced here for the whole program;
 * MemoryRequests passes its count to the other benchmarks as well.
 */
#include <cstdlib>
#include <new>

#include "Bench.h"
#include "app/Game.h"
#include "engine/ui/UiRenderer.h"

// What the interface costs without a graphics card: everything up to the triangles.

static thread_local long allocations = 0;
// Counts on the calling thread only, so requests made by other threads don't disturb a figure.
void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
// The memory comes from malloc, so both forms must return it with free. The compiler may call
// either one.
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }
// Only the difference between two readings on the same thread means anything, because MeasureHud
// sets the count back to zero.
long MemoryRequests() { return allocations; }

namespace {

// Takes everything and shows nothing.
class NoPicture final : public Painter {
public:
    void MakeTexture(unsigned, int, int) override {}
    void DropTexture(unsigned) override {}
    void Write(unsigned, int, int, int, int, const PixelColour*) override {}
    void Draw(std::span<const Vertex>, const Batch&) override {}
};

// A renderer with the content that it draws.
struct Shown {
    Shown() { game.ui.SetScreen({1080, 1920}); }
    SceneObject& Open(const std::string& screen) { return game.screens.Create(screen, game.ui.Root()); }

    // The order of these members matters: pictures is built from painter, and renderer from all
    // three. Destruction runs the other way, so nothing outlives what it refers to.
    Game game;
    NoPicture painter;
    Pictures pictures = Game::PicturesOn(painter);
    UiRenderer renderer{game.ui, game.styles, pictures, painter};
};

// Each run builds a new game, so its construction is part of the time. The screens pile up under
// one root and are drawn together.
void MeasureLoading(Figures& figures) {
    const double microseconds = BestMicroseconds(5, [] {
        Shown shown;
        for (const std::string& name : shown.game.screens.Names())
            for (ListView* list : shown.Open(name).FindInChildren<ListView>()) list->Show(6, [](SceneObject&, int) {});
        shown.renderer.Draw();
    });
    figures.Add("all screens loaded and drawn once", microseconds / 1000, "ms", 200);
}

void MeasureHud(Figures& figures) {
    Shown hud;
    const std::vector<Label*> labels = hud.Open("InGameUI").FindInChildren<Label>();
    for (Label* label : labels)
        if (label->Text().empty()) label->Show("1240");
    // Draws once off the record, so that what is made only once isn't counted against the goal of
    // 0 below.
    hud.renderer.Draw();
    allocations = 0;
    hud.renderer.Draw();
    figures.Add("the HUD, while nothing changes: requests for memory", static_cast<double>(allocations), "", 0);
    figures.Add("the HUD, while nothing changes", BestMicroseconds(2000, [&] { hud.renderer.Draw(); }), "us", 50);
    int gold = 100000;
    figures.Add("the HUD, while five numbers run",
                BestMicroseconds(2000,
                                 [&] {
                                     // Every run changes all five texts: the first shows 100007 to
                                     // 100011, the second 100014 to 100018. The HUD must hold at
                                     // least five labels.
                                     gold += 7;
                                     for (int i = 0; i < 5; ++i) labels[i]->Show(std::to_string(gold + i));
                                     hud.renderer.Draw();
                                 }),
                "us", 100);
}

// Rows of three kinds, each as large as one in a popup.
double MicrosecondsToScroll(int rowCount) {
    Shown popup;
    ListView& list = popup.Open("PopupWeaponUpgradeUI").Need<ListView>();
    list.makeCell = [&](int kind) {
        const char* const cells[] = {"WeaponUpgradeSlotUI", "PlayerUpgradeSlotUI", "DynamiteUpgradeSlotUI"};
        return &popup.game.screens.Create(cells[kind], list.Object());
    };
    std::vector<int> kinds(rowCount);
    // Gives kinds 0, 1, 2, 0 and so on. They index cells in makeCell, so they must stay below 3.
    for (int row = 0; row < rowCount; ++row) kinds[row] = row % 3;
    list.Show(kinds, [](SceneObject& cell, int row) {
        for (Label* label : cell.FindInChildren<Label>()) label->Show(std::to_string(row * 13));
    });
    list.ScrollTo(rowCount / 2);
    // Each frame is timed singly and all are averaged, because the best one alone would hide the
    // frames in which new rows come into view.
    double sum = 0;
    for (int i = 0; i < 2000; ++i)
        sum += BestMicroseconds(1, [&] {
            // Goes 500 steps of 30 one way, then 500 back, and does so twice.
            list.ScrollBy(i / 500 % 2 ? -30.0f : 30.0f);
            popup.renderer.Draw();
        });
    return sum / 2000;
}

void MeasureScrolling(Figures& figures) {
    const double few = MicrosecondsToScroll(100);
    figures.Add("a list of 100 rows while it scrolls, on average", few, "us", 500);
    // A ratio: if 100 rows take 40 us and 10,000 take 50, it is 1.25. The goal allows hardly any
    // growth for a hundredfold list.
    figures.Add("the same with 10,000 rows: as many times as long", MicrosecondsToScroll(10000) / few, "", 1.5);
}

}  // namespace

void MeasureInterface(Figures& figures) {
    MeasureLoading(figures);
    MeasureHud(figures);
    MeasureScrolling(figures);
}
