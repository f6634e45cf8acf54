/*
 * Finds out which servers the game talks to: the login server of the chosen world, the download
 * server and the official pages. The lists come from the sample web server and are read into the
 * shared servers(), from which the addresses are then worked out by world, language and the
 * pre-release switch. Lists that can't be read are served too, to see what is kept.
 */
#include "state/servers.h"

#include "foundation/aes_cipher.h"
#include "foundation/setting.h"
#include "state/settings/feature_config.h"
#include "tests/play.h"

namespace morva {
namespace {

struct ServersTest : Play {
  // Each line is enciphered by itself, and the line ends stay plain.
  void offerLoginServers(std::initializer_list<const char*> lines) {
    std::string file;
    for (auto line : lines) file += AESCipher().encrypt(line) + "\r\n";
    world.web.on("/release/LoginServerSettings.dat", sample::WebAnswer{.body = file});
  }
};

TEST_F(ServersTest, theChosenWorldsLoginServerIsFound) {
  EXPECT_EQ(servers().login(), ServerAddress{});
  // The first line for a key counts, so "late" changes nothing. The port "word" gives 0, and a
  // second equals sign leaves CheckURL empty. Keys that differ by "Pre" at their start must not be
  // taken for each other.
  offerLoginServers({"ReleaseLoginServerIP_World1=first", "ReleaseLoginPort_World1=31066",
                     "ReleaseLoginServerIP_World1=late", "ReleaseLoginServerIP_World2=second",
                     "ReleaseLoginPort_World2=word", "PreReleaseLoginServerIP_World2=early",
                     "PreReleaseLoginPort_World2=7", "TestServerIP=test", "CheckURL=a=b"});
  ASSERT_TRUE(result(GetLoginServerAddressAsync()));
  EXPECT_EQ(servers().login(), (ServerAddress{"first", 31066}));
  EXPECT_EQ(servers().gmCheckURL, "");

  servers().worldNumber = Servers::WORLD_2;
  EXPECT_EQ(servers().login(), (ServerAddress{"second", 0}));
  featureConfig().isConnectPreRelease = 1;
  EXPECT_EQ(servers().login(), (ServerAddress{"early", 7}));
  // Neither has a login server here, though the list names a TestServerIP.
  for (auto nowhere : {Servers::WORLD_NONE, Servers::WORLD_TEST}) {
    servers().worldNumber = nowhere;
    EXPECT_EQ(servers().login(), ServerAddress{});
  }
}

TEST_F(ServersTest, aListOfLoginServersThatCannotBeReadLosesNothing) {
  ExpectError mishaps("");
  ASSERT_TRUE(result(GetLoginServerAddressAsync()));
  const auto login = servers().login();
  EXPECT_EQ(login.port, world.login.port());
  // The address read before stays through all three answers. The list counts as damaged when its
  // text can't be deciphered, not when the request fails.
  for (sample::WebAnswer answer : {
           sample::WebAnswer{.body = "no cipher"},
           sample::WebAnswer{.status = 500},
           sample::WebAnswer{.fault = sample::WebAnswer::Cut},
       }) {
    world.web.on("/release/LoginServerSettings.dat", answer);
    EXPECT_FALSE(result(GetLoginServerAddressAsync()));
    EXPECT_EQ(servers().login(), login);
    EXPECT_EQ(servers().isListDamaged, answer.body == "no cipher");
  }
}

TEST_F(ServersTest, theFirstDownloadServerNamesTheOneInUse) {
  ExpectError mishaps("");
  const auto first = defaultResourceServer();
  // A key may have more letters around the name, so the first two lines count. The last two hold
  // no number that can be read and leave 8080 in place.
  world.web.on("/release/resourceurl", sample::WebAnswer{.body = "xreleaseDomain=other\r\n"
                                                                 "xreleasePorts=8080\r\n"
                                                                 "releasePort=1=2\nreleasePort=x"});
  result(ReadResourceURLAsync());
  EXPECT_EQ(GetDownloadURL(), "http://other:8080/release/");

  // Without an answer the first server is used again, not the other one named before.
  world.web.on("/release/resourceurl", sample::WebAnswer{.status = 404});
  result(ReadResourceURLAsync());
  EXPECT_EQ(servers().resource, first);
}

TEST_F(ServersTest, eachLanguageHasItsDownloadsAndPages) {
  servers().resource = {"host", 80};
  settings().set("OFFICIAL_HOST_EN", "english");
  settings().set("OFFICIAL_HOST_TH", "thai");
  settings().set("OFFICIAL_HOST", "all");
  struct Case {
    uint8 language;
    // The folder names follow no common pattern, so none can be built from another.
    const char *release, *preRelease, *official;
  } const cases[] = {
      {Setting::LANGUAGE_JAPAN, "release", "pre_release", "http://all/"},
      {Setting::LANGUAGE_ENGLISH, "release_english", "pre_release_e", "http://english/"},
      {Setting::LANGUAGE_THAILAND, "release_thailand", "pre_release_thailand", "http://thai/"},
  };
  for (auto& one : cases) {
    Setting::SetAppLanguage(one.language);
    EXPECT_EQ(OfficialURL(), one.official);
    for (int32 early : {0, 1}) {
      featureConfig().isConnectPreRelease = early;
      EXPECT_EQ(GetDownloadURL(),
                fmt::format("http://host:80/{}/", early ? one.preRelease : one.release));
    }
  }
}

}  // namespace
}  // namespace morva
