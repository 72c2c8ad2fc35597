/*
 * Checks how files become objects, from single tables up to scenes and maps, and how their
 * mistakes are reported. The small types below declare their fields with macros, which lets files
 * name them and the loader fill them in. Most tests use a fixture that points the resources at a
 * world made for testing and then starts a game; the others build a folder of their own or use the
 * game's content. An expected error is announced with ExpectError before the load that causes it.
 * The common rule is that a mistake costs its own line in the log while the content around it
 * stays usable.
 */
#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/core/curve.h"
#include "engine/physics/collider.h"
#include "engine/render/sprite_renderer.h"
#include "engine/render/tile_map.h"
#include "engine/resources/resources.h"
#include "support/save_folder.h"
#include "support/test_game.h"

using namespace engine;
using testing::ElementsAre;

namespace {

enum class TestKind { Solid, Fragile };
// Files give the kind by one of these names; another word is reported at its field.
ENUM(TestKind, Solid, Fragile);

// A plain value with fields but no Asset: it may stand in a table's list, while a file that names
// it as its own type is refused.
struct TestPart {
    std::string name;
    FIELDS(TestPart, name)
};
TYPE(TestPart);

// Has a field for each sort of value a table is tested with. A key in a file is matched against
// the names in FIELDS, so a misspelt "cuont" is reported and not silently dropped.
struct TestGoods : Asset {
    std::int32_t count = 1;
    glm::vec2 size{0};
    Color color;
    Shared<Sprite> picture;
    TestKind kind = TestKind::Solid;
    std::vector<TestPart> parts;
    Range weight, price;
    Curve wear;
    Gradient paint;
    FIELDS(TestGoods, count, size, color, picture, kind, parts, weight, price, wear, paint)
};
TYPE(TestGoods, Asset);

// Carries no data and serves as something that links to a component can lead to.
struct TestKnob : Component {
    FIELDS(TestKnob)
};
TYPE(TestKnob, Component);

// Covers the kinds of links: to an object, to a component, and a list of them. Files write them as
// names of objects, and the loader looks these up.
struct TestDoor : Component {
    std::string key;
    Ref<SceneObject> handle;
    Ref<TestKnob> bell;
    std::vector<Ref<TestKnob>> knobs;
    FIELDS(TestDoor, key, handle, bell, knobs)
};
TYPE(TestDoor, Component);

// Throws after its fields are read, to show that an exception from a component becomes a line in
// the log with its place in the scene.
struct TestTrap : Component {
    void OnAfterDeserialize() { throw std::runtime_error("snap"); }
    FIELDS(TestTrap)
};
TYPE(TestTrap, Component);

// A game whose content is a small world of its own, with good files and broken ones.
class Content : public testing::Test {
protected:
    struct Root {
        explicit Root(const std::filesystem::path& folder) { Resources::SetRoot(folder); }
        ~Root() { Resources::SetRoot({}); }
    };

    // Steps the game until the scene is there, with a limit so that a load that hangs fails the
    // test instead of blocking it. Returns the first root; at() throws if there is none.
    SceneObject& LoadScene(const std::string& name) {
        const auto load = Scenes::Load(name);
        for (int i = 0; i < 100 && !load->done; ++i) game.Step();
        EXPECT_TRUE(load->done);
        return *Scenes::Find(name)->roots().at(0);
    }

    // Must stay before game: the root is then set before the game starts and reset only after the
    // game is gone.
    Root root{FIXTURES "content"};
    TestGame game;
};

TEST_F(Content, ATableIsReadByTheNamesOfItsFields) {
    // The fixture folder holds two broken pictures, and they are reported although the crate does
    // not ask for them by name.
    game.ExpectError("sprites/cut.png is no picture");
    game.ExpectError("sprites/text.png is no picture");
    const auto crate = Resources::Load<TestGoods>("crate");
    ASSERT_TRUE(crate);
    EXPECT_EQ(crate->name, "crate");
    EXPECT_EQ(crate->count, 3);
    EXPECT_EQ(crate->size, glm::vec2(2, 1.5f));
    EXPECT_EQ(crate->color, Color::Hex(0xff0000, 128 / 255.0f));
    EXPECT_EQ(crate->kind, TestKind::Fragile);
    EXPECT_EQ(crate->parts.at(1).name, "box");
    // This range has equal ends, so the pick is certain; the price below may fall anywhere from 3
    // to 4.
    EXPECT_EQ(crate->weight.Pick(), 2.5f);
    EXPECT_THAT(crate->price.Pick(), testing::AllOf(testing::Ge(3), testing::Le(4)));
    // Before the first key and after the last the curve holds its end values, 1 and 3. Between
    // them it is linear here: at 0.5 it gives 2.
    for (const auto& [time, value] :
         {std::pair(-1.0f, 1.0f), {0, 1}, {0.5f, 2}, {1, 3}, {1.5f, 3}, {2, 3}, {9, 3}}) {
        EXPECT_FLOAT_EQ(crate->wear.Evaluate(time), value) << time;
    }
    EXPECT_EQ(crate->paint.Evaluate(0.5f), Color(0.5f, 0, 0.5f, 1));
    // Without keys there is nothing to interpolate, so both must answer with a default instead of
    // reading past an empty list.
    EXPECT_EQ(Curve().Evaluate(1), 0);
    EXPECT_EQ(Gradient().Evaluate(1), Color());
    EXPECT_EQ(crate->picture->size(), glm::ivec2(8, 6));
    // The pivot is in pixels and not a fraction: 4 is the middle of a width of 8.
    EXPECT_EQ(crate->picture->pivot, glm::vec2(4, 0));

    EXPECT_EQ(Resources::Load("crate"), crate) << "the same object, whoever asks";
    EXPECT_FALSE(Resources::Load<Sprite>("crate")) << "of another class";
    EXPECT_FALSE(Resources::Load<TestGoods>("nothing")) << "and no line in the log";
    const auto load = Resources::LoadInBackground("crate");
    // Even an asset that is already loaded arrives with the next frame, so callers can rely on one
    // order of events.
    EXPECT_FALSE(load->done);
    game.Step();
    EXPECT_TRUE(load->done);
    EXPECT_EQ(load->asset, crate);
}

TEST_F(Content, BrokenFilesNameThemselvesAndDoNoHarm) {
    // Each entry of errors is a part of one expected line. Usable tells whether an object comes
    // out in spite of them.
    struct Case {
        const char* path;
        std::vector<const char*> errors;
        bool usable;
    };
    // The last three paths try to leave the folder in different ways: by starting with "..", as an
    // absolute path, and with ".." after a folder that looks ordinary.
    const std::vector<Case> cases = {
        {"cut", {"content/data/cut.json: line 4"}, false},
        {"mistakes",
         {"content/data/mistakes.json: a TestGoods has no \"cuont\"", "at count: a number",
          "at kind: there is no", "at picture: there is no \"squirrel\"", "at parts/1/name: a text"},
         true},
        {"no_class", {"content/data/no_class.json at type: there is no class \"TestGods\""}, false},
        {"no_asset", {"content/data/no_asset.json at type: a TestPart can't"}, false},
        {"no_type", {"content/data/no_type.json: \"type\""}, false},
        {"deep", {"content/data/deep.json: nested too deeply"}, false},
        {"broken", {"content/textures/broken.png is no picture"}, false},
        {"../content/data/crate", {"leads out of the content folder"}, false},
        {"/etc/passwd", {"leads out of the content folder"}, false},
        {"data/../../x", {"leads out of the content folder"}, false},
    };
    game.ExpectError("sprites/cut.png is no picture");
    game.ExpectError("sprites/text.png is no picture");
    // Brings out the two lines about pictures before the counting starts; otherwise they could
    // fall into one of the cases and spoil its number.
    Resources::Load<Sprite>("square");
    for (const Case& now : cases) {
        for (const char* error : now.errors) game.ExpectError(error);
        const std::size_t before = game.log().size();
        // Other folders hold a file of this name too, a scene and a map among them, so the class
        // tells which one is meant.
        if (std::string_view(now.path) == "broken") {
            EXPECT_FALSE(Resources::Load<Texture>(now.path));
        } else {
            EXPECT_EQ(static_cast<bool>(Resources::Load(now.path)), now.usable) << now.path;
        }
        // Comparing the exact number catches a mistake that is reported twice as well as one that
        // is swallowed.
        EXPECT_EQ(game.log().size(), before + now.errors.size()) << now.path << ": one line for each mistake";
    }
    game.ExpectError("content/data/number.json: a TestGoods is expected");
    EXPECT_TRUE(Resources::Load<TestGoods>("number"));
    // The asset with the mistakes is kept, so asking again adds no lines to the log.
    EXPECT_EQ(Resources::Load<TestGoods>("mistakes")->size, glm::vec2(9)) << "what follows a mistake is read";
}

TEST_F(Content, AMaterialTakesValuesForItsShader) {
    game.ExpectError("is no picture");
    game.ExpectError("content/materials/odd.json: a Material has no \"glow\"");
    // The unknown "glow" costs only itself. Blend and shader are fields of the material, while the
    // values read below by name are meant for the shader.
    const auto look = Resources::Load<Material>("odd");
    EXPECT_EQ(look->blend, Blend::Glow);
    EXPECT_EQ(look->shader->name, "plain");
    EXPECT_EQ(look->GetFloat("_Multiply"), 0.5f);
    EXPECT_EQ(look->GetColor("_Tint"), Color::Hex(0x00ff00));
}

TEST_F(Content, ATemplateComesWithItsChildrenAndLinks) {
    game.ExpectError("is no picture");
    SceneObject* lamp = Resources::LoadTemplate("lamp");
    ASSERT_TRUE(lamp);
    EXPECT_EQ(lamp->layer(), 5);
    auto* door = Resources::LoadComponent<TestDoor>("lamp");
    EXPECT_EQ(door->handle, lamp->FindChild("handle")) << "the child named like the field";
    EXPECT_EQ(door->bell, lamp->FindChild("bell")->GetComponent<TestKnob>());
    // Even a search that includes inactive objects must not find a template, or game code would
    // act on the pattern instead of its copies.
    EXPECT_EQ(Scenes::FindComponent<TestDoor>(Among::All), nullptr) << "templates lie in no scene";

    SceneObject& copy = lamp->Clone(nullptr);
    EXPECT_TRUE(copy.active());
    // Links inside a template have to move along with the copy. If they were kept as they are,
    // each clone would work on the template's own handle.
    EXPECT_EQ(copy.GetComponent<TestDoor>()->handle, copy.FindChild("handle"));
}

TEST_F(Content, ATemplateCantContainItself) {
    // Seen from inside itself the template counts as missing, which ends the nesting after one
    // line. The outer one still loads.
    game.ExpectError("content/templates/number.json at children/inside: there is no template \"number\"");
    EXPECT_TRUE(Resources::LoadTemplate("number")) << "though there is a table of the same name";
}

TEST_F(Content, ABrokenTemplateKeepsWhatIsFine) {
    for (const char* error :
         {"there is no component \"TestDor\"", "there is no component \"color\"",
          "a Component is only the base of others", "at children/plate/layer: layers go",
          "at children/plate/at", "at children/copy: there is no template \"missing\"",
          "at children/list: an object is expected", "at TestDoor/bell: there is no object \"belfry\"",
          "at TestDoor/knobs/1: there is no object \"nowhere\""}) {
        game.ExpectError(error);
    }
    auto* door = Resources::LoadComponent<TestDoor>("broken");
    ASSERT_TRUE(door);
    // The plate had mistakes in two of its own fields and still exists, so links to it work.
    EXPECT_EQ(door->handle->name(), "plate");
    EXPECT_TRUE(door->knobs.at(0));
    // A link that fails leaves an empty entry instead of shortening the list, so the other entries
    // keep their places.
    EXPECT_FALSE(door->knobs.at(1));
    EXPECT_FALSE(door->bell);
}

TEST_F(Content, ASceneListsOnlyWhatDiffersFromItsTemplates) {
    game.ExpectError("is no picture");
    SceneObject& first = LoadScene("yard");
    EXPECT_EQ(first.position(), glm::vec3(10, 20, 0));
    EXPECT_EQ(first.GetComponent<TestDoor>()->key, "gold");
    // What the scene says about the door goes into the component from the template; a second one
    // would mean it had been added instead.
    EXPECT_EQ(first.GetComponents<TestDoor>().size(), 1);
    EXPECT_EQ(first.FindChild("handle")->position(), glm::vec3(20, 30, 0));
    EXPECT_EQ(first.children().size(), 3);
    const auto& roots = first.scene()->roots();
    EXPECT_FALSE(roots.at(1)->active());
    EXPECT_EQ(roots.at(1)->GetComponent<TestDoor>()->key, "iron");
    const auto* watch = roots.at(2)->GetComponent<TestDoor>();
    // Links in a scene may cross from one root to another: this one leads below the second root,
    // the next below the first. They can be looked up only when those objects exist.
    EXPECT_EQ(watch->handle, roots.at(1)->FindChild("bell"));
    EXPECT_EQ(watch->knobs.at(0), first.FindChild("handle")->GetComponent<TestKnob>());
}

TEST_F(Content, AMapPlacesItsThings) {
    game.ExpectError("is no picture");
    SceneObject& map = *LoadScene("yard").scene()->roots().at(3);
    const auto* tiles = map.GetComponentInChildren<TileRenderer>();
    // A map extends to the right and down from its origin, so its y values are negative: here it
    // is 32 wide and 64 high.
    EXPECT_EQ(tiles->bounds().min, glm::vec2(0, -64));
    EXPECT_EQ(tiles->bounds().max, glm::vec2(32, 0)) << "a tile that the set lacks is left out";
    SceneObject* picture = map.FindChild("picture");
    EXPECT_EQ(picture->GetComponent<SpriteRenderer>()->sprite->name, "square");
    EXPECT_EQ(glm::vec2(picture->position()), glm::vec2(16, -64));
    SceneObject* lamp = map.FindChild("lamp");
    EXPECT_EQ(lamp->GetComponent<TestDoor>()->key, "silver");
    EXPECT_LT(lamp->scale().x, 0) << "mirrored in the editor";
    // A greater z is farther from the viewer.
    EXPECT_GT(lamp->position().z, picture->position().z) << "it stands farther back";
}

TEST_F(Content, AMapKeepsGroupsAndShapesAndNamesWhatItIgnores) {
    // The numbers in a path count from 0, so this is the fifth object of the first layer inside
    // the first group.
    game.ExpectError("layers/0/layers/0/objects/4: the game ignores a text");
    game.ExpectError("layers/2: the game ignores a layer of the type \"imagelayer\"");
    auto& map = SceneObject::Create("map").AddComponent<TileMap>();
    map.file = "shapes";
    // Called by hand because the component was made in code; for one read from a file the loader
    // does this once the fields are filled in.
    map.OnAfterDeserialize();
    // Corners as left, bottom, right and top. The turned shape is 1 wide and 2 high where the box
    // is 2 by 1, so its rotation must be part of the bounds.
    const std::pair<const char*, glm::vec4> shapes[] = {{"box", {1, -3, 3, -2}},
                                                        {"turned", {0, -4, 1, -2}},
                                                        {"ellipse", {1, -4, 5, -2}},
                                                        {"polygon", {2, -3, 5, -2}}};
    for (const auto& [name, corners] : shapes) {
        const Rect bounds = map.object().FindChild(name)->GetComponent<Collider>()->bounds();
        // Compares with a tolerance, since turning a shape leaves rounding errors.
        EXPECT_LT(glm::distance(glm::vec4(bounds.min, bounds.max), corners), 0.001f) << name;
    }
    // What is hidden in the editor is still created, only inactive, so that the game can find it
    // and switch it on.
    EXPECT_FALSE(map.object().FindChild("unseen")->active());
}

TEST(Maps, ALargeOneLoadsOverSeveralFrames) {
    // The process number keeps test runs that happen at the same time out of each other's folder.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / Join("tombrel_map_", getpid());
    for (const char* part : {"maps", "scenes"}) std::filesystem::create_directories(folder / part);
    // One object here and 999 from the loop make the 1000 children counted below.
    std::string things = "{}";
    for (int i = 1; i < 1000; ++i) things += ", {}";
    // The stream is a temporary, so the file is closed and complete at the end of the statement,
    // before anything loads it.
    std::ofstream(folder / "maps/large.tmj")
        << R"({"layers": [{"type": "objectgroup", "name": "all", "objects": [)" << things << "]}]}";
    std::ofstream(folder / "scenes/large.json") << R"({"map": {"TileMap": {"file": "large"}}})";
    Resources::SetRoot(folder);
    TestGame game;
    const auto load = Scenes::Load("large");
    std::vector<float> progress;
    // Notes the progress before each step. The limit of 100 ends the loop if the load never
    // finishes.
    for (; !load->done && progress.size() < 100; game.Step()) progress.push_back(load->progress);
    EXPECT_GT(progress.size(), 3u);
    // Looks for a neighbour that is not greater than the one before it; finding none means the
    // progress rose with each frame.
    EXPECT_EQ(std::ranges::adjacent_find(progress, std::greater_equal()), progress.end())
        << "the bar stood still";
    EXPECT_EQ(Scenes::FindObject("all")->children().size(), 1000u);
    Resources::SetRoot({});
    std::filesystem::remove_all(folder);
}

TEST_F(Content, ABrokenSceneOrMapLeavesTheGameRunning) {
    for (const char* error :
         {"content/scenes/broken.json at 1: an object is expected", "scenes/broken.json at 2: snap",
          "There is no scene nowhere", "content/maps/broken.tmj at layers/0: ",
          "content/maps/broken.tmj at layers/1/objects/0: type must be number",
          "there is no map content/maps/none.tmj"}) {
        game.ExpectError(error);
    }
    EXPECT_EQ(LoadScene("broken").scene()->roots().size(), 3);
    const auto load = Scenes::Load("nowhere");
    game.Step();
    // A load that fails must be done as well, or whoever waits for it would wait forever.
    EXPECT_TRUE(load->done);
    for (const char* file : {"broken", "none"}) {
        auto& map = SceneObject::Create("map").AddComponent<TileMap>();
        map.file = file;
        map.OnAfterDeserialize();
    }
    EXPECT_TRUE(Scenes::FindObject("fine")) << "what follows a mistake is placed";
}

TEST(Pictures, AChangeShowsAtTheNextStart) {
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("tombrel_pictures_" + std::to_string(getpid()));
    // Removes what an earlier run with the same process number may have left, above all its packed
    // pictures.
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder / "sprites");
    // Different pictures go under the same name, so only the content of the file tells that
    // something has changed.
    const auto use = [&](const char* picture) {
        std::filesystem::copy_file(std::string(FIXTURES "content/sprites/") + picture,
                                   folder / "sprites/picture.png",
                                   std::filesystem::copy_options::overwrite_existing);
    };
    // Each call is one start of the game: it sets the root again, starts a new game and ends it on
    // return. The size is copied out before that.
    const auto size_at_start = [&] {
        Resources::SetRoot(folder);
        TestGame game;
        return Resources::Load<Sprite>("picture")->size();
    };
    use("square.png");
    EXPECT_EQ(size_at_start(), glm::ivec2(8, 6));
    use("wide.png");
    EXPECT_EQ(size_at_start(), glm::ivec2(30, 4));
    EXPECT_EQ(size_at_start(), glm::ivec2(30, 4)) << "from what was packed";
    // Cuts the pack to 60 bytes. The next start has to notice this and get the picture from its
    // file again.
    std::filesystem::resize_file(folder / ".cache/pictures", 60);
    EXPECT_EQ(size_at_start(), glm::ivec2(30, 4)) << "with a damaged pack";
    Resources::SetRoot({});
    std::filesystem::remove_all(folder);
}

// Whatever the game's own files have wrong fails here, as a line in the log.
TEST(OwnContent, HasNoMistakes) {
    TestGame game;
    const SaveFolder settings;
    Scenes::Load("preloader");  // which brings all others
    // Two waits are needed: first until the preloader appears, then until it is gone. With the
    // second alone the test would go on before anything had begun to load.
    for (int i = 0; i < 1000 && Scenes::FindObject("Preloader") == nullptr; ++i) game.Step();
    for (int i = 0; i < 1000 && Scenes::FindObject("Preloader") != nullptr; ++i) game.Step();
    // Each scene in the folder has to be loaded by now, so one that the preloader does not bring
    // fails here.
    for (const ContentFile& file : Resources::Files("scenes"))
        EXPECT_TRUE(Scenes::Find(file.name)) << file.path;
    for (const char* folder : {"templates", "data", "materials", "maps", "animators", "graphs", "trees"}) {
        for (const ContentFile& file : Resources::Files(folder)) {
            // Drops the folder and its slash, because Load takes a name within the folder and
            // without the extension: "data/a/b.json" becomes "a/b".
            const std::filesystem::path path(file.path.substr(std::string_view(folder).size() + 1));
            if (path.extension() == ".json") {
                EXPECT_TRUE(Resources::Load((path.parent_path() / path.stem()).string())) << file.path;
            }
        }
    }
    // Lets the loaded scenes run for another 60 steps, so that mistakes which show only in use
    // reach the log too.
    game.Step(60);
}

}  // namespace
