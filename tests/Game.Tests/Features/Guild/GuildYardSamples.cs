/*
 * Brings the guild's screens into a state worth a picture. The short samples join a guild if there
 * is none and open one dialog. The sheets sign in through SignIn, which opens the guild board over
 * the city, then press their way through the pages and take pictures as they go. They move the
 * shared clock between pictures, so the order of steps decides what each one shows.
 */
using Game.Tests.Battle;
using Game.Tests.Scene;
using Game.Tests.State;

namespace Game.Tests.Features;

/// <summary>The screens of the guild's tasks, activity, campaign and boss, with something to show.</summary>
static class GuildYardSamples
{
    [SampleOf(typeof(GuildTaskDialog))] static void Tasks() => InGuild(GuildTaskDialog.Show);
    [SampleOf(typeof(GuildActivityDialog))] static void Activity() => InGuild(GuildActivityDialog.Show);
    [SampleOf(typeof(GuildBossBoard))] static void Boss() => InGuild(GuildBossBoard.Show);

    [SampleOf(typeof(SendAllDialog))]
    static void SendAll()
    {
        // DealErrands is passed as the thing to show, so it runs once the guild is there and
        // before the dialog asks for the tasks.
        InGuild(static () => ScreenSamples.SetUp(GuildShortcuts.DealErrands));
        GuildTaskDialog.Show(); // asks for the state first, and so is there once that has been asked for again
        Client.GuildTask.GetState(static _ => ScreenSamples.Press<SendAllButton>(static button => button.SendAll()));
    }

    [Sheet]
    static void GuildErrands(Studio studio)
    {
        var (stage, clock) = SignIn(studio);
        // The first task is left unsent, so the list shows a task still to be given beside those
        // under way.
        foreach (var task in Client.GuildTask.GetFixedTaskList().Skip(1))
        {
            RandomErrands.Send(task);
            Company.Settle();
        }
        stage.Skip(clock, 0.6);
        stage.Press("任务");
        studio.Strip(1, 1);
        stage.Press("随机任务");
        studio.Strip(1, 1);
        stage.Escape();
        // With the 0.6 hours before, 2.6 hours have now passed since the tasks were sent, and
        // their rewards are collected to fill the activity page.
        stage.Skip(clock, 2);
        foreach (var task in Client.GuildTask.GetFixedTaskList()) task.GetReward(null);
        stage.Press("Active");
        studio.Strip(1, 1.5f);
        stage.Press("个人活跃");
        studio.Strip(1, 1);
    }

    [Sheet]
    static void GuildRaidWay(Studio studio)
    {
        var (stage, _) = SignIn(studio);
        CampaignShortcuts.SaveTeam(Lair.Heroes);
        var level = GuildYard.Raid()!;
        using var bajie = new OtherPlayer("Bajie", "八戒");
        bajie.Do("GuildShortcut", "Join", GuildShortcuts.Open, (int)GuildDuty.Member);
        // Bajie stays in preparation while the campaign pages are pictured, and steps back before
        // the challenge is pressed.
        bajie.Do("GuildCampaign", "EnterPrepare");
        stage.Press("副本");
        studio.Strip(1, 2);
        stage.Press("伤害排名");
        studio.Strip(1, 1);
        stage.Escape();
        stage.PressLevel(level);
        studio.Strip(1, 1);
        bajie.Do("GuildCampaign", "CancelPrepare");
        stage.Press("挑战");
        PlayedLevel.Enter(() => stage.Press("开始战斗"));
        // Nobody steers the heroes in a sheet, so they must attack by themselves for the victory
        // menu to come.
        UIInterface.ToggleAutoAttack(true);
        PlayedLevel.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_RaidVictory);
        studio.Strip(1, 2);
    }

    [Sheet]
    static void GuildShadows(Studio studio)
    {
        var (stage, clock) = SignIn(studio, GuildDuty.Elder);
        // The first round pictures the untouched board. The second picks another boss and pictures
        // the wait for company.
        for (int day = 0; day < 2; day++)
        {
            GuildBossBoard.Show();
            stage.Run(1);
            if (day == 0) studio.Strip(1, 0.5f);
            else stage.Press("换一位");
            stage.Press("召唤");
            stage.Press("确定");
            stage.Skip(clock, 0.1);
            stage.Run(10); // until the board has looked who came meanwhile
            if (day == 1) studio.Strip(1, 10);
            stage.FightBoss();
            clock.Pass(8);
            studio.Shoot();
            // Moves on a whole day before going home, so the next round finds the board ready for
            // a new summons.
            stage.Skip(clock, 24);
            stage.Press("返回主城");
            stage.UntilStandingIn(PortalEnum.ZhuCheng);
        }
    }

    static (SignedInStage, TestClock) SignIn(Studio studio, GuildDuty duty = GuildDuty.Member)
    {
        var clock = Lair.ClockAt(0);
        var stage = studio.SignIn(clock: clock);
        stage.EnterGuild(duty);
        return (stage, clock);
    }

    static void InGuild(Action show)
    {
        // Joins only when there is no guild yet, so a sample shown after another keeps the guild
        // it finds.
        if (Client.Me.Guild is null) ScreenSamples.SetUp(static () => GuildShortcuts.Join());
        show();
    }
}
