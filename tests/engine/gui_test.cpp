/*
 * Checks where the widgets of a gallery window lie, how labels measure themselves and whether text
 * is drawn on whole screen pixels. Gallery reads the window from a content file and fills its list
 * and its cells with copies of template objects. The layout test turns the visible panels into
 * text with Describe and compares that with a stored text, while the last test opens a real window
 * and reads back its pixels.
 */
#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/app/window.h"
#include "engine/gui/button.h"
#include "engine/gui/gui.h"
#include "engine/gui/gui_root.h"
#include "engine/gui/layout_group.h"
#include "engine/gui/panel.h"
#include "engine/gui/placement.h"
#include "engine/gui/progress_bar.h"
#include "engine/gui/scroll_view.h"
#include "engine/gui/text/input_field.h"
#include "engine/render/graphics.h"
#include "engine/resources/resources.h"
#include "engine/resources/scene_reader.h"
#include "support/test_game.h"

namespace engine {
namespace {

// A window with every kind of widget.
class Gallery {
public:
    Gallery() {
        const ContentFile file{"../tests/fixtures/gallery.json", "gallery"};
        SceneReader reader(file);
        nlohmann::ordered_json json;
        EXPECT_TRUE(reader.Parse(json));
        // The holder is inactive, so nothing read into it comes to life while references between
        // the objects are still open. Connect() has to run before the root leaves the holder.
        SceneObject& holder = SceneObject::Create("holder");
        holder.SetActive(false);
        root = reader.ReadObject(json, "gallery", holder, "");
        reader.Connect();
        root->SetParent(nullptr);

        const SceneObject& row = Find("row");
        for (int i = 1; i <= 12; ++i) {
            SceneObject& copy = row.Clone(row.parent());
            // The copy is not switched on yet, so the search has to include inactive objects.
            // Every third row gets the longer text: 3, 6, 9 and 12.
            copy.GetComponentInChildren<Label>(Among::All)->SetText(Join("Row ", i, i % 3 ? "" : " (check)"));
            copy.SetActive(true);
        }
        const SceneObject& cell = Find("cell");
        const char* items[] = {"i_axe_1", "i_bread", "i_berry", "", "i_brick", "i_book"};
        // Twelve cells go through the six pictures twice. The fill grows from 0 to 11/12, and the
        // numbers are squares such as 1, 4 and 16, while each third cell keeps the text of the
        // template.
        for (int i = 0; i < 12; ++i) {
            SceneObject& copy = cell.Clone(cell.parent());
            copy.FindChild("icon")->GetComponent<SpriteWidget>()->SetSprite(items[i % 6]);
            copy.FindChild("dim")->GetComponent<SpriteWidget>()->SetFill(i / 12.0f);
            if (i % 3) copy.FindChild("count")->GetComponent<Label>()->SetText(std::to_string(i * i));
            copy.SetActive(true);
        }
    }

    SceneObject& Find(std::string_view name) const {
        SceneObject* found = root->FindChild(name);
        EXPECT_TRUE(found) << name;
        return *found;
    }

    SceneObject* root;
};

// All that shows, back to front: boxes as left, bottom, width and height in the interface.
std::string Describe(const SceneObject& interface) {
    // A box from (-50, -50) to (50, 50) becomes "-50 -50 100 100".
    const auto place = [](const Rect& box) {
        const glm::vec2 size = box.size();
        return Join(box.min.x, " ", box.min.y, " ", size.x, " ", size.y);
    };
    std::string text;
    // Keeps the order of the lists, so a change in drawing order shows up in the text just as a
    // moved box does.
    for (const Panel* panel : Gui::panels()) {
        text += Join("panel ", panel->object().name());
        if (panel->clips()) text += Join(", clipped to ", place(panel->BoxIn(interface)));
        text += '\n';
        for (const Widget* widget : panel->widgets()) {
            text += Join("  ", widget->object().name(), ": ", place(widget->BoxIn(interface)));
            if (const auto* label = widget->As<Label>()) text += Join(" \"", label->text(), "\"");
            text += '\n';
        }
    }
    return text;
}

TEST(Gui, GalleryLiesAsItShould) {
    TestGame game;
    const Gallery gallery;
    game.Step(2);
    std::ifstream file(FIXTURES "gallery.txt");
    // A file that can't be opened reads as an empty text, so the comparison fails and prints the
    // whole new one.
    const std::string expected(std::istreambuf_iterator<char>(file), {});
    const std::string seen = Describe(gallery.Find("interface"));
    EXPECT_EQ(seen, expected) << "Is the change meant? The new text is\n" << seen;
}

TEST(Gui, ALabelKnowsItsSizeAtOnce) {
    TestGame game;
    SceneObject& object = SceneObject::Create("label");
    auto& label = object.AddComponent<Label>();
    label.SetFont(Resources::Load<BitmapFont>("small"));
    label.SetText("one");
    // No frame passes between setting the text and asking for the width; the label has to measure
    // itself on demand.
    const int one = label.width();
    EXPECT_GT(one, 0);
    label.SetText("one two");
    EXPECT_GT(label.width(), one);

    // The width is now fixed and the height follows the text. One pixel more than "one" leaves no
    // room for the second word, so the label becomes two lines high.
    label.SetOverflow(LabelOverflow::Height);
    label.SetWidth(one + 1);
    EXPECT_EQ(label.size(), glm::ivec2(one + 1, 2 * label.font()->line_height()));
}

// Each pixel of a font covers whole ones of the screen, wherever its label lies. A picture of the gallery is
// for the eye.
TEST(Gui, TextIsCrisp) {
    // The last number is how many screen pixels one font pixel covers along each side, so it fills
    // 4 of them in the first case and 9 in the second.
    struct Case {
        glm::ivec2 screen;
        float camera_size;
        int covered;
    };
    for (const Case& c : {Case{{1280, 720}, 0.5f, 2}, Case{{1920, 1080}, 0.3333f, 3}}) {
        TestGame game;
        ASSERT_EQ(Window::Open("gallery", {c.screen.x, c.screen.y}, true), "");
        const Gallery gallery;
        auto* camera = gallery.Find("camera").GetComponent<Camera>();
        camera->orthographic_size = c.camera_size;
        game.Step(2);
        game.Screenshot(Join("gallery_", c.covered));
        // Only white text on black may remain, or the check of the pixels below would meet other
        // colours.
        gallery.Find("window").SetActive(false);
        gallery.Find("back").SetActive(false);
        camera->background = Color{0, 0, 0, 1};
        // A place between pixels, which the drawing has to round for the text to stay sharp.
        gallery.Find("overlap").SetLocalPosition({-70.3f, 77.7f, 0});
        game.Step();
        // The pixels have to be fetched while the window is still open.
        const Image picture = Graphics::ReadPixels();
        Window::Close();
        int white = 0;
        for (const std::uint32_t pixel : picture.pixels) {
            // A smoothed edge would leave a grey pixel and fail here.
            ASSERT_TRUE(pixel == 0xffffffff || pixel == 0xff000000) << std::hex << pixel;
            white += pixel == 0xffffffff;
        }
        // Keeps an empty picture from passing, since 0 can be divided by anything.
        EXPECT_GT(white, 500);
        EXPECT_EQ(white % (c.covered * c.covered), 0);
    }
}

}  // namespace
}  // namespace engine
