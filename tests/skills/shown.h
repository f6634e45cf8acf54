// Uses of skills beside what they show.
#pragma once
#include <gtest/gtest.h>

#include "tests/skills/collected.h"

namespace morva {

// Teaches each case's skill under the name "Skill", lets the user use it on the targets and
// compares the collected lines with the expected ones, order included.
struct Shown : testing::Test, Fight {
  struct Case {
    int32 skill, user;
    std::vector<SkillTarget> targets;
    std::vector<std::string> shown;
  };
  void check(const std::vector<Case>& cases) {
    for (const auto& one : cases) {
      teach(one.skill, "Skill");
      EXPECT_EQ(use(one.skill, one.user, one.targets), one.shown)
          << one.skill << " by " << one.user;
    }
  }
};

}  // namespace morva
