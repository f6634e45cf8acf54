// The one window in which a script asks for more than its list can. A kind of window is a row
// beside its class:
//
//   WindowInputNumber::WindowTransmitData describe(const ScriptWish& wish) { ... }
//   const auto numbers = scriptWindow<WindowInputNumber, describe>(TYPE_SELECTCT);
//
// A command opens it, and the script looks for its answer with each step.
#pragma once
#include <limits>
#include <optional>
#include <string>
#include <vector>

#include "ui/windows/ask.h"

namespace morva {

/// The first ones bear the numbers by which scripts name them.
enum ScriptWindowType : int32 {
  TYPE_ARK_AREA = 0,
  TYPE_ARK_BOSS = 1,
  TYPE_LABYRINTH = 2,
  TYPE_SELECTCT = 3,
  TYPE_DAILYRAID = 4,
  TYPE_RESULT_UI = 5,
  TYPE_STRENGTH_AND_PRODUCTION = 6,
  TYPE_GUILD_MINIGAME = 8,
  TYPE_GUILD_JUKEBOX = 9,
  TYPE_GENERATE_RELIC_CRYSTA = 10,
  TYPE_SHOP,
  TYPE_STORAGE,
  TYPE_STALL_SEARCH,
  TYPE_GUILD_SHOP,
  TYPE_GUILD_CREATION,
  TYPE_FORTUNE,
};

/// What a command has to say to its window.
struct ScriptWish {
  int32 number = 0;
  std::vector<std::string> texts;
};

struct ScriptWindowKind {
  Task<int32> (*ask)(ScriptWish wish, Ref<SceneObject> owner) = nullptr;
  int32 closed = 0;         // the answer of who shuts it, or of nobody when it can't open
  bool isForScript = true;  // else the script doesn't hear the answer
  bool isMenu = false;      // it may stay open although the script runs
};

class ScriptWindow {
 public:
  /// The answer when nobody knows what the server made of it: the script says no more.
  static constexpr int32 kEndsTalk = std::numeric_limits<int32>::min();

  ScriptWindow() = default;
  ScriptWindow(ScriptWindow&&) = default;
  ScriptWindow& operator=(ScriptWindow&& other) noexcept;
  ~ScriptWindow() { close(); }
  /// Takes the place of the one that was open.
  void open(int32 type, ScriptWish wish = {});
  /// None while it is being made or open. Where there is none, nobody is waited for: it is 0.
  std::optional<int32> answer() const;
  bool isForScript() const { return !_question || _question->isForScript; }
  bool isMenu() const { return _question && _question->isMenu; }
  /// Even one that is still being made.
  void close();

 private:
  struct Question {
    Ref<SceneObject> owner;  // of the window
    bool isForScript = true, isMenu = false;
    std::optional<int32> answer;
  };
  static Task<> put(ScriptWindowKind kind, ScriptWish wish, std::shared_ptr<Question> question);
  std::shared_ptr<Question> _question;
};

namespace detail {
bool addScriptWindow(int32 type, ScriptWindowKind kind);  // throws if the type has one already
}

template <class Window, auto describe>
[[nodiscard]] bool scriptWindow(int32 type, ScriptWindowKind kind = {}) {
  kind.ask = [](ScriptWish wish, Ref<SceneObject> owner) {
    return ask<Window>(describe(wish), std::move(owner));
  };
  return detail::addScriptWindow(type, kind);
}

/// One that takes several windows, as a task that throws Cancelled when it is shut.
template <auto question>
[[nodiscard]] bool scriptQuestion(int32 type, ScriptWindowKind kind = {}) {
  kind.ask = question;
  return detail::addScriptWindow(type, kind);
}

}  // namespace morva
