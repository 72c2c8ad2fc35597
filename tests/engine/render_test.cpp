/*
 * Draws small scenes and reads the pixels back to see what arrived on the screen. The Render
 * fixture opens a window and sets up a camera; a test puts squares or other things before it,
 * calls Draw, and compares points of the stored picture with At and Is. The counters in
 * Graphics::figures show how much work the drawing took. The tests on the plain Camera and
 * Particles suites need no window: they set the screen size themselves or just step the game.
 */
#include <gmock/gmock.h>

#include <functional>
#include <set>

#include "engine/app/frame_rate.h"
#include "engine/app/window.h"
#include "engine/camera/camera_letterbox.h"
#include "engine/render/ambient_light.h"
#include "engine/render/batch.h"
#include "engine/render/camera.h"
#include "engine/render/graphics.h"
#include "engine/render/image_effect.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/particle_system.h"
#include "engine/render/screen.h"
#include "engine/render/sprite_renderer.h"
#include "engine/render/tile_map.h"
#include "engine/resources/resources.h"
#include "support/test_game.h"

using namespace engine;

namespace {

constexpr Color RED{1, 0, 0, 1}, GREEN{0, 1, 0, 1}, BLUE{0, 0, 1, 1}, GREY{0.5f, 0.5f, 0.5f, 1},
    BLACK{0, 0, 0, 1};

// A game with a small window. One unit of the world is one pixel, (0, 0) is in the middle.
class Render : public testing::Test {
protected:
    static constexpr int WIDTH = 64, HEIGHT = 48;

    // The game is a member and so exists before this body runs, and it is destroyed after the
    // destructor has closed the window. EXPECT is used because ASSERT can't be used in a
    // constructor.
    Render() {
        const std::string problem = Window::Open("test", {WIDTH, HEIGHT}, true);
        EXPECT_EQ(problem, "");
        camera = &SceneObject::Create("camera").AddComponent<Camera>();
        // This is half the height of the view: 24 up and 24 down make 48 units on 48 pixels.
        camera->orthographic_size = HEIGHT / 2;
        camera->background = BLACK;
        camera->is_main = true;
    }
    ~Render() override { Window::Close(); }

    // A square of this colour with sides of 8 pixels and its lower left corner on the object's place.
    static Shared<Sprite> Square(const Color& color) {
        Image image(8, 8);
        for (std::uint32_t& pixel : image.pixels) pixel = color.Packed();
        image.Premultiply();
        auto sprite = Shared<Sprite>::Make("square", Shared<Texture>::Make(std::move(image)), glm::ivec2(0),
                                           glm::ivec2(8));
        // The pivot is counted in pixels of the sprite, from its lower left corner.
        sprite->pivot = {0, 0};
        return sprite;
    }
    static SpriteRenderer& Put(const Color& color, glm::vec3 place = {0, 0, 0}) {
        SceneObject& object = SceneObject::Create("square");
        object.SetPosition(place);
        // A sprite is drawn with PIXELS_PER_UNIT pixels to a unit. This scale cancels that, so 8
        // pixels of the image become 8 units of the world.
        object.SetLocalScale(glm::vec3(Sprite::PIXELS_PER_UNIT));
        auto& renderer = object.AddComponent<SpriteRenderer>();
        renderer.sprite = Square(color);
        return renderer;
    }

    static void Draw() {
        // Reading has to follow the drawing at once: the picture is a copy and doesn't change with
        // the scene. At answers from the last one taken.
        Camera::DrawAll();
        picture = Graphics::ReadPixels();
    }
    // The colour at a point of the world, after Draw.
    static std::vector<int> At(int x, int y) {
        // The rows of the picture run downwards and the world upwards, so (4, 4) is column 36 in
        // row 19. Red is in the lowest byte. The sums use the size of the fixture's window and
        // don't hold for another.
        const std::uint32_t pixel = picture.At(WIDTH / 2 + x, HEIGHT / 2 - 1 - y);
        return {int(pixel & 255), int(pixel >> 8 & 255), int(pixel >> 16 & 255)};
    }
    // Allows 2 steps either way, as 0.5 * 255 is 127.5 and blending rounds again.
    static auto Is(int r, int g, int b) {
        const auto near = [](int value) {
            return testing::AllOf(testing::Ge(value - 2), testing::Le(value + 2));
        };
        return testing::ElementsAre(near(r), near(g), near(b));
    }

    TestGame game;
    Camera* camera;
    static inline Image picture;
};

TEST_F(Render, LayerThenOrderThenDepthDecideWhoCovers) {
    struct Case {
        const char* layer;
        int order;
        float depth;
    };
    // Each covers the one before it.
    constexpr Case CASES[] = {{"ground", 9, -2800}, {"default", -1, -500},        {"default", 0, 2300},
                              {"default", 0, 2000}, {"default", 0, -0.02f},       {"default", 0, -2800},
                              {"default", 1, 2300}, {"over everything", -5, 2300}};
    SpriteRenderer* upper = nullptr;
    for (const Case& now : CASES) {
        // The newest square is red and all before it are green, so red at the point means that the
        // newest covers them all. It turns green afterwards to make way for the next one.
        SpriteRenderer& next = Put(upper ? RED : GREEN, {0, 0, now.depth});
        next.sorting_layer = SortingLayer::Named(now.layer);
        next.sorting_order = now.order;
        // The one that was made first must not win by its age.
        if (upper) {
            Draw();
            EXPECT_THAT(At(4, 4), Is(255, 0, 0)) << now.layer << " " << now.order << " " << now.depth;
        }
        next.sprite = Square(GREEN);
        upper = &next;
    }
    // All eight squares have a texture of their own, yet the last picture needs one call, since
    // sorting doesn't break up the batch.
    EXPECT_EQ(Graphics::figures.draw_calls, 1);
}

TEST_F(Render, AGroupIsSortedAsOne) {
    Put(BLUE, {0, 0, -10});
    SceneObject& group = SceneObject::Create("group");
    // By depth alone the red square at 100 would lie behind the blue one at -10. The layer of the
    // group lifts it as long as the group is enabled; after that its own depth counts again.
    group.AddComponent<SortingGroup>().sorting_layer = SortingLayer::Named("over everything");
    SpriteRenderer& inside = Put(RED, {0, 0, 100});
    inside.object().SetParent(&group);
    Draw();
    EXPECT_THAT(At(4, 4), Is(255, 0, 0));
    group.GetComponent<SortingGroup>()->SetEnabled(false);
    Draw();
    EXPECT_THAT(At(4, 4), Is(0, 0, 255));
}

TEST_F(Render, ColoursOfASprite) {
    struct Case {
        const char* name;
        Color color;
        Color ambient;
        std::function<void(Material&)> change;
        std::vector<int> seen;
    };
    // The grey square lies over a blue one. Half transparent gives 0.5 * 128 = 64 in red, and 64 +
    // 0.5 * 255 = 191 in blue. Ambient light multiplies, so 1.5 * 0.5 gives 191, while an added
    // tint of 0.25 reaches the same 191 by a sum. Glow adds to what is below, and blue stops at
    // 255.
    const std::vector<Case> cases = {
        {"plain", {}, {}, [](Material&) {}, {128, 128, 128}},
        {"its own colour", {1, 0.5f, 0, 1}, {}, [](Material&) {}, {128, 64, 0}},
        {"half transparent over blue", {1, 1, 1, 0.5f}, {}, [](Material&) {}, {64, 64, 191}},
        {"ambient light beyond 1", {}, {1.5f, 1, 0.5f, 1}, [](Material&) {}, {191, 128, 64}},
        {"not lit", {}, {0, 0, 0, 1}, [](Material& look) { look.lit = false; }, {128, 128, 128}},
        {"black adds nothing",
         {},
         {},
         [](Material& look) { look.SetColor("_AdditionalColour", BLACK); },
         {128, 128, 128}},
        {"an added tint",
         {},
         {},
         [](Material& look) {
             look.SetColor("_AdditionalColour", {0.25f, 0, 0, 1});
         },
         {191, 128, 128}},
        {"faded by its material",
         {},
         {},
         [](Material& look) { look.SetFloat("_Multiply", 0.5f); },
         {64, 64, 191}},
        {"hidden by its material",
         {},
         {},
         [](Material& look) { look.SetFloat("_Multiply", 0); },
         {0, 0, 255}},
        {"glowing", {}, {}, [](Material& look) { look.blend = Blend::Glow; }, {128, 128, 255}},
        {"lighting up", {}, {}, [](Material& look) { look.blend = Blend::Light; }, {0, 0, 255}},
    };
    Put(BLUE, {0, 0, 10});
    SpriteRenderer& sprite = Put(GREY);
    for (const Case& now : cases) {
        // A fresh material and a new setting of every other value keep one case from leaking into
        // the next.
        sprite.material = Shared<Material>::Make();
        now.change(*sprite.material);
        sprite.color = now.color;
        AmbientLight::Set(now.ambient);
        Draw();
        EXPECT_THAT(At(4, 4), Is(now.seen[0], now.seen[1], now.seen[2])) << now.name;
    }
}

TEST_F(Render, ASpriteStandsLeansAndMirrors) {
    SpriteRenderer& sprite = Put(RED);
    Image halves(8, 8);
    for (int i = 0; i < 64; ++i) halves.pixels[i] = (i % 8 < 4 ? RED : GREEN).Packed();
    sprite.sprite =
        Shared<Sprite>::Make("halves", Shared<Texture>::Make(halves), glm::ivec2(0), glm::ivec2(8));
    // The pivot is in the middle of the foot, so red lies left of x = 0 and green right of it.
    // Mirroring about this point swaps them without moving the sprite.
    sprite.sprite->pivot = {4, 0};
    Draw();
    EXPECT_THAT(At(-1, 0), Is(255, 0, 0));
    EXPECT_THAT(At(0, 7), Is(0, 255, 0));
    EXPECT_THAT(At(0, 8), Is(0, 0, 0));
    sprite.flip_x = true;
    Draw();
    EXPECT_THAT(At(0, 0), Is(255, 0, 0));
    sprite.flip_x = false;
    // A negative scale has to give the same picture as flip_x.
    sprite.object().SetLocalScale(glm::vec3(-1, 1, 1) * Sprite::PIXELS_PER_UNIT);
    Draw();
    EXPECT_THAT(At(0, 0), Is(255, 0, 0));

    Parameters lean;
    // The shift grows with the height above the foot: none at the bottom and 8 at the top. The
    // sprite is still mirrored here, so green stands on the left and the lean goes left too.
    lean.SetFloat("_Skew", 1);
    sprite.SetProperties(lean);
    Draw();
    EXPECT_THAT(At(-4, 0), Is(0, 255, 0)) << "the foot stays";
    EXPECT_THAT(At(-5, 7), Is(255, 0, 0)) << "the top leans, and mirrored to the left";
    // The bounds have to include the lean, 8 + 8 wide; otherwise a leaning sprite would vanish at
    // the edge of the screen while its top is still in view.
    EXPECT_EQ(sprite.bounds().size(), glm::vec2(16, 8));

    for (int i = 0; i < 2; ++i) {
        // The properties handed out include the picture of the sprite. Writing them back must not
        // change or lose it, and the second round checks the state after such a write.
        EXPECT_EQ(sprite.GetProperties().GetTexture("_MainTex"), sprite.sprite->shared_texture());
        sprite.SetProperties(sprite.GetProperties());
    }
}

TEST_F(Render, ManyPicturesOfManyTexturesAllArrive) {
    // More textures than the card reads at a time, and more corners than fit into one call.
    std::vector<Shared<Texture>> textures;
    // The last texture is the one green one and is drawn on top of all the others. If the batch
    // lost what came after a full call, red would be seen.
    for (int i = 0; i < 40; ++i) textures.push_back(Square(i == 39 ? GREEN : RED)->shared_texture());
    Batch batch;
    batch.Begin(glm::mat4(1));
    // With the identity matrix these corners span the whole screen. The second coordinate of the
    // texture runs down from the top, hence 1 at the bottom.
    const Batch::Corner corners[] = {
        {{-1, -1}, {0, 1}}, {{1, -1}, {1, 1}}, {{1, 1}, {1, 0}}, {{-1, 1}, {0, 0}}};
    // The batch is used without a camera here, so the counters are cleared by hand.
    Graphics::figures = {};
    for (const Shared<Texture>& texture : textures) batch.Draw(*texture, corners);
    batch.End();
    EXPECT_EQ(Graphics::figures.draw_calls, 3);
    picture = Graphics::ReadPixels();
    EXPECT_THAT(At(0, 0), Is(0, 255, 0));

    std::vector<Batch::Corner> many;
    // 20000 quads are 80000 corners. They come in a single Draw, which the batch has to split by
    // itself without dropping a quad.
    for (int i = 0; i < 20000; ++i) many.insert(many.end(), std::begin(corners), std::end(corners));
    Graphics::figures = {};
    batch.Begin(glm::mat4(1));
    batch.Draw(*textures[0], many);
    batch.End();
    EXPECT_EQ(Graphics::figures.quads, 20000);
    EXPECT_EQ(Graphics::figures.draw_calls, 2);
}

TEST_F(Render, AClippedPartShowsOnlyInside) {
    // The function owns its texture, so the texture lives as long as the camera may call it. The
    // quad is much larger than the clip, so the edges seen are those of the clip.
    camera->drawing.Add([texture = Square(RED)->shared_texture()](Batch& batch) {
        const Batch::Corner corners[] = {{{-20, -20}, {}}, {{20, -20}, {}}, {{20, 20}, {}}, {{-20, 20}, {}}};
        batch.Clip({{-5, 3}, {10, 8}});
        batch.Draw(*texture, corners);
        // The batch goes on to be used after this function, and a clip left in place would cut
        // what follows.
        batch.ClearClip();
    });
    Draw();
    EXPECT_THAT(At(-5, 3), Is(255, 0, 0));
    EXPECT_THAT(At(9, 7), Is(255, 0, 0));
    // The clip holds its lower bounds but not its upper ones: x from -5 to 9 and y from 3 to 7 are
    // inside, 10 and 8 are not.
    for (const auto& [x, y] : {std::pair(-6, 3), {-5, 2}, {10, 7}, {9, 8}})
        EXPECT_THAT(At(x, y), Is(0, 0, 0));
}

TEST_F(Render, ATextureShowsWhatWasPaintedAfterUpload) {
    // This format keeps coverage and no colour, so the colour comes from the sprite. Before
    // anything is painted it is empty and nothing is seen.
    auto texture = Shared<Texture>::Make(8, 8, Texture::Format::Alpha);
    SpriteRenderer& sprite = Put(RED);
    sprite.sprite = Shared<Sprite>::Make("painted", texture, glm::ivec2(0), glm::ivec2(8));
    sprite.sprite->pivot = {0, 0};
    sprite.color = GREEN;
    Draw();
    EXPECT_THAT(At(2, 5), Is(0, 0, 0));
    // Row 2 counts from the top of the image, so the pixel is at 7 - 2 = 5 in the world. Half
    // coverage of green gives 128.
    texture->SetPixel(2, 2, {0, 0, 0, 0.5f});
    // A pixel outside the image is ignored. Without a check of the range it would write to foreign
    // memory.
    texture->SetPixel(-1, 99, RED);
    // The first Draw has already used the texture, so the new pixels have to be sent again.
    texture->Upload();
    Draw();
    EXPECT_THAT(At(2, 5), Is(0, 128, 0));
    EXPECT_THAT(At(3, 5), Is(0, 0, 0));
}

TEST_F(Render, GradingsStackAndEmptyOnesChangeNothing) {
    const auto table = [](auto change) {
        Image image(256, 16);
        for (int y = 0; y < 16; ++y) {
            for (int x = 0; x < 256; ++x) {
                // The table is a cube of 16 steps a side, laid out as 16 tiles in a row: red runs
                // across a tile, green goes down, and blue picks the tile. x / 16 is a whole
                // division, so x = 35 is red 3 in tile 2.
                image.At(x, y) = change(Color{x % 16 / 15.0f, y / 15.0f, x / 16 / 15.0f, 1}).Packed();
            }
        }
        return Shared<Texture>::Make(std::move(image), Texture::Filter::Smooth);
    };
    const auto swap = table([](Color c) { return Color{c.b, c.g, c.r, 1}; });
    const auto halve = table([](Color c) { return Color{c.r / 2, c.g / 2, c.b / 2, 1}; });
    Put({1, 0.6f, 0.2f, 1});
    auto& first = camera->object().AddComponent<ColorGrading>();
    auto& second = camera->object().AddComponent<ColorGrading>();
    Draw();
    EXPECT_THAT(At(4, 4), Is(255, 153, 51));
    first.table = swap;
    Draw();
    EXPECT_THAT(At(4, 4), Is(51, 153, 255));
    // The second grading has just a table to blend to. Its empty first table stands for the
    // colours as they are, so a blend of 0.5 lands midway between 51 and 26, at 38.
    second.blend_table = halve;
    second.blend = 1;
    Draw();
    EXPECT_THAT(At(4, 4), Is(26, 77, 128));
    second.blend = 0.5f;
    Draw();
    EXPECT_THAT(At(4, 4), Is(38, 115, 191));
    first.SetEnabled(false);
    second.SetEnabled(false);
    Draw();
    EXPECT_THAT(At(4, 4), Is(255, 153, 51));
}

TEST_F(Render, RainAndGrainFallOnlyWhileTheyAreOn) {
    camera->background = GREY;
    auto& rain = camera->object().AddComponent<ScreenRain>();
    auto& grain = camera->object().AddComponent<ScreenGrain>();
    rain.fade = 0;
    grain.strength = 0;
    Draw();
    EXPECT_THAT(At(3, 3), Is(128, 128, 128));
    grain.strength = 0.5f;
    Draw();
    // Grain is different from place to place. On an even background two points that differ can
    // come from nothing else.
    EXPECT_NE(At(3, 3), At(20, 20));
    grain.SetEnabled(false);
    rain.fade = 1;
    Draw();
    // 126 is the lowest value that Is would still take for 128, so the rain must darken by more
    // than rounding could.
    EXPECT_LT(At(3, 3)[0], 126) << "all is darker in the rain";
    rain.SetEnabled(false);
    Draw();
    EXPECT_THAT(At(3, 3), Is(128, 128, 128));
}

TEST_F(Render, NoEffectShowsOnTheBlackBars) {
    auto& effect = camera->object().AddComponent<MaterialEffect>();
    effect.material = Shared<Material>::Make();
    effect.material->shader = Shared<Shader>::Make("red", "void main() { color.r = 1.0; }");
    auto& bars = camera->object().AddComponent<CameraLetterbox>();
    // No step of the game comes between this and Draw, so the bars have to stand at their full
    // size at once.
    bars.TweenTo(0.25f, 0);
    Draw();
    EXPECT_THAT(At(0, 0), Is(255, 0, 0));
    // The points at 20 and -20 are within 4 of the edges. The effect turns all it touches red, so
    // black shows that the bars come after it.
    for (const int y : {-20, 20}) EXPECT_THAT(At(0, y), Is(0, 0, 0));
    bars.SetEnabled(false);
    Draw();
    EXPECT_THAT(At(0, 20), Is(255, 0, 0));
}

TEST_F(Render, AllEffectsOfACameraTakeOnePassInTheirOrder) {
    camera->background = GREY;
    // The order can be seen in the result: red rises to 0.75 and is then swapped into green,
    // giving 128, 191, 128. The other way round the 191 would be in red.
    for (const char* change : {"color.r += 0.25;", "color.rg = color.gr;"}) {
        auto& effect = camera->object().AddComponent<MaterialEffect>();
        effect.material = Shared<Material>::Make();
        effect.material->shader = Shared<Shader>::Make("step", Join("void main() { ", change, " }"));
    }
    Draw();
    EXPECT_THAT(At(3, 3), Is(128, 191, 128));
    // The effects are joined into one pass and the background needs no call of its own, so this
    // stays 1 however many are stacked.
    EXPECT_EQ(Graphics::figures.draw_calls, 1);
}

TEST_F(Render, ACoarseVeilKeepsItsPlaceAndItsOrder) {
    Put(BLUE, {4, 4, 10});
    SpriteRenderer& veil = Put(RED);
    // Three times the size makes the veil cover 0 to 24. It lies between the blue square behind
    // and the green one in front, and a coarse material must not take it out of that order.
    veil.object().SetLocalScale(glm::vec3(3 * Sprite::PIXELS_PER_UNIT));
    veil.OwnMaterial().coarse = true;
    veil.color.a = 0.5f;
    Put(GREEN, {12, 12, -10});
    Draw();
    EXPECT_THAT(At(8, 8), Is(128, 0, 128));
    EXPECT_THAT(At(14, 14), Is(0, 255, 0));
    EXPECT_THAT(At(8, -8), Is(0, 0, 0));
    veil.color.a = 0;
    Draw();
    EXPECT_THAT(At(8, 8), Is(0, 0, 255));
    // These are the blue and the green square. The veil with an alpha of 0 is left out before it
    // costs anything.
    EXPECT_EQ(Graphics::figures.quads, 2) << "what can't be seen isn't drawn";
}

TEST_F(Render, NothingIsDrawnBehindACameraThatFillsTheScreen) {
    Put(RED);
    auto& curtain = SceneObject::Create("curtain").AddComponent<Camera>();
    curtain.order = 1;
    // A mask of 0 leaves this camera with nothing to show but its background. Until it gets an
    // opaque one, the picture below stays visible.
    curtain.layers = 0;
    Draw();
    EXPECT_THAT(At(4, 4), Is(255, 0, 0));
    curtain.background = BLUE;
    Draw();
    EXPECT_THAT(At(4, 4), Is(0, 0, 255));
    // The background covers the whole screen, so the squares of the earlier camera are skipped,
    // not drawn and painted over.
    EXPECT_EQ(Graphics::figures.quads, 0);
}

TEST_F(Render, AMeshShowsWhatAnotherCameraSees) {
    auto& inner = SceneObject::Create("inner").AddComponent<Camera>();
    inner.object().SetPosition({500, 0, 0});
    inner.orthographic_size = 4;
    // The inner camera has to draw first, as the main one shows the result in the same frame.
    inner.order = -1;
    inner.background = BLACK;
    // A square canvas with a half height of 4 gives a view of 8 by 8, from x 496 to 504. The main
    // camera doesn't see that far, so red can reach it through the mesh alone.
    inner.target = Texture::Canvas(8, 8);
    Put(RED, {496, 0, 0});  // fills the upper half of its view
    auto& mesh = SceneObject::Create("screen").AddComponent<MeshRenderer>();
    mesh.size = {16, 16};
    mesh.OwnMaterial().SetTexture("_MainTex", inner.target);
    Draw();
    EXPECT_THAT(At(0, 5), Is(255, 0, 0));
    // Red above and black below also shows that the canvas doesn't arrive upside down.
    EXPECT_THAT(At(0, -5), Is(0, 0, 0));
}

TEST_F(Render, OnASmallPictureNoColoursMixAndTheLastToFillItIsSeen) {
    camera->target = Texture::Canvas(WIDTH, HEIGHT);
    Image stripes(8, 8);
    for (int i = 0; i < 64; ++i) stripes.pixels[i] = (i % 2 ? RED : BLUE).Packed();
    auto texture = Shared<Texture>::Make(std::move(stripes), Texture::Filter::Smooth);
    // Half a pixel off the grid, a smooth texture would mix neighbouring stripes into purple.
    // Looking for the exact set of colours finds even a single mixed pixel.
    Put(RED, {0.5f, 0.5f, 0}).sprite = Shared<Sprite>::Make("stripes", texture, glm::ivec2(0), glm::ivec2(8));
    const auto colors = [&] {
        Draw();
        // The picture has to come from the canvas, so it is made the target before reading.
        Graphics::SetTarget(camera->target.get());
        const Image seen = Graphics::ReadPixels();
        return std::set(seen.pixels.begin(), seen.pixels.end());
    };
    EXPECT_EQ(colors(), std::set({BLACK.Packed(), RED.Packed(), BLUE.Packed()}));

    auto& later = SceneObject::Create("later").AddComponent<Camera>();
    later.order = 1;
    later.layers = 0;
    later.background = GREEN;
    later.target = camera->target;
    // Skipping covered cameras has to work for a shared canvas as it does for the screen.
    EXPECT_EQ(colors(), std::set({GREEN.Packed()}));
    EXPECT_EQ(Graphics::figures.quads, 0);
}

TEST_F(Render, AShaderWithAFaultSaysSoOnceAndDrawsNothing) {
    // Announces the error beforehand, since this test causes it on purpose.
    game.ExpectError("shader faulty");
    SpriteRenderer& sprite = Put(RED);
    sprite.OwnMaterial().shader = Shared<Shader>::Make("faulty", "void main() { color = nothing; }");
    Draw();
    const std::size_t lines = game.log().size();
    Draw();
    // A faulty shader is remembered as such. If each frame tried it again, the log would grow by
    // the same message with every picture.
    EXPECT_EQ(game.log().size(), lines);
    EXPECT_THAT(At(4, 4), Is(0, 0, 0));
}

TEST_F(Render, AllShadersOfTheGameWork) {
    for (const ContentFile& file : Resources::Files("shaders")) {
        // Shaders are translated on the graphics card, which is why this needs the window of the
        // fixture.
        EXPECT_TRUE(Resources::Load<Shader>(file.name)->Use()) << file.path;
    }
}

TEST_F(Render, PicturesSurviveAnotherWindow) {
    Put(RED);
    Draw();
    // Textures and shaders on the card go with their window. They have to be made anew from what
    // the game still holds, without the scene being touched.
    Window::Close();
    ASSERT_EQ(Window::Open("another", {WIDTH, HEIGHT}, true), "");
    Draw();
    EXPECT_THAT(At(4, 4), Is(255, 0, 0));
}

TEST_F(Render, TheWindowTakesAnotherSize) {
    std::vector<int> heard;
    Screen::resized().Add([&heard](int width, int height) { heard = {width, height}; });
    Window::SetMode(Window::Mode::Window, {100, 50});
    game.Step();
    // The step is taken before listeners are asked, so the change of size may reach them with the
    // next frame.
    EXPECT_THAT(heard, testing::ElementsAre(100, 50));
    Draw();
    EXPECT_EQ(picture.width, 100);
    EXPECT_EQ(picture.height, 50);
}

// ---- What needs no window ----

class Watcher : public Component, public SightListener {
public:
    // Grows by + or - with each change, so a call that comes twice shows as well.
    std::string seen;
    void OnBecameVisible() override { seen += "+"; }
    void OnBecameInvisible() override { seen += "-"; }
    FIELDS(Watcher, seen)
};
TYPE(Watcher, Component);

TEST(Camera, PointsGoToTheScreenAndBack) {
    TestGame game;
    Screen::Resize(1280, 720);
    auto& camera = SceneObject::Create("camera").AddComponent<Camera>();
    camera.object().SetPosition({1000, -500, -10});
    camera.is_main = true;
    EXPECT_EQ(Camera::main(), &camera);
    // The view is 1280 by 720 units here, one to a pixel, so the camera's own place falls on (640,
    // 360). The third number is the distance from the camera: 30 - -10 = 40. ScreenToWorld needs
    // it to find the way back.
    EXPECT_EQ(camera.WorldToScreen({1000, -500, 30}), glm::vec3(640, 360, 40));
    EXPECT_EQ(camera.WorldToScreen({360, -860, 0}), glm::vec3(0, 0, 10));
    EXPECT_EQ(camera.ScreenToWorld({1280, 720, 40}), glm::vec3(1640, -140, 30));

    std::vector<int> heard;
    Screen::resized().Add([&heard](int width, int height) { heard = {width, height}; });
    Screen::Resize(1000, 500);
    EXPECT_THAT(heard, testing::ElementsAre(1000, 500));
    // The height of the view stays at 720 when the screen changes, and the width follows its
    // proportions: 720 * 1000 / 500 = 1440.
    EXPECT_EQ(camera.view().size(), glm::vec2(1440, 720));
    camera.object().SetActive(false);
    EXPECT_EQ(Camera::main(), nullptr);
}

TEST(Camera, ComponentsHearWhenTheyComeIntoSight) {
    TestGame game;
    auto& camera = SceneObject::Create("camera").AddComponent<Camera>();
    SceneObject& object = SceneObject::Create("lamp");
    auto& sprite = object.AddComponent<SpriteRenderer>();
    auto& watcher = object.AddComponent<Watcher>();
    sprite.sprite = Resources::Load<Sprite>("LAMP_on");
    ASSERT_TRUE(sprite.sprite);
    game.Step();
    EXPECT_TRUE(sprite.visible());
    object.SetPosition({5000, 0, 0});
    // The second step adds nothing: a component hears of a change, not of each frame it spends out
    // of sight.
    game.Step(2);
    camera.object().SetPosition({5000, 0, 0});
    game.Step();
    object.SetLayer(3);
    // The object hasn't moved, but its layer is now masked out, and that counts as going out of
    // sight.
    camera.layers = ~(1 << 3);
    game.Step();
    EXPECT_EQ(watcher.seen, "+-+-");
}

TEST(Particles, AreBornUpToTheirNumberAndDie) {
    TestGame game;
    auto& particles = SceneObject::Create("leaves").AddComponent<ParticleSystem>();
    particles.sprites = {Resources::Load<Sprite>("leaf_0")};
    // At a rate of 100 and a life of 0.5 s about 50 would be alive at once, so it is this limit
    // that holds the number at 20.
    particles.max_particles = 20;
    particles.emission_rate = 100;
    particles.start_lifetime = 0.5f;
    particles.velocity_x = Range(10);
    game.Step(12);
    EXPECT_NEAR(particles.count(), 18, 2);
    game.Step(12);
    EXPECT_EQ(particles.count(), 20);
    EXPECT_GT(particles.bounds().max.x, 3);
    particles.emission_rate = 0;
    // With no new ones, the count must fall to 0 once the last has lived its half second.
    game.Step(40);
    EXPECT_EQ(particles.count(), 0);
}

TEST_F(Render, TilesThatLieOnEachOtherAreDrawnAsOne) {
    Resources::SetRoot(FIXTURES "content");
    SceneObject& object = SceneObject::Create("map");
    object.SetLocalScale(glm::vec3(8));
    auto& map = object.AddComponent<TileMap>();
    map.file = "piled";
    // Called by hand, because the map is built in code and not read from a scene. It reads the
    // file and makes the renderers, so the root has to point to the fixtures until it is done.
    map.OnAfterDeserialize();
    Resources::SetRoot({});
    EXPECT_EQ(object.GetComponentsInChildren<TileRenderer>().size(), 1);
    Draw();
    const auto red = Is(255, 0, 0), blue = Is(0, 0, 255);
    EXPECT_THAT(At(2, -4), red);
    EXPECT_THAT(At(10, -4), red);
    // With a scale of 8 the second tile covers x 8 to 16, red on its left half and blue on its
    // right. The third is its mirror image: blue at 18 and red at 22.
    EXPECT_THAT(At(14, -4), blue);
    EXPECT_THAT(At(18, -4), blue) << "mirrored";
    EXPECT_THAT(At(22, -4), red);
}

TEST_F(Render, TheFrameRateShowsWhenAskedForAndFollowsTheFrames) {
    const auto corner_at = [&](int rate) {
        // 2.5 seconds at the given rate, such as 50 frames of 1/20 s, give the number time to
        // settle and forget the rate before.
        game.Step(rate * 5 / 2, 1.0f / rate);
        Camera::DrawAll();
        FrameRate::Draw();
        return Graphics::ReadPixels().pixels;
    };
    const auto empty = corner_at(20);
    EXPECT_THAT(empty, testing::Each(empty[0]));
    FrameRate::Toggle();
    const auto slow = corner_at(20);
    EXPECT_NE(slow, empty);
    EXPECT_NE(corner_at(50), slow);
    // Back at 20 the whole picture must match the earlier one pixel for pixel, so nothing of the
    // faster stretch may linger.
    EXPECT_EQ(corner_at(20), slow);
    // The switch is shared by the whole program, so it is put back and the last picture has to be
    // empty again.
    FrameRate::Toggle();
    EXPECT_EQ(corner_at(20), empty);
}

}  // namespace
