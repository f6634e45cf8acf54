// Filling the master database, beside the sqlite3 shell that reads the same script.
#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <sqlite3.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "state/master/db_access.h"

namespace morva {
namespace {

// Times how long DBAccess takes to run one big script of INSERT lines, and how long the sqlite3
// shell takes for the same text. Both benchmarks get it from script(), which makes it once, in
// memory and as a temporary file. The first feeds in the text and counts the rows afterwards, the
// second redirects the file into the shell.
constexpr int kRows = 300'000;

struct Script {
  Script() {
    text =
        "CREATE TABLE ItemMaster (ItemID,Name,Type,BuyPrice,SellPrice,Attack,Defence,Range,Slot,"
        "Level,Model,Texture,Mode,Comment,Script);\n";
    for (int id = 1; id <= kRows; ++id)
      text += fmt::format(
          "INSERT INTO ItemMaster VALUES ({},'旅人の剣{}',19,{},{},{},0,2,1,{},201,{},64,"
          "'軽くて振りやすい。@It''s a traveller''s friend.','');\n",
          id, id % 977, id * 3, id, id % 500, id % 200, id % 90);
    // The unnamed stream closes at the end of this statement, so the file is complete before the
    // shell reads it.
    std::ofstream(file) << text;
  }
  ~Script() { std::filesystem::remove(file); }

  std::string text;
  std::filesystem::path file = std::filesystem::temp_directory_path() / "morva_master_data.sql";
};
const Script& script() {
  static const Script made;
  return made;
}

void fillsTheDatabase(benchmark::State& state) {
  const auto& text = script().text;
  DBAccess db;
  for (auto _ : state) {
    db.OpenDB();
    db.ExecSQL(asBytes(text));
  }
  int rows = 0;
  auto count = [](void* rows, int, char** values, char**) {
    *static_cast<int*>(rows) = std::atoi(values[0]);
    return 0;
  };
  // Stands outside the timed loop. The script's doubled quote has to be stored as a single one for
  // a row to count.
  sqlite3_exec(db.DB(), "SELECT count(*) FROM ItemMaster WHERE Comment LIKE '%It''s a%'", count,
               &rows, nullptr);
  if (rows != kRows) state.SkipWithError("rows are missing");
}
BENCHMARK(fillsTheDatabase)->Unit(benchmark::kMillisecond)->UseRealTime();

void fillsItByTheShell(benchmark::State& state) {
  auto command = "sqlite3 -bail :memory: < " + script().file.string();
  for (auto _ : state)
    if (std::system(command.c_str())) state.SkipWithError("the shell fails");
}
BENCHMARK(fillsItByTheShell)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace morva
