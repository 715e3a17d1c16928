-- The way through the screens to each kind of task, from the task panel on. The guide points at the last stop that is within reach, so it
-- takes up the thread wherever the player is.
-- A stop is a name, by which Lessons.lua gives it words, and a control: its text or the end of its path, or a function that gives one.

local Client, Signpost, Elite = GameClient.Client, GameUI.Signpost, GameClient.CampaignType.Elite

local function chapter(task) return Client.Campaign[tonumber(task.GoalParam)].Data.Chapter.Name end
local function level(task) return task.GoalParam .. "/Stand/Lantern" end
local function chief(task) return task.GoalParam .. "/Stand/Chief" end

-- To the strong chiefs, who stand behind a tab of the chapters that have been won.
-- The next of them, or for whoever has beaten them all the last that can be fought again today.
local function eliteLevel()
  local now = Client.Campaign:GetNowChapter(Elite)
  local new = now:GetNowCampaign()
  local level = new and new.MyInfo or now.LastCampaign
  while level and level.RemainPlayTimes < 1 do level = level.PrevCampaign end
  return level
end
local function eliteChapter()
  local level = eliteLevel()
  return level and level.Data.Chapter.Name
end
local function eliteTab()
  return GameUI.AdventureLevelBoard.instanceShow and GameUI.AdventureLevelBoard.nowChapterData.CampaignType ~= Elite and "Tags/Elite"
end
local function strongChief()
  local level = eliteLevel()
  return level and level.Data.MapID .. "/Stand/Chief"
end

-- From what is told of a level into its battle, unless the player looks at another one.
local function challenge(isAskedFor)
  return function(task)
    return GameUI.GameLevelInfoDialog.instance and isAskedFor(GameUI.GameLevelInfoDialog.battleLevel, task) and "挑战"
  end
end
local challengeNamed = challenge(function(level, task) return level.Data.MapID == tonumber(task.GoalParam) end)
local challengeElite = challenge(function(level) return level.IsElite end)

-- From a victory straight on, where the task asks for the very next level.
local function onward(task)
  local won, wanted = Client.Game.MapData, tonumber(task.GoalParam)
  return won and won.MapID + 1 == wanted and Client.Campaign[wanted].CanEnter and "下一关"
end

-- Somebody who could still join the team that is being put together.
local function newcomer()
  local board, heroes = GameUI.FightPrepareBoard.instance, Client.Me:GetMyHeros()
  if not board or not board.HasRoom then return nil end
  for i = 0, #heroes - 1 do
    if not board.TeamInfo:IsInTeam(heroes[i].Data.ID) then return "Offered/" .. heroes[i].Data.ID end
  end
end

local function fight() return not newcomer() and "开始战斗" end
local function lead() return "Heroes/" .. Client.Me.Role.ID end
local function shown() return GameUI.CharacterBoard.instance and GameUI.CharacterBoard.ShowHeroInfo end

local function heroes()
  local all, list = Client.Me:GetMyHeros(), {}
  for i = 0, #all - 1 do list[i + 1] = all[i] end
  return list
end
local function fighters()
  local list = {}
  for _, hero in ipairs(heroes()) do
    if Client.Campaign.Team:IsInTeam(hero.Data.ID) then table.insert(list, hero) end
  end
  return list
end

-- The way to the potions for those of some heroes who are below a level. Where another hero is shown, it leads back to the list.
-- Gives also who is first, as a control or nil.
local function feeding(some, levelOf)
  local function isHungry(hero, task) return hero.Level.Level < levelOf(task) end
  local function first(task)
    for _, hero in ipairs(some()) do
      if isHungry(hero, task) then return "Heroes/" .. hero.Data.ID end
    end
  end
  local function ifShown(control)
    return function(task)
      for _, hero in ipairs(some()) do
        if hero == shown() and isHungry(hero, task) then return control end
      end
    end
  end
  return { { "Hero", first }, { "Grow", ifShown("升级") }, { "Potion", ifShown("+100") } }, first
end

-- The same to the level that a task names. Whoever has no potion left gets some by sweeping the last level that lets them, about as many as
-- levels are missing.
local function growing()
  local function goal(task) return tonumber(task.GoalParam) end
  local function missing(task)
    for _, hero in ipairs(heroes()) do
      if hero.Level.Level < goal(task) then return goal(task) - hero.Level.Level end
    end
    return 0
  end
  local function isShort(task)
    local potions = Client.Item[30400].NowAmount
    return potions == 0 or potions < missing(task) and Signpost.Find("通关")
  end
  local function chief()
    local level = Client.Campaign:GetNowCampaign().MyInfo.PrevCampaign
    while level and not (level.Data.IsRepeat and level:CanSweep(1, false)) do level = level.PrevCampaign end
    return level
  end
  local function ifShort(control)
    return function(task) return isShort(task) and chief() and control(chief()) end
  end
  local way = feeding(heroes, function(task) return isShort(task) and 0 or goal(task) end)
  table.insert(way, { "Journey", ifShort(function() return "AdventureWorldName" end) })
  table.insert(way, { "Chapter", ifShort(function(level) return level.Data.Chapter.Name end) })
  table.insert(way, { "Chief", ifShort(function(level) return level.Data.MapID .. "/Stand/Chief" end) })
  table.insert(way, { "Sweep", ifShort(function() return "通关" end) })
  return way
end

-- Somebody who can fill a place of the spirit, or has filled them all and can pay for the next step.
local function isReady(hero)
  if not Client.FuncMgr:GetFunc("HeroRating").Unlocked then return false end
  if hero.EquitAllSpiritStones then return hero.Rating:GetUpgradeState() == GameClient.HeroRatingUpgradeState.CanUpgrade end
  for i = 0, #hero.SpiritStones - 1 do
    if hero.SpiritStones[i].CanEquip then return true end
  end
end

-- The first of them for whom something is so.
local function anyOf(some, isSo)
  return function()
    for _, hero in ipairs(some()) do
      if isSo(hero) then return "Heroes/" .. hero.Data.ID end
    end
  end
end
local function spiritPage() return shown() and isReady(shown()) and "Tabs/Spirit" end
local function stones() return shown() and not shown().EquitAllSpiritStones and isReady(shown()) and "一键镶嵌" end
local function rise() return shown() and shown().EquitAllSpiritStones and isReady(shown()) and "进阶" end
local function spirits(some) return { { "Hero", anyOf(some, isReady) }, { "Page", spiritPage }, { "Stones", stones }, { "Rise", rise } } end

-- The one who wasn't chosen on the first evening would still come, for a little gold.
local function otherLead()
  for _, lead in ipairs { 8001, 8002 } do
    if Client.Hero[lead].CanBeUnlocked then return "Heroes/" .. lead end
  end
end

-- The first place of the hero for whose number something is so.
local function placeWhere(isSo)
  for place, name in ipairs { "Ring", "Necklace", "Hat", "Robe", "Belt", "Boots" } do
    if isSo(place - 1) then return "Worn/" .. name end
  end
end
-- One for which the bag holds something better.
local function poorPlace(hero) return placeWhere(function(place) return hero:GetRecommondEquip(place) end) end
local function shownPoorPlace() return shown() and poorPlace(shown()) end
local function otherPiece() return shownPoorPlace() and "换 装" end
local function allPlaces() return shownPoorPlace() and "一键换装" end

-- Whoever has put on everything before the story asks for it takes a piece off, to put it on again.
local function dressedPlace()
  return shown() and not shownPoorPlace() and placeWhere(function(place) return shown().Equips[place] end)
end
local function pieceToTakeOff() return dressedPlace() and "卸 下" end

-- What the shown hero wears that is good enough for the anvil.
local function worthyPlace()
  return shown() and placeWhere(function(place)
    local piece = shown().Equips[place]
    return piece and not piece.IsPlain
  end)
end

-- What can be laid on the anvil: a stone if there is one, else a spare piece.
local function material()
  local stones = Client.Item:GetItems(GameClient.ItemType.IntensifyMat)
  for i = 0, #stones - 1 do
    if stones[i].NowAmount > 0 then return stones[i].ID .. "/AnvilMaterial" end
  end
  return "AnvilMaterial"
end

-- A skill that the hero's level lets grow.
local function growingSkill(hero)
  for place, name in ipairs { "First", "Second", "Third", "Fourth", "Fifth" } do
    local skill = hero.Skills[place - 1]
    if skill.Unlocked and not skill.IsMaxLevel then return name .. "/Add" end
  end
end
local function shownGrowingSkill() return shown() and growingSkill(shown()) end
local function skillPage() return shownGrowingSkill() and "Tabs/Skills" end

-- The player's own hero if something is so for them, else the first of the others, else the own one all the same.
local function own() return Client.Me:GetMyHero(Client.Me.Role.ID) end
local function bestSuited(isSo)
  return function() return isSo(own()) and lead() or anyOf(heroes, isSo)() or lead() end
end

-- Where no skill may grow, the own hero does first.
local practice = feeding(function() return { own() } end, function()
  return anyOf(heroes, growingSkill)() and 0 or own().Level.Level + 1
end)
practice[1] = { "Hero", bestSuited(growingSkill) }
table.insert(practice, { "Page", skillPage })
table.insert(practice, { "Raise", shownGrowingSkill })

-- For whoever goes on to another battle while a reward waits at home.
AnotherBattle = { { "Challenge", "挑战" }, { "Join", newcomer }, { "Fight", fight } }

-- By the task's condition, with its parameter where that tells more.
Ways = {
  TaskCampaign = {
    { "Next", onward }, { "Chapter", chapter }, { "Level", level }, { "Level", chief }, { "Challenge", challengeNamed },
    { "Join", newcomer }, { "Fight", fight },
  },
  TaskCampaignTalk = { { "Challenge", "迎战" }, { "Join", newcomer }, { "Fight", fight } },
  PlayElite = {
    { "Chapter", eliteChapter }, { "Elite", eliteTab }, { "Level", strongChief },
    { "Challenge", challengeElite }, { "Fight", fight },
  },
  HeroLevelCount = growing(),
  HeroRatingCount = spirits(heroes),
  GatherHero = { { "Hero", otherLead } },
  ["TaskOperate 1"] = {
    { "Hero", bestSuited(poorPlace) }, { "Dressed", dressedPlace }, { "Off", pieceToTakeOff }, { "Place", shownPoorPlace },
    { "Change", otherPiece }, { "Wear", allPlaces },
  },
  ["TaskOperate 2"] = { { "Call", "开光一次" } },
  ["TaskOperate 5"] = practice,
  ["TaskOperate 12"] = {
    { "Dress", "去穿戴" }, { "Place", shownPoorPlace }, { "Piece", worthyPlace }, { "Change", otherPiece }, { "Wear", allPlaces },
    { "Anvil", "强 化" }, { "Sources", "获取材料" }, { "Material", material }, { "Feed", "灌 注" },
  },
}

-- Between the entry of a new feature and where it lies: a hero whom it raises, a chapter that has strong chiefs.
Halfway = {
  AdventureWorldName = eliteChapter,
  HeroListName = function(feature)
    local ways = Client.Guide.GuideList
    for i = 0, #ways - 1 do
      if ways[i].FuncName == feature then return "Heroes/" .. GameClient.WaysToGrow.WhoGrowsBy(ways[i]).Data.ID end
    end
  end,
}

-- After a defeat those who fought put on what the bag holds, raise their spirits and grow two levels beyond their average before they go
-- back, as long as there is something to do it with.
Recovery = { Growth = 2 }

function Recovery.Begin()
  local levels, team = 0, fighters()
  for _, hero in ipairs(team) do levels = levels + hero.Level.Level end
  Recovery.Level = math.min(Client.Me.MaxHeroLevel, levels // math.max(1, #team) + Recovery.Growth)
end

local function potionsLevel() return Client.Item[30400].NowAmount > 0 and Recovery.Level or 0 end
local meals, isHungry = feeding(fighters, potionsLevel)
local isReadyToRise, isPoor = anyOf(fighters, isReady), anyOf(fighters, poorPlace)

function Recovery.IsNeeded() return isHungry() or isReadyToRise() or isPoor() end

local dressing = { { "Hero", isPoor }, { "Place", shownPoorPlace }, { "Change", otherPiece }, { "Wear", allPlaces } }
Recovery.Way = { { "List", "HeroListName" } }
for _, way in ipairs { meals, spirits(fighters), dressing } do
  table.move(way, 1, #way, #Recovery.Way + 1, Recovery.Way)
end
