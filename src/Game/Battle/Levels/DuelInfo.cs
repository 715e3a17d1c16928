using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A ground for duels. Its row names no enemies: they are the rival's heroes.</summary>
public class DuelData : MapData
{
    public DuelData(SqlReader row)
    {
        MapID = row.GetValue<int>("ID");
        SceneName = row.GetValue<string>("SceneName");
        BgMusic = row.GetValue<string>("BgMusic");
        Camera = row.GetValue<float>("Camera");
        LevelData = new() { RoadLine = row.GetValue<int>("RoadLine"), EnemyGroups = [new() { Camera = Camera }] };
    }

    public float Camera { get; }
}

/// <summary>A level whose enemies are another player's heroes, who leave nothing behind. The boards of duels read it.</summary>
public abstract class DuelInfo(MapData data) : MapInfo(data)
{
    public abstract PlayerInfo Rival { get; }

    /// <summary>The rival's heroes in the order of their bouts; most levels have one.</summary>
    public abstract IReadOnlyList<TeamInfo> RivalTeams { get; }

    /// <summary>The rival's name as boards write it, safe for a label.</summary>
    public virtual string RivalName => Label.Escape(Rival.GetNickName());

    /// <summary>Where the two stand after a win, with the word for it; null where nothing is counted.</summary>
    public virtual (string Caption, int Mine, int Theirs)? Standing => null;

    /// <summary>What a win has taken from the rival, where it is told instead of a standing.</summary>
    public virtual ItemAmount? Loot => null;

    public override bool CanAutoFight => false;

    /// <summary>The board of the victory has shown everything; what follows it goes here.</summary>
    public virtual void OnVictoryShown() { }

    public override void InitEnemy()
    {
        float camera = (Data as DuelData)?.Camera ?? 0;
        foreach (var team in RivalTeams) team.MakeExtraEffect();
        LevelData.EnemyGroups = [.. RivalTeams.Select(team => new EnemyGroup(MembersOf(team)) { Camera = camera, Team = team })];
    }

    public override void CloseGame()
    {
        foreach (var later in LevelData.EnemyGroups.Skip(1)) later.Team?.RemoveExtraEffect();
        base.CloseGame();
    }

    public override void InitDrop() { }
    public override int GetKillGoldReward(EnemyDef enemy) => 0;
    public override List<ItemData> GetKillDropItems(EnemyDef enemy) => [];

    static IEnumerable<EnemyDef> MembersOf(TeamInfo team)
    {
        foreach (var (place, member) in team.Heros.Index())
            if (member is not null) yield return new(member) { Place = place };
    }

    /// <summary>Enters the battle once its start is granted, after sending the events.</summary>
    protected void Enter(MapData ground, GameMode mode, TeamInfo? team, params EventEnum[] events)
    {
        Data = ground;
        InitEnemy();
        Client.Game.SetUp(this, mode, team);
        Client.Game.EnemyArtifact = Rival.Artifact;
        foreach (var begun in events) Client.EventMgr.SendEvent(begun, []);
        Client.Game.StartGame(ground.SceneName);
    }
}
