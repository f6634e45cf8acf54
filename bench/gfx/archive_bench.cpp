// Reading every entry of an archive of 100 MB, beside 7-Zip, which tests the same file.
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <atomic>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include "gfx/archives/archive.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/models/archive.h"

namespace morva {
namespace {

constexpr const char* kPassword = "key";

/// The sample world's resources, over and over.
struct LargeArchive {
  LargeArchive() {
    sample::Entries once, all;
    for (auto& [name, entries] : sample::allArchives({}))
      for (auto& [entry, bytes] : entries) once[name + "/" + entry] = bytes;
    sample::writeArchive(file, once, kPassword);
    const auto copies = 100'000'000 / std::filesystem::file_size(file) + 1;
    for (size_t copy = 0; copy < copies; ++copy)
      for (auto& [name, bytes] : once) all[std::to_string(copy) + "/" + name] = bytes;
    sample::writeArchive(file, all, kPassword);
  }
  ~LargeArchive() { std::filesystem::remove(file); }

  std::filesystem::path file = std::filesystem::temp_directory_path() / "morva_archive_bench.zip";
};
const std::filesystem::path& largeArchive() {
  static const LargeArchive made;
  return made.file;
}

void readsEveryEntry(benchmark::State& state) {
  largeArchive();
  for (auto _ : state) {
    Archive archive(largeArchive());
    std::atomic<size_t> next = 0;
    std::vector<std::thread> workers;
    for (unsigned i = 0; i < std::thread::hardware_concurrency(); ++i)
      workers.emplace_back([&] {
        for (size_t entry; (entry = next++) < archive.names().size();)
          benchmark::DoNotOptimize(archive.read(entry, kPassword));
      });
    for (auto& worker : workers) worker.join();
  }
}
BENCHMARK(readsEveryEntry)->Unit(benchmark::kMillisecond)->UseRealTime();

void readsEveryEntryBy7Zip(benchmark::State& state) {
  auto command = fmt::format("7z t -p{} {} >/dev/null", kPassword, largeArchive().string());
  for (auto _ : state)
    if (std::system(command.c_str())) state.SkipWithError("7-Zip fails");
}
BENCHMARK(readsEveryEntryBy7Zip)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace morva
