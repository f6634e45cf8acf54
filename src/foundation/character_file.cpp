/*
 * Keeps a character's lines in numbered text files, one folder for each kind, such as
 * FixedPhrase/FixedPhrase0.txt. A number says nothing about the owner, so reading, writing and
 * removing begin with search(), which finds the character's file or the lowest free number. The
 * owner is told by a line in the file and, as a second witness, by a preference kept under the
 * file's name; remember() keeps the two in step.
 */
#include "foundation/character_file.h"

#include <set>

#include "engine/base/log.h"
#include "engine/files/folder.h"
#include "engine/settings/preferences.h"
#include "foundation/parse.h"
#include "foundation/text.h"

namespace morva {
namespace {

constexpr std::string_view kByteOrderMark = "\uFEFF";

std::string fileName(const std::string& kind, int32 number) {
  return fmt::format("{0}/{0}{1}.txt", kind, number);
}

std::vector<std::string> readLines(const std::string& file) {
  std::string text = dataFolder().readText(file);
  if (text.starts_with(kByteOrderMark)) text.erase(0, kByteOrderMark.size());
  auto lines = splitAt(replaced(text, "\r\n", "\n"), "\n");
  if (lines.back().empty()) lines.pop_back();
  return lines;
}

/// What names a character: one line, whatever stands in the name.
std::string lineOf(const FileOwner& owner) {
  std::string line = owner.name + owner.id;
  std::ranges::replace_if(line, [](char c) { return c == '\n' || c == '\r'; }, ' ');
  return line;
}

/// Whose a file is stands in the preferences, too, should its own line be damaged.
void remember(const std::string& file, const FileOwner& owner) {
  if (const auto line = lineOf(owner); preferences().get(file, "") != line)
    preferences().set(file, line);
}

// The lines come without the owner's, which is put before them here. readMySettingFile() returns
// it as the first, so what was read must lose that one before it is written back. A write that
// throws leaves the preference as it was.
void writeLines(const std::string& file, const FileOwner& owner,
                const std::vector<std::string>& lines) {
  std::string text = fmt::format("{}{}\n", kByteOrderMark, lineOf(owner));
  for (auto& line : lines) text += line + '\n';
  dataFolder().writeText(file, text);
  remember(file, owner);
}

/// The line that names a file's character.
std::string ownerLine(const std::string& file) {
  auto lines = readLines(file);
  size_t at = !lines.empty() && lines[0].starts_with("FIXED PHRASE USE WORLD:");
  return at < lines.size() ? lines[at] : "";
}

struct Search {
  std::string found;  // empty when the character has no file
  int32 free = 0;     // the lowest number that no file bears
};

Search search(const std::string& kind, const FileOwner& owner) {
  // In order, so that the loop below finds the lowest gap in one pass: with 0, 1 and 3 taken,
  // `free` stops at 2.
  std::set<int32> numbers;
  // A number counts only if it gives the same name again: FixedPhrase07.txt reads as 7, but 7 is
  // written FixedPhrase7.txt.
  for (auto& name : dataFolder().list(kind))
    if (name.starts_with(kind) && name.ends_with(".txt"))
      if (auto number = parseInt(name.substr(kind.size(), name.size() - kind.size() - 4));
          number && *number >= 0 && fileName(kind, *number) == kind + "/" + name)
        numbers.insert(*number);
  Search result;
  std::string remembered, sameName;
  const auto isOwners = [&](const std::string& line) {
    return !owner.id.empty() && line.ends_with(owner.id);
  };
  for (int32 number : numbers) {
    if (number == result.free) ++result.free;
    std::string file = fileName(kind, number), line = ownerLine(file);
    if (result.found.empty() && isOwners(line)) result.found = file;
    if (remembered.empty() && isOwners(preferences().get(file, ""))) remembered = file;
    if (sameName.empty() && !line.empty() && line == lineOf({owner.name})) sameName = file;
  }
  // The id in the file itself wins, then the id in the preference, then a line that is the bare
  // name, as a character without an id leaves it.
  if (result.found.empty()) result.found = remembered.empty() ? sameName : remembered;
  return result;
}

}  // namespace

std::vector<std::string> readMySettingFile(const std::string& kind, const FileOwner& owner) {
  auto [file, free] = search(kind, owner);
  if (!file.empty()) {
    auto lines = readLines(file);
    const auto first = preferences().get(file, "");
    // With "Ann7" remembered and "Ann7?Hello" in the file, one character stands where the line
    // break was, and "Hello" becomes a line of its own again.
    const bool hasLostItsEnd = !first.empty() && !lines.empty() && lines[0].starts_with(first) &&
                               lines[0].size() > first.size();
    if (hasLostItsEnd) lines.insert(lines.begin() + 1, lines[0].substr(first.size() + 1));
    remember(file, owner);
    return lines;
  }
  try {
    writeLines(fileName(kind, free), owner, {});
  } catch (const std::exception&) {  // a full device has nothing to read either
    logException(std::current_exception(), "while a character's file was made");
  }
  return {lineOf(owner)};
}

void writeMySettingFile(const std::string& kind, const std::vector<std::string>& lines,
                        const FileOwner& owner) {
  auto [file, free] = search(kind, owner);
  writeLines(file.empty() ? fileName(kind, free) : file, owner, lines);
}

void removeMySettingFile(const std::string& kind, const FileOwner& owner) {
  // The preference may stay: search() asks only for files that the folder lists, and the next one
  // written under this number sets it anew.
  if (auto file = search(kind, owner).found; !file.empty()) dataFolder().remove(file);
}

void takeOldSettingFiles(const std::string& kind) {
  namespace fs = std::filesystem;
  const auto& root = dataFolder().root();
  if (root.filename() != "files" || !fs::is_directory(root.parent_path() / kind)) return;
  const auto take = [&](const fs::path& old) {
    auto file = kind + "/" + old.filename().string();
    // Its number says nothing: the owner stands inside.
    if (dataFolder().has(file)) file = fileName(kind, search(kind, {}).free);
    fs::create_directories(root / kind);
    // On phones a rename replaces a file of the same name, hence the other number chosen above.
    fs::rename(old, root / file);
    preferences().remove(file);  // of one that bore this number
  };
  for (const auto& old : fs::directory_iterator(root.parent_path() / kind)) {
    try {
      if (old.is_regular_file()) take(old.path());
    } catch (const std::exception& error) {
      logError("{} stays where it is: {}", old.path().filename().string(), error.what());
    }
  }
}

}  // namespace morva
