-- The curves of the tower.

-- A steady player's day has two runs of so many kills, which reach the floor's mark; that is this share of the day's experience.
towerKills, towerShare = 90, 0.2

function towerExp(level) return math.max(1, floor(towerShare * playerExpADay(level) / (2 * towerKills) + 0.5)) end

-- Slots 1 to 3 are the floor's foes, 4 is an elite among them, 5 the keeper.
function towerEnemy(slot, foes, keeper)
    return slot == 5 and keeper or tonumber(pick(slot, foes:match("(%d+) (%d+) (%d+) (%d+)")))
end

-- Life is counted in soldiers of the floor's level. The last keeper has less, for it strikes much harder than the others.
function towerLife(slot, level, rank)
    local first, each = table.unpack(builds.soldier.Life)
    local keeper = level < 60 and 34 or level < 90 and 54 or level < 99 and 64 or 42
    return tidy(pick(slot, 1, 1, 0.8, 2.4, keeper) * (first + each * level) * (0.88 + 0.12 * rank) * foeStrength(level))
end

-- Slots 1 to 7 are left by the foes, 8 by the elite. No item may stand in two slots.
function towerItem(slot, level, rating)
    local potion = level < 45 and 30400 or 30401
    local material = 50100 + 100 * (level // 2 % 6) + math.max(1, (rating - 1) // 4)
    return pick(slot, 10100, potion, material, 33300, 31200, 90400, 90600, 30300)
end
function towerAmount(slot, level)
    return pick(slot, tidy(goldADay(level) / 127), level < 45 and 3 or 1, 1, 1, 4 + level // 10, 1, 1, 2 + level // 10)
end
