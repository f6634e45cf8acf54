/*
 * Lets the owner edit the lines that sellers say, one kind at a time. InitializeAsync() copies
 * them into _said, turn() picks the kind, take() stores what was typed, and decide() sends all of
 * them together once something has changed.
 */
#include "island/stall/window_island_stall_words.h"

#include "foundation/localized_text.h"
#include "island/market/stall_answers.h"
#include "state/customer.h"
#include "state/stall.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

constexpr struct {
  const char* name;
  std::string DialogPacket::* words;
  const char* orElse;  // when the owner has none
} kKinds[] = {
    {"stall_welcome_message"_text, &DialogPacket::dialog_welcome, "stall_mes_open"_text},
    {"stall_buy_message"_text, &DialogPacket::dialog_bye, "stall_mes_buy"_text},
    {"stall_notbuy_message"_text, &DialogPacket::dialog_bye2, "stall_mes_nobuy"_text},
};

}  // namespace

Task<bool> WindowIslandStallWords::InitializeAsync() {
  _said = customer().part<Stalls>().keeping.words;
  // Filling these in leaves _isChanged unset, so they aren't sent on their own account.
  for (const auto& [name, words, orElse] : kKinds)
    if ((_said.*words).empty()) _said.*words = getRString(orElse);
  show();
  return UIHierarchyWindow::InitializeAsync();
}

void WindowIslandStallWords::show() {
  _kindName(kKinds[_kind].name);
  _words->setTextSilently(_said.*kKinds[_kind].words);
}

/// Backwards, whichever arrow it was.
void WindowIslandStallWords::turn() {
  // From 0 this gives (0 + 3 - 1) % 3 = 2, then 1, then 0. Adding the size first keeps the
  // unsigned value from wrapping.
  _kind = (_kind + std::size(kKinds) - 1) % std::size(kKinds);
  show();
}

void WindowIslandStallWords::take(std::string words) {
  const auto& [name, said, orElse] = kKinds[_kind];
  if (words.empty()) words = getRString(orElse);
  // Compared before the move below. Typing the old words again doesn't unset it.
  _isChanged |= words != _said.*said;
  _said.*said = std::move(words);
  show();
}

Task<> WindowIslandStallWords::decide() {
  if (!_isChanged) co_return;
  const auto isDone =
      co_await isAgreed(SendStallWords(_said, whileAlive()), "stall_words"_text, object());
  // Without a yes _isChanged stays set, so decide() can send them again.
  if (!isDone.value_or(false)) co_return;
  _isChanged = false;
  co_await tell("stall_change_speech"_text, object());
}

}  // namespace morva
