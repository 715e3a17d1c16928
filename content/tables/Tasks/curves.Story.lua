-- The main story: what its tasks ask for in words, and what its stretches pay.

function storyWin(chapter, level) return ("打过“%s”第%d关"):format(chapter, placeOf(level)) end

-- The chapter in which a task lies: each has three stretches, but the first, which begins with the story.
function storyChapter(task) return (tonumber(task:match("%d+")) - 2) // 3 end

function storyAim(playerLevel, region, who)
    if playerLevel then return ("等级达到%d级"):format(playerLevel) end
    return who and ("去%s找%s"):format(region, who) or "听大家说几句"
end

-- The nights on the road. Each ends when the next day is signed in, or for whoever has a fifth more power than ./steady --second by then:
-- dressing or raising all heroes is no reason to come to the chiefs too early.
function powerAhead(day) return 1000 * floor(math.max(46 * day ^ 0.46, 25 * day ^ 0.67)) end
local anywhere = {
    "英雄、装备、宠物，练哪一样都算。下回签到就上路，总战力到了%s也不必等。", "前面那一关不认交情。歇一晚，签了到去敲门。总战力有%s，现在就能敲。",
    "今晚就在这儿歇脚，明早签到时归伯会叫你。总战力过了%s，就换你叫他。", "把手边能长的都长一长，明早签了到就走。总战力长到%s，今晚也能走。",
}
local inChapter = {
    [7] = { "墙上风大，避一夜，签了到再走。总战力到%s，顶着风也走得动。" },
    [8] = { "老兵不睡，可是不许你不睡，签了到再走。总战力到%s，就当你睡过了。", "营里的鼓要响半夜，捂着耳朵睡，签了到再走。总战力到%s，踩着鼓点就走了。" },
    [9] = { "地还烫着，等夜里凉一凉，签了到上路。总战力到%s，就不怕烫脚。", "水囊灌满，人也睡足，签了到再走。总战力到%s，渴着也走得到。" },
    [10] = { "山上的火不睡，人得睡，签了到再爬。总战力到%s，今晚就跟它比谁熬得久。", "灰下了半夜，先躲一躲，签了到再爬。总战力到%s，拍拍肩膀就能走。" },
    [11] = { "街上散了市，签了到再来。总战力到%s，关了门也敲得开。", "灯笼里的蜡快烧完了，先歇下，签了到再逛。总战力到%s，摸黑也认得路。" },
    [12] = { "桥上的歌唱到天亮，塞着耳朵睡，签了到再走。总战力到%s，哼着别的就过去了。", "汤摊的长凳睡一夜不收钱，签了到再走。总战力到%s，就把凳子让给别人。" },
    [13] = { "雪下得紧，挤一挤烤火，签了到再走。总战力到%s，雪让你。", "风把脚印填平了，先别走，签了到再踩新的。总战力到%s，没有脚印也行。" },
    [14] = { "冰窟里分不清早晚，困了就算夜里，签了到再走。总战力到%s，不困也行。", "凿冰叟说夜里的冰最滑，签了到再走。总战力到%s，滑着走还快些。" },
    [15] = { "云里起了雾，一级也数不清，签了到再数。总战力到%s，不数也上得去。", "台阶不会跑，歇一夜，签了到接着爬。总战力到%s，今晚就能多爬几级。" },
    [16] = { "门后的夜比别处长，先睡足，签了到再走。总战力到%s，夜再长也拦不住你。", "油罐抱了一天，胳膊也要歇，签了到再走。总战力到%s，换只手就能接着走。" },
}
-- Every other night has words that suit its chapter.
function storyRest(task, day)
    if not day then return "" end
    local turn, here = day // 2, day % 2 == 1 and inChapter[storyChapter(task)]
    return (here and here[1 + turn % #here] or anywhere[1 + turn % 4]):format(("%d,000"):format(powerAhead(day) // 1000))
end

-- Items and their amounts where no chief pays: the first two wins bring a level each, then come the soul stones of both leads, so that the
-- one who wasn't chosen can be asked to come along. The first hammers come when equipment can be raised, long before the elites who drop
-- them, and the end brings a frame.
storyGifts = {
    ["1-1"] = "20101 10 10100 2000", ["3-1"] = "20101 12 10100 2000",
    ["9-1"] = "48001 10 48002 10", ["10-1"] = "60202 3", ["53-2"] = "32104 1 10200 300 40200 50 70005 1",
}

-- The kinds of items (ItemType) without which a task can't be done. Whoever has sold or used them all needn't wait for luck: as long as there
-- is none, each level that can drop one does.
storyNeeds = { ["7-6"] = "304", ["7-7"] = "501", ["13-1"] = "203|303" }

-- The story's share of the experience that a chapter's levels need. With the wins it carries a player through the first two chapters.
function storyExpShare(chapter) return ({ 0.25, 0.5, 0.5, 0.4 })[chapter] or 0.1 end

-- In its first chapters it feeds the team, too: nobody has a daily round yet, and the chiefs ask for it. What a chief leaves is good for a
-- level or two: with all of it at once, the first hero would grow no more until the player is of level 11.
local function potionShare(chapter) return storyExpShare(chapter) * pick(math.min(chapter, 4), 6, 3, 3, 1) end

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
