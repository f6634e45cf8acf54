#include "foundation/localized_text.h"

#include <pugixml.hpp>

#include "engine/base/bytes.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/http/http.h"
#include "foundation/setting.h"
#include "foundation/string_rows.h"
#include "foundation/text.h"

namespace morva {
namespace {

struct Table {
  Table() {
    size_t column;
    switch (Setting::GetAppLanguage()) {
      case Setting::LANGUAGE_JAPAN:
        column = 0;
        break;
      case Setting::LANGUAGE_ENGLISH:
        column = 1;
        break;
      case Setting::LANGUAGE_THAILAND:
        column = 2;
        break;
      default:
        throw std::invalid_argument("no texts in this language");
    }
    for (const auto* row = kStringRows; row->key; ++row) texts[row->key] = row->texts[column];
  }
  RegionManager::Strings texts;
};
Global<Table> table;

/// However deep it lies.
struct WholeText : pugi::xml_tree_walker {
  std::string text;
  bool for_each(pugi::xml_node& node) override { return text += node.value(), true; }
};

}  // namespace

std::string_view findRString(std::string_view key) {
  const auto& texts = table->texts;
  const auto found = texts.find(key);
  return found == texts.end() ? key : found->second;
}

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

RegionManager::Strings RegionManager::parseStrings(std::string_view xml) {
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

void RegionManager::ChangeLanguage() { *table = Table(); }

void RegionManager::merge(Strings corrections) {
  corrections.merge(table->texts);
  table->texts = std::move(corrections);
}

Task<bool> RegionManager::UpdateLanguageDataAsync(std::string downloadAddress, CancelToken token) {
  auto answer = co_await http({.url = downloadAddress + "updatestr.xml"}, token);
  if (!answer.ok()) co_return true;
  try {
    merge(parseStrings(answer.body));
    co_return true;
  } catch (const DataError& error) {
    logError("updatestr.xml: {}", error.what());
    co_return false;
  }
}

}  // namespace morva
