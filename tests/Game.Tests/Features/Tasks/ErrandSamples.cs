/*
 * Shows the dialogs and scenes of story tasks, rings and journeys for screenshots. Samples open
 * one dialog each, some after WithRing has dealt and started the ring that the dialog needs. The
 * sheets sign in, bring the story to a chosen task with StoryShortcuts, press their way through
 * the town and shoot on the way. Game state changes through requests, so steps that depend on a
 * reply wait in a callback or run the studio first.
 */
using Game.Tests.Scene;
using Game.Tests.State;

namespace Game.Tests.Features;

static class ErrandSamples
{
    [SampleOf(typeof(MaintaskTip))] static void Done() => MaintaskTip.Show("挂灯人旧居");
    [SampleOf(typeof(TaskFightDialog))] static void Fight() => TaskFightDialog.Show(Client.MainTask["18-1"]!); // by the tallest
    [SampleOf(typeof(MainTaskDetailDialog))] static void Detail() => MainTaskDetailDialog.Show(Client.MainTask["9-4"]!, static () => { });
    [SampleOf(typeof(RingTaskDialog))] static void Ring() => WithRing("give1", RingTaskDialog.Show);
    [SampleOf(typeof(RingTaskFinishNowDialog))] static void PayOff() => WithRing("win1", RingTaskFinishNowDialog.Show);
    [SampleOf(typeof(DevoteItemDialog))] static void Devote() => WithRing("give4", DevoteItemDialog.Show);

    [SampleOf(typeof(TaskDiggingTip))]
    static void Dig() => TaskDiggingTip.Begin(1001, Client.MainTask.CurTaskInfo.TaskChecker!);

    [SampleOf(typeof(ImmortalTaskDialog))]
    static void Journeys() => Client.ImmortalTask.UpdateInfo(static _ =>
    {
        // Sends the first journey only if it has not started, so showing the sample again does not
        // send it twice. The dialog opens from a callback queued behind that request.
        if (Client.ImmortalTask.TaskInfoList[0] is { StartTime: 0 } first) RandomErrands.Send(first);
        Client.DataPack.AddCallBack(static _ => ImmortalTaskDialog.Show());
    });

    [Sheet]
    static void StoryInTown(Studio studio)
    {
        var stage = studio.SignIn(Account.New);
        StoryShortcuts.RiseTo(20);
        StoryShortcuts.ComeTo("17-3");
        studio.Run(0.2f);
        MainLockFuncController.ShowNewFuncList.Clear();
        Town.Enter(UISceneName.SCENE_MENU3D_DAY);
        // Only the running ring is wanted here, not a dialog, so there is nothing to show.
        WithRing("talk9", static () => { });
        Shoot("ring");
        // Ends the ring before the story moves on, so the later pictures are taken without it.
        Client.RingTask.CurTaskInfo!.GiveUpTask(Assert.True);
        StoryShortcuts.ComeTo("22-3");
        Shoot("level");
        StoryShortcuts.ComeTo("29-11");
        Shoot("another day");
        StoryShortcuts.ComeTo("9-1");
        studio.Run(0.2f);
        stage.Press("TaskGo");
        // Waits for the text itself, since the time it takes to get to the digging place is not
        // fixed here.
        stage.Until(() => stage.Texts().Contains("挖掘中..."), "the digging");
        Shoot("digging");
        StoryShortcuts.ComeTo("8-1");
        studio.Run(0.2f);
        stage.Press("TaskGo");
        studio.Run(2);
        Shoot("talk");

        // Runs for a little over a second before each picture, so that what the last step set off
        // has time to appear.
        void Shoot(string caption)
        {
            studio.Run(1.2f);
            studio.Shoot(caption);
        }
    }

    [Sheet]
    static void StorySpeakers(Studio studio)
    {
        var stage = studio.SignIn(Account.New);
        Town.Enter(UISceneName.SCENE_MENU3D_NIGHT);
        foreach (string task in new[] { "32-1", "35-1", "41-1", "26-1", "14-2" })
        {
            StoryShortcuts.ComeTo(task);
            studio.Run(0.5f);
            stage.Press("TaskGo");
            studio.Run(2);
            studio.Shoot(task);
        }
        UI.Help.CloseUI();
        MaintaskTip.Show("磨一磨");
        TaskFightDialog.Show(Client.MainTask["12-1"]!);
        studio.Run(1);
        studio.Shoot("battle");
    }

    [Sheet]
    static void FirstLantern(Studio studio)
    {
        var stage = studio.SignIn(Account.New);
        Town.Enter(UISceneName.SCENE_MENU3D_NIGHT);
        StoryShortcuts.ComeTo("53-1");
        studio.Run(0.5f);
        stage.Press("TaskGo");
        // Takes three shots of each of four lines, twelve in all, with a tap to go on to the next
        // line.
        for (int line = 0; line < 4; line++)
        {
            studio.Strip(shots: 3, every: 1.2f);
            stage.Press("Tap");
        }
        studio.Run(1);
        studio.Shoot("over");
    }

    [Sheet]
    static void RingLanterns(Studio studio)
    {
        var stage = studio.SignIn();
        RingTaskDialog.Show();
        studio.Run(1);
        studio.Shoot("waiting");
        stage.Press("领取任务");
        // Nine rings are paid off, which leaves the tenth as the current one. Running between the
        // calls lets each reply arrive, because CurTaskInfo is read again for the next ring.
        for (int i = 0; i < 9; i++, studio.Run(0.2f)) Client.RingTask.CurTaskInfo!.FinishNow(RingCurrency.Gold, Assert.True);
        studio.Run(1);
        studio.Shoot("the tenth");
        stage.Press("冻结");
        studio.Shoot("freezing");
        stage.Press("确定");
        studio.Shoot("frozen");
    }

    /// <summary>
    /// The current ring is read inside the callback, once the dealing has been answered; read
    /// earlier, it could be missing or the old one. The dialog is shown whatever result StartTask
    /// reports.
    /// </summary>
    static void WithRing(string id, Action show)
    {
        StoryShortcuts.DealRing(id);
        Client.DataPack.AddCallBack(_ => Client.RingTask.CurTaskInfo!.StartTask(_ => show()));
    }
}
