/*
 * Follows the main story task by task. Act takes the current task and gives it to Do, which picks
 * the deed by the type of the goal and leaves the rarer ones to Operate. Both answer whether the
 * story may go on; false ends Act until the next time. Battles, gear and heroes are left to the
 * player's other habits.
 */
namespace Game.Tests.Steady;

/// <summary>Does what the main story asks for, until it asks for a level or another day, or a battle is lost.</summary>
sealed class SteadyStory : SteadyHabit
{
    static MainTaskInfo Current => Client.MainTask.CurTaskInfo;
    static HeroInfo Lead => Client.Me.GetMyHero(Client.Me.Role!.ID)!;

    public override void Act()
    {
        // The next task may need some frames to appear. Up to six are stepped through, and if the
        // task is still the same then, it is done again.
        while (Current.mTaskData is { } task && task.ID != ModMainTask.VeteransTask && Do(task))
            for (int frames = 0; frames < 6 && task == Current.mTaskData; frames++)
            {
                World.Current.Step(0);
                SteadyPlayer.Settle();
            }
    }

    bool Do(MainTaskData task)
    {
        switch (task.GoalType)
        {
            case "TaskTalk": HearOut(task); return true;
            case "TaskCampaign": return Player.My<SteadyCampaign>().Try(Client.Campaign[int.Parse(task.GoalParam)]!);
            case "TaskCampaignTalk":
                HearOut(task);
                GameUI.UI.Tip.CloseUI();
                // The team is saved as the step that starts the battle. SaveTeam takes no callback
                // here, so the step reports success itself.
                return Player.Fight(onDone =>
                {
                    Client.TaskCampaign.SaveTeam(Player.My<SteadyHeroes>().Team());
                    onDone(true);
                });
            case "TaskCollection": Client.EventMgr.SendEvent(EventEnum.Task_Collection, []); return true;
            // Neither can be hastened from here, so the story rests.
            case "PlayerLevel" or "TravelDay": return false;
            default: return Operate(task);
        }
    }

    bool Operate(MainTaskData task)
    {
        switch (task.GoalType, task.GoalParam)
        {
            case ("TaskOperate", "1"):
                // The gear is seen to first, so that the lead may have a piece to take off. It is
                // put on again at once, which leaves him dressed as before; without any piece the
                // task has to wait.
                Player.Do(Player.My<SteadyGear>());
                if (Client.Equip.allEquipList.FirstOrDefault(static piece => piece.Hero == Lead) is not { } worn) return false;
                return Ask(worn.Unset) && Ask(onDone => worn.Set(Lead, onDone));
            case ("TaskOperate", "2"):
                return Client.Altar.GetAllAltars().Values.FirstOrDefault(static altar => altar.CanFreeCall) is { } altar
                    && Ask(altar.FreeCall);
            case ("TaskOperate", "5"):
                Player.Wait(Client.System.GetMiscValue<int>("Hero.SpRestoreTime")); // the points are used as soon as they come
                return Player.My<SteadyHeroes>().Practise();
            case ("TaskOperate", "12"): return Player.My<SteadyGear>().Intensify();
            case ("GatherHero", _):
                // What counts is the number of heroes afterwards, not whether the habit did
                // anything.
                Player.Do(Player.My<SteadyHeroes>());
                return Client.Me.MyHerosCount >= task.GoalNum;
            case ("FinishRingTask", _):
                // Each request is made only if the one before succeeded, and the current task is
                // read again for each.
                return Ask(Client.RingTask.RefreshInfo) && Ask(Client.RingTask.CurTaskInfo!.StartTask)
                    && Ask(onDone => Client.RingTask.CurTaskInfo!.FinishNow(RingCurrency.Gold, onDone));
            case ("PlayImmortal", _): return SteadyErrands.SendAnybody();
            default: return false;
        }
    }

    static void HearOut(MainTaskData task)
    {
        var talk = Client.MainTask.CurTalkManager;
        talk.SetTaskTalkInfo(task.TalkItems, task.NpcID);
        // Talk opens the conversation, and each OnNextTalk moves it on until IsTalked is false.
        // The lines must have been set before.
        for (talk.Talk(); talk.IsTalked;) talk.OnNextTalk();
    }
}
