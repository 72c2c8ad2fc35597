// What needs no game: tables, tweens, the focus and the entries of bubbles.

#include "engine/animation/widget_tween.h"
#include "gui/bubbles/bubble_widget_data.h"
#include "gui/gamepad_navigation.h"
#include "gui/pixel_perfect.h"
#include "gui/tables.h"
#include "gui/widget_tweens.h"
#include "gui/widgets.h"
#include "support/test_game.h"

using engine::SceneObject;
using engine::Widget;
using engine::WidgetPivot;
using namespace WidgetTweenExtensions;

namespace {

Widget& Box(SceneObject* parent, glm::ivec2 size, glm::vec2 at = {0, 0}, const std::string& name = "box") {
    Widget& widget = SceneObject::Create(name, parent).AddComponent<Widget>();
    widget.SetSize(size);
    widget.object().SetLocalPosition({at, 0});
    return widget;
}

glm::vec2 PlaceOf(const Widget& widget) { return widget.object().local_position(); }

TEST(SimpleUITable, StacksItsRows) {
    using enum SimpleUITable::Alignment;
    const struct {
        SimpleUITable::Alignment alignment;
        WidgetPivot pivot;
        glm::vec2 wide, narrow;
    } cases[] = {
        {Top, WidgetPivot::Center, {0, -5}, {0, -15}},
        {TopLeft, WidgetPivot::TopLeft, {-20, 0}, {-20, -12}},
        {TopRight, WidgetPivot::Center, {0, -5}, {10, -15}},
        {Bottom, WidgetPivot::Bottom, {0, 8}, {0, 0}},
        {Center, WidgetPivot::Top, {0, 9}, {0, -3}},
        {NotSet, WidgetPivot::Right, {20, 13}, {20, 3}},
    };
    TestGame game;
    for (const auto& c : cases) {
        Widget& own = Box(nullptr, {1, 1});
        auto& table = own.object().AddComponent<SimpleUITable>();
        table.offset = 2;
        table.alignment = c.alignment;
        table.resize_widget_height = true;
        Widget& wide = Box(&own.object(), {40, 10});
        Box(&own.object(), {99, 99}).object().SetActive(false);
        Widget& narrow = Box(&own.object(), {20, 6});
        for (Widget* row : {&wide, &narrow}) row->SetPivot(c.pivot);
        table.Reposition();
        SCOPED_TRACE(engine::Join(c.alignment));
        EXPECT_EQ(PlaceOf(wide), c.wide);
        EXPECT_EQ(PlaceOf(narrow), c.narrow);
        EXPECT_EQ(own.height(), 18);
    }
}

TEST(WidgetTweens, AFadeAfterAFinishedOneLivesAndOneTakenOverNeverCallsBack) {
    TestGame game;
    Widget& widget = Box(nullptr, {10, 10});
    Fade(widget, false, true);
    game.Step(3);
    Fade(widget, true, true);
    game.Step(20);
    EXPECT_EQ(widget.alpha(), 1);
    EXPECT_FALSE(widget.object().GetComponent<engine::TweenAlpha>());

    std::string told;
    ChangeAlpha(widget, 1, 0, 0.1f, [&] { told += "first "; });
    ChangeAlpha(widget, 1, 0.5f, 0.1f, [&] { told += "second "; });
    ChangeSize(widget, {20.9f, 30.9f}, 0.2f, [&] { told += "size "; });
    Hide(widget, 0.3f, [&] { told += widget.active() ? "slid" : "too late"; });
    game.Step(30);
    EXPECT_EQ(told, "second size slid");
    EXPECT_EQ(widget.size(), glm::ivec2(20, 30));
    EXPECT_FALSE(widget.active());
    EXPECT_EQ(PlaceOf(widget), glm::vec2(0));
}

TEST(WidgetTweens, APanelSlidesInStaysAndTurnsRound) {
    TestGame game;
    auto& panel = SceneObject::Create("panel").AddComponent<AnimatedGUIPanel>();
    panel.Init(30, 0);
    panel.Show();
    game.Step(3 * 60);
    panel.Show();
    game.Step(2 * 60);
    EXPECT_EQ(panel.coord(), 0) << "shown again, it stays longer";
    game.Step(80);
    EXPECT_GT(panel.coord(), 0);
    panel.Show();
    game.Step(62);
    EXPECT_EQ(panel.coord(), 0);
    game.Step(5 * 60);
    EXPECT_FALSE(panel.active());
}

TEST(PixelPerfect, SnapsHalvesToEvenAndFitsColliders) {
    TestGame game;
    for (const auto& [from, to] : {std::pair(3, 4), {5, 4}, {-3, -4}}) {
        Widget& widget = Box(nullptr, {1, 1}, {from, 0});
        widget.object().AddComponent<PixelPerfectGUI>().DoRound();
        EXPECT_EQ(PlaceOf(widget).x, to);
    }
    Widget& widget = Box(nullptr, {100, 40});
    widget.SetPivot(WidgetPivot::TopLeft);
    auto& fit = widget.object().AddComponent<PolygonColliderAutoSize>();
    fit.offset = 2;
    fit.padding = 1;
    game.Step(2);
    EXPECT_EQ(widget.object().GetLink<engine::GuiCollider>()->points(),
              (std::vector<glm::vec2>{{100, -1}, {0, -1}, {0, -37}, {100, -37}}));
}

//  a b     x
//  c   d   y        a to d are group 0, x and y group 1
struct Focus : testing::Test {
    Focus() {
        for (const auto& [name, at] : {std::pair("a", glm::vec2(0, 0)),
                                       {"b", {30, 0}},
                                       {"c", {0, -30}},
                                       {"d", {60, -30}},
                                       {"x", {120, 0}},
                                       {"y", {120, -30}}}) {
            Box(&focus.object(), {20, 20}, at, name).object().AddComponent<GamepadNavigationItem>().group =
                name[0] >= 'x';
        }
        focus.Enable(GamepadNavigationController::OpenMethod::GetAllAndFocus);
    }
    Ref<GamepadNavigationItem> At(std::string_view name) {
        return focus.object().FindChild(name)->GetComponent<GamepadNavigationItem>();
    }
    std::string Move(std::string_view from, Direction direction) {
        focus.SetFocusedItem(At(from));
        focus.Navigate(direction);
        return focus.focused_item()->object().name();
    }

    TestGame game;
    GamepadNavigationController& focus =
        SceneObject::Create("window").AddComponent<GamepadNavigationController>();
};

TEST_F(Focus, GoesToTheNearestInLineAndPrefersItsGroup) {
    using enum Direction;
    const std::tuple<const char*, Direction, const char*> moves[] = {
        {"a", Right, "b"}, {"a", Down, "c"}, {"a", Left, "a"},  {"a", Up, "a"},   {"c", Right, "d"},
        {"b", Right, "d"}, {"b", Down, "c"}, {"d", Right, "y"}, {"x", Left, "d"}, {"y", Up, "x"},
    };
    for (const auto& [from, direction, to] : moves)
        EXPECT_EQ(Move(from, direction), to) << from << engine::Join(direction);

    focus.horizontal_settings.try_stay_in_sub_group = false;
    EXPECT_EQ(Move("b", Right), "x");
    focus.horizontal_settings.stay_in_group = true;
    EXPECT_EQ(Move("d", Right), "d");
    focus.horizontal_settings.stay_in_group = false;
    focus.restore_last_in_group = true;
    EXPECT_EQ(Move("d", Right), "x") << "where it last was in that group";

    At("a")->SetCustomDirectionItem(At("y"), Down);
    EXPECT_EQ(Move("a", Down), "y");
    At("y")->set_active(false);
    EXPECT_EQ(Move("a", Down), "c");
}

TEST_F(Focus, BearsItemsThatAreGone) {
    engine::Destroy(&At("a")->object());
    game.Step();
    EXPECT_FALSE(focus.focused_item());
    focus.SetFocusedItem(At("d"));
    engine::Destroy(&At("d")->object());
    game.Step();
    focus.Disable();
    focus.Enable(GamepadNavigationController::OpenMethod::GetAll);
    focus.RestoreFocus(0);
    EXPECT_EQ(focus.focused_item(), At("b"));
}

TEST(BubbleEntries, AreSetAndClearedByTheirIds) {
    TestGame game;
    const auto text = [](const char* words) {
        return Shared<BubbleWidgetTextData>::Make(words, UITextStyles::TextStyle::Usual);
    };
    BubbleWidgetDataContainer data;
    data.SetWGOQualityData(text("old"));
    data.SetWGOQualityData(text("quality"));
    data.SetWidgetDataWithID(nullptr, BubbleWidgetID::Work);
    data.SetWidgetDataWithID(text("first"), BubbleWidgetID::Work);
    data.SetWidgetDataWithID(Shared<BubbleWidgetProgressData>::Make([] { return 1.0f; }),
                             BubbleWidgetID::Work);
    ASSERT_EQ(data.data_list.size(), 2u);
    EXPECT_EQ(data.GetData<BubbleWidgetTextData>()->text, "quality");
    EXPECT_EQ(data.GetData<BubbleWidgetProgressData>()->widget_id, BubbleWidgetID::Work);
    EXPECT_FALSE(data.GetData<BubbleWidgetData>());
    EXPECT_FALSE(data.RemoveWGOQualityData()) << "it is not the last one";
    data.SetWidgetDataWithID(nullptr, BubbleWidgetID::Work);
    EXPECT_TRUE(data.RemoveWGOQualityData());
    EXPECT_FALSE(data.has_data());
}

}  // namespace
