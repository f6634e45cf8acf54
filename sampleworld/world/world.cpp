/*
 * Runs a whole world in one process: three game servers, two login servers that point to them, and
 * a web server for archives, settings and checks. The constructor builds the archives, registers
 * the web answers and then writes the settings file, from which clients learn ports and keys. From
 * then on each frame calls pass(), which lets time go on in the game servers. Web answers given as
 * plain text stay as they were at construction, while those given as functions are worked out for
 * each request. A new application version or a renewed archive changes the files in the archive
 * folder, not the registered answers.
 */
#include "sampleworld/world/world.h"

#include <fstream>
#include <iterator>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/models/person/person.h"
#include "sampleworld/world/migration.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/pages.h"

namespace morva::sample {
namespace {

/// The downloads for the players of each site.
constexpr const char *kResources[] = {"/release/", "/release_english/", "/release_thailand/"},
                     *kNextResources[] = {"/pre_release/", "/pre_release_e/",
                                          "/pre_release_thailand/"};

/// "1,2,3" for three from 1 on.
std::string numbers(int first, int count) {
  std::string text;
  for (int i = 0; i < count; ++i) text += (i ? "," : "") + std::to_string(first + i);
  return text;
}

/// What a new character may look like: all that there is.
std::string creationChoices() {
  // There are three sets, and each list of equipment has three entries. Hair styles and colours
  // count from 1 but faces from 0, so four faces would give "0,1,2,3".
  return "isCharcterMakingPattern=1\nisCharactarMakingFace=1\nisCharactarMakingEquip=1\n"
         "createCharacterEquip_SetNum=3\n"
         "createCharacterEquip_AvatarSetName=create_character_equip_type1,"
         "create_character_equip_type2,create_character_equip_type3\n"
         // The settings call bodies hats, and hats bodies.
         "createCharacterEquip_Hat=1001,1002,1003\n"
         "createCharacterEquip_Body=3001,3101,3102\n"
         "createCharacterEquip_Decoration=0,0,0\n"
         "createCharacterEquip_AvatarHat=0,0,0\n"
         "createCharacterEquip_AvatarBody=0,0,0\n"
         "createCharacterEquip_AvatarDecoration=0,0,0\n"
         "createCharacterHairType=" +
         numbers(1, kHairStyles) +
         "\ncreateCharacterHairColor=" + numbers(1, int(hairColors().size())) +
         "\ncreateCharacterFaceType=" + numbers(0, int(faces().size())) + "\n";
}

std::string gameSettings(const std::string& site) {
  std::string lines = settingsOf(SettingsFile::Game);
  const std::string mark = "{site}";
  // Goes on behind the inserted text, so a site is never searched for the mark itself.
  for (size_t at = 0; (at = lines.find(mark, at)) != lines.npos; at += site.size())
    lines.replace(at, mark.size(), site);
  return lines;
}

/// Of a world that was open here before: its clients find the new one there.
int lastPort(const std::filesystem::path& settingsFile) {
  // A file that can't be opened reads as empty text. The key looked up here is the one that
  // settings() writes.
  std::ifstream in(settingsFile);
  Settings last;
  last.read(std::string{std::istreambuf_iterator<char>(in), {}});
  return last.number("RESOURCE_PORT");
}

}  // namespace

// Members are built in the order of their declaration, whatever stands here: the game servers need
// characters, the login servers need the ports of the game servers, and web needs _settingsFile.
// lastPort() thus reads the old settings before the body below replaces them. The server before
// release is Harbour under another name, on the same port.
SampleWorld::SampleWorld(std::filesystem::path folder)
    : characters(folder / "characters"),
      willow("Willow", characters),
      harbour("Harbour", characters),
      islands("Willow island", characters),
      login({
          // in no order
          {.index = 1,
           .servername = "Harbour",
           .hostname = "127.0.0.1",
           .port = harbour.port(),
           .loginnum = 40},
          {.index = 0,
           .servername = "Willow",
           .hostname = "127.0.0.1",
           .port = willow.port(),
           .loginnum = 120},
          {.index = 2,
           .servername = "Willow island",
           .hostname = "127.0.0.1",
           .port = islands.port(),
           .loginnum = 15},
      }),
      preRelease({{.servername = "Sapling", .hostname = "127.0.0.1", .port = harbour.port()}}),
      _archives(folder / "archives"),
      _settingsFile(folder / "settings"),
      web(lastPort(_settingsFile)) {
  offerArchives(_archives);
  buildVersionArchives(_archives, _keys, _applicationVersion);
  offerFiles();
  answerChecks();
  offerPages(web);
  // Only the owner may read it, because it holds passwords and keys. It is written once the web
  // answers are in place, so whoever reads the new file can ask at once.
  NewFile file(_settingsFile, NewFile::Readers::OwnerOnly);
  const std::string lines = settings();
  file.write(asBytes(lines));
  file.keep();
  pass();  // whoever comes at once finds everybody there
  // The callback uses this. _frames is declared last and so destroyed first, which ends the calls
  // before the servers go.
  frameEnds().add(_frames, [this] { pass(); });
}

void SampleWorld::pass() {
  // Read once, so that all three servers go on to the same moment.
  const double now = clock().realTime();
  for (auto* world : all) world->pass(now);
}

void SampleWorld::obey(const std::string& order) {
  // Concerns the archives and no single server, so it is done before the loop. After it only
  // version 99.0.0 may play.
  if (order == "outdate") return setApplicationVersion("99.0.0");
  for (auto* world : all) {
    // The game servers alone are closed and opened; the login servers stay as they are. What isn't
    // known here goes to the free function, which needs its namespace in front because this method
    // hides it.
    if (order == "cut")
      world->close(), world->open();
    else if (order == "close")
      world->close();
    else if (order == "mend")
      world->open();
    else
      sample::obey(*world, order);
  }
}

std::string SampleWorld::settings() const {
  // The port is known only once web is built, so this can't be called any earlier. RESOURCE_PORT
  // also serves the next start, where lastPort() reads it.
  std::string host = "127.0.0.1:" + std::to_string(web.port());
  return fmt::format(
      "WEB_SCHEME=http://\n"
      "OFFICIAL_HOST={0}\n"
      "OFFICIAL_HOST_EN={0}/en\n"
      "OFFICIAL_HOST_TH={0}/th\n"
      "SHOP_HOST={0}\n"
      "SHOP_HOST_EN={0}/en\n"
      "SHOP_HOST_TH={0}/th\n"
      "MAKER_SITE={0}\n"
      "RESOURCE_HOST=127.0.0.1\n"
      "RESOURCE_PORT={1}\n"
      "ZIP_PASSWORD={2}\n"
      "ZIP_LONG_PASSWORD={3}\n"
      "DATA_KEY={4}\n"
      "CIPHER_KEY={5}\n"
      "ACCOUNT_URL=http://{0}/account\n"
      "ACCOUNT_CIPHER_KEY=0123456789abcdef\n",
      host, web.port(), _keys.archives, _keys.masterData, _keys.scramble, _keys.texts);
}

void SampleWorld::setApplicationVersion(const std::string& versions) {
  // Kept because renew() builds the version archives again from it.
  _applicationVersion = versions;
  buildVersionArchives(_archives, _keys, _applicationVersion);
}

void SampleWorld::renew(const std::string& archive) {
  renewArchive(_archives, _keys, archive);
  // Follows the renewal, just as the constructor builds these after the other archives.
  buildVersionArchives(_archives, _keys, _applicationVersion);
}

std::string SampleWorld::loginServerSettings() const {
  // Enciphered with the key that settings() hands out as CIPHER_KEY. CheckURL leads to the answer
  // in answerChecks().
  return enciphered(fmt::format("CheckURL={}\n"
                                "ReleaseLoginServerIP_World1=127.0.0.1\n"
                                "ReleaseLoginPort_World1={}\n"
                                "PreReleaseLoginServerIP_World1=127.0.0.1\n"
                                "PreReleaseLoginPort_World1={}",
                                web.url("/check"), login.port(), preRelease.port()),
                    _keys.texts);
}

void SampleWorld::offerFiles() {
  // Both lists of folders run parallel to kSites, so another site needs an entry in each of them.
  for (size_t i = 0; i < std::size(kSites); ++i) {
    offerFolder(kResources[i], i);
    offerFolder(kNextResources[i], i);
  }
}

void SampleWorld::offerFolder(const std::string& folder, size_t site) {
  web.on(folder, [this, folder, site](const WebRequest& request) -> WebAnswer {
    const auto name = request.path.substr(folder.size());
    // The first site reads only the common archives. The others look among the English ones first
    // and fall back to the common ones: for "/release_thailand/bgm/0" the name is "bgm/0", tried
    // in both places. A file that is missing throws, which leads on to the next place and in the
    // end to 404.
    for (const auto& place : {_archives / kEnglish, _archives}) try {
        if (site > 0 || place == _archives) return {.body = Folder(place).readText(name)};
      } catch (const std::runtime_error&) {  // there is no such file
      }
    return {.status = 404};
  });
  web.on(folder + "resourceurl",
         WebAnswer{.body = fmt::format("releaseDomain=127.0.0.1\nreleasePort={}\n", web.port())});
  web.on(folder + "gameSettings_u",
         WebAnswer{.body = gameSettings(web.url(kSites[site])) + creationChoices()});
  web.on(folder + "updatestr.xml", WebAnswer{.body = newTextsIn(site)});
  // Looked up at each request, so setMaintenance() takes effect at once.
  web.on(folder + "maintenance",
         [this](const WebRequest&) { return WebAnswer{.body = _maintenance ? "1\n" : "0\n"}; });
  web.on(folder + "LoginServerSettings.dat", WebAnswer{.body = loginServerSettings()});
}

void SampleWorld::answerChecks() {
  web.on("/account/android/auth_check", WebAnswer{.body = "true"});
  web.on("/check", [](const WebRequest& request) {
    // Only the id "master" gets a 1; any other, or none, gets a 0.
    return WebAnswer{.body = request.field("qlmid") == "master" ? "1\n" : "0\n"};
  });
  for (const std::string site : kSites) {
    const std::string api = site + "/api/";
    web.on(api + "checkGameMaintenance", WebAnswer{.body = R"({"is_game_maintenance":false})"});
    web.on(api + "checkOpenBrowser", WebAnswer{.body = R"({"is_open_browser":false})"});
    web.on(api + "checkDisplayTitle", WebAnswer{.body = R"({"is_display_title":true})"});
    // Works on the same characters that the game servers were given.
    offerMigration(web, api, characters);
    web.on(api + "getInformation", WebAnswer{.body = R"({"update_time":"2026-12-01 12:00"})"});
  }
}

}  // namespace morva::sample
