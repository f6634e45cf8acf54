/*
 * During a test, a logged line of level Error or above becomes a failure unless a living
 * ExpectError claims it. Each ExpectError lists itself in a shared vector from its constructor
 * until its destructor.
 */
#include "tests/expect_error.h"

#include "engine/base/log.h"

namespace morva {
namespace {

std::vector<ExpectError*> announcements;

/// Hears the end of each test, too, when its globals are reset.
const auto& listener = *new LogListener([](const LogLine& line) {
  if (line.level >= LogLevel::Error && !ExpectError::announced(line.text) &&
      testing::UnitTest::GetInstance()->current_test_info())
    ADD_FAILURE() << "an error that the test did not announce: " << line.text;
});

}  // namespace

ExpectError::ExpectError(std::string part) : _part(std::move(part)) {
  announcements.push_back(this);
}

ExpectError::~ExpectError() {
  std::erase(announcements, this);
  EXPECT_TRUE(_count > 0 || _part.empty()) << "no error said \"" << _part << '"';
}

bool ExpectError::announced(const std::string& line) {
  // The oldest announcement that matches takes the line, so of two alike the second counts
  // nothing.
  for (auto* one : announcements)
    if (line.find(one->_part) != line.npos) return ++one->_count;
  return false;
}

}  // namespace morva
