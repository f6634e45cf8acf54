// A template file as a tree of elements, its parts put in.
#pragma once
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace morva::detail {

struct Element {
  std::string tag;
  std::vector<std::pair<std::string, std::string>> attributes;
  std::vector<Element> children;
  std::string file;
  int line = 0;

  const std::string* attribute(std::string_view name) const;
  void set(const std::string& name, std::string value);
  [[noreturn]] void fail(const std::string& why) const;
};

/// None when there is no such file. Throws TemplateError when it can't be read.
std::optional<Element> readTemplateFile(const std::string& assetName);

}  // namespace morva::detail
