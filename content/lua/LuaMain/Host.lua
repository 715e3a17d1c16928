-- The host's classes by their names: GameClient.Client.Me, GameUI.TextTip.Show("..."), Engine.Node("Name").
-- A class that is missing or not open to scripts is nil.

local function namespace(name)
  return setmetatable({}, { __index = function(classes, class)
    local found = typeof(name .. "." .. class)
    rawset(classes, class, found)
    return found
  end })
end

Engine = namespace "Engine"
Game = namespace "Game"
GameClient = namespace "GameClient"
GameUI = namespace "GameUI"

Vector2, Vector3 = typeof "System.Numerics.Vector2", typeof "System.Numerics.Vector3"
LuaComponent, LuaDelegate = typeof "OrvPlugin.ScriptHost.LuaComponent", typeof "OrvPlugin.ScriptHost.LuaDelegate"
