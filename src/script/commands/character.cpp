// The player's character, as scripts see and change it.
#include "battle/buff.h"
#include "characters/player.h"
#include "foundation/localized_text.h"
#include "script/engine/character_parameters.h"
#include "script/engine/interpreter.h"
#include "skills/rules/buffs.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/jobs.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

AvatarStatus& status() { return Player::Instance()->status; }

int32 readParameter(Run& run, int32 id) { return readCharacterParameter(run.script, id); }
const auto parameters = commands<readParameter>(98, 99, Numbered{98});

// Scripts count from 1: a gender of 0 is told as 1.
int32 getSex() { return status().gender + 1; }
const auto sexes = command<getSex>(346);

// Any other number than these two gives an empty text, not an error.
std::string getName(int32 whose) {
  enum { PLAYER = 0, GUILD = 2 };
  return whose == PLAYER  ? status().name
         : whose == GUILD ? customer().part<Guild>().about.guildname
                          : "";
}
const auto names = commands<getName>(86, 87, Numbered{86});

/// Below 1 it stays as it is.
void changeHair(int32 type, int32 color) {
  // Status and avatar are changed together, so that they agree. Type and colour are independent,
  // and one Rebuild at the end serves both; with neither given nothing is rebuilt.
  auto& avatar = Player::Instance()->getAvatar();
  if (type > 0) avatar.setHairType(status().hairType = uint8(type));
  if (color > 0) avatar.m_hairBmp = status().hairColor = uint8(color);
  if (type > 0 || color > 0) avatar.Rebuild();
}
const auto hair = command<changeHair>(163, masked, marks);

/// Below 1 it stays as it is.
void changeFace(uint8, int32 face) {
  if (face <= 0) return;
  auto& avatar = Player::Instance()->getAvatar();
  avatar.m_faceBmp = status().faceType = uint8(face);
  avatar.Rebuild();
}
const auto faces = command<changeFace>(313, marks);

/// Here alone.
void update(Run& run, int32 what, int32 variable) {
  // The operand is a variable's number, not the value itself. Other kinds than HP are passed over.
  enum { HP = 0 };
  if (what == HP) Player::Instance()->setHP(run.value(variable));
}
const auto updates = command<update>(321);

// The first operand is not used. The answer is 1 or 0, and one buff of the category is enough.
int32 hasBuff(int32, int32 category) {
  return std::ranges::any_of(SkillManager::getBuffList(),
                             [&](const auto& buff) { return buff->category == category; });
}
const auto buffs = command<hasBuff>(221, masked);

/// Others than these keep the text that was there.
void nameBuff(Run& run, int32 category, int32, int32) {
  // Outside 1 to 104 the result is not touched, so a script reads on what it held before.
  constexpr int32 kLast = 104;
  if (category < 1 || category > kLast) return;
  // A buff made only to look up its category's name; the player gets nothing.
  Buff buff;
  buff.category = int16(category);
  run.variables().setResult(buff.getCategoryName());
}
const auto buffNames = command<nameBuff>(227, Above{1999});

/// -1 only asks.
std::optional<int32> changeJob(Run& run, ByteNumber given) {
  // The operand is an unsigned byte, so the -1 of a question arrives as 255 and is turned back by
  // the cast.
  const int32 job = int8(given.value);
  if (job == -1) return status().bJobs;
  // The new job holds here at once, before the command is looked up for the server. Unlike the
  // question, a change gives no value back.
  status().bJobs = int16(job);
  textLog().say(MSG_LOG, "script_jobchange", fmt::format("< {} >", jobName(job)));
  run.script.history.findServerCommand();
  return std::nullopt;
}
const auto jobChanges = command<changeJob>(183, masked);

int32 checkJob(uint8 group) {
  // The number comes from the script, so it is checked against the last group before it is cast.
  // The answer is the job itself when it belongs to the group, or -1.
  const bool isKnown = group <= uint8(JobGroup::Necromancer);
  return isKnown && isInGroup(status().bJobs, JobGroup(group)) ? status().bJobs : -1;
}
const auto jobChecks = command<checkJob>(192);

}  // namespace
}  // namespace morva
