/*
 * Takes messages in, cuts them into lines and lets them out bit by bit. SetLog() sends the lines
 * through addLine(): those of NPCs and game masters go straight to their lists, the others queue
 * in _waiting. Each fixed step calls pass(), which runs release() once per tick and hands messages
 * from AddLogAddWait() to SetLog() when their time has come. Filters are asked only at release, so
 * a change also counts for lines that still wait.
 */
#include "ui/log/text_log.h"

#include "bridge/options.h"
#include "engine/object/scene.h"
#include "engine/object/world.h"
#include "foundation/lifetimes.h"
#include "text/game_master_name.h"
#include "ui/log/log_lines.h"
#include "ui/ui_fade_screen_manager.h"

namespace morva {
namespace {

constexpr int32 kTick = 100;        // milliseconds between two releases
constexpr int32 kLeastWait = 1000;  // of each line
constexpr uint32 kGameMaster = 0xFFFFAAFF;

PerLogin<TextLog> theTextLog;

/// Gives the log its time, as long as the player can read it.
class TextLogTime : public Component {
 public:
  // Runs when a scene gets this component, so lines that were already shown don't reach into the
  // next scene.
  void onCreate() override { textLog().Dispose(); }
  void onFixedStep() override {
    if (!isSceneBeingLeft()) textLog().pass(int32(std::lround(kFixedStep * 1000)));
  }
  MEMBERS(TextLogTime, Component)
};
const auto placedTextLogTime = inScenes<TextLogTime>("Game", "Island", "EffectStage");

/// The oldest line goes, but a crowd doesn't displace the last whispers.
void keep(std::deque<TextLogData>& lines, TextLogData line) {
  constexpr int32 kWhispers = 50;
  const auto isWhisper = [](const TextLogData& one) { return one.m_type == MSG_TELL; };
  lines.push_back(std::move(line));
  while (lines.size() > TextLog::LOG_LIMIT_SIZE) {
    // Of 201 lines with 30 whispers, the oldest that isn't a whisper goes; with 51 whispers, the
    // oldest of all. As at most 50 are spared, there is always another line to find.
    const bool hasMany = std::ranges::count_if(lines, isWhisper) > kWhispers;
    lines.erase(hasMany ? lines.begin() : std::ranges::find_if_not(lines, isWhisper));
  }
}

/// What is said in a room, and what comes of what one does there. Neither displaces the other.
void keepInRoom(std::deque<TextLogData>& lines, const TextLogData& line) {
  const bool isSaid = line.m_type == MSG_GROUP;
  const bool isDeed = line.m_type == MSG_INFO || line.m_type == MSG_ERROR ||
                      (line.m_type == MSG_TRADE && line.sender == 0);  // not the trade channel
  if (!isSaid && !isDeed) return;
  lines.push_back(line);
  // Everything here that isn't MSG_GROUP is a deed, so the two kinds are counted apart and each
  // may keep 200 lines. One line comes in per call, so taking one out is enough.
  const auto isLike = [=](const TextLogData& one) { return (one.m_type == MSG_GROUP) == isSaid; };
  if (std::ranges::count_if(lines, isLike) > int32(TextLog::LOG_LIMIT_SIZE))
    lines.erase(std::ranges::find_if(lines, isLike));
}

}  // namespace

TextLog& textLog() { return *theTextLog; }

uint32 TextLogData::GetColor() const {
  // Holds for the chat types with a filter bit, say to trade. MSG_GM has no bit and keeps the
  // colour of its row.
  const bool hasFilter = GetChatFilterBit(m_type) >= 0 && GetUserChatFlag(m_type);
  return hasFilter && isOfGameMaster ? kGameMaster : GetColorCode(m_type);
}

void TextLog::SetLog(int32 type, std::string_view text, int32 delay, const Speaker& speaker) {
  constexpr int32 kTypes = 24;
  // The remainder keeps types inside the table: 27 becomes 3. MSG_NPC is spared, since 10000 would
  // become 16.
  TextLogData line{.m_type = type == MSG_NPC ? type : type % kTypes,
                   .m_str = speaker.name.empty() ? std::string(text) : fmt::format(":{}", text),
                   .m_playerId = speaker.uuid,
                   .m_playerName = speaker.name,
                   .sender = speaker.uuid,
                   .isOfGameMaster = isGameMasterName(speaker.name),
                   .m_wait = delay + kLeastWait};
  // Copied before the cutting, so its m_str is the whole text.
  if (type == MSG_GM) _gameMaster = line;
  line.message = line.m_str;
  for (auto& part : cutLogLines(speaker.name, line.m_str, GetUserChatFlag(line.m_type))) {
    line.m_str = std::move(part);
    addLine(line);
    // Only the first line bears the message and the name. The sender and isOfGameMaster stay on
    // all of them, so that blocking and colour cover the whole message.
    line.message.clear();
    line.m_playerId = 0;
    line.m_playerName.clear();
  }
}

void TextLog::addLine(TextLogData line) {
  if (line.m_type == MSG_NPC) {  // has been heard already
    _npcs.push_back(std::move(line));
  } else if (line.m_type == MSG_GM) {  // at once, whatever waits or is hidden
    _lines.push_back(std::move(line));
    // The listeners hear of it in the next pass(), not from within SetLog().
    _gameMasterSpoke = true;
  } else {
    _waiting.push_back(std::move(line));
  }
}

void TextLog::AddLogAddWait(int32 type, std::string text, int32 delay, Speaker speaker) {
  // This wait comes before the one that SetLog() adds: a delay of 500 is 1500 milliseconds here,
  // then 1000 more in the queue.
  _unsaid.push_back({.m_type = type,
                     .m_str = std::move(text),
                     .m_playerId = speaker.uuid,
                     .m_playerName = std::move(speaker.name),
                     .m_wait = delay + kLeastWait});
}

void TextLog::pass(int32 milliseconds) {
  if (std::exchange(_gameMasterSpoke, false)) OnChangedLogTotalCountAction();
  _time += milliseconds;
  if (_time >= kTick) {
    // The rest is carried over: 90 and 20 make one release and leave 10.
    _time -= kTick;
    release();
  }
  std::vector<TextLogData> due;
  for (auto& line : _unsaid)
    if ((line.m_wait -= milliseconds) <= 0) due.push_back(std::move(line));
  if (due.empty()) return;
  // Moving a line out leaves its m_wait as it was, so the same test finds those that are due.
  std::erase_if(_unsaid, [](auto& line) { return line.m_wait <= 0; });
  for (auto& line : due)
    SetLog(line.m_type, line.m_str, 0, {line.m_playerId, std::move(line.m_playerName)});
}

/// Lets a tenth of the waiting lines out. One that has to wait holds back those behind it.
void TextLog::release() {
  // All count down together, so lines held back by the first may follow it without a further wait.
  for (auto& line : _waiting) line.m_wait -= kTick;
  bool hasNew = false;
  // Rounded up, so that a single line gets out too: 1 gives 1, 25 gives 3. A hidden line uses up a
  // turn as well.
  for (size_t left = (_waiting.size() + 9) / 10; left > 0; --left) {
    if (_waiting.front().m_wait > 0) break;
    auto line = std::move(_waiting.front());
    _waiting.pop_front();
    if (isHidden(line)) continue;
    // Copies the line, so it has to come before the move into _lines.
    keepInRoom(_groupChat, line);
    keep(_lines, std::move(line));
    // Goes on growing when _lines is full and its size no longer changes.
    ++_count;
    hasNew = true;
  }
  if (hasNew) OnChangedLogTotalCountAction();
}

bool TextLog::isHidden(const TextLogData& line) const {
  // Asks for the sender, because m_playerId is 0 after the first line.
  if (isBlocked(line.sender)) return true;
  const int32 bit = GetChatFilterBit(line.m_type);
  return bit >= 0 && (options().ChatFilterFlag >> bit & 1);
}

void TextLog::Dispose() {
  // The queues _waiting and _unsaid are left alone, and so is the last word of a game master.
  _lines.clear(), _groupChat.clear(), _npcs.clear();
  scriptTimer.clear();
  _count = 0;
}

}  // namespace morva
