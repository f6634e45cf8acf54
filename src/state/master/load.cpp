/*
 * Builds the master database from SQL scripts in two zip archives and swaps it in for the one in
 * use. CreateDataBaseAsync waits its turn, compares the script of sold items with the one last
 * loaded, and sends readSQL to a worker only when something has to be read. There the scripts run
 * one after another into a new DBAccess, and the indexes follow. What the last load left behind is
 * kept in load, which decides whether the next call can stop early.
 */
#include "state/master/load.h"

#include <sqlite3.h>

#include <future>
#include <optional>

#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/task/queue.h"
#include "engine/task/worker.h"
#include "foundation/scramble.h"
#include "foundation/screen_signals.h"
#include "gfx/archives/native_unzip.h"
#include "state/master/db_access.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

constexpr const char* kPremiumItems = "PremiumItem.sql";  // the only one that isn't scrambled

// They run in this order. The names matter too: readSQL leaves out those that begin with
// data/Guild when the guild home is switched off.
constexpr const char* kScripts[] = {
    "data/NPCName.bin",
    "data/Area.bin",
    "data/Monster.bin",
    "data/ItemMaster.bin",
    "data/IslandItemMaster.bin",
    "data/MonsterAttack.bin",
    "data/SkillMaster.bin",
    "data/SealItem.bin",
    "data/SealSkill.bin",
    "data/SealIslandItem.bin",
    "data/ProductionGoods.bin",
    "data/ProductionMaterial.bin",
    "data/ProductionSkill.bin",
    "data/ProductionType.bin",
    kPremiumItems,
    "data/IslandMonster.bin",
    "data/PetSkill.bin",
    "data/IslandFishMaster.bin",
    "data/MascotMaster.bin",
    "data/TransformItemMaster.bin",
    "data/TransformItemRankMaster.bin",
    "data/AreaResurrectionLimit.bin",
    "data/RelicCrystalMaster.bin",
    "data/ItemStrength.bin",
    "data/ItemCreate.bin",
    "data/MaterialList.bin",
    "data/SealStrengthAndCreateItem.bin",
    "data/GuildShopMaster.bin",
    "data/GuildQuestMaster.bin",
    "data/PortalArea.bin",
    "data/SealProduction.bin",
    "data/CommonRelicCrystal.bin",
    "data/FadedMemories.bin",
    "data/NamedRelicCrystal.bin",
};

/// Columns by which rows are looked up. Never one that is asked for a range: that would change the
/// order of what comes.
constexpr const char* kIndexes[] = {
    "Area (AreaID)",
    "ItemMaster (ItemID)",
    "IslandItemMaster (ItemID)",
    "SkillMaster (SkillID)",
    "SkillMaster (SkillOldID)",
    "Monster (AreaID, MonsterID)",
    "MonsterAttack (AreaID)",
    "npcname (JName)",
    "SealItem (ItemID)",
    "SealIslandItem (ItemID)",
    "SealSkill (SkillId)",
    "ProductionGoods (RecipeIndex)",
    "ProductionMaterial (RecipeIndex)",
    "ProductionSkill (RecipeIndex)",
    "ProductionType (RecipeIndex)",
    "MaterialList (MaterialID)",
    "IslandFishMaster (FishID)",
    "IslandMonster (MonsterId)",
    "PetSkill (SkillID)",
    "MascotMaster (MascotID)",
    "TransformItemMaster (TransformItemID)",
    "TransformItemRankMaster (Rank)",
    "ItemStrength (RegisterID)",
    "ItemCreate (RegisterID)",
    "SealStrengthAndCreateItem (ItemID)",
    "SealProduction (RecipeIndex)",
    "GuildQuestMaster (QuestID)",
};

struct Load {
  eDbReadState state = DB_NON;
  bool read = false;          // all of it, from the present archives
  std::optional<Bytes> sold;  // what it was read from: this archive comes anew at each start
  TaskQueue turns;
};
Global<Load> load;

/// None when the script is missing. One that is empty has nothing to say; what is sold always has.
std::optional<Bytes> readScript(const char* name) {
  // This compares addresses, not letters. It holds because kScripts and CreateDataBaseAsync both
  // pass this very constant; an equal text written elsewhere need not match.
  if (name == kPremiumItems) {
    auto script = NativeUnzip::getZipedFile("billing.zip", name);
    return script && !script->empty() ? std::optional(*script) : std::nullopt;
  }
  auto script = NativeUnzip::getZipedFile("binSQL.zip", name, NativeUnzip::LONG_PASSWORD);
  return script ? std::optional(scrambled(*script)) : std::nullopt;
}

// The running number keeps the names apart: lookUp0 on Area, lookUp1 on ItemMaster. An index on a
// table that isn't there, such as GuildQuestMaster without the guild home, fails alone and the
// others are still made.
void makeIndexes(sqlite3* db) {
  for (int i = 0; auto* columns : kIndexes) {
    auto sql = fmt::format("CREATE INDEX lookUp{} ON {}", i++, columns);
    sqlite3_exec(db, sql.c_str(), nullptr, nullptr, nullptr);  // a script may have failed
  }
}

/// On a worker. Without a connection when a script is missing.
DBAccess readSQL(bool withGuildHome) {
  std::vector<const char*> scripts;
  for (auto* script : kScripts)
    if (withGuildHome || !std::string_view(script).starts_with("data/Guild"))
      scripts.push_back(script);

  DBAccess db;
  db.OpenDB();
  auto read = [](const char* name) { return std::async(std::launch::async, readScript, name); };
  auto next = read(scripts[0]);
  for (size_t i = 0; i < scripts.size(); ++i) {
    auto script = next.get();
    // Unpacking runs one script ahead: while script 0 is executed, script 1 is read. It starts
    // before the check below, so leaving early still waits for that read, as the future's
    // destructor blocks.
    if (i + 1 < scripts.size()) next = read(scripts[i + 1]);  // while this one runs
    if (!script) {
      logError("the master data lack {}", scripts[i]);
      return {};
    }
    db.ExecSQL(*script);
  }
  makeIndexes(db.DB());
  return db;
}

}  // namespace

eDbReadState dbReadState() { return load->state; }
void setReadSQLFlag(bool read) {
  load->read = read;
  if (!read) load->state = DB_NON;
}

Task<bool> CreateDataBaseAsync(CancelToken token) {
  token.throwIfCancelled();
  // Held until the function ends, so loads don't overlap. A second caller gets here after the
  // first is through and then finds its result in load.
  auto turn = co_await load->turns.turn();
  const auto sold = readScript(kPremiumItems);
  // Without a script of sold items, data already read stay good. When nothing has been read yet,
  // the same lack makes readSQL give up and the load fail.
  if (load->read && (!sold || sold == load->sold)) {
    load->state = DB_SUCCESS;
    co_return true;
  }
  load->state = DB_NON;
  WaitingMark waiting;
  const double begin = clock().realTime();
  DBAccess made;
  try {
    // The setting is read here, before the work moves to the other thread, which gets only the
    // copied flag.
    made = co_await onWorker(
        [withGuildHome = featureConfig().isUseGuildHome == 1] { return readSQL(withGuildHome); });
  } catch (const std::exception& error) {
    logError("the master data can't be read: {}", error.what());
  }
  const bool whole = made.IsOpenDB();
  // After a failure the old database stays in place and can still be asked, but load->read is
  // false, so the next call tries everything again.
  if (whole) DBAccess::Instance() = std::move(made);
  load->read = whole;
  load->sold = sold;
  load->state = whole ? DB_SUCCESS : DB_FAIL;
  logInfo("CreateDB Time {:.0f} ms", (clock().realTime() - begin) * 1000);
  co_return whole;
}

}  // namespace morva
