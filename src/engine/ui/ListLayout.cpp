/*
 * Breaks the items into lines and keeps the summed lengths of those lines in a Fenwick tree, so
 * that an item's place, and the item at a place, are found without walking the whole list.
 * BreakLines derives lines and sums from shape and sizes, so both must be renewed after a change
 * and before the next question. A Resize that can't move a break skips this and corrects the tree
 * through Lengthen. SlotOf, RestOf and Between answer from that state, folding a looping list into
 * one round first.
 */
#include "engine/ui/ListLayout.h"

#include <bit>
#include <cmath>

void ListLayout::SetShape(const Shape& newShape) {
    if (shape == newShape) return;
    shape = newShape;
    BreakLines();
}

void ListLayout::Insert(int item, std::span<const Extent> added) {
    sizes.insert(sizes.begin() + item, added.begin(), added.end());
    BreakLines();
}

void ListLayout::Remove(int item) {
    sizes.erase(sizes.begin() + item);
    BreakLines();
}

void ListLayout::Clear() {
    sizes.clear();
    BreakLines();
}

void ListLayout::Resize(int item, Extent size) {
    item = OwnIndex(item);
    // With a fixed number of columns the breaks depend on the index alone, so a new width can't
    // move them.
    const bool mayBreakElsewhere = shape.columns == 0 && size.across != sizes[item].across;
    const int line = LineOf(item);
    // Taken before the size changes, because LengthOf reads sizes.
    const float before = LengthOf(line);
    sizes[item] = size;
    if (mayBreakElsewhere) {
        BreakLines();
    } else {
        // The tree takes a difference: in a line of 40 and 60, growing the 40 to 50 adds 0.
        Lengthen(line, LengthOf(line) - before);
    }
}

double ListLayout::Length() const {
    if (lines.empty()) return 0;
    // With a window of 100 and a last line of 40, 30 stay free behind it, so that it can reach the
    // middle.
    const double end = shape.restsInMiddle ? (shape.window.along - LengthOf(static_cast<int>(lines.size()) - 1)) / 2
                                           : shape.after.along;
    return Beginning() + LengthOfAll() - shape.gap + end;
}

double ListLayout::RestOf(int item) const {
    const Slot slot = SlotOf(item);
    if (shape.restsInMiddle) return slot.along + (slot.size.along - shape.window.along) / 2;
    return LengthUntil(LineOf(OwnIndex(item))) + RoundOf(item) * LengthOfAll();
}

ListLayout::Slot ListLayout::SlotOf(int item) const {
    const int own = OwnIndex(item);
    const int line = LineOf(own);
    // Starts one gap below zero, since each item adds a gap before it: 30 and 50 with a gap of 10
    // make 90, not 100.
    float width = -shape.sideGap;
    float across = 0;
    for (int i = lines[line]; i < EndOf(line); ++i) {
        if (i == own) across = width + shape.sideGap;
        width += shape.sideGap + sizes[i].across;
    }
    const float room = shape.window.across - shape.before.across - shape.after.across - width;
    return {Beginning() + RoundOf(item) * LengthOfAll() + LengthUntil(line) + (LengthOf(line) - sizes[own].along) / 2,
            shape.before.across + room * shape.align + across, sizes[own]};
}

ListLayout::Range ListLayout::Between(double from, double to) const {
    const double round = LengthOfAll();
    if (round <= 0 || to <= from) return {};
    // Rounds down, not towards zero: with a round of 300, the place -50 lies in round -1, at 250.
    const auto count = [&](double place) { return shape.loops ? static_cast<int>(std::floor(place / round)) : 0; };

    from -= Beginning();
    const int firstRound = count(from);
    from -= firstRound * round;
    int line = LineAt(from);
    if (line < std::ssize(lines) && LengthUntil(line) + LengthOf(line) <= from) ++line;  // only its gap is there
    const int first = line < std::ssize(lines) ? lines[line] : Count();

    to -= Beginning();
    const int lastRound = count(to);
    to -= lastRound * round;
    line = std::min(LineAt(to), static_cast<int>(lines.size()) - 1);
    // The end itself is excluded: if it falls exactly on the beginning of a line, the range stops
    // at the item before that line.
    const int last = to <= LengthUntil(line) ? lines[line] : EndOf(line);
    return {firstRound * Count() + first, lastRound * Count() + last - 1};
}

void ListLayout::BreakLines() {
    lines.clear();
    const float room = shape.window.across - shape.before.across - shape.after.across;
    float width = 0;
    for (int i = 0; i < Count(); ++i) {
        width += shape.sideGap + sizes[i].across;
        // Tells whether item i has to begin a new line. The small allowance keeps rounding errors
        // from breaking a line that just fits.
        const bool isFull = shape.columns > 0 ? i % shape.columns == 0 : width > room + 0.01f;
        if (i > 0 && !isFull) continue;
        lines.push_back(i);
        width = sizes[i].across;
    }
    sums.assign(lines.size() + 1, 0);
    for (int line = 0; line < std::ssize(lines); ++line) {
        const int at = line + 1;
        sums[at] += LengthOf(line) + shape.gap;
        // Each node hands its finished sum to the next one that covers it, 1 to 2, 2 and 3 to 4,
        // so one pass builds the tree.
        if (const int above = at + (at & -at); above < std::ssize(sums)) sums[above] += sums[at];
    }
}

int ListLayout::LineOf(int item) const {
    return static_cast<int>(std::ranges::upper_bound(lines, item) - lines.begin()) - 1;
}

float ListLayout::LengthOf(int line) const {
    float longest = 0;
    for (int i = lines[line]; i < EndOf(line); ++i) longest = std::max(longest, sizes[i].along);
    return longest;
}

double ListLayout::Beginning() const {
    if (shape.loops || lines.empty()) return 0;
    if (shape.restsInMiddle) return (shape.window.along - LengthOf(0)) / 2;
    const double length = shape.before.along + LengthOfAll() - shape.gap + shape.after.along;
    return shape.before.along + shape.alignAlong * std::max(shape.window.along - length, 0.0);
}

int ListLayout::RoundOf(int item) const {
    if (!shape.loops || sizes.empty()) return 0;
    // Division alone would put -1 into round 0. With 5 items, -1 and -5 belong to round -1 and -6
    // to round -2, so OwnIndex(-1) is 4.
    return item >= 0 ? item / Count() : -1 - (-1 - item) / Count();
}

// A tree of sums, each over as many lines as the lowest bit of its number says.
double ListLayout::LengthUntil(int line) const {
    double length = 0;
    for (int at = line; at > 0; at &= at - 1) length += sums[at];
    return length;
}

void ListLayout::Lengthen(int line, double length) {
    for (int at = line + 1; at < std::ssize(sums); at += at & -at) sums[at] += length;
}

int ListLayout::LineAt(double along) const {
    int line = 0;
    for (int step = static_cast<int>(std::bit_floor(lines.size())); step > 0; step /= 2) {
        if (line + step >= std::ssize(sums) || sums[line + step] > along) continue;
        line += step;
        along -= sums[line];
    }
    return line;
}
