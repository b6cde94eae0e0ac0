/*
 * Puts screens with example contents into a running game and looks at the result for texts and
 * buttons that don't fit. ScreenExamples::Show has an Example fill in a screen's description,
 * creates the objects and lets some frames pass; FindFaults then judges what is seen, so it has to
 * follow Show for the same picture. FindTextFaults instead tries many translations in bare
 * layouts. One Game serves all of this, so each picture has to clear away the one before and set
 * its own screen size.
 */
#include "ScreenExamples.h"

#include <cmath>
#include <regex>

#include "data/tables/LocalizeTextData.h"
#include "launch/Framework.h"
#include "notices/AppUpdateNotifyPopupView.h"
#include "notices/AppleRefundHelpPopupView.h"
#include "screens/TutorialGuideUIPresenter.h"
#include "uikit/DimOverlayView.h"

namespace {

// One picture: its language, and the example values for the nodes of its screens.
class Example {
public:
    // Keeps references to the game and to both JSON trees, so they have to outlive it; only the
    // language is copied.
    Example(Game& game, const Json& contents, const Json& frames, const std::string& language)
        : game(game), contents(contents), frames(frames), language(language) {}

    void Add(const Json& screen) {
        Json values = Json::object();
        // The first entry names the screen, the others bring values: a string looks them up in the
        // contents, an object holds them itself. A later entry overrides the same name in an
        // earlier one.
        for (std::size_t i = 1; i < screen.size(); ++i)
            values.update(screen[i].is_string() ? contents[screen[i].get<std::string>()] : screen[i]);
        Json description = game.screens.Describe(screen[0]);
        // Shared by the whole tree of this screen, so that nodes with the same record share out
        // its rows.
        std::map<std::string, std::size_t> counts;
        Fill(description, values, counts);
        Show(description, game.screens.CreateFrom(description, game.ui.Root()));
    }

private:
    // Gives the bound nodes their example values.
    void Fill(Json& node, Json values, std::map<std::string, std::size_t>& counts) {
        // A record narrows the values for this node and its parts. They are passed by value, so
        // the node's siblings still see the wider set.
        if (node.contains("record")) {
            std::string record = node["record"];
            if (record.ends_with("[]")) record.resize(record.size() - 2);
            Json inner = values.value(record, Json::object());
            if (inner.is_array()) {
                // The first node with this record takes row 0, the next one row 1, and so on. With
                // three nodes and two rows, the third is hidden.
                const std::size_t i = counts[record]++;
                inner = i < inner.size() ? inner[i] : Json{{"hidden", true}};
            }
            // Its presence alone switches the node off, whatever value it has.
            if (inner.contains("hidden")) node["off"] = true;
            // Replaces the values instead of adding to them: names from outside the record are
            // unknown within it.
            values = inner;
        }
        // The kind of value is asked first and the kind of node after it, so the order of the
        // branches matters: a boolean only switches a node, even one that has a text.
        for (const std::string& name : NamesOf(node)) {
            if (!values.contains(name)) continue;
            const Json& value = values[name];
            if (value.is_boolean()) {
                node["off"] = !value.get<bool>();
            } else if (value.is_object()) {
                // Comes before the update, so the object can still switch the node off with an
                // "off" of its own.
                node["off"] = false;
                node.update(value);
            } else if (node.contains("list")) {
                // A list has one kind of cell or several; with several, a row picks its own by
                // "kind", and the first is taken if it names none.
                const Json& kinds = node["list"];
                for (const Json& row : value) {
                    Json cell = game.screens.Describe(kinds.is_array() ? kinds[row.value("kind", 0)] : kinds);
                    // Fresh for each cell, so that records within it start at their first row
                    // again.
                    std::map<std::string, std::size_t> cellCounts;
                    Fill(cell, row, cellCounts);
                    node["cells"].push_back(cell);
                }
            } else if (node.contains("text")) {
                node["text"] = value;
                node["off"] = false;
            } else if (value.is_number()) {
                node["value"] = value;
            } else if (node.contains("frame") && frames.contains(value.get<std::string>())) {
                // Only a name that the styles know as a frame is one; any other string is taken
                // for an icon.
                node["frame"] = value;
            } else {
                node["icon"] = value;
                node["off"] = false;
            }
        }
        // Stands after the loop because fixed texts need it as well as bound ones, and each must
        // go through Words just once.
        if (node.contains("text")) node["text"] = Words(node["text"]);
        if (node.contains("parts"))
            for (Json& part : node["parts"]) Fill(part, values, counts);
    }

    // The node's own name comes last, so a value given for it overrides those of its bindings.
    static std::vector<std::string> NamesOf(const Json& node) {
        std::vector<std::string> names;
        if (node.contains("bind") && node["bind"].is_string()) names.push_back(node["bind"]);
        if (node.contains("bind") && node["bind"].is_array()) names = node["bind"];
        names.push_back(node.value("name", ""));
        return names;
    }

    // A value is a key, or an array of a key and its arguments. Arguments that are strings are
    // keys themselves and go through here again; others are written as they stand, 20 as "20".
    std::string Words(const Json& value) const {
        const std::string key = value.is_array() ? value[0] : value;
        std::vector<TextValue> arguments;
        for (std::size_t i = 1; value.is_array() && i < value.size(); ++i)
            arguments.push_back(value[i].is_string() ? Words(value[i]) : value[i].dump());
        std::string text = game.texts.Say(key, arguments);
        // Texts with arguments stay as they are, and so do those for which Say gives back the key.
        // "Buy now" has 7 letters, of which 35 percent round up to 3, and becomes "Buy now buy".
        if (language == "long" && text != key && arguments.empty()) {
            // As long as German.
            std::string more = text.substr(0, static_cast<std::size_t>(std::ceil(text.size() * 0.35)));
            // Takes unsigned char because tolower is undefined for negative values.
            std::ranges::transform(more, more.begin(), [](unsigned char letter) { return std::tolower(letter); });
            // The piece can end in a space: 4 letters of "Buy a pick" are "Buy ". Trimmed, it
            // leaves no gap at the end.
            more.erase(0, more.find_first_not_of(' '));
            more.erase(more.find_last_not_of(' ') + 1);
            // A single word grows without a space and stays one word, so the label gets no new
            // place to break the line.
            text += (text.find(' ') == std::string::npos ? "" : " ") + more;
        }
        return text;
    }

    // What the description of a screen has no words for, because the game's code sets it.
    void Show(const Json& node, SceneObject& object) {
        // Walks the description and the created objects side by side, which works only while child
        // i of an object belongs to part i of its node.
        if (node.contains("value")) {
            if (auto* slider = object.Find<Slider>()) slider->value = node["value"];
            if (auto* image = object.Find<Image>()) image->share = node["value"];
        }
        if (node.contains("hole")) {
            const std::vector<float> hole = node["hole"];
            const float height = game.ui.Canvas().height;
            // The description measures a hole from the top, but the canvas from the bottom. On a
            // canvas 1920 high, a hole at 100 with a height of 200 starts at 1920 - 100 - 200 =
            // 1620.
            object.Find<Image>()->hole = {{hole[0], height - hole[1] - hole[3], hole[2], hole[3]}, 36};
            object.Need<DimOverlayView>().SetEnabled(false);  // in the game, both of them follow a button
            object.FindInParents<TutorialGuideUIPresenter>()->SetEnabled(false);
        }
        if (node.contains("cells")) {
            auto& list = *object.Find<ListView>();
            // Must be set before the list is shown. The index it is given is ignored; next counts
            // the calls instead, so it relies on being called once for each cell, in order.
            list.makeCell = [this, &object, cells = node["cells"], next = std::size_t{0}](int) mutable {
                const Json& cell = cells[next++];
                SceneObject& made = game.screens.CreateFrom(cell, object);
                Show(cell, made);
                return &made;
            };
            // Nothing is left to do for a cell here, since it was filled before it was made.
            list.Show(static_cast<int>(node["cells"].size()), [](SceneObject&, int) {});
        }
        if (node.contains("parts"))
            for (std::size_t i = 0; i < node["parts"].size(); ++i) Show(node["parts"][i], *object.Children()[i]);
    }

    Game& game;
    const Json& contents;
    const Json& frames;
    const std::string language;
};

// A button as a player sees it.
struct SeenButton {
    const Widget* widget;
    const Widget* canvas;  // with an order of its own; what lies on another one covers it
    // On the canvas, after all shifting and scaling, so that buttons can be compared with each
    // other.
    Rect place;
    Rect clip;
};

// The nearest widget with an order, starting with the widget itself; the topmost one if none has
// it.
const Widget* CanvasOf(const Widget& widget) {
    const Widget* canvas = &widget;
    while (!canvas->order && canvas->Parent()) canvas = canvas->Parent();
    return canvas;
}

// Also true if both are the same widget, and false without an inner one.
bool IsIn(const Widget* inner, const Widget* outer) {
    while (inner && inner != outer) inner = inner->Parent();
    return inner;
}

// Only where things lie: without what the screen hides at first, and without its code.
Json LayoutOf(Json node) {
    // Works on a copy and keeps the parts in their order, so the objects made from it can still be
    // matched with the full description. Without "off", parts that start hidden can be measured,
    // too.
    for (const char* other : {"off", "bind", "record", "values", "view", "presenter", "with", "motions"})
        node.erase(other);
    if (node.contains("parts"))
        for (Json& part : node["parts"]) part = LayoutOf(part);
    return node;
}

// Searches depth first and takes the first match. It needs the description with its "bind"
// entries, which LayoutOf has removed from the one the objects were made from.
Label* FindBound(const Json& node, SceneObject& object, const std::string& name) {
    const Json bound = node.value("bind", Json());
    if (bound == name || (bound.is_array() && std::count(bound.begin(), bound.end(), name)))
        return object.Find<Label>();
    for (std::size_t i = 0; node.contains("parts") && i < node["parts"].size(); ++i)
        if (Label* found = FindBound(node["parts"][i], *object.Children()[i], name)) return found;
    return nullptr;
}

bool IsCut(const Game& game, const Label& label, const Rect& place) {
    return label.Block(game.typesetter, place.width, place.height).isCut;
}

// Takes the first child anew each time, so Destroy has to remove it from the list at once, or the
// loop would not end.
void Clear(Game& game) {
    while (!game.ui.Root().Children().empty()) game.ui.Root().Children().front()->Destroy();
}

}  // namespace

ScreenExamples::ScreenExamples()
    : examples(ReadJson("content/screens/examples.json")),
      frames(ReadJson("content/screens/styles.json").at("frames")) {
    const NoticeTexts notices;
    for (const auto& [sheet, all] : examples.at("sheets").items())
        for (const auto& [name, picture] : all.items()) {
            if (!picture.contains("notice")) {
                pictures[name] = picture;
                continue;
            }
            // A notice is kept only in languages for which LanguageOf answers with that same
            // language, as otherwise its title would be shown in another one. Storing the language
            // also keeps the picture from being run again in all languages later.
            for (const std::string& language : notices.Languages())
                if (notices.LanguageOf({picture["notice"].get<std::string>() + "_TITLE"}, language) == language)
                    (pictures[name + "-" + language] = picture)["language"] = language;
        }
}

void ScreenExamples::Show(Game& game, const Json& picture) const {
    const std::vector<float> phone = picture.value("phone", std::vector<float>{1080, 1920});
    // In pixels: left, top, right, bottom. The area below counts from the bottom, so {0, 100, 0,
    // 60} on a phone of 1080 by 1920 gives {0, 60, 1080, 1760}.
    const std::vector<float> safe = picture.value("safe", std::vector<float>{0, 0, 0, 0});
    game.ui.SetScreen({phone[0], phone[1]},
                      {safe[0], safe[3], phone[0] - safe[0] - safe[2], phone[1] - safe[1] - safe[3]});
    Clear(game);
    // Set for each picture, even if it names none, so that the logo of the one before doesn't
    // stay.
    game.framework->build._partnerLogo = picture.value("partnerLogo", "");
    const std::string language = picture.value("language", "en");
    if (picture.contains("notice")) {
        const std::string about = picture["notice"];
        // A notice uses only its first screen, and its own views write the texts in the chosen
        // language; the language of game.texts is left alone.
        SceneObject& screen = game.screens.Create(picture["screens"][0][0], game.ui.Root());
        if (auto* update = screen.Find<AppUpdateNotifyPopupView>()) update->Show(about, about == "FORCED", {});
        if (auto* refund = screen.Find<AppleRefundHelpPopupView>()) refund->Show();
        screen.Need<NoticeView>().Show(language, {});
    } else {
        // "long" is no language of the tables: it is English, which Words makes longer.
        game.texts.SetLanguage(language == "long" ? "en" : language);
        Example example(game, examples.at("contents"), frames, language);
        for (const Json& screen : picture["screens"]) example.Add(screen);
    }
    for (int i = 0; i < 4; ++i) game.Frame(0.3f);  // until everything has grown into view
}

std::vector<std::string> ScreenExamples::FindFaults(const Game& game, const Json& picture) {
    // The shorter side counts: a button of 200 by 80 is too small. Pictures for developers have no
    // lower limit.
    const float fingertip = picture.value("forDevelopers", false) ? 0 : 88;
    constexpr float rim = 4;  // of which nobody is robbed
    std::vector<std::string> faults;
    std::vector<SeenButton> buttons;
    game.ui.ForEachSeen([&](const Seen& seen) {
        const SceneObject& object = seen.widget->Object();
        const Label* label = object.Find<Label>();
        if (label && IsCut(game, *label, seen.place)) faults.push_back("cut off: " + label->Text());
        // Finds keys left in place of a text. "SHOP_TITLE" matches; a plain "OK" doesn't, as it
        // takes at least two groups joined by an underscore.
        static const std::regex key("[A-Z0-9]+(_[A-Z0-9]+)+");
        if (label && std::regex_match(label->Text(), key)) faults.push_back("there is no text " + label->Text());
        const Button* button = object.Find<Button>();
        // Comes after the tests of the label, so texts on a board are still checked, but its
        // buttons aren't.
        if (!button || seen.board) return;
        if (std::min(seen.place.width, seen.place.height) < fingertip)
            faults.push_back("a small button: " + object.name);
        if (button->style && button->style->pressedSize == 1) return;  // it only catches what misses the others
        // Two opposite corners are enough as long as the transform doesn't turn the widget.
        const Vector2 low = seen.transform * Vector2{seen.place.x, seen.place.y};
        const Vector2 high = seen.transform * Vector2{seen.place.Right(), seen.place.Top()};
        buttons.push_back(
            {seen.widget, CanvasOf(*seen.widget), {low.x, low.y, high.x - low.x, high.y - low.y}, seen.clip});
    });

    const Vector2 phone = game.ui.ScreenSize();
    const std::vector<float> safe = picture.value("safe", std::vector<float>{0, 0, 0, 0});
    const float units = 1 / game.ui.PixelsPerUnit();
    // The safe area in canvas units instead of pixels, one unit wider on each side, so that a
    // button right at the edge still passes.
    const Rect clear{safe[0] * units - 1, safe[3] * units - 1, (phone.x - safe[0] - safe[2]) * units + 2,
                     (phone.y - safe[1] - safe[3]) * units + 2};
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        const SeenButton& one = buttons[i];
        const std::string& name = one.widget->Object().name;
        const Rect seen = one.place.Overlap(one.clip);
        // A clip as large as the canvas means that no list cuts the button. Then being out of
        // sight is no matter of scrolling, and it goes on to be reported below.
        if (seen.IsEmpty() && one.clip != game.ui.Canvas()) continue;  // further down in a list
        // What can be seen must lie in the safe area. A list may cut its buttons, but one without
        // a list has to be seen whole.
        if (seen.Overlap(clear) != seen || (one.clip == game.ui.Canvas() && seen != one.place))
            faults.push_back("leaves the screen: " + name);
        // Only looks back at earlier buttons, so each pair is compared once.
        for (std::size_t j = 0; j < i; ++j) {
            const SeenButton& other = buttons[j];
            const Rect both = seen.Overlap(other.place.Overlap(other.clip));
            // Overlapping is allowed on different canvases and for a button within another. The
            // overlap must be wider and higher than the rim to count.
            if (one.canvas == other.canvas && both.width > rim && both.height > rim &&
                !IsIn(one.widget, other.widget) && !IsIn(other.widget, one.widget))
                faults.push_back(name + " lies on " + other.widget->Object().name);
        }
    }
    return faults;
}

std::vector<std::string> ScreenExamples::FindTextFaults(Game& game) const {
    std::vector<std::string> faults;
    game.ui.SetScreen({1080, 1920});
    for (const Json& place : examples.at("texts")) {
        const std::string screen = place[0], bound = place[1];
        Clear(game);
        const Json& description = game.screens.Describe(screen);
        SceneObject& layout = game.screens.CreateFrom(LayoutOf(description), game.ui.Root());
        Label* label = FindBound(description, layout, bound);
        if (!label) {
            faults.push_back("content/screens/examples.json: " + screen + " has no text " + bound);
            continue;
        }
        const std::regex keys(place[2].get<std::string>());
        // Stands in for whatever arguments a text has, up to eight of them.
        const std::vector<TextValue> values(8, 20);
        for (const LocalizeTextData& row : game.bootstrap->resources.GetLocalizeTextDataList()) {
            // The pattern has to match the whole ID: "SHOP_.*" takes "SHOP_TITLE", but not
            // "MY_SHOP_TITLE".
            if (!std::regex_match(row.ID, keys)) continue;
            for (const char* language : {"en", "kr", "jp"}) {
                game.texts.SetLanguage(language);
                label->Show(game.texts.Say(row.ID, values));
                if (IsCut(game, *label, label->Object().Need<Widget>().Place()))
                    faults.push_back("LocalizeTextData " + row.ID + " (" + language + ") has no room in " + screen +
                                     ", " + bound);
            }
        }
    }
    return faults;
}

// Those that choose no language are looked at in all: what is fixed in a screen has to fit, too.
static std::vector<std::string> FindFaultsInAllLanguages(Game& game, const ScreenExamples& examples, Json picture) {
    // The picture comes as a copy, so the loop below can write a language into it without changing
    // the stored one.
    if (picture.contains("language") || picture.value("forDevelopers", false)) {
        examples.Show(game, picture);
        return ScreenExamples::FindFaults(game, picture);
    }
    std::vector<std::string> faults;
    for (const char* language : {"en", "kr", "jp"}) {
        picture["language"] = language;
        examples.Show(game, picture);
        // A button that is too small is so in each language, but is told once.
        for (const std::string& fault : ScreenExamples::FindFaults(game, picture))
            if (!std::ranges::count(faults, fault)) faults.push_back(fault);
    }
    return faults;
}

std::vector<std::string> FindScreenFaults() {
    const ScreenExamples examples;
    Game game;
    std::vector<std::string> faults = examples.FindTextFaults(game);
    for (const auto& [name, picture] : examples.Pictures()) {
        const std::string place = "content/screens/examples.json: " + name + ": ";
        // Compares only the end, because what was told before starts with the name of another
        // picture. A missing text that shows up in five pictures is thus reported for the first of
        // them.
        const auto tellOnce = [&](const std::string& fault, const std::string& told) {
            const auto isThis = [&](const std::string& before) { return before.ends_with(fault); };
            if (std::ranges::none_of(faults, isThis)) faults.push_back(told);
        };
        // A picture that throws doesn't stop the others; whatever it left on the screen is cleared
        // by the next Show.
        try {
            for (const std::string& fault : FindFaultsInAllLanguages(game, examples, picture)) {
                if (fault.starts_with("there is no text"))
                    tellOnce(fault, place + fault);
                else
                    faults.push_back(place + fault);
            }
        } catch (const std::exception& error) {
            tellOnce(error.what(), error.what());  // the same piece is in several pictures
        }
    }
    return faults;
}
