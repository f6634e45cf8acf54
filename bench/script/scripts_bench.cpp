// A script that counts, beside a bare switch over the same bytes; reading a group's files, beside
// inflating them; objects that grow, beside writing their scales; and reading the ark's harbours,
// beside deciphering them.
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <filesystem>

#include "engine/base/global.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "foundation/aes_cipher.h"
#include "gfx/archives/archive.h"
#include "presentation/script/script_effect_manager.h"
#include "sampleworld/contents/archives.h"
#include "sampleworld/models/effects/effects.h"
#include "sampleworld/scripts/assembler.h"
#include "sampleworld/scripts/texts.h"
#include "script/engine/interpreter.h"
#include "script/ui/journeys.h"
#include "tests/allocations.h"

namespace morva {
namespace {

// Times four jobs, each beside the bare work at its core: a counting script, the reading of a
// group's files, growing objects and the ark's tables; a small bonus script is timed by itself.
// Both sides of a pair start from the same data, such as the bytes from counting() or the tables
// that Ark keeps, so the difference is what the engine adds. Several benches check their result or
// their allocations and skip with an error, so a run that did nothing can't pass for a fast one.
constexpr int32 kCounter = 2030, kRounds = 300'000;  // of two commands each

const FieldScripts& counting() {
  static const FieldScripts scripts = [] {
    // The text repeats kCounter and kRounds as plain figures, so they have to be changed together.
    // The first command sets the counter to 0, which lets every run start anew; then 1 is added
    // until the counter is no longer below 300000, and the script ends with exactly kRounds.
    const auto text =
        "entry 0\n set $2030 = 0\n again:\n set $2030 + 1\n check $2030 < 300000 again -\n end";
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
    script.scriptStart(0, CALL_NESTED, 260);
    script.scriptMain();
    if (script.variables.getParam(kCounter) != kRounds) state.SkipWithError("it didn't count");
  }
  // Up to 100 allocations in all are let through, for what is made once; one per command would
  // come to 600,000 in a single iteration.
  if (allocations > before + 100) state.SkipWithError("it allocates");
  state.SetItemsProcessed(state.iterations() * 2 * kRounds);
}
BENCHMARK(runsAScript)->Unit(benchmark::kMillisecond);

/// Of an item: status is reckoned from many.
void runsABonus(benchmark::State& state) {
  Script script;
  const auto text = "entry 0\n set $2030 = 1\n end";
  FieldScripts made;
  made.readCode(sample::assemble(200, text).at("sc_200.bin"));
  for (auto _ : state) script.runBonus(made.code(), 0);
}
BENCHMARK(runsABonus)->Unit(benchmark::kNanosecond);

/// The same two commands with all that they can do, read as safely, and nothing else.
int32 runBareSwitch(ByteView bytes) {
  // Room for the variables 2000 to 2121; at() throws for others. kCounter lies at index 30.
  std::vector<int32> registers(122);
  CodeReader code(bytes);
  const auto value = [&](int32 id) -> int32& { return registers.at(size_t(id - 2000)); };
  for (;;) switch (code.readOpcode()) {
      case 25: {
        // The low four bits of how choose the operation, and 0x10 says that the operand is a
        // variable's number: 0x10 adds a variable's value, 0x00 a plain number. Each read moves
        // the reader on, so the order of these lines is the layout of the command.
        const int32 how = code.byte();
        int32& target = value(code.read<int32>());
        int32 operand = code.read<int32>();
        if (how & 0x10) operand = value(operand);
        switch (how & 0xF) {
          case 0:
            target += operand;
            break;
          case 1:
            target -= operand;
            break;
          case 2:
            target *= operand;
            break;
          case 4:
            target &= operand;
            break;
          case 5:
            target |= operand;
            break;
          case 9:
            target ^= operand;
            break;
          case 11:
            target = operand;
            break;
          default:
            // No run counts to -1, so an operation that isn't known here shows up as an error in
            // the bench.
            return -1;
        }
        break;
      }
      case 41: {
        const int32 how = code.byte(), a = value(code.read<int32>()), b = code.read<int32>();
        const int32 whenTrue = code.read<int32>(), otherwise = code.read<int32>();
        bool holds = false;
        switch (how) {
          case 0:
            holds = a <= b;
            break;
          case 1:
            holds = a >= b;
            break;
          case 2:
            holds = a == b;
            break;
          case 3:
            holds = a != b;
            break;
          case 5:
            holds = a > b;
            break;
          case 6:
            holds = a < b;
            break;
          default:
            break;
        }
        // A target of 0 means no jump, and the reader goes on with the next command. The counting
        // script jumps back while its counter is below 300000, then falls through to its end.
        if (const int32 target = holds ? whenTrue : otherwise) code.jump(target);
        break;
      }
      default:
        return value(kCounter);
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
    // In a block of its own, so that the archive is gone before its file is removed.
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

// ---- Objects that grow

constexpr int32 kObjects = 255;

struct Stage {
  Stage() {
    resetGlobals();
    settings().set("ZIP_PASSWORD", "key");
    sample::writeArchive(dataFolder().root() / "effect.zip",
                         {{"effect_1.d4d", sample::effectFiles().at("effect_17384.d4d")}}, "key");
    auto& effects = SceneObject::create("effects").add<ScriptEffectManager>();
    for (int32 i = 0; i < kObjects; ++i) {
      effects.addEffect("effect.zip", "effect_1.d4d", {float(i), 0, 0}, 0, i);
      // Set number i leads back to the effect just added, so objects[i] belongs to number i.
      objects.push_back(effects.findEffectBySetNo(i)->getEffect());
    }
  }
  ~Stage() { resetGlobals(); }
  std::vector<Ref<Object3D>> objects;
};
constexpr Vector3 kStep{.001f, .001f, .001f};

void letsObjectsGrow(benchmark::State& state) {
  Stage stage;
  ScaleAnimations scales;
  scales.resize(kObjects);
  for (int32 i = 0; i < kObjects; ++i)
    scales.slot(i) = {i, kStep, 200, 200, ScaleAnimations::FOR_EVER, true};
  // One pass ahead of the count, so that what is made only the first time isn't held against the
  // loop, where not one allocation is allowed.
  scales.pass(1);
  const auto before = allocations;
  for (auto _ : state) scales.pass(1);
  if (allocations != before) state.SkipWithError("it allocates");
  if (stage.objects[7]->m_scale.x == 1) state.SkipWithError("nothing grows");
}
BENCHMARK(letsObjectsGrow);

void writesTheSameScales(benchmark::State& state) {
  Stage stage;
  for (auto _ : state)
    for (auto& object : stage.objects) object->m_scale += kStep;
}
BENCHMARK(writesTheSameScales);

// ---- The ark

struct Ark {
  Ark() {
    resetGlobals();
    settings().set("ZIP_PASSWORD", "key");
    settings().set("CIPHER_KEY", kKey);
    std::string names = "Islands\n", places;
    for (int i = 0; i < 1000; ++i) {
      // Every tenth quay opens a new harbour, so 1000 quays make the 100 harbours that readsTheArk
      // asks for. At i = 10 the names get "10@Harbour" and "10,Quay 10", and the places
      // "10,210,96,60".
      if (i % 10 == 0) names += fmt::format("{}@Harbour\n", i);
      names += fmt::format("{},Quay {}\n", i, i);
      places += fmt::format("{},{},96,60\n", i, 200 + i);
    }
    // Names first, then places: the archive below takes them by index. They are kept so that
    // deciphersItsLines works on the same enciphered text.
    for (const auto* text : {&names, &places}) tables.push_back(sample::enciphered(*text, kKey));
    const std::string folder = "ark/region_japan/";
    sample::writeArchive(dataFolder().root() / "ark.zip",
                         {{folder + "Ark.dat", bytesOf(tables[0])},
                          {folder + "MapTable_Ark.dat", bytesOf(tables[1])},
                          {folder + "Seal.dat", bytesOf(sample::enciphered("205", kKey))}},
                         "key");
  }
  ~Ark() { resetGlobals(); }
  static Bytes bytesOf(const std::string& text) { return {text.begin(), text.end()}; }
  static constexpr const char* kKey = "0123456789abcdef";
  std::vector<std::string> tables;
};

void readsTheArk(benchmark::State& state) {
  Ark ark;
  for (auto _ : state)
    if (readArk(TYPE_ARK_AREA).at(0).harbours.size() != 100)
      state.SkipWithError("some are missing");
}
BENCHMARK(readsTheArk)->Unit(benchmark::kMicrosecond);

void deciphersItsLines(benchmark::State& state) {
  Ark ark;
  // The tables come straight from memory, so neither unpacking nor sorting into harbours is
  // counted.
  for (auto _ : state)
    for (const auto& table : ark.tables) benchmark::DoNotOptimize(decipheredLines(table));
}
BENCHMARK(deciphersItsLines)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace morva
