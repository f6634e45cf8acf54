// Stands in for the stage, and for the field around it; both cost nearly nothing.
#pragma once
#include "tests/skills/collected.h"

namespace morva {

/// Keeps the lines, one behind another, and counts all else.
class Notebook : public Stage {
 public:
  std::string lines;
  size_t others = 0;

  void line(int32, std::string_view text, int32) override { lines.append(text).push_back('\n'); }
  void lineAfter(int32, std::string text, int32) override { line(0, text, 0); }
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

/// It knows these skills. Who takes part in it is found at once.
struct BusyFight : Fight {
  Notebook* book = new Notebook;

  explicit BusyFight(std::span<const int32> skills) {
    setStage(std::unique_ptr<Stage>(book));
    for (const auto& [uuid, actor] : actors) _there[size_t(uuid)] = actor;
    people().neighbour = [this](int32 uuid) {
      return uuid < SLIME ? _there[size_t(uuid)] : nullptr;
    };
    people().monster = [this](int32 uuid) {
      return uuid >= SLIME ? _there[size_t(uuid)] : nullptr;
    };
    for (auto skill : skills) teach(skill, "Skill");
  }

 private:
  std::array<Ref<Object3D>, 16> _there;
};

}  // namespace morva
