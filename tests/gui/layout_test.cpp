// What needs no game: tables, tweens, the focus and the entries of bubbles.

#include "engine/animation/widget_tween.h"
#include "engine/gui/painter.h"
#include "engine/gui/text/bitmap_font.h"
#include "engine/gui/text/typewriter.h"
#include "engine/render/sprite_renderer.h"
#include "gui/bubbles/bubble_widget_data.h"
#include "gui/gamepad_navigation.h"
#include "gui/label_helpers.h"
#include "gui/pixel_perfect.h"
#include "gui/tables.h"
#include "gui/widget_tweens.h"
#include "gui/widgets.h"
#include "gui/window_parts.h"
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

TEST(WidgetTweens, OneWidgetTurnsIntoAnotherAndIsLeftAsItWas) {
    TestGame game;
    Widget& small = Box(nullptr, {10, 10}, {30, 40});
    Widget& large = Box(nullptr, {50, 90});
    int ends = 0;
    AnimateTransition(small, large, 0.5f, nullptr, [&] { ++ends; });
    game.Step(10);
    EXPECT_EQ(large.size(), small.size());
    EXPECT_TRUE(large.height() > 10 && large.height() < 90) << large.height();
    game.Step(30);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(std::tuple(large.size(), PlaceOf(large), large.alpha()),
              std::tuple(glm::ivec2(50, 90), glm::vec2(30, 40), 1.0f));
    EXPECT_EQ(std::tuple(small.size(), small.active(), small.alpha()),
              std::tuple(glm::ivec2(10, 10), false, 1.0f));
}

TEST(WidgetTweens, ASlideThatIsTurnedRoundEndsWhereTheWidgetBelongs) {
    TestGame game;
    Widget& widget = Box(nullptr, {10, 10}, {30, 40});
    Hide(widget, 0.5f);
    game.Step(10);
    EXPECT_LT(PlaceOf(widget).y, 40);
    Open(widget, 0.5f);
    game.Step(60);
    EXPECT_TRUE(widget.active());
    EXPECT_EQ(PlaceOf(widget), glm::vec2(30, 40));
}

TEST(WidgetTweens, StoppedOnesCallBackOnlyWhenAsked) {
    TestGame game;
    Widget& widget = Box(nullptr, {10, 10});
    Widget& child = Box(&widget.object(), {10, 10});
    const engine::Color red(1, 0, 0);
    std::string told;
    ChangeColor(widget, red, 1, [&] { told += "parent "; });
    ChangeColor(child, red, 1, [&] { told += "child "; });
    StopTweens(widget, false, false);
    StopTweens(widget, true, true);
    game.Step(90);
    EXPECT_EQ(told, "child ");
    EXPECT_NE(widget.color(), red);

    widget.SetAlpha(0.5f);
    ChangeColor(widget, red, 0.1f, nullptr, 0, true);
    game.Step(10);
    EXPECT_EQ(widget.color(), red.WithAlpha(0.5f));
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

TEST(WindowParts, AFrameFitsWhatIsShownBelowIt) {
    TestGame game;
    Widget& frame = Box(nullptr, {1, 1});
    frame.object().AddComponent<FitToChildren>();
    Box(&frame.object(), {20, 10});
    Widget& tall = Box(&frame.object(), {4, 31});
    Widget& never_shown = Box(&frame.object(), {99, 99});
    never_shown.object().AddComponent<AlwaysActiveOrInactive>().should_be_active = false;
    game.Step();
    EXPECT_EQ(frame.size(), glm::ivec2(20, 32)) << "even, so that its edges lie on whole pixels";
    tall.object().SetActive(false);
    never_shown.object().SetActive(true);
    game.Step();
    EXPECT_EQ(frame.size(), glm::ivec2(20, 10));
}

TEST(SpriteText, EndsAtItsPlaceAndReplacesWhatStoodThere) {
    TestGame game;
    auto& text = SceneObject::Create("count").AddComponent<SpriteText>();
    text.prefab = &SceneObject::Create("sign", &text.object()).AddComponent<engine::SpriteRenderer>();
    text.padding = 10;
    text.SetText("999");
    text.SetText("58");
    std::map<float, std::string> shown;
    for (const auto* sign : text.object().GetComponentsInChildren<engine::SpriteRenderer>())
        shown[sign->object().local_position().x] += sign->sprite->name;
    EXPECT_EQ(shown, (std::map<float, std::string>{{-10, "sprfont_5"}, {0, "sprfont_8"}}));
}

TEST(Typewriter, BeginsAgainWithEachTextAndHoldsNothingBackWhenSwitchedOff) {
    TestGame game;
    auto& label = SceneObject::Create("line").AddComponent<engine::Label>();
    label.SetFont(engine::Resources::Load<engine::BitmapFont>("small"));
    label.SetText("[ff0000]first");
    auto& writer = label.object().AddComponent<engine::Typewriter>();
    writer.letters_per_second = 2;
    const auto shows_letters = [&] {
        engine::Painter painter;
        painter.Begin({}, 1);
        label.Paint(painter);
        return !painter.drawing().empty();
    };
    game.Step(25);
    EXPECT_FALSE(shows_letters());
    game.Step(10);
    EXPECT_TRUE(shows_letters()) << "marks take no time";
    label.SetText("second");
    game.Step();
    EXPECT_FALSE(shows_letters());
    writer.SetEnabled(false);
    EXPECT_TRUE(shows_letters());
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
