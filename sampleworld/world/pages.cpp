/*
 * Fills the web server with small pages in Japanese, English and Thai. The language is an index:
 * entry i of kSites is the folder, entry i of kPages its built-in texts, and entry i of a
 * feature's array the page that goes there. Features first hand in theirs with page(), then
 * offerPages puts everything on the server, so whatever is handed in later isn't offered.
 */
#include "sampleworld/world/pages.h"

namespace morva::sample {
namespace {

// Keyed by the path within a site. It is made on first use, so features can add pages while
// globals are being set up, in whatever order their files come.
std::map<std::string, std::array<Page, 3>>& featurePages() {
  static std::map<std::string, std::array<Page, 3>> pages;
  return pages;
}

/// One for each site.
struct Pages {
  Page news, terms, official, help, shop, coins, contact;
};
constexpr Pages kPages[] = {
    {.news = {"お知らせ", "草原へようこそ。ころころ茸に気をつけて。"},
     .terms = {"利用規約",
               "1. 仲よく遊びましょう。<p>2. 困っている人がいたら、声をかけましょう。<p>"
               "3. 夜はよく眠りましょう。"},
     .official = {"Morva", "旅の仲間たちの、公式のページです。"},
     .help = {"よくある質問", "困ったときは、草原の案内人に聞いてください。"},
     .shop = {"ショップ", "改名チケット  100コイン"},
     .coins = {"コイン", "コインは、まだ売っていません。"},
     .contact = {"アカウント",
                 "この小さな世界のアカウントは、あなたのパソコンの中だけにあります。"
                 "<p>消すには、ゲームを終えて、フォルダー「morva-world」を削除してください。"}},
    {.news = {"News", "Welcome to the meadow. Beware of the rolling mushrooms."},
     .terms = {"Terms of use",
               "1. Play nicely.<p>2. Ask whoever looks lost whether you can help.<p>"
               "3. Sleep well at night."},
     .official = {"Morva", "The official page of all fellow travellers."},
     .help = {"Help", "The guide in the meadow knows an answer to everything."},
     .shop = {"Shop", "Renaming ticket  100 coins"},
     .coins = {"Coins", "There are no coins to be had yet."},
     .contact = {"Your account",
                 "Your account in this small world is kept on your own computer only."
                 "<p>To delete it, leave the game and delete the folder morva-world."}},
    {.news = {"ข่าวสาร", "ยินดีต้อนรับสู่ทุ่งหญ้า ระวังเห็ดกลิ้งด้วย"},
     .terms = {"ข้อกำหนดการใช้งาน",
               "1. เล่นด้วยกันอย่างเป็นมิตร<p>2. ถ้าเห็นใครลำบาก ลองเข้าไปช่วย<p>"
               "3. กลางคืนนอนหลับให้เพียงพอ"},
     .official = {"Morva", "หน้าทางการของเพื่อนร่วมทาง"},
     .help = {"คำถามที่พบบ่อย", "หากมีปัญหา ถามมัคคุเทศก์ในทุ่งหญ้าได้"},
     .shop = {"ร้านค้า", "ตั๋วเปลี่ยนชื่อ  100 เหรียญ"},
     .coins = {"เหรียญ", "ยังไม่มีเหรียญขาย"},
     .contact = {"บัญชีของคุณ",
                 "บัญชีของโลกเล็กๆ นี้อยู่ในคอมพิวเตอร์ของคุณเท่านั้น"
                 "<p>หากต้องการลบ ให้ออกจากเกมแล้วลบโฟลเดอร์ morva-world"}},
};
// offerPages walks both arrays with one index, so a site without texts must not build.
static_assert(std::size(kPages) == std::size(kSites));

// The text goes in as it stands, so the paragraph tags within it work.
WebAnswer show(const Page& page) {
  return {.body = fmt::format("<!DOCTYPE html><meta charset=utf-8><title>{0}</title>"
                              "<h1>{0}</h1><p>{1}",
                              page.title, page.text),
          .headers = {{"Content-Type", "text/html"}}};
}

void offer(WebServer& web, const std::string& site, const Pages& pages) {
  const std::pair<const char*, const Page&> all[] = {
      {"/information_app", pages.news},  {"/information", pages.news},
      {"/riyoukiyaku_app", pages.terms}, {"/riyoukiyaku", pages.terms},
      {"/official", pages.official},     {"/faq_portal", pages.help},
  };
  for (auto& [path, page] : all) web.on(site + path, show(page));
  // The handler keeps a reference to pages and reads it at each request, so pages must outlive the
  // server; kPages does, being static.
  web.on(site + "/shop.php", [&pages](const WebRequest& request) {
    // The two fields are joined, so either may carry the word if the other is empty: addPoint
    // opens the coins, login the account page, and everything else, also both words together, the
    // shop.
    const auto where = request.field("act") + request.field("l");
    return show(where == "addPoint" ? pages.coins : where == "login" ? pages.contact : pages.shop);
  });
}

}  // namespace

bool page(const char* path, std::array<Page, 3> languages) {
  if (!featurePages().emplace(path, languages).second)
    throw std::logic_error("two features of the sample world have a page " + std::string(path));
  return true;
}

void offerPages(WebServer& web) {
  for (size_t i = 0; i < std::size(kSites); ++i) {
    offer(web, kSites[i], kPages[i]);
    // With the path /x the second site's page is at /en/x and comes from languages[1].
    for (auto& [path, languages] : featurePages()) web.on(kSites[i] + path, show(languages[i]));
  }
  web.on("/migration_explanation/jp/android/",
         show({"機種変更", "Android同士では、端末の「データの移行」をお使いください。"}));
  web.on("/m/promotion/jp/", show({"おすすめゲーム", "いまのところ、このゲームだけです。"}));
}

}  // namespace morva::sample
