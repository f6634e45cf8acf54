// What keeps the player from harm: skins and barriers that bear blows, and narrow escapes.
#include "foundation/localized_text.h"
#include "skills/player_side.h"
#include "skills/presentation/one_by_one.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "world/people.h"

namespace morva {
namespace {

using enum SkillUsePacket::TargetKind;

void tellGameMaster(const std::string& text) {
  if (isGameMaster()) stage().line(MSG_PARTY, text);
}

/// One entry tells what the skin still bears, with its number in the uuid's place; two, whom a new
/// one is for.
void StoneSkin(Use& use) {
  // The number of entries decides: none is shown like any aimed skill, one reports on a skin
  // already borne, two put on a new one. In both of the latter the skin is the last entry.
  const auto& entries = use.targets();
  if (entries.empty()) return aimed{}(use);
  const auto& skin = entries.back();
  if (entries.size() == 1) {
    // Somebody else's use concerns the player only while they bear a skin themselves.
    if (!use.plFlg && playerSide().stoneSkin() <= 0) return;  // it is somebody else's
    if (skin.uuid >= 1 && skin.value == 0) {
      tellGameMaster(getRString("gm_stone_skin_broken"));
    } else if (skin.uuid >= 1) {
      // This has to happen before setStoneSkin overwrites the old strength: 500 stored and 320
      // reported tell of 180 damage and 320 left.
      tellGameMaster(getRString("gm_stone_skin_damage", playerSide().stoneSkin() - skin.value));
      tellGameMaster(getRString("gm_stone_skin_left", skin.value));
    }
    playerSide().setStoneSkin(skin.value, skin.uuid);
  } else if (entries.size() == 2) {
    if (Use::isPlayers(entries[0])) {
      playerSide().setStoneSkin(skin.value, skin.uuid);
      tellGameMaster(getRString("gm_stone_skin", skin.uuid));
      use.tell(LogExclamation(use.name()));
    } else {
      const auto whom = people().neighbour(entries[0].uuid);
      // This return also skips the play below, so a skin that somebody else gives to a neighbour
      // passes unseen.
      if (!use.plFlg || !whom) return;
      use.tell(LogSkillUseOn(use.name(), whom->getName()));
    }
    use.play(use.effectDelay);
  }
}

/// A calm that strikes back when it breaks.
void tellCalm(Use& use, const Aim& aim) {
  if (!aim.isMine()) {
    if (aim.isPartys() && aim.value <= 0)
      use.tellNews(LogSkillTargetUse(aim.user->getName(), use.name()));
    return;
  }
  // A value below 1 gets just the line of the use. From 1 on the value goes into the line, and the
  // lance follows: with an effectDelay of 300 at 350 and 800.
  if (aim.value < 1) return use.tellNews(LogSkillUse(use.name()));
  stage().lineAfter(MSG_ERROR, getRString("skill_shintoumekkyaku", aim.value),
                    use.effectDelay + 50);
  const auto lance = Skill::byID(SKILL_FIRELANCE);
  const auto& player = people().player;
  if (!lance || !player) return;
  // The effect is shown for whatever skill the use holds, so the lance is lent to it for one call.
  // Left in place, it would be taken for the skill by everything that comes after.
  const auto own = std::exchange(use.skl, *lance);
  use.showEffect(player, player, customer().loginAvatarUuid,
                 {.delay = float(use.effectDelay + 500)});
  use.skl = own;
}
void Shintoumekkyaku(Use& use) {
  const auto& entries = use.targets();
  const aimed calm{.tells = tellCalm, .effects = {}};
  if (!entries.empty()) {
    calm(use);
    // The stored value is capped at twice the caster's greatest HP: with 1000 HP, 2500 is kept as
    // 2000. Uses with more than one entry, or by others, leave it alone.
    if (use.plFlg && entries.size() == 1 && entries[0].kind == TK_Monster)
      playerSide().setShintoumekkyaku(std::min(2 * caster().m_MaxHp, entries[0].value));
  } else if (use.plFlg) {
    use.tellUse();
  } else {
    use.effectDelay = 0;
    aimed{.tells = tellCalm}(use);
  }
}

void tellBarrier(Use& use, const SkillTarget& entry) {
  // The entry's uuid is the figure that the text shows here.
  if (use.isAboutPlayer()) use.tellNews(getRString("skill_castbarrier", entry.uuid));
}

// Death passes the player by

void endurePain(Use& use, const SkillTarget&) {
  if (!use.plFlg) return;
  use.tellNews(getRString("skill_loserpain_endure_enemy_dmg"));
  use.endNews();
  if (use.isDisplay) showOnPlayer(5000);
}
void leaveShell(Use& use, const SkillTarget&) {
  if (!use.plFlg) return;
  use.tellNews(LogSkillUse(use.name()), 0);
  use.endNews();
  if (use.isDisplay) showOnPlayer(3000);
}
/// Other people's are silent.
void LoserPain(Use& use) {
  // A use without entries is heard whoever it comes from; one with entries only when it is the
  // player's own.
  const bool isHeard = use.plFlg || use.targets().empty();
  aimed{.sound = isHeard ? Heard::Last : Heard::Never, .also = {{TK_SkillRevive, endurePain}}}(use);
}

// Handlers under also run for entries of the kind named beside them, so enduring, leaving the
// shell and the barrier's figure need no loop of their own.
const auto protections = presents({
    {SKILL_STONESKIN, StoneSkin},
    {SKILL_MASSIVE_SKIN, StoneSkin},
    {SKILL_SHINTOUMEKKYAKU, Shintoumekkyaku},
    {SKILL_CASTBARIA, aimed{.also = {{TK_SkillExpansion, tellBarrier}}}},
    {SKILL_LOSERPAIN, LoserPain},
    {SKILL_UTSUSEMI, aimed{.also = {{TK_SkillRevive, leaveShell}}}},
});

}  // namespace
}  // namespace morva
