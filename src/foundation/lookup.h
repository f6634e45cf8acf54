// Values out of maps and lists, with an answer for those that aren't there.
#pragma once
#include <iterator>
#include <stdexcept>
#include <vector>

namespace morva {

/// The key's value; without one `otherwise`, which is 0, false or empty unless given.
template <class Map>
typename Map::mapped_type get(const Map& map, const typename Map::key_type& key,
                              typename Map::mapped_type otherwise = {}) {
  auto found = map.find(key);
  return found == map.end() ? std::move(otherwise) : found->second;
}

/// The key at a place in the map's order. Throws std::out_of_range.
template <class Map>
const typename Map::key_type& keyAt(const Map& map, size_t index) {
  if (index >= map.size()) throw std::out_of_range("no such place in a map");
  return std::next(map.begin(), std::ptrdiff_t(index))->first;
}

/// A list of lists of default values: makeArray<int32>(3, 4) has three rows of four.
template <class T>
std::vector<T> makeArray(size_t size) {
  return std::vector<T>(size);
}
template <class T, class... Sizes>
auto makeArray(size_t size, size_t next, Sizes... rest) {
  return std::vector(size, makeArray<T>(next, rest...));
}

}  // namespace morva
