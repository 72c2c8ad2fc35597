// The patterns that windows, nodes and things of the world repeat, and that must not go wrong in silence.

#include <gmock/gmock.h>

#include "engine/core/callback.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/gui/gui_collider.h"
#include "engine/gui/gui_event.h"
#include "engine/gui/gui_root.h"
#include "engine/gui/widget.h"
#include "engine/render/camera.h"
#include "support/test_game.h"

using namespace engine;
using testing::HasSubstr;

// Has a name outside of this file, as the game's functions have.
[[gnu::noinline]] int ReadBeyondTheEnd(const std::vector<int>& list) { return list.at(7) + 1; }

namespace {

struct TrapPart : Tracked {};

struct TrapWindow : Component {
    void StopListening(Event<>& event) { event.Remove(this, &TrapWindow::Ring); }
    void Ring() { ++rung; }

    int rung = 0;
    Ref<SceneObject> link;
    Ref<TrapPart> part_of_another;
    Own<TrapPart> part;
    FIELDS(TrapWindow, link)
};
TYPE(TrapWindow, Component);
METHODS(TrapWindow, Ring);

// This base comes first and takes up room, so the window part of TrapDialog starts at another
// address than the dialog itself. Code that mixes the two pointers up reaches the wrong memory.
struct Ballast {
    virtual ~Ballast() = default;
    int weight[8] = {};
};

struct TrapDialog : Ballast, TrapWindow {
    // Registers with the dialog's own this, while StopListening removes with that of the
    // TrapWindow base. The entry is found again only if both are brought to one address before
    // they are compared.
    void ListenToo(Event<>& event) { event.Add({this, &TrapDialog::Ring}); }
    FIELDS(TrapDialog)
};
TYPE(TrapDialog);

TEST(Traps, LinksStayWithinTheirFileAndTakeTheNearest) {
    OtherContent content("traps");
    TestGame game;
    game.ExpectError("there is no object \"bell\"");
    Resources::LoadTemplate("other");
    for (const auto& [name, linked] :
         {std::pair("missing", false), {"nearest", true}, {"base", false}, {"derived", true}}) {
        const SceneObject& window = *Resources::LoadTemplate(name);
        const Ref<SceneObject> link = window.GetComponent<TrapWindow>()->link;
        EXPECT_EQ(link ? link->parent() : nullptr, linked ? &window : nullptr) << name;
    }
}

TEST(Traps, ACallbackOutlivesItsOwnReplacement) {
    // Being static, answer needs no capture. Forty letters don't fit the usual buffer inside
    // std::string, so they live on the heap, and text would point to freed memory if the
    // assignment destroyed the running lambda at once.
    static Callback<> answer;
    static std::string heard;
    answer = [text = std::string(40, 'a')] {
        answer = [other = std::string(40, 'b')] {};
        heard = text;
    };
    answer();
    EXPECT_EQ(heard, std::string(40, 'a'));
    // One char owns no memory, so the danger is another: a new lambda written over the running one
    // would make 'd' heard in place of 'c'.
    answer = [letter = 'c'] {
        answer = [other = 'd'] { heard = other; };
        heard = letter;
    };
    answer();
    EXPECT_EQ(heard, "c");

    auto counting = [count = 0]() mutable { return ++count; };
    static_assert(!std::is_constructible_v<Callback<>, decltype(counting)>);
}

TEST(Traps, ADerivedClassIsItsBaseForEventsFieldsAndMethods) {
    TestGame game;
    auto& dialog = SceneObject::Create("dialog").AddComponent<TrapDialog>();
    Event<> event;
    dialog.ListenToo(event);
    dialog.StopListening(event);
    EXPECT_TRUE(event.empty());

    EXPECT_TRUE(TrapDialog::Type().FindField("link")) << "though TYPE names no base";
    auto& copy = *dialog.object().Clone(nullptr).GetComponent<TrapDialog>();
    EXPECT_TRUE(copy.CallMethod("Ring"));
    EXPECT_EQ(copy.rung, 1);
}

TEST(Traps, TwoClassesOfOneNameStopTheProgram) {
    // The safer style starts this program again, which an emulated one can't do by itself.
    if (!std::getenv("TOMBREL_EMULATOR")) GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_DEATH(RecordType::Registration("Widget", "mine.cpp", &TrapWindow::Type),
                 "widget.cpp and in mine.cpp");
}

TEST(Traps, ChildrenCanBeCopiedAndMovedWhileTheyAreWalked) {
    TestGame game;
    SceneObject& list = SceneObject::Create("list");
    SceneObject& other = SceneObject::Create("other");
    for (int i = 0; i < 4; ++i) SceneObject::Create("row", &list);
    // The walk must see the rows of its start. If it met the copies too, it would copy without
    // end; if moving shortened the list being walked, the next loop would skip rows. Four rows and
    // four copies make 8.
    for (SceneObject* row : list.children()) row->Clone(&list);
    for (SceneObject* row : list.children()) row->SetParent(&other);
    EXPECT_EQ(other.children().size(), 8u);
}

TEST(Traps, ACopyFollowsMembersOfLaterComponents) {
    TestGame game;
    SceneObject& original = SceneObject::Create("original");
    auto& first = original.AddComponent<TrapWindow>();
    // The first component points into the second, which is copied later. The new pointer can be
    // set right only once the second copy exists, and must then lead there and not to the
    // original.
    first.part_of_another = original.AddComponent<TrapWindow>().part.operator->();
    const auto copies = original.Clone(nullptr).GetComponents<TrapWindow>();
    EXPECT_EQ(copies[0]->part_of_another, copies[1]->part.operator->());
}

TEST(Traps, WidgetsOfOneDepthFollowTheOrderOfTheTree) {
    TestGame game;
    SceneObject::Create("camera").AddComponent<Camera>().orthographic_size = 0.5f;
    SceneObject& root = SceneObject::Create("interface");
    root.AddComponent<GuiRoot>();
    // Same size, same place and no depth set, so the order of the siblings alone decides. The
    // later one lies in front: b at first, then a once b has index 0.
    for (const char* name : {"a", "b"}) {
        SceneObject& object = SceneObject::Create(name, &root);
        object.AddComponent<Widget>().SetSize({20, 20});
        object.AddComponent<GuiCollider>();
    }
    const auto front = [&] {
        game.Step();
        return GuiCollider::AllAt(glm::vec2(root.position())).at(0)->object().name();
    };
    EXPECT_EQ(front(), "b");
    root.FindChild("b")->SetSiblingIndex(0);
    EXPECT_EQ(front(), "a");
}

TEST(Traps, TheLogFoldsRepeatsAndNamesWhereAnExceptionWasThrown) {
    testing::internal::CaptureStderr();
    // Calling at(7) on an empty vector throws, Guarded catches it and the loop goes on. Fifty
    // equal reports and the typo together take up four lines.
    for (int i = 0; i < 50; ++i) Guarded("lantern", [] { ReadBeyondTheEnd({}); });
    LogError("a typo");
    const std::string told = testing::internal::GetCapturedStderr();
    EXPECT_EQ(std::ranges::count(told, '\n'), 4) << told;
    EXPECT_THAT(told, HasSubstr("(10 times now)"));
    EXPECT_THAT(told, HasSubstr("thrown in ReadBeyondTheEnd"));
}

TEST(Traps, ASeedMakesARunRepeatable) {
    const auto play = [](int seed) {
        TestGame game(seed);
        game.Step(3);
        return std::pair(RandomInt(0, 1 << 30), Time::real_now());
    };
    // Each play starts a game of its own, so the time must begin anew as well. With about a
    // billion possible numbers, two seeds hardly meet by chance.
    EXPECT_EQ(play(5), play(5));
    EXPECT_NE(play(5), play(6));
}

}  // namespace
