/*
 * Sends the smith's work to the server and shows the outcome. An answer in time leads either to a
 * window with the reason for a refusal, or to the hammer blows, a window of success and lines in
 * the log. A late answer goes to the log alone, through logWork. The result is settled before the
 * blows begin, so cancelling them changes only what is shown.
 */
#include "features/strengthen/forge.h"

#include "engine/base/at_end.h"
#include "engine/task/waits.h"
#include "foundation/localized_text.h"
#include "net/requests/strengthen.h"
#include "presentation/effects/effect_manager.h"
#include "ui/awaited.h"
#include "ui/in_app/ask.h"
#include "ui/in_app/dialogs.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

using ForgeAnswer = CreateAndStrengthPacketRes;

constexpr struct {
  const char *success, *failure;
} kWords[] = {
    // by SmithMode
    {"strength_success"_text, "strength_failure"_text},
    {"create_success"_text, "create_failure"_text},
    {"smelting_success"_text, "smelting_failure"_text},
};

// Results without words of their own get the general failure of the mode, whose number is the row
// in kWords.
const char* refusalOf(int8 result, SmithMode mode) {
  switch (result) {
    case ForgeAnswer::FAILURE_LOCK:
      return "strength_failure_lock"_text;
    case ForgeAnswer::FAILURE_NOT_ENOUGH_MONEY:
      return "strength_failure_not_enough_money"_text;
    case ForgeAnswer::FAILURE_NOT_ENOUGH_MATERIAL:
      return "strength_failure_not_enough_material"_text;
    case ForgeAnswer::FAILURE_EXCESS_ITEM:
      return "strength_failure_exess_item"_text;
    default:
      return kWords[size_t(mode)].failure;
  }
}

/// The hammer falls three times.
Task<> hammer(CancelToken token) {
  constexpr double kBlow = .5, kLift = .05;
  constexpr const char* kBlows[] = {"strength_and_production_performance1"_text,
                                    "strength_and_production_performance2"_text,
                                    "strength_and_production_performance3"_text};
  const auto block = InputBlock::raise();  // there is nothing to answer
  for (const char* blow : kBlows) {
    // There is no pause before the first blow: three blows of .5 and two lifts of .05 make 1.6
    // seconds.
    if (blow != kBlows[0]) co_await seconds(kLift, token);
    const auto dialog = InAppCreate<DialogNoButton>();
    // Runs at the end of each round and also when the wait is cancelled, so no blow's window is
    // left standing. The window may be gone by then, hence the check.
    const AtEnd close([=] {
      if (dialog) destroy(Ref(dialog->object()));
    });
    dialog->SetMessage(blow);
    dialog->SetActiveBackGroundImage(false);
    ShakeMonitor(2, 10);
    co_await seconds(kBlow, token);
  }
}

// What is neither weapon, body nor head has no sentence of its own; then, as in the other modes,
// only the line with the name is logged.
void tellProduct(const Item& item, SmithMode mode) {
  const char* kind = item.isWeapon() ? "format_native_upgrade_weapon_success"_text
                     : item.isBody() ? "format_native_upgrade_armor_success"_text
                     : item.isHead() ? "format_native_upgrade_additional_gear_success"_text
                                     : nullptr;
  if (mode == SmithMode::STRENGTH && kind) textLog().say(MSG_ITEM, kind);
  textLog().say(MSG_ITEM, "format_native_get", "<" + item.getNameMarka() + ">");
}

/// For who has given up: the same words without the windows.
void logWork(const ForgeAnswer& answer, SmithMode mode) {
  if (answer.result != ForgeAnswer::SUCCESS)
    return textLog().say(MSG_ERROR, refusalOf(answer.result, mode));
  textLog().say(MSG_INFO, kWords[size_t(mode)].success);
  tellProduct(Item(answer.item), mode);
}

}  // namespace

Task<> forge(int32 registerID, SmithMode mode, SmithWork work, ItemRef piece, CancelToken token) {
  // Strengthening names the piece itself by its uuid, making something new names the product by
  // its id.
  const CreateAndStrengthPacket wish{piece ? piece->uuid : work.recipe.product, registerID,
                                     work.recipe.materialID};
  const auto inTime = co_await answeredInTime(
      (piece ? RequestStrengthItem(wish, token) : RequestCreateItem(wish, token))
          .tellsIfLate(logWork, mode));
  if (!inTime) co_return;
  // Refers into inTime, which lives as long as this coroutine, so it stays valid across the waits
  // below.
  const ForgeAnswer& answer = **inTime;
  if (answer.result != ForgeAnswer::SUCCESS)
    co_return co_await tellInApp(refusalOf(answer.result, mode), token);
  // The product has already been made, so a cancelled show must not swallow the news of it: it is
  // logged, then the cancellation goes on to the caller.
  try {
    co_await hammer(token);
    co_await tellInApp(kWords[size_t(mode)].success, token);
  } catch (const Cancelled&) {
    tellProduct(Item(answer.item), mode);
    throw;
  }
  tellProduct(Item(answer.item), mode);
}

}  // namespace morva
