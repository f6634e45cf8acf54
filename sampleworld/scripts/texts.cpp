/*
 * Holds the talks, shops and figures of each area as script text, and has them assembled.
 * scriptsOf joins a group's own text with the shared craftsmen, the guide's way back and the part
 * from quests.cpp, and keeps the result in both languages; maps puts these results and the item
 * bonuses into archives. As the joining comes before the assembling, the parts can use each
 * other's labels. bonusOf reads the text of the bonuses itself, so their numbers stand in one
 * place.
 */
#include "sampleworld/scripts/texts.h"

#include <map>
#include <sstream>

#include "sampleworld/contents/contents.h"
#include "sampleworld/scripts/assembler.h"
#include "sampleworld/scripts/quests.h"

namespace morva::sample {
namespace {

/// Who sells tools here.
const auto toolSeller = newTexts(
    "product_no_setitem|{0}の道具がありません。草原の船頭から買えます。|You have no tools for this "
    "craft: {0}. The ferryman in the meadow sells them.|ไม่มีเครื่องมือสำหรับ {0} "
    "ซื้อได้จากคนแจวเรือที่ทุ่งหญ้า");

// Entry 0 tells the fields apart by $4001: 265 gets a guide alone, 260 gets everybody, and others
// end at `done`. `arrival`, `first`, `advice`, `people` and `maze` are labels of the parts joined
// on behind. The gift sets $8121 only after `additem` gave 0, so a full bag doesn't use it up; the
// ferryman's herbs do the same with $8122. At the goal, milliseconds become seconds, which choose
// the medal: 3000 gives 3 and medal 0, 5000 gives 5 and medal 1, 7000 gives 7 and medal 2.
constexpr std::string_view kMeadowScripts = R"(
shop "港の店~Harbour shop" 9001 5  9002 12  3101 0  4001 0  1 0  9187 0  9188 0  9189 0  9190 0  9191 0  9192 0  13 0  # price 0: the master's

field 200
field 260                            # the meadow
npc  talk   52 130 5 5  "#案内人" 74
npc  ferry  45 132 5 5  "#船頭" 74
npc  herald 66 130 5 5  "#伝令" 74
npc  smith  38 130 5 5  "#鍛冶屋" 67
npc  inn    59 130 5 5  "#宿屋の主人" 74
npc  jeweller 31 130 5 5  "#宝石職人" 68
area shells 44 122 2 2
area start  60 119 4 4
area goal   60  99 4 4
field 265                            # a place to rest, for who can't be elsewhere
npc  back   14  26 5 5  "#案内人" 30

entry 0                              # with each field
    check $4001 == 265  - here
    setobject 160 280 1 0 0 1
here:
    check $4001 != 260  done -
    setobject 540 1320 1 4 0 1       # the guide: x z set model yaw digits
    setobject 470 1340 2 5 0 1       # the ferryman
    setobject 680 1320 5 6 0 1       # the herald
    setobject 400 1320 6 7 0 1       # the smith
    setobject 610 1320 8 8 0 1       # the innkeeper
    setobject 330 1320 7 9 0 1       # the jeweller
    shop_mark_max 1
    shop_mark 0 47 134 1
    setobject 620 1210 3 -17383 0 1  # where the race begins, and where it ends
    setobject 620 1010 4 -17384 0 1
    set $2030 = 0                    # 1 since a race has begun here; the server needn't know
    getmissionclearnum
    check $VAL0 < 7  unlit -
    setobject 1120 140 15 -17420 0 1  # the lighthouse's light
    objectsety 15 15200 1 0
unlit:
    checkquestnum 0 3
    check $VAL0 == 0  people -
    nextscript 260 0 &arrival        # somebody new comes ashore
    goto people
done:
    end

entry talk
    checkquestnum 0 4
    check $VAL0 == 0  welcome -
    server_send                      # who comes from the last defeat may know more than the flag
    getquestflag 0 4 0
    check $VAL0 == 1  first -
welcome:
    mes  "草原へようこそ！~Welcome to the meadow!"
    next
    mes  "何かご用ですか？~What can I do for you?"
    menu "贈り物をください。~A gift, please." gift  "森へ行きたい。~Take me to the wood." boat  "村へ行きたい。~Take me to the village." village  "何をすればいいですか？~What should I do next?" advice  "何でもない。~Nothing." bye
gift:
    check $8121 == 1  before -
    additem 1 3                      # VAL0: 0 when it fits
    check $VAL0 == 0  given full
before:
    mes  "もうありません。やくそうは、船頭の店で買えますよ。~I have no more. The ferryman sells herbs."
    close
    end
given:
    set $8121 = 1
    mes  "道中に、やくそうを三つどうぞ。~Three herbs for the road."
    close
bye:
    end
full:
    mes  "バッグがいっぱいですよ。~Your bag is full."
    close
    end
boat:
    setwarpdirect 180 0              # how player and camera look there
    warp 300 50 140
    end
village:
    setwarpdirect 0 180
    warp 400 80 25
    end

entry ferry
    check_server_event 36  festive - # the harbour's feast
    mes  "船の支度はできてるよ。~The ark is ready."
    goto greeted
festive:
    mes  "船の支度はできてるよ。今日は船出びよりだ！~The ark is ready, and it's a fine day to sail!"
greeted:
    menu "船に乗る。~Let's sail." sail  "迷宮へ行く。~To the maze." maze  "やくそうをください。~Herbs, please." herbs  "何を売ってるの？~What do you sell?" wares  "ギルドを作る。~I want to start a guild." guild  "星うらない。~Read my stars." stars  "何でもない。~Nothing." bye
sail:
    isyoku_warp_menu 0
    setwarpdirect 180 0
    isyoku_warp 0 2000               # as chosen: VAL0
    end
herbs:
    check $8122 == 1  picked -
    selectct 10
    check $VAL0 == 0  bye -
    additem 1 $VAL0
    check $VAL0 == 0  fresh full
picked:
    mes  "つんだ分はもう終わりだ。店のを買っておくれ。~All gone! Buy some of my wares instead."
    close
    end
fresh:
    set $8122 = 1
    mes  "今朝つんだばかりさ！~Picked this morning!"
    close
    end
wares:
    open_shop 0
    end
guild:
    guildcreate 0 0 0
    check $VAL0 == 0  - unnamed
    mes  "いい風が吹きますように！~May the wind be with your guild!"
    close
    end
unnamed:
    mes  "ギルドはできなかったよ。同じ名前があるのかもな。~No guild, then. Perhaps that name is taken."
    close
    end
stars:
    fortune 0 0
    end

entry herald
raid:
    show_dailyraid_info 0
    check $VAL0 == 4  raid -         # there are new results
    check $VAL0 == 1  raid_groups -
    check $VAL0 == 2  raid_guilds -
    check $VAL0 == 3  - told
    mes  "レイドで戦えば、賞品が当たるかもしれません。~Whoever fights in a raid may win its prize."
    close
told:
    end
raid_groups:
    mes  "グループの受付は終わりました。~Groups can no longer sign up."
    close
    end
raid_guilds:
    mes  "ギルドの受付は終わりました。~Guilds can no longer sign up."
    close
    end

entry start
    check $2030 == 1  off -
    set $2030 = 1
    set $8123 = 1                    # until it ends, also over a lost link
    set_mes_boss "#AC,#C8,潮が満ちてくる！@@#C0,金の輪まで走れ。~#AC,#C8,The tide is rising!@@#C0,Run to the golden ring." 0 50
    set_env_effect 1 1 255 20        # petals
    script_timer 0                   # shows it
    script_timer 3                   # from 0
    script_timer 1
off:
    end

entry goal
    check $8123 == 0  off -
    set $2030 = 0
    set $8123 = 0
    script_timer 2
    script_timer 5                   # VAL0: milliseconds; 0 for who has been elsewhere
    script_timer 4
    check $VAL0 == 0  off -
    delete_env_effect -1
    set $2031 = $VAL0
    set $2031 / 1000
    set $STR1 = "ぬれずにすんだ！~Dry feet!"
    set $STR2 = $2031
    set $STR2 + "秒~ seconds"
    set $2032 = 0                    # a medal
    check $2031 <= 3  show -
    set $2032 = 1
    check $2031 <= 6  show -
    set $2032 = 2
show:
    result_ui 3001 3002 3003 2032
    end

entry shells
    random $VAL1 6                   # the server decides
    set $VAL1 + 1
    mes_cat "足もとに貝がらが%2001%枚ある。~Shells at your feet: %2001%."
    close
    playerposition 47 125 0 0        # else they would be found again and again
    end
)";

/// Who works both in the meadow and in the village.
constexpr std::string_view kCraftsmen = R"(
maze:                                # both ferrymen lead there
    check $2 < 6  young -
    mes  "6階はレベル12になってからにしな。~Stay off floor 6 until you are at level 12!"
    next
    isyoku_warp_menu 2
    isyoku_warp 2 2000
    end
young:
    mes  "迷宮はレベル6からだ。もう少し強くなってからおいで。~The maze is for level 6 and up. Come back when you are stronger!"
    close
    end
entry smith
    open_strengthen_list "古い鍛冶場~The old forge" 1
    end

entry jeweller
    open_relic_crysta_list 0
    end

entry inn
    mes  "いらっしゃい！ 荷物も預かるし、品物もありますよ。~Welcome to the inn! Store your things, or look at the goods."
    menu "倉庫を見たい。~My storage." things  "ギルドの品を見たい。~The guild shop." points  "市場を見たい。~The market." market  "何でもない。~Nothing." enough
things:
    open_shop 100
    end
market:
    open_shop 120
    end
points:
    open_shop 140
enough:
    end
)";

// Entry 0 has two uses: the first run starts the background and goes to `people`, and the one with
// $4000 at 5 turns set 20, the woodcutter, whom kStory in quests.cpp sets up. `wait` counts $2040
// up to its argument, so `callfunc wait 60` makes 60 rounds, or six seconds. `getarg` fetches the
// argument into VAL0 in every round, so the limit needn't survive there. Other entries should
// leave $2040 alone, as this may be counting behind them; the firs use $2041.
constexpr std::string_view kWoodScripts = R"(
field 300
npc  back   51 135 5 5  "#案内人" 105

entry 0
    check $4000 == 5  behind -       # this entry also goes on behind all others
    backscript 1
    setobject 530 1370 1 0 0 1
    goto people
behind:                              # the woodcutter looks up now and then
    callfunc wait 60
    objectrot 20 50
    callfunc wait 20
    objectrot 20 0
    end
wait:                                # so many tenths of a second
    set $2040 = 0
waits:
    autonext 1
    set $2040 + 1
    getarg 0
    check $2040 < $VAL0  waits -
    return1 0
village:
    setwarpdirect 0 180
    warp 400 80 25
    end
)";

// `open_shop` counts the `shop` lines from 0: the tailor opens 0 and the pedlar 1, so a new shop
// belongs behind them. Two panels share the entry `back`, one at the harbour and one at the upper
// end. `wood` is reached from the menu that wayBackFrom writes, and the `goto people` before it
// keeps entry 0 from running on into the warp. The lighthouse's light is set 15 here and in the
// lamplighter's talk, so it is the same one whether just lit or seen on a later visit.
constexpr std::string_view kVillageScripts = R"(
shop "仕立屋~Tailor" 1001 0  1002 0  1003 0  3102 0  3103 0  8301 0  8302 0  8303 0
shop "行商人~Pedlar" 70001 300  70002 300  70003 300  9401 20  8311 0  8312 0  8313 0

field 400
npc  back   77  26 5 5  "#案内人" 28
npc  back   51 135 5 5  "#案内人" 78
npc  sail   84  23 5 5  "#船頭" 25
npc  inn    47  40 5 5  "#宿屋の主人" 40
npc  smith  46  56 5 5  "#鍛冶屋" 40
npc  tailor 60  54 5 5  "#仕立屋" 40
npc  pedlar 61  44 5 5  "#行商人" 40

entry 0
    setobject 790 280 1 0 0 1        # the guide, at the harbour and at the upper end
    setobject 530 1370 2 0 0 1
    setobject 860 250 3 1 0 1        # the ferryman
    setobject 490 420 4 4 0 1        # the innkeeper
    setobject 480 580 5 3 0 1        # the smith
    setobject 620 560 6 5 0 1        # the tailor
    setobject 630 460 7 2 0 1        # the pedlar
    shop_mark_max 4
    shop_mark 0 62 56 1
    shop_mark 1 63 46 1
    shop_mark 2 49 42 1
    shop_mark 3 48 58 2
    getmissionclearnum
    check $VAL0 < 7  people -
    setobject 1120 140 15 -17420 0 1  # the lighthouse's light
    objectsety 15 15200 1 0
    goto people

wood:
    setwarpdirect 180 0
    warp 300 50 140
    end

entry sail
    mes  "どこへ行こうか？~Where shall we go?"
    menu "船に乗る。~Let's sail." ark  "迷宮へ行く。~To the maze." maze  "またにする。~Not now." ashore
ark:
    isyoku_warp_menu 0
    setwarpdirect 180 0
    isyoku_warp 0 2000
    end
ashore:
    end

entry tailor
    mes  "似合うものがきっとありますよ。~Something here is sure to suit you."
    next
    open_shop 0
    end

entry pedlar
    mes  "卵に、マスコットに、神々へのささげ物。よそでは見ない品ばかり！~Eggs, mascots, an offering for the gods: you won't find these elsewhere!"
    next
    open_shop 1
    end
)";

/// The stairs of each floor lead on.
constexpr std::string_view kMazeScripts = R"(
field 500
npc  back    3   5 5 5  "#案内人" 45
area stairs  6  87 3 3
field 505
npc  back   88   5 5 5  "#案内人" 45
area stairs  6  87 3 3

entry 0
    check $4001 == 505  deep -
    setobject 55 75 1 0 0 1
    checkquestnum 0 7
    check $VAL0 == 0  people -
    checkitem 32 1  people -
    setobject 880 880 2 -17421 0 1   # the spark
    goto people
deep:
    setobject 905 75 1 0 0 1
    goto people

entry stairs
    check $4001 == 505  up -
    mes  "階段が、ずっと下の6階へ続いている。~Stairs lead all the way down to floor 6."
    next
    menu "おりる。~Down." down  "草原へもどる。~Back to the meadow." home  "まだここにいる。~Stay here." here
down:
    warp 505 88 7
    end
up:
    mes  "風のにおいがする。上に出られそうだ。~You smell the wind: here is a way up."
    next
    menu "草原へ出る。~Up to the meadow." home  "まだここにいる。~Stay here." here
home:
    setwarpdirect 180 0
    warp 260 50 140
    end
here:
    playerposition 11 88 0 0         # else they would ask again and again
    end
)";

/// From every place somebody leads to where one began; between wood and village, directly.
constexpr std::string_view kWayBack = R"(
entry back
    mes  "{}"
    menu {} go  "何をすればいいですか？~What should I do next?" advice  "まだいいです。~I'll stay here." stay
go:
    setwarpdirect 180 0
    warp 260 50 140
stay:
    end
)";
// Fills the two gaps in kWayBack: the question, and the choices that come before the word `go`.
// The last text given must therefore have no label, because the template puts `go` behind it.
std::string wayBackFrom(int32 group) {
  // Only wood and village have a second way to offer. Everywhere else, also in the meadow's
  // resting place, the one choice leads to field 260.
  if (group != 300 && group != 400)
    return fmt::format(kWayBack, "草原まで送りましょうか？~Shall I take you back to the meadow?",
                       R"("お願いします。~Yes, please.")");
  // These labels have to exist in the group's own text: `village` is in kWoodScripts and `wood` in
  // kVillageScripts.
  const auto* onward = group == 300 ? R"("村へ行きたい。~To the village." village)"
                                    : R"("森へ行きたい。~To the wood." wood)";
  // In the wood the menu thus becomes "To the village." with `village`, "Back to the meadow." with
  // `go`, and then the template's own `advice` and `stay`.
  return fmt::format(kWayBack, "どこまで送りましょうか？~Where shall I take you?",
                     fmt::format(R"({}  "草原へもどりたい。~Back to the meadow.")", onward));
}

/// Who comes there is moved to the entrance.
constexpr std::string_view kGuildHomeScripts = R"(
field 710000
npc  game  29 27 5 5  "#遊び仲間" 94
npc  music 37 27 5 5  "#楽師" 94
npc  shop  24 27 5 5  "#売り子" 94
npc  back   34 41 5 5  "#案内人" 94

entry 0
    setobject 360 430 1 0 0 1
    setobject 310 290 2 1 0 1        # knows a guessing game
    setobject 390 290 3 2 0 1        # plays what the guild wants to hear
    setobject 260 290 4 3 0 1        # takes the guild's points
    playerposition 34 40 0 0
    goto people
entry game
ask:
    mes  "石あてゲームをしませんか？~How about the guessing game?"
    menu "遊ぶ。~Let's play." play  "どんなゲームですか？~How does it go?" rules  "またにする。~Not now." later
rules:
    mes  "みんな石を二つ持っていて、好きな数だけ上げます。~Everyone has two stones, and raises as many as they like."
    next
    mes  "親は、全部でいくつ上がるかを当てます。親は順番に替わります。~You take turns at guessing how many go up in all."
    next
    mes  "当てたら、石を一つ手放します。早くなくした人の勝ち！~Be right, and you drop a stone. The first to have none wins!"
    next
    goto ask
play:
    guildhome_minigame 1
later:
    end
entry music
    guild_jukebox
    end
entry shop
    open_shop 140
    end
)";

// Read in two ways: assembled for the game, and word by word in bonusOf, which doesn't know what a
// comment is. So `item` and `star` must not stand as words of their own in a comment here, and the
// variable, the sign and the number need blanks between them: bonusOf would miss `$317=5`.
constexpr std::string_view kBonuses = R"(
item 3102                            # the wizard's hat: magic grows by 5 %
    set $317 = 5
    end
item 8101                            # the spark crysta
    set $310 + 8
    end
star 1 "知恵~Wit"
    set $303 = 1
    end
)";

Archives maps(const Keys&) {
  // Group 0 stands for no place at all: its text has only `item` and `star` blocks, and the two
  // files taken from it below go into bin.zip.
  const auto bonuses = assemble(0, spoken(kBonuses));
  // The numbers have to be among kGroups in scriptsOf, which throws for others. The scripts are in
  // the language that languageSpoken gives at the time of this call.
  return {{"mapinfo/map200.zip", scriptsOf(200)},
          {"mapinfo/map300.zip", scriptsOf(300)},
          {"mapinfo/map400.zip", scriptsOf(400)},
          {"mapinfo/map500.zip", scriptsOf(500)},
          {"mapinfo/map710000.zip", scriptsOf(710000)},
          {"bin.zip",
           {{"bin/AllItemDB.bin", bonuses.at("AllItemDB.bin")},
            {"bin/StarOptionDB.bin", bonuses.at("StarOptionDB.bin")}}}};
}
const auto archived = archives<maps>();

const auto switches = settingLines(SettingsFile::Game,
                                   "isUseDeathStopScript=1\n"
                                   "isUseEffectMotionRewind=1");

/// Scripts find their figures among the monsters.
const auto figures = masterRows("Monster", R"(AreaID|MonsterID|Name|Model
260|9|案内人~Guide|900
260|10|船頭~Ferryman|901
260|11|伝令~Herald|902
260|12|鍛冶屋~Blacksmith|903
260|13|宿屋の主人~Innkeeper|904
260|14|宝石職人~Jeweller|905
265|9|案内人~Guide|900
300|9|案内人~Guide|900
400|9|案内人~Guide|900
400|10|船頭~Ferryman|901
400|11|行商人~Pedlar|902
400|12|鍛冶屋~Blacksmith|903
400|13|宿屋の主人~Innkeeper|904
400|14|仕立屋~Tailor|905
500|9|案内人~Guide|900
505|9|案内人~Guide|900
710000|9|案内人~Guide|900
710000|10|遊び仲間~Game partner|902
710000|11|楽師~Musician|905
710000|12|売り子~Shopkeeper|903)");

}  // namespace

// Adds up what kBonuses gives an item for one parameter. bonusOf(3102, 17) looks for `$317` below
// item 3102 and returns 5; bonusOf(8101, 10) finds `$310` and returns 8. An item or a parameter
// that isn't there gives 0.
int32 bonusOf(int32 item, int32 value) {
  constexpr int32 kFirst = 300;  // among a character's parameters
  std::istringstream words{std::string(kBonuses)};
  // `number` is the item whose lines are being read. A star sets it to 0, so that its lines aren't
  // added to the item above; they are found under item 0 instead, where value 3 gives 1.
  int32 sum = 0, number = 0;
  // Splits at blanks and line breaks alike, so it sees no lines, only the order of the words. It
  // stops at the end of the text, or early if a number can't be read.
  for (std::string word; words >> word;)
    if (word == "item")
      words >> number;
    else if (word == "star")
      number = 0;
    else if (word == fmt::format("${}", kFirst + value) && number == item) {
      int32 more = 0;
      // The first word read here is the sign, which is passed over: `=` and `+` both add. Two
      // lines for the same parameter of an item would therefore be summed, even where the second
      // says `=` and the script itself would replace the first.
      words >> word >> more;
      sum += more;
    }
  return sum;
}

// The first call assembles every group in both languages, and later ones only look up. The results
// are static, so the reference stays good until the program ends, and C++ makes other threads wait
// while the first one builds them.
const Entries& scriptsOf(int32 group) {
  static const auto make = [](Language language) {
    std::map<int32, Entries> made;
    // The number, the group's own text, and what it shares with others. An entry of kCraftsmen is
    // of use only where the own text has a panel of that name: meadow and village both have
    // `smith` and `inn`, but only the meadow has `jeweller`.
    const std::tuple<int32, std::string_view, std::string_view> kGroups[] = {
        {200, kMeadowScripts, kCraftsmen},
        {300, kWoodScripts, ""},
        {400, kVillageScripts, kCraftsmen},
        {500, kMazeScripts, ""},
        {710000, kGuildHomeScripts, ""}};
    // All four parts are joined and then assembled as one, so they have their labels in common:
    // `back` comes from wayBackFrom, `people`, `mark` and `advice` from questScripts. An own text
    // that doesn't close with `end` or a jump would run on into the next part. The scripts are
    // arguments here and not the pattern, so braces in them would be left as they are.
    for (auto [number, text, more] : kGroups)
      made[number] = assemble(number, spoken(fmt::format("{}{}{}{}", text, more,
                                                         wayBackFrom(number), questScripts(number)),
                                             language));
    return made;
  };
  // The order has to follow the values of Language, because the language is the index below:
  // Japanese at 0, English at 1. A further language needs its own element here.
  static const std::map<int32, Entries> groups[] = {make(Language::Japanese),
                                                    make(Language::English)};
  // For a group that isn't in kGroups, `at` throws std::out_of_range. A chapter or a client in
  // quests.cpp isn't enough for a new place; it needs its line in kGroups too.
  return groups[int(languageSpoken())].at(group);
}

}  // namespace morva::sample
