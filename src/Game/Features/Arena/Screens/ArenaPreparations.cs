namespace GameUI;

/// <summary>The team that defends the player's place.</summary>
public sealed class ArenaDefencePreparation : Preparation
{
    public override FightPrepareClass Class => FightPrepareClass.ArenaDefence;
    public override string Goal => "防守阵容";

    public override TeamInfo MakeTeam() => CopyOf(Client.Arena.DefenceTeam ?? new());

    public override void Confirm(TeamInfo team, Action<bool> onDone)
    {
        var defenders = team.OnceAllAreBack();
        Client.Arena.SaveDefenceTeam(defenders, defenders.TotalBattlePoint, onDone);
    }
}

/// <summary>The team that challenges a rival: the last one that did, or else the defenders.</summary>
public sealed class ArenaPreparation(ArenaEnemy rival) : Preparation
{
    public override FightPrepareClass Class => FightPrepareClass.ArenaBattle;
    public override string Goal => $"挑战 {Label.Escape(rival.GetNickName())}";
    public override string ConfirmText => BeginFight;

    /// <summary>Places open with the player's level, and a team of old doesn't know of them.</summary>
    public override bool FillsGaps => true;

    static ModArena Arena => Client.Arena;

    public override TeamInfo MakeTeam()
    {
        Arena.RestoreBattleTeam();
        return CopyOf(Arena.BattleTeam.Leader is null ? Arena.DefenceTeam ?? new() : Arena.BattleTeam);
    }

    public override bool Check(TeamInfo team, bool isGuiding) => TicketOffers.Allows(Arena, static () => { });

    public override void Confirm(TeamInfo team, Action<bool> onDone)
    {
        Arena.SetBattleTeam(team);
        StartBattle(onStarted => Arena.StartGame(rival, onStarted), onDone);
    }
}
