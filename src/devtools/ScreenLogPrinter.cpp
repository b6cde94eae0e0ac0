/*
 * Shows messages as lines of text, one for each key. The first Print with a key creates its label
 * below the last one and remembers it in `lines`; later ones only replace its text.
 */
#include "devtools/ScreenLogPrinter.h"

#include <array>

#include "engine/ui/Anchor.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"

static constexpr std::array colours{"#FFEB04", "#00FFFF", "#00FF00", "#FF00FF", "#FFFFFF", "#0000FF"};
static constexpr Vector2 lineSize{1000, 48};  // units

void ScreenLogPrinter::Print(const std::string& key, const std::string& text) {
    Ref<Label>& line = lines[key];
    if (!line) {
        const auto number = Object().Children().size();
        SceneObject& object = Object().AddChild(key);
        auto& widget = object.Add<Widget>();
        widget.at = Anchor::topLeft;
        // The first line begins at -28, the second at -76.
        widget.pos = {28, -28 - lineSize.y * static_cast<float>(number)};
        widget.size = lineSize;
        auto& label = object.Add<Label>();
        label.style = "bar";
        label.align = Anchor::left;
        // The seventh line begins again with the first colour.
        label.colour = colours[number % colours.size()];
        line = label;
    }
    line->Show("[" + key + "] " + text);
}

// Only the opacity changes, so hidden lines stay up to date.
void ScreenLogPrinter::UseDebugLogScreen(bool isUsed) { Object().Need<Widget>().opacity = isUsed ? 1 : 0; }
