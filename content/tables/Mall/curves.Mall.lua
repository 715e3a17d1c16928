-- What packages, gifts and the activity shops are worth against their prices. A rate says how much of a coin a gem is.

local rates = { [10000] = 0.1, [10100] = 500, [10200] = 1, [10300] = 1, [10350] = 0.2 }

-- In gems; takes the table of items, then numbers and amounts in turn.
function bundleWorth(items, ...)
    local cells, sum = table.pack(...), 0
    for i = 1, cells.n, 2 do sum = sum + (cells[i] and worthInGems(items[cells[i]], cells[i + 1]) or 0) end
    return sum
end

-- How many tenths of its worth something costs; 0 when that is nothing to boast of.
function tenthsToPay(worth, price, coin)
    local tenths = math.ceil(10 * price / rates[coin] / worth)
    return tenths < 10 and tenths or 0
end

function percentBack(worth, price, coin) return 10 * math.floor(10 * worth * rates[coin] / price) end

function marketPrice(item, amount, tenths, coin)
    return math.max(1, tidy(worthInGems(item, amount) * rates[coin] * (tenths > 0 and tenths or 10) / 10))
end
