/*
 * Answers three web requests about moving an account: one gives out a code with a membership
 * number, one tells the names of the account's characters, one checks such a pair. The pairs lie
 * in characters.moves, where giveCodes() puts them and judge() looks them up without changing
 * them. Each request holds characters.turn while it is answered.
 */
#include "sampleworld/world/migration.h"

#include <fmt/chrono.h>

#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

const auto migrationSettings = settingLines(SettingsFile::Game, "isLumoTermMigration=1");

/// Seven letters, without one that could be taken for a digit.
std::string codeOf(size_t number) {
  // Writes the lowest seven digits as letters, last digit first: number 0 gives 1234567 and so
  // "hgfedcb", number 1 gives 1242486 and so "gjececb". As 7919 shares no factor with 10, codes
  // repeat only after ten million numbers.
  std::string code;
  for (size_t rest = 1234567 + number * 7919; code.size() < 7; rest /= 10)
    code += "abcdefghjk"[rest % 10];
  return code;
}

WebAnswer giveCodes(Characters& characters, const std::string& account) {
  // Code and membership both come from the size before the new move is added; they stay unique as
  // long as no move is taken out.
  const auto code = codeOf(characters.moves.size());
  const auto membership = std::to_string(200000000000 + characters.moves.size());
  characters.moves[code] = {account, membership};
  constexpr time_t kDay = 86400;
  return {.body =
              fmt::format(R"({{"migration_code":"{}","limit_dt":"{:%Y-%m-%d}","user_code":"{}"}})",
                          code, fmt::localtime(std::time(nullptr) + kDay), membership)};
}

WebAnswer tellNames(const Characters& characters, const std::string& account) {
  std::string names;
  for (const auto& who : characters.all(account)) names += (names.empty() ? "" : "、") + who.name;
  return {.body = fmt::format(R"({{"w1":{{"chara_name":"{}"}}}})", names)};
}

WebAnswer judge(const Characters& characters, const std::string& code,
                const std::string& membership) {
  // The membership is compared before the state, so a wrong pair gets "10008" however far the move
  // is.
  const auto move = characters.moves.find(code);
  const char* result = move == characters.moves.end()                  ? "10001"
                       : move->second.membership != membership         ? "10008"
                       : move->second.state == Characters::Move::DONE  ? "10000"
                       : move->second.state == Characters::Move::BEGUN ? "2"
                                                                       : "0";
  return {.body = fmt::format(R"({{"migration_check_result_code":"{}","coin":120,)"
                              R"("course":[{{"course_type":"1","status":true}}]}})",
                              result)};
}

}  // namespace

void offerMigration(WebServer& web, const std::string& api, Characters& characters) {
  // Characters are held by reference and must outlive the server's handlers; each answer is copied
  // into its own.
  const auto offer = [&](const char* path, auto answer) {
    web.on(api + path, [&characters, answer](const WebRequest& request) {
      std::lock_guard lock(characters.turn);
      return answer(characters, request, Characters::accountOf(request.field("quilmar_token")));
    });
  };
  offer("getMigrationCode",
        [](auto& all, auto&, const std::string& account) { return giveCodes(all, account); });
  offer("getCharacterNames",
        [](auto& all, auto&, const std::string& account) { return tellNames(all, account); });
  // The account goes unused: code and membership alone pick the move.
  offer("checkMigrationCode", [](auto& all, auto& request, const std::string&) {
    return judge(all, request.field("migration_code"), request.field("user_code"));
  });
}

}  // namespace morva::sample
