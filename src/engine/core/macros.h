#pragma once

// FOR_EACH(macro, a, b, …) writes macro(a) macro(b) … for up to 170 arguments. It takes eight at a time,
// since every further round reads all that has been written again, in every source that includes the list.
#define FOR_EACH(macro, ...) __VA_OPT__(FOR_EXPAND(FOR_STEP1(macro, __VA_ARGS__)))
#define FOR_STEP1(macro, first, ...) macro(first) __VA_OPT__(FOR_STEP2(macro, __VA_ARGS__))
#define FOR_STEP2(macro, first, ...) macro(first) __VA_OPT__(FOR_STEP3(macro, __VA_ARGS__))
#define FOR_STEP3(macro, first, ...) macro(first) __VA_OPT__(FOR_STEP4(macro, __VA_ARGS__))
#define FOR_STEP4(macro, first, ...) macro(first) __VA_OPT__(FOR_STEP5(macro, __VA_ARGS__))
#define FOR_STEP5(macro, first, ...) macro(first) __VA_OPT__(FOR_STEP6(macro, __VA_ARGS__))
#define FOR_STEP6(macro, first, ...) macro(first) __VA_OPT__(FOR_STEP7(macro, __VA_ARGS__))
#define FOR_STEP7(macro, first, ...) macro(first) __VA_OPT__(FOR_STEP8(macro, __VA_ARGS__))
#define FOR_STEP8(macro, first, ...) macro(first) __VA_OPT__(FOR_AGAIN FOR_PARENS(macro, __VA_ARGS__))
#define FOR_AGAIN() FOR_STEP1
#define FOR_PARENS ()
#define FOR_EXPAND(...) FOR_EXPAND2(FOR_EXPAND2(FOR_EXPAND2(FOR_EXPAND2(__VA_ARGS__))))
#define FOR_EXPAND2(...) FOR_EXPAND1(FOR_EXPAND1(FOR_EXPAND1(FOR_EXPAND1(__VA_ARGS__))))
#define FOR_EXPAND1(...) __VA_ARGS__

#define MACRO_JOIN(a, b) MACRO_JOIN_NOW(a, b)
#define MACRO_JOIN_NOW(a, b) a##b
