// A monster rages: it takes another shape, and the air around it changes. The server says how, in
// small commands.
#include "battle/monster_manager.h"
#include "battle/monster_news.h"
#include "characters/vicinage_manager.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "presentation/effects/effect_manager.h"
#include "presentation/script/script_effect_manager.h"
#include "skills/stage.h"
#include "state/customer.h"
#include "state/monster.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"
#include "world/people.h"

namespace morva::NativeConnection {
namespace {

// Holds the function that names the file for a script's model number. It is set through
// scriptModelFile(); until then modelFile answers with an empty name, and its callers show
// nothing.
Global<ScriptModelFile> theModelFile;

constexpr const char* kEffects = "effect.zip";
// Bounds the loop in Repeated::play, which queues one entry for each repeat; a larger count from
// the server is cut to this.
constexpr int32 kMostRepeats = 10'000;

/// The numbers behind a command's word. They throw std::invalid_argument when they are asked for.
struct Numbers {
  // With first = 1 the command's own word is skipped: in "objEX_5_19", number 0 is 5 and number 1
  // is 19. The words are copies, so the text needn't outlive them.
  explicit Numbers(std::string_view text, size_t first = 0)
      : words(splitAt(text, "_")), first(first) {}
  int32 operator[](size_t index) const {
    // Checked at each access, not when the text is split: a command that is too short fails when
    // it reaches the gap, and what it did before that stays done.
    if (first + index >= words.size()) throw std::invalid_argument("a number is missing");
    return valueOf(words[first + index]);
  }
  std::vector<std::string> words;
  size_t first;
};

int32 areaNumber() { return AreaManager::Instance()->getAreaID(); }
std::string fieldArchive() { return AreaData::getFieldZipName(areaNumber()); }

std::string modelFile(int32 number) {
  return scriptModelFile() ? scriptModelFile()(number) : std::string();
}

/// On the monster, by the number that scripts find it by: a model of the area, or one of a script.
void addObject(Monster& monster, int32 number, int32 setNo) {
  // A number that the area knows gives a "mob" file out of the area's archive. Any other goes to
  // modelFile and is read from effect.zip; if that has no name for it, nothing is added.
  auto effects = ScriptEffectManager::Instance();
  const auto kind = FindScriptObjectData(number, areaNumber());
  const auto file = kind ? fmt::format("mob_{}.d4d", kind->model) : modelFile(number);
  if (effects && !file.empty())
    effects->addEffect(kind ? fieldArchive() : kEffects, file, monster, monster.uuid, setNo);
}

/// "effect_12.d4d" is effect 12.
std::optional<int32> numberIn(std::string_view file, std::string_view kind) {
  // Skips the kind and the one character behind it, then reads up to the next dot. A name without
  // the kind gives nothing, which is how play tells "mob_7.d4d" from an effect.
  const auto begin = file.find(kind);
  if (begin == file.npos) return {};
  const auto number = file.substr(begin + kind.size() + 1);
  return parseInt(number.substr(0, number.find('.')));
}

/// An effect that somebody has, so many times in a row.
struct Repeated {
  // Takes model, count, width and height, in that order; the width serves for x and z.
  // "5_3_100_200" is model 5, three times, scaled by 100, 200, 100. A missing number throws before
  // anything is shown.
  explicit Repeated(const Numbers& numbers)
      : file(modelFile(numbers[0])),
        count(std::min(numbers[1], kMostRepeats)),
        scale(Vector3{float(numbers[2]), float(numbers[3]), float(numbers[2])}) {}

  void play(Object3D& who, int32 uuid, bool isMonster) const {
    auto effects = EffectManager::Instance();
    auto id = numberIn(file, "effect");
    // Only a monster may fall back to a "mob" file, which then comes from the area's archive. For
    // a player such a file has no id, and play returns.
    const bool isOfArea = !id && isMonster;
    if (isOfArea) id = numberIn(file, "mob");
    if (!effects || !id) return;
    const float length = effects->AddEffect({.id = *id,
                                             .from = who,
                                             .to = who,
                                             .place = EFFECT_FOLLOWS,
                                             .follow = who,
                                             .scale = scale,
                                             .file = isOfArea ? file : "",
                                             .archive = isOfArea ? fieldArchive() : ""});
    // AddEffect has already shown it once, so count - 1 entries are queued: a count of 3 queues
    // two, with 0 and 1 times the length. A count of 1 or less queues none.
    for (int32 i = 0; i + 1 < count; ++i)
      if (isMonster)
        effects->setWaitEffectList(*id, scale, uuid, length * float(i));
      else
        effects->setWaitEffectList_Avatar(*id, scale, uuid, length * float(i));
  }

  std::string file;
  int32 count;
  EffectSize scale;
};

// ---- Commands, which a text may hold in any number

void addByNumber(Monster& monster, const Numbers& numbers) {
  addObject(monster, numbers[0], numbers[1]);
}

// Scales arrive in thousandths: "objscale_19_1500_1000_1000" makes the object of set number 19
// half as wide again and leaves the rest at 1. A set number that isn't found is passed over.
void scale(Monster&, const Numbers& numbers) {
  constexpr float kWhole = 1000;
  auto* object = ScriptEffectManager::Instance()->findEffectBySetNo(numbers[0]);
  if (object)
    object->getEffect().m_scale =
        Vector3{float(numbers[1]), float(numbers[2]), float(numbers[3])} * (1 / kWhole);
}

void addMoving(Monster& monster, const Numbers& numbers) {
  if (featureConfig().isUseSetObjectMob != 1) return;
  const int32 setNo = numbers[1], model = numbers[2];
  // A negative model is an effect's own number: -12 gives "effect_12.d4d". It is widened before
  // the minus, since the lowest int32 has no positive counterpart.
  const auto file = model < 0 ? fmt::format("effect_{}.d4d", -int64(model)) : modelFile(model);
  auto effects = ScriptEffectManager::Instance();
  if (file.empty() || !effects->addEffect(kEffects, file, monster, monster.uuid, setNo)) return;
  if (auto* object = effects->findEffectBySetNo(setNo))
    object->setAnimation(numbers[3], numbers[4]);
}

// The numbers are read once, before anybody gets the effect, so a faulty command shows it on
// nobody. The player is served apart; of the party, only those in the vicinage list are reached.
void showOnParty(Monster&, const Numbers& numbers) {
  const Repeated effect(numbers);
  if (people().player)
    effect.play(*people().player, customer().loginAvatarUuid, /*isMonster=*/false);
  if (auto near = VicinageManager::Instance())
    for (const auto& [uuid, who] : near->getVicinageArray())
      if (people().isPartyMember(uuid)) effect.play(*who, uuid, /*isMonster=*/false);
}

void breakObject(Monster&, const Numbers& numbers) {
  ScriptEffectManager::Instance()->deleteEffect(numbers[0]);
}

// rage looks for each word anywhere in a command and runs every one that it finds. A new word must
// therefore neither contain another nor be contained in one, or both would run.
constexpr std::pair<std::string_view, void (*)(Monster&, const Numbers&)> kCommands[] = {
    {"objEX", addByNumber},    {"objscale", scale},          {"setObjectMob", addMoving},
    {"pceffect", showOnParty}, {"breakObject", breakObject},
};

void rage(Monster& monster, const MonsterHyperModePacketRes& mode) {
  // Commands in sOther run later and can reach the object by this set number: "breakObject_19"
  // takes it away again.
  constexpr int32 kSetNo = 19;
  constexpr size_t kLeast = 2;  // letters that say something
  // Each field has its own value for "leave it": -1 for the model, below 0 for object and flash, 0
  // for the element, and fewer than two letters for the texts.
  if (mode.modelNo != -1) {
    const auto tree = MonsterManager::Instance();
    monster.DestroyModelObject();
    monster.loadD4DMBACZip(fieldArchive(), fmt::format("mob_{}.d4d", mode.modelNo), 0, 2,
                           &tree->monsterTree());
    monster.setAnimIndex(Monster::STOP);
  }
  if (mode.objNo >= 0) addObject(monster, mode.objNo, kSetNo);
  if (mode.element) monster.setHyperMode(mode.element);
  if (const std::string fog = mode.sFog; fog.size() >= kLeast) {
    // Three numbers of colour, then two of distance: "10_20_30_100_500" colours fog and background
    // alike. If a distance is missing, the colours have changed already when it throws.
    const Numbers to(fog);
    auto& look = AreaManager::Instance()->look;
    look.setFogColor(to[0], to[1], to[2], 0);
    look.setBackColor(to[0], to[1], to[2], 255);
    look.setFogDistance(to[3], to[4]);
  }
  if (const std::string effect = mode.sEffect; effect.size() >= kLeast)
    Repeated(Numbers(effect)).play(monster, monster.uuid, /*isMonster=*/true);
  if (mode.flash >= 0) stage().flash(mode.flash, 254, 50);
  // Commands are parted by "/" and run from left to right, so "breakObject_19/objEX_5_19" clears
  // the set number before it is used again. One that throws ends the whole chain.
  if (const std::string others = mode.sOther; others.size() >= kLeast)
    for (const auto& command : splitAt(others, "/"))
      for (auto [word, execute] : kCommands)
        if (command.find(word) != command.npos) execute(monster, Numbers(command, 1));
}

}  // namespace

ScriptModelFile& scriptModelFile() { return *theModelFile; }

// Takes one mode for each call. It is copied and removed before it is applied, so one that fails
// isn't tried again; one whose monster isn't there is dropped.
void getMonsterHyperModeFromNative() {
  auto& modes = customer().part<NativeMonsterManager>().hyperModes;
  if (modes.empty()) return;
  const auto mode = modes.front();
  modes.erase(modes.begin());
  const auto monster = monsterOf(mode.uuid);
  if (monster) try {
      rage(*monster, mode);
    } catch (const std::exception& fault) {
      logException(std::current_exception(), "while a monster began to rage");
      textLog().SetLog(MSG_ERROR,
                       std::string("ハイパーモードの命令で不備があります。　") + fault.what());
    }
}

}  // namespace morva::NativeConnection
