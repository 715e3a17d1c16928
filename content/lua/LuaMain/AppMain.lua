-- Routines: functions that take their time. While one is under way, the game holds back what would pop up.
--
--   AppMain.Start(function()
--     GameUI.TextTip.Show("三")
--     AppMain.Wait(1)
--     GameUI.TextTip.Show("二")
--   end)

AppMain = {}
local running = {}

local function continue(routine)
  if not running[routine] then return end
  local isFine, result = coroutine.resume(routine)
  if coroutine.status(routine) ~= "dead" then
    GameClient.Client.ModLua:After(result, function() continue(routine) end)
    return
  end
  running[routine] = nil
  if not isFine then error(result, 0) end
end

-- Gives the routine, for Stop.
function AppMain.Start(body)
  local routine = coroutine.create(body)
  running[routine] = true
  continue(routine)
  return routine
end

function AppMain.Stop(routine) running[routine] = nil end

-- Lets some seconds of game time pass; only within a routine.
AppMain.Wait = coroutine.yield

-- Waits until something is so, or at most some seconds.
function AppMain.Until(isSo, seconds)
  local time = GameClient.Client.ModLua.Time
  local last = time.Now + (seconds or math.huge)
  while time.Now < last and not isSo() do AppMain.Wait(0.05) end
end

function AppMain:GetCoroutinesCount()
  local count = 0
  for _ in pairs(running) do count = count + 1 end
  return count
end
