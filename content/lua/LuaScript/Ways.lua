-- The way through the screens to each kind of task, from the task panel on. The guide points at the last stop that is within reach, so it
-- takes up the thread wherever the player is.
-- A stop is a name, by which Lessons.lua gives it words, and a control: its text or the end of its path, or a function that gives one.
-- Where nothing but time can help, the way's waitsFor names what is lacking, and the finger rests.

local Client, Signpost, Elite = GameClient.Client, GameUI.Signpost, GameClient.CampaignType.Elite
local ItemType, SkillState = GameClient.ItemType, GameClient.SkillUpgradeState

-- Something of a kind that the bag holds.
local function held(kind)
  local items = Client.Item:GetItems(kind)
  for i = 0, #items - 1 do
    if items[i].NowAmount > 0 then return items[i] end
  end
end

-- Whether the player lacks the stamina for a level.
local function isTiring(level) return level and level:GetEnterState() == GameClient.CampaignEnterState.NeedStamina end
local function isTooTiring(level) return isTiring(level) and not held(ItemType.StaminaPotion) and "Stamina" end

-- Whoever presses on all the same is offered their potions.
local function drink()
  local potion = isTiring(GameUI.GameLevelInfoDialog.battleLevel) and held(ItemType.StaminaPotion)
  return potion and "+" .. potion.ItemParam
end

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
local function own() return Client.Me:GetMyHero(Client.Me.Role.ID) end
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

-- The last won level that helps and can be swept, or else fought again, or else would be if it weren't so tiring, or else the next one if
-- that helps; gives also what has to be pressed there.
local function source(helps)
  local now, again, later = Client.Campaign:GetNowCampaign(), nil, nil
  local new = now and now.MyInfo
  local level = new and new.PrevCampaign
  while level do
    if level.Data.IsRepeat and helps(level) then
      if level:CanSweep(1, false) then return level, "通关" end
      again = again or level.CanEnter and level
      later = later or isTiring(level) and level
    end
    level = level.PrevCampaign
  end
  local isOpen = new and new.Data.IsRepeat and not new.IsOverMainTask
  return again or later or isOpen and helps(new) and new, "挑战"
end

-- The way there for whoever is short of something. lack tells of a task which levels help, as a function of a level; nil for those who
-- have enough.
local function fetching(lack)
  local function goal(task)
    local helps = lack(task)
    if helps then return source(helps) end
  end
  local function towards(control)
    return function(task)
      local level, button = goal(task)
      return level and control(level, button)
    end
  end
  local function ifShown(level, button)
    local board = GameUI.GameLevelInfoDialog
    return board.instance and board.battleLevel == level and button
  end
  return {
    { "Journey", towards(function() return "AdventureWorldName" end) },
    { "Chapter", towards(function(level) return level.Data.Chapter.Name end) },
    { "Chief", towards(function(level) return level.Data.MapID .. "/Stand/Chief" end) },
    { "Sweep", towards(ifShown) }, { "Drink", towards(drink) }, { "Join", towards(newcomer) }, { "Fight", towards(fight) },
    waitsFor = function(task) return isTooTiring(goal(task)) end,
  }
end
local function anyLevel(level) return level.ClearRank > 0 end
local function potions() return Client.Item[30400].NowAmount end

-- Several ways as one.
local function join(...)
  local all, ways = {}, { ... }
  for _, way in ipairs(ways) do table.move(way, 1, #way, #all + 1, all) end
  function all.waitsFor(task)
    for _, way in ipairs(ways) do
      local lacking = way.waitsFor and way.waitsFor(task)
      if lacking then return lacking end
    end
  end
  return all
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
    return potions() == 0 or potions() < missing(task) and Signpost.Find("通关")
  end
  local meals = feeding(heroes, function(task) return isShort(task) and 0 or goal(task) end)
  return join(meals, fetching(function(task) return isShort(task) and anyLevel end))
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

-- For each stone that a hero's spirit lacks, which levels drop it.
local function missingStones(hero)
  local missing = {}
  for i = 0, #hero.SpiritStones - 1 do
    local place = hero.SpiritStones[i]
    local stone = place.Slot.Data
    if not place.Equiped then table.insert(missing, function(level) return level.Data:Drops(stone) end) end
  end
  return missing
end

-- While nobody is ready, stones have to be found, or the gold for the next step: for the own hero, or else for the first other one who
-- lacks nothing that only later levels drop.
local function lackOfSpirit()
  if anyOf(heroes, isReady)() then return nil end
  for _, hero in ipairs { own(), table.unpack(heroes()) } do
    local missing, isInReach = missingStones(hero), true
    for _, helps in ipairs(missing) do isInReach = isInReach and source(helps) end
    if isInReach then return missing[1] or anyLevel end
  end
  return missingStones(own())[1]
end

-- The one who wasn't chosen on the first evening would still come, for a little gold.
local function otherLead()
  for _, lead in ipairs { 8001, 8002 } do
    if Client.Hero[lead].CanBeUnlocked then return Client.Hero[lead] end
  end
end
local function canPay(hero) return Client.Me.Gold.Amount >= hero.UnlockGoldCost end
local function affordableLead()
  local hero = otherLead()
  return hero and canPay(hero) and "Heroes/" .. hero.ID
end
local function lackOfGold()
  local hero = otherLead()
  return hero and not canPay(hero) and anyLevel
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

-- Where a hero wears a piece for which something is so.
local function wornPlace(isSo)
  return function(hero)
    return placeWhere(function(place)
      local piece = hero.Equips[place]
      return piece and isSo(piece)
    end)
  end
end
local worthyPlace = wornPlace(function(piece) return not piece.IsPlain end)
local growingPlace = wornPlace(function(piece) return piece.HasWorkForAnvil end)
local function shownWorthyPlace() return shown() and worthyPlace(shown()) end
local function shownGrowingPlace() return shown() and growingPlace(shown()) end

local function toAnvil() return shownGrowingPlace() and "强 化" end

-- Where they could wear such a piece from the bag.
local function greenPlace(hero)
  return placeWhere(function(place)
    local piece = hero:GetRecommondEquip(place)
    return piece and not piece.IsPlain
  end)
end
local function shownGreenPlace() return shown() and greenPlace(shown()) end
local function ifGreen(control)
  return function() return shownGreenPlace() and control end
end

-- What can be laid on the anvil and paid for.
local function material()
  for _, hero in ipairs(heroes()) do
    for place = 0, #hero.Equips - 1 do
      local piece = hero.Equips[place]
      local next = piece and piece.NextMaterial
      if next then return next.KindID .. "/AnvilMaterial" end
    end
  end
end

-- Whose pieces have to be put on first.
local function bareHero() return not anyOf(heroes, growingPlace)() and anyOf(heroes, greenPlace)() end
local function toBareHero() return bareHero() and "HeroListName" end
local function dress() return greenPlace(GameUI.CharacterBoard.ShowHeroInfo) and "去穿戴" end

-- Whoever has laid on more than they can pay for takes some back.
local function excess() return Signpost.Find("获取材料") and "Less" end

-- Where stones are found, there are gold and green pieces too when the story asks for them.
local function lackForAnvil()
  if anyOf(heroes, growingPlace)() or anyOf(heroes, greenPlace)() then return nil end
  local stone = Client.Item:FindItemByType(ItemType.IntensifyMat)
  return function(level) return level.Data:Drops(stone) end
end

-- A skill for whose state something is so.
local function skillWhere(isSo)
  return function(hero)
    for place, name in ipairs { "First", "Second", "Third", "Fourth", "Fifth" } do
      if isSo(hero.Skills[place - 1]:GetUpgradeState()) then return name .. "/Add" end
    end
  end
end
local growingSkill = skillWhere(function(state) return state == SkillState.CanUpgrade end)
local dearSkill = skillWhere(function(state) return state == SkillState.NoGold end)
local waitingSkill = skillWhere(function(state) return state == SkillState.NoSkillPoint end)
local function shownGrowingSkill() return shown() and growingSkill(shown()) end
local function skillPage() return shownGrowingSkill() and "Tabs/Skills" end

-- The player's own hero if something is so for them, else the first of the others, else the own one all the same.
local function bestSuited(isSo)
  return function() return isSo(own()) and lead() or anyOf(heroes, isSo)() or lead() end
end

-- Where the heroes' levels let no skill grow, the own hero grows first. Gold and potions are found; points come back by themselves.
local function isLevelLacking()
  return not (anyOf(heroes, growingSkill)() or anyOf(heroes, dearSkill)() or anyOf(heroes, waitingSkill)())
end
local function lackForPractice()
  if anyOf(heroes, growingSkill)() then return nil end
  return (anyOf(heroes, dearSkill)() or isLevelLacking() and potions() == 0) and anyLevel
end
local practice = feeding(function() return { own() } end, function() return isLevelLacking() and own().Level.Level + 1 or 0 end)
practice[1] = { "Hero", bestSuited(growingSkill) }
local function skillPoint() return anyOf(heroes, waitingSkill)() and "SkillPoint" end
local raising = { { "Page", skillPage }, { "Raise", shownGrowingSkill }, waitsFor = skillPoint }

-- For whoever goes on to another battle while a reward waits at home.
local function challengeChosen() return not isTooTiring(GameUI.GameLevelInfoDialog.battleLevel) and "挑战" end
AnotherBattle = { { "Challenge", challengeChosen }, { "Drink", drink }, { "Join", newcomer }, { "Fight", fight } }

local function freeCall() return not (Client.Altar[1].CanFreeCall or Client.Altar[1].CanCall_1) and "FreeCall" end

-- By the task's condition, with its parameter where that tells more.
Ways = {
  TaskCampaign = {
    { "Next", onward }, { "Chapter", chapter }, { "Level", level }, { "Level", chief }, { "Challenge", challengeNamed },
    { "Drink", drink }, { "Join", newcomer }, { "Fight", fight },
    waitsFor = function(task) return isTooTiring(Client.Campaign[tonumber(task.GoalParam)]) end,
  },
  TaskCampaignTalk = { { "Challenge", "迎战" }, { "Join", newcomer }, { "Fight", fight } },
  PlayElite = {
    { "Chapter", eliteChapter }, { "Elite", eliteTab }, { "Level", strongChief },
    { "Challenge", challengeElite }, { "Drink", drink }, { "Join", newcomer }, { "Fight", fight },
    waitsFor = function() return isTooTiring(eliteLevel()) end,
  },
  HeroLevelCount = growing(),
  HeroRatingCount = join(spirits(heroes), fetching(lackOfSpirit)),
  GatherHero = join({ { "Hero", affordableLead } }, fetching(lackOfGold)),
  ["TaskOperate 1"] = {
    { "Hero", bestSuited(poorPlace) }, { "Dressed", dressedPlace }, { "Off", pieceToTakeOff }, { "Place", shownPoorPlace },
    { "Change", otherPiece }, { "Wear", allPlaces },
  },
  ["TaskOperate 2"] = { { "Call", "开光一次" }, waitsFor = freeCall },
  ["TaskOperate 5"] = join(practice, raising, fetching(lackForPractice)),
  ["TaskOperate 12"] = join({
    { "Dress", toBareHero }, { "Hero", bareHero }, { "Dress", dress }, { "Place", shownGreenPlace }, { "Piece", shownGrowingPlace },
    { "Change", ifGreen("换 装") }, { "Wear", ifGreen("一键换装") }, { "Anvil", toAnvil }, { "Material", material }, { "Excess", excess },
    { "Break", "突 破" }, { "Feed", "灌 注" },
  }, fetching(lackForAnvil)),
}

-- Between the entry of a new feature and where it lies: a hero whom it raises and what they wear, a chapter that has strong chiefs.
-- The feature is no news before the first of these is there.
local function whoGrows(feature)
  if feature == "UpgradeEquip" then return anyOf(heroes, worthyPlace)() end
  local ways = Client.Guide.GuideList
  for i = 0, #ways - 1 do
    if ways[i].FuncName == feature then return "Heroes/" .. GameClient.WaysToGrow.WhoGrowsBy(ways[i]).Data.ID end
  end
end
local function whatGrows(feature) return feature == "UpgradeEquip" and shownWorthyPlace() end
Halfway = { AdventureWorldName = { eliteChapter }, HeroListName = { whoGrows, whatGrows } }

-- After a defeat those who fought put on what the bag holds, raise their spirits and grow two levels beyond their average before they go
-- back. Whoever has nothing left to do it with first wins some old levels again, for what is found there.
Recovery = { Growth = 2, Errands = 3 }
local errands = 0

local meals, isHungry = feeding(fighters, function() return potions() > 0 and Recovery.Level or 0 end)
local isReadyToRise, isPoor = anyOf(fighters, isReady), anyOf(fighters, poorPlace)
local function hasMeans() return isHungry() or isReadyToRise() or isPoor() end

function Recovery.Begin()
  local levels, team = 0, fighters()
  for _, hero in ipairs(team) do levels = levels + hero.Level.Level end
  Recovery.Level = math.min(Client.Me.MaxHeroLevel, levels // math.max(1, #team) + Recovery.Growth)
  errands = hasMeans() and 0 or Recovery.Errands
end

-- Gives whether a battle that begins, or is swept, is such an errand rather than another attempt.
function Recovery.Count(isSwept)
  local isErrand = isSwept or errands > 0
  errands = errands - 1
  return isErrand
end

local function lackOfMeans() return errands > 0 and not hasMeans() and anyLevel end
local search = fetching(lackOfMeans)
function Recovery.IsNeeded()
  return hasMeans() or lackOfMeans() and source(anyLevel) and not search.waitsFor()
end

local dressing = { { "Hero", isPoor }, { "Place", shownPoorPlace }, { "Change", otherPiece }, { "Wear", allPlaces } }
Recovery.Way = join({ { "List", function() return hasMeans() and "HeroListName" end } }, meals, spirits(fighters), dressing, search)
