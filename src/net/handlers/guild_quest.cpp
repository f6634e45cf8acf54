/*
 * Keeps the guild's quests as the server reports them. A full list replaces everything held,
 * single quests go through update, and prizes pile up in order of arrival. All of these and the
 * version raise the same flag, so it doesn't say which of them has changed.
 */
#include "state/guild_quest.h"

#include <algorithm>

#include "foundation/localized_text.h"
#include "net/on.h"
#include "state/chat_log.h"
#include "state/customer.h"

namespace morva {
namespace {

GuildQuests& guildQuests() { return customer().part<GuildQuests>(); }
void tell(std::string text) { customer().part<ChatLog>().add(ChatLog::INFO, std::move(text)); }

void ReceiveGuildQuestVersion(const PacketInt& version) {
  guildQuests().version = version.value;
  customer().raise(CHANGE_FLAG::GUILD_QUSET_UPDATE);
}
const auto guildQuestVersion = on<ReceiveGuildQuestVersion>(PI_GuildQusetVersion);

void ReceiveGuildQuestAll(const GuildQuestArrayPacket& list) {
  guildQuests().all = list.array;
  // Sorted by questId, and stable: ids 3, 1, 3 become 1, 3, 3 with the first 3 still ahead of the
  // second.
  std::ranges::stable_sort(guildQuests().all, {}, &GuildQuestPacket::questId);
  customer().raise(CHANGE_FLAG::GUILD_QUSET_UPDATE);
}
const auto guildQuestAll = on<ReceiveGuildQuestAll>();

void ReceiveGuildQuestUpdate(const GuildQuestPacket& progress) {
  // No flag goes up when update returns false.
  if (guildQuests().update(progress)) customer().raise(CHANGE_FLAG::GUILD_QUSET_UPDATE);
}
const auto guildQuestUpdate = on<ReceiveGuildQuestUpdate>();

void ReceiveGuildQuestAutoReport(const GuildQuestAutoReportPacket& prize) {
  guildQuests().prizes.push_back(prize.value);
  customer().raise(CHANGE_FLAG::GUILD_QUSET_UPDATE);
}
const auto guildQuestAutoReport = on<ReceiveGuildQuestAutoReport>();

void ReceiveGuildQuestOrder(const ResultPacket& answer) {
  // Only a result of 1 is silent; any other, 0 included, writes the lines.
  if (answer.result == 1) return;
  for (auto& line : getRStringSplit("guildquest_assign_message")) tell(std::move(line));
}
const auto guildQuestOrder = on<ReceiveGuildQuestOrder>(PI_GuildQuestOrder);

}  // namespace
}  // namespace morva
