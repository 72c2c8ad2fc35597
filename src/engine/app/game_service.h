#pragma once

#include <memory>
#include <string>

#include "engine/core/callback.h"

namespace engine {

// Where a platform signs its players in and shows their achievements to their friends. This one stands for
// having no such service: it shows nothing, sends nothing, and nobody is signed in. A port puts its own in
// its place.
class GameService {
public:
    virtual ~GameService() = default;

    static GameService& active();
    // Until the game ends.
    static void Use(std::shared_ptr<GameService> service);

    virtual void Initialize() {}
    virtual void ShowAchievements() {}
    virtual void Authenticate(Callback<bool> on_answer) { on_answer(false); }
    virtual bool authenticated() const { return false; }
    virtual void ReportProgress([[maybe_unused]] const std::string& id, [[maybe_unused]] double percent,
                                Callback<bool> on_answer) {
        on_answer(false);
    }
};

}  // namespace engine
