namespace GameUI;

/// <summary>A level of the guild's campaign, which has to be the player's before a team is chosen for it.</summary>
public sealed class GuildLevelOffer(GuildCampaignInfo level) : CampaignOffer(level)
{
    public override int Stars => Level.Progress >= 1 ? CampaignInfo.AllStars : 0;
    public override (int, int)? Attempts => (Client.Campaign.TeamCampaignRemainPlayTimes, Client.Campaign.TeamCampaignPlayLimit);
    public override int EnterLevel => 0;
    public override bool IsSweepable => false;
    public override bool IsSpent => !Level.CanEnter;
    public override List<EnemyDef> Enemies => [.. Enumerable.Reverse(base.Enemies)];

    // Another member may have felled it since the player looked. Asking for a level would then hold the next one.
    public override void Challenge(bool isGuided)
    {
        var raid = (GuildCampaignInfo)Level;
        Client.Campaign.GetTeamCampaignProgress(isDone =>
        {
            if (!isDone) return;
            GameLevelInfoDialog.instance?.UpdateSweepTicket();
            if (CampaignEnterMsg.Allows(raid.GetEnterState())) Prepare(raid);
        });
    }

    static void Prepare(GuildCampaignInfo raid) => raid.StartPrepare(isDone =>
    {
        if (!isDone) return;
        CampaignEnterMsg.ShowPrepareState(raid.PrepareState);
        if (raid.PrepareState == CampaignPrepareState.OK) FightPrepareBoard.Show(new GuildLevelPreparation(raid));
    });
}

/// <summary>The campaign's team, chosen against the clock while the other members wait.</summary>
public sealed class GuildLevelPreparation(GuildCampaignInfo level) : CampaignPreparation(level)
{
    public override float? TimeLimit => level.PrepareTime;

    // If the request is lost, the hold runs out by itself.
    public override void Cancel(Action close)
    {
        level.CancelPrepare(null);
        close();
    }
}

/// <summary>Shows the member who holds the chosen level, for as long as they do.</summary>
public sealed class GuildLevelHolder : Component
{
    PlayerInfo? shown;

    public Node fightingplayer = null!;
    public CommonPlayerIcon icon = null!;
    public Label labPlayerState = null!, RemainPrepareTime = null!;

    protected override void OnFrame()
    {
        var level = GameLevelInfoDialog.battleLevel as GuildCampaignInfo;
        fightingplayer.Active = level is { PrepareState: CampaignPrepareState.InPrepare or CampaignPrepareState.InPlay, Progress: < 1 };
        if (!fightingplayer.Active) return;
        if (shown != level!.CurrentPlayer)
        {
            shown = level.CurrentPlayer;
            icon.SetData(shown!);
        }
        labPlayerState.Text = level.PrepareState == CampaignPrepareState.InPrepare ? "正在准备" : "正在挑战";
        RemainPrepareTime.Text = $"剩余时间：{level.RemainPrepareTime}s";
    }
}
