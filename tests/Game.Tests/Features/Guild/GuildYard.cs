using Game.Tests.Battle;
using Game.Tests.Scene;
using Game.Tests.State;

namespace Game.Tests.Features;

/// <summary>The way to what a guild's members do together.</summary>
static class GuildYard
{
    /// <summary>Joins the residents' open guild, and opens its board over the city.</summary>
    public static void EnterGuild(this SignedInStage stage, GuildDuty duty = GuildDuty.Member)
    {
        GuildShortcuts.Join(duty);
        Town.Enter(PortalEnum.ZhuCheng);
        GuildBoard.Show();
        stage.Run(1);
    }

    /// <summary>Lets time pass at once, and the game notice it.</summary>
    public static void Skip(this SignedInStage stage, TestClock clock, double hours)
    {
        clock.Time = clock.Time.AddHours(hours);
        stage.Run(4);
    }

    /// <summary>Does the day's fixed tasks at once, for gems.</summary>
    public static void HurryFixedTasks()
    {
        foreach (var task in Client.GuildTask.GetFixedTaskList())
        {
            Assert.True(RandomErrands.Send(task));
            Company.Settle();
            task.FinishNow(static (isDone, _) => Assert.True(isDone));
            Company.Settle();
        }
    }

    /// <summary>The level at which the guild stands now.</summary>
    public static GuildCampaignInfo? Raid()
    {
        Client.Campaign.GetTeamCampaignProgress(Assert.True);
        Company.Settle();
        return Client.Campaign[Client.Campaign.NowTeamCampIndex] as GuildCampaignInfo;
    }

    public static void PressLevel(this SignedInStage stage, CampaignInfo level) =>
        stage.Press(Studio.Find<GameLevelButton>(UI.Ins.Node).Single(stop => stop.info == level).levelIcon.Node);

    /// <summary>From the boss's board until the first hero stands in its room.</summary>
    public static void FightBoss(this SignedInStage stage)
    {
        Client.GuildBoss.SetTeam(Lair.TeamOf([.. Lair.Heroes]), Assert.True);
        stage.Press("开始讨伐");
        stage.Run(1);
        stage.Press("开始战斗");
        PlayedLevel.Until(static () => GameModeFakeWorldBoss.Ins?.AliveLeader is not null && !LoadingBar.IsShowing);
    }
}
