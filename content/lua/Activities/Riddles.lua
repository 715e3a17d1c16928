-- Travels with the activity 今日灯谜 and hangs up another riddle each day. The answers are gift codes (RewardCode.Riddles.table).

local Client, OverDay = GameClient.Client, GameClient.EventEnum.System_OverDay
local activity = CurrentActivityInfo
local riddles = {
  "竹做骨头纸做衣，肚里有火不着急。",
  "你走它也走，灯灭它先溜。",
  "一身红衣站得直，越是干活越是矮。",
  "有时像弓有时像盘，不用添油照一晚。",
  "一家兄弟分上下，楼上两个楼下五。",
  "晴天墙角睡，落雨才开花。",
  "一群白鹅跳下河，沉了又浮就上桌。",
}

local Riddles = Class("Riddles")

function Riddles:OnEvent()
  local gameDay = Client.System.NowTime:AddHours(-Client.System.DaytimeLineHour)
  local riddle = riddles[gameDay.DayOfYear % #riddles + 1]
  activity.Detail = ("<size=26><b>%s</b></size>\n打一物，两个字。把谜底当兑换码告诉锦娘，每条谜赏一回。"):format(riddle)
end

function Riddles:OnDestroy() Client.Script:RemoveTrigger(OverDay, self) end

local riddler = Riddles:new()
riddler:OnEvent()
Client.Script:RegisterTrigger(OverDay, riddler)
LuaComponent.AddToTarget(riddler, Client.Activity.Node)
return riddler
