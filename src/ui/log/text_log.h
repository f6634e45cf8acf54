// All that the field says in words: chat, battles, gains, errors. Each line waits its time, and a
// crowd of them doesn't all appear at once.
#pragma once
#include <deque>
#include <functional>
#include <optional>

#include "engine/base/callback_list.h"
#include "foundation/localized_text.h"
#include "ui/log/message_types.h"

namespace morva {

/// A line of the log's window.
struct TextLogData {
  int32 m_type = MSG_SYSTEM;
  std::string m_str;    // begins with ":" after a name
  std::string message;  // whole, with its first line; the others have none
  /// Who said it. Lines after a message's first have none.
  int32 m_playerId = 0;
  std::string m_playerName;
  int32 sender = 0;  // of the whole message
  bool isOfGameMaster = false;
  int32 m_wait = 0;  // milliseconds

  /// The names of game masters have a colour of their own.
  uint32 GetColor() const;
};

/// Chat names its speaker.
struct Speaker {
  int32 uuid = 0;
  std::string name;
};

class TextLog {
 public:
  static constexpr size_t LOG_LIMIT_SIZE = 200;
  static constexpr int32 LINE_LIMIT = 24;  // the most that the window can show

  /// textLog().say(MSG_ERROR, "bag_full"_text);
  template <class... Args>
  void say(int32 type, std::string_view key, const Args&... arguments) {
    SetLog(type, getRString(key, arguments...));
  }
  /// What has no key: names, numbers, what others wrote. It shows a second later, or that much
  /// after `delay` milliseconds.
  void SetLog(int32 type, std::string_view text, int32 delay = 0, const Speaker& speaker = {});
  /// Is said only after that time: what comes first meanwhile stands above it.
  void AddLogAddWait(int32 type, std::string text, int32 delay, Speaker speaker = {});

  // Oldest lines first
  const std::deque<TextLogData>& GetLogList() const { return _lines; }
  /// What was said in the player's room, and came of deeds meanwhile.
  const std::deque<TextLogData>& GetGroupChatLogList() const { return _groupChat; }
  /// The player is in another room now.
  void forgetGroupChat() { _groupChat.clear(); }
  const std::vector<TextLogData>& GetNpcLogList() const { return _npcs; }
  const std::optional<TextLogData>& GetGMLog() const { return _gameMaster; }
  int32 GetlogListAddTotalCount() const { return _count; }
  CallbackList<> OnChangedLogTotalCountAction;

  /// A line that counts down, below all others. Empty: there is none.
  std::string scriptTimer;

  /// How many lines the field shows.
  int32 CurrentDisplayLimitLogLine() const { return _shownLines; }
  void setCurrentDisplayLimitLogLine(int32 lines) {
    _shownLines = lines;
    OnChangedDisplayLimitLogLineAction();
  }
  CallbackList<> OnChangedDisplayLimitLogLineAction;

  // What the player doesn't want to read
  std::function<bool(int32 uuid)> isBlocked = [](int32) { return false; };

  /// Time goes by, at most a tenth of a second at once.
  void pass(int32 milliseconds);
  /// The next scene begins. What nobody has read yet is for that one.
  void Dispose();

 private:
  void addLine(TextLogData line);
  void release();
  bool isHidden(const TextLogData& line) const;

  std::deque<TextLogData> _lines, _groupChat, _waiting;
  std::vector<TextLogData> _npcs, _unsaid;
  std::optional<TextLogData> _gameMaster;
  bool _gameMasterSpoke = false;
  int32 _count = 0, _shownLines = 5, _time = 0;
};

TextLog& textLog();

}  // namespace morva
