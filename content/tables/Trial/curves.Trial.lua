-- The curves of the trials. A level's number is its chapter's and a step from 1 to 8: 421003.

-- The player level that each step asks for, by kind. Those of equipment follow the lands' sets.
local enterLevels = {
    { 14, 22, 30, 40, 50, 60, 75, 90 },
    { 17, 23, 30, 45, 53, 60, 75, 90 },
    { 24, 30, 38, 45, 60, 68, 75, 90 },
}
function trialLevel(kind, id) return enterLevels[kind][placeOf(id)] end

local names = {
    { "开镰", "打场", "扬谷", "过筛", "装车", "押运", "入仓", "封囤" },
    { "拣矿", "生火", "熔铁", "锻打", "淬水", "回火", "开光", "落款" },
    { "闻鸣", "拂锈", "问名", "试锋", "断水", "斩风", "藏刃", "无剑" },
}
function trialName(kind, id) return names[kind][placeOf(id)] end

function trialChief(chiefs, id) return tonumber(pick(1 + (placeOf(id) - 1) % 4, chiefs:match("(%d+) (%d+) (%d+) (%d+)"))) end

-- How much of DailyIncome the trials give, over a week in which every chapter is won twice on each of its days.
trialShare = { potions = 0.25, dust = 0.25, refining = 0.3, hammer = 0.4, material = 0.05 }

-- The cell "DropItems". `wins` is how often the chapter is won in a day, on average.
function trialDrops(chapter, level, step, wins)
    local qualities = equipQualities[step]
    local function piece(make, place, quality, average, isShown)
        return drop((100000 + 100 * step + 10 * make + place) * 10 + quality, average, isShown)
    end
    local list
    if chapter == 411 then
        local potion, exp = table.unpack(level < 30 and { 30400, 100 } or { 30401, 1000 })
        list = { dropAtLeastOne(potion, trialShare.potions * 5 * heroExpADay(level) / exp / wins), drop(30402, level / 500), drop(30100, 1) }
    elseif chapter == 412 then
        list = { drop(30200, 0.4 + level / 150), dropAtLeastOne(31301, 0.8 + level / 60), drop(31302, level / 200) }
    elseif chapter == 413 then
        list = { dropAtLeastOne(31200, trialShare.dust * dustADay(level) / wins), drop(40200, 0.5 + level / 60), drop(41101, level / 30) }
    elseif chapter == 431 then
        list = {
            drop(61000 + math.max(3, step), 0.4), drop(10370, 0.3 + level / 200),
            dropAtLeastOne(60102 + 3 * step, trialShare.material * materialADay(level) / wins),
        }
        for place = 1, 6 do
            for make = 0, 1 do list[#list + 1] = piece(make, place, qualities[1] + 1, place <= 2 and 0.06 or 0.02, place <= 2) end
        end
    else
        local first, winsOfKind = 2 * (chapter % 10) - 1, 22 / 7 -- the three chapters of equipment share stones and hammers
        list = {}
        for place = first, first + 1 do
            for make = 0, 1 do list[#list + 1] = piece(make, place, qualities[1], 0.15) end
        end
        list[#list + 1] = dropAtLeastOne(30301, trialShare.refining * refiningADay(level) / 5 / winsOfKind)
        list[#list + 1] = drop(60200 + math.min(qualities[1] + 1, qualities[2]), trialShare.hammer * hammerADay(level) / winsOfKind)
    end
    return "[" .. table.concat(list, ",") .. "]"
end
