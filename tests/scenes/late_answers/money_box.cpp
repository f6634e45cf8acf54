// What players do with the money boxes on their islands.
#include "sampleworld/world/money_box.h"

#include "island/money/money_box.h"
#include "island/money/window_island_rezuv_box.h"
#include "net/packets/money.h"
#include "sampleworld/world/bag.h"
#include "state/money_box.h"
#include "tests/scenes/late_answers.h"

namespace morva {
namespace {

/// Beside a purse that has money for a ticket, and with one.
void openBox(OnIsland& game) {
  game.world.islands.tell("Mira", [](sample::Person& mira) {
    constexpr int32 kEnough = 1'100'000'000;
    // Tops the purse up to kEnough, but only below half of it, 550,000,000: a purse of 200,000,000
    // is paid 900,000,000, one of 600,000,000 nothing. An empty purse gets the whole
    // 1,100,000,000, which still fits int32.
    if (OnIsland::money() < kEnough / 2) sample::payFromPurse(mira, kEnough - OnIsland::money());
    // A ticket is given only when the bag has none, so opening the box again for a second try
    // doesn't pile them up.
    if (!OnIsland::inBag(MoneyBox::kTicket)) sample::give(mira, sample::newItem(MoneyBox::kTicket));
  });
  CreateWindow<WindowIslandRezuvBox>({});
  // 億 is the unit of 100,000,000, so the taps wait until an amount of that size is on the screen.
  ASSERT_TRUE(game.until([] { return OnIsland::sees("億"); }));
}
void openEmptyBox(OnIsland& game) {
  // A negative payment takes out of the box. It goes before openBox, so the window is created
  // after the box has been lowered.
  game.world.islands.tell("Mira", [](auto& mira) { sample::payBox(mira, -1'500'000'000); });
  openBox(game);
}

// LateAnswers::shown() puts this straight behind the last line of known(), hence the leading
// space. As long as no balance has been told it adds nothing.
std::string balance() {
  const auto& told = customer().part<Deposit>().told.value();
  return told ? fmt::format(" box {}", told->money) : "";
}

PlayedDeed withBox(PlayedDeed deed) {
  deed.isOnIsland = true;
  // Neither known() nor the general re-reading covers the box, so the deed brings its own text and
  // its own request. Without the request, expectTheServersWord() would compare the box only with
  // itself.
  deed.shows = balance, deed.readAnew = [] { send(PI_GetDepositMoneyInfo); };
  // A deed that brings its own preparation, as openEmptyBox, keeps it.
  if (!deed.prepare) deed.prepare = openBox;
  return deed;
}

// Purse and box share the lines for tickets, so the packet's id and the state tell them apart, not
// the log. As toldLate they are looked for when the answer was late or held; on time, only the
// change of state counts.
constexpr const char *kIn = "預ける：完了しました", *kOut = "引き出す：完了しました",
                     *kTickets = "チケットを作る：完了しました",
                     *kMoney = "お金に替える：完了しました";

}  // namespace

// The names become the names of the parameterized tests, so they must be unique among all tables
// and made of letters, digits or underscores. For tickets, the second tap chooses between purse
// and box, and the id has to match that choice.
PlayedDeeds deedsWithMoneyBoxes() {
  return {.played = {
              withBox({.name = "putsMoneyIntoTheBox",
                       .id = PI_DepositMoney,
                       .taps = {"deposit", "3", "0", "0", "determine"},
                       .toldLate = kIn}),
              withBox({.name = "takesMoneyOutOfTheBox",
                       .id = PI_PickupMoney,
                       .taps = {"pickUp", "3", "0", "0", "determine"},
                       .toldLate = kOut}),
              withBox({.name = "makesATicketOfThePurse",
                       .id = PI_ExchangeRezuvToMoneyTicket,
                       .taps = {"create", "所持金で払う", "enter", "はい"},
                       .toldLate = kTickets}),
              withBox({.name = "makesATicketOfTheBox",
                       .id = PI_ExchangeDepositRezuvToMoneyTicket,
                       .taps = {"create", "貯金箱で払う", "enter", "はい"},
                       .toldLate = kTickets}),
              withBox({.name = "changesATicketForThePurse",
                       .id = PI_ExchangeMoneyTicketToRezuv,
                       .taps = {"exchange", "所持金に加える", "enter", "はい"},
                       .toldLate = kMoney}),
              withBox({.name = "changesATicketForTheBox",
                       .id = PI_ExchangeMoneyTicketToDepositRezuv,
                       .taps = {"exchange", "貯金箱に入れる", "enter", "はい"},
                       .toldLate = kMoney,
                       .prepare = openEmptyBox}),
          }};
}

}  // namespace morva
