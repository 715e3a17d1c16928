namespace GameUI;

/// <summary>The team for the level that the player has chosen.</summary>
/// <param name="level">Null when the team is only changed.</param>
public class CampaignPreparation(CampaignInfo? level) : Preparation
{
    public CampaignPreparation() : this(null) { }

    public override FightPrepareClass Class => FightPrepareClass.Adventure;
    public override string Goal => level?.Data.MapName ?? "";
    public override string ConfirmText => level is null ? base.ConfirmText : BeginFight;
    public override int UsableHeroes => Heroes.Count(static hero => !hero.IsWorking);

    public override TeamInfo MakeTeam() => CopyOf(Client.Campaign.Team);

    /// <summary>Whoever was beaten here takes everybody along, rather than being asked about free places.</summary>
    public override bool FillsGaps => level is { ClearRank: 0, ClearTime: > 0 };

    /// <summary>With the first few heroes the team is put together by hand, as the guide teaches it.</summary>
    public override IEnumerable<HeroInfo> Volunteers =>
        FillsGaps || Client.Me.MyHerosCount > Client.Game.OpenTeamPlaces ? base.Volunteers : [];

    public override bool Check(TeamInfo team, bool isGuiding) =>
        isGuiding || level is null || CampaignEnterMsg.Allows(level.GetEnterState());

    public override void Confirm(TeamInfo team, Action<bool> onDone) => Client.Campaign.SaveTeam(team, isSaved =>
    {
        if (isSaved && level is not null) StartBattle(level.StartGame, onDone);
        else onDone(isSaved);
    });
}

/// <summary>The team for the battle of a main task.</summary>
public sealed class TaskFightPreparation : Preparation
{
    public override FightPrepareClass Class => FightPrepareClass.MainTaskFight;
    public override string Goal => Client.MainTask.CurTaskInfo.mTaskData?.Name ?? "";
    public override string ConfirmText => BeginFight;

    public override TeamInfo MakeTeam() => CopyOf(Client.TaskCampaign.Team is { ActualCount: > 0 } own ? own : Client.Campaign.Team);

    /// <summary>Such a battle comes now and then, and its team doesn't know who has joined the player since the last one.</summary>
    public override bool FillsGaps => true;

    public override IEnumerable<HeroInfo> Volunteers =>
        [.. StrongestFirst(Client.Campaign.Team.Heros.OfType<HeroInfo>()), .. base.Volunteers];

    public override void Confirm(TeamInfo team, Action<bool> onDone)
    {
        Client.TaskCampaign.SaveTeam(CopyOf(team));
        onDone(Client.Game.MapInfo is null);
    }
}
