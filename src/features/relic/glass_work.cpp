/*
 * Carries out what the player can do with crystals and the glass, each as a coroutine of
 * questions, a countdown, a request and a message. The usual order is: refuse what can't work, let
 * the player confirm, count down through change, send the request through carryOut, then show the
 * outcome. A refusal by the player or a request that isn't granted mostly ends the work by
 * throwing Cancelled, so the steps after it need no checks of their own. Several works first look
 * whether an earlier request is still unanswered, and then don't start.
 */
#include "features/relic/glass_work.h"

#include "characters/player.h"
#include "features/relic/conversion.h"
#include "features/relic/glass_tables.h"
#include "features/relic/window_relic_crystal.h"
#include "foundation/localized_text.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/relic.h"
#include "ui/awaited.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"
#include "ui/windows/window_time_waiting.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {
namespace {

const RelicGlass& ownGlass() { return customer().part<RelicGlass>(); }

bool hasFullStack(int32 crystal) {
  // A single stack that has reached STACK_MAX is enough.
  return std::ranges::any_of(ownGlass().bag, [=](const RelicCrystalItemPacket& stack) {
    return stack.crystId == crystal && stack.num >= RelicGlass::STACK_MAX;
  });
}

bool varies(const std::vector<int32>& values) {
  // {3, 3} doesn't vary and {3, 4} does. An empty list gives false without touching front.
  return std::ranges::any_of(values, [&](int32 value) { return value != values.front(); });
}

/// Nobody is asked about a crystal while the last answer may take one like it out of the bag.
void cancelIfStillAsked() {
  // Throwing stops the work that called this, whatever it would have returned.
  if (isStillAsked(PI_RelicCrystalSet, PI_RelicCrystalDestroy, PI_RelicCrystalNewColor,
                   PI_RelicCrystalNewType, PI_RelicCrystalToItem))
    throw Cancelled();
}

int32 sealingCost(const RelicCrystalDB& crystal) {
  constexpr int32 kLeast = 300;
  // A rate of 50 gives (15000 + 30000) / 100 = 450. The max matters for negative rates: -20 would
  // give 240, and 300 is taken.
  return std::max((kLeast * conversionRate(crystal) + 100 * kLeast) / 100, kLeast);
}

}  // namespace

// ---- What all works are made of

Task<> GlassWork::read() {
  // Asks again for as long as the player wants to. On a no the screen is left first, and then the
  // work that waits for the data is cancelled too.
  while (!co_await awaited(RequestRelicInfo(whileAlive()), nullptr))
    if (!co_await wantsAgain()) {
      _leave();
      throw Cancelled();
    }
}

Task<bool> GlassWork::wantsAgain() {
  return morva::ask<WindowYesNoSelect>(
      {.Title = "relic_glass"_text, .Message = "relic_crysta_com_fail"_text}, object());
}

Task<bool> GlassWork::countDown(const char* message, float length) {
  return morva::ask<WindowTimeWaiting>({.WaitTimeSecond = length,
                                        .TitleText = "relic_glass"_text,
                                        .DispWaitTimeFlag = false,
                                        .MessageText = message,
                                        .CancelButtonText = "cancel"_text},
                                       object());
}

Task<> GlassWork::confirm(std::string message, const char* yes, const char* no) {
  // Returns only after a yes, so callers simply go on behind it.
  if (!co_await morva::ask<WindowYesNoSelect>({.Title = "relic_glass"_text,
                                               .Message = std::move(message),
                                               .YesButtonText = yes,
                                               .NoButtonText = no},
                                              object()))
    throw Cancelled();
}

template <class Answer>
Task<Answer> GlassWork::change(const char* name, const char* message,
                               std::function<Deed<Granted<Answer>>()> request) {
  // Nothing has been sent while this counts, so stopping here costs nothing. The request comes as
  // a function, so that it is made only after the countdown.
  if (!co_await countDown(message, 1.5f)) throw Cancelled();
  co_return co_await carryOut<Answer>(name, std::move(request));
}

template <class Answer>
Task<Answer> GlassWork::carryOut(const char* name, std::function<Deed<Granted<Answer>>()> request) {
  // From here on the change is made if it was granted. What follows only shows it.
  const auto granted = co_await insist<Answer>(std::move(request));
  if (!granted) throw Cancelled();
  try {
    co_await flash(.5f, 1);
  } catch (const Cancelled&) {  // the menu has closed, and shows nothing any more
    // The result window won't appear now, so the deed goes into the log instead. The exception is
    // passed on, since the caller mustn't open windows either.
    logDeed(name, true);
    throw;
  }
  co_return *granted;
}

Task<> GlassWork::tell(std::string message) {
  return showUntilClosed<WindowConfirm>(
      {.TitleText = "relic_glass"_text, .MessageText = std::move(message), .ButtonText = "close"},
      object());
}

Task<> GlassWork::flash(float rise, float fall) {
  // Runs however the coroutine ends, also when nextFrame is cancelled. It holds its own copy of
  // the picture and checks it, as the menu may be gone by then.
  const AtEnd hide([flash = _flash] {
    if (flash) flash->setAlpha(0), flash->setTouchable(false);
  });
  // Reset at the start, so that an earlier flash that was ended doesn't end this one. Once the
  // flag turns true, the loop stops at its next check.
  _isFlashOver = false;
  _flash->setTouchable(true);
  const double start = clock().frameTime();
  while (!_isFlashOver) {
    const auto time = float(clock().frameTime() - start);
    if (time >= rise + fall) break;
    // With a rise of 0.5 and a fall of 1 it is half visible at 0.25 seconds, full at 0.5, half
    // again at 1 and over at 1.5.
    _flash->setAlpha(time < rise ? time / rise : 1 - (time - rise) / fall);
    co_await nextFrame(whileAlive());
  }
}

// ---- Sealed crystals

Task<> GlassWork::open(ItemRef sealed) {
  if (isStillAsked(PI_RelicItemUseResultMes)) co_return;
  const auto inside = readSealedCrystal(GetItemScriptData(sealed->id));
  // Which crystal comes out is known only from the answer, so a full stack of one possible crystal
  // is enough to refuse.
  if (std::ranges::any_of(inside.crystals, hasFullStack))
    co_return co_await tell("relic_crysta_open_error"_text);
  co_await confirm(getRString("relic_crysta_open_dialog"_text, sealed->getName()),
                   "relic_crysta_release"_text, "quit"_text);
  const auto crystal = co_await change<RelicCrystalPacket>(
      "relic_crysta_release"_text, "relic_crysta_count_str"_text,
      [=] { return RequestRelicOpen(sealed->uuid); });
  co_await showUntilClosed<WindowRelicCrystal>(
      {.Title = "relic_glass_release"_text, .Crystal = crystal}, object());
}

Task<> GlassWork::reseal(RelicCrystalPacket crystal) {
  cancelIfStillAsked();
  const auto known = glassTables().crystal(crystal.crystId);
  // The crystal turns back into its original item, which must be known and itself be a sealed
  // crystal. Both this and the room in the bag are checked before the player is asked.
  const auto item = GetItemData(known.originalItemID);
  if (!item->isKnown || !item->isRelicCrysta())
    co_return co_await tell("relic_crysta_re_seal_item_id_error"_text);
  if (!customer().part<ItemBag>().isAddItem(item->id, 1))
    co_return co_await tell("relic_crysta_re_seal_start_error"_text);
  // Read once, so the cost that the window shows is also the one that is sent. With 450 to pay and
  // 400 points the choice is disabled.
  const int32 cost = sealingCost(known), points = ownGlass().points;
  co_await morva::ask<WindowRelicCrystal>(
      {.Title = "relic_glass_re_seal"_text,
       .Crystal = crystal,
       .Message = getRString("relic_crysta_re_seal_dialog"_text, crystalName(crystal)) + "\n" +
                  getRString("relic_glass_cost"_text, cost, points),
       .Choices = {{"relic_glass_re_seal"_text, points >= cost}}},
      object());
  co_await change<ItemPacket>("relic_glass_re_seal"_text, "relic_crysta_re_seal_count_str"_text,
                              [=] { return RequestRelicToItem(crystal, cost); });
  co_await tell(getRString("relic_crysta_to_item_success"_text, crystalName(crystal)));
}

// ---- Another colour, another shape

struct GlassWork::Reroll {
  int32 tool;  // the item that it takes
  // Which list of the script tells whether there is anything to change to.
  std::vector<int32> SealedCrystal::* values;
  Deed<Granted<RelicCrystalPacket>> (*request)(RelicCrystalPacket crystal);
  // `hasOne` is told when there is no second value, `isFull` when a stack of this crystal is full.
  const char *title, *question, *yes, *wait, *hasOne, *isFull;
};

Task<RelicCrystalPacket> GlassWork::recolor(RelicCrystalPacket crystal) {
  static constexpr Reroll kColor{11581,
                                 &SealedCrystal::colors,
                                 RequestRelicNewColor,
                                 "relic_glass_discoloration"_text,
                                 "relic_crysta_new_color_dialog"_text,
                                 "relic_crysta_new_color"_text,
                                 "relic_crysta_discoloration_count_str"_text,
                                 "relic_crysta_change_single_color_error"_text,
                                 "relic_crysta_change_color_start_error"_text};
  // This function is no coroutine itself and only hands on the task. reroll takes both arguments
  // by value, so they live in its own frame.
  return reroll(kColor, crystal);
}

Task<RelicCrystalPacket> GlassWork::reshape(RelicCrystalPacket crystal) {
  static constexpr Reroll kShape{11582,
                                 &SealedCrystal::shapes,
                                 RequestRelicNewType,
                                 "relic_glass_transformation"_text,
                                 "relic_crysta_new_type_dialog"_text,
                                 "relic_crysta_new_type"_text,
                                 "relic_crysta_transformation_count_str"_text,
                                 "relic_crysta_change_single_type_error"_text,
                                 "relic_crysta_change_type_start_error"_text};
  return reroll(kShape, crystal);
}

Task<RelicCrystalPacket> GlassWork::reroll(Reroll kind, RelicCrystalPacket crystal) {
  cancelIfStillAsked();
  const bool isSealable = GetItemData(crystal.crystId)->isRelicCrysta();
  const auto inside = readSealedCrystal(GetItemScriptData(crystal.crystId));
  // A crystal without a second colour or shape is refused first, then one with a full stack.
  const char* refusal = !isSealable || !varies(inside.*kind.values) ? kind.hasOne
                        : hasFullStack(crystal.crystId)             ? kind.isFull
                                                                    : nullptr;
  if (refusal) {
    co_await tell(refusal);
    // The caller expects a crystal back, so after the message there is nothing to return and the
    // work is cancelled.
    throw Cancelled();
  }
  const auto tool = GetItemData(kind.tool);
  // Counted over all slots of the bag. The window shows the number, and without a single one the
  // choice is disabled.
  const int32 held = customer().part<ItemBag>().getItemAllSlotNum(kind.tool);
  co_await morva::ask<WindowRelicCrystal>(
      {.Title = kind.title,
       .Crystal = crystal,
       .Message = getRString(kind.question, crystalName(crystal), tool->name, 1, held),
       .Choices = {{kind.yes, held > 0}}},
      object());
  const auto now = co_await change<RelicCrystalPacket>(kind.yes, kind.wait,
                                                       [=] { return kind.request(crystal); });
  co_await showUntilClosed<WindowRelicCrystal>({.Title = kind.title, .Crystal = now}, object());
  co_return now;
}

// ---- Points

Task<bool> GlassWork::convert(RelicCrystalPacket crystal) {
  enum Choice : int32 { LOOK, SUPPORT, BREAK };
  cancelIfStillAsked();
  ItemRef support;
  // Choosing a support item or stopping the countdown leads back to the window, with the item
  // chosen so far. Only a countdown that ran to its end leaves the loop.
  for (bool isCounted = false; !isCounted;) {
    const int32 choice = co_await morva::ask<WindowRelicCrystal>(
        {.Title = "relic_glass_conversion"_text,
         .Crystal = crystal,
         .Message = conversionText(crystal, support),
         .Choices = {{"relic_glass_look"_text},
                     {support ? support->getName() : "relic_glass_disassembly_support_item"_text},
                     {"relic_crysta_conversion"_text}}},
        object());
    if (choice == LOOK) co_return false;
    if (choice == SUPPORT) support = co_await chooseSupport(support, object());
    if (choice != BREAK) continue;
    // Added in 64 bits, because the sum may pass the int32 limit: 2147483000 points and 1000 more
    // are over 2147483647. A no to this warning ends the whole work and doesn't lead back to the
    // window.
    if (int64(conversionValues(crystal, support).mostOfGreat()) + ownGlass().points >
        std::numeric_limits<int32>::max())
      co_await confirm("relic_crysta_warning_conversion"_text, "relic_crysta_conversion"_text,
                       "quit"_text);
    isCounted = co_await countDown("relic_crysta_now_disassembly"_text, 2);
  }
  // 0 stands for no support item.
  const int32 help = support ? support->uuid : 0;
  // carryOut and not change, since the countdown has already run inside the loop.
  const auto result = co_await carryOut<RelicCrystalDestroyPacketRes>(
      "relic_glass_conversion"_text, [=] { return RequestRelicDestroy(crystal, help); });
  co_await tell(getRString(
      result.result == 1 ? "relic_crysta_great_success"_text : "relic_crysta_success"_text,
      result.pointDeltaActual));
  co_return true;
}

// ---- The glass

Task<> GlassWork::unlock() {
  if (isStillAsked(PI_RelicGlassUnlock)) throw Cancelled();
  const auto cost = glassTables().nextCost(ownGlass().size);
  // Without a next cell the countdown doesn't even start. The cost read here is the one sent after
  // it.
  if (!cost || !co_await countDown("relic_glass_count_str"_text, 2)) throw Cancelled();
  if (!co_await insist<ResultPacket>([=] { return RequestRelicUnlock(*cost); })) throw Cancelled();
}

Task<> GlassWork::pickUpAll() {
  if (isStillAsked(PI_RelicCrystaAllPickup)) co_return;
  co_await confirm("relic_glass_all_pickup_message"_text, "execution"_text, "cancel"_text);
  co_await insist<ResultPacket>(RequestRelicAllPickup);
}

/// Fighters have two glasses.
Task<> GlassWork::changeJob() {
  if (isStillAsked(PI_RelicGlassSetType)) co_return;
  // 1 becomes 2, and whatever else it is becomes 1.
  const auto next = int8(Player::Instance()->getRelicGlassJobType() == 1 ? 2 : 1);
  co_await confirm("change_relic_glass_board"_text, "change"_text, "cancel"_text);
  // The change is reported only if the request was granted; otherwise the work ends without a
  // message of its own.
  if (co_await insist<ResultPacket>([=] { return RequestRelicGlassType(next); }))
    co_await tell("change_relic_glass_board_end"_text);
}

}  // namespace morva
