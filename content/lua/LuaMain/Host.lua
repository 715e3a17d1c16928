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

-- Goes through a list or array of the host: for place, hero in each(Client.Me:GetMyHeros()) do ... end
function each(list)
  return function(_, place)
    if place + 1 < #list then return place + 1, list[place + 1] end
  end, nil, -1
end
