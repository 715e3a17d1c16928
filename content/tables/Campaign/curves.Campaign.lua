-- The curves of the campaign: who waits in a level, how strong they are, and what they leave.

-- A level's number is its chapter's and a place from 1 to 9: 3007. Elite chapters are 100 above their normal twins, the guild's 200.
function chapterOf(id) return id // 1000 end
function kindOf(id) return id // 100000 end
function placeOf(id) return id % 1000 end
function twinOf(id) return id % 100000 end

-- The level of those who wait at a place, between the player levels at which its chapter begins and ends. A guild's last boss is at 85: the
-- members' average has to reach it, and residents stay up to Guild.LevelsBehind behind the players.
function levelAt(id, first, last)
    local level = first + (last - first) * (placeOf(id) - 1) // 8
    if kindOf(id) == 1 then return math.min(100, math.max(14 + chapterOf(id) % 100, last) + placeOf(id) // 3) end
    if kindOf(id) == 2 then return 31 + (level - 1) * 54 // 99 end
    return level
end

-- The player level that opens a chapter. Later chapters of the road let in whoever is a little behind its foes: they are the test.
function opensAt(first, type) return type > 0 and first or first - pick(1 + reached(first, 25, 35), 0, 2, 5) end

-- The nine stops across a chapter's map, which wind in one of four ways.
function mapPath(way)
    local stops = {}
    for place = 0, 8 do
        local y = (110 + 15 * way) * math.sin(place * (0.75 + 0.12 * way) + 1.9 * way) - 30
        stops[#stops + 1] = ('"%d,%d"'):format(-500 + 125 * place, floor(y))
    end
    return "[" .. table.concat(stops, ",") .. "]"
end

-- Enemies

-- The waves of each kind of level. Blanks part the batches of a wave, which come one after another: "~" out of smoke, ">" running up.
-- a and b fight from near and c from afar, as the chapter names them; X is the level's chief. Those who "stand" hold one place.
-- Before a chief the first c has no share of the loot: at festivals he runs about with somebody else's.
plans = {
    stroll = { "aa", "ab", "abc" },
    road   = { "aac", "abbc", "aabcc" },
    rush   = { "ab >bbb", "aac >aab" },
    ambush = { "a ~bbac", "c ~aab ~bcc" },
    hold   = { "aaa", "bbc", "acc", "abb", stand = true },
    chief  = { "abc", "aab ~cc", "Xac" },
    siege  = { "aab", "bbc", "acc", "Xab", stand = true },
    boss   = { "aabc", "ab >bc", "ab ~Xc" },
    last   = { "aabc", "ab >bc", "ab ~Xcc" },
    duel   = { "X" },
}

function levelMode(plan) return plans[plan].stand and 2 or 1 end

-- The cell "LevelBuff": the two rules of a land, see HeroSkill.Rules.
function levelRule(land) return ("6501%02d:1|6502%02d:1"):format(land, land) end

-- From the third level on a press breaks a foe's trick (HeroSkill.Rules). The level of that rule is the share of life that goes with it, in
-- steps of 5 percent: 60 of a small foe's, 25 of a chief's. Newcomers' chiefs lose less, so that each is met for long enough, and nobody
-- breaks those whom a guild wears down.
local function isLesson(id) return id > 1002 and id < 3000 end
local function isSmallLesson(id) return isLesson(id) and placeOf(id) % 3 > 0 end
function brokenTricks(hasChief) return "650403:" .. (hasChief and 5 or 12) end
local function brokenTricksAt(id)
    if id < 1003 or kindOf(id) == 2 then return "" end
    if isLesson(id) and not isSmallLesson(id) then return "650403:" .. (placeOf(id) < 9 and 3 or 1) end
    return brokenTricks(placeOf(id) % 3 == 0)
end

-- In two levels newcomers, who were just told to press, have to step aside as well.
local stepAside = { [1003] = "650402:1|", [1008] = "650401:1|" }

-- The cell "LevelBuff". All elite levels have rules.
function rulesAt(id, land, edicts)
    return (stepAside[id] or kindOf(id) == 1 and eliteRule(id, land, edicts) .. "|" or "") .. brokenTricksAt(id)
end

-- The rules of elite levels, of which the second and third in a chapter have a stern one instead of the first.
function eliteRule(id, land, edicts)
    if placeOf(id) == 3 then return levelRule(land) end
    return ("6503%02d:1|6502%02d:1"):format(pick(placeOf(id) // 3 - 1, edicts:match("(%d+) (%d+)")), land)
end

-- The first chapter goes back and forth between the quays and the streets behind them, so that no level looks like the one before.
local streets = { [1002] = true, [1003] = true, [1005] = true, [1008] = true }
function sceneOf(id, ofChapter) return streets[id] and "BattleStreets" or ofChapter end

-- The cell "LevelData". Scenes have three roads and two places to stand, which the levels take in turn, but for those whose name tells of a
-- yard that their turn would leave out: the tombs of 塔林 stand on the first road.
local roads = { [1001] = 0, [1003] = 1, [1004] = 1, [1005] = 1, [1006] = 2, [1007] = 0, [1008] = 1, [1009] = 1, [4007] = 0 }
function waves(id, plan, foes, chief, level, rank, rating, chiefsLife)
    local a, b, c = foes:match("(%d+) (%d+) (%d+)")
    local who, shown, groups = { a = a, b = b, c = c, X = chief }, {}, {}
    for number, wave in ipairs(plans[plan]) do
        local enemies, batch = {}, 0
        for entry, letters in wave:gmatch("([~>]?)(%a+)") do
            for letter in letters:gmatch(".") do
                local bossType = letter ~= "X" and 0 or placeOf(id) == 9 and 2 or 1
                local isRunaway = chief and number == 1 and letter == "c"
                enemies[#enemies + 1] = ('{"ID":%d,"Rank":%d,"Rating":%d,"Level":%d,"Appear":%d,"BossType":%d,"Batch":%d,"Drop":%d%s%s}'):format(
                    who[letter], rank, rating, level, entry == "~" and 3 or entry == ">" and 2 or 1, bossType, batch,
                    bossType > 0 and 8 or isRunaway and 0 or 1, shown[letter] and "" or ',"IsShow":true',
                    letter == "X" and chiefsLife and (',"Life":%g'):format(chiefsLife) or "")
                shown[letter] = true
            end
            batch = batch + 1
        end
        local camera = 180 + (plans[plan].stand and 0 or pick(1 + (id + number) % 3, 0, 12, -12))
        groups[number] = ('{"Camera":%d,"Enemys":[%s]}'):format(camera, table.concat(enemies, ","))
    end
    local turn = roads[twinOf(id)] or chapterOf(id) + placeOf(id) + (placeOf(id) - 1) // 3
    return ('{"RoadLine":%d,"EnemyGroups":[%s]}'):format(turn % (plans[plan].stand and 2 or 3), table.concat(groups, ","))
end

-- The first chiefs meet whoever has drunk each potion of the first evening as well as somebody with nothing, and strike so gently that both
-- win without a press. The last one meets teams that have grown all there is.
local chiefsOfTheirOwn = {
    [1003] = { Life = 5.2, Attack = 0.42 }, [1006] = { Life = 3.5, Attack = 0.8 }, [1009] = { Life = 2.53, Attack = 1 },
    [2003] = { Life = 2.5, Attack = 1.2 }, [2006] = { Life = 2.1, Attack = 0.9 }, [2009] = { Life = 1.6, Attack = 0.44 },
    [16009] = { Life = 4, Attack = 1.3 },
}

-- How many times the life of his build a chief has, for him to show what he is known for: ./test -v ChiefPace. As an elite he is of a higher
-- level, so a smaller share leaves him no weaker.
function chiefLife(id, chief)
    if kindOf(id) > 1 or chief and chief < 9100 and chief > 9021 then return nil end -- the great bosses have enough
    if kindOf(id) == 1 then return math.min(3, 0.86 * chiefLife(twinOf(id), chief)) end
    local part, own = reached(chapterOf(id), 1, 10, 15), chiefsOfTheirOwn[id]
    return own and own.Life or placeOf(id) == 9 and pick(part, 1.8, 1.2, 1.5) or pick(part, 2.8, 1.8, 2.1)
end

-- How many of the last area's 90 seconds have to be left for the third star, for chiefs on the way and for those who end a chapter: as many
-- as somebody keeps who breaks tricks, but hardly anybody on automatic before they have outgrown the chief. ./test -v PressPace tells both.
-- The three numbers hold from chapters 1, 6 and 9 on, the last also for elite levels. The last chief of all stands longer than any other.
function secondsToSpare(id)
    if twinOf(id) == 16009 then return 45 end
    local part = reached(chapterOf(id), 1, 6, 9)
    return placeOf(id) < 9 and pick(part, 70, 73, 73) or pick(part, 55, 64, 60)
end

-- What multiplies the enemies' life and attacks. A new player walks alone, and the team is complete at level 15; late levels add less to
-- heroes than early ones, so there the enemies keep up by this. Those round the three great bosses hold back. CampaignPaceTests plays it all.
-- The one who ends the tenth chapter, at level 60, would still fell such a team; the one before, at level 53, would fall to a far weaker one.
-- The chiefs of the first five chapters hold back: whoever only follows the finger feeds nobody before a defeat leads them to it, and comes
-- with heroes far below their own level. ChiefPaceTests plays that, too.
local greatBosses = { [53] = 0.95, [60] = 0.66 }
local firstChiefs = {
    [9101] = { Level = 5, Strength = 0.56 }, [9102] = { Level = 10, Strength = 0.55 }, [9103] = { Level = 15, Strength = 0.68 },
    [9104] = { Level = 20, Strength = 0.58 }, [9105] = { Level = 25, Strength = 0.6 },
}
function foeStrength(level, chief)
    local early = firstChiefs[chief]
    if early and early.Level == level then return early.Strength end
    local great = chief and chief < 9100 and chief > 9021 and (greatBosses[level] or 0.78) or 1
    return great * math.min(1, 0.2 + 0.8 * (level - 1) / 14) * (1 + math.max(0, level - 35) / 60)
end
-- A guild's boss has the same life whatever its build: a team at the pace takes about a tenth of the chapter's last in a battle.
local function guildLife(id, chief) return (24 + 24 * placeOf(id) / 9) * builds.chief.Life[2] / builds[Hero[chief].Build].Life[2] end
function foeLife(id, level, chief)
    local more = isSmallLesson(id) and 1.6 or pick(1 + kindOf(id), 1, 1.4, 1, 1) -- small foes, too, live to show a trick there
    return foeStrength(level, chief) * (kindOf(id) == 2 and guildLife(id, chief) or more)
end
-- A chief stands long enough for his blows to add up, so he and his company needn't strike harder than others. In the first two chapters
-- nobody shall lose, and up to level 30 they come slowly to their full strength; from the snow line on a steady player's pet, artifact and
-- mantras make up for more.
local function roadAttack(id, level)
    if chiefsOfTheirOwn[id] then return chiefsOfTheirOwn[id].Attack end
    if isSmallLesson(id) then return 0.8 end
    local part = reached(level, 1, 11, 50, 76, 91)
    if placeOf(id) % 3 > 0 then return pick(part, 1.2, 1.2, 1.6, 2.8, 2.8) end
    local growing = 0.56 + 0.44 * ((level - 11) / 19) ^ 2
    if placeOf(id) < 9 then return pick(part, 1.4, math.min(1, growing), 1.07, 1.72, 1.6) end
    return pick(part, 1.4, math.min(1.04, growing), 0.98, 1.31 + 0.05 * (level - 83), 1.85)
end
function foeAttack(id, level, chief) return foeStrength(level, chief) * pick(1 + kindOf(id), roadAttack(id, level), 1.38, 1, 1.25) end

-- How many times stronger than their level the foes on the road are, of what a team at the pace can beat. They begin gently; the seventh
-- chapter meets players on their third day, when luck at the altar still counts most. Later some are lost at first, most often to the chief
-- who ends a chapter. Where crowds come running a team is strong enough or falls at once, so there the foes don't grow beyond a measure.
-- In the first two chapters, and from the tenth on for each chief, CampaignPlace has what is asked. A steady player comes to those some levels
-- later than such a team, and yet loses now and then.
local asked, most = { 0.2, 0.3, 0.38, 0.44, 0.46, 0.5, 0.52, 0.6, 0.68, 0.72, 0.74 }, 1.8

-- Teams of the same power differ by a tenth: some whom the altar sends are of more use on the road, and some get more stones. The late
-- chiefs and the elites were measured with one of the better teams, so they ask for a little less: luck shall not decide.
local luck = 0.96

function askedMight(id, might)
    local chapter = chapterOf(id)
    if chapter < 3 then return might end
    if chapter > 9 and placeOf(id) % 3 == 0 then return math.max(1, luck * might) end
    local more = chapter > 8 and placeOf(id) == 9 and 0.08 or 0
    return math.max(1, math.min(most, (asked[math.min(chapter, #asked)] + more) * might))
end

-- The same for the three elite levels of a chapter, as the table has it.
function eliteMight(id, elites) return luck * pick(placeOf(id) // 3, elites:match("(%S+) (%S+) (%S+)")) end

-- Rewards

-- A steady player's day: 40 wins of normal levels and 10 of elite ones, which cost twice as much.
normalWins, eliteWins, staminaADay = 40, 10, 360

-- How much of DailyIncome the campaign gives: by normal levels, by elite ones, and once by the levels that are played once.
-- Gold comes from the enemies themselves (Hero.GoldReward) and is about a third. All the rest is left to other modes and to tasks.
campaignShare = {
    playerExp = 0.6, heroExp = 0.5, potions = 0.15,
    normal = { spirit = 0.5, material = 0.7, refining = 0.2 },
    elite = { spirit = 0.3, soul = 0.5, hammer = 0.5, dust = 0.15, badge = 0.25 },
    once = { spirit = 0.5, material = 0.5 },
}

function playerExpOfWin(level, stamina) return campaignShare.playerExp * playerExpADay(level) * stamina / staminaADay end
function heroExpOfWin(level, stamina) return campaignShare.heroExp * heroExpADay(level) * stamina / staminaADay end

-- One line of the cell "DropItems" that gives so many on average.
function drop(item, average, isShown)
    local usual = math.ceil(average / 0.9)
    return ('{"ID":%d,"Probability":%d,"Min":%d,"Max":%d,"IsShow":%s}'):format(item, math.max(1, floor(100 * average / usual + 0.5)),
        usual - usual // 2, usual + usual // 2, tostring(isShown ~= false))
end
-- The same, but one comes in any case, also where the average is a little below. Each list has one such line: nobody wins gold alone.
function dropAtLeastOne(item, average)
    return sureDrop(item) .. (average > 1 and "," .. drop(item, average - 1, false) or "")
end
function sureDrop(item) return ('{"ID":%d,"Probability":100,"Min":1,"Max":1,"IsShow":true}'):format(item) end

-- Two of the six families of spirit stones, together worth so many of the lowest grade. The grade may be another for the second.
function spiritDrops(pair, grade, worth, isShown, second)
    local function family(number, of) return drop(50000 + 100 * number + of, worth / 3 ^ (of - 1) / 2, isShown) end
    return family(2 * pair - 1, grade) .. "," .. family(2 * pair, second or grade)
end

-- Before the first chapter's chief the story asks for a hero's first rating, for which nobody may lack a stone.
function sureSpirit(pair)
    local function family(number) return ('{"ID":%d,"Probability":100,"Min":1,"Max":3,"IsShow":false}'):format(50001 + 100 * number) end
    return family(2 * pair - 1) .. "," .. family(2 * pair)
end

-- The piece of its land's equipment that belongs to a small level, or to the chief after it.
local function pieceAt(id, step, quality)
    local small = placeOf(id) - placeOf(id) // 3
    return (100000 + 100 * step + 10 * ((chapterOf(id) + 1) % 2) + small) * 10 + quality
end

local petLevel = 27 -- from here on elite levels have washing dew, fruit and eggs
local artifactLevel = 42 -- and from here on breach tickets and the boxes of artifacts

-- The cell "DropItems". Each third of a chapter has its own stones and material; each small level has one piece of its land's equipment.
function drops(id, level, rating, land, span, souls)
    local chapter, third, step = chapterOf(id) % 100, (placeOf(id) + 2) // 3, land - 1
    local grade, material = math.min(6, 1 + (rating - 1) // 3), 60100 + 3 * step + third
    local potion, potionExp = table.unpack(level < 30 and { 30400, 100 } or { 30401, 1000 })
    local list
    if kindOf(id) == 2 then
        list = { drop(31302, 0.5), dropAtLeastOne(potion, 2) }
    elseif kindOf(id) == 1 then
        local share = campaignShare.elite
        list = {
            dropAtLeastOne(40000 + tonumber(pick(third, souls:match("(%d+) (%d+) (%d+)"))), share.soul * soulADay(level) / eliteWins),
            drop(60200 + reached(chapter, 1, 2, 7, 11, 15, 16), share.hammer * hammerADay(level) / eliteWins),
            spiritDrops(third, grade, share.spirit * spiritADay(level) / eliteWins),
            drop(31200, share.dust * dustADay(level) / eliteWins),
        }
        if step >= 3 then list[#list + 1] = drop(61000 + step, 0.2) end
        if level >= petLevel then list[#list + 1] = drop(pick(third, 41403, 41201, 41001), pick(third, 0.6, 0.6, 0.1)) end
        if level >= artifactLevel then list[#list + 1] = drop(pick(third, 31400, 9018002, 9018001), pick(third, 0.2, 0.1, 0.02)) end
        if badgeADay(level) > 0 then
            list[#list + 1] = drop(32000, share.badge * badgeADay(level) / eliteWins) .. "," .. drop(60300, 0.1)
        end
    elseif placeOf(id) % 3 == 0 then
        -- One of the families comes in the lowest grade, in turns: heroes who join late need it, and better ones are made of it.
        local share, usual = campaignShare.normal, math.max(1, grade - 1)
        local first, second = table.unpack(chapter % 2 == 0 and { usual, 1 } or { 1, usual })
        list = {
            spiritDrops(third, first, share.spirit * spiritADay(level) / normalWins, true, second),
            dropAtLeastOne(material, share.material * materialADay(level) / normalWins),
            drop(30300, share.refining * refiningADay(level) / normalWins),
            drop(potion, campaignShare.potions * 5 * heroExpADay(level) / potionExp / normalWins),
        }
        -- In chapter 1 the story asks for a stone of each family before its last chief lets anybody in, so the first two have them all.
        if chapter == 1 and third < 3 then table.insert(list, 2, drop(50401 + 100 * third, 0.08)) end
        -- The story asks for intensifying here, and whoever has no green piece left finds one as often as it takes.
        if chapter == 3 then list[#list + 1] = drop(pieceAt(id, step, 2), 0.3) end
    else
        local levels = span / 6 -- it stands for so many player levels
        -- Plain pieces can't be intensified, which opens behind chapter 2 and is the story's wish in the last third of chapter 3.
        local isGreen = chapter == 2 and third == 3 or chapter >= 3 and third >= 2
        list = {
            sureDrop(pieceAt(id, step, math.max(equipQualities[step][1], isGreen and 2 or 1))),
            chapter == 1 and sureSpirit(third) or spiritDrops(third, grade, campaignShare.once.spirit * spiritOnce(level) * levels, false),
            drop(material, campaignShare.once.material * materialOnce(level) * levels, false),
        }
    end
    return "[" .. table.concat(list, ",") .. "]"
end
