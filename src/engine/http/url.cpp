/*
 * Escapes, unescapes and shortens web addresses byte by byte, without parsing their structure.
 * Escaping and repairing share one loop and differ in the characters they let through. Forms are
 * built from escaped parts, so a separator inside a value can't be mistaken for a real one.
 */
#include "engine/http/url.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

namespace morva {
namespace {

constexpr std::string_view kPlain =
    "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
// The % is here so that urlRepaired leaves existing escapes alone: "a b%20" becomes "a%20b%20",
// while urlEscaped gives "a%20b%2520".
constexpr std::string_view kReserved = ":/?#[]@!$&'()*+,;=%";

std::string escaped(std::string_view text, std::string_view alsoPlain) {
  std::string result;
  for (char c : text) {
    if (kPlain.find(c) != kPlain.npos || alsoPlain.find(c) != alsoPlain.npos)
      result += c;
    else
      result += fmt::format("%{:02X}", static_cast<unsigned char>(c));
  }
  return result;
}

// Folds only the text, and only A to Z; the prefix must be in lower case already.
bool startsWith(std::string_view text, std::string_view lowerCase) {
  return text.size() >= lowerCase.size() &&
         std::ranges::equal(text.substr(0, lowerCase.size()), lowerCase, [](char a, char b) {
           return (a >= 'A' && a <= 'Z' ? a + 32 : a) == b;
         });
}

}  // namespace

bool isWebAddress(std::string_view url) {
  return startsWith(url, "http://") || startsWith(url, "https://");
}

std::string urlForLog(std::string_view url) {
  size_t end = std::min(url.find_first_of("?#"), url.size());
  for (size_t at = 0; (at = url.find('%', at)) < end; ++at) {
    auto code = url.substr(at + 1);
    while (code.starts_with("25")) code.remove_prefix(2);  // an escaped %
    if (startsWith(code, "3f") || startsWith(code, "23")) end = at;
  }
  return std::string(url.substr(0, end));
}

std::string urlEscaped(std::string_view text) { return escaped(text, ""); }
std::string urlRepaired(std::string_view url) { return escaped(url, kReserved); }

std::string urlUnescaped(std::string_view text) {
  std::string result;
  for (size_t i = 0; i < text.size(); ++i) {
    unsigned char code{};
    const char* digits = text.data() + i + 1;
    // Both digits must be there and be hexadecimal: "%4" and "%zz" stay. Decoded bytes aren't read
    // again, so "%2541" gives "%41".
    if (text[i] == '%' && i + 2 < text.size() &&
        std::from_chars(digits, digits + 2, code, 16).ptr == digits + 2) {
      result += char(code);
      i += 2;
    } else {
      result += text[i];
    }
  }
  return result;
}

std::string urlForm(const HttpFields& fields) {
  std::string result;
  for (const auto& [name, value] : fields) {
    if (!result.empty()) result += '&';
    result += urlEscaped(name) + '=' + urlEscaped(value);
  }
  return result;
}

}  // namespace morva
