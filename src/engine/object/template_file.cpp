/*
 * Reads an XML asset into a tree of elements and puts the parts in. readFile() parses and converts
 * one file, taking $ values from the style on the way; expand() then replaces part elements in
 * place and reads each part through readFile() too. Every attribute carries the place where its
 * value was written, so that a later fault names the right file and line.
 */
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
  // The first word is the name and the rest of the line its value, which may contain spaces. A
  // later line with the same name wins.
  for (std::string name, value; lines >> name && std::getline(lines >> std::ws, value);)
    style[name] = value;
  return style;
}

Element convert(pugi::xml_node node, const std::shared_ptr<const std::string>& file,
                const std::string& text, const Style& style) {
  auto offset = std::max<ptrdiff_t>(node.offset_debug(), 0);
  const Place place{file, 1 + int(std::count(text.begin(), text.begin() + offset, '\n'))};
  Element element{.tag = node.name(), .place = place};
  for (auto attribute : node.attributes()) {
    std::string value = attribute.value();
    // Only a whole value can be a style name; a $ further on stays as it is. What the style gives
    // is not looked up again.
    if (value[0] == '$') {
      auto found = style.find(std::string_view(value).substr(1));
      if (found == style.end()) element.fail("the style has no " + value);
      value = found->second;
    }
    element.attributes.push_back({attribute.name(), std::move(value), place});
  }
  for (auto child : node.children())
    if (child.type() == pugi::node_element)
      element.children.push_back(convert(child, file, text, style));
  return element;
}

std::optional<Element> readFile(const std::string& assetName) {
  if (!assets().has(assetName)) return std::nullopt;
  const std::string text = assets().readText(assetName);
  const auto file = std::make_shared<const std::string>(assetName);
  pugi::xml_document document;
  // load_buffer() parses a copy, so the text stays intact for counting lines.
  auto result = document.load_buffer(text.data(), text.size());
  if (!result) {
    auto end = text.begin() + ptrdiff_t(std::min(size_t(result.offset), text.size()));
    Place{file, 1 + int(std::count(text.begin(), end, '\n'))}.fail(result.description());
  }
  return convert(document.document_element(), file, text, readStyle());
}

/// Puts the values where {name} stands. Gives false when one is missing.
bool fill(Attribute& attribute, const Element& use, std::vector<std::string>& used) {
  auto& text = attribute.value;
  for (size_t open = text.find('{'); open != std::string::npos; open = text.find('{', open)) {
    size_t close = text.find('}', open);
    if (close == std::string::npos) return true;
    auto name = text.substr(open + 1, close - open - 1);
    auto* value = use.attribute(name);
    if (!value) return false;
    used.push_back(name);
    text.replace(open, close - open + 1, value->value);
    // Goes on behind the inserted value, so braces within it are not filled again. With x="12",
    // "{x},0" becomes "12,0" and the search resumes at the comma.
    open += value->value.size();
    attribute.place = value->place;
  }
  return true;
}

void fillAll(Element& part, const Element& use, std::vector<std::string>& used) {
  // An attribute with a missing value is dropped, but the names filled before the gap still count
  // as used.
  std::erase_if(part.attributes, [&](Attribute& attribute) { return !fill(attribute, use, used); });
  for (auto& child : part.children) fillAll(child, use, used);
}

bool putIntoSlot(Element& part, std::vector<Element>& children) {
  for (size_t i = 0; i < part.children.size(); ++i) {
    if (part.children[i].tag == "slot") {
      auto at = part.children.erase(part.children.begin() + ptrdiff_t(i));
      // The first slot in depth-first order goes, even when there are no children to take its
      // place.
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
  // The depth counts the parts put in on the way down from the root: 32 are allowed, the 33rd
  // fails.
  if (depth > kDeepestParts) element.fail("parts contain each other without end");
  if (!ClassInfo::named(element.tag)) {
    auto part = readFile("ui/parts/" + element.tag + ".xml");
    if (!part) part = readFile("objects/parts/" + element.tag + ".xml");
    if (part) {
      std::vector<std::string> used;
      // Must come before the slot is filled: the children given by the user of the part are not
      // the part's own text, and their braces are not for it to fill.
      fillAll(*part, element, used);
      for (auto attribute : element.attributes) {
        // What filled a placeholder is spent. The other attributes go to the part's root and
        // override its own, except class, which adds: "A" in the part and "B" at the use give "A
        // B".
        if (std::ranges::find(used, attribute.name) != used.end()) continue;
        if (auto* own = part->attribute(attribute.name); own && attribute.name == "class")
          attribute.value = own->value + " " + attribute.value;
        part->set(std::move(attribute));
      }
      if (!part->attribute("id")) part->set({"id", element.tag, element.place});
      if (!putIntoSlot(*part, element.children))
        std::ranges::move(element.children, std::back_inserter(part->children));
      element = std::move(*part);
      // The part's root may be a part itself, so the same element is looked at again.
      return expand(element, depth + 1);
    }
  }
  for (auto& child : element.children) expand(child, depth);
}

}  // namespace

void Place::fail(const std::string& why) const {
  throw TemplateError(fmt::format("{}:{}: {}", *file, line, why));
}

const Attribute* Element::attribute(std::string_view name) const {
  auto found = std::ranges::find(attributes, name, &Attribute::name);
  return found == attributes.end() ? nullptr : &*found;
}

void Element::set(Attribute attribute) {
  auto found = std::ranges::find(attributes, attribute.name, &Attribute::name);
  if (found == attributes.end())
    attributes.push_back(std::move(attribute));
  else
    *found = std::move(attribute);
}

std::optional<Element> readTemplateFile(const std::string& assetName) {
  auto element = readFile(assetName);
  if (element) expand(*element, 0);
  return element;
}

}  // namespace morva::detail
