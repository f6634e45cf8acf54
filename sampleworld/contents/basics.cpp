// What there is from the first start on: people, places, sounds, messages and settings.
#include "sampleworld/contents/contents.h"
#include "sampleworld/models/fields.h"
#include "sampleworld/models/monsters/monsters.h"
#include "sampleworld/models/notice_board.h"
#include "sampleworld/models/person/person.h"
#include "sampleworld/models/words.h"
#include "sampleworld/sounds/sounds.h"

namespace morva::sample {
namespace {

// Registers makers of archives and lines of settings by initialising constants, whose values are
// not used here. The makers run only when allArchives calls them with the keys, by which time the
// settings registered in the same way can be read. Several makers may put entries into the same
// archive, as models and placeArchives do with normal/field_200.zip, but two entries of one name
// make the build throw. Text written as Japanese~English is cut to one language by bytes,
// scrambled or spoken.
Archives models(const Keys&) {
  return {
      {"normal/field_200.zip", monsterFiles()},
      {"normal/field_300.zip", monsterFiles()},
      {"normal/field_400.zip", townspeopleFiles()},
      {"normal/field_500.zip", monsterFiles()},
      {"normal/field_710000.zip", townspeopleFiles()},
      {"pet.zip", petFiles()},
      {"land/pack_20.zip", noticeBoard()},
      {"ngword.zip", wordArchive()},
  };
}
// The lambda gives personArchives, which needs no keys, the signature that is stored for a maker.
const auto people = archives<[](const Keys&) { return personArchives(); }>();
const auto places = archives<[](const Keys&) { return placeArchives(); }>();
const auto others = archives<models>();

// Each tune gets an archive of its own, so tune 2 is 2.ogg in bgm/2.zip, while the effects share
// se.zip. The index names tunes up to 3, so the loop has to make at least four.
Archives sounds(const Keys& keys) {
  Archives all;
  for (int number = 0; number < 4; ++number) {
    const auto name = std::to_string(number);
    all["bgm/" + name + ".zip"][name + ".ogg"] = tune(number).file();
  }
  // The tune of each group of places, and none for its events.
  all["bgm/index.zip"]["index.bin"] =
      scrambled("200=3,1,-1\n300=2,-1,-1\n400=1,-1,-1\n500=2,-1,-1\n", keys.scramble);
  for (auto& [number, effect] : soundEffects())
    all["se.zip"][std::to_string(number) + ".ogg"] = effect.file();
  return all;
}
const auto tunesAndEffects = archives<sounds>();

/// The server's messages by number.
constexpr auto kMessages = R"(100,捨てられませんでした。~It couldn't be thrown away.
101,封印されています。~It is sealed.
200,フレンド申請を送りました。~You have sent a friend request.
201,フレンド申請を送れませんでした。~The friend request couldn't be sent.
202,フレンドになれませんでした。~You couldn't become friends.
203,フレンド申請は断られました。~The friend request was declined.
204,フレンドから外しました。~You are no longer friends.
205,フレンドから外せませんでした。~The friend couldn't be removed.
206,とフレンドになりました。~ and you are friends now.
207,すでにフレンドです。~You are friends already.
300,パーティに誘いました。~You have invited somebody to the party.
301,パーティに誘えませんでした。~The invitation to the party couldn't be sent.
302,パーティに入れませんでした。~You couldn't join the party.
303,パーティの誘いは断られました。~The invitation to the party was declined.
304,パーティを抜けました。~You have left the party.
305,パーティを抜けられませんでした。~You couldn't leave the party.
306,パーティから外せませんでした。~The member couldn't be removed from the party.
307,パーティを解散しました。~You have disbanded the party.
308,パーティを解散できませんでした。~The party couldn't be disbanded.
309,パーティは解散しました。~The party has been disbanded.
310,がパーティに入りました。~ has joined the party.
400,装備できませんでした。~It couldn't be put on.
500,スキルを使えませんでした。~The skill couldn't be used.
504,いまは再生を使えません。~Regeneration can't be used now.
505,いまは狙撃を使えません。~Sniping can't be used now.
506,スキルの届かない所です。~Out of the skill's reach.
600,取引に誘えませんでした。~The invitation to trade couldn't be sent.
601,品物を見せられませんでした。~The items couldn't be shown.
602,品物を決められませんでした。~The items couldn't be confirmed.
603,取引できませんでした。~The trade has failed.
605,バッグに空きがありません。~There is no room in the bag.
606,それ以上お金を持てません。~No more money can be carried.
607,取引は取りやめになりました。~The trade was called off.
608,時間切れで取引は終わりました。~The time for the trade is up.
609,いまは取引できない人です。~This player can't trade now.
610,取引を止められている人です。~This player may not trade.
620,注文の品は色が変わりました。~What was ordered has changed its colour.
621,装備中のものは渡せません。~What is worn can't be given away.
622,ロック中のものは渡せません。~What is locked can't be given away.
623,渡せないものがあります。~Some of it can't be given away.
624,取引の条件に合いません。~It doesn't meet the trade's terms.
625,品物が条件に合いません。~The thing doesn't meet the terms.
626,預かる品物がありません。~There is nothing to work on.
627,預かった品物を仕上げられませんでした。~The work couldn't be finished.
628,注文された品物がありません。~You don't have what was ordered.
629,注文にこたえられませんでした。~The order couldn't be filled.
630,品物のスロットが合いません。~The thing's slots don't match.
631,クリスタを取り出しました。~The crysta has been taken out.
632,もうその色です。~It has this colour already.
633,相手が近くにいません。~The other player isn't near.
634,取引に同意しました。~You have agreed to the trade.
635,取引は取りやめになりました。~The trade was called off.
700,クエストをやめられませんでした。~The quest couldn't be given up.
800,時間切れでイベントは終わりました。~The time for the event is up.
900,ギルドはもう満員です。~The guild is full.
901,ギルドを解散しました。~You have disbanded the guild.
902,ギルドを抜けました。~You have left the guild.
903,すでにギルドに入っている人です。~This player is in a guild already.
904,ギルドの誘いは断られました。~The invitation to the guild was declined.
905,ギルドマスターになりました。~You are the guild's master now.
906,ギルドマスターになれませんでした。~You couldn't become the guild's master.
907,がギルドに入りました。~ has joined the guild.
908,ギルド「%1s」は「%2s」になりました。~The guild “%1s” is now called “%2s”.
1000,誘いを取っておけませんでした。~The invitation couldn't be kept for later.
1001,もう一度誘ってもらってください。~Ask them to invite you again.
)";

// bytes keeps the number and one half of each line: for 100 that is "100," and the words before or
// after the '~'. A blank behind the '~', as in 206, is kept. A message mustn't contain '|' or a
// straight double quote: spoken would start a new piece there and cut the halves in the wrong
// place.
Archives messageTables(const Keys&) {
  return {{"bin.zip",
           {
               {"bin/Idiom.csv", bytes(kMessages)},
               {"bin/SealFood.dat", bytes("\n")},
           }}};
}
const auto messages = archives<messageTables>();

// The name goes through spoken by itself, as bytes would otherwise choose from the whole line: in
// English everything before the '~' would be lost, INSERT INTO included. An apostrophe in the name
// would have to be doubled for SQL.
Archives premiumItems(const Keys&) {
  return {{"billing.zip",
           {{"PremiumItem.sql",
             bytes("CREATE TABLE PremiumItem (ItemID INTEGER, Name TEXT, Price INTEGER);\n"
                   "INSERT INTO PremiumItem VALUES (210573, '" +
                   spoken("改名チケット~Renaming ticket") + "', 100);\n")}}}};
}
const auto premium = archives<premiumItems>();

// Reads the settings when the archives are made, not at registration, so lines that other files
// add for Common and Client are in too. Of the two, only the Common file is scrambled.
Archives settingFiles(const Keys& keys) {
  return {
      {"common.zip",
       {{"common/common_settings.bin",
         scrambled(settingsOf(SettingsFile::Common), keys.scramble)}}},
      {"setting.zip", {{"setting.txt", bytes(settingsOf(SettingsFile::Client))}}},
  };
}
const auto settings = archives<settingFiles>();
// Ends up in setting.txt. Setting the same key a second time, even to the same value, makes
// settingLines throw.
const auto hair = settingLines(SettingsFile::Client, "hairModelCount=4");
// These are for Game, which settingFiles doesn't pack. Each line is stored under the part before
// its first '=', and {site} stays in it as written.
const auto switches = settingLines(SettingsFile::Game,
                                   "isUsePortalAreaSql=1\n"
                                   "isUseCharacterSort=1\n"
                                   "isCharactarName_NotBOM=1\n"
                                   "twitterPageURL={site}/official\n"
                                   "facebookPageURL={site}/official\n"
                                   "BlogUrl={site}/official");

}  // namespace
}  // namespace morva::sample
