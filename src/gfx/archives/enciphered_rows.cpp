/*
 * Fetches an entry, has its lines deciphered, and keeps what is left of each after stripping.
 */
#include "gfx/archives/enciphered_rows.h"

#include "foundation/aes_cipher.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"

namespace morva {

std::vector<std::string> encipheredRows(const std::string& zipName, const std::string& fileName) {
  std::vector<std::string> rows;
  const auto file = NativeUnzip::getZipedFile(zipName, fileName);
  if (!file) return rows;
  for (auto& text : decipheredLines(fileText(*file))) {
    // Blanks go even from inside a row: "a b // c" becomes "ab//c", and then "ab".
    std::erase_if(text, [](char c) { return c == ' ' || c == '\t'; });
    text = text.substr(0, text.find("//"));
    if (!text.empty()) rows.push_back(std::move(text));
  }
  return rows;
}

}  // namespace morva
