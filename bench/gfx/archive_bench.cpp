// Reading every entry of an archive of 100 MB, beside the archive library's own way, and beside
// 7-Zip, which tests the same file.
#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <zip.h>

#include <atomic>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include "gfx/archives/archive.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/models/archive.h"

namespace morva {
namespace {

// Times three readers on one large encrypted archive, which is built on first use and removed at
// exit. readAll shares the entries out among threads; the project's Archive and libzip both go
// through it and differ only in the function that open gives them. 7-Zip runs as a process of its
// own.
constexpr const char* kPassword = "key";

/// The sample world's resources, over and over.
struct LargeArchive {
  LargeArchive() {
    sample::Entries once, all;
    const auto languages = sample::allArchives({});
    for (auto& [name, entries] : languages.front())
      for (auto& [entry, bytes] : entries) once[name + "/" + entry] = bytes;
    // Written once just to learn its packed size: if that were 3 MB, 100,000,000 / 3,000,000 + 1 =
    // 34 copies would follow. The second call then writes the large archive to the same path.
    sample::writeArchive(file, once, kPassword);
    const auto copies = 100'000'000 / std::filesystem::file_size(file) + 1;
    // The number in front keeps the names of the copies apart; otherwise they would replace each
    // other in the map.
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

/// On all cores. `open` gives each of them a function that reads an entry.
void readAll(size_t entries, auto open) {
  std::atomic<size_t> next = 0;
  std::vector<std::thread> workers;
  for (unsigned i = 0; i < std::thread::hardware_concurrency(); ++i)
    workers.emplace_back([&] {
      // Called within the thread, so each worker can have a reader of its own.
      const auto read = open();
      // The atomic counter gives each entry to exactly one worker, and a worker that is done early
      // takes more.
      for (size_t entry; (entry = next++) < entries;) benchmark::DoNotOptimize(read(entry));
    });
  for (auto& worker : workers) worker.join();
}

void readsEveryEntry(benchmark::State& state) {
  // Builds the file before the timing starts.
  largeArchive();
  for (auto _ : state) {
    const Archive archive(largeArchive());
    readAll(archive.names().size(),
            [&] { return [&](size_t entry) { return archive.read(entry, kPassword); }; });
  }
}
// The work is done in other threads, so the time of the main thread alone would say little.
BENCHMARK(readsEveryEntry)->Unit(benchmark::kMillisecond)->UseRealTime();

/// By its own decipherer and unpacker.
void readsEveryEntryByTheLibrary(benchmark::State& state) {
  largeArchive();
  const size_t entries = Archive(largeArchive()).names().size();
  for (auto _ : state)
    readAll(entries, [&] {
      // Each worker opens the file itself, as a libzip handle isn't made for use by several
      // threads at once. The deleter closes it without writing.
      std::shared_ptr<zip_t> archive(zip_open(largeArchive().c_str(), ZIP_RDONLY, nullptr),
                                     zip_discard);
      // The copy of the pointer keeps the archive open as long as the function lives.
      return [archive, &state](size_t entry) {
        zip_stat_t about;
        zip_stat_index(archive.get(), entry, 0, &about);
        Bytes bytes(about.size + 1);  // reading on to the end checks the sum
        auto* file = zip_fopen_index_encrypted(archive.get(), entry, 0, kPassword);
        size_t got = 0;
        // Ends at zero as well as at an error; the size check below tells them apart.
        for (zip_int64_t count; (count = zip_fread(file, &bytes[got], bytes.size() - got)) > 0;)
          got += size_t(count);
        zip_fclose(file);
        if (got != about.size) state.SkipWithError("the library fails");
        return bytes;
      };
    });
}
BENCHMARK(readsEveryEntryByTheLibrary)->Unit(benchmark::kMillisecond)->UseRealTime();

void readsEveryEntryBy7Zip(benchmark::State& state) {
  auto command = fmt::format("7z t -p{} {} >/dev/null", kPassword, largeArchive().string());
  // A status other than zero means that the test of the archive failed.
  for (auto _ : state)
    if (std::system(command.c_str())) state.SkipWithError("7-Zip fails");
}
BENCHMARK(readsEveryEntryBy7Zip)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace morva
