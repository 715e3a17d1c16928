-- What 归伯 says when a feature has opened, one a visit to the city, until the player has entered it once, of which the FeatureDoor of its
-- screen tells, or has pressed the words away twice. What the story teaches, as 元神, needs no row.
-- A feature adds a row: its name in SystemFunc.table, the control that leads to it (the class of its entry on the main screen, or a path
-- as in the Ways), and a fact with a turn. Where it lies deeper than that, the control on the way that is easily missed comes last; the
-- finger shows it without words, and before it what Halfway names. A switch of the battles is named, since whoever has it on
-- needs no hint; forKeys tells players without a pointer how to get there.

NewFeatures = {
  { "Game.BoostFight", "Speed", "嫌他们打得慢，点这里。他们不会介意。", switch = "IsBoostFight",
    forKeys = "嫌他们打得慢，就按“上”，越过敌人再按“右”。加速在那儿。" },
  { "Game.AutoFight", "Auto", "点了这个，招式他们自己放。断招还得你亲手来。", switch = "IsAutoFight",
    forKeys = "按“上”，越过敌人，再按两下“右”，是自动。招式他们自己放，断招还得你亲手来。" },
  { "Intensify", "EnchantName", "铁匠开炉了。捡来的材料，能打成像样的东西。" },
  { "Task.DailyTask", "DailyTaskName", "每天的活计都在这儿。做完有赏，明天还有。" },
  { "Shop.Normal", "NormalStoreName", "钱满仓开门了。他的货一天换四回，价钱一回也不让。" },
  { "MoneyTree", "MoneyTreeName", "后院那棵树会掉钱。先拜一拜，再摇，别反过来。" },
  { "Alchemy", "AlchemyName", "云游子支了个炉子，能把元宝炼成金币。他管这叫点金。" },
  { "UpgradeEquip", "HeroListName", "装备能强化了。点开身上一件绿的，旧的多敲几下，也顶半件新的。", "强 化" },
  { "Achieve", "AchieveName", "你做过的事，有人替你记着，还给钱。" },
  { "Friend", "FriendListName", "交几个朋友吧。每天互送一回桃子，谁也不吃亏。", "添加好友" },
  { "LeaderBoard", "RankListName", "榜先生把榜贴出来了。找自己的名字，从下往上比较快。" },
  { "Arena", "PVPName", "霍九的擂台开了。赢了谁就坐谁的位子，输了只管付汤钱。", "Arena" },
  { "Campaign.Elite", "AdventureWorldName", "打过的头目不服气，在精英副本里等你。他们身上有精魄。", "Tags/Elite" },
  { "Hero.UpgradeMeridian", "HeroListName", "英雄的经脉能通了。一个穴一个穴来，急不得。", "Tabs/Meridians" },
  { "RingTask", "RingTaskName", "街坊有些小事托你。按一下，一家一家走过去。" },
  { "Hero.UpgradeTalent", "HeroListName", "各人有各人的天赋。去翻翻，有的连他们自己都不知道。", "Tabs/Talents" },
  { "GameCenter", "GamePlatName", "夜市上摆了几个摊子。不费体力，只费工夫。" },
  { "Guild", "GuildName", "去找聚义伯入个帮会。有人管饭，还发俸禄。" },
  { "GuildAcross", "GuildName", "帮会战开了。白天到帮会里报名，晚上听鼓。", "帮会战" },
  { "Pet", "PetName", "可以养只宠物了。它能打，更能吃。" },
  { "Campaign.Guild", "GuildName", "帮会那边堵着个头目。伤不会好，你一下我一下，总能磨倒。", "Raid" },
  { "ImmortalTask", "ImmortalTaskName", "云游子在找人跑远路。不上阵的那几位，正好别闲着。" },
  { "Conquest", "ConquestName", "东门外有条上山的路。伤不会自己好，多带几个替手的。" },
  { "Mine", "MineName", "山里开矿了。占个洞就有进项，就是邻居手不太干净。" },
  { "GodOrder", "GodOrderName", "天上发下一面令旗。替它办差，按级领赏，四周一换。" },
  { "Trial.Supply", "PVEName", "试炼开了，按日子轮着来。缺什么，就挑哪天去。", "Supply" },
  { "Trial.Weapon", "PVEName", "神兵试炼开了。兵器的魂在里头转悠，喊得应才带得走。", "Weapon" },
  { "Trial.Equipment", "TrialEquipmentName", "装备试炼也开了。身上缺哪件，去那儿找人要。" },
  { "LimitHero", "LimitHeroName", "有位远客路过，只住七天。想留人，得趁早。" },
  { "Treasure", "TreasureBtn", "每天到点，街头巷尾会多出些箱子。有的装着东西，有的装着风。" },
  { "WorldBoss", "WorldBossButton", "那个大家伙到点就醒。全城的人一起上，也得打一阵。", "开始讨伐" },
  { "ExpTower", "ExpTowerName", "锁妖塔的门没锁。上去转一圈，比赶十里路长进。" },
  { "Activity.Shop", "ActivityShopName", "码头来了些赶集的。有的天天在，有的一年只来一回。" },
  { "Mount", "MountName", "路还长，找个坐骑吧。别看我，我不驮人。" },
  { "Glory", "PVPName", "封神台张榜了。三个人在台上打，其余的在台下等着接班。", "Glory" },
  { "Artifact", "ArtifactName", "有些神器还在等主人。带一件上阵，全队都沾光。" },
  { "Hero.Mantra", "HeroListName", "英雄能念真言了。点开一位，就在他脚边；念一遍是一遍的力气。", "真言" },
  { "HeroBadge", "HeroListName", "英雄多了一页魂印。走了这么远，总该留下点印子。", "Tabs/Badge" },
  { "GuildBoss", "GuildName", "帮会墙上的影子活了。叫上人，灯我替你们举着。", "首领" },
  { "PinnacleArena", "PVPName", "巅峰竞技场开了，一比就是三场。你那些闲着的英雄，有用了。", "Pinnacle" },
}

-- Of several that wait, the one that opens at the lowest level is told first, wherever its row stands.
local function levelOf(row) return GameClient.Client.FuncMgr:GetFunc(row[1]).TargetPlayerLevel end
table.sort(NewFeatures, function(one, other) return levelOf(one) < levelOf(other) end)
