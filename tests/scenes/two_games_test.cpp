// Two people play in one world, each in a process of their own, as on two phones. What one does,
// the other answers only once it has been seen.
#include <sys/wait.h>
#include <unistd.h>

#include <deque>
#include <thread>

#include "battle/monster_manager.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "features/chat/speech.h"
#include "features/trade/menu_item_trade.h"
#include "features/trade/window_item_trade_confirm.h"
#include "foundation/layers.h"
#include "net/requests/mail.h"
#include "net/requests/party.h"
#include "sampleworld/world/world.h"
#include "scenes/enter_at_once.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/party.h"
#include "state/status.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/windows/window_input_number.h"
#include "ui/windows/window_invite_select.h"
#include "world/area/area_manager.h"
#include "world/area/warp.h"
#include "world/target.h"

namespace morva {
namespace {

// Forks two game processes, one for each player, and keeps the world they share in the parent. The
// two lives mirror each other: a step in one is followed by a wait for what the other has done, as
// its own client sees it, so a step moved in one may need its counterpart moved in the other. The
// hats are signals to the parent as well, which looks at what Tobin wears and gives the world its
// next order. A wait that runs out throws, and the child passes that on as its exit status.
constexpr int32 kMira = 1001, kTobin = 1002;
constexpr int32 kStrawHat = 3101, kHood = 3103, kHerb = 1;

bool isInMeadow() { return AreaManager::Instance()->getAreaID() == 260 && !isWarpExe(); }

/// Frames at their own pace, until it holds.
template <class Condition>
void until(const char* what, Condition condition) {
  // In seconds of real time, and for one wait, not for a whole life. What was awaited travels in
  // the exception, and play() reports it.
  constexpr double kPatience = 120;
  // The condition is asked before the first frame and then once after each, so what already holds
  // costs no frame. Conditions may act as well, as the invitations and blows below do.
  for (const double begin = clock().realTime(); !condition();) {
    if (clock().realTime() - begin > kPatience) throw std::runtime_error(what);
    runFrame();
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
}

/// The window, once it can be answered: one that goes before it is ready takes its answer along.
template <class Window>
Ref<Window> opened(const char* what) {
  until(what, [] { return findAny<Window>() && !WindowCreater::IsLoaded(); });
  return findAny<Window>();
}

// ---- What both do

Player& me() { return *Player::Instance(); }

// The other is whoever this process isn't: 1002 for Mira, 1001 for Tobin. The neighbour is looked
// up anew each frame and handed on only with a model, so conditions needn't check for either.
template <class Condition>
void untilOther(const char* what, Condition condition) {
  until(what, [&] {
    const auto who = neighbourOf(customer().loginAvatarUuid == kMira ? kTobin : kMira);
    return who && who->getAvatar().avatarModel && condition(*who);
  });
}
void untilOtherWears(int32 hat) {
  untilOther("another hat", [&](const Vicinage& who) {
    return who.getAvatar().getEquipID(Morva_Avatar::HAT) == hat;
  });
}
bool strikes(const Vicinage& who) { return who.getAvatar().isAttackMotion(); }

const Party& party() { return customer().part<Party>(); }
void untilInPartyWith(int32 other, bool invites = false) {
  constexpr time_t kPatience = 5;  // who still enters the field doesn't hear it
  // Zero lies in the past, so the first invitation goes out at the first check and further ones at
  // least five seconds apart.
  time_t next = 0;
  until("a party", [&] {
    if (invites && time(nullptr) >= next) {
      PartyInvite(other, {}).showsItself();
      next = time(nullptr) + kPatience;
    }
    if (auto invitation = findAny<WindowInviteSelect>())
      invitation->OnSelect(WindowInviteSelect::Approval);
    return party().find(other);
  });
}

void enter(const char* name) {
  const auto entering = enterAtOnce(name);
  until("the field", [&] { return entering.done(); });
  entering.result();
  untilOther("the other", [](const Vicinage&) { return me().isLoginGame && !isWarpExe(); });
}

// ---- What they say, and what they send along

void untilHears(const char* words) {
  // Searches the whole log, so words that came before the wait count too. Words used twice in a
  // life would be found at once the second time.
  until(words, [=] {
    return std::ranges::any_of(textLog().GetLogList(), [=](const auto& line) {
      return line.m_str.find(words) != line.m_str.npos;
    });
  });
}

int32 herbs() { return customer().part<ItemBag>().getItemAllSlotNum(kHerb); }

template <class Question>
auto result(const char* what, Question task) {
  until(what, [&] { return task.done(); });
  return task.result();
}

void mailHerbTo(int32 other) {
  const auto& items = customer().part<ItemBag>().items();
  // The mail names the held item by its uuid, not by its kind 1. The bag must hold a herb here,
  // since the find isn't checked.
  const int32 herb = std::ranges::find(items, kHerb, &ItemPacket::id)->uuid;
  const WritePacket mail{other, "", "for you", /*type=*/1, herb, 1};
  EXPECT_EQ(result("a mail to leave", SendMail(mail, {}).showsItself())->result, 0);
}

void takeHerbOf(int32 other) {
  // Counted before the mails are answered, since the bag may grow during any frame after that. The
  // wait wants exactly one more, 6 after 5, so there is to be one gift from the other and no
  // second.
  const int32 had = herbs();
  const auto mails = result("mails", RequestMailTitleList({}));
  for (const auto& mail : mails->array)
    if (mail.fromavataruuid == other)
      EXPECT_EQ(
          result("a gift", AnswerMail({other, mail.sendtime}, true, {}).showsItself())->result, 0);
  until("a herb more", [=] { return herbs() == had + 1; });
}

void putOn(int32 hat) {
  const auto& items = customer().part<ItemBag>().items();
  EXPECT_TRUE(me().EquipItem(std::ranges::find(items, hat, &ItemPacket::id)->uuid));
}

/// To be called until the other has answered: nobody sees a blow at a monster that is just dead.
void fight() {
  if (const auto foe = monsterOf(me().battle.target); foe && foe->isAlive) return;
  const auto nearest =
      MonsterManager::Instance()->getAutoTargetMonster({me().m_position, 0, /*onlyAlive=*/true});
  if (!nearest) return;
  target().choose(Target::MONSTER, nearest->uuid);
  me().setM_useSkill(1, 1);
}

void untilMirasWolfFights() {
  until("the wolf to fight by itself", [] {
    const auto wolf = VicinageManager::Instance()->GetSelectedUUIDSummonedMonster(kMira, 0);
    const auto shown = wolf ? wolf->guise().creature() : nullptr;
    return shown && shown->getAnimIndex() == Guise::ATTACK;
  });
}

void untilBothAreCreatures() {
  until("to be a creature", [] {
    fight();
    return me().isTransformMode();
  });
  untilOther("a creature", [](const Vicinage& who) { return who.guise().isTransformed(); });
}

/// Mira gives some money for nothing.
void tradeWith(int32 other) {
  constexpr int32 kGift = 7;
  // Read before the trade begins, as the end is judged by the difference: Mira waits for 7 less,
  // Tobin for 7 more.
  const int32 money = customer().part<PlayerStatus>().status.bMoney;
  const bool invites = customer().loginAvatarUuid == kMira;
  if (invites) {
    const auto invitation = inviteToTrade(other, me().object(), {});
    until("an answer", [&] { return invitation.done(); });
    MenuCreater::CreateMenuAsync(MenuItemTrade::TemplateName);
  }
  until("the trade", [] {
    if (auto invitation = findAny<WindowInviteSelect>())
      invitation->OnSelect(WindowInviteSelect::Approval);
    return findAny<MenuItemTrade>() && !MenuCreater::IsLoaded();
  });
  if (invites) {
    // The offer opens the question for the sum, so it can't be waited for before that window has
    // been answered.
    const auto offer = findAny<MenuItemTrade>()->offerMoney();
    const auto question = opened<WindowInputNumber>("a question");
    question->SetSelectNumber(kGift);
    question->OnSelectNumberEnter();
    until("the money", [&] { return offer.done(); });
  }
  findAny<MenuItemTrade>()->decide();
  opened<WindowItemTradeConfirm>("both offers")->answer(true);
  until("the money to change hands", [&] {
    return customer().part<PlayerStatus>().status.bMoney == money + (invites ? -kGift : kGift);
  });
  until("the end of the trade", [] { return !findAny<MenuItemTrade>(); });
}

// ---- Each one's life

void playMira() {
  constexpr int32 kWave = 1, kCallWolf = 7398;
  enter("Mira");
  untilInPartyWith(kTobin, /*invites=*/true);
  tradeWith(kTobin);
  say(*chatChannel(MSG_PARTY), "herbs?");
  untilHears("sent!");
  takeHerbOf(kTobin);
  untilOther("Tobin to sit", [](const Vicinage& who) {
    // The gesture is begun again whenever it is over, until Tobin has answered by sitting down. He
    // may look only after the first one has ended.
    if (!me().getAvatar().hasEmotion()) me().SetShortcutEmotion({.shortcutID = kWave});
    return who.getAvatar().isSitDownMotionMiddle();
  });
  PartyDissolution({}).showsItself();
  putOn(kStrawHat);
  untilOtherWears(kHood);
  until("the meadow", isInMeadow);
  target().choose(Target::SELF, kMira);
  me().setM_useSkill(kCallWolf, 1);
  untilMirasWolfFights();
  untilOther("a blow", strikes);
  untilBothAreCreatures();
  until("Tobin to go", [] {
    // Something may stand in one way, wherever the fight has led.
    constexpr Vector2 kWays[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}};
    // Another way every four seconds, a round in sixteen. At second 1000, 1000 / 4 = 250 and 250 %
    // 4 = 2, which gives {0, -1}.
    const Vector2 way = kWays[size_t(time(nullptr)) / 4 % std::size(kWays)];
    me().InputMove(way.x, way.y);
    return !neighbourOf(kTobin);
  });
}

void playTobin() {
  constexpr int32 kSit = 0, kWaving = 3;
  enter("Tobin");
  untilInPartyWith(kMira);
  tradeWith(kMira);
  untilHears("herbs?");
  mailHerbTo(kMira);
  say(*chatChannel(MSG_TELL), "sent!", kMira);
  untilOther("Mira to wave",
             [](const Vicinage& who) { return who.getAvatar().GetCurrentEmotionID() == kWaving; });
  me().SetShortcutEmotion({.shortcutID = kSit});
  untilOtherWears(kStrawHat);
  until("the party's end", [] { return party().members.empty(); });
  putOn(kHood);
  until("the meadow", isInMeadow);
  untilMirasWolfFights();
  untilOther("a blow in answer", [](const Vicinage& who) {
    // Tobin strikes first. Mira begins to fight once she has seen it, and her blow is what ends
    // this wait.
    fight();
    return strikes(who);
  });
  putOn(kStrawHat);
  untilBothAreCreatures();
  const Vector3 place = neighbourOf(kMira)->m_position;
  // The return ends this process, and Tobin's vanishing is what Mira's last wait is for.
  untilOther("Mira, who has seen it, to hop away",
             [&](const Vicinage& who) { return length(who.m_position - place) > 5; });
}

/// Begins once the world is open. Gives the process.
pid_t play(void (*life)(), const std::filesystem::path& folder,
           const std::filesystem::path& world) {
  if (const pid_t process = fork()) return process;
  try {
    std::filesystem::create_directories(folder);
    setenv("MORVA_DATA", folder.c_str(), 1);
    until("the world", [&] { return std::filesystem::exists(world); });
    settings().readFile(world);
    sample::copyArchives(folder);
    nameScenesAndLayers();
    life();
  } catch (const std::exception& error) {
    ADD_FAILURE() << folder.filename() << " waited in vain for: " << error.what();
  }
  // Ends the child without going back into the test runner, where it would play the parent's part
  // too. A failure gives 1, which the parent finds in the status.
  std::_Exit(testing::Test::HasFailure());
}

TEST(TwoGames, showEachOtherWhatTheirPlayersDo) {
  const std::filesystem::path folder = getenv("MORVA_DATA"), place = folder / "world";
  // Both are forked before the world is made, so neither carries a copy of it; they wait for its
  // settings file to appear.
  std::vector<pid_t> games{play(playMira, folder / "Mira", place / "settings"),
                           play(playTobin, folder / "Tobin", place / "settings")};
  sample::SampleWorld world(place);
  // By these hats it knows how far they are.
  std::deque<std::pair<int32, std::string>> orders{{kHood, "warp 260 59 130"},
                                                   {kStrawHat, "transform 1"}};
  const auto wearsNext = [&] {
    bool wears = false;
    world.willow.tell("Tobin", [&](const sample::Person& tobin) {
      wears =
          tobin.isPlayed() && tobin.figure.equip[PersonaFigure::EQ_APPEND] == orders.front().first;
    });
    return wears;
  };
  while (!games.empty()) {
    std::erase_if(games, [](pid_t game) {
      int state = 0;
      // Zero means that the child still runs. An ended one has its status checked once and leaves
      // the list, and the loop ends with the last of them.
      if (waitpid(game, &state, WNOHANG) == 0) return false;
      EXPECT_EQ(state, 0);
      return true;
    });
    if (!orders.empty() && wearsNext()) {
      // One order for each hat, in turn: the hood brings the warp, the straw hat after it the
      // transformation.
      world.obey(orders.front().second);
      orders.pop_front();
    }
    runFrame();
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
}

}  // namespace
}  // namespace morva
