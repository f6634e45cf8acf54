/*
 * Holds one fixed table with a row for each option: its label, the place its value is kept, the
 * choices or steps, and who must hear of a change. Values pass through a row as int32 whatever
 * their own type, and a Place turns them into that type and back. A choice, a reset and the
 * field's set-up all end in the row's apply function, which takes no value but reads what is kept.
 * So a value must be set before its apply runs. The reads, writes and appliers are plain function
 * pointers, so the table can be constexpr.
 */
#include "features/options/option_table.h"

#include <set>

#include "audio/bgm_manager.h"
#include "audio/se_manager.h"
#include "bridge/options.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/object/existing.h"
#include "features/mascot/settings.h"
#include "foundation/localized_text.h"
#include "gfx/avatar/extras.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "script/quest/quest_manager.h"
#include "state/settings/feature_config.h"
#include "world/camera/morva_camera.h"
#include "world/camera/variable_resolution.h"

namespace morva {
namespace {

using OptionChoice = OptionRow::Choice;
using Place = OptionRow::Place;
using Steps = OptionRow::Steps;

// ---- Where they are kept

template <auto option>
using ValueOf = std::remove_reference_t<decltype(options().*option)>::Value;

/// Fractions in tenths.
template <auto option>
constexpr int32 kStepsPerUnit = std::is_same_v<ValueOf<option>, float> ? 10 : 1;
// Rounds instead of cutting off, since a float seldom holds a tenth exactly: 0.7f times 10 is a
// little under 7, and a bare cast would make it 6. The way back divides by the same number, so
// step 7 is kept as 0.7f again. Whole-number options have one step per unit and pass unchanged.
template <auto option>
int32 stepsOf(ValueOf<option> value) {
  return int32(std::lround(double(value) * kStepsPerUnit<option>));
}

// Reads, writes and gives the default of one member of the options, all in steps. The member is a
// template argument, so the lambdas capture nothing and turn into the plain function pointers that
// Place holds.
template <auto option>
constexpr Place kept{
    [] { return stepsOf<option>(options().*option); },
    [](int32 value) { options().*option = ValueOf<option>(value) / kStepsPerUnit<option>; },
    [] { return stepsOf<option>((options().*option).otherwise()); },
};
/// What isn't the options' menu's alone has no reset.
template <auto option>
constexpr Place lasting{kept<option>.get, kept<option>.set};

/// A bit hides one kind of effects.
template <int32 bit>
constexpr Place keptEffects{
    [] { return int32((options().SkillEffectDisp & bit) != 0); },
    [](int32 hidden) {
      // Only this bit may change, as the other kinds share the number. With bit 4, hiding turns 3
      // into 7 and showing turns 7 back into 3. A set bit reads as 1, which kSwitch labels as off.
      options().SkillEffectDisp =
          hidden ? options().SkillEffectDisp | bit : options().SkillEffectDisp & ~bit;
    },
    [] { return 0; },
};

/// They stand in the mascots' own menu, and are reset with nothing else.
template <MascotSetting which>
constexpr Place keptForMascots{[] { return getMascotSetting(which); },
                               [](int32 value) { setMascotSetting(which, value); }, nullptr};

// 0 and 1 stand for the entries of kRates, so a reset goes to the one labelled 60.
constexpr Place kFrameRate{[] { return int32(options().isFast()); },
                           [](int32 isFast) { options().setFast(isFast); }, [] { return 1; }};
// Turned round on the way in and out, because kSwitch counts on as 0 while the options answer true
// for shown. A reset shows the clothes.
constexpr Place kIslandClothes{[] { return int32(!options().showsIslandEquip()); },
                               [](int32 hidden) { options().showIslandEquip(!hidden); },
                               [] { return 0; }};
// Turned round in the same way, but a reset hides the ID.
constexpr Place kCharacterId{[] { return int32(!options().showsCharaId()); },
                             [](int32 hidden) { options().showCharaId(!hidden); },
                             [] { return 1; }};

/// The menu sends them to the server as it closes.
ShortCutManager& arrangedShortcuts() {
  // Only the setters come through here. Reading the lines goes to the manager directly, so that
  // showing a row doesn't mark the shortcuts as being arranged.
  auto& shortcuts = *ShortCutManager::Instance();
  shortcuts.isBeingArranged = true;
  return shortcuts;
}
/// A reset would hide what the player has put there.
constexpr Place kShortcutColumns{
    [] { return ShortCutManager::Instance()->UsuallyShortCutLine(); },
    [](int32 columns) { arrangedShortcuts().SetUsuallyShortCutLine(columns); }};
// Has no default either, so a reset passes it by like the columns.
constexpr Place kShortcutPairs{
    [] { return ShortCutManager::Instance()->ExpansionShortCutLine(); },
    [](int32 pairs) { arrangedShortcuts().SetExpansionShortCutLine(pairs); }};

// ---- What there is to choose

constexpr OptionChoice kSwitch[]{{"option_on"_text, 0}, {"option_off"_text, 1}};
// The values are what is kept, not mere places in the list, so reordering the entries is harmless
// but renumbering them changes what a kept value means.
constexpr OptionChoice kRates[]{{"option_rate_30"_text, 0}, {"option_rate_60"_text, 1}};
constexpr OptionChoice kNumberTypes[]{{"option_number_follows"_text, 0},
                                      {"option_number_fixed"_text, 1}};
constexpr OptionChoice kBeyond[]{{"option_beyond_nobody"_text, 0},
                                 {"option_beyond_figures"_text, 1},
                                 {"option_beyond_names"_text, 2}};
// These values don't count up from 0, so an entry has to be found by its value and not by its
// index.
constexpr OptionChoice kDamage[]{
    {"option_damage_all"_text, 15}, {"option_damage_party"_text, 2}, {"option_damage_own"_text, 1}};
constexpr OptionChoice kMarkers[]{
    {"option_off"_text, 0}, {"option_marker_on"_text, 1}, {"option_marker_blinks"_text, 2}};
constexpr OptionChoice kFieldStatus[]{
    {"option_status_all"_text, 0}, {"option_status_icon"_text, 1}, {"option_off"_text, 2}};
constexpr OptionChoice kLayouts[]{{"option_layout_column"_text, 0}, {"option_layout_grid"_text, 1}};

// The values come from the mascots' own constants, as these rows are kept by setMascotSetting and
// not by the options.
constexpr OptionChoice kMascotAreas[]{{"option_off"_text, MASCOT_NOWHERE},
                                      {"option_mascots_in_town"_text, MASCOT_IN_TOWN},
                                      {"option_mascots_everywhere"_text, MASCOT_EVERYWHERE}};

std::string number(int32 value) { return std::to_string(value); }
std::string percent(int32 value) { return fmt::format("{}%", value); }
// Takes steps, not the fraction itself: 5 reads as 0.5 and 15 as 1.5, the two ends of the rows
// that use it.
std::string tenths(int32 value) {
  return getRString("shortcut_scale_option_format"_text, fmt::format("{:.1f}", value / 10.0));
}
std::string lines(int32 value) { return getRString("option_rows"_text, value); }
std::string columns(int32 value) { return getRString("option_lines"_text, value); }
std::string secondsText(int32 value) {
  return std::to_string(value) + getRString("buff_draw_time_second"_text);
}
std::string pieces(int32 value) { return std::to_string(value) + getRString("option_buffs"_text); }
// 0 is a choice of its own, worded as none instead of as zero minutes.
std::string minutesAway(int32 value) {
  return value > 0 ? std::to_string(value) + getRString("changewhileaway_time_minute"_text)
                   : getRString("setting_onlinestatus_system_none"_text);
}
// The ends have words of their own, and the steps between are tens of seconds: 1 is 10 seconds and
// 3 is 30. It relies on the row ending at step 4.
std::string ailmentTime(int32 step) {
  return step == 0   ? getRString("option_off"_text)
         : step == 4 ? getRString("show_monster_abnormal_time_all"_text)
                     : secondsText(step * 10);
}
// Fours, starting with four: step 0 is 4 players, step 4 is 20, and step 5, the row's last, is no
// limit. Only the step is kept, so whoever reads the option needs the same sum.
std::string players(int32 step) {
  return step < 5 ? std::to_string(step * 4 + 4) + getRString("system_player"_text)
                  : getRString("system_nolimit"_text);
}
// 0 means that no extra line shows, and has its own words.
std::string pairs(int32 value) {
  return value > 0 ? getRString("shortcut_extend_line"_text, value)
                   : getRString("shortcut_extend_noline"_text);
}

// ---- Who has to know

bool isOn(const Option<int32>& option) { return option == Options::SETTING_ON; }

// The manager may not be there yet when options are applied, and then nothing is done.
void setMusic() {
  if (auto music = BGMManager::Instance()) music->Initialize();
}
// The option is a percentage and the manager is given a fraction: 80 becomes 0.8.
void setSounds() {
  if (auto sounds = SEManager::Instance()) sounds->SetUserVolume(float(options().SeVolume) / 100);
}
// Where the feature is off, the kept option itself is switched off before the player hears of it.
// This matters because applyOptions also runs the appliers of rows that aren't offered, so an
// older choice could still be on.
void castShadows() {
  if (featureConfig().isUseShadowPlane == 0) options().DrawShadowFlag = Options::SETTING_OFF;
  Player::Instance()->SettingDrawShadow(isOn(options().DrawShadowFlag));
}
// Sets both flags at once, so the two rows for equipment can share it.
void dressPeople() {
  shownExtras().boneEffects = isOn(options().EquipEffectDispFlag);
  shownExtras().uvAnimations = isOn(options().EquipAnimationDispFlag);
}
void tellPlayer() { Player::Instance()->readOptions(); }
// Four rows about other people share this, and the manager reads all of its options anew each
// time.
void showPeople() { VicinageManager::Instance()->readOptions(); }
void setCamera() { fieldCamera().setFollowCamera(isOn(options().AutoCameraFollowFlag)); }
/// The island has a picture of its own.
void setResolution() {
  // Does nothing where no such picture exists, so the choice is merely kept until the next time it
  // is applied.
  if (auto picture = existing<VariableResolution>()) picture->Setup(options().Resolution3D);
}
void arrangeShortcuts() { ShortCutManager::Instance()->OnChangedUsuallyShortCutLineAction(); }

// ---- Where a feature is on

template <auto feature>
bool has() {
  // As a template it yields one plain function for each feature, which fits the row's isOffered
  // pointer.
  return featureConfig().*feature > 0;
}
// Keeps the shortcut rows away while the menu is in its tutorial mode.
bool isBehindTutorial() { return !isTutorialMenuMode(); }

// For a row with a fixed list. The steps stay empty, and the span only points at the array, which
// therefore has to be static like the ones above.
constexpr OptionRow row(const char* label, Place kept, std::span<const OptionChoice> choices,
                        void (*apply)() = nullptr, bool (*isOffered)() = nullptr) {
  return {label, kept, choices, {}, apply, isOffered};
}
// For a row with a slider. The choices stay empty, which is how a reader tells the two kinds
// apart.
constexpr OptionRow row(const char* label, Place kept, Steps steps, void (*apply)() = nullptr,
                        bool (*isOffered)() = nullptr) {
  return {label, kept, {}, steps, apply, isOffered};
}

// A row is found by its label without the first seven letters, so a new label has to begin with
// "option_" and be unique, and renaming one breaks the templates that name it. The order counts as
// well: resets go down the table, and appliers first run in the order in which they appear. A row
// without an applier relies on its readers to look the value up, or on its setter to pass it on,
// as the shortcut columns do.
constexpr OptionRow kOptions[] = {
    // The device
    row("option_music"_text, kept<&Options::BgmVolume>, Steps{0, 100, percent}, setMusic),
    row("option_sounds"_text, kept<&Options::SeVolume>, Steps{0, 100, percent}, setSounds),
    row("option_vibration"_text, kept<&Options::MobileVibrationFlag>, kSwitch),
    row("option_tap_effect"_text, kept<&Options::TapEffectDispFlag>, kSwitch),
    row("option_frame_rate"_text, kFrameRate, kRates),
    row("option_resolution"_text, kept<&Options::Resolution3D>, Steps{5, 15, tenths}, setResolution,
        has<&FeatureConfig::isVariableResolution>),
    row("option_camera_follows"_text, kept<&Options::AutoCameraFollowFlag>, kSwitch, setCamera),
    row("option_camera_place"_text, kept<&Options::SaveCameraPosFlag>, kSwitch),

    // What shows of people
    row("option_island_clothes"_text, kIslandClothes, kSwitch),
    row("option_equip_effects"_text, kept<&Options::EquipEffectDispFlag>, kSwitch, dressPeople),
    row("option_equip_animations"_text, kept<&Options::EquipAnimationDispFlag>, kSwitch,
        dressPeople),
    row("option_shadows"_text, kept<&Options::DrawShadowFlag>, kSwitch, castShadows,
        has<&FeatureConfig::isUseShadowPlane>),
    row("option_character_id"_text, kCharacterId, kSwitch, {},
        has<&FeatureConfig::isUseShowCharaID>),
    row("option_party_only"_text, kept<&Options::DrawPlayerSettingPartyDispOnlyFlag>, kSwitch,
        showPeople),
    row("option_people"_text, kept<&Options::DrawPlayerSettingNumValue>, Steps{0, 5, players},
        showPeople),
    row("option_people_number"_text, kept<&Options::DrawPlayerSettingNumType>, kNumberTypes,
        showPeople),
    row("option_people_beyond"_text, kept<&Options::DrawPlayerSettingDrawType>, kBeyond,
        showPeople),
    row("option_hide_blocked"_text, kept<&Options::NotDisplayBlackListCharaFlag>, kSwitch),
    row("option_kick_from_party"_text, kept<&Options::BlackListRegisterKickPartyMemberFlag>,
        kSwitch),
    row("option_kick_from_group"_text, kept<&Options::BlackListRegisterKickGroupMemberFlag>,
        kSwitch),

    // Battle
    row("option_auto_attack"_text, kept<&Options::AutoNormalAttackFlag>, kSwitch, tellPlayer),
    row("option_battle_errors"_text, kept<&Options::ShowBattleErrorLogFlag>, kSwitch, tellPlayer),
    row("option_damage"_text, kept<&Options::OthersPlayerDamageDispType>, kDamage),
    row("option_strangers_effects"_text, keptEffects<1>, kSwitch, {},
        has<&FeatureConfig::isUseAcquaintanceOnlySkillEffect>),
    row("option_friends_effects"_text, keptEffects<2>, kSwitch, {},
        has<&FeatureConfig::isUseAcquaintanceOnlySkillEffect>),
    row("option_automatic_effects"_text, keptEffects<4>, kSwitch, {},
        has<&FeatureConfig::isUseAcquaintanceOnlySkillEffect>),
    row("option_ailments"_text, kept<&Options::AbnormalIconDispFlag>, kSwitch),
    row("option_monster_ailments"_text, kept<&Options::MonsterAbnormalIconDispTime>,
        Steps{0, 4, ailmentTime}),
    row("option_familiars"_text, kept<&Options::UnitTargetMenuDispFlag>, kSwitch),

    // What floats over the field
    row("option_buff_time"_text, kept<&Options::BuffDrawTime>, Steps{0, 60, secondsText}),
    row("option_buff_number"_text, lasting<&Options::ShowBuffViewNum>, Steps{0, 7, pieces}),
    row("option_buff_layout"_text, kept<&Options::BuffDrawLayout>, kLayouts),
    row("option_special_buffs"_text, kept<&Options::SPBuffGameMainDrawFlag>, kSwitch),
    row("option_log_lines"_text, kept<&Options::GameMainTextLogRowCount>, Steps{1, 8, lines}),
    row("option_whisper_to"_text, kept<&Options::ChatToNameDispFlag>, kSwitch),
    row("option_map_details"_text, kept<&Options::MapDetailedDispFlag>, kSwitch),
    row("option_mission_marker"_text, kept<&Options::MissionMarkerDispType>, kMarkers),
    row("option_shortcut_scale"_text, kept<&Options::ShortCutIconScale>, Steps{5, 15, tenths},
        arrangeShortcuts, isBehindTutorial),
    row("option_shortcut_columns"_text, kShortcutColumns, Steps{1, 5, columns}, {},
        isBehindTutorial),
    row("option_shortcut_pairs"_text, kShortcutPairs, Steps{0, 2, pairs}, {}, isBehindTutorial),

    // Who sees what the player is up to, and items
    row("option_away_time"_text, kept<&Options::OnlineStatusAwayTime>, Steps{0, 5, minutesAway}),
    row("option_field_status"_text, kept<&Options::OnlineStatusFieldDisp>, kFieldStatus),
    row("option_friend_status"_text, kept<&Options::OnlineStatusMenuFriendDispFlag>, kSwitch),
    row("option_guild_status"_text, kept<&Options::OnlineStatusMenuGuildDispFlag>, kSwitch),
    row("option_target_status"_text, kept<&Options::OnlineStatusMenuTargetDispFlag>, kSwitch),
    row("option_storage"_text, kept<&Options::StorageIntegrationSetting>, kSwitch),
    row("option_fishing_at_once"_text, lasting<&Options::FishingAtOnce>, kSwitch, {},
        has<&FeatureConfig::isIslandFishing>),
    row("option_others_fish"_text, lasting<&Options::OthersFishDisp>, kSwitch, {},
        has<&FeatureConfig::isFishResultMessage>),
    row("option_bought_items"_text, kept<&Options::DrawUsedChargeItemWindow>, kSwitch, {},
        has<&FeatureConfig::isChargeItemInventoryCategorySeparation>),

    // Mascots
    row("option_mascots"_text, keptForMascots<MascotSetting::DRAW_MY_MASCOT_AREA>, kMascotAreas),
    row("option_mascots_number"_text, keptForMascots<MascotSetting::DRAW_MY_MASCOT_NUM>,
        Steps{0, 9, number}),
    row("option_mascots_speech"_text, keptForMascots<MascotSetting::DRAW_MASCOT_MESSAGE_AREA>,
        kMascotAreas),
    row("option_mascots_speakers"_text, keptForMascots<MascotSetting::DRAW_MASCOT_MESSAGE_NUM>,
        Steps{0, 9, number}),
    row("option_partys_mascots"_text, keptForMascots<MascotSetting::DRAW_FRIEND_MASCOT_AREA>,
        kMascotAreas),
    row("option_partys_mascots_number"_text, keptForMascots<MascotSetting::DRAW_FRIEND_MASCOT_NUM>,
        Steps{0, 9, number}),
    row("option_others_mascots"_text, keptForMascots<MascotSetting::DRAW_OTHER_MASCOT_AREA>,
        kMascotAreas),
    row("option_others_mascots_number"_text, keptForMascots<MascotSetting::DRAW_OTHER_MASCOT_NUM>,
        Steps{0, 9, number}),
};

}  // namespace

// Takes the short name, so "music" finds the row labelled "option_music". The table lives as long
// as the program, so the reference may be kept.
const OptionRow& optionNamed(std::string_view name) {
  const auto found = std::ranges::find(kOptions, name, &OptionRow::name);
  // The name is put into the message, since a misspelt template is the likely cause.
  if (found == std::end(kOptions)) throw std::invalid_argument(fmt::format("no option {}", name));
  return *found;
}

// Keeps the value first, because the applier reads it from where it is kept. The value isn't
// compared with the row's choices or steps, so it has to come from them.
void choose(const OptionRow& option, int32 value) {
  option.kept.set(value);
  if (option.apply) option.apply();
}

// Leaves out rows without a default, such as those of the mascots and the shortcut lines. Rows
// that aren't offered are reset too. An applier shared by several rows runs after each of them, so
// the last run sees all of their defaults.
void resetOptions() {
  for (const auto& option : kOptions)
    if (option.kept.otherwise) choose(option, option.kept.otherwise());
}

// Changes no choice itself, and only passes on what is kept. Of the 14 rows with an applier
// several share one, so 9 calls are made: insert reports true only for a function not seen before.
// One call is enough, as every value is already in place.
void applyOptions() {
  std::set<void (*)()> appliers;  // several rows may share one
  for (const auto& option : kOptions)
    if (option.apply && appliers.insert(option.apply).second) option.apply();
}

}  // namespace morva
