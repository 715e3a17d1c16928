-- An achievement's number is that of its row in Feat with its step, 1 to 4, behind it. This picks its word from a cell of four.
function ofStep(id, cell) return pick(id % 10, cell:match("(%S+) (%S+) (%S+) (%S+)")) end

function readable(number) return number >= 10000 and number % 10000 == 0 and number // 10000 .. "万" or tostring(number) end

-- The page of its screen on which a task is done: the elite levels are on the adventure's second.
function taskPage(taskType) return taskType == "PlayElite" and "1" or "" end

-- What stays in the bag, or on the player's picture, from a stretch of the road to the west (the first rows of Task).
function keepsake(id)
    return ({ [2] = 32101, [4] = 70003, [5] = 70001, [6] = 70002, [8] = 70006, [12] = 30700, [13] = 20502, [15] = 32103, [16] = 70004,
        [18] = 20701, [20] = 32303 })[id]
end

-- What a stretch of the road to the west pays, five levels after the last: half of the gold that comes once with them, and late, when levels
-- take their time, up to four fifths.
function roadGold(level) return tidy((2.5 + math.max(0, level - 65) / 20) * goldOnce(level)) end
