#pragma once
#include <algorithm>
#include <span>
#include <vector>

// Where the items of a list lie, and which of them a window shows: only arithmetic, and as quick with 10,000 items as
// with ten.
//
// The items stand in lines, of one, of some, or of as many as fit beside each other. `along` is the way in which the
// list scrolls, from its very beginning; `across` begins at the left or, if it scrolls sideways, at the top.
class ListLayout {
public:
    struct Extent {
        float along = 0;
        float across = 0;
        bool operator==(const Extent&) const = default;
    };

    struct Shape {
        Extent window;
        int columns = 1;  // items in a line; 0: as many as fit
        float gap = 0;    // between the lines
        float sideGap = 0;
        float align = 0.5f;          // where a line lies that doesn't fill the window: 0 at its beginning, 1 at its end
        float alignAlong = 0;        // the same for all lines together
        Extent before;               // what stays free around all items
        Extent after;                //
        bool restsInMiddle = false;  // an item comes to rest in the middle, for which there is room at both ends
        bool loops = false;          // after the last item comes the first, and so on for ever
        bool operator==(const Shape&) const = default;
    };

    // First and last item, both included. In a list that loops they are counted on, also below 0.
    struct Range {
        int first = 0;
        int last = -1;
        bool IsEmpty() const { return last < first; }
        bool Contains(int item) const { return item >= first && item <= last; }
    };

    // From the beginning of the list to that of the item.
    struct Slot {
        double along = 0;
        float across = 0;
        Extent size;
    };

    void SetShape(const Shape& newShape);
    const Shape& GetShape() const { return shape; }

    void Insert(int item, std::span<const Extent> added);
    void Remove(int item);
    void Clear();
    void Resize(int item, Extent size);

    int Count() const { return static_cast<int>(sizes.size()); }
    Extent SizeOf(int item) const { return sizes[OwnIndex(item)]; }

    // In a list that loops, the item that this one repeats.
    int OwnIndex(int item) const { return item - RoundOf(item) * Count(); }

    double Length() const;

    // How far the list has to be scrolled so that this item rests where items do.
    double RestOf(int item) const;

    Slot SlotOf(int item) const;

    // What lies between two places, if only in part.
    Range Between(double from, double to) const;

private:
    void BreakLines();
    int LineOf(int item) const;
    int EndOf(int line) const { return line + 1 < std::ssize(lines) ? lines[line + 1] : Count(); }
    float LengthOf(int line) const;
    double Beginning() const;
    int RoundOf(int item) const;

    // Sums over the lines with their gaps, in a tree that changes quickly.
    double LengthUntil(int line) const;
    double LengthOfAll() const { return LengthUntil(static_cast<int>(lines.size())); }
    void Lengthen(int line, double length);
    int LineAt(double along) const;  // one too many if the place lies behind them all

    Shape shape;
    std::vector<Extent> sizes;
    std::vector<int> lines;  // the first item of each
    std::vector<double> sums;
};
