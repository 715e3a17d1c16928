-- The main story: what its tasks ask for in words, and what its stretches pay.

function storyWin(chapter, level) return ("打过“%s”第%d关"):format(chapter, placeOf(level)) end

-- The chapter in which a task lies: each has three stretches, but the first, which begins with the story.
function storyChapter(task) return (tonumber(task:match("%d+")) - 2) // 3 end

function storyAim(playerLevel, region, who)
    if playerLevel then return ("等级达到%d级"):format(playerLevel) end
    return who and ("去%s找%s"):format(region, who) or "听大家说几句"
end

-- The nights on the road. Each ends when the next day is signed in, or for whoever has a quarter more power than ./steady has by then.
function powerAhead(day) return 1000 * floor(37 * day ^ 0.46) end
function storyRest(day)
    return day and pick(1 + day % 4, "英雄、装备、宠物，练哪一样都算。下回签到就上路，总战力到了%d也不必等。",
        "前面那一关不认交情。歇一晚，签了到去敲门。总战力有%d，现在就能敲。", "今晚就在这儿歇脚，明早签到时归伯会叫你。总战力过了%d，就换你叫他。",
        "把手边能长的都长一长，明早签了到就走。总战力长到%d，今晚也能走。"):format(powerAhead(day)) or ""
end

-- Items and their amounts where no chief pays: the first two wins bring a level each, then come the soul stones of both leads, so that the
-- one who wasn't chosen can be asked to come along. The first hammers come when equipment can be raised, long before the elites who drop
-- them, and the end brings a frame.
storyGifts = {
    ["1-1"] = "20101 10 10100 2000", ["3-1"] = "20101 12 30400 5",
    ["9-1"] = "48001 10 48002 10", ["10-1"] = "60202 3", ["53-2"] = "32104 1 10200 300 40200 50 70005 1",
}

-- The kinds of items (ItemType) without which a task can't be done. Whoever has sold or used them all needn't wait for luck: as long as there
-- is none, each level that can drop one does.
storyNeeds = { ["7-7"] = "501", ["13-1"] = "203|303" }

-- The story's share of the experience that a chapter's levels need. With the wins it carries a player through the first two chapters.
function storyExpShare(chapter) return ({ 0.25, 0.5, 0.5, 0.4 })[chapter] or 0.1 end

-- In its first chapters it feeds the team, too: nobody has a daily round yet, and the chiefs ask for it.
local function potionShare(chapter) return storyExpShare(chapter) * pick(math.min(chapter, 4), 1, 2, 3, 1) end

-- Who joins at the end of the first two chapters: the team grows with its player, whatever the altar gives.
local companions = { [1009] = "20210 1", [2009] = "20209 1" }

-- A chief pays a third of what the story gives between a chapter's first and last player level; that is three tenths of their gold.
function storyReward(task, level, first, last)
    if storyGifts[task] or not level or placeOf(level) % 3 ~= 0 then return storyGifts[task] or "" end
    local function third(curve, share) return tidy(share * sum(curve, first, last - 1) / 3) end
    local potion, potionExp = table.unpack(first < 30 and { 30400, 100 } or { 30401, 1000 })
    return ("20101 %d 10100 %d %d %d %s"):format(third(playerStep, storyExpShare(chapterOf(level))), third(goldOnce, 0.3),
        potion, third(heroStep, 5 * potionShare(chapterOf(level)) / potionExp),
        companions[level] or pick(placeOf(level) // 3, "90300 5", "30100 5", "31301 1"))
end

-- One of the numbers in a text, or nil.
function nth(text, place)
    for number in text:gmatch("%d+") do
        place = place - 1
        if place == 0 then return tonumber(number) end
    end
end
