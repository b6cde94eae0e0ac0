/*
 * Tests the layout of a list in two ways. A table of shapes compares single places and lengths
 * with numbers worked out by hand; then thousands of random changes are checked against a plain
 * list that is summed afresh each time. In an extent the first number runs along the list and the
 * second across it.
 */
#include <gtest/gtest.h>

#include <random>

#include "engine/ui/ListLayout.h"

using ListShape = ListLayout::Shape;
using Extents = std::vector<ListLayout::Extent>;

// Changes one field of a copy, so that the table can derive its shapes from each other. The
// value's type is taken from the field alone, which lets a plain 3 or a braced pair convert to it.
template <class Value>
static ListShape With(ListShape shape, Value ListShape::*field, std::type_identity_t<Value> value) {
    shape.*field = value;
    return shape;
}

static ListLayout Made(const ListShape& shape, const Extents& sizes) {
    ListLayout layout;
    layout.SetShape(shape);
    layout.Insert(0, sizes);
    return layout;
}

TEST(ListLayoutTest, PutsEachItemWhereItsShapeSays) {
    const Extents squares(7, {100, 100});
    const Extents mixed{{100, 100}, {50, 200}, {80, 60}, {40, 320}};
    const ListShape rows{.window = {200, 320}, .gap = 10, .align = 0, .before = {}, .after = {}};
    // Three squares of 100 with two gaps of 10 fill the width of 320 exactly, so a full row leaves
    // nothing to align.
    const ListShape grid = With(With(rows, &ListShape::columns, 3), &ListShape::sideGap, 10);
    // Zero columns means as many as fit: 100 + 10 + 200 = 310 share a line, while another 10 + 60
    // would exceed 320.
    const ListShape fitting = With(grid, &ListShape::columns, 0);
    const ListShape bordered = With(With(grid, &ListShape::before, {7, 20}), &ListShape::after, {9, 0});
    const struct {
        const char* what;
        ListShape shape;
        Extents sizes;
        int item;
        double along;
        float across;
        double length;
    } cases[] = {
        {"a row of the grid", grid, squares, 4, 110, 110, 320},
        {"a short last row at the left", grid, squares, 6, 220, 0, 320},
        {"a short last row in the middle", With(grid, &ListShape::align, 0.5f), squares, 6, 220, 110, 320},
        {"a short last row at the right", With(grid, &ListShape::align, 1), squares, 6, 220, 220, 320},
        {"borders", bordered, squares, 4, 117, 130, 336},
        {"a short list in the middle", With(rows, &ListShape::alignAlong, 0.5f), Extents(1, {100, 100}), 0, 50, 0, 150},
        {"a short list at the end", With(rows, &ListShape::alignAlong, 1), Extents(1, {100, 100}), 0, 100, 0, 200},
        {"a long list", With(rows, &ListShape::alignAlong, 1), squares, 0, 0, 0, 760},
        {"rows of several sizes", With(rows, &ListShape::align, 0.5f), mixed, 2, 170, 130, 300},
        {"as many as fit", fitting, mixed, 1, 25, 110, 240},
        {"the next line", fitting, mixed, 2, 110, 0, 240},
        {"one that is wider than the window", With(fitting, &ListShape::window, {200, 300}), mixed, 3, 200, 0, 240},
        {"room to rest in the middle", With(rows, &ListShape::restsInMiddle, true), mixed, 0, 50, 0, 430},
        {"another round", With(rows, &ListShape::loops, true), mixed, 4 + 2, 310 + 170, 0, 300},
        {"the round before", With(rows, &ListShape::loops, true), mixed, -1, 260 - 310, 0, 300},
    };
    for (const auto& [what, shape, sizes, item, along, across, length] : cases) {
        SCOPED_TRACE(what);
        const ListLayout layout = Made(shape, sizes);
        EXPECT_EQ(layout.SlotOf(item).along, along);
        EXPECT_EQ(layout.SlotOf(item).across, across);
        EXPECT_EQ(layout.Length(), length);
    }
}

// Beside it goes a plain list of sizes, whose sums are worked out anew each time.
TEST(ListLayoutTest, KnowsWhatIsSeenHoweverItemsComeGoAndGrow) {
    // The fixed seed makes a failure come again in the same step.
    std::mt19937 random(1);
    const auto below = [&](std::size_t end) { return static_cast<int>(random() % end); };
    const ListShape shape{.window = {200, 320}, .gap = 10, .sideGap = 10, .before = {}, .after = {}};
    for (const int columns : {1, 3, 0}) {
        ListLayout layout = Made(With(shape, &ListShape::columns, columns), {});
        Extents plain;
        for (int step = 0; step < 3000; ++step) {
            const ListLayout::Extent size{static_cast<float>(10 + below(150)), static_cast<float>(10 + below(300))};
            // Two in five steps insert, one removes and two resize, so the list grows slowly.
            // Inserting may also happen behind the last item.
            if (plain.empty() || below(5) < 2) {
                const int at = below(plain.size() + 1);
                plain.insert(plain.begin() + at, size);
                layout.Insert(at, std::vector{size});
            } else {
                const int at = below(plain.size());
                if (below(3) == 0) {
                    plain.erase(plain.begin() + at);
                    layout.Remove(at);
                } else {
                    plain[at] = size;
                    layout.Resize(at, size);
                }
            }
            // The window may lie before the start or beyond the end, so an empty answer is tried
            // too.
            const double from = below(4000) - 500;
            double top = 0;
            int first = -1;
            int last = -1;
            for (int i = 0; i < std::ssize(plain);) {
                int end = i;
                float width = -10;
                // Starts one gap below zero, because the first item of a line has no gap before
                // it.
                float longest = 0;
                for (; end < std::ssize(plain); ++end) {
                    width += 10 + plain[end].across;
                    // The first item is taken whatever its width; otherwise a line could stay
                    // empty and the outer loop would not advance.
                    if (end > i && (columns > 0 ? end - i == columns : width > 320)) break;
                    longest = std::max(longest, plain[end].along);
                }
                // The whole line counts as seen by its longest item, and a line that merely
                // touches the window's edge does not.
                if (top + longest > from && top < from + 200) {
                    if (first < 0) first = i;
                    last = end - 1;
                }
                top += longest + 10;
                i = end;
            }
            const ListLayout::Range seen = layout.Between(from, from + 200);
            ASSERT_EQ(seen.IsEmpty(), first < 0);
            if (first < 0) continue;
            ASSERT_EQ(seen.first, first) << "step " << step << " of " << columns;
            ASSERT_EQ(seen.last, last) << "step " << step << " of " << columns;
            // One gap too many was added after the last line. All sizes are whole numbers, so the
            // sums are exact and can be compared for equality.
            ASSERT_EQ(layout.Length(), top - 10);
        }
    }
}
