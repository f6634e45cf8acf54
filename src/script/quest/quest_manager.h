// The mission and the quests that the player is on. The server says what they are, and scripts
// change them in between.
#pragma once
#include <array>
#include <span>

#include "engine/base/callback_list.h"
#include "engine/object/singleton.h"

namespace morva {

/// What one has to gather, or to defeat.
struct QuestGoal {
  enum Type { None, Item, Enemy } type = None;
  std::string name;
  int32 item = 0;
  int32 now = 0, max = 0;  // of enemies, those that were defeated
};

struct Quest {
  int32 number = 0;  // 0 is none
  bool isCleared = false;
  std::string title, subtitle;
  std::string message;  // "/" begins a line; behind "@" are the names of the goals' keys
  std::array<int16, 10> flags{};
  std::array<QuestGoal, 5> goals;
};

class QuestManager : public Singleton<QuestManager> {
 public:
  enum Type : int32 { TYPE_MISSION, TYPE_QUEST, TYPE_SUBTITLE };
  static constexpr int32 QUEST_GIVEUP_ADD_ID = 100'000;  // the server's numbers of quests

  /// As the server has them.
  void loadMissionData();
  CallbackList<> CheckChangeFlagActionQuest;  // some of it is new

  const Quest& mission() const { return _slots[0]; }
  std::span<const Quest> quests() const { return std::span(_slots).subspan(1); }
  int32 getMissionClearNum() const;
  /// None of the three places for quests is free.
  bool isFull() const;

  /// 0 when it has begun; -1 when there is no place for it, -2 when it had begun already.
  int32 startQuest(int32 type, int32 number);
  /// -1 ends all quests.
  void endQuest(int32 type, int32 number);
  bool checkQuestNum(int32 type, int32 number) const { return find(type, number); }
  void setQuestTitle(int32 type, int32 number, std::string title);
  void setQuestMes(int32 type, int32 number, std::string message);
  /// 0, or -1 when there is no such quest. Throws std::out_of_range for a flag beyond the tenth.
  int32 setQuestFlag(int32 type, int32 number, int32 flag, int32 value);
  int32 getQuestFlag(int32 type, int32 number, int32 flag) const;

  // Goals. One that needs nothing goes
  void setQuestItem(int32 type, int32 number, int32 item, std::string name, int32 max);
  void setQuestkillMonster(int32 type, int32 number, std::string name, int32 max, bool keepsCount);
  /// Gives how many were defeated then.
  int32 addQuestkillMonster(int32 type, int32 number, const std::string& name, int32 count);
  bool checkQuestkillMonster(int32 type, int32 number, const std::string& name) const;
  /// One was defeated. The player reads how many are left. Its name is whole, as quests and the
  /// server's tally have it.
  void countDefeat(const std::string& name);

  MEMBERS(QuestManager, Singleton<QuestManager>)

 protected:
  void onCreate() override;
  void onStart() override;

 private:
  /// A cleared mission is found only by who says so.
  const Quest* find(int32 type, int32 number, bool alsoCleared = false) const;
  Quest* find(int32 type, int32 number, bool alsoCleared = false) {
    return const_cast<Quest*>(std::as_const(*this).find(type, number, alsoCleared));
  }

  /// How many missions are done: that opens features.
  void tellPlayer() const;

  std::array<Quest, 4> _slots;  // the mission, and three quests
};

/// The first missions teach the player: until they are done, some menus stay closed.
bool isTutorialMenuMode();

}  // namespace morva
