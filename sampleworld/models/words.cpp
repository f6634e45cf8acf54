/*
 * Gives the word lists as archive entries, one for each file name, with the text copied byte for
 * byte; in the lists, every word ends with a line break.
 */
#include "sampleworld/models/words.h"

namespace morva::sample {

Entries wordArchive() {
  constexpr std::pair<const char*, std::string_view> lists[] = {
      {"ng/ng_word.dat", "snark\nばるぐ\n"},  {"ng/ng_word_jp.dat", "どぐら\n"},
      {"ng/ng_word_en.dat", "grumsel\n"},     {"ng/ng_word_th.dat", "สนาร์ก\n"},
      {"safe/safe_word.dat", "snarkberry\n"}, {"safe/safe_word_jp.dat", ""},
      {"safe/safe_word_en.dat", ""},          {"safe/safe_word_th.dat", ""},
  };
  Entries entries;
  for (auto& [name, words] : lists) entries[name] = Bytes(words.begin(), words.end());
  return entries;
}

}  // namespace morva::sample
