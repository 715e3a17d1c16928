-- Counts the days on which the player came, and says so once a day.

local Client, EventEnum = GameClient.Client, GameClient.EventEnum
local DailyGreeting = { Class = "DailyGreeting" }

function DailyGreeting:OnEvent()
  local today = Client.System.NowTime:ToString("yyyy-MM-dd")
  if Client.Script:GetValue(self, "LastDay") == today then return end
  local days = (Client.Script:GetValue(self, "Days") or 0) + 1
  Client.Script:SetValue(self, "LastDay", today)
  Client.Script:SetValue(self, "Days", days)
  if days > 1 then GameUI.TextTip.Show(("今天是你修行的第%d天"):format(days)) end
end

Client.Script:RegisterTrigger(EventEnum.System_EnterGame, DailyGreeting)
