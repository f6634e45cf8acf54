// Archives as the game's resources come in: every entry is locked with a password.
#pragma once
#include <filesystem>
#include <map>
#include <string>

#include "engine/base/bytes.h"

namespace morva::sample {

using Entries = std::map<std::string, Bytes>;

/// Replaces the file, and makes the folders above it. Throws std::runtime_error when it can't.
void writeArchive(const std::filesystem::path& file, const Entries& entries,
                  const std::string& password);
/// Adds the entry when there is none of that name.
void replaceEntry(const std::filesystem::path& file, const std::string& name, const Bytes& bytes,
                  const std::string& password);

}  // namespace morva::sample
