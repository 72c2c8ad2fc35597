// Looks for texts that the expression language has no answer to. Run it with tests/fuzz/run.

#include "expressions/expression.h"
#include "expressions/smart_expression.h"
#include "expressions/zelvic_exception.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const std::string text(reinterpret_cast<const char*>(data), size);
    for (const std::string& formula : {text, SmartExpression::ParseRegex(text)}) {
        try {
            Expression(formula).Evaluate();
        } catch (const ZelvicException&) {
        }
    }
    return 0;
}
