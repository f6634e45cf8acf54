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

Archives models(const Keys&) {
  return {
      {"normal/field_200.zip", monsterFiles()},
      {"normal/field_300.zip", guideFiles()},
      {"normal/field_400.zip", guideFiles()},
      {"normal/field_710000.zip", guideFiles()},
      {"pet.zip", petFiles()},
      {"land/pack_20.zip", noticeBoard()},
      {"ngword.zip", wordArchive()},
  };
}
const auto people = archives<[](const Keys&) { return personArchives(); }>();
const auto places = archives<[](const Keys&) { return placeArchives(); }>();
const auto others = archives<models>();

Archives sounds(const Keys& keys) {
  Archives all;
  for (int number = 0; number < 3; ++number) {
    const auto name = std::to_string(number);
    all["bgm/" + name + ".zip"][name + ".ogg"] = tune(number).file();
  }
  // The tune of each place, and none for its events.
  all["bgm/index.zip"]["index.bin"] =
      scrambled("260=2,1,-1\n300=2,-1,-1\n400=1,-1,-1\n", keys.scramble);
  for (auto& [number, effect] : soundEffects())
    all["se.zip"][std::to_string(number) + ".ogg"] = effect.file();
  return all;
}
const auto tunesAndEffects = archives<sounds>();

/// The server's messages by number, and food that is sealed.
Archives messageTables(const Keys&) {
  return {{"bin.zip",
           {{"bin/Idiom.csv", bytes("100,捨てられませんでした。\n"
                                    "101,封印されています。\n"
                                    "200,フレンド申請を送りました。\n"
                                    "201,フレンド申請を送れませんでした。\n"
                                    "202,フレンドになれませんでした。\n"
                                    "203,フレンド申請は断られました。\n"
                                    "204,フレンドから外しました。\n"
                                    "205,フレンドから外せませんでした。\n"
                                    "206,とフレンドになりました。\n"
                                    "207,すでにフレンドです。\n"
                                    "300,パーティに誘いました。\n"
                                    "301,パーティに誘えませんでした。\n"
                                    "302,パーティに入れませんでした。\n"
                                    "303,パーティの誘いは断られました。\n"
                                    "304,パーティを抜けました。\n"
                                    "305,パーティを抜けられませんでした。\n"
                                    "306,パーティから外せませんでした。\n"
                                    "307,パーティを解散しました。\n"
                                    "308,パーティを解散できませんでした。\n"
                                    "309,パーティは解散しました。\n"
                                    "310,がパーティに入りました。\n"
                                    "400,装備できませんでした。\n"
                                    "500,スキルを使えませんでした。\n"
                                    "504,いまは再生を使えません。\n"
                                    "505,いまは狙撃を使えません。\n"
                                    "506,スキルの届かない所です。\n"
                                    "600,トレードに誘えませんでした。\n"
                                    "601,品物を見せられませんでした。\n"
                                    "602,品物を決められませんでした。\n"
                                    "603,トレードできませんでした。\n"
                                    "605,バッグに空きがありません。\n"
                                    "606,それ以上お金を持てません。\n"
                                    "607,トレードは取りやめになりました。\n"
                                    "608,時間切れでトレードは終わりました。\n"
                                    "609,いまはトレードできない人です。\n"
                                    "610,トレードを止められている人です。\n"
                                    "620,注文の品は色が変わりました。\n"
                                    "621,装備中のものは渡せません。\n"
                                    "622,ロック中のものは渡せません。\n"
                                    "623,渡せないものがあります。\n"
                                    "624,トレードの条件に合いません。\n"
                                    "625,品物が条件に合いません。\n"
                                    "626,預かる品物がありません。\n"
                                    "627,預かった品物を仕上げられませんでした。\n"
                                    "628,注文された品物がありません。\n"
                                    "629,注文にこたえられませんでした。\n"
                                    "630,品物のスロットが合いません。\n"
                                    "631,クリスタを取り出しました。\n"
                                    "632,もうその色です。\n"
                                    "633,相手が近くにいません。\n"
                                    "634,トレードの内容を決めました。\n"
                                    "635,トレードは取りやめになりました。\n"
                                    "700,クエストをやめられませんでした。\n"
                                    "800,時間切れでイベントは終わりました。\n"
                                    "900,ギルドはもう満員です。\n"
                                    "901,ギルドを解散しました。\n"
                                    "902,ギルドを抜けました。\n"
                                    "903,すでにギルドに入っている人です。\n"
                                    "904,ギルドの誘いは断られました。\n"
                                    "905,ギルドマスターになりました。\n"
                                    "906,ギルドマスターになれませんでした。\n"
                                    "907,がギルドに入りました。\n"
                                    "908,ギルド「%1s」は「%2s」になりました。\n"
                                    "1000,いまは答えられません。\n"
                                    "1001,あとでもう一度申請してください。\n")},
            {"bin/SealFood.dat", bytes("\n")}}}};
}
const auto messages = archives<messageTables>();

Archives premiumItems(const Keys&) {
  return {{"billing.zip",
           {{"PremiumItem.sql",
             bytes("CREATE TABLE PremiumItem (ItemID INTEGER, Name TEXT, Price INTEGER);\n"
                   "INSERT INTO PremiumItem VALUES (210573, '改名チケット', 100);\n")}}}};
}
const auto premium = archives<premiumItems>();

Archives settingFiles(const Keys& keys) {
  return {
      {"common.zip",
       {{"common/common_settings.bin",
         scrambled(settingsOf(SettingsFile::Common), keys.scramble)}}},
      {"setting.zip", {{"setting.txt", bytes(settingsOf(SettingsFile::Client))}}},
  };
}
const auto settings = archives<settingFiles>();
const auto hair = settingLines(SettingsFile::Client, "hairModelCount=4");
const auto switches = settingLines(SettingsFile::Game,
                                   "isUsePortalAreaSql=1\n"
                                   "isUseCharacterSort=1\n"
                                   "isCharactarName_NotBOM=1\n"
                                   "twitterPageURL={site}/official\n"
                                   "facebookPageURL={site}/official\n"
                                   "BlogUrl={site}/official");

}  // namespace
}  // namespace morva::sample
