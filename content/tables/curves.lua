-- The curves of the game. Tables reckon their numbers with these functions, so a price or a pace is changed here, once.
-- World.md shows what comes of them.

-- Helpers

function floor(x) return math.floor(x + 1e-9) end

-- Rounds a number so that players can read it: 12345 becomes 12300.
function tidy(x)
    local step = 1
    while x / step >= 1000 do step = step * 10 end
    if x / step >= 200 then step = step * 5 end
    return math.max(1, floor(x / step + 0.5)) * step
end

-- What a curve gives for all levels from the first to this one.
function sum(curve, first, last)
    local total = 0
    for level = first, last do total = total + curve(level) end
    return total
end

-- Which of some ascending numbers is reached: reached(25, 1, 10, 20, 30) is 3.
function reached(value, ...)
    local count = 0
    for _, mark in ipairs { ... } do if value >= mark then count = count + 1 end end
    return count
end

-- One of several things by its number: pick(2, "屑", "片") is "片".
function pick(number, ...) return (select(number, ...)) end

-- Time

-- The days that a steady player who pays nothing needs for a player level: 20 levels on the first day, 60 in a month, 100 in a season.
function days(level) return 0.02 + 0.0003 * level * level end

-- What such a player earns in a day at this level, and what else comes once with the level: first victories, tasks, presents.
function playerExpADay(level) return 800 + 60 * level end
function heroExpADay(level) return 1000 + 100 * level end -- for each of five heroes, potions included
function goldADay(level) return 20000 + 2200 * level + 7 * level * level end
function spiritADay(level) return 12 + 0.0215 * level ^ 2.2 end
function soulADay(level) return 20 + 0.4 * level end
function dustADay(level) return level < 25 and 10 or 50 + 1.2 * level end
function materialADay(level) return 30 + math.min(level, 45) end -- later sets last for weeks
function refiningADay(level) return 22 + 1.5 * level end
function hammerADay(level) return 17 + 0.45 * level end
function badgeADay(level) return level < 50 and 0 or 28 end
function goldOnce(level) return 8000 + 2500 * level end
function spiritOnce(level) return 8 + 2 * level end
function materialOnce(level) return 40 end

-- Levels

function playerStep(level) return tidy(days(level) * playerExpADay(level)) end
function heroStep(level) return tidy(0.8 * days(level) * heroExpADay(level)) end

-- A newcomer's bag is full of potions, so the first levels of heroes take more than their share of a day.
function heroLevel(level) return math.max(heroStep(level), math.min(220, 20 + 20 * level)) end

--- A pet is worth two heroes of its own level. So one that lives on battles alone stays at six tenths of its owner's, and is worth one.
function petStep(level)
    local owner = level / 0.6
    return tidy(0.5 * days(owner) * heroExpADay(owner) / 0.6)
end

-- Heroes. The ranks 1 to 7 are stars, the ratings 1 to 16 grades of the spirit.

function rankStones(rank) return ({ 20, 40, 80, 130, 200, 300, 300 })[rank] end
function ratingGold(rating) return tidy(300 * rating ^ 2.1) end

-- How much a rating adds to every attribute, in levels.
function ratingWorth(rating) return 2.5 * (rating - 1) + 0.1 * (rating - 1) ^ 2 end

-- Soul stones for the points of a rank's meridian: together they are the stones of the rank.
function meridianPoints(rank) return math.min(9, rank + 3) end
function meridianStones(rank, level)
    local points, total = meridianPoints(rank), rankStones(rank)
    local function upTo(point) return floor(total * point * (point + 3) / (points * (points + 3)) + 0.5) end
    return upTo(level) - upTo(level - 1)
end

-- A spirit stone for a place: each suit begins with another family. A new grade comes with every third rating, and the highest for the last
-- step: one of it is three of the grade below. The last rating needs no stones, as none follows.
lastStep = 15
function spiritStone(suit, rating, place)
    if rating > lastStep then return nil end
    return 50100 + 100 * ((suit + place) % 6) + (rating == lastStep and 6 or 1 + (rating - 1) // 3)
end
function spiritAmount(rating) return rating == lastStep and 1 or 1 + (rating - 1) % 3 end
function spiritLevel(rating, place) return rating == 1 and place or 6 * (rating - 1) + place - 3 end

function talentStep(rating, level) return level == 0 and 10 or tidy((6 + 3 * rating) * level ^ 1.5) end
function talentTotal(rating, level) return level < 1 and 0 or sum(function(l) return talentStep(rating, l) end, 1, level - 1) end

-- Skills of heroes grow to level 100, those of artifacts with their forty levels, all others to 20. Their gold: for the first level, and how
-- much more each further one costs.
function skillLevels(id) return id // 100000 >= 8 and 100 or id // 1000 == 710 and 41 or 20 end
function skillGold(id)
    if id // 100000 < 8 then return "0|0" end
    return ({ "40|16", "50|20", "60|26", "80|34" })[id % 100] or "60|20"
end

-- Most of what a skill does comes from its owner's attack, and its text says how much: "造成$1点伤害" becomes "造成115%物攻+$1点伤害".
function skillWords(words, physical, magic)
    if physical + magic == 0 then return words end
    local share = physical > 0 and ("%g%%物攻+"):format(100 * physical) or ("%g%%法攻+"):format(100 * magic)
    local function tell(amount) return share .. amount end
    return (words:gsub("%$%d点伤害", tell):gsub("%$%d点生命", tell))
end

-- Histories: the soul stones for the first to the sixth, and what the first effect of a skill gains, half of what it is at level 1.
function historyStones(place) return ({ 5, 10, 15, 20, 30, 40 })[place] end
function historyBonus(effects)
    local first = tonumber(effects:match("^[%d.]+"))
    return first < 10 and 0.5 or floor(first / 2)
end

-- In the skill's own measure: "呆立$1秒" lasts longer, "攻击降低$1%" takes away more.
function historyWords(words, more)
    if words:find("$1秒", 1, true) then return ("更强：延长%g秒。"):format(more) end
    local verb = words:match("(提高)%$1%%") or words:match("(降低)%$1%%")
    return verb and ("更强：再%s%g%%。"):format(verb, more) or ("更强：威力提高%g点。"):format(more)
end

-- Equipment. Its number tells its step (0 to 7), its make (0 for the body, 1 for the mind) and its place (1 to 6): 100312.

function equipStep(id) return id // 100 % 100 end
function equipMake(id) return id // 10 % 10 end
function equipPlace(id) return id % 10 end
equipLevels = { [0] = 1, 10, 20, 30, 45, 60, 75, 90 }
equipQualities = { [0] = { 1, 2 }, { 1, 3 }, { 1, 4 }, { 2, 4 }, { 2, 5 }, { 3, 5 }, { 3, 6 }, { 4, 6 } }

-- What a piece adds to an attribute, growing with its level and quality; nil when pieces of its kind don't have it.
function equipWorth(id, rating, attribute)
    local places = ({
        [0] = { { PAttack = 1 }, { PAttack = .6, Hit = .5 }, { Life = .7, PArmor = .6 }, { Life = 1, PArmor = 1 }, { Life = .8, Tough = .5 }, { PArmor = .7, Dodge = .5 } },
        [1] = { { MAttack = 1 }, { MAttack = .6, MCritical = .4 }, { Life = .7, MArmor = .6 }, { Life = .9, MArmor = 1 }, { Life = .8, See = .5 }, { MArmor = .7, Dodge = .5 } },
    })[equipMake(id)]
    local share = places[equipPlace(id)][attribute]
    if not share then return nil end
    local strength = (4 + 0.9 * equipLevels[equipStep(id)]) * (0.7 + 0.3 * rating)
    local unit = ({ Life = 9, PAttack = 1.1, MAttack = 1.1, PArmor = 0.7, MArmor = 0.7 })[attribute] or 0.35
    return floor(strength * share * unit + 0.5)
end
function gearScore(id, rating) return tidy((10 + 3.2 * equipLevels[equipStep(id)]) * (0.7 + 0.3 * rating)) end
function forgeGold(id) return tidy(300 + 12 * equipLevels[equipStep(id)] ^ 1.8) end

-- Intensifying: the experience at which a level is complete is the same at all qualities, which only end later. Each point costs Equip.GoldForExp.
function intensifyExp(level) return (level + 1) * (level + 2) end
function intensifyEnd(rating) return 5 * rating end

-- How far a steady player's pieces are. The first steps are soon over; later nobody changes to a new one before it takes over enough points.
function intensifiedAtPace(level, step, rating)
    local since = (level - equipLevels[step]) * rating
    return step < 6 and math.min(intensifyEnd(rating), since // 3) or 6 + since // 5
end

-- Items

-- The page of the bag for a kind of item; 1 is money, 6 rewards that turn into something else at once.
function itemClass(kind)
    if kind < 200 and kind ~= 121 then return 1 end
    if kind < 300 and kind ~= 214 or kind == 313 or kind == 800 then return 6 end
    if kind == 401 then return 3 end
    if kind == 501 then return 4 end
    if kind == 402 or kind == 312 or kind == 303 or kind == 309 or kind == 320 or kind > 600 and kind < 700 then return 5 end
    if kind == 701 then return 7 end
    return kind >= 1000 and kind < 1100 and 8 or 2
end

-- The kinds whose better grades are fused from lesser ones; the handbook shows how.
function isFusible(kind) return kind == 303 or kind == 304 or kind == 501 or kind == 602 end

-- Frames and titles, of which one is enough.
function isWorn(kind) return kind >= 321 and kind <= 323 end

-- Where a kind of item comes from: 1 adventures, 4 the altar, 5 and 6 the trials of supplies and of equipment.
function getWay(kind, id)
    if id >= 23000 and id < 23200 then return 4 end -- mounts and their bells
    return ({ [401] = 4, [402] = 4, [304] = 5, [302] = 5, [303] = 6, [602] = 6, [610] = 6, [501] = 1, [601] = 1 })[kind] or 0
end

-- The screen where a kind of item, or a single one, is won, what the way there is called, its icon, and the feature that has to be open.
local screens = {
    [102] = { "DailyTaskDialog", "每日任务", 39, "Task.DailyTask" }, [103] = { "ArenaBoard", "练武台", 4, "Arena" },
    [104] = { "ConquestBoard", "远征", 11, "Conquest" }, [105] = { "GuildBoard", "帮会", 19, "Guild" },
    [106] = { "GloryBoard", "封神台", 31, "Glory" }, [109] = { "MineBoard", "矿洞", 26, "Mine" },
    [111] = { "DailyTaskDialog", "每周任务", 35, "Task.DailyTask" }, [112] = { "PinnacleArenaBoard", "巅峰竞技场", 4, "PinnacleArena" },
    [31100] = { "AnnouncementDialog", "活动", 2 }, [315] = { "RingTaskDialog", "跑环", 12, "RingTask" },
    [333] = { "DailyTaskDialog", "每日任务", 39, "Task.DailyTask" }, [1103] = { "DailyTaskDialog", "每日任务", 39, "Task.DailyTask" },
    [1104] = { "ExpTowerMainBoard", "锁妖塔", 40, "ExpTower" }, [30906] = { "DiamondDialog", "VIP特权", 46 },
    [60150] = { "TreasureRuleDialog", "寻宝", 41, "Treasure" }, [80002] = { "DailyTaskDialog", "每周任务", 35, "Task.DailyTask" },
    [9022001] = { "NoticeDialog", "公告", 29 },
}
function wayTo(id, kind, getWay)
    return getWay == 4 and { "AltarBoard", "祭坛", 3 } or screens[id] or screens[kind] or { "", "" }
end

-- Artifacts, the money tree, badges, mantras, exclusive equipment

function artifactExp(level) return tidy(40 * (level + 1) ^ 2.1) end
function treeExp(level) return 10 * level + 3 * level * (level + 1) // 2 end
function badgeGold(level) return tidy(600 * level ^ 1.5) end
function mantraExp(level) return tidy(800 * (level + 1) ^ 2) end
function exclusiveExp(level) return 30 * (level + 1) + 5 * level * (level + 1) end

-- What a hero's own equipment adds: two levels' worth of each attribute, and a third of one with each of its levels.
function exclusiveWorth(build, attribute)
    local each = builds[build][attribute]
    return each and string.format("%g|%g", floor(2 * each[2] + 0.5), floor(each[2] * 3.3 + 0.5) / 10)
end

-- The effects of a skill, the first half as strong again, in whole points: "40|9" becomes "60|14".
function stronger(effects)
    local function more(points) return floor(1.5 * points + 0.5) end
    return (effects:gsub("^([%d.]+)|([%d.]+)", function(a, b) return more(a) .. "|" .. more(b) end))
end

-- Cells that hold a list, such as "Life 200|0, PAttack 5|1": the part of this name, or nil.
function part(list, name) return list and (list .. ","):match("%f[%w]" .. name .. " ([^,]+),") end

-- Fighters: life, attacks and armors at level 1 and what each level adds. Ranks make them grow faster by a share.
builds = {
    warrior  = { Life = { 620, 46 }, PAttack = { 62, 5.6 }, PArmor = { 20, 2.0 }, MArmor = { 15, 1.5 } },
    assassin = { Life = { 500, 38 }, PAttack = { 72, 6.6 }, PArmor = { 14, 1.4 }, MArmor = { 13, 1.3 } },
    archer   = { Life = { 470, 36 }, PAttack = { 68, 6.3 }, PArmor = { 12, 1.2 }, MArmor = { 13, 1.3 } },
    mage     = { Life = { 460, 35 }, MAttack = { 70, 6.4 }, PArmor = { 11, 1.1 }, MArmor = { 20, 2.0 } },
    healer   = { Life = { 520, 40 }, MAttack = { 58, 5.2 }, PArmor = { 13, 1.3 }, MArmor = { 19, 1.9 } },
    guardian = { Life = { 820, 62 }, PAttack = { 46, 4.1 }, PArmor = { 32, 3.2 }, MArmor = { 20, 2.0 } },
    warden   = { Life = { 780, 58 }, MAttack = { 44, 4.0 }, PArmor = { 20, 2.0 }, MArmor = { 32, 3.2 } },
    soldier  = { Life = { 380, 34 }, PAttack = { 34, 3.2 }, PArmor = { 10, 1.1 }, MArmor = { 8, 0.9 } },
    spirit   = { Life = { 300, 28 }, MAttack = { 36, 3.4 }, PArmor = { 6, 0.7 }, MArmor = { 12, 1.3 } },
    beast    = { Life = { 440, 38 }, PAttack = { 30, 3.0 }, PArmor = { 12, 1.2 }, MArmor = { 5, 0.6 } },
    elite    = { Life = { 1500, 130 }, PAttack = { 52, 4.8 }, PArmor = { 24, 2.4 }, MArmor = { 16, 1.8 } },
    chief    = { Life = { 3400, 340 }, PAttack = { 70, 6.6 }, MAttack = { 70, 6.6 }, PArmor = { 28, 2.8 }, MArmor = { 28, 2.8 } },
    boss     = { Life = { 6000, 620 }, PAttack = { 80, 7.5 }, MAttack = { 80, 7.5 }, PArmor = { 36, 3.4 }, MArmor = { 36, 3.4 } },
}

-- An attribute as "620|46|0.12" for the table "Hero". Those who begin at a higher rank are a little stronger from birth.
function grow(build, attribute, rank)
    local first, each = table.unpack(builds[build][attribute] or { 0, 0 })
    local birth = 1 + 0.04 * (rank - 1)
    return string.format("%g|%g|0.12", floor(first * birth + 0.5), floor(each * birth * 100 + 0.5) / 100)
end

-- Who strikes critically, so that resistance and insight are worth something.
function strikesHome(build) return build == "elite" or build == "chief" or build == "boss" end

-- Who parries: those in front, and chiefs. The first level at which they do, and how well: an attacker's rating (God) has to reach that.
function parry(build, career) return (career >= 4 or build == "chief") and "1|10|0.3" or "0|0|0" end

-- An attribute of an artifact at level 0 and its growth; what it is known for is marked and three times as much.
function artifactWorth(rating, known, attribute)
    local unit = ({ Life = 60, PArmor = 4, MArmor = 4, PAttack = 7, MAttack = 7 })[attribute] * (5 - rating)
    if attribute == known then return 3 * unit .. "|" .. unit * 0.6 .. "|1" end
    return unit .. "|" .. unit * 0.2
end

-- Pets and mounts

-- The least, usual and greatest aptitude for an attribute. Type 1 are the rare pets.
function aptitude(build, type, attribute)
    local strength = ({ Life = 12, PAttack = 110, MAttack = 110, PArmor = 240, MArmor = 240 })[attribute]
    local usual = tidy((builds[build][attribute] or { 0, 2 })[2] * strength * 1.6 * (1 + 0.15 * type))
    return floor(usual * 0.8) .. "|" .. usual .. "|" .. floor(usual * 1.25)
end

-- A mount's values for one to five stars.
function mountStars(first, step)
    local values = {}
    for star = 0, 4 do values[#values + 1] = first + step * star end
    return table.concat(values, "|")
end

-- VIP levels

-- What a level brings, a line for each. Every limit that the game calls higher for VIP players has to be named here.
local function lines(...) return table.concat({ ... }, "\n") end

function vipDays(stamina, alchemy, freeShakes, paidShakes, treePrayers, guildPrayers, remedies, calls)
    return lines(
        ("每日可购买体力%d次，炼金%d次"):format(stamina, alchemy),
        ("摇钱树每日免费%d次，另可摇%d次"):format(freeShakes, paidShakes),
        ("每日可祈福：摇钱树%d次，帮会%d次"):format(treePrayers, guildPrayers),
        ("每月可补签%d次，每日跨服喊话%d次"):format(remedies, calls))
end

function vipFights(arena, glory, pinnacle, robberies, holdings, conquest, elite, trials)
    return lines(
        ("每日可购门票：练武台%d，封神台%d，巅峰%d"):format(arena, glory, pinnacle),
        ("矿洞每日可抢夺%d次，占领%d次"):format(robberies, holdings),
        ("每日可重置：远征%d次"):format(conquest) .. (elite and ("，精英副本%d次"):format(elite) or ""),
        trials > 0 and ("每种试炼每日可多进%d次"):format(trials) or nil)
end

function vipComforts(level, mostStamina, skillPoints, drops, hatching)
    local function percent(factor) return floor(100 * (factor - 1) + 0.5) end
    return lines(
        ("体力上限提高%d%%，技能点上限%d，可购买"):format(percent(mostStamina), skillPoints),
        ("副本掉落提高%d%%，宠物孵化只需%d分钟"):format(percent(drops), hatching // 60),
        level >= 7 and "决斗可开3倍速" or nil) -- as BoostFightButton has it
end

-- The first line is a heading, which the greeting of a new level leaves out.
function vipText(level, ...)
    return level == 0 and "初来乍到，先喝杯茶。" or lines(("VIP%d可享："):format(level), ...)
end
