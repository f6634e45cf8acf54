/*
 * Works out what fish are worth and how they read in texts, and finds their kinds by number. It
 * also writes log lines when fishing data arrives: others' catches for the player, and traces for
 * game masters. known() and fishRecords() leave out fish without a known kind, so the kind in what
 * they return can be used unchecked.
 */
#include "island/fishing/fish.h"

#include <algorithm>
#include <map>

#include "bridge/options.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "state/customer.h"
#include "state/fishing.h"
#include "state/game_master.h"
#include "state/news.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

/// What others have caught, unless the player doesn't want to know.
void tellCatches() {
  // Emptied before the checks, so that notices the player doesn't want are dropped and not told
  // later.
  const auto notices = std::exchange(customer().part<Fishing>().notices, {});
  const auto& features = featureConfig();
  const bool isUnwanted =
      features.isFishResultMessage == 1 && options().OthersFishDisp == Options::SETTING_OFF;
  if (features.isIslandFishing != 1 || isUnwanted) return;
  for (const auto& notice : notices) {
    // Ids and sizes belong together by index, so a notice with unequal lists is passed over whole.
    if (notice.fishIDVec.size() != notice.fishSizeVec.size()) continue;
    for (size_t i = 0; i < notice.fishIDVec.size(); ++i)
      if (const auto kind = FindFishData(notice.fishIDVec[i]))
        textLog().say(MSG_INFO, "fishing_otherplayer_result"_text, notice.avatarName, kind->name,
                      notice.fishSizeVec[i] / 10, notice.fishSizeVec[i] % 10);
  }
}
const auto catches = onChange(RECIEVED::DATA_FROM_SERVER_FISH_SUCCESS).add(tellCatches);

void traceForGameMasters(const char* key) {
  if (featureConfig().isIslandFishing == 1 && isGameMaster()) textLog().say(MSG_ERROR, key);
}
const auto boxTrace = onChange(RECIEVED::DATA_FROM_SERVER_FISH_BOX).add([] {
  traceForGameMasters("server_up_fish_box"_text);
});
const auto recordTrace = onChange(RECIEVED::DATA_FROM_SERVER_FISH_RECORD).add([] {
  traceForGameMasters("server_up_fish_record"_text);
});

bool isHeldBack(int32 fish) {
  const auto& all = featureConfig().settingsFishingSealID;
  return featureConfig().isUseFishingSeal != 0 && std::ranges::count(all, fish);
}

}  // namespace

int32 pointsFor(int32 worth, int32 size) {
  // Worth 50 at size 300 gives 150 points, and at size 500 the most, 200. For little worth the
  // limits are 1 and 10: worth 2 at size 30 gives 1.
  return std::min(std::max(worth * size / 100, 1), std::max(4 * worth, 10));
}

std::string fishSizeText(int32 size) {
  // Size 123 is shown as 12 and 3: the last digit is the tenth.
  return getRString("fishing_menu_fish_size"_text, size / 10, size % 10);
}

std::vector<Fish> known(const std::vector<GraftFishDataPacket>& caught) {
  std::vector<Fish> all;
  for (const auto& fish : caught)
    if (auto kind = FindFishData(fish.fishID)) all.push_back({fish, std::move(kind)});
  return all;
}

int32 pointsFor(const std::vector<Fish>& fish) {
  int32 sum = 0;
  for (const auto& one : fish) sum += one.points();
  return sum;
}

std::string saleQuestion(const std::vector<Fish>& fish) {
  return fish.size() == 1
             ? getRString("fishing_fishsell_confirmation"_text, fish[0].name(), fish[0].points())
             : getRString("fishing_fishessell_confirmation"_text, pointsFor(fish));
}

void logFish(const char* key, const std::vector<Fish>& fish) {
  for (const auto& one : fish) textLog().say(MSG_LOG, key, one.name(), one.size(), one.points());
}

/// One that begins with "@" has up to three paragraphs.
std::string fishComment(const FishDB& kind) {
  constexpr size_t kMost = 3;
  const auto text = replaced(replaced(kind.comment, "\u3000", " "), "、", "､");
  if (!text.starts_with("@")) return text;
  auto parts = splitAt(text.substr(1), "@");
  // @a@b@c@d gives a, b and c, with empty lines between them.
  parts.resize(std::min(parts.size(), kMost));
  return fmt::format("{}", fmt::join(parts, "\n\n"));
}

std::string fishHint(const char* key) { return AddTextColorTag(getRString(key), COLOR_HALFCLEAR); }

std::vector<FishRecord> fishRecords() {
  std::map<int32, GraftFishRecordUnit> best;
  // Kinds without a catch are listed with zeros in this case; the records that follow replace the
  // entry of their fish.
  if (featureConfig().isUseFishingSeal == 1)
    for (int32 fish : GetAllFishDB()) best[fish] = {fish, 0, 0};
  for (const auto& record : customer().part<Fishing>().records) best[record.fishID] = record;
  std::vector<FishRecord> all;
  for (const auto& [fish, record] : best)
    if (auto kind = isHeldBack(fish) ? nullptr : FindFishData(fish))
      all.push_back({std::move(kind), record});
  return all;
}

}  // namespace morva
