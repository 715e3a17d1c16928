-- What the shops ask. Goods have a worth in gems, and every coin its rate: a mode should bring about 500 of its coin a day.

local rates = { [10100] = 500, [10200] = 1, [10300] = 1, [30100] = 1.5, [30300] = 1.25, [31200] = 2, [40200] = 0.25, [41001] = 0.01 }
for material = 60119, 60124 do rates[material] = 1.4 end

-- For goods that no market sells at a price of its own.
local worths = {
    [10100] = 1 / 500, [10200] = 1, [20801] = 0,
    [30300] = 0.4, [30301] = 2.4, [30302] = 11, [30600] = 20, [30801] = 10, [31200] = 0.5, [32000] = 3, [60300] = 40, [30905] = 300,
    [31302] = 20, [31304] = 60, [80001] = 90, [80003] = 130, [23101] = 6, [23102] = 10, [23103] = 16,
    [9018001] = 200, [9018002] = 40, [9021001] = 750, [9021002] = 750,
}

local function worth(item)
    local id, kind, rating = item.ID, item.ItemType, item.Rating
    if worths[id] then return worths[id] end
    if kind == 401 then return 6 + 2 * rating end
    if kind == 501 then return 0.8 * 3 ^ (rating - 1) end
    if kind == 601 then return 0.6 + 0.25 * ((id - 60101) // 3) end
    if kind == 602 then return 0.8 * 4 ^ math.min(rating - 1, 2) end -- from the third grade on, battles leave as many of each
    if kind == 610 then return 8 * (id - 61000) end
    if kind == 203 then return forgeGold(item.ItemParam) / 500 + 4 * rating ^ 2 end
    return item.Gems
end

function worthInGems(item, amount) return worth(item) * amount end

-- A fifth below the market. Great potions are cheap for gold, so that a new hero soon walks beside the others.
function shopPrice(item, amount, coin)
    local share = coin == 10100 and item.ItemType == 304 and item.Rating > 2 and 0.28 or 0.8
    return tidy(share * worth(item) * amount * (rates[coin] or 10))
end

-- The levels at which a land's materials are wanted.
function landFrom(step) return math.max(1, equipLevels[step] - 4) end
function landTo(step) return step < 7 and equipLevels[step + 1] or 100 end
