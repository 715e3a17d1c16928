-- The guide. It keeps no place in a script: again and again it looks at the task and at the screen, and points at what leads on.
-- So the player may press elsewhere, lose a request or close the game at any moment.
-- Through the first tasks the finger is always there. After them it only comes to those who hesitate, and from level 10 on only to those
-- who have lost the fight that the story asks for.

local Client, EventEnum, Signpost, Battle = GameClient.Client, GameClient.EventEnum, GameUI.Signpost, Game.GameLuaInterface
local Guide = { Class = "Guide" }

local LastLevelOfHelp = 30

-- Seconds: between two looks; before words, a plain finger and a finger for those who hesitate or look round in a screen of their own
-- choice; and of words in a battle.
-- Words darken the screen: whoever has just come into the city or won a battle wants to see that first.
local Glance, BeforeWords, BeforeFinger, Hesitation, LookingRound, WordsInBattle = 0.1, 0.5, 1.2, 5, 15, 6
local OnTheWay = 120 -- to a new feature that lies deeper than its entry
local Rest = 300 -- of a new feature's hint, should it not be entered; each further time twice as long
local ReadingTime, Pause = 1, 5 -- a hint that was up for a shorter time than that couldn't be read, and comes again after the pause
local BeforeMark = 0.5 -- with keys a finger comes sooner, as the next press would undo what the last one did
local BeforeWordsAt = { ["0-1Go"] = 2.5, Home = 4, Go = 1, Break = 0 } -- when the way home appears, a win's numbers still count up
local Trying = 0.12 -- the fight's speed while the player is shown how a press breaks a trick
local MostTricks = 2 -- for so many: whoever hasn't pressed by then wants to watch
local LongLesson = 2 -- things said in it: whoever has heard so many goes on with the story before there is anything new
local Opening = 2 -- seconds that a screen may take to open
local AfterJourney = 2 -- whoever was led somewhere first sees what they came for: a chest that opens, or who speaks there

-- Nobody is led out of the calendar, which opens by itself, before they have taken what it has for them.
local Gift = "签到"

local said = {} -- since the login
local timesShown = 0 -- how to break a trick, long enough to be read
local hasReadOfTrick = false -- of the one that is seen now
local states = {} -- of the new features, as the game keeps them: asked for at each look, they would take longer than all else
local wantedUntil, restsUntil = {}, {} -- by the server's clock: new features to which the player is on the way, and those to be left alone
local rests = {} -- how long each was left alone last
local shown, isLooking
local lostAt -- the task whose fight was lost last
local arrived = 0 -- when the player was led somewhere last
local followed = 0 -- when they pressed what leads to a new feature
local hasHeard = false -- whether the player has been told of something new since the last battle: one thing a visit to the city is enough
local taught = 0 -- how much a lesson has said since then
local goesAlong = false -- whether the player with keys has pressed what the finger showed last, and so is led on
local led = 0 -- when the player followed the finger into something last, or was still on the way there
local isAtHome = false -- whether the last look has found them in the city with nothing open
local isOwnChoice = false -- whether what they have opened there was their own choice

local function now() return Client.ModLua.Time.RealNow end
local function isUnderWay()
  return Client.Scene.AutoPathing or Client.RingTask.AutoPlay or GameUI.StoryRoad.IsLeading
    or GameUI.UI.Tip.ShowList:Contains("Tip_MainTaskCollection")
end
local function needsHelp(task) return lostAt == task.ID and Client.Me.Level.Level < LastLevelOfHelp end
local function isLed() return Client.Script.IsLeading or goesAlong end
local function isRecovering(task) return task and needsHelp(task) and Recovery.IsNeeded() end
local function keyOf(feature) return (feature:gsub("%.", "_")) end
local function stateOf(feature)
  if states[feature] == nil then states[feature] = Client.Script:GetValue(Guide, keyOf(feature)) or false end
  return states[feature]
end
local function isUnseen(feature) return stateOf(feature) == "Due" or stateOf(feature) == "Again" end
local function mark(feature, state) Client.Script:SetValue(Guide, keyOf(feature), state) end
local function hasPassed(time) return not time or time <= Client.System.NowTimeStamp end

-- What there is to point at: a control, perhaps words, and a key under which they are said once.

-- What a guild does is no news for somebody who belongs to none.
local function isOffered(feature, entry)
  if Client.FuncMgr:GetFunc(feature).RequireFuncName == "Guild" then return Client.Me.Guild end
  return not Halfway[entry] or Halfway[entry][1](feature)
end
local function isDue(feature, entry)
  return not hasHeard and taught < LongLesson and isUnseen(feature) and hasPassed(restsUntil[feature]) and isOffered(feature, entry)
end
local function isOnTheWay(feature) return not hasPassed(wantedUntil[feature]) and isUnseen(feature) end

-- Whether what they have pressed is yet to open, perhaps at the end of a walk.
local function isOpening()
  local isSo = now() - followed < Opening
  if isSo and Client.Scene.AutoPathing then followed = now() end
  return isSo
end

-- Whether the player is about to be shown something new, for which the story waits after a lesson.
local function hasNews()
  if not GameUI.StoryRoad.IsAfterLesson or Client.Script.IsLeading then return false end
  for _, row in ipairs(NewFeatures) do
    if isDue(row[1], row[2]) and Signpost.Find(row[2]) then return true end
  end
  return isOpening()
end

-- The last of the controls between the entry and the feature that is within reach.
local function stopInside(feature, entry, inside)
  local between = Halfway[entry] or {}
  if between.isAstray and between.isAstray() then return Signpost.WayBack() end
  local target = inside and Signpost.Find(inside)
  for place = #between, 1, -1 do
    local control = not target and between[place](feature)
    target = target or control and Signpost.Find(control)
  end
  return target
end

-- Whoever was beaten wants to know how to win, not what else there is.
local function newFeature()
  if Client.Script.IsLeading or isRecovering(Client.MainTask.CurTaskInfo.mTaskData) then return nil end
  local mayHear = now() - arrived > AfterJourney
  for _, row in ipairs(NewFeatures) do
    local feature, control, words, inside = table.unpack(row)
    if Client.Config.IsTVMode and row.forKeys then words = row.forKeys end
    if row.switch and isUnseen(feature) and Client.Game[row.switch] then mark(feature, "Seen") end
    local target = mayHear and isDue(feature, control) and Signpost.Find(control)
    if target then
      return { target = target, words = words, feature = feature, beforeWords = BeforeWords, isSwitch = row.switch }
    end
    target = isOnTheWay(feature) and stopInside(feature, control, inside)
    if target then return { target = target, feature = feature, hesitation = BeforeFinger } end
  end
end

local function stop(task, name, target, hesitation)
  if not target then return nil end
  if Signpost.IsAdviceGiven then hesitation = LookingRound end -- the way out would compete with it
  local key, lesson = task.ID .. name, Lessons[task.ID]
  local forKeys = Client.Config.IsTVMode and LessonsForKeys[key]
  local words = not said[key] and (forKeys or lesson and lesson[name]) or nil
  return {
    target = target, name = name, key = key, words = words, beforeWords = BeforeWordsAt[key] or BeforeWordsAt[name] or BeforeWords,
    hesitation = hesitation or isLed() and BeforeFinger or Hesitation,
  }
end

local function onTheWay(way, task)
  for place = #way, 1, -1 do
    local name, control = table.unpack(way[place])
    if type(control) == "function" then control = control(task) end
    local found = control and stop(task, name, Signpost.Find(control) or Way.Aside(control))
    if found then return found end
  end
end

-- The way out of a victory: best on with the story.
local function home() return Signpost.Find("Story/Slip") or Signpost.Find("Home") end

-- Whoever wants to fight isn't shown out of it.
local function wayBack() return not Signpost.IsFightWanted and Signpost.WayBack() end

-- Through the first tasks too, whoever has followed the advice of a defeat may look round in the screen to which it led, and so may
-- whoever has opened one by themselves. Later nobody is shown out of that.
local function back(task)
  local piece = onTheWay(Way.OpenPlace, task) -- whoever has opened a place with a green plus wants to wear something
  if piece then return piece end
  local out = home() or Signpost.Find(Gift)
  if isOwnChoice and not out then return Client.Script.IsLeading and stop(task, "Back", wayBack(), LookingRound) or nil end
  local isShownOut = isLed() and (out or lostAt ~= Client.MainTask.CurTaskInfo.mTaskData.ID)
  local isRead = GameUI.GoodNews.IsShown -- but no place to look round
  return stop(task, "Back", out or wayBack(), isShownOut and BeforeFinger or isRead and Hesitation or LookingRound)
end

-- The player is told once where they see how long it takes. Then the finger only leads home, and rests there.
local function waitFor(lacking, task)
  local chip = stop({ ID = "Wait" }, lacking, Signpost.Find("Chips/" .. lacking))
  if chip and chip.words then return chip end
  return not Signpost.Find("TaskGo") and back(task) or nil
end

-- A skill to press while a foe is at a trick. Whoever has read that and only watched is told again at the next one.
local function skillToTry(task)
  hasReadOfTrick = hasReadOfTrick and Battle.IsTrickSeen()
  local isDue = Lessons[task.ID] and Lessons[task.ID].Break and timesShown < MostTricks and not hasReadOfTrick
  local place = isDue and Battle.PlaceToBreak() or -1
  local hint = stop(task, "Break", place >= 0 and Signpost.Find("Slot" .. place .. "/Skill"))
  return hint and hint.words and hint
end

local function nextStop()
  local current = Client.MainTask.CurTaskInfo
  local task = current.mTaskData
  if not task then return nil end
  if Signpost.IsOverBattle then return skillToTry(task) end
  if isRecovering(task) then
    local defeat = { ID = "Defeat" }
    return onTheWay(Recovery.Way, defeat) or stop(defeat, "Home", Signpost.Find("Home")) or back(defeat)
  end
  if not (Client.Script.IsNovice or Lessons[task.ID]) then return nil end
  if current.State ~= GameClient.TaskState.Doing then
    return stop(task, "Home", home()) or onTheWay(AnotherBattle, task)
      or stop(task, "Back", Signpost.Find("TaskGo") or wayBack())
  end
  local way = Ways[task.GoalType .. " " .. task.GoalParam] or Ways[task.GoalType] or {}
  local lacking = way.waitsFor and way.waitsFor(task)
  if lacking then return waitFor(lacking, task) end
  return onTheWay(way, task) or stop(task, "Go", Signpost.Find("TaskGo")) or back(task)
end

-- Pointing

-- A hint comes back until its feature was entered once, or the hint pressed away twice; the finger inside, which says nothing, comes
-- again at once. Of a switch in battles, which is in sight all the time, the player has read once, and may not want it.
local function leave(hint)
  local feature, time = hint.feature, Client.System.NowTimeStamp
  if not hint.words then return end
  if Signpost.IsFollowed then
    wantedUntil[feature] = time + OnTheWay
    followed = now()
  elseif not Signpost.IsAnswered and now() - hint.since < hint.beforeWords + ReadingTime then
    restsUntil[feature] = time + Pause
    return
  elseif isUnseen(feature) then
    mark(feature, (hint.isSwitch or stateOf(feature) == "Again") and "Seen" or "Again")
  end
  hasHeard = not hint.isSwitch
  rests[feature] = rests[feature] and 2 * rests[feature] or Rest
  restsUntil[feature] = time + rests[feature]
end

-- Everybody has the time to read, and to press before the trick is over.
local function slowDown(isSo)
  local fight = Game.GameManager.ins
  if fight then fight.SlowMotion = isSo and Trying or nil end
end

local function putAway()
  if shown and shown.isUp and shown.name == "Break" then
    slowDown(false)
    hasReadOfTrick = now() - shown.since > ReadingTime
    if hasReadOfTrick then timesShown = timesShown + 1 end
  end
  if shown and shown.isUp and shown.feature then leave(shown) end
  if shown and Signpost.IsAnswered then goesAlong = Client.Config.IsTVMode and Signpost.IsFollowed end
  if shown and Signpost.IsFollowed then
    isOwnChoice = false
    if shown.name ~= "Back" then led = now() end
  end
  if shown and shown.key and Signpost.IsAnswered then
    said[shown.key] = true
    if shown.words and not Signpost.IsOverBattle then taught = taught + 1 end
  end
  shown = nil
  Signpost.Clear()
end

local function patienceFor(hint)
  if hint.words then return hint.beforeWords end
  return Client.Config.IsTVMode and hint.hesitation == BeforeFinger and BeforeMark or hint.hesitation
end

-- What is opened in the city is the player's own choice, unless the finger or the story has led there or it opens by itself.
local function watch(isBusy)
  local isLedOn = Signpost.IsFollowed or GameUI.StoryRoad.IsLeading or now() - led < Opening
  if isLedOn and isBusy then led = now() end
  if isAtHome then isOwnChoice = not (isLedOn or GameUI.StoryRoad.IsAtLesson or GameUI.UI.Unasked.HasOpenedLast) end
  isAtHome = GameUI.MainUI.IsBare
end

local function point()
  local isBusy = isUnderWay()
  watch(isBusy)
  if isBusy then arrived = now() end
  if isBusy or Signpost.HasToWait or Signpost.IsAnswered then return putAway() end
  local wanted = newFeature() or nextStop()
  if not wanted then return putAway() end
  if not shown or shown.target ~= wanted.target or shown.key ~= wanted.key then
    putAway()
    if wanted.name == "Break" and hasReadOfTrick then return end -- the hero has fallen meanwhile
    shown = wanted
    shown.since = now()
    Signpost.Expect(shown.target)
  end
  if not shown.isUp and shown.words and GameUI.BannerTip.IsShown then shown.since = now() end -- it would lie over them
  local seconds = now() - shown.since

  if not shown.isUp then
    if seconds < patienceFor(shown) or Signpost.IsKeyHeld then return end
    shown.isUp = true
    Signpost.Point(shown.target, shown.words)
    if shown.name == "Break" then slowDown(true) end
  elseif Signpost.IsOverBattle and seconds > WordsInBattle then
    putAway()
  end
end

local function hasWork()
  for _, row in ipairs(NewFeatures) do
    if isUnseen(row[1]) then return true end
  end
  local task = Client.MainTask.CurTaskInfo.mTaskData
  return Client.Script.IsNovice or task and (Lessons[task.ID] or needsHelp(task))
end

local function look()
  Way.Look = {}
  isLooking = hasWork()
  GameUI.StoryRoad.HasNews = isLooking and hasNews() or false
  if not isLooking then return putAway() end
  Client.ModLua:AfterReal(Glance, look)
  if Client.Me.MyHerosCount > 0 then point() end
end

local function wake()
  if not isLooking then look() end
end

-- Only what opens from now on is news.
local function awaitFeatures()
  local locked = {}
  for _, row in ipairs(NewFeatures) do locked[row[1]] = not Client.FuncMgr:GetFunc(row[1]).Unlocked or nil end
  Client.FuncMgr:add_OnFuncOpened(function()
    for feature in pairs(locked) do
      if Client.FuncMgr:GetFunc(feature).Unlocked then
        locked[feature] = nil
        mark(feature, "Due")
      end
    end
    wake()
  end)
end

-- The task's own battles tell of no end but this.
local function isDefeat(event)
  return event == EventEnum.Game_Campaign_Fail
    or event == EventEnum.UI_GameOver_Fail and Client.Game.Mode == GameClient.GameMode.TaskCampaign
end

function Guide:OnEvent(event, arguments)
  if event == EventEnum.SetScriptValue then
    states = {}
    return
  end
  if event == EventEnum.System_EnterGame then
    if Client.Ins.IgnoreScript or not GameUI.UI.Ins then return end
    awaitFeatures()
    for _, news in ipairs {
      EventEnum.Task_CompleteMainTask, EventEnum.Game_Campaign_Start, EventEnum.Game_Campaign_Fail, EventEnum.UI_GameOver_Fail,
      EventEnum.UI_EnterFeature, EventEnum.SetScriptValue, EventEnum.GameScene_Start,
    } do
      Client.Script:RegisterTrigger(news, self)
    end
  elseif event == EventEnum.UI_EnterFeature then
    if isUnseen(arguments[0]) then mark(arguments[0], "Seen") end
  elseif event == EventEnum.GameScene_Start then
    hasHeard, taught = false, 0
  elseif event == EventEnum.Game_Campaign_Start then
    if not Recovery.Count(arguments[1]) then lostAt = nil end
  elseif isDefeat(event) then
    local task = Client.MainTask.CurTaskInfo.mTaskData
    lostAt = task and task.ID
    Recovery.Begin()
  end
  wake()
end

Client.Script:RegisterTrigger(EventEnum.System_EnterGame, Guide)
