-- What 归伯 says on the way to a main task, at the stops that the Ways name. Go is the task panel, Home the way out of a battle's result,
-- from which the story leads on by itself: a task behind a battle needs its words where it is done.
-- Break is said in the fight, under the first trick that a press breaks.
-- Defeat is for whoever has lost the fight that the task asks for, Wait for whoever can do nothing for it before they have rested.

local Join = "把人都点上。少去一个，剩下的就多挨几下。"

Lessons = {
  ["0-1"] = {
    Go = "来了就好。该做的事都写在这张条子上，按一下，脚自己会走。",
  },
  ["1-1"] = {
    Go = "再按一下，去找老周。往后迷了路，也按它。",
    Level = "码头上灭掉的那盏，就在这儿。",
    Join = "选上自己，站到阵上去。",
    Fight = "他们自己会打。你只管看着招式，亮了就点。",
    Home = "头一仗，还行。回城去，有东西给你。",
  },
  ["2-1"] = {
    Call = "后头的人只会更多，请个帮手。点“开光一次”，头一回不要钱。",
  },
  ["3-1"] = {
    Challenge = "有伴了。带去后巷，认认路。",
    Join = Join,
  },
  ["4-1"] = {
    Grow = "下一个不好对付，先吃饱。打架长本事，吃药也长，后者不疼。",
    Potion = "小还丹，一口一颗。按住了能连着喂。",
  },
  ["5-2"] = {
    Join = Join, -- who won the alley alone hasn't heard it yet
    Fight = "灯油烧着了，正往下掉。地上一红，就点旁边，走开。",
    Break = "他头上读条，是要出招。趁现在按下去，招就断了。",
  },
  ["6-4"] = {
    Fight = "这位一盾抡过来，身前站不得人。红了就绕到他背后去。",
  },
  ["7-1"] = {
    Page = "招式在这一页。",
    Raise = "练一级，花一点技能点。点数过一阵自己会回来。",
  },
  ["7-2"] = {
    Fight = "灯笼鬼躲在后头，最碍事。点它一下，大家先打它。",
  },
  ["7-3"] = {
    Fight = "这儿掉的是灯笼，比灯油疼。还是那句话，别站在红的地方。",
  },
  ["7-4"] = {
    Place = "带加号的格子，包袱里都有东西可穿。",
    Wear = "一样一样都穿上。别人掉的，不必还。",
  },
  ["7-6"] = {
    Hero = "塔上那位个头不小。小还丹分着吃，别只喂一个。",
  },
  ["7-7"] = {
    Page = "元神在这一页。六盏灯，凑齐了才照得见路。",
    Stones = "路上捡的朝露，正好一盏一颗。按一下，它们自己找位置。",
    Rise = "都亮了。再往上一阶，人就不一样了。",
  },
  ["8-3"] = {
    Join = "灯儿会治伤。带上她，大家都撑得久些。",
  },
  ["9-5"] = {
    Hero = "头一晚没选上的那位，还在谱上等着。两千金币，不贵。",
  },
  ["13-1"] = {
    Dress = "铁砧只认绿的。包袱里有，先穿上。",
    Material = "先挑一份料。穿不上的旧装备，也算料。",
    Feed = "料够了。点这里，锤子就落下来。",
  },
  Defeat = {
    List = "打不过不丢人。包袱里有的都用上，再去。",
    Journey = "包袱空了，不急着再挨一顿。先去打得过的地方转转。",
  },
  Wait = {
    Stamina = "体力用完了。歇着自己会回来，还要多久，点这里看。",
  },
  ["16-2"] = {
    Chapter = "就从走过的路上找。",
    Elite = "他们在这一页。脸是一样的，脾气不是。",
  },
}

-- What he says instead to whoever has no pointer, by the task and the stop.
LessonsForKeys = {
  ["5-2Fight"] = "灯油烧着了，正往下掉。地上一红，就按住方向键，走开。",
  ["7-2Fight"] = "灯笼鬼躲在后头，最碍事。按“上”选中它，大家先打它。",
}
