/*
 * Tests how mouse, fingers, wheel and typed text reach the widgets, and how scroll views, tables,
 * grids, anchors, sliders and input fields respond. A test builds a small interface through
 * GuiGame, sets the state of Input by hand and steps the game so that the widgets notice it.
 * Witness components append what happens to them to one shared text, which Told() hands out and
 * empties, so a test compares the events together with their order. ListGame puts a scroll view
 * with ten rows on top of this.
 */
#include "engine/gui/button.h"
#include "engine/gui/event_trigger.h"
#include "engine/gui/gui_collider.h"
#include "engine/gui/gui_root.h"
#include "engine/gui/layout_group.h"
#include "engine/gui/panel.h"
#include "engine/gui/progress_bar.h"
#include "engine/gui/scroll_view.h"
#include "engine/gui/text/input_field.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "support/test_game.h"

namespace engine {
namespace {

// Shared by the witnesses of all objects, so the order of events across several widgets can be
// compared too.
PerRun<std::string> told;

// Writes down what the pointer does on its object.
class PointerWitness : public Component, public PointerTarget {
public:
    // The comma is left out before the first entry, so a pointer that moves from one widget to
    // another leaves "over back, out of back, over front".
    void Note(const char* what) {
        *told += engine::Join(told->empty() ? "" : ", ", what, " ", object().name());
    }
    void OnHover(bool over) override { Note(over ? "over" : "out of"); }
    void OnPress(bool down) override { Note(down ? "press" : "release"); }
    void OnClick() override { Note("click"); }
    void Pull() { Note("pull"); }
    FIELDS(PointerWitness)
};
TYPE(PointerWitness, Component);
// Registers Pull under its name, which lets the text "Pull" in a button's event lead to it.
METHODS(PointerWitness, Pull);

// An interface of 640 by 360 pixels on a screen twice as large.
class GuiGame : public TestGame {
public:
    GuiGame() : root(SceneObject::Create("interface")) {
        SceneObject::Create("camera").AddComponent<Camera>().orthographic_size = 0.5f;
        root.AddComponent<GuiRoot>();
        Step();
    }

    // Without a parent the object hangs on the root. Place and size are in pixels of the interface
    // and the place is relative to the parent, so {40, 0} with a width of 40 covers 20 to 60
    // there.
    Widget& Add(const char* name, glm::vec2 place, glm::ivec2 size, SceneObject* parent = nullptr) {
        SceneObject& object = SceneObject::Create(name, parent ? parent : &root);
        object.SetLocalPosition({place, 0});
        auto& widget = object.AddComponent<Widget>();
        widget.SetSize(size);
        object.AddComponent<GuiCollider>();
        object.AddComponent<PointerWitness>();
        return widget;
    }

    // Places count from the middle of the interface. The screen has twice as many pixels, so {40,
    // 0} becomes the screen point (720, 360).
    void Point(glm::vec2 place) {
        Input::SetMouse(glm::vec2(640, 360) + place * 2.0f);
        Step();
    }
    void Press(bool down, Key button = Key::Mouse0) {
        Input::SetKey(button, down);
        Step();
    }
    // Takes three frames, one each for arriving, pressing and releasing, so hover events come
    // before the press.
    void Click(glm::vec2 place) {
        Point(place);
        Press(true);
        Press(false);
    }
    // Empties the text as it hands it out, so an expectation covers just what happened since the
    // last call.
    std::string Told() { return std::exchange(*told, {}); }

    SceneObject& root;
};

glm::vec2 PlaceOf(const SceneObject& object) { return object.local_position(); }

TEST(Pointer, ReachesTheFrontMostAlone) {
    GuiGame game;
    Widget& back = game.Add("back", {0, 0}, {100, 100});
    Widget& front = game.Add("front", {40, 0}, {40, 40});
    // Both widgets cover {40, 0}, since back reaches from -50 to 50 and front from 20 to 60; the
    // depth decides between them.
    front.SetDepth(1);
    game.Step();

    game.Point({0, 0});
    game.Point({40, 0});
    EXPECT_EQ(game.Told(), "over back, out of back, over front");
    // A click that begins and ends between two frames is pressed in one and released in the next.
    Input::SetKey(Key::Mouse0, true);
    Input::SetKey(Key::Mouse0, false);
    game.Step();
    EXPECT_EQ(game.Told(), "press front");
    game.Step();
    EXPECT_EQ(game.Told(), "release front, click front");

    game.Press(true, Key::Mouse1);
    EXPECT_EQ(Pointer::current().id, Pointer::RIGHT);
    game.Press(false, Key::Mouse1);
    game.Told();

    // What is released elsewhere was no click.
    game.Press(true);
    // While the button is held, front stays the hovered widget although the pointer is over back.
    // Only the release lets the hover move on, which is why "out of front" follows "release
    // front".
    game.Point({-40, 0});
    game.Press(false);
    EXPECT_EQ(game.Told(), "press front, release front, out of front, over back");

    // A greater panel depth counts more than that of any widget.
    auto& panel = back.object().AddComponent<Panel>();
    panel.SetDepth(1);
    game.Step();
    game.Point({40, 0});
    // The pointer came from back and is still on it, because the panel now lifts back above front,
    // so nothing is told.
    EXPECT_EQ(game.Told(), "");
    // Nothing moves the mouse here. The target has to be looked up again in the next frame for
    // front to notice the pointer.
    back.object().GetComponent<GuiCollider>()->SetEnabled(false);
    game.Step();
    EXPECT_EQ(game.Told(), "out of back, over front") << "the mouse rests";
}

TEST(Pointer, StopsAtTheTopWindow) {
    GuiGame game;
    game.Add("shop", {0, 0}, {300, 300}).object().AddComponent<Panel>();
    Widget& count = game.Add("count", {0, 0}, {100, 100});
    count.object().AddComponent<Panel>().SetDepth(5);
    // The shop reaches from -150 to 150 and the count window from -50 to 50, so a click at -100
    // hits the shop alone. It must be swallowed as long as the blocking object is active.
    Pointer::BlockBehind(&count.object());
    game.Step();
    game.Click({-100, 0});
    EXPECT_EQ(game.Told(), "");
    game.Click({0, 0});
    EXPECT_EQ(game.Told(), "over count, press count, release count, click count");
    // Hiding the window is enough to end the block; no call takes it back.
    count.object().SetActive(false);
    game.Step();
    game.Click({-100, 0});
    EXPECT_EQ(game.Told(), "over shop, press shop, release shop, click shop");
}

TEST(Pointer, FingersHoverWhileTheyAreDown) {
    GuiGame game;
    game.Add("cell", {0, 0}, {30, 30});
    int clicks = 0;
    Pointer::clicked().Add([counted = &clicks](SceneObject*) { ++*counted; });
    game.Step();
    // A finger has no hover before it lands, so the coming down has to yield both "over" and
    // "press" in one frame. The position is given in screen pixels, here the middle.
    Input::SetTouch(7, Touch::Phase::Began, {640, 360});
    game.Step();
    EXPECT_EQ(game.Told(), "over cell, press cell");
    EXPECT_EQ(Pointer::current().id, 7);
    Input::SetTouch(7, Touch::Phase::Ended, {640, 360});
    // Release and click come first and the hover ends after them. The spare frames also show that
    // nothing is told twice.
    game.Step(3);
    EXPECT_EQ(game.Told(), "release cell, click cell, out of cell");
    EXPECT_EQ(clicks, 1);
}

TEST(Pointer, AFingerReachesWhatIsSmallerThanItsTip) {
    GuiGame game;
    // The frame's witness is switched off while its collider stays on, and the frame is still
    // found where nothing lies in front of it.
    game.Add("frame", {0, 0}, {300, 300}).object().GetComponent<PointerWitness>()->SetEnabled(false);
    Widget& row = game.Add("row", {0, 0}, {200, 20});
    row.SetDepth(1);
    game.Add("less", {-20, 0}, {10, 10}, &row.object()).SetDepth(2);
    game.Add("more", {10, 0}, {10, 10}, &row.object()).SetDepth(2);
    game.Add("next row", {0, -24}, {200, 20}).SetDepth(1);
    game.Step();
    // The row covers y from -10 to 10, "less" covers x from -25 to -15 and "more" from 5 to 15. At
    // {-8, 0} a finger is 7 pixels from "less" and 13 from "more", so the nearer one wins. At {10,
    // -16} it lies within the next row, which beats "more" 11 pixels away. At {-158, 0} it is 8
    // pixels beside the frame and finds nothing.
    const struct {
        glm::vec2 place;
        const char *finger, *mouse;
    } cases[] = {
        {{10, 0}, "more", "more"},    {{20, 0}, "more", "row"},
        {{0, 0}, "more", "row"},      {{-8, 0}, "less", "row"},
        {{40, 0}, "row", "row"},      {{10, 16}, "more", "frame"},
        {{60, 16}, "row", "frame"},   {{10, -16}, "next row", "next row"},
        {{60, 60}, "frame", "frame"}, {{-158, 0}, "none", "none"},
    };
    for (const auto& [place, finger, mouse] : cases) {
        // Asks for the target directly, without a frame, so no hover or press arises from it. The
        // id alone tells a finger from the mouse.
        const auto hit = [place = place](std::int32_t id) {
            const glm::vec2 point = glm::vec2(640, 360) + place * 2.0f;
            const SceneObject* found = Pointer::FindTarget({id, point, GuiRoot::ToWorld(point)});
            return found ? found->name() : "none";
        };
        EXPECT_EQ(hit(0), finger) << place.x << ' ' << place.y;
        EXPECT_EQ(hit(Pointer::LEFT), mouse) << place.x << ' ' << place.y;
    }
}

TEST(GuiEvents, CallWhatContentNamesInCopiesToo) {
    GuiGame game;
    SceneObject& window = game.Add("window", {0, 0}, {10, 10}).object();
    Widget& cross = game.Add("cross", {100, 0}, {10, 10}, &window);
    auto& button = cross.object().AddComponent<Button>();
    cross.object().GetComponent<PointerWitness>()->SetEnabled(false);
    // With its own witness gone, the cross has no Pull any more. The name has to lead to the
    // witness on the window above it.
    DestroyNow(*cross.object().GetComponent<PointerWitness>());
    button.on_click.FromText("Pull");
    // The copy is made after the event got its text. Its button must call the witness of the
    // copied window, not that of the first one, and the name in the log proves which was called.
    SceneObject& copy = window.Clone(&game.root);
    copy.SetName("copy");
    copy.SetLocalPosition({0, 100, 0});
    game.Step();

    // The copy lies at {0, 100} and its cross 100 pixels to the right of that.
    game.Click({100, 100});
    EXPECT_EQ(game.Told(), "pull copy");
    EXPECT_EQ(button.state(), ButtonState::Normal);
    button.SetUsable(false);
    // The colour changes at once, with no frame in between.
    EXPECT_EQ(cross.color(), button.color(ButtonState::Disabled));
    game.Click({100, 0});
    EXPECT_EQ(game.Told(), "");
}

// Ten rows of 20 pixels in a window to 100 of them.
class ListGame : public GuiGame {
public:
    // Rows hang from the top left corner of the clip. Ten of them are 200 pixels high and the clip
    // shows 100, which leaves 100 pixels to scroll. The first step lets the table place the rows,
    // and only then does resetting the position have their real bounds to work with.
    ListGame() : view(SceneObject::Create("view", &root).AddComponent<ScrollView>()) {
        view.panel().SetClip({{-50, -50}, {50, 50}});
        SceneObject& rows = SceneObject::Create("rows", &view.object());
        rows.SetLocalPosition({-50, 50, 0});
        rows.AddComponent<Table>();
        for (int i = 0; i < 10; ++i) Add(i ? "row" : "first", {0, 0}, {100, 20}, &rows);
        Step();
        view.ResetPosition();
        Step();
    }
    // Moving down the list pushes its contents up, so this grows from 0 at the top to 100 at the
    // end.
    float scrolled() const { return view.object().local_position().y; }

    ScrollView& view;
};

TEST(ScrollView, MovesWithinItsBounds) {
    ListGame game;
    EXPECT_EQ(game.scrolled(), 0);
    // The rows are as wide as the clip, so the sideways part of the move is dropped.
    game.view.MoveBy({30, 30});
    EXPECT_EQ(PlaceOf(game.view.object()), glm::vec2(0, 30));
    game.view.MoveBy({0, 1000});
    EXPECT_EQ(game.scrolled(), 100);
    EXPECT_FALSE(game.view.exceeds_range());

    // The clip stays where it is, whoever moves the contents.
    game.view.object().SetLocalPosition({0, 130, 0});
    EXPECT_EQ(game.view.panel().BoxIn(game.root).center(), glm::vec2(0, 0));
    EXPECT_TRUE(game.view.exceeds_range());
    // The contents are 30 pixels past the end. The first call moves them back and says so, and the
    // second has nothing left to do.
    EXPECT_TRUE(game.view.RestrictWithinBounds());
    EXPECT_FALSE(game.view.RestrictWithinBounds());
    EXPECT_EQ(game.scrolled(), 100);
    game.view.ScrollToTop();
    EXPECT_EQ(game.scrolled(), 0);

    // What is all in sight has nowhere to go.
    SceneObject& rows = *game.view.object().children()[0];
    // Two rows are 40 pixels high, less than the 100 of the clip, and with none left there are no
    // bounds to speak of. Neither list may move, by a direct move or by a scroll with time to run
    // out.
    for (const std::size_t left : {2u, 0u}) {
        while (rows.children().size() > left) rows.children().back()->SetParent(&game.root);
        game.view.MoveBy({0, -30});
        game.view.Scroll(3);
        game.Step(60);
        EXPECT_EQ(game.scrolled(), 0) << left << " rows";
    }
}

TEST(ScrollView, FollowsWheelAndDrag) {
    ListGame game;
    game.Point({0, 0});
    // A negative turn goes down the list. The frames after it give the movement time to end before
    // the position is compared.
    Input::TurnWheel(-1);
    game.Step(60);
    EXPECT_EQ(game.scrolled(), game.view.wheel_step);
    // Far more than the list is long, so it has to stop at the top.
    Input::TurnWheel(50);
    game.Step(60);
    EXPECT_EQ(game.scrolled(), 0);

    // A drag that begins on a row moves the list with the pointer and is no click.
    game.Told();
    game.Press(true);
    // One pixel per frame, so the list has a slow movement to follow; the check below allows it to
    // be 4 pixels off.
    for (int i = 1; i <= 30; ++i) game.Point({0, i});
    EXPECT_NEAR(game.scrolled(), 30, 4);
    game.Told();
    game.Press(false);
    EXPECT_EQ(game.Told().find("click"), std::string::npos);
    // Long enough for the glide to run out. It must end on a whole pixel and then stay there.
    game.Step(200);
    const float rest = game.scrolled();
    EXPECT_GT(rest, 30);  // it glides on
    EXPECT_EQ(rest, std::round(rest));
    game.Step(10);
    EXPECT_EQ(game.scrolled(), rest);

    // Rows outside of the clip feel nothing.
    game.view.MoveBy({0, 1000});
    game.Told();
    // At the end of the list the rows reach from -50 to 150, so one of them lies at 60, but the
    // clip ends at 50. The pointer only leaves the row it was on before.
    game.Click({0, 60});
    EXPECT_EQ(game.Told(), "out of row");
}

TEST(ScrollView, TakesTheWheelBetweenItsRowsUnlessSomethingCoversIt) {
    const struct {
        const char* where;
        std::optional<int> depth_of_window;  // the list has 10
        glm::vec2 pointer;
        bool scrolls;
    } cases[] = {{"over nothing", {}, {0, 25}, true},
                 {"over the window that holds the list", 9, {0, 25}, true},
                 {"over a window in front of it", 11, {0, 25}, false},
                 {"beside the list", 9, {70, 25}, false}};
    for (const auto& [where, depth_of_window, pointer, scrolls] : cases) {
        SCOPED_TRACE(where);
        ListGame game;
        game.view.panel().SetDepth(10);
        Table& rows = *game.view.object().GetComponentInChildren<Table>();
        // The first row now covers y from 50 to 30 and the second starts at 20, so a pointer at 25
        // is between them and touches neither.
        rows.gap = {0, 10};
        rows.Reposition();
        if (depth_of_window)
            game.Add("window", {0, 0}, {200, 200}).object().AddComponent<Panel>().SetDepth(*depth_of_window);
        game.Step();
        game.Point(pointer);
        // The window is the pointer's target both when it lies behind the list and when it lies in
        // front, so the target alone can't decide who gets the wheel.
        EXPECT_EQ(game.Told(), depth_of_window ? "over window" : "");
        Input::TurnWheel(-1);
        game.Step(60);
        EXPECT_EQ(game.scrolled(), scrolls ? game.view.wheel_step : 0);
    }
}

TEST(LayoutGroups, PlaceTheirChildren) {
    GuiGame game;
    SceneObject& object = SceneObject::Create("table", &game.root);
    auto& table = object.AddComponent<Table>();
    table.columns = 2;
    table.gap = {2, 3};
    Widget& a = game.Add("a", {0, 0}, {10, 20}, &object);
    Widget& hidden = game.Add("hidden", {0, 0}, {500, 500}, &object);
    // An inactive child takes no cell. Otherwise its 500 pixels would stretch the second column
    // and push b into the next line.
    hidden.object().SetActive(false);
    Widget& b = game.Add("b", {0, 0}, {30, 10}, &object);
    Widget& c = game.Add("c", {0, 0}, {16, 6}, &object);
    b.SetPivot(WidgetPivot::TopLeft);
    table.Reposition();
    // The first column is as wide as c, 16, and the first line as high as a, 20. With the gaps the
    // second column starts at 16 + 2 = 18 and the second line at -(20 + 3) = -23, so the middle of
    // c, which is 6 high, is at -26. For b the place is its top left corner, not its middle.
    EXPECT_EQ(PlaceOf(a.object()), glm::vec2(5, -10));
    EXPECT_EQ(PlaceOf(b.object()), glm::vec2(18, 0));
    EXPECT_EQ(PlaceOf(c.object()), glm::vec2(8, -26));
    table.cell_pivot = WidgetPivot::BottomRight;
    table.pivot = WidgetPivot::Top;
    table.Reposition();
    // The table is 16 + 2 + 30 = 48 wide and centred, so it starts at -24. The first column ends
    // at -8, and a, 10 wide and pushed to the right, has its middle at -13. In the same way b sits
    // at the bottom of its line, 10 pixels down.
    EXPECT_EQ(PlaceOf(a.object()), glm::vec2(-13, -10));
    EXPECT_EQ(PlaceOf(b.object()), glm::vec2(-6, -10));

    // What leaves gives up its room at once and keeps its place.
    table.RemoveChild(a.object());
    EXPECT_EQ(PlaceOf(a.object()), glm::vec2(-13, -10));
    // Now b fills the first cell and its line is only 10 high, so it moves to the corner of the
    // table.
    EXPECT_EQ(PlaceOf(b.object()), glm::vec2(-24, 0));

    SceneObject& cells = SceneObject::Create("grid", &game.root);
    auto& grid = cells.AddComponent<Grid>();
    grid.cell_width = 32;
    grid.cell_height = 15;
    grid.cells_per_line = 2;
    for (int i = 0; i < 3; ++i) game.Add("cell", {0, 0}, {30, 10}, &cells);
    game.Step();  // nobody asked: it was new
    // The second cell starts at 32 and a widget 30 wide lies at its top left, so the middle is at
    // 32 + 15 = 47.
    EXPECT_EQ(PlaceOf(*cells.children()[1]), glm::vec2(47, -5));
    EXPECT_EQ(PlaceOf(*cells.children()[2]), glm::vec2(15, -20));
    // Lines now run downwards, so after two cells the third child starts the second column.
    grid.vertical = true;
    grid.Reposition();
    EXPECT_EQ(PlaceOf(*cells.children()[2]), glm::vec2(47, -5));
}

TEST(Anchors, FollowTheirTargets) {
    GuiGame game;
    Widget& text = game.Add("text", {10, 10}, {40, 20});
    Widget& plate = game.Add("plate", {0, 0}, {1, 7});
    // The text covers x from -10 to 30 and y from 0 to 20. An anchor is a fraction of the target's
    // side plus pixels: left is -10 - 5 = -15, right is 30 + 5 = 35, and half the height puts the
    // bottom at 10. No top anchor is set, so the height stays 7.
    plate.SetLeftAnchor({&text.object(), false, 0, -5});
    plate.SetRightAnchor({&text.object(), false, 1, 5});
    plate.SetBottomAnchor({&text.object(), false, 0.5f, 0});
    plate.UpdateAnchors();
    EXPECT_EQ(plate.size(), glm::ivec2(50, 7));
    EXPECT_EQ(plate.BoxIn(game.root).min, glm::vec2(-15, 10));

    text.SetWidth(60);
    text.object().SetLocalPosition({20, 10, 0});
    // The text now covers x from -10 to 50. A frame is enough for the plate to follow, without a
    // call to UpdateAnchors.
    game.Step();
    EXPECT_EQ(plate.width(), 70);
    EXPECT_EQ(plate.BoxIn(game.root).min, glm::vec2(-15, 10));

    // A chain is drawn along within the frame, whatever its order; here the table moves what it hangs on.
    SceneObject& column = SceneObject::Create("column", &game.root);
    column.AddComponent<Table>();
    Widget& mark = game.Add("mark", {0, 0}, {4, 4});
    Widget& shadow = game.Add("shadow", {0, 0}, {4, 4});
    Widget& row = game.Add("row", {0, 0}, {10, 10}, &column);
    // The mark depends on the shadow, which depends on the row, though the mark was made first.
    // The row covers 0 to 10 in the table, so the shadow starts at 10 and the mark at 11.
    mark.SetLeftAnchor({&shadow.object(), false, 0, 1});
    shadow.SetLeftAnchor({&row.object(), false, 1, 0});
    game.Step();
    EXPECT_EQ(mark.BoxIn(game.root).min.x, 11);

    // Letting go keeps the last size, however the text changes afterwards.
    plate.DetachAnchors();
    text.SetWidth(10);
    game.Step();
    EXPECT_EQ(plate.width(), 70);

    // The whole screen.
    Widget& shade = game.Add("shade", {0, 0}, {1, 1});
    // Reads an anchor from text: a fraction of the screen, then pixels. On 640 by 360, "1-10" is
    // 630 from the left and "0+5" is 5 from the bottom.
    const auto tied = [](const char* text) {
        AnchorSide side;
        side.FromText(text);
        return side;
    };
    shade.SetLeftAnchor(tied("0"));
    shade.SetRightAnchor(tied("1-10"));
    shade.SetBottomAnchor(tied("0+5"));
    shade.SetTopAnchor(tied("1"));
    game.Step();
    EXPECT_EQ(shade.size(), glm::ivec2(630, 355));
    // Changes only the pixels and keeps the fraction, so the top is 360 - 5 = 355 and the height
    // 350.
    shade.SetTopAnchor(shade.top_anchor().MovedTo(-5));
    game.Step();
    EXPECT_EQ(shade.height(), 350);
}

TEST(Slider, StopsOnItsStepsAndTellsEachChange) {
    GuiGame game;
    Widget& track = game.Add("track", {0, 0}, {110, 10});
    auto& slider = track.object().AddComponent<Slider>();
    slider.thumb = &game.Add("thumb", {0, 0}, {10, 10}, &track.object());
    // Without this the thumb would catch the press that is meant for the track.
    slider.thumb->object().GetComponent<GuiCollider>()->SetEnabled(false);
    slider.on_change.Add({track.object().GetComponent<PointerWitness>(), &PointerWitness::Pull});
    // Five stops count both ends: 0, 0.25, 0.5, 0.75 and 1. Both 0.3 and 0.2 go to 0.25, so the
    // second call changes nothing and tells nobody.
    slider.SetSteps(5);
    slider.SetValue(0.3f);
    EXPECT_EQ(slider.value(), 0.25f);
    slider.SetValue(0.2f);
    EXPECT_EQ(game.Told(), "pull track");
    // The thumb has 110 - 10 = 100 pixels to travel, from -50 to 50, so a quarter of the way is
    // -25.
    EXPECT_EQ(PlaceOf(slider.thumb->object()), glm::vec2(-25, 0));

    game.Point({24, 0});
    game.Press(true);
    EXPECT_EQ(slider.value(), 0.75f);
    // The pointer has left the track, but the button is still held, so the drag goes on and ends
    // at the greatest value.
    game.Point({300, 50});
    EXPECT_EQ(slider.value(), 1);
}

TEST(InputField, TakesWhatIsTypedWhileItIsSelected) {
    GuiGame game;
    Widget& box = game.Add("field", {0, 0}, {50, 20});
    auto& field = box.object().AddComponent<InputField>();
    field.digits_only = true;
    field.most_letters = 3;
    field.on_submit.Add({box.object().GetComponent<PointerWitness>(), &PointerWitness::Pull});
    const auto type = [&](const char* text) {
        Input::AddText(text);
        game.Step();
        return field.text();
    };
    game.Step();
    // Nothing is selected yet, so the typed digit is lost rather than kept for later.
    EXPECT_EQ(type("1"), "");
    game.Click({0, 0});
    EXPECT_EQ(InputField::edited(), &field);
    EXPECT_EQ(type("4x2"), "42");
    // Three backspaces meet two letters, and the one too many does nothing.
    EXPECT_EQ(type("\b\b\b907"), "907");
    EXPECT_EQ(type("1"), "907");
    game.Told();
    // The limit is applied when the field is left, not at once: a click on empty ground ends the
    // editing, turns 907 into 99 and submits.
    field.greatest = 99;
    game.Click({200, 100});
    EXPECT_EQ(game.Told(), "out of field, pull field");
    EXPECT_EQ(field.text(), "99");
    EXPECT_EQ(InputField::edited(), nullptr);
}

}  // namespace
}  // namespace engine
