/*
 * Checks the order in which a scene calls its components, and that a new game carries nothing over
 * from the one before. A component writes down each call it gets, and a test compares the whole
 * list, so a call too many fails just like one that is missing.
 */
#include "engine/scene/scene.h"

#include <gmock/gmock.h>

#include "engine/core/time.h"
#include "engine/scene/routine.h"
#include "test_game.h"

using namespace engine;
using testing::ElementsAre;

namespace {

// Writes down each call that it gets.
class Diary : public Component {
public:
    void Awake() override { Note("awake"); }
    void OnEnable() override { Note("enable"); }
    void Start() override { Note("start"); }
    void Update() override { Note("update"); }
    void LateUpdate() override { Note("late"); }
    void OnDisable() override { Note("disable"); }
    void OnDestroy() override { Note("destroy"); }

    std::vector<std::string> calls;
    Ref<Diary> book;  // notes go there when set

    void Note(std::string call) { (book ? book.get() : this)->calls.push_back(object().name() + " " + call); }

    FIELDS(Diary, calls)
};
TYPE(Diary, Component);

}  // namespace

TEST(Scene, CallsComeInOrder) {
    TestGame game;
    auto& book = SceneObject::Create("book").AddComponent<Diary>();
    game.Step();
    book.calls.clear();
    // A book that is still enabled would mix its own updates into the list. Turning it off is
    // noted as well, hence the second clear.
    book.SetEnabled(false);
    book.calls.clear();

    SceneObject& object = SceneObject::Create("a");
    // Inactive before the diary is added, so that awake waits until the book is set.
    object.SetActive(false);
    auto& diary = object.AddComponent<Diary>();
    diary.book = &book;
    game.Step();
    EXPECT_THAT(book.calls, ElementsAre());
    object.SetActive(true);
    EXPECT_THAT(book.calls, ElementsAre("a awake", "a enable"));
    game.Step(2);
    EXPECT_THAT(book.calls,
                ElementsAre("a awake", "a enable", "a start", "a update", "a late", "a update", "a late"));
    book.calls.clear();
    Destroy(&object);
    // Destroying waits for the step: the object lives on through one more update before it is
    // disabled and gone.
    EXPECT_TRUE(Ref<SceneObject>(&object));
    game.Step();
    EXPECT_THAT(book.calls, ElementsAre("a update", "a late", "a disable", "a destroy"));
}

TEST(Scene, AGameKnowsNothingOfTheOneBefore) {
    for (int i = 0; i < 50; ++i) {
        TestGame game;
        auto& diary = SceneObject::Create("a").AddComponent<Diary>();
        game.Step();
        EXPECT_THAT(diary.calls, ElementsAre("a awake", "a enable", "a start", "a update", "a late"));
    }
}
