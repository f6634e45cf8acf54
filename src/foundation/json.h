// What web services answer.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace morva {

struct Json {
  using List = std::vector<Json>;
  using Object = std::map<std::string, Json, std::less<>>;

  std::variant<std::nullptr_t, bool, double, std::string, List, Object> value;

  /// The value if it is of that type: `answer["count"].as<double>()`
  template <class T>
  const T* as() const {
    return std::get_if<T>(&value);
  }
  /// A null where an object has no such key, or where there is no object.
  const Json& operator[](std::string_view key) const;
};

/// The object that begins at the text's first "{". What stands around it does not matter; none if
/// the object itself is damaged.
std::optional<Json> parseJson(std::string_view text);

}  // namespace morva
