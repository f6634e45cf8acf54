// Asks the player with a window, and waits for the answer:
//
//   if (!co_await agrees("do_you_create", object())) co_return;
//   const auto typed = co_await ask<WindowInputField>({.Title = "input_petname"}, object());
#pragma once
#include <memory>
#include <variant>

#include "engine/task/waits.h"
#include "ui/operation_restrict.h"
#include "ui/window_creater.h"

namespace morva {

namespace detail {
template <class Callback>
struct AnswerTo;
template <>
struct AnswerTo<std::function<void()>> {
  using Type = std::monostate;
};
template <class T>
struct AnswerTo<std::function<void(T)>> {
  using Type = T;
};
}  // namespace detail

/// What a window says: a text or its key. Tags colour it, unless it holds what players typed.
struct Wording {
  Wording(const char* words) : text(words) {}
  Wording(std::string words) : text(std::move(words)) {}

  std::string text;
  bool isTyped = false;
};
/// With somebody's name or words in it, which colour nothing.
inline Wording asTyped(std::string text) {
  Wording words(std::move(text));
  words.isTyped = true;
  return words;
}

/// Whether the player says yes.
Task<bool> agrees(Wording question, Ref<SceneObject> owner, std::string title = "confirm_");
/// For a yes to something that has changed while the player read it: it isn't done, and the log
/// says so.
bool isOutdated(bool hasChanged);
/// Goes on when the player has read it. Whoever doesn't wait for that, goes on at once.
Task<> tell(Wording message, Ref<SceneObject> owner, std::string title = "confirm_");
/// Says something that stays when whoever says it closes.
void leaveNote(Wording message, std::string title = "confirm_");

/// What the window's callback is told. Throws Cancelled when the window goes without an answer, as
/// it does with its owner, and when the owner is gone already.
template <class Window, class Data = typename Window::WindowTransmitData,
          class Answer = typename detail::AnswerTo<decltype(Data::CallBack)>::Type>
Task<Answer> ask(typename Window::WindowTransmitData data, Ref<SceneObject> owner) {
  if (!owner) throw Cancelled();
  auto answer = std::make_shared<std::optional<Answer>>();
  data.CallBack = [answer](auto... told) { answer->emplace(std::move(told)...); };
  auto block = InputBlock::raise();  // who taps twice is asked once
  auto window = co_await CreateWindowAsync<Window>(std::move(data), owner);
  block.release();
  co_await until([&] { return *answer || !window; });
  if (!*answer) throw Cancelled();
  co_return std::move(**answer);
}

/// The same when the player may think better of it: none, when the window is closed without an
/// answer.
template <class Window, class Data = typename Window::WindowTransmitData,
          class Answer = typename detail::AnswerTo<decltype(Data::CallBack)>::Type>
Task<std::optional<Answer>> askIfWanted(typename Window::WindowTransmitData data,
                                        Ref<SceneObject> owner) {
  try {
    co_return co_await ask<Window>(std::move(data), owner);
  } catch (const Cancelled&) {
    if (!owner) throw;
  }
  co_return std::nullopt;
}

/// Opens a window, and waits until it is closed.
template <class Window>
Task<> showUntilClosed(typename Window::WindowTransmitData data, Ref<SceneObject> owner) {
  const auto window = co_await CreateWindowAsync<Window>(std::move(data), owner);
  co_await until([=] { return !window; });
}

}  // namespace morva
