-- The opening: five great heroes in the market of ghosts, on the night when the lanterns begin to go out.
-- Whoever has no hero yet sees it once, and then chooses one.

local Client, EventEnum, Signpost, Battle = GameClient.Client, GameClient.EventEnum, GameUI.Signpost, Game.GameLuaInterface
local Wait, Until = AppMain.Wait, AppMain.Until
local Opening = { Class = "Opening" }

local General, Fox, Piper, Princess, Shadow, Mother, Turtle, Nobody = 8003, 8004, 8005, 8006, 8007, 9071, 8030, 0
local PaperMan, LanternGhost, Umbrella = 9009, 9010, 9012

local function level()
  local market = GameClient.TutorialMapInfo("BattleMarket", "Music_Market")
  for _, hero in ipairs { Piper, General, Princess, Fox, Shadow } do market:AddHero(hero, 5, 11, 60) end
  for _, ghost in ipairs { PaperMan, LanternGhost, PaperMan, Umbrella, LanternGhost, PaperMan, Umbrella } do
    market:AddEnemy(ghost, 60, 0, false)
  end
  market:AddEnemy(Mother, 100, 1, true)
  return market
end

-- Stage directions

local stage, isBoardShown

local function say(speaker, words)
  local line, isRead = GameUI.HelpParams(), false
  line.HeroID, line.Content, line.isLeft = speaker, words, speaker ~= Mother and speaker ~= Fox and speaker ~= Shadow
  line.Next = function() isRead = true end
  GameUI.StoryDialog.Show(line)
  Until(function() return isRead end)
end

-- Either the board is there with its own way out, or the plain button is.
local function showBoard(isShown)
  isBoardShown = isShown
  stage.uiInterface:ShowPlayUi(isShown)
  GameUI.UI.HUD.Node.Active = isShown
  if isShown then GameUI.TutorialSkipTip.Close() else GameUI.TutorialSkipTip.Show("TutorialLevel") end
end

local function talk(lines)
  Signpost.Clear()
  showBoard(false)
  stage.gameManager:HoldGame()
  lines()
  GameUI.UI.Help:CloseUI()
  stage.gameManager:ResumeHoldGame()
end

local function walkIn()
  local gathering = stage.roadLine.roadLineEnemys[0].EnterGether
  stage:ChangeMoveSpeed(2.4)
  for place, hero in ipairs { Piper, General, Princess, Fox, Shadow } do
    stage:MoveHeroToPos(hero, stage:GetPositionByType(gathering, place - 1))
    stage:MakeHeroNotDie(stage.heros[hero], true)
  end
end

-- The fight nearly stands still while somebody speaks, and goes on with the press.
local function pointAtSkill(place, speaker, words)
  local skill = Signpost.Find("Slot" .. place .. "/Skill")
  if not skill then return end
  stage.gameManager.SlowMotion = 0.12
  Signpost.Point(skill, words, speaker)
  Until(function() return Signpost.IsAnswered end, 1.2)
  Signpost.Clear()
  stage.gameManager.SlowMotion = nil
end

local function closeUp() stage:Frame(5.2, Vector2(19, 180), 12.5, 1, 2) end

-- The fight, of which the general stands in the midst. The piper keeps away from ghosts: behind him they would all be below the picture.
local function wideShot()
  Game.MoxCamera.Instance:SetTarget(stage.heros[General], true)
  stage:Frame(10.5, Vector2(33, 180), 14.8, 3, 2)
  Game.MoxCamera.Instance.StepBack = 1.3
end

local function lookUp(at)
  Game.MoxCamera.Instance:SetTarget(at, true)
  stage:Frame(8, Vector2(19, 180), 17.5, 0, 2)
end

-- Towards the camera, which looks from the front of the street.
local function turnToUs(who) who.Node.Angles = Vector3(0, 0, 0) end

-- The play

local function play()
  -- Looked for in each frame: the poem lies over the street from its first picture on.
  while not (Game.GameModeTutorial.Ins and Game.GameManager.ins.gameStarted) do Wait(0) end
  stage = Game.GameModeTutorial.Ins
  stage.OnSkip = Opening.AskToSkip
  showBoard(false)
  stage:ShowPoem()
  closeUp()
  Wait(2)
  walkIn()
  Until(function() return GameUI.UI.Dialog.CurrentDialog == GameUI.UIType.None end)
  Until(function() return not stage:IsCharacterStateRun(Piper) end, 3)

  talk(function()
    say(General, "就是这儿。路上的灯一灭，找不着家的魂，全进了这条街。")
    say(Fox, "这么静。不是没人，是都在等我们先开口。")
  end)

  stage:PlayBGM("Music_TutorialFight")
  stage:ChangeMoveSpeed(4)
  stage:SetControlTarget(Piper)
  wideShot()
  stage:SpawnEnemy()
  showBoard(true)
  Wait(1.5)
  stage.gameManager.AutoFindPath = true
  Battle.OpenEnemyAutoFindPath(true)
  pointAtSkill(0, Piper, "招式亮了就按它。我起个调，你们跟上。")
  stage:ClearCDTime()
  stage.gameManager.AutoUseSkill = true

  Until(function() return stage.Enemy end)
  stage:MakeHeroNotDie(stage.Enemy, true)
  lookUp(stage.Enemy)
  stage:PlayBGM("Music_WorldBoss")
  stage:CameraShake(5, Vector3(1, 1, 1), Vector3(1, 1, 1), 0.2, 40, 0.2)
  Wait(2)
  talk(function()
    turnToUs(stage.Enemy)
    say(Mother, "没有灯，他们能去哪儿？我替你们收着，一个也不会丢。")
    say(Princess, "收着的东西，是要还的。全军听令。")
    say(Shadow, "全军就她一个。算上我们吧。")
  end)

  showBoard(true)
  stage.gameManager.AutoUseSkill = false
  stage.gameManager.AutoFindPath = true
  stage:ClearAllCD(stage.heros[Princess])
  Wait(0.5)
  pointAtSkill(2, Princess, "该我了。按下去，别客气。")
  stage.gameManager.AutoUseSkill = true
  stage:ClearCDTime()
  Wait(6)

  stage:ScreenColorMulti(30)
  talk(function()
    turnToUs(stage.Enemy)
    say(Mother, "真亮。亮得我想起一个人来。还是都灭了吧。")
  end)
  stage:AnimateCamera("clips/scenes/approach")
  Wait(1)
  stage:CameraShake(8, Vector3(1, 1, 1), Vector3(1, 1, 1), 0.3, 40, 0.1)
  stage:FadeOutBGM(2)
  stage:FadeOut(1.2)
  Wait(1.4)
  stage:ShowBlackScreen()
  stage:FadeIn(0.3)
  talk(function()
    say(Nobody, "那一夜，五盏灯灭在幽市。五个人的精魄，散在了往西的路上。")
    say(Turtle, "灯灭了，再点就是。只是得有个腿脚好的，从头走一遍。")
  end)
end

-- All stands still until the answer comes. The press may have been meant for a skill, so the mark is on going on.
function Opening.AskToSkip()
  if not Opening.routine or stage.gameManager.IsPaused then return end
  stage.gameManager.IsPaused = true
  local question = GameUI.NoticeTipData("后面还有一场大战，要跳过整段开场吗？", Opening.Close, function()
    stage.gameManager.IsPaused = false
    showBoard(isBoardShown)
  end)
  question.Kind, question.OkText, question.NoText, question.IsFocusNo = "Loss", "跳过", "接着看", true
  GameUI.NoticeTip.Show(question)
  GameUI.MainUICamera.instance:IgnoreLatePresses(1)
end

-- The way in and the way out, which is also taken when the play is skipped or breaks down.

function Opening.Close()
  if not Opening.routine then return end
  AppMain.Stop(Opening.routine)
  Opening.routine = nil
  Client.Script:SetValue(Opening, "Seen", true)
  GameUI.TutorialSkipTip.Close()
  GameUI.UI.Help:CloseUI()
  GameUI.UI.Interface:LeaveOpening()
end

function Opening:OnEvent(event)
  if event == EventEnum.TutorialLevel_END then return self.AskToSkip() end
  if Client.Ins.IgnoreScript or Client.Me.MyHerosCount > 0 or Client.Script:GetValue(self, "Seen") then return end
  level():StartGame(nil)
  self.routine = AppMain.Start(function()
    local isFine, fault = pcall(play)
    self.Close()
    if not isFine then error(fault, 0) end
  end)
end

Client.Script:RegisterTrigger(EventEnum.System_EnterGame, Opening)
Client.Script:RegisterTrigger(EventEnum.TutorialLevel_END, Opening)
