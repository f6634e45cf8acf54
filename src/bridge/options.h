// What players choose in the options. Every choice is stored as it is made.
#pragma once
#include <string>

#include "engine/settings/preferences.h"

namespace morva {

enum class KeptPer { Device, Character, CharacterOfWorld };

/// Reads and assigns like a plain value, and as fast: it is looked up only when something was
/// stored since. Where nothing is stored, or something else than such a value, it is the default.
template <class T, KeptPer per = KeptPer::Device>
class Option {
 public:
  using Value = T;
  Option(const char* key, T otherwise) : _key(key), _default(otherwise) {}
  Option(const Option&) = delete;

  operator T() const {  // NOLINT: stands in for a T
    if (const State now = state(); now != _known) _value = stored(), _known = now;
    return _value;
  }
  Option& operator=(T value);
  T otherwise() const { return _default; }
  /// Of a character that is no more.
  void forget(int32 avatarUuid);

 private:
  /// What a value holds for.
  struct State {
    int32 revision = 0, avatar = 0, world = 0;
    bool operator==(const State&) const = default;
  };
  static State state() {
    if constexpr (per == KeptPer::Device)
      return {preferences().revision()};
    else
      return {preferences().revision(), avatar(), world()};
  }
  static int32 avatar();  // 0 while nobody has entered the world
  static int32 world();
  /// A character's own key holds its uuid. While there is none, nothing is stored.
  std::string key(int32 avatar) const;
  T stored() const;

  const char* _key;
  T _default;
  mutable T _value{};
  mutable State _known;
};
template <class T>
using CharacterOption = Option<T, KeptPer::Character>;
template <class T>
using WorldOption = Option<T, KeptPer::CharacterOfWorld>;

/// Of switches 0 is on and 1 is off, unless a comment says otherwise. Their consumers apply them.
struct Options {
  enum : int32 { SETTING_ON = 0, SETTING_OFF = 1 };

  // Sound, in percent
  Option<int32> BgmVolume{"BGM_VOLUME", 70}, SeVolume{"SE_VOLUME", 70};

  // The device
  Option<int32> MobileVibrationFlag{"V_FLAG", SETTING_OFF};
  Option<int32> TapEffectDispFlag{"BUTTON_EFFECT_FLAG", SETTING_ON};
  Option<float> Resolution3D{"SET_TYPE_RESOLUTION3D", 1};  // 0.5 to 1.5
  bool isFast() const { return _frameRate == 1; }          // 60 frames a second, else 30
  void setFast(bool fast);

  // Other players
  Option<int32> DrawPlayerSettingPartyDispOnlyFlag{"DRAW_PARTY_ONLY", 1};  // 0 draws nobody else
  Option<int32> DrawPlayerSettingNumType{"PLAYER_DRAW_FLAG", 0};           // 1 is a fixed number
  Option<int32> DrawPlayerSettingDrawType{"PLAYER_DRAW_TYPE", 0};   // 1 no names, 2 names alone
  Option<int32> DrawPlayerSettingNumValue{"PLAYER_DRAW_COUNT", 5};  // step 0 to 5
  Option<int32> OthersPlayerDamageDispType{"DAMAGE_DRAW_FLAG", 2};  // 1 own, 2 party, 15 all
  Option<int32> NotDisplayBlackListCharaFlag{"SET_TYPE_DISPLAY_BLACKLIST_CHARA", SETTING_ON};
  Option<int32> BlackListRegisterKickPartyMemberFlag{"SET_TYPE_KICKS_BLACKLIST_PARTY_MEMBER",
                                                     SETTING_OFF};
  Option<int32> BlackListRegisterKickGroupMemberFlag{"SET_TYPE_KICKS_BLACKLIST_GROUP_MEMBER",
                                                     SETTING_OFF};

  // How characters look
  bool showsIslandEquip() const { return _islandEquip == SETTING_ON; }
  void showIslandEquip(bool shown);
  Option<int32> EquipEffectDispFlag{"BONE_EFFECT", SETTING_ON};
  Option<int32> EquipAnimationDispFlag{"UV_ANIMATION", SETTING_ON};
  Option<int32> DrawShadowFlag{"SET_TYPE_DRAW_SHADOW", SETTING_OFF};
  /// Whether names are followed by the character's id; only where the feature exists.
  bool showsCharaId() const;
  void showCharaId(bool shown);

  // Battle
  Option<int32> SkillEffectDisp{"ACQUAINTANCE_ONLY_EFFECT", 0};  // hides: 1 strangers', 2 friends',
                                                                 // 4 some of one's own
  Option<int32> AbnormalIconDispFlag{"ABNORMAL", SETTING_ON};
  Option<int32> MonsterAbnormalIconDispTime{"MONSTER_AB_TIME", 0};  // in 10 s; 4 is always
  Option<int32> ShowBattleErrorLogFlag{"BATTLE_ERROR_LOG_FILTER", SETTING_OFF};
  CharacterOption<int32> AutoNormalAttackFlag{"AUTO_NORMAL_ATTACK", SETTING_ON};
  CharacterOption<int32> UnitTargetMenuDispFlag{"UNIT_TARGET_MENU", SETTING_OFF};

  // Buffs
  Option<int32> BuffDrawTime{"BUFF_DRAW_FLAG", 60};  // shown in their last so many seconds
  Option<int32> BuffDrawLayout{"SETTING_BUFF_VIEW", 0};
  CharacterOption<int32> ShowBuffViewNum{"SETTING_BUFF_VIEW", 3};
  Option<int32> SPBuffGameMainDrawFlag{"SPBUFF_DRAW", SETTING_ON};

  // Map, log and shortcuts
  Option<int32> MapDetailedDispFlag{"MAP_DRAW_FLAG", SETTING_OFF};
  Option<int32> MissionMarkerDispType{"MAP_MISSION_ASSIST", 2};  // 0 hidden, 1 shown, 2 blinks
  Option<int32> GameMainTextLogRowCount{"LOG_LENGTH_GAUGE", 5};
  Option<int32> ChatToNameDispFlag{"DRAWTELL", SETTING_ON};
  CharacterOption<int32> ChatFilterFlag{"SET_TYPE_CHAT_FILTER_FLAG", 0};  // a bit hides a kind
  Option<float> ShortCutIconScale{"SET_TYPE_SHORTCUT_ICON_SCALE", 1};     // 0.5 to 1.5

  // Who sees that the player is there
  Option<int32> OnlineStatusMenuFriendDispFlag{"SET_TYPE_ONLINESTATUS_FRIEND", SETTING_ON};
  Option<int32> OnlineStatusMenuGuildDispFlag{"SET_TYPE_ONLINESTATUS_GUILD", SETTING_ON};
  Option<int32> OnlineStatusMenuTargetDispFlag{"SET_TYPE_ONLINESTATUS_TARGET", SETTING_ON};
  Option<int32> OnlineStatusAwayTime{"SET_TYPE_CHANGEWHILEAWAYTIME", 0};  // minutes; 0 is never
  Option<int32> OnlineStatusFieldDisp{"SET_TYPE_ONLINESTATUS_FIELD", 0};  // 1 an icon, 2 nothing

  // Items
  Option<int32> StorageIntegrationSetting{"SET_TYPE_STORAGE_INTEGRATION_SETTING", SETTING_ON};
  Option<int32> DrawUsedChargeItemWindow{"SET_TYPE_DRAW_USED_CHARGEITEM_WINDOW", SETTING_ON};
  // Automatic use. The server has its own record of these, which comes with the shortcuts.
  Option<int32> AutoItemHPLeftValue{"AUTO_ITEM_HP_LEFT", 0},
      AutoItemHPRightValue{"AUTO_ITEM_HP_RIGHT", 0}, AutoItemMPLeftValue{"AUTO_ITEM_MP_LEFT", 0},
      AutoItemMPRightValue{"AUTO_ITEM_MP_RIGHT", 0};
  Option<int32> AutoItemUseUnit{"AUTO_ITEM_UNIT", 0};          // 0 percent, 1 points
  Option<int32> AutoItemUseActiveType{"AUTO_ITEM_ACTIVE", 0};  // 0 use, 1 don't, 2 hide

  // Fishing: what the player has chosen for it, by the rod's and the float's uuids, but the bait's
  // id
  WorldOption<int32> FishingRod{"FOD_ID", 0}, FishingFloat{"FLOAT_ID", 0},
      FishingBait{"FEED_ID", 0};
  WorldOption<int32> FishingAtOnce{"EQUIP_SELECT", SETTING_ON};  // with the tackle of last time
  WorldOption<int32> OthersFishDisp{"FISHING_OTHER_RESULT", SETTING_ON};
  WorldOption<int32> FishingHelpRead{"FISHING_HELP_DISPLAY", 0};  // 1: it has been
  // What is worn for it, and what was laid aside, by uuids; 0 is none
  WorldOption<int32> WornRod{"WORN_ROD", 0}, LaidAsideWeapon{"LAID_ASIDE_WEAPON", 0};
  WorldOption<int32> WornFloat{"WORN_FLOAT", 0}, LaidAsideSpecial{"LAID_ASIDE_SPECIAL", 0};

  // The camera
  Option<int32> AutoCameraFollowFlag{"AUTO_FOLLOW_CAMERA", SETTING_OFF};
  Option<int32> SaveCameraPosFlag{"SAVE_CAMERA_POS", SETTING_ON};
  /// As the camera itself describes its place. Empty when it isn't to be kept.
  std::string cameraPlace(bool island) const;
  void keepCameraPlace(bool island, const std::string& place);

  /// The character was deleted.
  void forgetCharacter(int32 avatarUuid);

 private:
  Option<int32> _frameRate{"SET_TYPE_GAME_FRAME_RATE", 1};
  Option<int32> _islandEquip{"PLAYER_ISL_AVATER", SETTING_ON};
  Option<int32> _charaId{"SHOW_CHARA_ID", SETTING_OFF};
};

Options& options();

}  // namespace morva
