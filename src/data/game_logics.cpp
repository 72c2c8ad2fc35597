#include "data/game_logics.h"

#include <algorithm>
#include <cmath>

#include "data/definitions/game_balance.h"
#include "data/definitions/logic_definition.h"
#include "environment/environment_engine.h"
#include "foundation/extention_tools.h"
#include "foundation/kw_timer.h"
#include "foundation/lists.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "map/world_map.h"
#include "story/flow_script_engine.h"
#include "story/gs.h"
#include "world/world_game_object.h"

TYPE(LogicData);
TYPE(GameLogics);

namespace {

// In a list of scripts: those after it wait for the one before it.
constexpr std::string_view THEN = ">";
// A logic with no longer a period than this runs once.
constexpr float NO_PERIOD = 0.01f;

void EvaluateAll(const std::vector<SmartExpression>& expressions) {
    for (const SmartExpression& expression : expressions) expression.Evaluate();
}

// Says so as long as it stands.
class Beginning {
public:
    explicit Beginning(bool& flag) : _flag(flag) { _flag = true; }
    ~Beginning() { _flag = false; }
    Beginning(const Beginning&) = delete;
    Beginning& operator=(const Beginning&) = delete;

private:
    bool& _flag;
};

// The logics of the game that is played now, or none.
std::shared_ptr<GameLogics> PresentLogics() {
    return MainGame::me && MainGame::me->save ? MainGame::me->save->game_logics.pointer() : nullptr;
}

}  // namespace

LogicData::LogicData(std::string logic_id) : id(std::move(logic_id)) {
    _next_execution_time = GetNextExecutionTime();
}

void LogicData::OnAfterDeserialize() {
    _running_scripts.clear();
    _waiting_finish_scripts.clear();
}

Def<LogicDefinition> LogicData::definition() const {
    if (!_definition) _definition = GameBalance::me()->GetData<LogicDefinition>(id);
    return _definition;
}

float LogicData::NextTimeAfter(float now, float start, float period) {
    if (period <= 0) return std::max(start, now);
    const float passed = std::floor(std::max(-period, now - start) / period);
    const float next = (passed + 1) * period + start;
    // Rounding may lead back to the boundary that was just reached.
    return next > now ? next : (passed + 2) * period + start;
}

float LogicData::GetNextExecutionTime() const {
    if (id.empty()) return 0;
    if (!definition()) {
        LogError("Definition for logic \"", id, "\" is NULL!");
        return 0;
    }
    const float period = _definition->period_time;
    const float next = NextTimeAfter(MainGame::game_time(), _definition->start_time, period);
    if (_started && std::abs(next - _next_execution_time) < period - 0.01f) {
        LogError("Something wrong with GameLogics \"", id, "\".[", next, " <=> ", _next_execution_time, " ]");
    }
    return next;
}

bool LogicData::CheckPeriod() {
    if (ExtentionTools::EqualsTo(_next_execution_time, 0) || MainGame::game_time() < _next_execution_time) {
        return false;
    }
    if (definition()->period_time <= NO_PERIOD) return !_started;
    _next_execution_time = GetNextExecutionTime();
    return true;
}

void LogicData::Update() {
    if (!CheckPeriod()) return;
    const Beginning now(_is_beginning);
    EvaluateAll(definition()->expressions);
    const SmartExpression& condition = definition()->condition;
    if (!condition.has_expression() || condition.EvaluateChance()) Execute();
}

bool LogicData::ForceExecute(bool check_condition) {
    if (executing() || _is_beginning || !definition()) return false;
    const Beginning now(_is_beginning);
    EvaluateAll(definition()->expressions);
    if (check_condition && !definition()->condition.EvaluateChance()) return false;
    _next_execution_time = GetNextExecutionTime();
    Execute();
    return true;
}

void LogicData::Execute() {
    _started = true;
    if (executing())
        return LogError("<color=red>Execute logic error:</color> ", id, " is now already executing");
    LogInfo("<color=yellow>Execute logic:</color> \"", id, "\" at ", MainGame::game_time());

    const Def<LogicDefinition> logic = definition();
    EvaluateAll(logic->execute_expressions);
    RunScripts(logic->execute_scripts);
    for (const LogicDefinition::ExecutableEvent& event : logic->execute_events) {
        for (const Ref<WorldGameObject>& wgo : WorldMap::GetWorldGameObjectsByCustomTag(event.custom_tag)) {
            KwTimer::AddTimer(0.01,
                              {wgo, [name = event.event_name](WorldGameObject& o) { o.FireEvent(name); }});
        }
    }
    const auto holds = [](const SmartExpression& chance) {
        return chance.has_expression() && chance.EvaluateChance();
    };
    if (!holds(logic->condition_1)) return;
    RunScripts(logic->scripts_1);
    if (holds(logic->condition_2)) RunScripts(logic->scripts_2);
}

void LogicData::RunScripts(const Scripts& scripts) {
    if (scripts.size() == 1 && scripts[0].starts_with(':')) {
        FlowScriptEngine::SendEvent(scripts[0].substr(1));
        return;
    }
    for (const std::string& script : scripts) {
        if (script != THEN) _waiting_finish_scripts.push_back(script);
    }
    RunGroup(scripts, 0);
}

void LogicData::RunGroup(const Scripts& scripts, std::size_t first) {
    while (first < scripts.size() && scripts[first] == THEN) ++first;
    for (std::size_t place = first; place < scripts.size() && scripts[place] != THEN; ++place) {
        RunScript(scripts, place);
    }
}

void LogicData::RunScript(const Scripts& scripts, std::size_t place) {
    // By the time the script ends this state may have moved, or another game may have begun.
    const auto on_finished = [game = std::weak_ptr(PresentLogics()), id = id, scripts,
                              place](const std::string&) {
        const std::shared_ptr<GameLogics> logics = game.lock();
        if (!logics || logics != PresentLogics()) return;
        if (LogicData* logic = logics->GetLogicByID(id)) logic->OnScriptFinished(scripts, place);
    };
    // A short script ends before its start returns.
    const auto ended = std::make_shared<bool>(false);
    _running_scripts.push_back(scripts[place]);
    const bool started = static_cast<bool>(GS::RunFlowScript(scripts[place], [=](const std::string& name) {
        if (!std::exchange(*ended, true)) on_finished(name);
    }));
    if (!started && !std::exchange(*ended, true)) OnScriptFinished(scripts, place);
}

void LogicData::OnScriptFinished(const Scripts& scripts, std::size_t place) {
    EraseFirst(_running_scripts, scripts[place]);
    EraseFirst(_waiting_finish_scripts, scripts[place]);
    if (place + 1 < scripts.size() && scripts[place + 1] == THEN) RunGroup(scripts, place + 1);
}

void GameLogics::Init() {
    std::vector<LogicData> logics;
    for (const Def<LogicDefinition>& definition : GameBalance::me()->logics_data) {
        const LogicData* saved = GetLogicByID(definition->id);
        logics.push_back(saved ? *saved : LogicData(definition->id));
    }
    _logics = std::move(logics);
    _initialized = true;
}

void GameLogics::Update() {
    if (!_initialized || !*MainGame::game_started || MainGame::paused()) return;
    if (EnvironmentEngine::me && EnvironmentEngine::me->IsTimeStopped()) return;
    for (std::size_t i = 0; i < _logics.size(); ++i) {
        LogicData& logic = _logics[i];
        if (IsBlackListed(logic.id)) continue;
        if (!logic.definition()) {
            LogError("Logic definition not found for id = ", logic.id, ", removing logics");
            _logics.erase(_logics.begin() + static_cast<std::ptrdiff_t>(i));
            return;
        }
        logic.Update();
    }
}

LogicData* GameLogics::GetLogicByID(const std::string& id) {
    const auto found = std::ranges::find(_logics, id, &LogicData::id);
    return found == _logics.end() ? nullptr : &*found;
}

bool GameLogics::IsBlackListed(const std::string& id) const { return Contains(_black_list, id); }

bool GameLogics::AddToBlackList(const std::string& logic_id) {
    if (IsBlackListed(logic_id)) return false;
    _black_list.push_back(logic_id);
    return true;
}

bool GameLogics::ForceExecute(const std::string& id, bool check_condition) {
    if (check_condition && IsBlackListed(id)) return false;
    LogicData* logic = GetLogicByID(id);
    if (!logic) LogError("Force logic execute fail, no logic with id: ", id);
    return logic && logic->ForceExecute(check_condition);
}
