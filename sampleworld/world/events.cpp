// What goes on in the world, and the page that greets each day's first visit.
#include "sampleworld/world/events.h"

#include "net/packets/server_info.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/missions.h"
#include "sampleworld/world/pages.h"

namespace morva::sample {
namespace {

constexpr int32 kDailyPage = 36;

/// The day's page opens at once. Whoever comes ashore is greeted by the guide instead.
void greetWithEvents(Person& who) {
  ServerInfomationArrayPacket events;
  if (!isComingAshore(who)) events.array.push_back({kDailyPage});
  who.send(PI_MesServerEventList, events);
}
const auto eventsGreeting = whenEntering<greetWithEvents>(80);

const auto address = settingLines(SettingsFile::Game, "loginBonusPageURL={site}/daily?day");
const auto daily = page(
    "/daily",
    {
        {{"ログインボーナス",
          "今日も来てくれて、ありがとう。スタンプは一日ひとつ。五つたまると、贈り物がとどきます。"},
         {"Login bonus", "Good to see you. Each day brings a stamp, and five bring a gift."},
         {"โบนัสเข้าเกม", "ยินดีที่ได้พบกันอีก รับแสตมป์ได้วันละหนึ่งดวง ครบห้าดวงมีของขวัญ"}},
    });

}  // namespace

bool isHeld(int32 event) { return event == kDailyPage; }

}  // namespace morva::sample
