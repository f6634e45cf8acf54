// Songs are for all who hear them: they help the singer's side, strike monsters, and go with
// whoever carries them away.
#include "foundation/ground_plane.h"
#include "foundation/localized_text.h"
#include "skills/player_side.h"
#include "skills/presentation/families.h"
#include "state/customer.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;
using enum SkillUsePacket::TargetKind;

constexpr int32 kStrikes = 7099;  // how a song looks that strikes

// One value holds a song's options and is also the handler that runs them. Calling it walks the
// targets once, in their order, so a song in the table at the end differs from plain song{} only
// in the fields it sets.
struct song {
  const char* then = nullptr;  // a text behind the line that names it
  /// Seen at whoever carries it, and heard of its strikes; else it is none, only like one.
  bool isCarried = true;
  // Pairs of an entry kind and a step. The step runs for each entry of its kind, before any
  // relation is looked up, so it has to filter by itself, as healListener does.
  Few<Also> also = {};
  // Runs for a monster whose relation is found, after its damage is told and shown and before the
  // strike's effect. Null means no extra step.
  void (*perHit)(Use&, const Relation&, const SkillTarget&) = nullptr;
  // Runs once after the loop, also when there were no targets or nobody heard the song.
  void (*atEnd)(Use&) = nullptr;

  void operator()(Use& use) const;
};

/// True if it is heard.
bool singTo(Use& use, const SkillTarget& entry, const char* then) {
  // Without a relation the entry gives no text, no effect and no sound.
  const auto listener = use.relate(entry);
  if (!listener) return false;
  // Three outcomes follow from this. PLAYER_TO_PLAYER is read and heard, PTMEMBER_TO_OTHER shows
  // only the effect and returns false, and OTHER_TO_OTHER shows only the effect but still returns
  // true.
  const bool isRead = !listener.is({PTMEMBER_TO_OTHER, OTHER_TO_PTMEMBER, OTHER_TO_OTHER});
  // isNews holds back the text only. The effect below is shown either way.
  if (isRead && use.isNews()) {
    use.tellUse();
    if (then) use.tell(getRString(then));
  }
  use.showEffect(listener.user, listener.target, entry.uuid);
  return isRead || listener.type == OTHER_TO_OTHER;
}

/// Whoever carries it away, but for the singer.
void showCarrier(Use& use, const SkillTarget& entry) {
  // The singer's own entry becomes null here, so the test below passes over both the singer and a
  // carrier who is not found.
  const auto who = entry.uuid == use.exercise.owneruuid ? nullptr : people().character(entry.uuid);
  if (who) use.showEffect(who, who, entry.uuid);
}

// Each entry goes through collect and addMark first, then the steps in also, then the part for its
// kind. The sound waits for the end, so that one song plays once however many heard it.
void song::operator()(Use& use) const {
  use.AddSkillArray();
  bool isHeard = false;
  // Filled as the entries pass. What it holds at a monster comes from that entry and the ones
  // before it, so the order of the entries matters.
  Marks met;
  for (const auto& entry : use.targets()) {
    use.collect(entry);
    addMark(met, entry);
    for (const auto& [kind, step] : also)
      if (kind == entry.kind) step(use, entry);
    // The |= calls singTo for every player entry. With || the listeners after the first who heard
    // it would get neither text nor effect.
    if (entry.kind == TK_Player) isHeard |= singTo(use, entry, then);
    if (entry.kind == TK_SkillExpansion && isCarried) showCarrier(use, entry);
    if (entry.kind != TK_Monster) continue;
    const auto hit = use.relate(entry);
    if (!hit) continue;
    const bool isCritical = use.isMarked(entry.uuid, TK_Critical);
    if (hit.type != OTHER_TO_MONSTER) use.announce(hit);
    // The line takes only this monster's own critical mark, while the number below also takes one
    // met so far. With isCritical false and met.isCritical true, the line is plain and the number
    // critical.
    use.tellDamage(hit, entry, {isCritical, met.isCleanHit});
    use.showDamage(hit, entry.value, {isCritical || met.isCritical, met.isCleanHit});
    if (perHit) perHit(use, hit, entry);
    use.showEffect(hit.user, hit.target, entry.uuid, {.effect = kStrikes});
    // A song that is not carried, such as kSimile, gets no sound from its strikes. Only singTo can
    // make it heard.
    isHeard |= isCarried;
  }
  if (isHeard) use.play(0);
  if (atEnd) atEnd(use);
}

void healListener(Use& use, const SkillTarget& entry) {
  if (!Use::isPlayers(entry)) return;
  // One step serves both recoveries: TK_Mp takes the MP colour and any other kind the HP colour,
  // so kHealing and kRefreshes differ only in the kind they listen for.
  const bool isMp = entry.kind == TK_Mp;
  showRecovery(people().player, entry.value, DRAWRANGE_Player,
               isMp ? COLOR_MPRECOVER : COLOR_HPRECOVER);
  use.countRecovery(entry.value);
}

/// The singer leaps back from whom the song strikes.
void retreat(Use& use, const Relation& hit, const SkillTarget&) {
  // Strikes by party members and others move nobody here.
  if (hit.type != PLAYER_TO_MONSTER) return;
  // The dash is aimed from the singer at the monster and then turned by -180, which makes it lead
  // away. With the monster to the north, the singer goes 10 south and still faces north.
  playerSide().dash({.uuid = use.exercise.owneruuid,
                     .from = hit.user->m_position,
                     .towards = hit.target->m_position,
                     .length = 10,
                     .turn = -180,
                     .delay = 500,
                     .keepsFacing = true});
}

/// The dragon's song strikes through whoever carries it: the entry behind theirs says whom.
void RyuuginSong(Use& use) {
  use.AddSkillArray();
  const auto& entries = use.targets();
  bool isHeard = false;
  Marks met;
  // It takes two sets of marks because the number and the line may differ: marks goes to the
  // number, inLine to the text.
  auto strike = [&](const Relation& hit, const SkillTarget& entry, Marks marks, Marks inLine) {
    use.tellUse();
    use.tell(LogDamageTo(hit.target->getName(), entry.value, inLine));
    use.count(entry.uuid, entry.value);
    use.showDamage(hit, entry.value, marks);
  };
  // Counted by index, because an expansion entry has to look at the entry behind it. The index is
  // not moved past that one, so it also gets its own turn.
  for (size_t i = 0; i < entries.size(); ++i) {
    const auto& entry = entries[i];
    use.collect(entry);
    addMark(met, entry);
    if (entry.kind == TK_Player) isHeard |= singTo(use, entry, nullptr);
    if (entry.kind == TK_SkillExpansion && !Use::isPlayers(entry)) {
      if (const auto who = people().neighbour(entry.uuid)) use.showEffect(who, who, entry.uuid);
    } else if (entry.kind == TK_SkillExpansion) {
      // This keeps entries[i + 1] in range. The return ends the whole handler, including the sound
      // after the loop.
      if (i + 1 == entries.size()) return;
      const auto& next = entries[i + 1];
      // The relation is built from the player and not from the singer, so a strike through the
      // player counts as the player's own whoever sang.
      const auto hit = SkillUser(customer().loginAvatarUuid).to(next.uuid, next.kind);
      if (hit.type != PLAYER_TO_MONSTER) return;
      // Only text, count and number depend on isNews; the two effects below are shown each time.
      // The line gets the clean hit alone, and the number gets all that met holds.
      if (use.isNews()) strike(hit, next, met, {.isCleanHit = met.isCleanHit});
      use.showEffect(hit.user, hit.user, entry.uuid);
      use.showEffect(hit.user, hit.target, next.uuid);
    }
    if (entry.kind != TK_Monster) continue;
    const auto hit = use.relate(entry);
    const bool isOwn = hit.type == PLAYER_TO_MONSTER;
    // Strikes by others are dropped, and so are the player's own when they are no news. A party
    // member's strike passes, but gets only the effect and the sound.
    if (!hit || hit.type == OTHER_TO_MONSTER || (isOwn && !use.isNews())) continue;
    if (isOwn) {
      const bool isCritical = use.isMarked(entry.uuid, TK_Critical);
      use.tellCollected();
      strike(hit, entry, {isCritical || met.isCritical, met.isCleanHit},
             {isCritical, met.isCleanHit});
      use.showEffect(hit.user, hit.user, entry.uuid);
    }
    use.showEffect(hit.user, hit.target, entry.uuid);
    isHeard = true;
  }
  if (isHeard) use.play(0);
}

void AdLib(Use& use) {
  use.AddSkillArray();
  Showing showing(use, {{.at = Spot::Target}}, Heard::LastAtOnce);
  for (const auto& entry : use.targets()) {
    // Only player entries count, so other kinds neither heal nor show anything.
    if (entry.kind != TK_Player) continue;
    const auto healed = use.relate(entry);
    if (!healed) continue;
    if (healed.type == PLAYER_TO_PLAYER && use.isNews()) use.tellUse();
    if (healed.is({PTMEMBER_TO_PLAYER, PTMEMBER_TO_PTMEMBER}) && use.isNews())
      use.tellPartyUse(healed);
    // The healing text and number appear only when the player is the one healed.
    // PLAYER_TO_PTMEMBER goes straight to the effect.
    if (healed.is({PLAYER_TO_PLAYER, PTMEMBER_TO_PLAYER})) {
      use.tell(getRString("heal_hp_abit"));
      use.showHeal(healed, entry.value, DRAWRANGE_Player);
    }
    showing.at(healed, entry.uuid);
  }
  // Closes the showing after the last entry, so it must stay behind the loop.
  showing.end();
}

// These values stand above the table because objects at namespace scope in one file are
// initialised from top to bottom, and the table reads them.
const song kHealing{.also = {{TK_Hp, healListener}}}, kRefreshes{.also = {{TK_Mp, healListener}}};
const song kHardens{.atEnd = readBarrier}, kRetreats{.perHit = retreat};
const song kSimile{.then = "skill_simile"_text, .isCarried = false};

// A song and its _2 form share one handler. RyuuginSong and AdLib are functions of their own
// because their walk through the targets differs from the common one.
const auto songs = presents({
    {SKILL_PALULUSONG, kHealing},
    {SKILL_PALULUSONG_2, kHealing},
    {SKILL_MISURUNASONG, song{}},
    {SKILL_MISURUNASONG_2, song{}},
    {SKILL_DANKANSONG, song{}},
    {SKILL_DANKANSONG_2, song{}},
    {SKILL_GANAJISONG, song{}},
    {SKILL_GANAJISONG_2, song{}},
    {SKILL_SURUBINIASONG, kHardens},
    {SKILL_SURUBINIASONG_2, kHardens},
    {SKILL_AIKAN_SONG, song{}},
    {SKILL_AIKAN_SONG_2, song{}},
    {SKILL_BUZIN_SONG, kRetreats},
    {SKILL_BUZIN_SONG_2, kRetreats},
    {SKILL_FURUSATO_SONG, kRefreshes},
    {SKILL_FURUSATO_SONG_2, kRefreshes},
    {SKILL_KANTETSU_SONG, song{}},
    {SKILL_KANTETSU_SONG_2, song{}},
    {SKILL_DUST_SONG, song{}},
    {SKILL_DUST_SONG_2, song{}},
    {SKILL_UNLEASHING_SONG, song{}},
    {SKILL_UNLEASHING_SONG_2, song{}},
    {SKILL_RYUUGIN_SONG, RyuuginSong},
    {SKILL_RYUUGIN_SONG_2, RyuuginSong},
    {SKILL_SIMILE, kSimile},
    {SKILL_SIMILE_2, kSimile},

    {SKILL_ADLIB, AdLib},
});

}  // namespace
}  // namespace morva
