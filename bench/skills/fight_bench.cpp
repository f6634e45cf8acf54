// A second of a crowded fight goes through pump and presenters, with a notebook in place of log,
// numbers, effects and sounds. That may cost twice what it takes to write the same lines alone.
#include <benchmark/benchmark.h>

#include <sstream>

#include "bench/skills/notebook.h"
#include "skills/presentation/messages.h"
#include "state/customer.h"
#include "tests/skills/collected.h"

namespace morva {
namespace {

constexpr int kUses = 300, kHits = 600, kAilments = 200;

constexpr int32 kSkills[] = {SKILL_METEOR_IMPACT, SKILL_KILLER_THROW, SKILL_FIRELANCE,
                             SKILL_STAN_BASH, SKILL_HEAL};

struct Crowd : BusyFight {
  Crowd() : BusyFight(kSkills) {}

  /// A third is the party's.
  static int32 someone(int number) { return number % 3 == 0 ? MEMBER : STRANGER; }

  /// What the tenth of a second brings that one pass of the pump shows.
  static std::vector<ServerMessage> tenth() {
    using enum SkillUsePacket::TargetKind;
    std::vector<ServerMessage> all;
    for (int i = 0; i < kUses / 10; ++i) {
      const int32 skill = kSkills[size_t(i) % std::size(kSkills)];
      const bool heals = skill == SKILL_HEAL;
      all.push_back({PI_SkillExercise,
                     SkillExercisePacketRes{int16(skill),
                                            TK_Player,
                                            someone(i),
                                            {{int8(heals ? TK_Player : TK_Monster),
                                              heals ? someone(i) : int32(SLIME), 40 + i}}}});
    }
    for (int i = 0; i < kHits / 10; ++i)
      all.push_back({PI_MonsterToAttack, MonsterToAttackResult{someone(i), BOAR, 10 + i, 1, 1}});
    for (int i = 0; i < kAilments / 10; ++i)
      all.push_back({PI_MesMonsterAddAbnormal, MesMonsterAbnormalPacket{SLIME, Abnormal::Poison}});
    return all;
  }
  void show(std::vector<ServerMessage> messages) {
    customer().part<ServerMessageManager>().messages = std::move(messages);
    NativeConnection::getServerMessageFromNative();
  }
};

void showASecondOfFight(benchmark::State& state) {
  Crowd crowd;
  for (auto _ : state) {
    state.PauseTiming();
    std::array<std::vector<ServerMessage>, 10> second;
    for (auto& tenth : second) tenth = Crowd::tenth();
    crowd.book->lines.clear();
    state.ResumeTiming();
    for (auto& tenth : second) crowd.show(std::move(tenth));
  }
  state.counters["lines"] = double(std::ranges::count(crowd.book->lines, '\n'));
}
BENCHMARK(showASecondOfFight)->Unit(benchmark::kMicrosecond);

/// Each from its number and what stands around it.
void writeTheSameLines(benchmark::State& state) {
  Crowd crowd;
  for (int i = 0; i < 10; ++i) crowd.show(Crowd::tenth());
  struct Line {
    std::string before;
    int32 number;
    std::string behind;
  };
  std::vector<Line> parts;
  std::istringstream told(crowd.book->lines);
  for (std::string line; std::getline(told, line);) {
    const auto begin = std::min(line.find_first_of("0123456789"), line.size());
    const auto end = std::min(line.find_first_not_of("0123456789", begin), line.size());
    parts.push_back({line.substr(0, begin), std::atoi(line.c_str() + begin), line.substr(end)});
  }
  std::vector<std::string> lines;
  for (auto _ : state) {
    lines.clear();
    for (const auto& [before, number, behind] : parts)
      lines.push_back(fmt::format("{}{}{}", before, number, behind));
    benchmark::DoNotOptimize(lines);
  }
  state.counters["lines"] = double(lines.size());
}
BENCHMARK(writeTheSameLines)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace morva
