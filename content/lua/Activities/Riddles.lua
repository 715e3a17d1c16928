-- Travels with the activity 今日灯谜 and hangs up another riddle each day, until it is solved. The answers are gift codes
-- (RewardCode.Riddles.table).

local Client, EventEnum = GameClient.Client, GameClient.EventEnum
local activity = CurrentActivityInfo
local riddles = {
  { "竹做骨头纸做衣，肚里有火不着急。", "灯笼" },
  { "你走它也走，灯灭它先溜。", "影子" },
  { "一身红衣站得直，越是干活越是矮。", "蜡烛" },
  { "有时像弓有时像盘，不用添油照一晚。", "月亮" },
  { "一家兄弟分上下，楼上两个楼下五。", "算盘" },
  { "晴天墙角睡，落雨才开花。", "雨伞" },
  { "一群白鹅跳下河，沉了又浮就上桌。", "饺子" },
}

local Riddles = Class("Riddles")

function Riddles:OnEvent()
  local gameDay = Client.System.NowTime:AddHours(-Client.System.DaytimeLineHour)
  local riddle, answer = table.unpack(riddles[gameDay.DayOfYear % #riddles + 1])
  if Client.System.UsedRewardCodes:Contains(answer) then Client.Script:SetValue(self, answer, true) end
  local isSolved = Client.Script:GetValue(self, answer)
  activity.Detail = ("<size=26><b>%s</b></size>\n%s"):format(riddle, isSolved and ("谜底是“%s”，你猜中了。明天换一条。"):format(answer)
    or "打一物，两个字。把谜底当兑换码告诉锦娘，每条谜赏一回。")
end

function Riddles:OnDestroy()
  Client.Script:RemoveTrigger(EventEnum.System_OverDay, self)
  Client.Script:RemoveTrigger(EventEnum.System_UseRewardCode, self)
end

local riddler = Riddles:new()
riddler:OnEvent()
Client.Script:RegisterTrigger(EventEnum.System_OverDay, riddler)
Client.Script:RegisterTrigger(EventEnum.System_UseRewardCode, riddler)
LuaComponent.AddToTarget(riddler, Client.Activity.Node)
return riddler
