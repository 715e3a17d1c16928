-- Runs first, before the scripts that mend the game arrive. LuaVersion tells them what they can count on.

-- The host calls it at each logout, before it ends all scripts.
function ReleaseHotfix()
  unfix()
end
