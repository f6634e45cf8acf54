/*
 * Unscrambles a settings file from the archive and copies the numbers of one key in it to
 * featureConfig().
 */
#include "engine/base/log.h"
#include "foundation/lines.h"
#include "foundation/parse.h"
#include "foundation/scramble.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "state/settings/configuration.h"
#include "state/settings/feature_config.h"

namespace morva {

bool ReadCommonSettings() try {
  constexpr std::string_view kIslands = "settingsDrawBaseIslandSeperate=";
  auto file = NativeUnzip::getZipedFile("common.zip", "common/common_settings.bin");
  if (!file) {
    logError("common_settings.bin is missing");
    return false;
  }
  const auto plain = scrambled(*file);
  std::optional<std::string_view> islands;
  // The last line with the key wins; islands is a view into the text of plain, which has to
  // outlive it.
  for (auto line : linesOf(asText(plain)))
    if (line.starts_with(kIslands)) islands = line.substr(kIslands.size());
  if (!islands) return true;

  auto& list = featureConfig().settingsFixDrawBaseIsland;
  list.clear();
  // Numbers read before a damaged one stay: "4,x,7" leaves 4 and returns false.
  for (const auto& island : splitAt(*islands, ",")) list.push_back(valueOf(island));
  return true;
} catch (const std::exception&) {
  logException(std::current_exception(), "in common_settings.bin");
  return false;
}

}  // namespace morva
