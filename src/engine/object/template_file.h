// A template file as a tree of elements, its parts put in.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace morva::detail {

/// Where something was written.
struct Place {
  std::shared_ptr<const std::string> file;
  int line = 0;
  [[noreturn]] void fail(const std::string& why) const;
};

struct Attribute {
  std::string name, value;
  Place place;  // of who wrote the value: a part's may come from where the part is used
};

struct Element {
  std::string tag;
  std::vector<Attribute> attributes;
  std::vector<Element> children;
  Place place;

  const Attribute* attribute(std::string_view name) const;
  void set(Attribute attribute);
  [[noreturn]] void fail(const std::string& why) const { place.fail(why); }
};

/// None when there is no such file. Throws TemplateError when it can't be read.
std::optional<Element> readTemplateFile(const std::string& assetName);

}  // namespace morva::detail
