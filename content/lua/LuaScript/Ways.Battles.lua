-- The way through the screens to each kind of task, from the task panel on. The guide points at the last stop that is within reach, so it
-- takes up the thread wherever the player is.
-- A stop is a name, by which Lessons.lua gives it words, and a control: its text or the end of its path, or a function that gives one.
-- Where nothing but time can help, the way's waitsFor names what is lacking, and the finger rests.

-- Here are the ways into battles, also into those that drop what somebody is short of.

local Client, Elite = GameClient.Client, GameClient.CampaignType.Elite

-- What makes ways, for the files that follow too.
Way = {}

-- Several ways as one.
function Way.Join(...)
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

-- Has a function of the task worked out once in each look of the guide: many stops of a way ask the same of all heroes and levels.
function Way.Once(find)
  local look, asked, found
  return function(task)
    if not found or look ~= Way.Look or asked ~= task then
      look, asked, found = Way.Look, task, table.pack(find(task))
    end
    return table.unpack(found, 1, found.n)
  end
end

local function potion()
  for _, item in each(Client.Item:GetItems(GameClient.ItemType.StaminaPotion)) do
    if item.NowAmount > 0 then return item end
  end
end

-- Whether the player lacks the stamina for a level.
local function isTiring(level) return level and level:GetEnterState() == GameClient.CampaignEnterState.NeedStamina end
local function isTooTiring(level) return isTiring(level) and not potion() and "Stamina" end

-- Whoever presses on all the same is offered their potions.
local function drink()
  local offered = isTiring(GameUI.GameLevelInfoDialog.battleLevel) and potion()
  return offered and "+" .. offered.ItemParam
end

-- On the map, or with whoever knows the way there. The list of all great levels names the chapters as well, but leads nowhere.
local function chapterOf(level) return not GameUI.DungeonsQueryDialog.ins and level.Data.Chapter.Name end
local function chapter(task) return chapterOf(Client.Campaign[tonumber(task.GoalParam)]) end
local function level(task) return task.GoalParam .. "/Stand/Lantern" end
local function chief(task) return task.GoalParam .. "/Stand/Chief" end

-- To the strong chiefs, who stand behind a tab of the chapters that have been won.
-- The next of them, or for whoever has beaten them all the last that can be fought again today.
local function eliteLevel()
  local now = Client.Campaign:GetChapterToFight(Elite)
  local new = now:GetNowCampaign()
  local level = new and new.MyInfo or now.LastCampaign
  while level and level.RemainPlayTimes < 1 do level = level.PrevCampaign end
  return level
end
local function eliteChapter()
  local level = eliteLevel()
  return level and chapterOf(level)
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

-- Somebody who could still join the team that is being put together, or the tab of all if another one hides them.
local function newcomer()
  local board = GameUI.FightPrepareBoard.instance
  if not board or not board.HasRoom then return nil end
  for _, hero in each(Client.Me:GetMyHeros()) do
    if not hero.IsWorking and not board.TeamInfo:IsInTeam(hero.Data.ID) then
      local entry = "Offered/" .. hero.Data.ID
      return board.tabs.Current > 0 and not GameUI.Signpost.Find(entry) and "全部" or entry
    end
  end
end

local function fight() return not newcomer() and "开始战斗" end

-- The last won level that helps and can be swept, or else fought again, or else would be if it weren't so tiring, or else the next one if
-- that helps; gives also what has to be pressed there.
function Way.Source(helps)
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
function Way.Fetching(lack)
  local goal = Way.Once(function(task)
    local helps = lack(task)
    if helps then return Way.Source(helps) end
  end)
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
    { "Chapter", towards(chapterOf) },
    { "Chief", towards(function(level) return level.Data.MapID .. "/Stand/Chief" end) },
    { "Sweep", towards(ifShown) }, { "Drink", towards(drink) }, { "Join", towards(newcomer) }, { "Fight", towards(fight) },
    waitsFor = function(task) return isTooTiring(goal(task)) end,
  }
end
function Way.AnyLevel(level) return level.ClearRank > 0 end

-- For whoever goes on to another battle while a reward waits at home.
local function challengeChosen() return not isTooTiring(GameUI.GameLevelInfoDialog.battleLevel) and "挑战" end
AnotherBattle = { { "Challenge", challengeChosen }, { "Drink", drink }, { "Join", newcomer }, { "Fight", fight } }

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
}

local function forge() return Client.Equip.CanForge and "开炉打造" end

-- Between the entry of a new feature and where it lies: a chapter that has strong chiefs, a hero whom it raises, the smith's work. The
-- feature is no news before the first of these is there. Whoever isAstray in there is led back first.
Halfway = { AdventureWorldName = { eliteChapter }, EnchantName = { forge } }
