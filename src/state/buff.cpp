/*
 * Keeps the list of buffs and notes for its reader which categories ended or were taken over. A
 * category that comes back is taken out of the ended ones, so that its end isn't shown while it
 * runs.
 */
#include "state/buff.h"

#include <algorithm>

namespace morva {
namespace {

auto findBuff(auto& buffs, int32 category) {
  return std::ranges::find(buffs, int16(category), &BuffPacket::category);
}

void toMilliseconds(std::vector<BuffPacket>& buffs) {
  // Widened before multiplying, so that long times don't overflow 32 bits.
  for (auto& buff : buffs) buff.lRemainTime = int64(buff.remainTime) * 1000;
}

}  // namespace

bool BuffManager::has(int16 category) const {
  return findBuff(bufflist, category) != bufflist.end();
}

void BuffManager::SetBuffList(std::vector<BuffPacket> all) {
  // Has to compare with the old list before the move below replaces it.
  for (const auto& buff : bufflist)
    if (findBuff(all, buff.category) == all.end()) erased.push_back(buff.category);
  toMilliseconds(all);
  for (const auto& buff : all) std::erase(erased, buff.category);
  bufflist = std::move(all);
}

void BuffManager::AddBuff(std::vector<BuffPacket> more) {
  toMilliseconds(more);
  for (auto& buff : more) {
    // Asked before push_back(), or each buff would find itself.
    if (has(buff.category)) replaced.push_back(buff.category);
    std::erase(erased, buff.category);
    bufflist.push_back(buff);
  }
}

void BuffManager::DeleteBuff(const std::vector<BuffEndPacket>& ended) {
  for (const auto& end : ended) {
    const auto category = int16(end.category);
    erased.push_back(category);
    // Takes out all of the category, since AddBuff() may have added several.
    std::erase_if(bufflist, [=](auto& buff) { return buff.category == category; });
  }
}

}  // namespace morva
