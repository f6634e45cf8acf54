// A second of a crowded fight goes through pump and presenters, with a notebook in place of log,
// numbers, effects and sounds. That may cost twice what it takes to write the same lines alone.
#include <benchmark/benchmark.h>

#include "skills/presentation/messages.h"
#include "state/customer.h"
#include "tests/skills/collected.h"

namespace morva {
namespace {

constexpr int kUses = 300, kHits = 600, kAilments = 200;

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

struct Crowd : Fight {
  Notebook* book = new Notebook;
  Crowd() {
    setStage(std::unique_ptr<Stage>(book));
    for (auto skill : kSkills) teach(skill, "Skill");
  }

  static constexpr int32 kSkills[] = {SKILL_METEOR_IMPACT, SKILL_KILLER_THROW, SKILL_FIRELANCE,
                                      SKILL_STAN_BASH, SKILL_HEAL};
  /// A third is the party's.
  static int32 someone(int number) { return number % 3 == 0 ? MEMBER : STRANGER; }

  static std::vector<ServerMessage> second() {
    using enum SkillUsePacket::TargetKind;
    std::vector<ServerMessage> all;
    for (int i = 0; i < kUses; ++i) {
      const int32 skill = kSkills[size_t(i) % std::size(kSkills)];
      const bool heals = skill == SKILL_HEAL;
      all.push_back({PI_SkillExercise,
                     SkillExercisePacketRes{int16(skill),
                                            TK_Player,
                                            someone(i),
                                            {{int8(heals ? TK_Player : TK_Monster),
                                              heals ? someone(i) : int32(SLIME), 40 + i}}}});
    }
    for (int i = 0; i < kHits; ++i)
      all.push_back({PI_MonsterToAttack, MonsterToAttackResult{someone(i), BOAR, 10 + i, 1, 1}});
    for (int i = 0; i < kAilments; ++i)
      all.push_back({PI_MesMonsterAddAbnormal, MesMonsterAbnormalPacket{SLIME, Abnormal::Poison}});
    return all;
  }
};

void showASecondOfFight(benchmark::State& state) {
  Crowd crowd;
  for (auto _ : state) {
    state.PauseTiming();
    customer().part<ServerMessageManager>().messages = Crowd::second();
    crowd.book->lines.clear();
    state.ResumeTiming();
    NativeConnection::getServerMessageFromNative();
  }
  state.counters["lines"] = double(crowd.book->lines.size());
}
BENCHMARK(showASecondOfFight)->Unit(benchmark::kMicrosecond);

void writeTheSameLines(benchmark::State& state) {
  Crowd crowd;
  customer().part<ServerMessageManager>().messages = Crowd::second();
  NativeConnection::getServerMessageFromNative();
  const size_t count = crowd.book->lines.size();
  const std::string user = "Rob", monster = "Slime";
  for (auto _ : state) {
    std::vector<std::string> lines;
    for (size_t i = 0; i < count; ++i)
      lines.push_back(fmt::format("{}: {} damage to {}", user, i, monster));
    benchmark::DoNotOptimize(lines);
  }
  state.counters["lines"] = double(count);
}
BENCHMARK(writeTheSameLines)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace morva
