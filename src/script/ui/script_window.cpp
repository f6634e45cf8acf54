/*
 * Finds a window's kind by its number and runs one question at a time for each ScriptWindow. Kinds
 * have to be added before open, which starts put; put leaves the answer in the shared Question,
 * where answer() reads it.
 */
#include "script/ui/script_window.h"

#include <fmt/format.h>

#include <map>

#include "engine/base/log.h"

namespace morva {
namespace {

// Made at first use, so kinds can be added while other files' constants are still being set up.
std::map<int32, ScriptWindowKind>& kinds() {
  static std::map<int32, ScriptWindowKind> all;
  return all;
}

}  // namespace

bool detail::addScriptWindow(int32 type, ScriptWindowKind kind) {
  if (!kinds().emplace(type, kind).second)
    throw std::logic_error(fmt::format("scripts have two windows {}", type));
  return true;
}

ScriptWindow& ScriptWindow::operator=(ScriptWindow&& other) noexcept {
  if (this != &other) {
    close();
    _question = std::move(other._question);
  }
  return *this;
}

void ScriptWindow::open(int32 type, ScriptWish wish) {
  close();
  const auto kind = kinds().find(type);
  if (kind == kinds().end()) return logWarning("scripts have no window {}", type);
  _question = std::make_shared<Question>(Question{
      SceneObject::create("ScriptWindow"), kind->second.isForScript, kind->second.isMenu, {}});
  // put shares the Question, so an answer that comes after close has somewhere to go.
  put(kind->second, std::move(wish), _question);
}

Task<> ScriptWindow::put(ScriptWindowKind kind, ScriptWish wish,
                         std::shared_ptr<Question> question) {
  std::optional<int32> answer;
  try {
    answer = co_await kind.ask(std::move(wish), question->owner);
  } catch (const Cancelled&) {  // it was shut
  } catch (const std::exception&) {
    logException(std::current_exception(), "in a script's window");
  }
  question->answer = answer.value_or(kind.closed);
}

// Empty while the player is still choosing; 0 when nothing is open.
std::optional<int32> ScriptWindow::answer() const {
  return _question ? _question->answer : std::optional(0);
}

void ScriptWindow::close() {
  if (const auto question = std::exchange(_question, nullptr)) destroy(question->owner);
}

}  // namespace morva
