#include "scenes/game/set_up.h"

#include "audio/bgm_manager.h"
#include "battle/dead_tips.h"
#include "bridge/connect_target.h"
#include "bridge/connection.h"
#include "bridge/options.h"
#include "characters/introduce.h"
#include "characters/motions.h"
#include "characters/player.h"
#include "characters/status_news.h"
#include "characters/vicinage_manager.h"
#include "engine/base/log.h"
#include "engine/settings/preferences.h"
#include "engine/task/waits.h"
#include "features/account_ban/account_ban.h"
#include "features/chat/notice_chat_log.h"
#include "features/guild_home/guild_home.h"
#include "features/mascot/mascot_manager.h"
#include "features/mascot/settings.h"
#include "features/options/option_table.h"
#include "features/target/individual_filter.h"
#include "features/zuridodur/zuridodur.h"
#include "foundation/layers.h"
#include "foundation/lifetimes.h"
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "gfx/camera_manager.h"
#include "gfx/model_cache.h"
#include "hud/header_game_main.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "island/things/island_layout.h"
#include "net/environment.h"
#include "net/requests/account_client_data.h"
#include "net/requests/avatar_island_equip.h"
#include "net/requests/friend_block.h"
#include "net/requests/growth.h"
#include "net/requests/guild.h"
#include "net/requests/guild_quest.h"
#include "net/requests/mail.h"
#include "net/requests/mission.h"
#include "net/requests/preset.h"
#include "presentation/developer/debug_draw.h"
#include "scenes/game/changes.h"
#include "scenes/game/game_scene.h"
#include "scenes/game/login_bonus.h"
#include "scenes/game/stamp.h"
#include "scenes/game/touch.h"
#include "scenes/game/where.h"
#include "scenes/island/enter_island.h"
#include "scenes/title/title_display.h"
#include "script/engine/script_manager.h"
#include "skills/presentation/buff_news.h"
#include "skills/presentation/server_messages.h"
#include "skills/rules/book.h"
#include "state/bag.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/friend_block.h"
#include "state/group.h"
#include "state/mission.h"
#include "state/party.h"
#include "state/script_state.h"
#include "state/settings/feature_config.h"
#include "state/status.h"
#include "state/transform.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "world/area/area_change.h"
#include "world/area/area_manager.h"
#include "world/area/map_change.h"
#include "world/area/towns.h"
#include "world/camera/morva_camera.h"
#include "world/surroundings.h"

namespace morva {
namespace {

using namespace NativeConnection;

/// A step is done at once, or takes its time. One that gives false ends the set-up, and the player
/// is connected anew; one that gives nothing can't fail so.
struct Step {
  constexpr Step(const char* name, void (*work)(), Where where = ANYWHERE)
      : name(name), where(where), atOnce(work) {}
  constexpr Step(const char* name, Task<> (*work)(CancelToken), Where where = ANYWHERE)
      : name(name), where(where), slow(work) {}
  constexpr Step(const char* name, Task<bool> (*work)(CancelToken), Where where = ANYWHERE)
      : name(name), where(where), asks(work) {}

  const char* name;
  Where where;
  void (*atOnce)() = nullptr;
  Task<> (*slow)(CancelToken) = nullptr;
  Task<bool> (*asks)(CancelToken) = nullptr;
};

Task<bool> run(Step step, CancelToken token) {
  if (step.asks) co_return co_await step.asks(token);
  if (step.slow) co_await step.slow(token);
  if (step.atOnce) step.atOnce();
  co_return true;
}

/// How far the set-up has come.
struct Begun {
  bool hasPlace = false;  // for the player to begin at
  bool hasCamera = false;
};
PerScene<Begun> begun;

Task<> waitAFrame(CancelToken token) { co_await nextFrame(std::move(token)); }

/// The next visit finds this character selected, and a lost link is taken up again with it.
void rememberWhoPlays() {
  const int32 uuid = customer().loginAvatarUuid;
  SaveConnectAvatarUuid(uuid);
  preferences().set(Setting::PREV_LOGIN_AVATAR_UUID, uuid);
}

void setFrameRate() { options().setFast(options().isFast()); }

void dropLastScene() {
  surroundings().isWarping = isWarpExe;
  TitleDisplay::Show(false);
  NativeGraphics::RefreshCaches();
  AreaManager::Instance()->guildHomeBgm = guildHomeTune;
}

/// What the player doesn't want to read.
void filterMessages() {
  textLog().isBlocked = [](int32 uuid) {
    return customer().part<BlockList>().has(uuid) || individualFilter().contains(uuid);
  };
}

void nameTowns() {
  if (featureConfig().isUsePortalAreaSql == 1) towns().CreateTownAndSafeAreaList();
}

/// What the server has to know of a player who can't be stood anywhere is left out.
Task<> enterFirstArea(CancelToken token) {
  constexpr int32 kNewcomers = 260;
  if (!co_await downloadAreaResource(kNewcomers, std::move(token))) {
    logWarning("there is no place for the player to begin at");
    co_return;
  }
  begun->hasPlace = true;
  auto area = AreaManager::Instance();
  const int32 number = area->getAreaID();
  const Vector3 place = surroundings().player();
  const auto x = int32(place.x * 256), z = int32(place.z * 256);
  if (AreaManager::isPartyOnlyAreaID(number))
    partyOnlyAreaChange(number, x, z, area->m_partyOnlyAreaRetAreaID);
  else
    areaChange(number, x, z);
}

void lookAtPlayer() {
  using enum eLayer;
  auto camera = CameraManager::Instance()->GetMainCamera();
  for (auto layer : {Player, Monster, Field, FieldObject, Vicinage, Effect})
    camera->layers |= GetLayerFlag(layer);
  camera->fieldOfView = 45;
  fieldCamera().enterField();
  begun->hasCamera = true;
}

/// Islands have nobody who helps the fallen up.
void riseForIsland() {
  auto& hp = customer().part<PlayerStatus>().status.bHP;
  hp = std::max(hp, 1);
}

/// What scripts ask of the season and of its events.
void tellSeason() {
  auto& scripts = customer().part<ScriptState>();
  scripts.SetScriptParam(29, environmentValue(EnvironmentValue::Season).value_or(0));
  scripts.SetScriptParam(38, environmentValue(EnvironmentValue::Event).value_or(0));
}

void askForIslandClothes() { DisplayIslandEquip(options().showsIslandEquip()); }

void beginScripts() {
  auto scripts = ScriptManager::Instance();
  scripts->takeFlags();
  if (!begun->hasPlace) return;  // the server takes the player elsewhere, where an area begins
  scripts->script().loadFieldDB(AreaManager::Instance()->getAreaID());
  scripts->FirstExe();
}

void beginNotices() {
  if (featureConfig().isUseNoticeChatLog == 1)
    tellNoticesOfTheDay(GameScene::Instance()->whileAlive());
}

void askForStory() {
  if (featureConfig().isUseMaxMissionNumber == 1 && furthestMission() == -1) sendMissionMaxNumber();
}

void bringMascots() {
  SendMascotSetting();
  MascotManager::Instance()->bring();
}

void askForGuildQuest() {
  if (featureConfig().isUseGuildQuestAuto == 1) SendGuildQuestOrder();
}

/// Each scene makes the player anew, but from island to island there is no login.
void disguiseAgain() {
  const auto& own = customer().part<OwnDisguise>();
  Player::Instance()->SetMagicalModel(own.magicalmodel, /*isNews=*/false);
  Player::Instance()->setTransformModel(own.transformmodel, own.transformlv);
}

/// The server greets only those who still have a party, or are in a room.
void tellWhatIsGone() {
  auto& log = customer().part<ChatLog>();
  if (std::exchange(customer().part<Party>().isMissed, false)) log.error(IDIOM_PARTY_LEV);
  if (std::exchange(customer().part<ChatRoom>().missed, 0))
    log.add(ChatLog::INFO, getRString("group_remove"_text));
}

Task<> makeHud(CancelToken token) {
  for (const char* part : {HeaderGameMain::PrefabName, "UI_Menu_GameMain"})
    co_await MenuCreater::CreateSystemTemplateAsync(part, token);
}

// Who stands there when the area changes
const auto playerArrives = onMapChange(MapChange::PLACE_PLAYER, [](AreaManager&) {
  if (auto player = Player::Instance()) player->setNewMap();
});
const auto peopleGo = onMapChange(MapChange::REMOVE_PEOPLE, [](AreaManager&) {
  if (auto people = VicinageManager::Instance()) people->ClearList();
});

void sortBag() {
  customer().part<ItemBag>().SetInOrder();
  customer().raise(CHANGE_FLAG::ITEM);
}

Task<void> loadShortcuts(CancelToken token) {
  return ShortCutManager::Instance()->LoadShortCutAsync(std::move(token));
}
Task<void> loadAutoItem(CancelToken token) {
  return ShortCutManager::Instance()->LoadServerAutoItemDataAsync(std::move(token));
}

// From top to bottom. A feature adds its step where what it needs stands already, and what needs
// it doesn't yet.
constexpr Step kSteps[] = {
    // The scene
    {"who plays", rememberWhoPlays, FIELD},
    {"frame rate", setFrameRate},
    {"frame", waitAFrame},
    {"caches", dropLastScene},
    {"place", [] { islandScene() = ISLAND_SCENE_GAME; }, FIELD},
    {"message log", filterMessages},
    {"towns", nameTowns, FIELD},
    {"server's name", [] { AreaManager::Instance()->setServname(GetConnectionServerName()); }},
    {"developers' tools", [] { debugDraw().Initialize(); }},
    {"motions", [] { motionManager().ReadPlayerMotionData(); }},
    {"player", [] { Player::Instance()->SetFigure(); }},
    {"player's disguise", disguiseAgain, ISLAND},
    {"people", introducePeople},
    {"skills", SkillManager::Init},
    {"messages", [] { serverMessages().ReadServerMessageData(); }},
    {"tips for the fallen", [] { deadTips().ReadTipsDataFromFile(); }, FIELD},

    // What the server keeps for the character
    {"clothes' presets", ImportDressupSettingAsync},
    {"blocked players", ResetBlackListDataAsync},
    {"client data", RequestClientDataBinAsync},
    {"shortcuts", loadShortcuts},
    {"season", tellSeason},
    {"guild's home and rights", AskAboutOwnGuild},

    // What it has told at the login is read from the store
    {"bag", sortBag},
    {"learned skills", SkillManager::readSkillLists},
    {"buffs", getBuffListFromNative},
    {"who has fallen rises", riseForIsland, ISLAND},
    {"status", GetServerBonusStatus},
    {"automatic item", loadAutoItem, FIELD},

    // The place
    {"frame", waitAFrame},
    {"first area", enterFirstArea, FIELD},
    {"island", enterIsland, ISLAND},
    {"camera", lookAtPlayer},
    {"frame", waitAFrame},

    // What else stands and floats in the field
    {"island clothes", askForIslandClothes},
    {"neighbours", [] { VicinageManager::Instance()->initialize(); }},
    {"ban", forgetBan, FIELD},
    {"new mail", sendInquiryNewMail},
    {"marks on the map", loadMissionMarks, FIELD},
    {"server's bonuses", RequestBonusStatusFromServer},

    // What is to be shown today
    {"login bonus", prepareLoginBonus},
    {"stamp card", prepareStampCard},

    {"notices", beginNotices},

    {"mascots", bringMascots},
    {"story", askForStory, FIELD},

    // Options
    {"options", applyOptions},

    // Menus and windows
    {"HUD", makeHud},
    {"island's HUD", suitHudToIsland, ISLAND},
    {"fingers", listenToFingers},

    // The area begins
    {"scripts", beginScripts, FIELD},
    {"what is done", [] { ScriptManager::Instance()->takeFlags(); }, ISLAND},
    {"growth", InitializeZuridodur},
    {"frame", waitAFrame},
    {"guild's quest", askForGuildQuest, FIELD},
    {"guild's members", RequestGuildMembers, ISLAND},
    {"party and room", tellWhatIsGone},
    {"player's end of the set-up", [] { Player::Instance()->isLoginGame = true; }},
};

}  // namespace

Task<bool> setUpField(CancelToken token) {
  for (const auto& step : kSteps) {
    if (!isHere(step.where)) continue;
    bool isDone = false;
    try {
      isDone = co_await run(step, token);
    } catch (const std::exception&) {
      logError("the field can't be set up: {}", step.name);
      throw;
    }
    token.throwIfCancelled();
    if (isDone) continue;
    logError("the field can't be set up without this from the server: {}", step.name);
    co_return false;
  }
  co_return true;
}

void keepCameraPlace() {
  if (begun->hasCamera)
    options().keepCameraPlace(isHere(ISLAND), fieldCamera().getCameraInfoString());
}

void leaveField() {
  keepCameraPlace();
  IslandLayout::leave();
}

}  // namespace morva
