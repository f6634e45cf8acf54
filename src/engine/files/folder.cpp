/*
 * Turns names given by callers into paths below a folder and reads, writes, extends, lists and
 * removes what lies there. Folder::path() is the gate: the file operations pass their name through
 * it, and it relies on insideName() to refuse whatever could climb out. The data and assets
 * folders live in one global Places, filled by searching the environment, SDL and the working
 * directory.
 */
#include "engine/files/folder.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <system_error>

#include "engine/base/global.h"

namespace morva {
namespace {

using std::filesystem::path;

path fromSystem(char* (*ask)()) {
  std::unique_ptr<char, void (*)(void*)> answer(ask(), SDL_free);
  return answer ? answer.get() : "";
}

path findData() {
  if (const char* given = std::getenv("MORVA_DATA")) return given;
  path found = fromSystem([] { return SDL_GetPrefPath(nullptr, "morva"); });
  return found.empty() ? "data" : found;
}

// The first candidate that holds an "assets" folder wins, the working directory before the
// program's own. A program in /opt/g/build/bin/ also tries /opt/g and /opt.
path findAssets() {
  if (const char* given = std::getenv("MORVA_ASSETS")) return given;
  path program = fromSystem([] { return SDL_GetBasePath(); });
  for (const path& start : {path("."), program, program / "../..", program / "../../.."})
    if (std::filesystem::is_directory(start / "assets")) return start / "assets";
  return "assets";
}

struct Places {
  Folder data{findData()};
  Folder assets{findAssets()};
};
Global<Places> places;

template <class Content>
Content readAll(const path& file) {
  std::error_code error;
  const auto size = std::filesystem::file_size(file, error);
  std::unique_ptr<std::FILE, int (*)(std::FILE*)> in(std::fopen(file.c_str(), "rb"), std::fclose);
  // Parentheses, not braces, so that this means a count of zeros. After an error file_size() gives
  // the largest number there is, hence the 0.
  Content content(in && !error ? size_t(size) : 0, 0);
  if (!in || error || std::fread(content.data(), 1, content.size(), in.get()) != content.size())
    throw std::system_error(error ? error.value() : errno, std::generic_category(),
                            "can't read " + file.string());
  return content;
}

}  // namespace

const Folder& dataFolder() { return places->data; }
const Folder& assets() { return places->assets; }
// Assigns into the standing object, so a reference taken from assets() earlier sees the new root
// as well.
void setAssets(const path& root) { places->assets = Folder(root); }

Folder::Folder(const std::filesystem::path& root)
    : _root(std::filesystem::absolute(root).lexically_normal()) {
  if (!_root.has_filename()) _root = _root.parent_path();  // no slash at its end
}

path Folder::path(std::string_view name) const {
  const std::string& root = _root.native();
  // The character after the root must be a slash: with the root /g/data, "/g/data/a.png" becomes
  // "a.png", but "/g/database" is not taken for a file in it. The root alone has no slash to drop,
  // hence the min().
  if (name.starts_with(root) && (name.size() == root.size() || name[root.size()] == '/'))
    name.remove_prefix(std::min(root.size() + 1, name.size()));
  return name.empty() ? _root : _root / insideName(name);
}

std::string insideName(std::string_view name) {
  if (name.starts_with('/')) name.remove_prefix(1);
  bool inside = name.find_first_of(std::string_view("\\:\0", 3)) == name.npos;
  // Runs once more when from equals the size, so an empty name and a slash at the end ("a/") yield
  // an empty part and are refused, like "a//b". "a..b" passes, as only whole parts count.
  for (size_t from = 0; inside && from <= name.size();) {
    size_t to = std::min(name.find('/', from), name.size());
    auto part = name.substr(from, to - from);
    inside = !part.empty() && part != "." && part != "..";
    from = to + 1;
  }
  if (!inside) throw DataError("a file name that leads elsewhere: " + std::string(name));
  return std::string(name);
}

bool Folder::has(std::string_view name) const {
  std::error_code none;
  return std::filesystem::exists(path(name), none);
}

Bytes Folder::read(std::string_view name) const { return readAll<Bytes>(path(name)); }
std::string Folder::readText(std::string_view name) const {
  return readAll<std::string>(path(name));
}

void Folder::write(std::string_view name, ByteView bytes, NewFile::Readers readers) const {
  NewFile file(path(name), readers);
  file.write(bytes);
  file.keep();
}
void Folder::writeText(std::string_view name, std::string_view text,
                       NewFile::Readers readers) const {
  write(name, asBytes(text), readers);
}

void Folder::append(std::string_view name, ByteView bytes) const {
  const auto file = path(name);
  std::filesystem::create_directories(file.parent_path());
  std::error_code none;
  const bool old = std::filesystem::exists(file, none);
  // Remembered before anything is added, since a failure cuts the file back to this length.
  const auto size = old ? std::filesystem::file_size(file) : 0;
  std::FILE* out = std::fopen(file.c_str(), "ab");
  bool whole = out && std::fwrite(bytes.data(), 1, bytes.size(), out) == bytes.size();
  int error = whole ? 0 : errno;
  // fwrite() may only fill a buffer, so a full disk can show up first on closing. An earlier error
  // keeps its number. Closing also comes before the cut, or buffered bytes would land after it.
  if (out && std::fclose(out) != 0 && whole) whole = false, error = errno;
  if (whole) return;
  if (out) std::filesystem::resize_file(file, size, none);
  throw std::system_error(error, std::generic_category(), "can't add to " + file.string());
}

bool Folder::remove(std::string_view name) const {
  auto file = path(name).lexically_normal();
  // An empty name and the folder's own path both lead to the root, and remove_all() would take
  // everything with it.
  if (file == _root || !file.has_filename())
    throw DataError("the whole folder is not to be removed");
  return std::filesystem::remove_all(file) > 0;
}

std::vector<std::string> Folder::list(std::string_view name) const {
  std::vector<std::string> names;
  std::error_code none;
  // With an error code, a folder that can't be opened gives an empty range instead of throwing.
  for (const auto& entry : std::filesystem::directory_iterator(path(name), none))
    names.push_back(entry.path().filename().string());
  std::ranges::sort(names);
  return names;
}

}  // namespace morva
