#include "foundation/localized_text.h"

#include <array>
#include <atomic>
#include <forward_list>
#include <pugixml.hpp>

#include "engine/base/bytes.h"
#include "engine/base/global.h"
#include "foundation/setting.h"
#include "foundation/string_rows.h"
#include "foundation/text.h"

namespace morva {
namespace {

using RegionManager::Strings;

/// Where the language set now stands in a row of the texts that came with the game.
size_t columnOfLanguage() {
  switch (Setting::GetAppLanguage()) {
    case Setting::LANGUAGE_JAPAN:
      return 0;
    case Setting::LANGUAGE_ENGLISH:
      return 1;
    case Setting::LANGUAGE_THAILAND:
      return 2;
    default:
      throw std::invalid_argument("no texts in this language");
  }
}

class Table {
 public:
  Table() { reload(); }

  /// Nearly all keys are words of the program, which lie where they lay the last time: then nothing
  /// is hashed. The linker lays equal words in one place, so that most aren't even compared.
  std::string_view find(std::string_view key) {
    auto& lately = _lately[uintptr_t(key.data()) / 8 % _lately.size()];
    const auto* row = lately.load(std::memory_order_acquire);
    const bool isThere = row && row->first.size() == key.size() &&
                         (row->first.data() == key.data() || row->first == key);
    if (!isThere) {
      const auto found = _texts.find(key);
      if (found == _texts.end()) return key;
      lately.store(row = &*found, std::memory_order_release);
    }
    return row->second;
  }
  void merge(Strings corrections) {
    for (auto& [key, text] : corrections) {
      auto row = _texts.find(key);
      if (row == _texts.end()) row = _texts.emplace(_otherKeys.emplace_front(key), "").first;
      row->second = std::move(text);
    }
  }
  void reload() {
    const size_t column = columnOfLanguage();
    for (auto& row : _lately) row = nullptr;
    _texts.clear();
    _otherKeys.clear();
    for (const auto* row = kStringRows; row->key; ++row) _texts[row->key] = row->texts[column];
  }

 private:
  using Texts = std::unordered_map<std::string_view, std::string>;
  Texts _texts;                               // their keys are the program's,
  std::forward_list<std::string> _otherKeys;  // or came from the download server
  std::array<std::atomic<const Texts::value_type*>, 1024> _lately{};
};
Global<Table> table;

/// However deep it lies.
struct WholeText : pugi::xml_tree_walker {
  std::string text;
  bool for_each(pugi::xml_node& node) override { return text += node.value(), true; }
};

}  // namespace

std::string_view findRString(std::string_view key) { return table->find(key); }

std::vector<std::string> getRStringSplitfromString(std::string_view text) {
  return splitAt(text, "@@");
}

std::string GetLocalizeStringByKeys(const std::vector<std::string>& keys,
                                    std::string_view connecting) {
  std::string text;
  for (auto& key : keys) {
    if (!text.empty()) text += connecting;
    text += getRString(key);
  }
  return text;
}

Strings RegionManager::parseStrings(std::string_view xml) {
  pugi::xml_document document;
  // A file may well hold no text yet, but nothing else either.
  constexpr unsigned kMayBeEmpty = pugi::parse_default | pugi::parse_fragment;
  if (auto result = document.load_buffer(xml.data(), xml.size(), kMayBeEmpty, pugi::encoding_utf8);
      !result)
    throw DataError(fmt::format("no file of texts: {}", result.description()));
  if (document.find_child([](auto part) { return part.type() == pugi::node_pcdata; }))
    throw DataError("no file of texts");
  Strings strings;
  for (auto& found : document.select_nodes("//string")) {
    auto name = found.node().attribute("name");
    if (!name) throw DataError("a text without a key");
    WholeText whole;
    found.node().traverse(whole);
    strings[name.value()] = repaired(whole.text);
  }
  return strings;
}

void RegionManager::ChangeLanguage() { table->reload(); }

void RegionManager::merge(Strings corrections) { table->merge(std::move(corrections)); }

}  // namespace morva
