#pragma once

#include <optional>
#include <string>

#include "engine/core/per_run.h"
#include "expressions/language/date_time.h"
#include "foundation/text/engine_words.h"

// A fixed list of changes to the world. A save holds its whole world, so nothing else reaches it.
class IHasExecute {
public:
    virtual ~IHasExecute() = default;
    virtual void Execute() = 0;
    // An object without a definition could never be found and removed again; the log says so.
    static bool CanAdd(const std::string& obj_id);
};

// What version 1.1 has changed on the map.
class Scene1037_To_Scene1100 : public IHasExecute {
public:
    void Execute() override;
};

// Puts up the decorations of the autumn feast, and takes them down.
class Scene1100_To_SceneHelloween : public IHasExecute {
public:
    void Execute() override;
};

class SceneHelloween_To_Scene1100 : public IHasExecute {
public:
    void Execute() override;
};

// A feast that comes every year by the calendar of the device. It begins and ends only at the start of play;
// a parameter of the player is 1 while it is on.
class GlobalEventBase {
public:
    // The date that counts in place of the device's. A repeatable run has one on which there is no feast.
    static inline engine::PerRun<std::optional<DateTime>> fixed_now;

    std::string game_res;  // the parameter
    DateTime event_start_time;
    int event_duration = 0;  // in days
    Shared<IHasExecute> on_start_script;
    Shared<IHasExecute> on_finish_script;

    // Its first and last moment don't count.
    bool IsProperTimeForEvent() const;
    void Process() const;
    void OnStartEvent() const;
    void OnFinishEvent() const;
};
