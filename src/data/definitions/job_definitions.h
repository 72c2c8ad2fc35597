#pragma once

#include <string>
#include <vector>

#include "data/definitions/balance_base_object.h"
#include "data/game_res.h"
#include "expressions/quor_code.h"
#include "expressions/quor_logic_expression.h"

// What people can be hired for, kept with the game's data: who can do which job, and the steps of each job.

class CharDefinition : public BalanceBaseObject {
public:
    std::vector<std::string> jobs_can_do;
    float time_k = 1;
    GameRes perc_vector;

    FIELDS(CharDefinition, jobs_can_do, time_k, perc_vector)
};

class JobDefinition : public BalanceBaseObject {
public:
    enum class JobType : int { DigGrave = 1 };

    int time_len = 0;
    int real_time = 0;
    JobType type{};

    FIELDS(JobDefinition, time_len, real_time, type)
};
ENUM(JobDefinition::JobType, DigGrave);

class JobAtomDefinition : public BalanceBaseObject {
public:
    std::string action;
    std::string target;
    std::string location;
    std::string job;
    int time = 0;
    int anim = 0;
    QuorCode code;
    QuorLogicExpression condition;

    FIELDS(JobAtomDefinition, action, target, location, job, time, anim, code, condition)
};
