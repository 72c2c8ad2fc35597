#pragma once

#include <chrono>
#include <string>
#include <vector>

#include "engine/core/per_run.h"
#include "gui/widgets_fwd.h"

// What is new in one version of the game, or planned for the next.
struct NewsItemData {
    std::string version;
    bool is_upcoming = false;
    std::string items;  // its lines, with their marks coloured
    std::chrono::year_month_day date{};
    int progress = -1;  // of an upcoming one, in per cent
    bool visible = true;

    // The entries of a JSON document, in its order. Notes its link and its newest version in NewsGUI.
    static std::vector<NewsItemData> ReadAll(const std::string& document);
};

// Shows one of them.
class NewsItemGUI : public engine::Component {
public:
    Ref<engine::Label> version, version_upcoming, eta, items, release_date;
    Ref<engine::SpriteWidget> upcoming_progress;
    Ref<engine::SceneObject> upcoming_go, version_go;

    void Draw(const NewsItemData& data);

    FIELDS(NewsItemGUI, version, version_upcoming, eta, items, release_date, upcoming_progress, upcoming_go,
           version_go)
};

// The place for news beside the main menu. Nothing fetches any, so it stays hidden.
class NewsGUI : public engine::Component {
public:
    static constexpr bool NEWS_AVAILABLE = false;
    static engine::PerRun<std::string> update_url;
    static engine::PerRun<float> last_ver;

    Ref<engine::SceneObject> loading_news_go, update_button;

    void Init() { Hide(); }
    void Open() { Hide(); }
    void Hide();

    FIELDS(NewsGUI, loading_news_go, update_button)
};
