/*
 * Fills a window with the player's fortune and lets a white sparkle run along its lit stars.
 * openFortune takes the fortune from the customer's state and hands it to the window,
 * SetTransmitData turns its levels into words and star counts, and onStep redraws the stars
 * through showStars. The counts start at 0 and showStars divides by them, so SetTransmitData has
 * to come before the first redraw.
 */
#include "presentation/script/fortune_panel.h"

#include "engine/base/clock.h"
#include "foundation/localized_text.h"
#include "state/buff_fortune.h"
#include "state/customer.h"

namespace morva {
namespace {

constexpr int32 kStars = 5;

/// Three lines for each level, the worst first.
constexpr const char* kDropWords[][3] = {
    {"fortune_drop_bad1"_text, "fortune_drop_bad2"_text, "fortune_drop_bad3"_text},
    {"fortune_drop_normal1"_text, "fortune_drop_normal2"_text, "fortune_drop_normal3"_text},
    {"fortune_drop_lit_hap1"_text, "fortune_drop_lit_hap2"_text, "fortune_drop_lit_hap3"_text},
    {"fortune_drop_hap1"_text, "fortune_drop_hap2"_text, "fortune_drop_hap3"_text},
    {"fortune_drop_ver_hap1"_text, "fortune_drop_ver_hap2"_text, "fortune_drop_ver_hap3"_text},
    {"fortune_drop_best1"_text, "fortune_drop_best2"_text, "fortune_drop_best3"_text},
};
// One level fewer than for drops; rowOf gives the last row for a level above 4.
constexpr const char* kExpWords[][3] = {
    {"fortune_exp_bad1"_text, "fortune_exp_bad2"_text, "fortune_exp_bad3"_text},
    {"fortune_exp_normal1"_text, "fortune_exp_normal2"_text, "fortune_exp_normal3"_text},
    {"fortune_exp_lit_hap1"_text, "fortune_exp_lit_hap2"_text, "fortune_exp_lit_hap3"_text},
    {"fortune_exp_hap1"_text, "fortune_exp_hap2"_text, "fortune_exp_hap3"_text},
    {"fortune_exp_ver_hap1"_text, "fortune_exp_ver_hap2"_text, "fortune_exp_ver_hap3"_text},
};
// The status number of the packet is the index here, so the order must not change.
constexpr const char* kAbilities[] = {
    "fortune_par_str"_text, "fortune_par_agi"_text, "fortune_par_vit"_text,
    "fortune_par_int"_text, "fortune_par_dex"_text, "fortune_par_crt"_text,
};
constexpr const char* kLuckyColors[] = {
    "fortune_col_red"_text,  "fortune_col_blu"_text,   "fortune_col_gree"_text,
    "fortune_col_yell"_text, "fortune_col_white"_text, "fortune_col_black"_text,
    "fortune_col_pur"_text,
};

/// What the server says may lie beyond a table.
template <class Row, size_t count>
const Row& rowOf(const Row (&table)[count], int32 level) {
  return table[std::clamp(level, 0, int32(count) - 1)];
}

std::string linesOf(const char* const (&keys)[3]) {
  return getRString(keys[0]) + '\n' + getRString(keys[1]) + '\n' + getRString(keys[2]);
}

// Stars from `lit` on are dark: stars(3, 1) gives gold, white, gold, dark, dark.
std::string stars(int32 lit, int32 sparkling) {
  std::string text;
  for (int32 i = 0; i < kStars; ++i)
    text += fmt::format("<color=#{}>★</color>", i >= lit         ? "303848"
                                                : i == sparkling ? "FFFFFF"
                                                                 : "FFC83C");
  return text;
}

}  // namespace

void FortunePanel::SetTransmitData(const WindowTransmitData& fortune) {
  // Levels count from 0 and stars from 1: drop 2 lights three. Levels 4 and 5 both light five, and
  // the lower bound keeps the modulo in showStars from dividing by 0.
  _drops = std::clamp(fortune.drop + 1, 1, kStars);
  _exps = std::clamp(fortune.exp + 1, 1, kStars);
  _dropWords->text = linesOf(rowOf(kDropWords, fortune.drop));
  _expWords->text = linesOf(rowOf(kExpWords, fortune.exp));
  _ability->text = getRString(rowOf(kAbilities, fortune.status));
  _color->text = getRString(rowOf(kLuckyColors, fortune.color));
  showStars();
}

void FortunePanel::showStars() {
  _dropStars->text = stars(_drops, _steps % _drops);
  _expStars->text = stars(_exps, _steps % _exps);
}

void FortunePanel::onStep() {
  constexpr float kStep = .15f;
  if ((_sinceStep += clock().frameSeconds()) < kStep) return;
  // Keeps the remainder, so that the sparkle holds its pace when frames are uneven.
  _sinceStep -= kStep;
  ++_steps;
  showStars();
}

void openFortune() {
  // Bound by reference, so that the -1 below reaches the customer's state and a second call opens
  // nothing until the state is set again.
  auto& [state, today] = customer().part<Fortune>();
  if (state != FortunePacketRes::SET && state != FortunePacketRes::NOW) return;
  state = -1;
  CreateWindow<FortunePanel>(today);
}

}  // namespace morva
