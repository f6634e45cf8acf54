// Placeholders in texts that players read.
#pragma once
#include <fmt/format.h>

#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/types.h"

namespace morva {

/// A number as a pattern shows it: "00" pads with zeros, "#,0" and "N0" part thousands, "0.##" and
/// "F2" set the decimals, "X2" is hexadecimal. Other characters of a pattern stand for themselves.
std::string formatNumber(double value, std::string_view pattern);
std::string formatNumber(int64 value, std::string_view pattern);

class TextArgument {
 public:
  TextArgument(std::string_view text) : _value(text) {}  // NOLINT: arguments are given as they are
  TextArgument(const std::string& text) : _value(std::string_view(text)) {}  // NOLINT
  TextArgument(const char* text) : _value(std::string_view(text)) {}         // NOLINT
  TextArgument(std::integral auto number) : _value(int64(number)) {}         // NOLINT
  TextArgument(std::floating_point auto number) : _value(double(number)) {}  // NOLINT
  void show(fmt::memory_buffer& where, std::string_view pattern) const;

 private:
  std::variant<std::string_view, int64, double> _value;
};

/// Puts the arguments in place of {0}, {1} and so on, in one pass: what an argument holds is never
/// read as a placeholder. {0,5} is at least five wide, {0:00} shows a number by a pattern. What
/// names no argument stays as it stands.
std::string fillText(std::string_view text, std::initializer_list<TextArgument> arguments);
/// The same behind what is there already.
void fillText(fmt::memory_buffer& where, std::string_view text,
              std::initializer_list<TextArgument> arguments);
template <class... Args>
std::string fillText(std::string_view text, const Args&... arguments) {
  return fillText(text, {TextArgument(arguments)...});
}

}  // namespace morva
