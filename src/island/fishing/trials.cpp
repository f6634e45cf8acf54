/*
 * Lets game masters bend the odds by chat commands and read the figures behind a cast. The
 * commands fill the shared trials, which changed() and goesByItself() apply to the game, while
 * tell() and noteOn() turn odds and fight into text. Each of these four checks isGameMaster(), so
 * for other players odds pass through unchanged and nothing is written.
 */
#include "island/fishing/trials.h"

#include "foundation/fill_text.h"
#include "foundation/game_colors.h"
#include "foundation/lifetimes.h"
#include "foundation/parse.h"
#include "island/fishing/fish.h"
#include "state/game_master.h"
#include "state/master/item.h"
#include "ui/game_master_commands.h"
#include "ui/log/text_log.h"

namespace morva::FishingTrials {
namespace {

using Words = GameMasterCommand::Words;

// Typed numbers are cut to this: 5000000 becomes 1000000. Below zero, -5000000 becomes -1000000
// for reeling but 0 for strength.
constexpr int32 kMost = 1'000'000;

struct Trials {
  int32 reeling = 0, strength = 0;
  bool goesByItself = false;
};
PerLogin<Trials> trials;

template <class... Args>
void log(std::string_view text, const Args&... arguments) {
  textLog().SetLog(MSG_SYSTEM, fillText(text, arguments...));
}

void addReeling(const Words& words) {
  // May be negative, which makes reeling weaker.
  trials->reeling = std::clamp(valueOf(words[1]), -kMost, kMost);
  log("魚ダメージ加算 : {0}", trials->reeling);
}

void setStrength(const Words& words) {
  trials->strength = std::clamp(valueOf(words[1]), 0, kMost);
  log("魚の強さ:{0}", trials->strength);
}

void letItGo(const Words& words) {
  // Only 1 switches it on; any other number switches it off.
  trials->goesByItself = valueOf(words[1]) == 1;
  log(trials->goesByItself ? "自動釣り機能:ON" : "自動釣り機能:OFF");
}

constexpr const char* kError = "SYSTEM    :  ERROR";
// Initialising this hands the three commands over; nothing here reads it afterwards.
const auto commands = gameMasterCommands({
    {"/fishd ", 2, kAnyWords, addReeling, "SYSTEM    : eobj ERROR"},
    {"/fishpower ", 2, kAnyWords, setStrength, kError},
    {"/fishauto ", 2, kAnyWords, letItGo, kError},
});

// The colour is the index into the table, so its rows must keep the order of Fight::Colour. NONE
// has no row and is answered before the lookup.
std::string nameOf(Fight::Colour colour) {
  constexpr struct {
    const char* name;
    uint32 color;
  } kColours[] = {{"灰", 0xFF808080},
                  {"黄", 0xFFFFEB04},
                  {"赤", 0xFFFF0000},
                  {"緑", 0xFF00FF00},
                  {"紫", 0xFFFF00FF}};
  if (colour == Fight::NONE) return "待機";
  return AddTextColorTag(kColours[colour].name, kColours[colour].color);
}

std::string describe(const GraftFishingStartPacketResultUnit& hooked) {
  using enum GraftFishingStartPacketResultUnit::TYPE;
  // An id without data gives an empty name, so the rest of the note can still be read.
  const auto nameIn = [](const auto& kind) { return kind ? kind->name : std::string(); };
  // The type decides where the id is looked up: fish have their own data, while pets and items
  // share the item data and show no size.
  if (hooked.type == FISH)
    return fillText("名前：{0}\nタイプ：魚\n大きさ：{1}", nameIn(FindFishData(hooked.id)),
                    fishSizeText(hooked.fishSize));
  return fillText("名前：{0}\nタイプ：{1}", nameIn(GetItemData(hooked.id)),
                  hooked.type == PET ? "ペット" : "アイテム");
}

}  // namespace

FishingOdds changed(FishingOdds odds) {
  if (!isGameMaster()) return odds;
  // Reeling is added to the bonus, so 30 with a trial of -10 gives 20. Strength is replaced
  // outright, as oddsOf() sets none.
  odds.reeling += trials->reeling;
  odds.strength = trials->strength;
  return odds;
}

bool goesByItself() { return trials->goesByItself && isGameMaster(); }

void tell(const FishingOdds& odds) {
  if (!isGameMaster()) return;
  log("成功エリアボーナス:{0}", odds.zoneRate);
  // The zone is a fraction: 0.25 is written as 25%.
  log("食いつき成功エリアの大きさ:{0:0}%", Bite(odds).zone() * 100);
  log("バー速度ボーナス:{0}", odds.timeRate);
  log("食いつきアイコンの移動速度:{0}ms", int32(Bite::timeOf(odds)));
}

std::string noteOn(const Fight& fight, const GraftFishingStartPacketResultUnit& hooked,
                   const FishingOdds& odds) {
  // An empty text for everybody else, so the caller needs no check of its own.
  if (!isGameMaster()) return {};
  return fillText(
      "{0}\n難易度：{1}\n位置X：{2}\n位置Y：{3}\n向き：{4}\nリール：{5}\n"
      "ダメージボーナス：{6}\nダメージレート：{7}\n減衰：{8:0.#} %",
      describe(hooked), odds.difficulty, int32(fight.fish().x), int32(fight.fish().y),
      nameOf(fight.colour()), nameOf(fight.held), odds.reeling, odds.reelingRate,
      fight.freedom() * 100);
}

}  // namespace morva::FishingTrials
