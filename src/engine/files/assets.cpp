/*
 * Reads and lists files below one folder, whose name is kept for the whole program and can be
 * replaced.
 */
#include "engine/files/assets.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>

namespace morva {
namespace {

std::string& folder() {
  static std::string name = "assets";
  return name;
}

}  // namespace

void setAssetFolder(std::string name) { folder() = std::move(name); }

std::optional<std::string> readAsset(const std::string& name) {
  // An absolute name would replace the folder when joined to it, and ".." could lead out of it.
  if (name.empty() || name[0] == '/' || name.find("..") != std::string::npos) return std::nullopt;
  auto path = std::filesystem::path(folder()) / name;
  if (!std::filesystem::is_regular_file(path)) return std::nullopt;
  std::ostringstream content;
  // An empty file gives an empty string, not none.
  content << std::ifstream(path, std::ios::binary).rdbuf();
  return std::move(content).str();
}

std::vector<std::string> listAssets(const std::string& name) {
  std::vector<std::string> names;
  // With an error code, a folder that is missing gives an empty list instead of an exception.
  std::error_code none;
  for (auto& entry :
       std::filesystem::directory_iterator(std::filesystem::path(folder()) / name, none))
    if (entry.is_regular_file()) names.push_back(entry.path().filename().string());
  std::ranges::sort(names);
  return names;
}

}  // namespace morva
