-- An achievement's number is that of its row in Feat with its step, 1 to 4, behind it. This picks its word from a cell of four.
function ofStep(id, cell) return pick(id % 10, cell:match("(%S+) (%S+) (%S+) (%S+)")) end

function readable(number) return number >= 10000 and number % 10000 == 0 and number // 10000 .. "万" or tostring(number) end
