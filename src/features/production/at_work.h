// What the player sees while the character makes something.
#pragma once
#include <functional>
#include <optional>

#include "characters/player.h"
#include "engine/base/at_end.h"
#include "engine/task/waits.h"
#include "skills/rules/bonus.h"
#include "ui/awaited.h"
#include "ui/windows/window_time_waiting.h"

namespace morva {

/// The answer counts once the work is done, which takes its time. Nothing can be touched meanwhile,
/// unless the answer takes longer. `tell(answer, values...)` says then what came of it, or as soon
/// as nobody waits any more. `goOn` is called once the player may go on.
template <class Answer, detail::KeepsNothing Tell, class... Values>
Task<Verdict<Answer>> atWork(Settling<Answer> question, std::string title, std::string message,
                             std::function<void()> goOn, CancelToken token, Tell tell,
                             Values... values) {
  constexpr double kUsual = 3, kShortest = .5;  // seconds
  std::optional<AtEnd<std::function<void()>>> held(std::in_place, std::move(goOn));
  auto block = InputBlock::raise();
  const double time = std::max(kUsual + .1 * getbStatus(Bonus::bProductionDelay), kShortest);
  auto deed = std::move(question).tellsIfLate(tell, values...);
  if (deed.done()) co_return co_await deed;  // nothing went out
  const auto window =
      co_await CreateWindowAsync<WindowTimeWaiting>({.WaitTimeSecond = float(time),
                                                     .TitleText = std::move(title),
                                                     .DispWaitTimeFlag = false,
                                                     .MessageText = std::move(message),
                                                     .UseCancelButtonFlag = false},
                                                    nullptr, token);
  const AtEnd close([&] {
    if (window) window->Destory();
  });
  deed = co_await doneOrSlow(std::move(deed));
  if (!deed.done()) {
    block.release();
    if (window) window->Destory();
    held.reset();
  }
  if (!deed.isSlow()) co_await seconds(time, token);
  auto answer = co_await deed;
  if (answer.isLate) co_return answer;
  tell(*answer, values...);
  co_return answer;
}

/// The character shows how it went, unless the field has been left.
inline void showMood(bool isGlad) {
  constexpr int32 kCheer = 5, kSigh = 8;
  if (const auto player = Player::Instance()) player->setEmotion(isGlad ? kCheer : kSigh);
}

}  // namespace morva
