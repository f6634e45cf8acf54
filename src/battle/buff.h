// What strengthens or weakens the player for a while, an ailment, or how full a class's gauge is.
#pragma once
#include <string>

#include "engine/base/types.h"

namespace morva {

struct Buff {
  /// The kind of entry; a list holds one of each.
  enum Category : int32 {
    CATEGORY_AllDelete = -1,
    CATEGORY_HP = 1,
    CATEGORY_HiSpeed = 6,
    CATEGORY_Barsark = 19,
    CATEGORY_REFLECT = 21,
    CATEGORY_AUTOSKILL = 28,
    CATEGORY_POWERUP = 45,
    CATEGORY_FATIGUE = 46,
    CATEGORY_ORIGIN = 48,
    CATEGORY_STUN_GUARD = 51,
    CATEGORY_SPSTATE = 54,
    CATEGORY_IMMUNE_EXHAUSTION = 56,
    CATEGORY_SHINTO = 58,
    CATEGORY_CHANT_IGNORED = 61,
    CATEGORY_SONG_MIN = 64,
    CATEGORY_SONG_MAX = 72,  // behind the last one
    CATEGORY_TREASURE = 73,
    CATEGORY_CHAT_EVENT = 74,
    CATEGORY_IGNITE = 75,
    CATEGORY_SOULCONNECT_RECV = 78,
    CATEGORY_SOULCONNECT_SEND = 79,
    CATEGORY_LIMIT_BREAK = 88,
    CATEGORY_SHIPPU_JINRAI = 90,
    CATEGORY_ZANSHIN_SUB = 91,
    CATEGORY_HOLY_CROSS = 93,
    CATEGORY_ASSAULT = 94,

    CATEGORY_MINISTERIUM = 100,
    CATEGORY_RECAST,
    CATEGORY_STUN_GUARD_RED,
    CATEGORY_TAKE_OVER,
    CATEGORY_CHIVALRIC,
    CATEGORY_MEAL_TIME,
    CATEGORY_MARTIAL_ARTS,
    CATEGORY_COUNTER_HEAL,
    CATEGORY_SUSTAINED_HEAL,
    CATEGORY_VERY_TOXIC_BLADE,
    CATEGORY_MOVE_SPEED,
    CATEGORY_HIDDEN_ARROW,
    CATEGORY_COMMAND,
    CATEGORY_FORCE,
    CATEGORY_MULTI_CAST,
    CATEGORY_EXCESSIVE_RUNAWAY,
    CATEGORY_MANA_CONVERT,
    CATEGORY_MANA_CONVERT_FIRE,
    CATEGORY_MANA_CONVERT_WATER,
    CATEGORY_MANA_CONVERT_WIND,
    CATEGORY_MANA_CONVERT_EARTH,
    CATEGORY_OVER_FLOW,
    CATEGORY_DEPENDENCE,
    CATEGORY_SKELETON,
    CATEGORY_BONE_KNIGHT,
    CATEGORY_PHANTOM,
    CATEGORY_MOON_LIGHT,
    CATEGORY_FLAMES_OF_WAR,
    CATEGORY_STAR_ARTS,
    CATEGORY_TEMPO_UP,
    CATEGORY_WORKSHOP_CORRECTION,
    CATEGORY_YOUTON,
    CATEGORY_INTON,
    CATEGORY_NOT_REVIVE,
    CATEGORY_ENHANCEMENT_SUMMONS,
    CATEGORY_VOICES_OF_THE_DEAD,
    CATEGORY_COMMAND_EXTERMINATION,
    CATEGORY_CHEER,
    CATEGORY_NATURAL_RECOVERY,
    CATEGORY_INVINCIBLE,
    CATEGORY_CHAT_EVENT_HALLOWEEN,
    CATEGORY_CHAT_EVENT_CHRISTMAS,
    CATEGORY_CHAT_EVENT_NEWYEAR,
    CATEGORY_CHAT_EVENT_SETSUBUN,
    CATEGORY_CHAT_EVENT_VALENTINE,
    CATEGORY_CHAT_EVENT_CAT,
    CATEGORY_CHAT_EVENT_WHITEDAY,
    CATEGORY_RAMPAGE,
    CATEGORY_TWILIGHTRAID,
    CATEGORY_ELEMENTALIZE,

    CATEGORY_CADARUECRECIO,
    CATEGORY_SWORDTEMPEST,
    CATEGORY_CHROMOSCOUNT,
    CATEGORY_ASHURAAURA,  // from here on remainTime is the gauge's value
    CATEGORY_OVER_CLOCK,
    CATEGORY_JUDGEMENT,
    CATEGORY_ASURA_REALM,
    CATEGORY_SOUL_POWER,
    CATEGORY_BESTIE_TRIEB,
    CATEGORY_KNIGHT_WILL,
    CATEGORY_COMBO,
    CATEGORY_RATIONALE_OF_ELEMENT,
    CATEGORY_NECROMANCE,
    CATEGORY_SACRIFICE,
    CATEGORY_STAR_ARTS_GAUGE,
    CATEGORY_LEADERSHIP_GAUGE,
    CATEGORY_TACTICS_COMMAND,

    CATEGORY_FORTUNE = 200,

    ABNORMAL_POISON = 251,
    ABNORMAL_PARALYSIS,
    ABNORMAL_STAN,
    ABNORMAL_DARK,
    ABNORMAL_IGNITION,
    ABNORMAL_FROZEN,
    ABNORMAL_ENERVATION,
    ABNORMAL_DIZZINESS,
    ABNORMAL_BLEED,
    ABNORMAL_TERROR,

    ITEM_BUFF = 1000,
    EVENT_ITEM_BUFF = 1001,
    CATEGORY_SPOT_UP = 1003,
    CATEGORY_PARTY_BONUS = 1004,
    SCRIPT_STARTRUN_EVENT_BUFF = 2000,
    SCRIPT_STARTRUN_POWER_UP_BUFF = 2001,

    CATEGORY_ATTRIBUTELENGTH = 3000,
    CATEGORY_FAITH,
    CATEGORY_RELINQUISH,
    CATEGORY_SUDDENACCELE,
    CATEGORY_JUJUTSU,
    CATEGORY_GOMA,
    CATEGORY_FRATERNITY,
    CATEGORY_CIRCULATION,
    CATEGORY_INDOMITABLE,
    CATEGORY_RESIST_ABNORMAL,
    CATEGORY_REVIVE_FATIGUE,
    CATEGORY_POWERUP_POISON,
    CATEGORY_OUKARANMAN,
    CATEGORY_BERSERK,
  };

  Buff() = default;
  /// Of a paid item it also learns the name and the end.
  Buff(int32 category, int32 skillID, int32 skillLv, int64 remainTime);
  /// A paid course, by its item.
  static Buff ofCourse(int32 item);
  /// A class's gauge, from CATEGORY_ASHURAAURA on.
  static Buff ofGauge(int32 category, int32 value);

  int16 category = 0;
  int32 skillID = 0;  // as the server packs it
  int32 skillLv = 0;
  int64 remainTime = 0;             // milliseconds; a gauge's value
  int32 m_scriptArea = 0;           // where a script's buff began
  bool m_isDrawCourseBuff = false;  // a paid course
  std::string itemname, endDate;    // of paid items and courses

  /// The skill's or item's own number.
  int32 getSkillID() const;
  /// Whole seconds.
  int32 getRemainTime() const { return int32(remainTime / 1000); }
  /// Whether counting down by `step` to where it stands now passed a multiple of `period`.
  bool checkRemainTime(int32 period, int32 step) const {
    return remainTime % period > (remainTime + step) % period;
  }

  bool isNormal() const { return is(0, 149) || is(3000, 4999); }
  bool isSpecial() const { return is(150, 199); }
  bool isNotDraw() const { return category == CATEGORY_ZANSHIN_SUB || is(200, 250); }
  bool isAbnormal() const { return is(251, 500); }
  bool isCharge() const { return is(501, 999); }
  bool isSong() const { return is(CATEGORY_SONG_MIN, CATEGORY_SONG_MAX - 1); }
  bool isScriptBuff() const { return skillID < 1000; }
  bool isBarsark() const { return skillID == 7011; }
  bool isOath() const { return skillID == 7314; }
  bool isHiSpeed() const;

  bool isGauge() const;

  // As icons show it
  std::string getCategoryName() const;
  /// Seconds, percents or a count.
  int32 getRemainValue() const;
  /// That value with its unit.
  std::string getRemainString(int32 value) const;

 private:
  bool is(int32 first, int32 last) const { return category >= first && category <= last; }
};

}  // namespace morva
