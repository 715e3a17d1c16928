-- The ways to what heroes need: levels, spirits, pieces to wear and to feed to the anvil, skills, each other. Ways.Battles.lua says what
-- a way is.

local Client, Signpost, SkillState = GameClient.Client, GameUI.Signpost, GameClient.SkillUpgradeState

local function lead() return "Heroes/" .. Client.Me.Role.ID end
local function own() return Client.Me:GetMyHero(Client.Me.Role.ID) end

-- Whom the board shows, if they are the player's: no way leads through the pages of others, who may only be looked at.
local function shown()
  local hero = GameUI.CharacterBoard.instance and GameUI.CharacterBoard.ShowHeroInfo
  return hero and hero.IsUnlocked and hero
end
local function isAtStranger()
  local board = GameUI.CharacterBoard.instance
  return board and board.IsWorking and not shown()
end

local function heroes()
  local list = {}
  for _, hero in each(Client.Me:GetMyHeros()) do table.insert(list, hero) end
  return list
end

-- Whom a way wants from the list of heroes may also stand at the side of the board, while another is shown.
function Way.Aside(control)
  local id = tonumber(control:match("^Heroes/(%d+)$"))
  return id and shown() and shown().Data.ID ~= id and Signpost.Find("Company/" .. id)
end

-- The first of some heroes for whom something is so.
local function anyOf(some, isSo)
  return function(task)
    for _, hero in ipairs(some()) do
      if isSo(hero, task) then return "Heroes/" .. hero.Data.ID end
    end
  end
end

-- The player's own hero if something is so for them, else the first of the others, else the own one all the same.
local function bestSuited(isSo)
  return function() return isSo(own()) and lead() or anyOf(heroes, isSo)() or lead() end
end

-- A control while something is so for the hero who is shown; or else the one that this something gives.
local function ifShown(isSo, control)
  return function()
    local found = shown() and isSo(shown())
    return found and (control or found)
  end
end

-- Levels

-- What heroes are fed with on the first evening.
function Way.Potion() return Client.Item[30400] end
local function potions() return Way.Potion().NowAmount end

-- The way to the potions for those of some heroes who are below a level. Where another hero is shown, it leads back to the list.
-- Gives also who is first, as a control or nil.
function Way.Feeding(some, levelOf)
  local function isHungry(hero, task) return potions() > 0 and hero.Level.Level < levelOf(task) end
  local function ifHungry(control)
    return function(task)
      for _, hero in ipairs(some()) do
        if hero == shown() and isHungry(hero, task) then return control end
      end
    end
  end
  local first = anyOf(some, isHungry)
  -- Where heroes are only fed, they have another name than in the list to which the other ways lead.
  local function eater(task)
    local hero = first(task)
    return hero and hero:gsub("^Heroes", "Eaters")
  end
  return {
    { "Hero", first }, { "Hero", eater }, { "Attributes", ifHungry("Tabs/Attributes") }, { "Grow", ifHungry("升级") },
    { "Potion", ifHungry("+100") },
  }, first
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
  local meals = Way.Feeding(heroes, function(task) return isShort(task) and 0 or goal(task) end)
  return Way.Join(meals, Way.Fetching(function(task) return isShort(task) and Way.AnyLevel end))
end

-- Spirits

-- Somebody who can fill a place of the spirit, or has filled them all and can pay for the next step.
local function isReady(hero)
  if not Client.FuncMgr:GetFunc("HeroRating").Unlocked then return false end
  if hero.EquitAllSpiritStones then return hero.Rating:GetUpgradeState() == GameClient.HeroRatingUpgradeState.CanUpgrade end
  for _, place in each(hero.SpiritStones) do
    if place.CanEquip then return true end
  end
end
local function hasStones(hero) return not hero.EquitAllSpiritStones and isReady(hero) end
local function canRise(hero) return hero.EquitAllSpiritStones and isReady(hero) end

-- Gives also who is first, as a control or nil.
function Way.Spirits(some)
  local first = anyOf(some, isReady)
  return {
    { "Hero", first }, { "Page", ifShown(isReady, "Tabs/Spirit") }, { "Stones", ifShown(hasStones, "一键镶嵌") },
    { "Rise", ifShown(canRise, "进阶") },
  }, first
end

-- While nobody is ready, the strongest lacks a stone or the gold for the next step.
local function lackOfSpirit()
  if anyOf(heroes, isReady)() then return nil end
  for _, place in each(heroes()[1].SpiritStones) do
    local stone = place.Slot.Data
    if not place.Equiped then return function(level) return level.Data:Drops(stone) end end
  end
  return Way.AnyLevel
end

-- Another hero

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
  return hero and not canPay(hero) and Way.AnyLevel
end

-- Pieces to wear

-- The first place of the hero for whose number something is so.
local function placeWhere(isSo)
  for place, name in ipairs { "Ring", "Necklace", "Hat", "Robe", "Belt", "Boots" } do
    if isSo(place - 1) then return "Worn/" .. name end
  end
end

-- One for which the bag holds something better.
local function poorPlace(hero) return placeWhere(function(place) return hero:GetRecommondEquip(place) end) end

local dressing = { { "Place", ifShown(poorPlace) }, { "Change", ifShown(poorPlace, "换 装") }, { "Wear", ifShown(poorPlace, "一键换装") } }

-- From a place that the player has opened by themselves.
Way.OpenPlace = { dressing[2], dressing[3] }

-- Gives also who is first, as a control or nil.
function Way.Dressing(some)
  local first = anyOf(some, poorPlace)
  return Way.Join({ { "Hero", first } }, dressing), first
end

-- The anvil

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

-- Where they could wear such a piece from the bag.
local function greenPlace(hero)
  return placeWhere(function(place)
    local piece = hero:GetRecommondEquip(place)
    return piece and not piece.IsPlain
  end)
end

-- What can be laid on the anvil and paid for.
local function material()
  for _, hero in ipairs(heroes()) do
    for _, piece in each(hero.Equips) do
      local next = piece and piece.NextMaterial
      if next then return next.KindID .. "/AnvilMaterial" end
    end
  end
end

-- Whose pieces have to be put on first.
local bareHero = Way.Once(function() return not anyOf(heroes, growingPlace)() and anyOf(heroes, greenPlace)() end)
local function toBareHero() return bareHero() and "HeroListName" end
local function dress() return greenPlace(GameUI.CharacterBoard.ShowHeroInfo) and "去穿戴" end

-- Whoever has laid on more than they can pay for takes some back.
local function excess() return Signpost.Find("获取材料") and "Less" end

local forging = {
  { "Dress", toBareHero }, { "Hero", bareHero }, { "Dress", dress }, { "Place", ifShown(greenPlace) }, { "Piece", ifShown(growingPlace) },
  { "Change", ifShown(greenPlace, "换 装") }, { "Wear", ifShown(greenPlace, "一键换装") }, { "Anvil", ifShown(growingPlace, "强 化") },
  { "Material", material }, { "Excess", excess }, { "Break", "突 破" }, { "Feed", "灌 注" },
}

-- Where stones are found, there are gold and green pieces too when the story asks for them.
local function lackForAnvil()
  if anyOf(heroes, growingPlace)() or anyOf(heroes, greenPlace)() then return nil end
  local stone = Client.Item:FindItemByType(GameClient.ItemType.IntensifyMat)
  return function(level) return level.Data:Drops(stone) end
end

-- Skills

local skillRows = { "First", "Second", "Third", "Fourth", "Fifth" } -- many heroes have only four

-- A skill for whose state something is so.
local function skillWhere(isSo)
  return function(hero)
    for place, skill in each(hero.Skills) do
      if isSo(skill:GetUpgradeState()) then return skillRows[place + 1] .. "/Add" end
    end
  end
end
local growingSkill = skillWhere(function(state) return state == SkillState.CanUpgrade end)
local dearSkill = skillWhere(function(state) return state == SkillState.NoGold end)
local waitingSkill = skillWhere(function(state) return state == SkillState.NoSkillPoint end)
local function skillPoint() return anyOf(heroes, waitingSkill)() and "SkillPoint" end
local raising = { { "Page", ifShown(growingSkill, "Tabs/Skills") }, { "Raise", ifShown(growingSkill) }, waitsFor = skillPoint }

-- Where the heroes' levels let no skill grow, the own hero grows first. Gold and potions are found; points come back by themselves.
local function isLevelLacking()
  return not (anyOf(heroes, growingSkill)() or anyOf(heroes, dearSkill)() or anyOf(heroes, waitingSkill)())
end
local function lackForPractice()
  if anyOf(heroes, growingSkill)() then return nil end
  return (anyOf(heroes, dearSkill)() or isLevelLacking() and potions() == 0) and Way.AnyLevel
end
local practice = Way.Feeding(function() return { own() } end, function() return isLevelLacking() and own().Level.Level + 1 or 0 end)
local whoPractises = bestSuited(growingSkill)
practice[1] = { "Hero", function() return not lackForPractice() and whoPractises() end }

-- The altar

-- Only the first asks for no jade and no higher level.
local function firstAltar()
  local board = GameUI.AltarBoard.instance
  return board and board.ShowAltarType ~= GameUI.AltarType.YingShi and "YingShi"
end
local function freeCall() return not (Client.Altar[1].CanFreeCall or Client.Altar[1].CanCall_1) and "FreeCall" end

Ways.HeroLevelCount = growing()
Ways.HeroRatingCount = Way.Join(Way.Spirits(heroes), Way.Fetching(lackOfSpirit))
Ways.GatherHero = Way.Join({ { "Hero", affordableLead } }, Way.Fetching(lackOfGold))
Ways["TaskOperate 1"] = Way.Join({ { "Hero", bestSuited(poorPlace) } }, dressing)
Ways["TaskOperate 2"] = { { "Call", "开光一次" }, { "Altar", firstAltar }, waitsFor = freeCall }
Ways["TaskOperate 5"] = Way.Join(practice, raising, Way.Fetching(lackForPractice))
Ways["TaskOperate 12"] = Way.Join(forging, Way.Fetching(lackForAnvil))

-- Whom a new feature raises, and what they wear.
local function whoGrows(feature)
  if feature == "UpgradeEquip" then return anyOf(heroes, worthyPlace)() end
  for _, way in each(Client.Guide.GuideList) do
    if way.FuncName == feature then return "Heroes/" .. GameClient.WaysToGrow.WhoGrowsBy(way).Data.ID end
  end
end
local shownWorthyPlace = ifShown(worthyPlace)
local function whatGrows(feature) return feature == "UpgradeEquip" and shownWorthyPlace() end
Halfway.HeroListName = { whoGrows, whatGrows, isAstray = isAtStranger }
