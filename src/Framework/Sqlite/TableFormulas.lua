-- Reckons the computed cells of the game's tables. Gives two functions to TableFormulas.cs.

setmetatable(_G, { __index = function(_, name) error('"' .. tostring(name) .. '" is not known', 2) end })

-- Makes the rows of a table known to formulas, by their first column: Hero[8001].Name.
local function publish(name, columns)
    local rows = {}
    rawset(_G, name, setmetatable(rows, { __index = function(_, key) error(name .. " has no row " .. tostring(key), 2) end }))
    return function(...)
        local row, values = {}, { ... }
        for i = 1, columns.Length do row[columns[i - 1]] = values[i] end
        if rawget(rows, values[1]) == nil then rows[values[1]] = row end
    end
end

-- Makes a function of a row's formulas. It gives all cells; or, after a mistake, false, its column and what it was.
-- The formula of the third column stands in the third line.
local function compile(text)
    local formulas, fault = load(text, "=row")
    local function explain(message)
        local line = 0
        for level = 2, 40 do
            local place = debug.getinfo(level, "Sl")
            if not place then break end
            if place.source == "=row" then line = place.currentline end
        end
        return { line, message }
    end
    if not formulas then
        local line, message = fault:match("^row:(%d+): (.*)")
        return function() return false, tonumber(line), message end
    end
    return function(...)
        local results = table.pack(xpcall(formulas, explain, ...))
        if results[1] then return table.unpack(results, 1, results.n) end
        local line, message = results[2][1], tostring(results[2][2])
        return false, line, (message:gsub("^row:%d+: ", ""))
    end
end

return publish, compile
