// Walks over content/ and fails on what a player would trip over: a name that leads nowhere, and a recipe
// that he can never make. Fields, ids, pictures and templates are checked as the game reads them, which
// `OwnContent.HasNoMistakes` does for every file.

#include <nlohmann/json.hpp>
#include <regex>
#include <set>

#include "data/definitions/game_balance.h"
#include "data/definitions/object_definition.h"
#include "engine/resources/resources.h"
#include "screens/menus/options_menu_gui.h"
#include "support/test_game.h"

namespace {

using Json = nlohmann::json;
using Names = std::set<std::string>;

// A text in a file, with the key that it stands under. A list has the key of the field that holds it.
struct Mention {
    // The order of the fields counts: Collect fills them by position as file, key, text, and Under
    // unpacks them in the same order.
    std::string file, key, text;
};

// What the program itself sends to quests, and keeps in the player.
const std::regex KEY_OF_THE_GAME(
    "game_start|quest_finished|end_of_day|wake_up|stop_waiting|inventory_change|overhead_none|teleport|tp_"
    "\\w+|"
    "player_(dead|respawn).*|dungeon_(exit|completed_\\d)");
// Names stand here without their $, because the patterns below capture only what follows it:
// $energy in a formula is looked up as energy.
const Names PARAMETERS_OF_THE_GAME{"energy",           "hp",           "money", "r", "g", "b",
                                   "prayed_this_week", "deaths_count", "_faith"};

// Items that nobody gets: the program shows them in windows, or counts with them.
const Names SIGNS{"r",
                  "g",
                  "b",
                  "v",
                  "money",
                  "fire",
                  "hand_tool",
                  "unknown",
                  "unknown_body_part",
                  "insertion_button_pseudoitem",
                  "surgeon_mistake",
                  "porter_backpack"};

// "2-4 wood 20%" is wood.
std::string ItemIn(const std::string& text) {
    // Replaces every match, so both ends go in one pass: "2-4 wood 20%" loses "2-4 " in front and
    // " 20%" behind. A bare "wood" matches neither half and comes back whole.
    static const std::regex COUNTS("^[-\\d]+ | [\\d.]+%$");
    return std::regex_replace(text, COUNTS, "");
}

// An entry is either a text with counts or a record with an id. A missing field gives an empty
// set, and an item named twice counts once.
Names ItemsIn(const Json& record, const char* field) {
    Names ids;
    for (const Json& entry : record.value(field, Json::array()))
        ids.insert(ItemIn(entry.is_string() ? entry : entry.at("id")));
    return ids;
}

// "sermon:2" becomes "sermon". Without a colon, find gives npos and substr returns the whole id.
std::string WithoutQuality(const std::string& id) { return id.substr(0, id.find(':')); }

// Among the people in the bag's window, with a portrait and a description.
bool IsListedPerson(const Json& object) {
    // A voice alone is not enough: an object without npc_in_list counts as unlisted.
    return object.contains("voice_id") && object.value("npc_in_list", false);
}

class ContentWalk : public testing::Test {
protected:
    // The fixture is built anew for each test, so each one reads the content again. The files have
    // to be in the map before the recipe tables are joined, since Table looks them up there.
    ContentWalk() {
        for (const char* folder :
             {"definitions", "graphs", "animators", "templates", "scenes", "maps", "data", "Locales"}) {
            for (const engine::ContentFile& file : engine::Resources::Files(folder)) {
                if (!file.path.ends_with(".json") && !file.path.ends_with(".tmj")) continue;
                // The last two arguments let a broken file throw, which fails the test, and let
                // comments stand in the JSON. The reference holds while more files are added,
                // because a std::map doesn't move its entries.
                const Json& json = files[file.path] = Json::parse(file.ReadText(), nullptr, true, true);
                // Texts of a language are kept for the test of languages but are no mentions:
                // their keys are ids of texts, not fields that point at something.
                if (!file.path.starts_with("Locales")) Collect(file.path, "", json);
            }
        }
        // Copies all kinds of recipes into one list, so that the tests can treat a craft, a sermon
        // and a building plan alike.
        for (const char* table : {"craft", "survey", "mix_craft", "alchemy_ingr", "sermon", "put_remove"})
            recipes.insert(recipes.end(), Table(table).begin(), Table(table).end());
    }

    // A table that wasn't read makes at() throw, so a wrong name can't pass for an empty table.
    const Json& Table(const std::string& name) const { return files.at("definitions/" + name + ".json"); }

    // All that stands under one of these keys, in the files whose paths begin so.
    Names Under(const Names& keys, std::initializer_list<const char*> places = {""}) const {
        // The default place is an empty prefix, with which every path begins, so without places
        // the whole content is searched. Repeated texts fall together in the set.
        Names found;
        for (const auto& [file, key, text] : mentions) {
            const auto lies_there = [&file = file](const char* place) { return file.starts_with(place); };
            if (keys.contains(key) && std::ranges::any_of(places, lies_there)) found.insert(text);
        }
        return found;
    }

    TestGame game;
    std::map<std::string, Json> files;
    std::vector<Mention> mentions;
    std::vector<Json> recipes;

private:
    // Goes down through one value and notes each text under the key that gives it its meaning. The
    // shapes are tried in order, the special ones before the plain record. Numbers, booleans and
    // nulls match none of them and leave no mention.
    void Collect(const std::string& file, const std::string& key, const Json& json) {
        if (json.is_string()) {
            const std::string text = json;
            // A map's property may hold a list or a record.
            if (file.starts_with("maps") && text.find_first_of("[{") == 0)
                return Collect(file, key, Json::parse(text));
            // Empty texts are noted too, so whoever checks names has to let an empty one pass
            // where it means "none".
            mentions.push_back({file, key, text});
        } else if (json.is_array()) {
            for (const Json& entry : json) Collect(file, key, entry);
        } else if (json.contains("call") && json.contains("with")) {
            // The call becomes the key: {"call": "PlaySound", "with": "a,b"} is noted as "a,b"
            // under PlaySound. If "with" is a record, its own fields are the keys. Other fields
            // beside these two are not visited.
            Collect(file, json["call"], json["with"]);
        } else if (json.contains("name") && json.contains("value")) {
            // Keeps what follows the last dot, so "a.b.gd_tag" is noted under gd_tag. Without a
            // dot, rfind gives npos, and adding 1 wraps it to 0, which keeps the whole name.
            const std::string property = json["name"];
            Collect(file, property.substr(property.rfind('.') + 1), json["value"]);
        } else if (json.is_object() && !json.contains("from")) {
            // The id of such a record is noted twice, here as item_id and by the loop below as a
            // plain id. That is how checks on item_id see it.
            if (json.value("res_type", "") == "Item") Collect(file, "item_id", json["id"]);
            for (const auto& field : json.items()) {
                // What stands under "then", or in a record with "from", is left out with all that
                // it holds, so Under never finds names there.
                if (field.key() != "then") Collect(file, field.key(), field.value());
            }
        }
    }
};

// These names mean something only to the world that stands.
TEST_F(ContentWalk, TagsPointsAndVoicesLeadSomewhere) {
    // A custom_tag counts as placed only in maps, scenes and templates, while the wanted ones are
    // gathered from all files. A tag that stands only in a definition therefore fails.
    Names tags = Under({"custom_tag"}, {"maps", "scenes", "templates"}), voices;
    tags.merge(Under({"Custom tag"}));
    for (const Json& voice :
         files.at("templates/environment/sound.json").at("SmartSpeechEngine").at("voices"))
        voices.insert(voice.at("id"));
    const auto expect_all = [](const Names& wanted, const Names& there) {
        for (const std::string& name : wanted) EXPECT_TRUE(name.empty() || there.contains(name)) << name;
    };
    expect_all(Under({"arrow_wgo_custom_tag", "custom_tag", "Destination Tag"}), tags);
    expect_all(Under({"GD tag", "GD Point Tag", "GDP tag", "gd_point"}), Under({"gd_tag"}));
    expect_all(Under({"voice_id", "Voice"}), voices);
    for (const std::string& item : Under({"item_id"}))
        EXPECT_EQ(WhatIsMissing(Named::Item, item), "") << item;
    // One mention may name several sounds with commas between them, and each is looked up by
    // itself.
    for (const std::string& sounds : Under({"PlaySound"})) {
        for (const std::string& sound : engine::Split(sounds, ','))
            EXPECT_EQ(WhatIsMissing(Named::Sound, sound), "") << sound;
    }
    // Goes over the objects as the game has loaded them, not over the table. A template in either
    // folder will do.
    for (const auto& object : GameBalance::me()->objs_data) {
        EXPECT_TRUE(files.contains("templates/objects/" + object->id + ".json") ||
                    files.contains("templates/mobs/" + object->id + ".json"))
            << object->id << " has no template";
    }
}

TEST_F(ContentWalk, AllThatIsShownHasATextInEveryLanguage) {
    Names shown;
    // English sets the measure: each of its keys is asked of all languages. It is checked against
    // itself as well, so an empty English text fails too.
    for (const auto& entry : files.at("Locales/lng_en.json").at("texts").items()) shown.insert(entry.key());
    for (const std::string& task : Under({"Task"})) shown.insert("task_" + task);
    for (const Json& quest : Table("quests")) {
        // A quest that the player never sees needs no title.
        if (quest.value("quest_visible", false)) shown.insert("qt_" + quest.value("id", ""));
    }
    for (const char* table : {"objects", "techs", "perks", "buffs"}) {
        for (const Json& record : Table(table)) shown.insert(record.at("id"));
    }
    for (const Json& object : Table("objects")) {
        if (IsListedPerson(object)) shown.insert("desc_" + object.value("id", ""));
    }
    // All qualities of an item share one text: "sermon:1" and "sermon:2" both ask for "sermon".
    for (const Json& item : Table("items")) shown.insert(WithoutQuality(item.at("id")));
    for (const Json& zone : Table("world_zones")) shown.insert("zone_" + zone.value("id", ""));
    for (const std::string& language : OptionsMenuGUI::Languages()) {
        // A missing text and an empty one both come out as "" and fail alike.
        const Json& texts = files.at(engine::Join("Locales/lng_", language, ".json")).at("texts");
        for (const std::string& id : shown) EXPECT_NE(texts.value(id, ""), "") << id << " in " << language;
    }
}

TEST_F(ContentWalk, QuestsAndScriptsWaitOnlyForWhatCanCome) {
    // Two sets grow here before anything is checked: the keys that can be sent, and the parameters
    // that can be set. A new way of sending or setting has to be added to them, or what waits for
    // it is reported.
    Names keys = Under({"Quest Key"}), written = Under({"Param name"});
    const auto add = [&](const auto& records, const Names& prefixes) {
        for (const Json& record : records) {
            // Each record gives one key for each prefix: the item "wood" makes item_wood,
            // use_item_wood and overhead_wood.
            for (const std::string& prefix : prefixes) keys.insert(prefix + record.value("id", ""));
        }
    };
    add(Table("items"), {"item_", "use_item_", "overhead_"});
    add(Table("objects"), {"interact_", "zerohp_", "build_", "placed_"});
    add(recipes, {"craft_", "newcraft_"});
    // The key has to match the pattern as a whole: tp_cottage_a passes by "tp_\w+".
    for (const std::string& key : Under({"start_key"}, {"definitions/quests"}))
        EXPECT_TRUE(keys.contains(key) || std::regex_match(key, KEY_OF_THE_GAME)) << "nobody sends " << key;

    // Takes the first group of every match, which in both patterns is the bare name.
    const auto all = [](const std::string& text, const std::regex& pattern) {
        return Names(std::sregex_token_iterator(text.begin(), text.end(), pattern, 1), {});
    };
    // "$x = 1", "$x += 2" and "SetPpar('x'" all write x. "$x == 2" doesn't, because the equals
    // sign must have a space after it. The second pattern takes every $ as a read, also one that
    // is being set.
    const std::regex write("(?:\\$|(?:Add|Set)Ppar\\(')(\\w+)(?:'| [-+]?= )"), read("\\$(\\w+)");
    written.insert(PARAMETERS_OF_THE_GAME.begin(), PARAMETERS_OF_THE_GAME.end());
    for (const auto& [table, field] :
         {std::pair{"quests", "rew_on_success_params"}, {"perks", "output_res"}}) {
        for (const Json& record : Table(table)) {
            // The copy has a name because items() only refers to it: called on a temporary, it
            // would leave the loop with a dead object.
            const Json values = record.value(field, Json::object());
            for (const auto& value : values.items()) written.insert(value.key());
        }
    }
    for (const Mention& mention : mentions) {
        // Formulas that write are looked for in definitions only. Scripts set theirs through
        // "Param name", gathered above.
        if (mention.file.starts_with("definitions")) written.merge(all(mention.text, write));
    }
    for (const std::string& formula :
         Under({"start_trigger", "success_trigger", "condition"}, {"definitions"})) {
        for (const std::string& name : all(formula, read))
            EXPECT_TRUE(written.contains(name)) << "nobody sets $" << name;
    }
    // Scripts name a parameter without the $, so the text is compared as it stands.
    for (const std::string& name : Under({"param"}, {"graphs"}))
        EXPECT_TRUE(written.contains(name)) << "nobody sets " << name << ", for which a script asks";
}

TEST_F(ContentWalk, EverythingHasAPictureOfItsOwn) {
    Names pictures;
    for (const auto& file : engine::Resources::Files("sprites")) pictures.insert(file.name);
    std::map<std::string, std::string> owners;
    // A picture named in the record goes before the usual one, which is the prefix and the id
    // without quality: with no icon of its own, "sermon:2" wants "i_sermon".
    const auto expect_own = [&](const Json& record, const char* field, const std::string& prefix) {
        const std::string id = WithoutQuality(record.at("id"));
        const std::string picture = record.value(field, prefix + id);
        EXPECT_TRUE(pictures.contains(picture)) << id << " has no picture " << picture;
        // Only the qualities of one thing look alike, and the desks of the builder.
        if (record.contains("quality_type") || record.value("interaction_type", "") == "Builder") return;
        // emplace leaves an earlier owner in place and returns him, so a second id with the same
        // picture is compared with the first and fails. The owners are shared by all the tables
        // below: a perk can't borrow from an item either.
        EXPECT_EQ(owners.emplace(picture, id).first->second, id) << "both have " << picture;
    };
    for (const Json& item : Table("items")) {
        if (item["id"] != "unknown_body_part") expect_own(item, "icon", "i_");
    }
    for (const Json& perk : Table("perks")) expect_own(perk, "icon", "i_");
    for (const Json& buff : Table("buffs")) expect_own(buff, "icon", "b_");
    for (const Json& object : Table("objects")) {
        const std::string kind = object.value("interaction_type", "");
        // Searches the whole record as text, so it doesn't matter in which field the opening call
        // stands.
        const bool opens_a_window = object.dump().find(":Open") != std::string::npos;
        // These conditions don't exclude each other: a listed person at whom one can craft needs
        // both a portrait and an icon.
        if (IsListedPerson(object)) expect_own(object, "custom_head_spr", "char_");
        if (kind == "Craft") expect_own(object, "custom_icon", "i_b_");
        if (kind == "Builder" || (kind == "RunScript" && opens_a_window))
            expect_own(object, "custom_icon", "i_z_");
    }
    for (const Json& plan : Table("put_remove")) {
        // A plan without an icon gives "" here and fails like one with a foreign prefix.
        if (plan.contains("build_type")) continue;
        EXPECT_TRUE(plan.value("icon", "").starts_with("i_b_")) << plan["id"] << " borrows its picture";
    }
}

// What can be had, from what the world and its people give and from all that can be made of it.
class ContentReach : public ContentWalk {
protected:
    // Begins with what the content hands out directly, then makes everything that can be made of
    // it until nothing new turns up. The tests of this class only read the finished sets.
    ContentReach() {
        goods = Under({"Res_id", "item_id", "parts_ids", "linked_item_id", "item_overhead"});
        stations = Under({"obj_id", "mob_name", "Object id"});
        stations.merge(Under({"id"}, {"data/Dungeon"}));
        // starts_with gives 1 or 0, which serves as the offset: "@x" is kept as "x", and "x" stays
        // as it is.
        for (const std::string& id : Under({"crafts", "Craft id"}))
            taught.insert(id.substr(id.starts_with('@')));
        for (const Json& item : Table("items")) {
            // Both forms go in, since a recipe may ask for "sermon:1" or just for "sermon".
            if (IsTraded(item, "not_selling")) goods.insert({item["id"], WithoutQuality(item["id"])});
        }
        // One pass isn't enough, as a recipe may stand before the one that makes its ingredient.
        // The sets only grow and their names come from a finite content, so a pass that leaves the
        // sizes unchanged is the last.
        for (std::size_t had = 0; had != goods.size() + stations.size();) {
            had = goods.size() + stations.size();
            MakeAllOnce();
        }
    }

    // By a vendor who doesn't have it on this list.
    bool IsTraded(const Json& item, const char* exceptions) const {
        // One shared product type is enough, and one vendor who doesn't except the item. An item
        // without types is never traded.
        const Json types = item.value("product_types", Json::array());
        return std::ranges::any_of(Table("vendors"), [&](const Json& vendor) {
            return std::ranges::find_first_of(types, vendor.at("product_types")) != types.end() &&
                   std::ranges::none_of(vendor.value(exceptions, Json::array()),
                                        [&](const Json& kept) { return kept.at("item_name") == item["id"]; });
        });
    }

    bool CanBeMade(const Json& recipe) const {
        // Recipes name their places in craft_in, building plans in builder_ids. With neither, the
        // recipe can be made anywhere.
        const Json places = recipe.value("craft_in", recipe.value("builder_ids", Json::array()));
        const std::string id = recipe.at("id");
        const bool is_known =
            !recipe.value("needs_unlock", false) || taught.contains(id) || id.ends_with("_fillet");
        // includes needs both ranges sorted, which sets are. A recipe that needs nothing passes.
        return is_known && std::ranges::includes(goods, ItemsIn(recipe, "needs")) &&
               (places.empty() ||
                std::ranges::any_of(places, [&](const Json& at) { return stations.contains(at); }));
    }

    // Ids of items that can be had, of objects that can be reached, and of recipes that somebody
    // teaches. Names are only ever added, on which the loop in the constructor relies to come to
    // an end.
    Names goods, stations, taught;

private:
    void MakeAllOnce() {
        for (const Json& item : Table("items")) {
            // Whoever has the plain item is taken to have each of its qualities: "sermon" brings
            // in "sermon:1". It doesn't work the other way round.
            if (goods.contains(WithoutQuality(item["id"]))) goods.insert(item["id"]);
        }
        for (const Json& object : Table("objects")) {
            if (!stations.contains(object["id"])) continue;
            goods.merge(ItemsIn(object, "drop_items"));
            // An object that is worn down may turn into another one, with drops of its own on a
            // later pass. If it doesn't, an empty name goes in, which the set counts once.
            stations.insert(object.value("after_hp_0", ""));
        }
        for (const Json& recipe : recipes) {
            if (!CanBeMade(recipe)) continue;
            goods.merge(ItemsIn(recipe, "output"));
            // What a recipe builds or changes becomes a place for further recipes.
            stations.insert({recipe.value("out_obj", ""), recipe.value("change_wgo", "")});
        }
    }
};

// One missing source also fails the recipes that build on it, so look first for the failure whose
// ingredients no other recipe makes.
TEST_F(ContentReach, EveryRecipeCanBeMade) {
    for (const Json& recipe : recipes) EXPECT_TRUE(CanBeMade(recipe)) << recipe["id"];
}

TEST_F(ContentReach, EveryItemHasASourceAndAUseOrABuyer) {
    // What is put into things or asked for by id is a use, just like being an ingredient.
    Names wanted = Under({"can_insert_items", "Item ID", "item_overhead"});
    for (const Json& recipe : recipes) wanted.merge(ItemsIn(recipe, "needs"));
    const Names only_in_older_saves{"torch", "lantern"};
    for (const Json& item : Table("items")) {
        const std::string id = item.at("id");
        if (SIGNS.contains(id)) continue;
        // Exactly one of the two must hold. An ordinary item has to be within reach, while the
        // torch and the lantern must not be: if either can be had again, it has to leave this
        // list.
        EXPECT_NE(goods.contains(id), only_in_older_saves.contains(id)) << id << " can't be had, or can";
        EXPECT_TRUE(item.value("can_be_used", false) || wanted.contains(id) || IsTraded(item, "not_buying"))
            << id << " is good for nothing";
    }
}

}  // namespace
