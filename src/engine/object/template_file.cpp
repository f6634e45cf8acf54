#include "engine/object/template_file.h"

#include <algorithm>
#include <pugixml.hpp>
#include <sstream>

#include "engine/files/folder.h"
#include "engine/object/template.h"

namespace morva::detail {
namespace {

constexpr int kDeepestParts = 32;  // a part that contains itself would never end

using Style = std::map<std::string, std::string, std::less<>>;

Style readStyle() {
  Style style;
  if (!assets().has("style")) return style;
  std::istringstream lines(assets().readText("style"));
  for (std::string name, value; lines >> name && std::getline(lines >> std::ws, value);)
    style[name] = value;
  return style;
}

Element convert(pugi::xml_node node, const std::string& file, const std::string& text,
                const Style& style) {
  Element element{.tag = node.name(), .file = file};
  auto offset = size_t(std::max<ptrdiff_t>(node.offset_debug(), 0));
  element.line = 1 + int(std::count(text.begin(), text.begin() + ptrdiff_t(offset), '\n'));
  for (auto attribute : node.attributes()) {
    std::string value = attribute.value();
    if (value[0] == '$') {
      auto found = style.find(std::string_view(value).substr(1));
      if (found == style.end()) element.fail("the style has no " + value);
      value = found->second;
    }
    element.attributes.emplace_back(attribute.name(), std::move(value));
  }
  for (auto child : node.children())
    if (child.type() == pugi::node_element)
      element.children.push_back(convert(child, file, text, style));
  return element;
}

std::optional<Element> readFile(const std::string& assetName) {
  if (!assets().has(assetName)) return std::nullopt;
  const std::string text = assets().readText(assetName);
  pugi::xml_document document;
  auto result = document.load_buffer(text.data(), text.size());
  if (!result) {
    auto end = text.begin() + ptrdiff_t(std::min(size_t(result.offset), text.size()));
    Element place{.file = assetName, .line = 1 + int(std::count(text.begin(), end, '\n'))};
    place.fail(result.description());
  }
  return convert(document.document_element(), assetName, text, readStyle());
}

/// Puts the values where {name} stands. Gives false when one is missing.
bool fill(std::string& text, const Element& use, std::vector<std::string>& used) {
  for (size_t open = text.find('{'); open != std::string::npos; open = text.find('{', open)) {
    size_t close = text.find('}', open);
    if (close == std::string::npos) return true;
    auto name = text.substr(open + 1, close - open - 1);
    auto* value = use.attribute(name);
    if (!value) return false;
    used.push_back(name);
    text.replace(open, close - open + 1, *value);
    open += value->size();
  }
  return true;
}

void fillAll(Element& part, const Element& use, std::vector<std::string>& used) {
  std::erase_if(part.attributes,
                [&](auto& attribute) { return !fill(attribute.second, use, used); });
  for (auto& child : part.children) fillAll(child, use, used);
}

bool putIntoSlot(Element& part, std::vector<Element>& children) {
  for (size_t i = 0; i < part.children.size(); ++i) {
    if (part.children[i].tag == "slot") {
      auto at = part.children.erase(part.children.begin() + ptrdiff_t(i));
      part.children.insert(at, std::make_move_iterator(children.begin()),
                           std::make_move_iterator(children.end()));
      return true;
    }
    if (putIntoSlot(part.children[i], children)) return true;
  }
  return false;
}

/// Replaces elements whose tag is a part by what the part's file holds.
void expand(Element& element, int depth) {
  if (depth > kDeepestParts) element.fail("parts contain each other without end");
  if (!ClassInfo::named(element.tag)) {
    auto part = readFile("ui/parts/" + element.tag + ".xml");
    if (!part) part = readFile("objects/parts/" + element.tag + ".xml");
    if (part) {
      std::vector<std::string> used;
      fillAll(*part, element, used);
      for (auto& [name, value] : element.attributes) {
        if (std::ranges::find(used, name) != used.end()) continue;
        auto* own = part->attribute(name);
        part->set(name, name == "class" && own ? *own + " " + value : value);
      }
      if (!part->attribute("id")) part->set("id", element.tag);
      if (!putIntoSlot(*part, element.children))
        std::ranges::move(element.children, std::back_inserter(part->children));
      element = std::move(*part);
      return expand(element, depth + 1);
    }
  }
  for (auto& child : element.children) expand(child, depth);
}

}  // namespace

const std::string* Element::attribute(std::string_view name) const {
  auto found = std::ranges::find(attributes, name, [](auto& one) { return one.first; });
  return found == attributes.end() ? nullptr : &found->second;
}

void Element::set(const std::string& name, std::string value) {
  auto found = std::ranges::find(attributes, name, [](auto& one) { return one.first; });
  if (found == attributes.end())
    attributes.emplace_back(name, std::move(value));
  else
    found->second = std::move(value);
}

void Element::fail(const std::string& why) const {
  throw TemplateError(fmt::format("{}:{}: {}", file, line, why));
}

std::optional<Element> readTemplateFile(const std::string& assetName) {
  auto element = readFile(assetName);
  if (element) expand(*element, 0);
  return element;
}

}  // namespace morva::detail
