#include "Tests/Scripts/KeptLog.h"

#include <gtest/gtest.h>

namespace {

/// What belongs to a fixture outlives the exception that ended its test.
struct ExceptionListener : testing::EmptyTestEventListener {
    void OnTestPartResult(const testing::TestPartResult& result) override {
        if (std::string_view(result.message()).find("C++ exception") == std::string_view::npos) return;
        for (auto* log : KeptLog::current) log->Print();
    }
};

const bool listens = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new ExceptionListener);
    return true;
}();

}  // namespace
