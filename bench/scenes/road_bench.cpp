// How long a player waits who has everything downloaded: from the program's start to the title's
// start button, and from there to the characters. Plays the real game in a real window, so it needs
// a display: xvfb-run build/release/scenes_bench
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "ui/ui_fade_screen_manager.h"

namespace morva {
namespace {

namespace fs = std::filesystem;

struct Answer {
  double time;  // seconds since the program was started
  std::string text;
};

/// Lets the game do the commands, one a line.
std::vector<Answer> play(const fs::path& folder, const char* commands) {
  const auto game = fs::read_symlink("/proc/self/exe").parent_path() / "morva";
  std::ofstream(folder / "commands") << commands;
  const auto line = fmt::format("cd '{}' && MORVA_DATA=data exec '{}' --drive <commands 2>log",
                                folder.string(), game.string());
  const auto begin = std::chrono::steady_clock::now();
  std::unique_ptr<FILE, int (*)(FILE*)> output(popen(line.c_str(), "r"), pclose);
  std::vector<Answer> answers(1);
  char text[1024];
  while (std::fgets(text, sizeof text, output.get())) {
    auto& answer = answers.back();
    answer.text += text;
    if (std::string_view(text).starts_with("error"))
      throw std::runtime_error(fmt::format("{}see {}", text, (folder / "log").string()));
    if (std::string_view(text) != "ok\n") continue;
    answer.time = std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
    answers.emplace_back();
  }
  return answers;
}

/// A folder in which the game has been played once.
fs::path playedFolder() {
  auto folder = fs::temp_directory_path() / "morva-road-bench";
  fs::remove_all(folder);
  fs::create_directories(folder);
  play(folder, R"(until "同意する" 10
tap "同意する"
until "ダウンロード" 20
tap "OK"
until "お知らせ" 20
tap "閉じる"
until "ゲームスタート" 20
quit
)");
  return folder;
}

void road(benchmark::State& state) {
  static const fs::path folder = playedFolder();
  for (auto _ : state) {
    auto answers = play(folder, R"(until "ゲームスタート" 20
longest
tap "ゲームスタート"
until "Willow" 20
tap "Willow"
until "Mira" 20
frames 30
longest
quit
)");
    // The button is pressed two frames before a tap is done.
    constexpr double kTap = 2.0 / 30, kFade = UIFadeScreenManager::FadeOutDefaultSecond;
    const double toWorlds = answers[3].time - answers[2].time + kTap,
                 toCharacters = answers[5].time - answers[4].time + kTap - kFade;
    state.SetIterationTime(answers[0].time);
    state.counters["charactersMs"] = (toWorlds + toCharacters) * 1000;
    state.counters["longestFrameToTitleMs"] = std::stod(answers[1].text);
    state.counters["longestFrameAfterMs"] = std::stod(answers[7].text);
  }
}
BENCHMARK(road)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond)
    ->Iterations(1)
    ->Repetitions(5)
    ->ReportAggregatesOnly()
    ->ComputeStatistics("best",
                        [](const std::vector<double>& all) { return std::ranges::min(all); });

}  // namespace
}  // namespace morva
