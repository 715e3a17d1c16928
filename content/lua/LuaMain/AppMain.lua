-- Routines: functions that take their time. While one is under way, the game holds back what would pop up.
--
--   AppMain.Start(function()
--     GameUI.TextTip.Show("三")
--     AppMain.Wait(1)
--     GameUI.TextTip.Show("二")
--   end)

AppMain = {}
local running = 0

local function continue(routine)
  local isFine, result = coroutine.resume(routine)
  if coroutine.status(routine) ~= "dead" then
    GameClient.Client.ModLua:After(result, function() continue(routine) end)
    return
  end
  running = running - 1
  if not isFine then error(result, 0) end
end

function AppMain.Start(routine)
  running = running + 1
  continue(coroutine.create(routine))
end

-- Lets some seconds of game time pass; only within a routine.
AppMain.Wait = coroutine.yield

function AppMain:GetCoroutinesCount()
  return running
end
