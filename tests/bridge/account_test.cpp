/*
 * Checks how the account's token is obtained, kept and renewed, first through the sign-in that the
 * desktop host answers and then through the web requests of AuthManager. Each test sets the
 * answers of the host or the web server, runs a call to its end with result() and then reads back
 * the token. Tokens are single letters or digits repeated, so a glance shows which answer a token
 * came from.
 */
#include "bridge/account/account_data.h"
#include "bridge/account/auth_manager.h"
#include "bridge/account/auth_morva_lumo.h"
#include "engine/host/desktop_host.h"
#include "engine/settings/preferences.h"
#include "tests/play.h"

namespace morva {
namespace {

struct Account : Play {};

TEST_F(Account, isSignedInByThePhoneAndKeptEnciphered) {
  ExpectError refused("AuthenticateAsync failed");
  EXPECT_EQ(AuthMorvaLumo::QuilmarID(), "");
  EXPECT_TRUE(result(AuthMorvaLumo::AuthenticateAsync()));
  const auto site = world.web.url("/");
  EXPECT_EQ(desktopHost().asked.back(), fmt::format("signIn {0}account/main/ja/ {0} {0}", site));
  AuthMorvaLumo::updateAccountData();
  EXPECT_EQ(accountData().QuilmarID, "desktop");
  EXPECT_EQ(accountData().QuilmarToken, std::string(32, '7'));
  auto stored = preferences().get("AuthAccountPrefs", std::string());
  EXPECT_THAT(stored, testing::StartsWith("{\"m_sAuthToken\":\""));
  // The token is 32 sevens, so a stored text without even four in a row can't hold it in the
  // clear.
  EXPECT_THAT(stored, testing::Not(testing::HasSubstr("7777")));

  desktopHost().signInResult = "ERROR_PERMISSION_CANCELLED";
  EXPECT_FALSE(result(AuthMorvaLumo::AuthenticateAsync()));
  // This answer leaves the sign-in open: twenty frames don't end it, only the message to
  // QuilmarAuth does.
  desktopHost().signInResult = "STILL_ASKING";
  auto pending = AuthMorvaLumo::AuthenticateAsync();
  frames(20);
  EXPECT_FALSE(pending.done());
  sendMessage("QuilmarAuth", "OnLoginFinish");
  EXPECT_TRUE(result(std::move(pending)));
}

TEST_F(Account, aTokenThatNoLongerCountsIsRenewed) {
  ASSERT_TRUE(result(AuthMorvaLumo::AuthenticateAsync()));
  // The body of auth_check says whether the present token still counts, that of auth is the token
  // offered in its place. What comes back is the failure, if there was one, so EXPECT_FALSE means
  // that all went well.
  auto refresh = [&](const char* check, std::string renewed) {
    world.web.on("/account/android/auth_check", sample::WebAnswer{.body = check});
    world.web.on("/account/android/auth", sample::WebAnswer{.body = renewed});
    return result(AuthManager::Get().CheckAndRefreshToken());
  };
  EXPECT_FALSE(refresh("true", std::string(32, 'a')));
  EXPECT_EQ(AuthMorvaLumo::QuilmarToken(), std::string(32, '7'));
  EXPECT_FALSE(refresh("false", std::string(32, 'b')));
  EXPECT_EQ(AuthMorvaLumo::QuilmarToken(), std::string(32, 'b'));
  // One character short of the 32 that the accepted tokens have: it is refused, and the token
  // before it stays.
  auto failure = refresh("false", std::string(31, 'c'));
  ASSERT_TRUE(failure);
  EXPECT_EQ(failure->code, AuthManager::AuthRefreshUnknownParamReturn);
  EXPECT_EQ(AuthMorvaLumo::QuilmarToken(), std::string(32, 'b'));
}

TEST_F(Account, canBeMadeWithoutAPhone) {
  const std::string token(32, 't');
  auto& manager = AuthManager::Get();
  manager.Initialize(world.web.url("/account/android/"));
  // The ampersand would cut the field "at" short if the key were sent unescaped, and the answer
  // would then be an empty token.
  world.web.on("/account/android/auth_create", sample::WebAnswer{.body = "a&key"});
  world.web.on("/account/android/auth", [&](const sample::WebRequest& request) {
    return sample::WebAnswer{.body = request.field("at") == "a&key" ? token : ""};
  });
  world.web.on("/account/android/getQlmid", sample::WebAnswer{.body = "somebody"});
  EXPECT_FALSE(result(manager.Create()));
  EXPECT_FALSE(result(manager.CheckAndRefreshToken()));
  EXPECT_FALSE(result(manager.GetUUID()));
  EXPECT_EQ(manager.QuilmarId(), "somebody");
  manager.Reset();  // as a restart does
  EXPECT_EQ(manager.AuthToken(), token) << "kept, as there is a key";
}

TEST_F(Account, itsCipherFillsWholeBlocks) {
  // Sixteen characters fill one block, and 16 bytes make 24 characters of Base64; one more
  // character needs a second block, and 32 bytes make 44. A full block gets no extra one after it.
  for (auto [length, enciphered] : {
           std::pair{16, 24},
           {17, 44},
           {0, 0},
       }) {
    std::string text(size_t(length), 'x');
    EXPECT_EQ(CryptUtility::Encyript(text).size(), size_t(enciphered));
    EXPECT_EQ(CryptUtility::Decrypt(CryptUtility::Encyript(text)), text);
  }
}

}  // namespace
}  // namespace morva
