// A script that counts, beside a bare switch over the same bytes; and reading a group's files,
// beside inflating them.
#include <benchmark/benchmark.h>

#include <cstring>
#include <filesystem>

#include "gfx/archives/archive.h"
#include "sampleworld/scripts/assembler.h"
#include "sampleworld/scripts/texts.h"
#include "script/engine/interpreter.h"
#include "tests/allocations.h"

namespace morva {
namespace {

constexpr int32 kCounter = 2030, kRounds = 300'000;  // of two commands each

const FieldScripts& counting() {
  static const FieldScripts scripts = [] {
    const auto text = "entry 0\n again:\n set $2030 + 1\n check $2030 < 300000 again -\n end";
    FieldScripts made;
    made.readCode(sample::assemble(200, text).at("sc_200.bin"));
    return made;
  }();
  return scripts;
}

void runsAScript(benchmark::State& state) {
  Script script;
  script.field = counting();
  const auto before = allocations;
  for (auto _ : state) {
    script.variables.setParam(kCounter, 0);
    script.scriptStart(0, CALL_NESTED, 260);
    script.scriptMain();
    if (script.variables.getParam(kCounter) != kRounds) state.SkipWithError("it didn't count");
  }
  if (allocations > before + 100) state.SkipWithError("it allocates");
  state.SetItemsProcessed(state.iterations() * 2 * kRounds);
}
BENCHMARK(runsAScript)->Unit(benchmark::kMillisecond);

int32 runBareSwitch(ByteView code) {
  std::array<int32, 122> registers{};
  size_t at = 0;
  const auto number = [&] {
    uint32 value;
    std::memcpy(&value, &code[at], sizeof value);
    at += sizeof value;
    return int32(__builtin_bswap32(value));
  };
  for (;;) switch (code[at++]) {
      case 25: {
        const int32 how = code[at++];
        int32& target = registers.at(size_t(number() - 2000));
        const int32 operand = number();
        if (how == 0) target += operand;
        break;
      }
      case 41: {
        const int32 how = code[at++];
        const int32 value = registers.at(size_t(number() - 2000)), with = number();
        const int32 whenTrue = number(), otherwise = number();
        const int32 target = how == 6 && value < with ? whenTrue : otherwise;
        if (target || (how == 6 && value < with)) at = size_t(target);
        break;
      }
      default:
        return registers.at(kCounter - 2000);
    }
}

void runsABareSwitch(benchmark::State& state) {
  for (auto _ : state)
    if (runBareSwitch(counting().code()) != kRounds) state.SkipWithError("it didn't count");
  state.SetItemsProcessed(state.iterations() * 2 * kRounds);
}
BENCHMARK(runsABareSwitch)->Unit(benchmark::kMillisecond);

void readsAGroup(benchmark::State& state) {
  const auto& files = sample::scriptsOf(200);
  for (auto _ : state) {
    FieldScripts scripts;
    scripts.readMap(files.at("MAPINFO_200_60.BIN"));
    scripts.readShops(files.at("shop_db_200.bin"));
    scripts.readCode(files.at("sc_200.bin"));
    benchmark::DoNotOptimize(scripts);
  }
}
BENCHMARK(readsAGroup)->Unit(benchmark::kMicrosecond);

void inflatesAGroup(benchmark::State& state) {
  const auto file = std::filesystem::temp_directory_path() / "morva_scripts_bench.zip";
  sample::writeArchive(file, sample::scriptsOf(200), "key");
  {
    const Archive archive(file);
    const auto names = archive.names();
    for (auto _ : state)
      for (const char* name : {"MAPINFO_200_60.BIN", "shop_db_200.bin", "sc_200.bin"})
        benchmark::DoNotOptimize(
            archive.read(size_t(std::ranges::find(names, name) - names.begin()), "key"));
  }
  std::filesystem::remove(file);
}
BENCHMARK(inflatesAGroup)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace morva
