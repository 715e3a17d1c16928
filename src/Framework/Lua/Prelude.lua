-- Runs first in every environment. It says how scripts use host objects, and takes away whatever reaches past the game:
-- files, processes, the environment's own inside, and compiled scripts, which nobody can check.
local host, registry = host, debug.getregistry()
local getmetatable, rawset, type, error, load = getmetatable, rawset, type, error, load

local function finish(ok, ...)
  if ok then return ... end
  error((...), 0)
end

local function method(name)
  return function(self, ...) return finish(host.call(self, name, ...)) end
end

-- What every host object's metatable needs: the library's mark, and the release of the object.
local marks = {}
for key, value in pairs(getmetatable(host.probe)) do
  if type(key) == "userdata" or key == "__gc" then marks[key] = value end
end
host.probe = nil

local function kind(members)
  for key, value in pairs(marks) do members[key] = value end
  members.__metatable = "host object"
  members.__newindex = function(self, key, value) finish(host.set(self, key, value)) end
  members.__tostring = function(self) return finish(host.text(self)) end
  members.__eq = function(a, b) return finish(host.same(a, b)) end
  return members
end

local operators = { __add = "op_Addition", __sub = "op_Subtraction", __mul = "op_Multiply", __div = "op_Division", __lt = "op_LessThan", __le = "op_LessThanOrEqual" }

local function objects()
  local methods = {}
  local members = kind {
    __index = function(self, key)
      local known = methods[key]
      if known then return known end
      local value, isMethod = finish(host.get(self, key))
      if not isMethod then return value end
      methods[key] = method(key)
      return methods[key]
    end,
    __call = method "Invoke",
    __len = function(self)
      local isList, count = host.get(self, "Count")
      return isList and count or finish(host.get(self, "Length"))
    end,
    __unm = function(self) return finish(host.operate("op_UnaryNegation", self)) end,
  }
  for event, name in pairs(operators) do
    members[event] = function(a, b) return finish(host.operate(name, a, b)) end
  end
  return members
end

-- A type object gives the static members of its class, and called it makes an object.
local statics = setmetatable({}, { __mode = "k" })
local classes = kind {
  __index = function(self, key)
    local methods = statics[self]
    if not methods then methods = {} statics[self] = methods end
    local known = methods[key]
    if known then return known end
    local value, isMethod = finish(host.get(self, key))
    if not isMethod then return value end
    methods[key] = function(...) return finish(host.call(self, key, ...)) end
    return methods[key]
  end,
  __call = function(self, ...) return (finish(host.new(self, ...))) end,
}

-- The library asks the registry for a class's metatable by the full name when it hands over its first object.
setmetatable(registry, {
  __index = function(_, name)
    if type(name) ~= "string" or not name:find(", ", 1, true) then return nil end
    local members = name:find("^System%.RuntimeType,") and classes or objects()
    rawset(registry, name, members)
    return members
  end,
})

function typeof(object) return finish(host.class(object)) end -- the host takes this name for its own and keeps it as "cstype"
function print(...)
  local texts = table.pack(...)
  for i = 1, texts.n do texts[i] = tostring(texts[i]) end
  host.log(table.concat(texts, "\t"))
end

-- Replaces the body of a method of the host, private ones too. Among several of a name choose by "Name(Int32, String)".
-- The function gets the object first, unless the method is static. Returns a function that runs the original body.
function hotfix(class, name, body)
  local replacement = finish(host.replace(class, name, body))
  return function(...) return finish(host.original(replacement, ...)) end
end

function unfix() finish(host.undo()) end

local globals = _G
function globals.load(chunk, name, _, environment) return load(chunk, name, "t", environment or globals) end

local function source(name)
  local text = finish(host.read(name))
  if not text then return "no script '" .. name .. "'" end
  local run, fault = load(text, "@" .. name, "t", globals)
  return run or error(fault, 0), name
end

package.searchers = { package.searchers[1], source }
package.path, package.cpath, package.loadlib, package.searchpath = "", "", nil, nil
os = { time = os.time, date = os.date, clock = os.clock, difftime = os.difftime }
string.dump = nil
io, debug, luanet, loadfile = nil, nil, nil, nil
package.loaded.io, package.loaded.debug, package.loaded.luanet, package.loaded.os = nil, nil, nil, os

-- The host's own global functions.
cstype = typeof
local function open(name) return function(...) return (finish(host[name](...))) end end
typeof, dofile, isnull, array = open "find", open "dofile", open "isnull", open "array"
globals.host = nil
