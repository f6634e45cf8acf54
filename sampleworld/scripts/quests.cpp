/*
 * Writes the scripts of the errands and of the story as text, for one group of fields at a time.
 * questScripts picks the group's chapter, adds the talk and the map marks that talkOf and markOf
 * make out of kClients, and joins everything with the advice and the common endings. The parts
 * become one text and jump to each other's labels, also to some in texts.cpp, so a label has to be
 * unique within its group and a part has to close with `end` or a jump. What a player has reached
 * is kept in quests, their flags and the variables from kDone on.
 */
#include "sampleworld/scripts/quests.h"

#include <fmt/format.h>

#include <vector>

#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

// An id of 0 means nothing, which is what {} gives. For what is wanted, the id alone decides, so a
// count without an id has no effect.
struct Thing {
  int32 id = 0, count = 0;
};

/// Something to be done, and what for. What isn't brought is a matter of defeats, which the server
/// counts.
struct Errand {
  // Stands in the quest commands and, added to kDone, names the variable: errand 5 is done when
  // $8105 is 1. Numbers must differ among all clients and stay below 20, because 8120 is
  // kGuardBeaten and the meadow's scripts use 8121 to 8123.
  int32 number;
  // With an id, these are taken from the bag when the gift is handed over. Without one, flag 0 of
  // the quest decides.
  Thing wanted;
  // Said in this order: with the offer, once it is accepted, while something is still missing, and
  // along with the gift. Each is put between the quotes of a `mes_cat`, in Japanese, then ~ and
  // English.
  const char *wish, *way, *reminder, *thanks;
  int32 experience, coins;
  // Has to be a real item, unlike what is wanted: talkOf writes `checkadditem` and `additem` for
  // it without looking at the id.
  Thing gift;
};

/// Somebody who has errands, one after another.
struct Client {
  int32 group;
  // The entry also begins every label made for this client, so it must differ from the other
  // entries of the group.
  const char *entry, *name;
  // The middle of a panel of 5 by 5, which therefore begins 2 lower each way; figures need tenths.
  // The farmer at 55, 111 gets a panel from 53, 109 and a figure at 550, 1110.
  int32 x, z, ring;        // where they stand, and how high the ring around them hangs, in tenths
  // The village shows how figures are counted: in the Monster rows of texts.cpp its guide,
  // ferryman and pedlar come first, and its `setobject` lines call them 0, 1 and 2. A row put in
  // before them would shift the numbers.
  int32 figure, yaw;       // which of the area's figures they are
  const char* afterwards;  // when nothing is left to do
  // The next one is offered only when the one before is done. Labels use the place in this list,
  // quest commands the errand's number.
  std::vector<Errand> errands;
};

// The farmer has the errands 3, 5 and 6 and the healer has 4, so their variables are 8103, 8105,
// 8106 and 8104. Within a group the order of the clients gives them their map places and figure
// sets; one put in front moves the others on.
const Client kClients[] = {
    {200,
     "farmer",
     "農夫",
     55,
     111,
     50,
     10,
     0,
     "おかげで畑はぶじだよ。~The fields are safe, thanks to you.",
     {{3,
       {},
       "ころころ茸がふえて、畑がつぶされそうだ。~Rolling mushrooms everywhere! They will "
       "flatten my fields.",
       "このあたりに群れている。3ひきたのむ！~There are herds of them around here./Please "
       "beat three!",
       "まだ茸がのこっているよ。~There are still too many mushrooms.",
       "助かった！ 少ないけど、お礼だ。~What a relief! Take this for your trouble.",
       6,
       100,
       {9001, 3}},
      {5,
       {},
       "東の石ころ、あれは石じゃない。たたくと爆発するんだ。~Those stones in the east are no "
       "stones. Hit them, and they blow up!",
       "道を東へ。弱ったらすぐはなれるんだよ。3つたのむ。~Follow the path east. Please beat "
       "three,/but run once the ground around one glows red!",
       "石ころもどきは道の東のはしだ。弱ったらはなれるんだよ。~They lie where the path ends in the "
       "east./Run once the ground around one glows red!",
       "生きて帰ってきたか！ 狩人の服だ、着ておくれ。~You're alive! Take these hunter's clothes: "
       "they soften blows.",
       50,
       300,
       {1002, 1}},
      {6,
       {},
       "遺跡の巨岩が歩くのを見たんだ。ほんとうだよ。~I saw the colossus in the ruins walk. "
       "I swear!",
       "レベル10になったら、仲間と行くんだ。/一人なら、ポーションをたくさんと、がまんだよ。~Go at "
       "level 10, with friends./Alone it takes many potions, and patience.",
       "東の遺跡だよ。地面の赤い輪からはなれるんだ。~It is in the ruins, in the east./"
       "Get out of the red circles on the ground!",
       "たおしただって？ 歌になるぞ！~You beat it? They will sing of you!",
       2'500,
       5'000,
       {8210, 1}}}},
    {400,
     "healer",
     "薬師",
     62,
     40,
     40,
     6,
     0,
     "よく眠れていますか？~Are you sleeping well?",
     {{4,
       {1, 9},
       "やくそうを切らしてしまって。9つ集めてもらえますか？~I'm out of herbs. Could you bring me "
       "nine?",
       "草原の案内人や船頭が持っています。/苔から作ることもできますよ。~The guide and the ferryman "
       "in the meadow have some./Or make them from moss!",
       "やくそうを9つ、お願いします。~Nine herbs, please.",
       "ありがとう！ これで薬が作れます。~Thank you! Now I can brew again.",
       25,
       150,
       {9002, 5}}}},
};

/// The story, whose missions follow each other:
///   3 comes ashore, 4 learns to fight, 5 goes to the village, 6 into the wood, 7 into the maze,
///   8 has no end
constexpr std::string_view kMeadowStory = R"(
field 260
entry arrival
    playerposition 50 140 180 0
    objectmove 1 20 52 136 0
    autonext 21
    objectrot 1 0
    mes_cat "おや、気がつきましたか？/ここは風わたる草原。私は案内人です。~Ah, you're awake! Welcome to the Windy Meadow./I'm the guide."
    next
    mes_cat "左下の輪に指をすべらせると歩けます。/まわりを見るには、景色をなぞってください。~Slide a finger on the ring at the lower left to walk,/and over the land to look around."
    next
    mes_cat "人に近づくと、名前のボタンが出ます。/押すと話せます。地図に赤や緑のしるしが/ある人は、あなたに用があります。~Walk up to people, and press the button/with their name to talk. Whoever has a red/or green mark on the map needs you."
    next
    mes_cat "戦うときは、右下の「攻撃」を押すと/近くの魔物を選びます。/もう一度押すか、魔物をタップすれば攻撃です。~To fight, press “Attack” at the lower right:/it chooses the nearest monster. Press it again,/or tap the monster, to strike."
    next
    mes_cat "さっそく、ころころ茸を2ひきたおしてみてください。/すぐそこの道ばたにいます。/終わったら私のところへ！~Try it on two rolling mushrooms,/right beside the path. Then come back to me!"
    close
    endquest 0 3
    startquest 0 4
    mes_def 1
    miniwindow 60 0 "新しいミッション：はじめの一歩~New mission: First steps"
    objectmove 1 12 54 132 0
    autonext 13
    objectrot 1 0
    goto mark

first:                               # two mushrooms less
    mes_cat "おみごと！/レベルが上がると、ポイントがもらえます。/メニューの「キャラクター」から/「ステータス」を開いて、力をのばしましょう。~Well done! Each level brings you points./Spend them in the menu, under Character and Status."
    next
    mes_cat "けがをしたら、赤いポーションを2回押して。/1回目で自分を選び、2回目で飲みます。/「小さな癒し」も同じです。~When you are hurt, press the red potion twice:/once to choose yourself, and once to drink./“Little heal” works the same way."
    next
    mes_cat "ところで、やなぎの村の灯が消えて、/船が帰れないんです。/灯守りをたずねてもらえますか？~One more thing: the lamp of Willow Village went out,/and the ships can't find their way home./Would you go and see the lamplighter?"
    close
    endquest 0 4
    getexp 6
    getrezuv 0 100
    startquest 0 5
    mes_def 1
    miniwindow 60 0 "新しいミッション：消えた灯~New mission: The lamp that went out"
    mes_cat "村まで送りましょうか？~Shall I take you to the village?"
    menu "お願いします。~Yes, please." village  "まだいいです。~Not yet." mark
)";

/// Every guide knows what comes next, wherever the player is.
constexpr std::string_view kAdvice = R"(
advice:
    getmissionclearnum
    check $VAL0 == 0  apart -
    checkquestnum 0 4
    check $VAL0 == 1  - second
    getquestflag 0 4 0
    check $VAL0 == 1  taught -
    mes_cat "草原の道ばたのころころ茸を2ひきたおして、/草原でまた話しかけてください。~Beat two rolling mushrooms beside the path/in the meadow, then talk to me there."
    close
    end
taught:
    mes_cat "おみごと！/草原でまた話しかけてください。~Well done! Now come and see me in the meadow."
    close
    end
second:
    checkquestnum 0 5
    check $VAL0 == 1  - third
    mes_cat "やなぎの村で、灯守りが待っています。~The lamplighter of Willow Village is waiting for you."
    close
    end
third:
    checkquestnum 0 6
    check $VAL0 == 1  - fourth
    checkitem 31 3  gathered -
    mes_cat "もみの森の木こりが、/樹脂のことを知っています。~Ask the woodcutter in the Fir Wood about resin."
    close
    end
gathered:
    mes_cat "樹脂がそろいましたね。/やなぎの村の灯守りにとどけましょう。~You have all the resin! Take it to/the lamplighter of Willow Village."
    close
    end
fourth:
    checkquestnum 0 7
    check $VAL0 == 1  - free
    checkitem 32 1  caught -
    check $2 < 6  weak -
    mes_cat "火種は迷宮の1階の、いちばん奥です。/草原や村からは、船頭が送ってくれます。~The spark burns at the far end of floor 1 of the maze./The ferrymen in the meadow and the village/take you there."
    close
    end
weak:
    mes_cat "火種のある迷宮は、レベル6からです。/地図に緑のしるしがある人を手伝って、/力をつけましょう。~The spark is in the maze, which is for level 6 and up./Help whoever has a green mark on the map,/and grow stronger."
    close
    end
caught:
    mes_cat "それが火種ですね！/やなぎの村の灯守りにとどけましょう。~So that is the spark! Take it to/the lamplighter of Willow Village."
    close
    end
apart:
    mes_cat "ここはパーティ専用エリアです。/物語の続きは、外の案内人に聞いてください。~This area is your party's own./Ask a guide outside how the story goes on."
    close
    end
free:
    mes_cat "草原や村の地図に、/丸い緑のしるしがある人がいたら、/手を貸してあげてください。~Whoever has a round green mark on the map,/in the meadow or the village, could use your help."
    next
    mes_cat "ギルドに入りたければ、メニューの「コミュニティ」から/「ギルド紹介」をどうぞ。/草原の船頭にたのめば、自分でも作れます。~To join a guild, see “Find a guild” in the menu,/under Community. Or start one of your own:/ask the ferryman in the meadow."
    close
    end
)";

// Each branch that ends a mission starts the next: `dark` ends 5, `oil` 6 and `light` 7. In
// `resin` and `spark` the bag decides and not a flag, so whoever has lost the things is sent for
// them again. `light` asks for room for the sword before anything else happens: with a full bag
// the spark stays with the player, who can come back. The things change hands only after the last
// `close`.
constexpr std::string_view kVillageStory = R"(
field 400
npc  lamplighter 72 29 5 5  "#灯守り" 32

entry lamplighter
    checkquestnum 0 5
    check $VAL0 == 1  dark -
    checkquestnum 0 6
    check $VAL0 == 1  resin -
    checkquestnum 0 7
    check $VAL0 == 1  spark -
    getmissionclearnum
    check $VAL0 < 7  unlit -
    cameraex 2 0 890 110 300 1120 150 140
    mes_cat "灯が見えるかい？ きれいだろう。~Do you see the light? Isn't it beautiful?"
    close
    cameraex 1
    end
unlit:                               # the guide hasn't sent them yet
    mes_cat "灯が消えて、船が帰れない。/だれかよこしてくれと、/草原の案内人にたのんであるんだが。~The lamp went out, and the ships can't find their way home./I asked the guide in the meadow to send somebody."
    close
    end
dark:
    mes_cat "灯台が暗いままでは、/船が岩に乗りあげてしまう。~If the lighthouse stays dark,/ships will run onto the rocks."
    next
    mes_cat "灯には樹脂がいる。/もみの森で3つ、集めてくれないか？~The lamp burns resin./Would you gather three lumps in the Fir Wood?"
    next
    mes_cat "村の案内人が森まで送ってくれる。/木こりが木を教えてくれる。~The village guide takes you there,/and the woodcutter knows the right trees."
    close
    endquest 0 5
    getexp 8
    startquest 0 6
    mes_def 1
    miniwindow 60 0 "新しいミッション：もみの樹脂~New mission: Fir resin"
    goto mark
resin:
    checkitem 31 3  oil -
    mes_cat "もみの森の樹脂を3つだよ。/村の案内人が森まで送ってくれる。~Three lumps of resin from the Fir Wood./The village guide takes you there."
    close
    goto mark
oil:
    mes_cat "いい香りだ！/だが、ただの火では灯らない。~It smells wonderful!/But no common fire will light it."
    next
    mes_cat "沈んだ迷宮の1階の奥に、古い火種が燃えている。/船頭が送ってくれる。~An old spark still burns in the Sunken Maze,/at the far end of floor 1./The ferryman takes you there."
    next
    mes_cat "だが、火には番人がいる。/レベル6になってから行くんだ。/この赤いポーションを持っていくといい。~But it is guarded. Wait until you are at level 6,/and take these red potions along."
    close
    delitem 31 3
    endquest 0 6
    getexp 80                        # whoever has beaten no more than two mushrooms is at level 6
    getrezuv 0 200
    additem 9001 5
    startquest 0 7
    mes_def 1
    miniwindow 60 0 "新しいミッション：迷宮の火種~New mission: The spark below"
    goto mark
spark:
    checkitem 32 1  light -
    mes_cat "火種は迷宮の1階の、いちばん奥だ。/行くのはレベル6から、赤いポーションを持って。/けがをしたら2回押して飲むんだよ。~The spark is at the far end of floor 1 of the maze./Go at level 6, with some red potions. When you are/hurt, press them twice to drink."
    close
    goto mark
light:
    checkadditem 4011 1
    check $VAL0 != 0  heavy -
    mes_cat "これだ……！ さがっていて。~That's it...! Stand back."
    next
    skip_mode 1                      # whoever skips the talk sees it burn
    cameraex 2 0 890 110 300 1120 150 140
    flash_monitor 255 20 1
    soundeffect 3 0
    setobject 1120 140 15 -17420 0 1  # the lighthouse's light
    objectsety 15 15200 1 0
    mes_cat "灯がともった！ 船がみんな帰ってくる。~It burns! All the ships will find their way home."
    next
    cameraex 1
    mes_cat "この剣は、先代の灯守りのものだ。/君が持つのがいい。~This sword belonged to the lamplighter before me./It should be yours."
    close
    delitem 32 1
    additem 4011 1
    getrezuv 0 1000
    endquest 0 7
    mes_def 3
    getexp 200
    startquest 0 8
    goto mark
)";

// Flags 1 to 3 of mission 6 say which firs have been scraped. With fewer than three lumps and all
// three flags set, no tree would give any more, so they go back to 0. While one flag is still 0,
// the tests jump to `shown` and nothing is reset, since that tree still has resin. The areas tree1
// to tree3 have to match the entries made from kTrees.
constexpr std::string_view kWoodStory = R"(
field 300
npc  woodcutter 59 122 5 5  "#木こり" 108
area tree1 56 95 7 5
area tree2 64 67 7 7
area tree3 57 41 8 5

entry woodcutter
    checkquestnum 0 6
    check $VAL0 == 1  trees -
    mes_cat "森の奥は暗いぞ。/仲間と行くんだな。~It gets dark deeper in the wood./Better take friends along."
    close
    goto mark
trees:
    checkitem 31 3  enough -
    getquestflag 0 6 1
    check $VAL0 == 0  shown -
    getquestflag 0 6 2
    check $VAL0 == 0  shown -
    getquestflag 0 6 3
    check $VAL0 == 0  shown -
    setquestflag 0 6 1 0             # whoever has given some away begins anew
    setquestflag 0 6 2 0
    setquestflag 0 6 3 0
shown:
    mes_cat "樹脂か。道ぞいの3本の古いもみだ。/地図の緑のしるしがそれだ。~Resin? Three old firs along the path have it./I marked them green on your map."
    next
    mes_cat "遠い所へは、メニューを開いて/地図をタップし、その上で指をすべらせるんだ。/指の上に出るしるしまで歩いていける。~For a long way, open the menu, tap the map,/and slide a finger over it. You will walk to the mark/that shows above your finger."
    close
    goto mark
enough:
    mes_cat "それで足りる。/灯守りによろしくな。/案内人が村まで送ってくれる。~That will do. Give the lamplighter my regards./The guide takes you to the village."
    close
    goto mark
)";

// Filled in once for each fir: {0} is its number, for the labels and the flag, {1} and {2} are
// where the player is put when the bag is full. Whether two lumps are there is asked before
// `additem` adds another, and $2041 keeps the answer: with 0 or 1 it stays 0, with 2 it becomes 1,
// and the third lump leads to `all`. The flag is set only once the lump fitted, so a full bag
// doesn't use up the tree.
constexpr std::string_view kTrees = R"(
entry tree{0}
    checkquestnum 0 6
    check $VAL0 == 0  bare{0} -
    getquestflag 0 6 {0}
    check $VAL0 == 1  bare{0} -
    set $2041 = 0
    checkitem 31 2  - scrape{0}
    set $2041 = 1                    # with this one there are three
scrape{0}:
    additem 31 1
    check $VAL0 != 0  full{0} -
    setquestflag 0 6 {0} 1
    check $2041 == 1  all{0} -
    mes_cat "古いもみから樹脂をとった。~You scrape resin off an old fir."
    close
    goto mark
all{0}:
    mes_cat "樹脂が3つそろった！/やなぎの村の灯守りにとどけよう。/入口の案内人が送ってくれる。~That makes three lumps of resin!/Take them to the lamplighter of Willow Village./The guide where you came in takes you there."
    close
    goto mark
full{0}:                             # who stayed would be told again and again
    playerposition {1} {2} 180 0
    goto heavy
bare{0}:
    end
)";

// $8120 is kGuardBeaten written out, so both have to change together. Whoever has the spark
// already goes to `lit` and is only asked about the way out. `breakobject 2` waits until `additem`
// has succeeded; set 2 is the spark that the maze's entry 0 in texts.cpp puts there, and `home` is
// a label in that text too. The area begins at z 85, so z 82 is outside it.
constexpr std::string_view kMazeStory = R"(
field 500
area spark 84 85 9 8

entry spark
    checkquestnum 0 7
    check $VAL0 == 0  out -
    check $8120 == 0  out -          # its guard hasn't been beaten
    checkitem 32 1  lit -
    additem 32 1
    check $VAL0 != 0  full -
    breakobject 2
    mes_cat "石の中で火種が燃えている。/そっとランプに移した。~A spark glows between the stones./You catch it in your lantern."
    next
lit:
    mes_cat "その光が、草原への抜け道を照らしている。/やなぎの村の灯守りにとどけよう。~Its light shows a way up to the meadow./Take it to the lamplighter of Willow Village."
    next
    menu "草原へ出る。~Up to the meadow." home  "まだここにいる。~Stay here." around
around:                              # who stayed there would be asked again and again
    playerposition 88 82 180 0
    goto mark
full:
    playerposition 88 82 180 0
    goto heavy
out:
    end
)";

/// "name3 done", say
std::string labelOf(const Client& client, size_t errand, const char* what) {
  // Takes the place in the list, not the errand's number: the farmer's errand 5 is the second, so
  // its label is "farmer1taken".
  return fmt::format("{}{}{}", client.entry, errand, what);
}

/// Goes on at `ready` when all that was wanted is there.
std::string checkOf(const Errand& errand, const std::string& ready) {
  // Only looks into the bag and takes nothing, so markOf can use the same test for the map. When
  // something is missing, the script goes on with the line behind.
  if (errand.wanted.id)
    return fmt::format("checkitem {} {} {} -\n", errand.wanted.id, errand.wanted.count, ready);
  // The 1 stands for errands, where the story's missions have 0. This overwrites VAL0, so nothing
  // can be kept there across the test.
  return fmt::format("getquestflag 1 {} 0\ncheck $VAL0 == 1 {} -\n", errand.number, ready);
}

/// Players read of the last defeat before the server tells what it has fulfilled.
std::string newsOf(const Errand& errand) { return errand.wanted.id ? "" : "server_send\n"; }

// Makes one entry that goes through the errands in order. A done one jumps to its `over`, where
// the next begins, and a held one to `held`; otherwise the wish and the menu follow. With $8103 at
// 1 and quest 5 not yet held, the farmer's talk jumps to farmer0over and offers errand 5. After a
// gift it goes to `mark`, so the next errand waits until the player talks again.
std::string talkOf(const Client& client) {
  std::string text = fmt::format("entry {}\n", client.entry);
  for (size_t i = 0; i < client.errands.size(); ++i) {
    const auto& errand = client.errands[i];
    const auto label = [&](const char* what) { return labelOf(client, i, what); };
    const int32 number = errand.number;
    // The variable has to be asked first: a finished quest is no longer held, and without this
    // test it would be offered again.
    text +=
        fmt::format("check ${} == 1 {} -\n", kDone + number, label("over")) +
        fmt::format("checkquestnum 1 {}\ncheck $VAL0 == 1 {} -\n", number, label("held")) +
        fmt::format("mes_cat \"{}\"\nnext\n", errand.wish) +
        fmt::format("menu \"引き受ける。~Leave it to me.\" {} \"今はやめておく。~Not now.\" mark\n",
                    label("taken")) +
        fmt::format("{}:\nquestsetcheck {} busy\n", label("taken"), number) +
        fmt::format("startquest 1 {}\nmes_def 4\nmes_cat \"{}\"\nclose\ngoto mark\n", number,
                    errand.way) +
        fmt::format("{}:\n{}{}", label("held"), newsOf(errand), checkOf(errand, label("ready"))) +
        fmt::format("mes_cat \"{}\"\nclose\ngoto mark\n", errand.reminder) +
        fmt::format("{}:\ncheckadditem {} {}\ncheck $VAL0 != 0 heavy -\n", label("ready"),
                    errand.gift.id, errand.gift.count);
    // Stands behind `checkadditem`, so nothing is taken from a player who has no room for the
    // gift.
    if (errand.wanted.id)
      text += fmt::format("delitem {} {}\n", errand.wanted.id, errand.wanted.count);
    // The label `over` follows a `goto mark`, so it is reached only by the jump at the errand's
    // beginning and not by running on from the reward.
    text += fmt::format("additem {} {}\ngetrezuv 0 {}\n", errand.gift.id, errand.gift.count,
                        errand.coins) +
            fmt::format("mes_cat \"{}\"\nclose\nendquest 1 {}\nset ${} = 1\n", errand.thanks,
                        number, kDone + number) +
            fmt::format("mes_def 6\ngetexp {}\ngoto mark\n{}:\n", errand.experience, label("over"));
  }
  // The last `over` leads here. For a client without errands this would be the whole talk.
  return text + fmt::format("mes_cat \"{}\"\nclose\ngoto mark\n", client.afterwards);
}

/// Green is who has a new errand, red who waits for what was done.
std::string markOf(const Client& client, size_t place) {
  // Looks at the errands in talkOf's order, and the first that isn't done decides. If the farmer's
  // errand 3 is done and 5 is held but not fulfilled, the script jumps to farmer0past, passes both
  // tests of errand 5, and sets color 0. The labels `past`, `new` and `awaited` differ from those
  // of talkOf, because both texts end up in the same script.
  std::string text;
  const auto mark = [&](int32 color) {
    return fmt::format("npcmark {} {} {} {}\n", place, client.x, client.z, color);
  };
  // Carries the client's name because the story's marks have a plain `marked` in the same script.
  const std::string end = fmt::format("{}marked", client.entry);
  for (size_t i = 0; i < client.errands.size(); ++i) {
    const auto& errand = client.errands[i];
    const auto label = [&](const char* what) { return labelOf(client, i, what); };
    text +=
        fmt::format("check ${} == 1 {} -\n", kDone + errand.number, label("past")) +
        fmt::format("checkquestnum 1 {}\ncheck $VAL0 == 0 {} -\n", errand.number, label("new")) +
        checkOf(errand, label("awaited")) + mark(0) + "goto " + end + "\n" + label("new") + ":\n" +
        mark(2) + "goto " + end + "\n" + label("awaited") + ":\n" + mark(1) + "goto " + end + "\n" +
        label("past") + ":\n";
  }
  // When all errands are done, color 0 remains. The label comes last, so the next client's marks
  // or the closing `end` follow it.
  return text + mark(0) + end + ":\n";
}

/// Whose part in the story has come, as the conditions say, is awaited.
constexpr std::string_view kMeadowMarks = R"(
    npcmark 0 54 132 0
    getquestflag 0 4 0
    check $VAL0 == 0  marked -
    npcmark 0 54 132 1
marked:
)";
// Each point is the middle of a panel: the guide's begins at 77, 26, which gives 79, 28. The
// lamplighter gets color 0 first, then 1 if mission 5 is held, or three lumps of resin or the
// spark are in the bag. The last test has to name both ways, or a miss would run on into
// `awaited`.
constexpr std::string_view kVillageMarks = R"(
    npcmark 1 79 28 0                # who leads elsewhere
    npcmark 2 53 137 0
    npcmark 3 86 25 0
    npcmark 0 74 31 0
    checkquestnum 0 5
    check $VAL0 == 1  awaited -
    checkitem 31 3  awaited -
    checkitem 32 1  awaited marked
awaited:
    npcmark 0 74 31 1
marked:
)";
// Every tree is passed over by its own flag: with flags 1, 0 and 1, only place 2 at 66, 72 becomes
// green. Without mission 6 the trees aren't marked, and the woodcutter keeps color 0.
constexpr std::string_view kWoodMarks = R"(
    npcmark 0 61 124 0
    checkquestnum 0 6
    check $VAL0 == 0  marked -
    npcmark 0 61 124 1
    getquestflag 0 6 1
    check $VAL0 == 1  cut1 -
    npcmark 1 58 98 2
cut1:
    getquestflag 0 6 2
    check $VAL0 == 1  cut2 -
    npcmark 2 66 72 2
cut2:
    getquestflag 0 6 3
    check $VAL0 == 1  marked -
    npcmark 3 59 44 2
marked:
)";
// Doesn't ask for the guard, as the entry `spark` does, so the map leads there before the guard is
// beaten. The point 88, 88 is where the spark is set up, at 880, 880 in tenths.
constexpr std::string_view kMazeMarks = R"(
    check $4001 == 505  marked -     # it burns on the floor above
    checkquestnum 0 7
    check $VAL0 == 0  marked -
    checkitem 32 1  marked -
    npcmark 0 88 88 2
marked:
)";

// Nobody here has a part in the story, so there are no conditions. The points are the panels'
// corners plus 2: the game's 29, 27 gives 31, 29.
constexpr std::string_view kGuildHomeMarks = R"(
    npcmark 0 36 43 0
    npcmark 1 31 29 0
    npcmark 2 39 29 0
    npcmark 3 26 29 0
)";

// What the story adds to one group. The three texts go to different places in the script: the
// talks among the entries, the figures behind `people`, and the marks behind `npcmark_max`.
struct Chapter {
  int32 group;
  // Each one that isn't empty has to end with a line break, because the next part is joined on
  // directly.
  std::string_view talks, figures, marks;
};
// Set 20 is the story's own figure in the wood and the village. Clients begin at set 24, so 21 to
// 23 are free for more.
constexpr Chapter kStory[] = {
    {200, kMeadowStory, "", kMeadowMarks},
    {300, kWoodStory, "setobject 610 1240 20 1 0 1\n", kWoodMarks},
    {400, kVillageStory, "setobject 740 310 20 7 0 1\n", kVillageMarks},
    {500, kMazeStory, "", kMazeMarks},
    {710000, "", "", kGuildHomeMarks},
};

// Group 200 has the fields 200, 260 and 265, and its people stand in 260. Elsewhere the first
// field has the group's number; for the maze that is the upper floor, not 505.
constexpr int32 fieldOf(int32 group) { return group == 200 ? 260 : group; }

}  // namespace

std::string questScripts(int32 group) {
  // Places 0 to 3 belong to the story, and the village uses all four. A chapter that needs a fifth
  // has to raise this, or it would share a place with the first client.
  constexpr size_t kOfStory = 4;  // marks
  std::string panels = fmt::format("field {}\n", fieldOf(group)), figures, talks, marks;
  for (const auto& chapter : kStory)
    if (chapter.group == group)
      talks = chapter.talks, figures = chapter.figures, marks = chapter.marks;
  // Just outside the areas of tree1 to tree3, in that order: the first begins at z 95 and is 5
  // deep, which makes 100, and the player is put at 101.
  constexpr std::pair<int32, int32> kBesideTrees[] = {{58, 101}, {66, 75}, {59, 47}};
  int32 tree = 0;
  if (group == 300)
    for (const auto& [x, z] : kBesideTrees) talks += fmt::format(kTrees, ++tree, x, z);
  size_t place = kOfStory;
  for (const auto& client : kClients) {
    if (client.group != group) continue;
    panels += fmt::format("npc {} {} {} 5 5 \"#{}\" {}\n", client.entry, client.x - 2, client.z - 2,
                          client.name, client.ring);
    // Uses the place before it is raised below, so that figure and mark belong together: place 4
    // goes with set 24.
    figures += fmt::format("setobject {} {} {} {} {} 1\n", client.x * 10, client.z * 10, 20 + place,
                           client.figure, client.yaw);
    talks += talkOf(client);
    marks += markOf(client, place++);
  }
  // Endings that other parts jump to: `heavy` when the bag has no room, from the errands, the
  // lamplighter, the firs and the spark, and `busy` from `questsetcheck`. They are written once
  // for each group, however many clients it has.
  constexpr std::string_view kCommon = R"(
busy:
    mes_def 10
    end
heavy:
    mes_cat "バッグを少し空けてこよう。~Make some room in your bag first."
    close
    end
)";
  // Entry 0 of the group jumps to `people`, which sets up the figures and goes on to `mark`. Talks
  // that end with `goto mark` draw the marks anew, so the map follows what has just changed. By
  // now `place` is the number of places: 4 without clients, 5 in the meadow with its farmer.
  return fmt::format("{}{}{}{}people:\n{}goto mark\nentry mark\nmark:\nnpcmark_max {}\n{}end\n",
                     panels, talks, kAdvice, kCommon, figures, place, marks);
}

}  // namespace morva::sample
