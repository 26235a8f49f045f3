#include "tests/errors.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <set>
#include <vector>

#include "engine/log.h"

namespace {
// What no test has to announce.
constexpr const char* excused[] = {
    // Tests write tables of their own with only the columns that they are about, and without the rows of constants.
    "missing columns",
    "isn't found in constantTemplateVO",
    "isn't found in ClubConstantTemplateVO",
    "isn't found in AllStarConstantTemplateVO",
    // Some tests have screens but no scenes, so the way into one ends at once.
    "13602: empty Handle",
    "20061: empty Handle",
    "UILogPanelType01.Sure: empty Handle",
    // These come or not, by which tests ran before in the same program: what is asked or downloaded goes on after its test, and a
    // missing picture is told once.
    "clientConfig.py error is",
    "checkFaceBook.py error is",
    "hit.bundle",
    "image is not existed. imageId=9002014",
    // Tests have no dark ground below a window that opens, and some open a page by its name over another. The tours look at this.
    "can't be touched",
};

std::vector<std::string> announced;
std::set<std::string> came;  // each once, however often it came
bool isAnyExpected = false;

bool Has(const std::string& line, const std::string& part) { return line.find(part) != line.npos; }
bool IsExpected(const std::string& line) {
  auto isPart = [&](auto& part) { return Has(line, part); };
  return std::ranges::any_of(excused, isPart) || std::ranges::any_of(announced, isPart);
}

struct Judge : testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override {
    announced.clear();
    came.clear();
    isAnyExpected = false;
  }
  void OnTestEnd(const testing::TestInfo& test) override {
    if (isAnyExpected || test.result()->Skipped()) return;
    for (auto& line : came)
      if (!IsExpected(line)) ADD_FAILURE() << "nobody has announced this error: " << line;
    for (auto& part : announced)
      if (std::ranges::none_of(came, [&](auto& line) { return Has(line, part); }))
        ADD_FAILURE() << "this error was announced and hasn't come: " << part;
  }
};
}  // namespace

void ExpectError(std::string part) { announced.push_back(std::move(part)); }
void ExpectAnyErrors() { isAnyExpected = true; }

void JudgeErrors() {
  testing::UnitTest::GetInstance()->listeners().Append(new Judge);
  Log::AddReceiver([](Severity severity, std::string_view line) {
    if (severity == Severity::Error && !isAnyExpected) came.emplace(line);
  });
}
