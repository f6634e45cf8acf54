// The player reads how far the guild has come with its quests. Of one the end isn't told, for it is
// to play for a time: the clock knows it.
#include <algorithm>

#include "engine/base/clock.h"
#include "engine/object/component.h"
#include "engine/object/scene.h"
#include "foundation/localized_text.h"
#include "script/quest/guild_quest.h"
#include "state/customer.h"
#include "state/guild_quest.h"
#include "state/news.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

using NativeConnection::GuildQuestData;

class GuildQuestNews : public Component {
 public:
  MEMBERS(GuildQuestNews, Component)

 protected:
  void onCreate() override {
    onChange(CHANGE_FLAG::GUILD_QUSET_UPDATE)
        .add(_listening, bind(this, &GuildQuestNews::tellNews));
  }

  void onStep() override {
    if (_due == 0 || clock().frameTime() < _due) return;
    _due = 0;
    if (const auto quest = find(GuildQuestData::GQ_PLAYING)) tell(*quest, quest->endValue);
  }

 private:
  static std::optional<GuildQuestData> find(int32 id) {
    const auto quests = NativeConnection::getGuildQuestDataFromNative();
    const auto found = std::ranges::find(quests, id, &GuildQuestData::id);
    return found == quests.end() ? std::nullopt : std::optional(*found);
  }

  static void tell(const GuildQuestData& quest, int32 value) {
    textLog().say(MSG_INFO, "guildquest_log", quest.target, value, quest.endValue);
  }

  void tellNews() {
    tellProgress();
    onStep();  // the prize may be for the time that is up
    for (const int32 prize : std::exchange(customer().part<GuildQuests>().prizes, {})) {
      textLog().say(MSG_INFO, "guildquest_auto_report");
      textLog().say(MSG_INFO, "guildquset_prize", prize);
    }
  }

  void tellProgress() {
    for (const auto& news : std::exchange(customer().part<GuildQuests>().news, {})) {
      const auto quest = news.questId > 0 && news.nowValue > 0 ? find(news.questId) : std::nullopt;
      if (!quest) continue;
      if (quest->id == GuildQuestData::GQ_PLAYING)
        awaitEnd(*quest, news.nowValue);
      else
        tell(*quest, news.nowValue);
    }
  }

  /// Once for each time that the guild takes it. It may have begun anew since it had the value.
  void awaitEnd(const GuildQuestData& quest, int32 value) {
    constexpr int32 kMinute = 60;
    if (quest.version == _version && _due == 0) return;
    _version = quest.version;
    _due = clock().frameTime() + double(quest.endValue - value) * kMinute;
  }

  double _due = 0;      // in the clock's seconds; 0 when nothing is awaited
  int32 _version = -1;  // of the quest that is awaited, or was
};
const auto placedNews = inScenes<GuildQuestNews>("Game", "Island");

}  // namespace
}  // namespace morva
