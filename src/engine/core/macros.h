#pragma once

// FOR_EACH(macro, a, b, …) writes macro(a) macro(b) … for up to 340 arguments.
#define FOR_EACH(macro, ...) __VA_OPT__(FOR_EXPAND(FOR_STEP(macro, __VA_ARGS__)))
#define FOR_STEP(macro, first, ...) macro(first) __VA_OPT__(FOR_AGAIN FOR_PARENS(macro, __VA_ARGS__))
#define FOR_AGAIN() FOR_STEP
#define FOR_PARENS ()
#define FOR_EXPAND(...) FOR_EXPAND4(FOR_EXPAND4(FOR_EXPAND4(FOR_EXPAND4(__VA_ARGS__))))
#define FOR_EXPAND4(...) FOR_EXPAND3(FOR_EXPAND3(FOR_EXPAND3(FOR_EXPAND3(__VA_ARGS__))))
#define FOR_EXPAND3(...) FOR_EXPAND2(FOR_EXPAND2(FOR_EXPAND2(FOR_EXPAND2(__VA_ARGS__))))
#define FOR_EXPAND2(...) FOR_EXPAND1(FOR_EXPAND1(FOR_EXPAND1(FOR_EXPAND1(__VA_ARGS__))))
#define FOR_EXPAND1(...) __VA_ARGS__

#define MACRO_JOIN(a, b) MACRO_JOIN_NOW(a, b)
#define MACRO_JOIN_NOW(a, b) a##b
