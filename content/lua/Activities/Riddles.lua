-- Travels with the activity 今日灯谜 and hangs up another riddle each day, until all are solved. The answers are gift codes
-- (RewardCode.Riddles.table), each in characters or spelled.

local Client, EventEnum = GameClient.Client, GameClient.EventEnum
local activity = CurrentActivityInfo
local riddles = {
  { "竹做骨头纸做衣，肚里有火不着急。", "灯笼", "denglong" },
  { "你走它也走，灯灭它先溜。", "影子", "yingzi" },
  { "一身红衣站得直，越是干活越是矮。", "蜡烛", "lazhu" },
  { "有时像弓有时像盘，不用添油照一晚。", "月亮", "yueliang" },
  { "一家兄弟分上下，楼上两个楼下五。", "算盘", "suanpan" },
  { "晴天墙角睡，落雨才开花。", "雨伞", "yusan" },
  { "一群白鹅跳下河，沉了又浮就上桌。", "饺子", "jiaozi" },
}

local wayToAnswer = activity.GotoBtnText
local occasions = { EventEnum.System_ActivityInited, EventEnum.System_OverDay, EventEnum.System_UseRewardCode }

local Riddles = Class("Riddles")

local function wordsFor(riddle, isSolved, isLast)
  if not riddle then return "灯谜都让你猜完了，赏也领完了。灯还挂着，照路。" end
  return ("<size=26><b>%s</b></size>\n%s"):format(riddle[1], isSolved
    and ("谜底是“%s”，你猜中了。%s"):format(riddle[2], isLast and "这是最后一条。" or "明天换一条。")
    or "打一物，两个字。把谜底当兑换码告诉锦娘，写拼音也行，每条谜赏一回。")
end

-- Each pays once, so those that were solved on an earlier day stay away. After a login, what was solved is known only once the
-- activities have been asked for, long after this script has run.
function Riddles:OnEvent()
  local today = Client.System.NowTime:AddHours(-Client.System.DaytimeLineHour).DayOfYear
  local solved, open
  for place = #riddles, 1, -1 do
    local riddle = riddles[(today + place - 1) % #riddles + 1]
    local answer, spelling, used = riddle[2], riddle[3], Client.System.UsedRewardCodes
    local day = Client.Script:GetValue(self, answer)
    if not day and (used:Contains(answer) or used:Contains(spelling)) then
      day = today
      Client.Script:SetValue(self, answer, day)
    end
    if day == today then solved = riddle elseif not day then open = riddle end
  end
  activity.Detail = wordsFor(solved or open, solved, not open)
  activity.GotoBtnText = open and not solved and wayToAnswer or ""
  if activity.Poster then activity.Poster.IsTakenDown = not (solved or open) end
end

function Riddles:OnDestroy()
  for _, event in ipairs(occasions) do Client.Script:RemoveTrigger(event, self) end
end

local riddler = Riddles:new()
riddler:OnEvent()
for _, event in ipairs(occasions) do Client.Script:RegisterTrigger(event, riddler) end
LuaComponent.AddToTarget(riddler, Client.Activity.Node)
return riddler
