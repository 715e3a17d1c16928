-- Classes whose objects can sit on nodes, and the fields that a layout stores for them.

local List = {}
List.__index = List

-- An element may be nil, so a list that was given a size remembers it.
function List:GetListSize() return math.max(self.size or 0, #self) end

function SetListSize(list, size, def)
  for place = list:GetListSize(), size + 1, -1 do list[place] = nil end
  for place = 1, size do
    if list[place] == nil and def then list[place] = def() end
  end
  list.size = size
end

-- A field of one of the host's classes, named in full: "System.Int32", "Engine.Color", "Engine.Node".
function LField(name, class, default)
  return { Name = name, Type = typeof(class) or class, Def = function() return default end }
end

-- A list; its element is a field without a name.
function LList(name, element)
  return { Name = name, Type = typeof "System.Collections.ArrayList", EType = element, Def = function() return setmetatable({}, List) end }
end

-- An object of another class of the scripts.
function LObject(name, class)
  return { Name = name, Type = typeof "System.Object", EType = class, Def = function() return class:new() end }
end

function Class(name, fields)
  local class = { Class = name, Assembly = CurrentAssembly }
  class.__index = class

  function class:GetLFields() return fields or {} end

  function class:new()
    local object = setmetatable({}, self)
    for _, field in ipairs(object:GetLFields()) do object[field.Name] = field.Def() end
    return object
  end

  return class
end
