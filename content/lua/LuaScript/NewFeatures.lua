-- What 归伯 says, once, when a feature has opened. A feature adds a row: its name in SystemFunc.table, the control that leads to it
-- (the class of its entry on the main screen, or a path as in Ways.lua), and a fact with a turn.

NewFeatures = {
  { "Game.BoostFight", "Speed", "嫌他们打得慢，点这里。他们不会介意。" },
  { "Game.AutoFight", "Auto", "点了这个，招式他们自己放。你可以去喝口水。" },
  { "Intensify", "EnchantName", "铁匠开炉了。捡来的材料，能打成像样的东西。" },
  { "HeroRating", "HeroListName", "英雄多了一页元神。灵石凑齐一圈，人就不一样了。" },
  { "Task.DailyTask", "DailyTaskName", "每天的活计都在这儿。做完有赏，明天还有。" },
  { "Shop.Normal", "NormalStoreName", "钱满仓开门了。他的货一天换四回，价钱一回也不让。" },
  { "MoneyTree", "MoneyTreeName", "后院那棵树会掉钱。先拜一拜，再摇，别反过来。" },
  { "Alchemy", "AlchemyName", "云游子支了个炉子，能把元宝炼成铜钱。他管这叫点金。" },
  { "UpgradeEquip", "EnchantName", "装备能强化了。旧的多敲几下，也顶半件新的。" },
  { "Achieve", "AchieveName", "你做过的事，有人替你记着，还给钱。" },
  { "Friend", "FriendListName", "交几个朋友吧。每天互送一回桃子，谁也不吃亏。" },
  { "LeaderBoard", "RankListName", "榜先生把榜贴出来了。找自己的名字，从下往上比较快。" },
  { "Campaign.Elite", "AdventureWorldName", "打过的头目不服气，在精英副本里等你。他们身上有精魄。" },
  { "Hero.UpgradeMeridian", "HeroListName", "英雄的经脉能通了。一个穴一个穴来，急不得。" },
  { "RingTask", "RingTaskName", "街坊有些小事托你。点一下，腿自己会跑。" },
  { "Hero.UpgradeTalent", "HeroListName", "各人有各人的天赋。去翻翻，有的连他们自己都不知道。" },
  { "GameCenter", "GamePlatName", "夜市上摆了几个摊子。不费体力，只费工夫。" },
  { "Pet", "PetName", "可以养个小的了。它能上阵，也能吃。" },
  { "ImmortalTask", "ImmortalTaskName", "云游子在找人跑远路。不上阵的那几位，正好别闲着。" },
  { "Conquest", "ConquestName", "东门外有条上山的路。伤不会自己好，多带几个替手的。" },
  { "Mine", "MineName", "山里开矿了。占个洞就有进项，就是邻居手不太干净。" },
  { "Mount", "MountName", "路还长，找个坐骑吧。别看我，我不驮人。" },
  { "Artifact", "ArtifactName", "神器认主了。带一件上阵，全队都沾光。" },
  { "PinnacleArena", "PVPName", "山顶上也有人比武，一比就是三场。你那些闲着的英雄，有用了。" },
}
