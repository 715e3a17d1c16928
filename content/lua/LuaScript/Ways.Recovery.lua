-- After a defeat those who fought put on what the bag holds, raise their spirits and grow before they go back: as far as the potions bring
-- them all alike, and at least two levels beyond their average. Whoever has nothing left to do it with first wins some old levels again,
-- for what is found there.

local Client = GameClient.Client

Recovery = { Growth = 2, Errands = 3 }
local errands = 0

local function fighters()
  local list = {}
  for _, hero in each(Client.Me:GetMyHeros()) do
    if Client.Campaign.Team:IsInTeam(hero.Data.ID) then table.insert(list, hero) end
  end
  return list
end

local meals, isHungry = Way.Feeding(fighters, function() return Recovery.Level end)
local spirits, isReadyToRise = Way.Spirits(fighters)
local dressing, isPoor = Way.Dressing(fighters)
local function hasMeans() return isHungry() or isReadyToRise() or isPoor() end

-- How many potions it takes until each of a team has a level.
local function price(team, level)
  local potions = 0
  for _, hero in ipairs(team) do
    local missing = math.max(0, hero.Level:GetExpByLevel(level - 1) - hero.Level.Exp)
    potions = potions + math.ceil(missing / Way.Potion().ItemParam)
  end
  return potions
end

function Recovery.Begin()
  local levels, team = 0, fighters()
  for _, hero in ipairs(team) do levels = levels + hero.Level.Level end
  local level, most = levels // math.max(1, #team) + Recovery.Growth, Client.Me.MaxHeroLevel
  while level < most and price(team, level + 1) <= Way.Potion().NowAmount do level = level + 1 end
  Recovery.Level = math.min(level, most)
  errands = hasMeans() and 0 or Recovery.Errands
end

-- Gives whether a battle that begins, or is swept, is such an errand rather than another attempt.
function Recovery.Count(isSwept)
  local isErrand = isSwept or errands > 0
  errands = errands - 1
  return isErrand
end

local function lackOfMeans() return errands > 0 and not hasMeans() and Way.AnyLevel end
local search = Way.Fetching(lackOfMeans)
function Recovery.IsNeeded()
  return hasMeans() or lackOfMeans() and Way.Source(Way.AnyLevel) and not search.waitsFor()
end

Recovery.Way = Way.Join({ { "List", function() return hasMeans() and "HeroListName" end } }, meals, spirits, dressing, search)
