// The graphs of the game as a whole, and the manual of their nodes.

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "engine/graphs/flow_graph.h"
#include "story/node_keys.h"
#include "support/test_game.h"

using engine::Join;

namespace {

// Keys as the table of docs/story.md writes them.
std::string Cell(const std::vector<std::string>& keys) {
    std::string cell;
    for (std::string key : keys) {
        engine::ReplaceAll(key, "\n", "\\n");
        cell += Join("`", key, "` ");
    }
    return cell;
}

// The kinds of nodes that scripts can have, as the sources name them. What is called otherwise is a base of
// these.
std::set<std::string> KindsInTheSources() {
    static const std::regex KIND("(?:NODE|TYPE)\\(((?:Flow_|Relay)\\w+)");
    std::set<std::string> kinds;
    for (const auto& source : std::filesystem::directory_iterator("src/story/nodes")) {
        std::ifstream file(source.path());
        const std::string text(std::istreambuf_iterator<char>(file), {});
        kinds.insert(std::sregex_token_iterator(text.begin(), text.end(), KIND, 1), {});
    }
    return kinds;
}

}  // namespace

TEST(GraphFiles, EveryOneOfTheGameLoads) {
    TestGame game;
    const std::vector<engine::ContentFile> files = engine::Resources::Files("graphs");
    ASSERT_FALSE(files.empty());
    for (const engine::ContentFile& file : files) {
        const std::string text = file.ReadText();
        EXPECT_TRUE(engine::FlowGraph::Read(text, file.path));
        const bool is_script =
            file.path.find("FlowScripts/") != text.npos && file.path.find("WGO Scripts") == text.npos;
        EXPECT_TRUE(!is_script || text.find("Flow_EndScript") != text.npos) << file.path << " never ends";
    }
}

TEST(GraphFiles, EveryKindOfNodeHasThePortsThatTheManualLists) {
    TestGame game;
    std::ifstream manual("docs/story.md");
    std::set<std::string> listed;
    for (std::string row; std::getline(manual, row);) {
        if (!row.starts_with("| `")) continue;
        const std::string kind = row.substr(3, row.find('`', 3) - 3);
        const engine::FlowNode::Keys keys = KeysOf(kind);
        EXPECT_EQ(row, Join("| `", kind, "` | ", Cell(keys.inputs), "| ", Cell(keys.flow_outputs), "| ",
                            Cell(keys.outputs), "|"));
        listed.insert(kind);
    }
    for (const std::string& kind : KindsInTheSources())
        EXPECT_TRUE(listed.contains(kind)) << "the manual lacks " << kind;
}
