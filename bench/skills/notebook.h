// Stands in for the stage, and costs nearly nothing.
#pragma once
#include "tests/skills/collected.h"

namespace morva {

/// Keeps the lines, and counts all else.
class Notebook : public Stage {
 public:
  std::vector<std::string> lines;
  size_t others = 0;

  void line(int32, std::string_view text, int32) override { lines.emplace_back(text); }
  void lineAfter(int32, std::string text, int32) override { lines.push_back(std::move(text)); }
  void number(const FloatingNumber&) override { ++others; }
  void damage(const DamageNumber&) override { ++others; }
  void experience(Vector3, int32, bool, int32) override { ++others; }
  void skillEffect(const SkillEffect&) override { ++others; }
  void effect(const EffectRequest&) override { ++others; }
  void seeThrough(int32, int32) override { ++others; }
  void sound(int32, int32) override { ++others; }
  void flash(int32, int32, int32) override { ++others; }
  void shake(int32, float) override { ++others; }
};

}  // namespace morva
