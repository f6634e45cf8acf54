#include "engine/base/cache.h"

#include <vector>

namespace morva {
namespace {

std::vector<detail::CacheBase*>& caches() {
  static auto& all = *new std::vector<detail::CacheBase*>;
  return all;
}

}  // namespace

detail::CacheBase::CacheBase() { caches().push_back(this); }
detail::CacheBase::~CacheBase() { std::erase(caches(), this); }

size_t collectUnused() {
  size_t dropped = 0, before;
  do {  // what one cache drops may have been the last user of something in another
    before = dropped;
    for (auto* cache : caches()) dropped += cache->dropUnused();
  } while (dropped != before);
  return dropped;
}

}  // namespace morva
