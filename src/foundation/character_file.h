// Small files of lines that each character keeps on this device: chat phrases, familiars' orders.
#pragma once
#include <string>
#include <vector>

namespace morva {

/// Who a file belongs to. Names change hands, ids don't.
struct FileOwner {
  std::string name;
  std::string id;  // as it stands behind the name; empty for a character without one
};

// `kind` is "FixedPhrase" or "FamiliarAI". What can't be read or written throws.

/// All lines, the first of which names the character. Makes the file when there is none and it can.
std::vector<std::string> readMySettingFile(const std::string& kind, const FileOwner& owner);
void writeMySettingFile(const std::string& kind, const std::vector<std::string>& lines,
                        const FileOwner& owner);
void removeMySettingFile(const std::string& kind, const FileOwner& owner);

/// Brings along what older versions kept beside the data folder, where phones call that "files".
/// What can't be moved stays, and is logged.
void takeOldSettingFiles(const std::string& kind);

}  // namespace morva
