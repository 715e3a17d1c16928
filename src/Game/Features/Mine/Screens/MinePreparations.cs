namespace GameUI;

/// <summary>The team that robs or occupies the mine that was picked; who occupies a mine stays to defend it.</summary>
public sealed class MinePreparation : Preparation
{
    readonly MineInfo mine = Client.Mine.CurrentMine!;

    public override FightPrepareClass Class => FightPrepareClass.Mine;
    public override string Goal => (IsOccupying ? "占领" : "抢夺") + mine.Data.Name;
    public override string ConfirmText => mine.IsOccupied ? BeginFight : "进驻矿洞";

    bool IsOccupying => mine.OperationType == MineOperationType.Occupy;

    // The defenders stand in for a team that hasn't been chosen since the login.
    public override TeamInfo MakeTeam() =>
        CopyOf(Client.Mine is { BattleTeam.Leader: null, Team: { } defenders } ? defenders : Client.Mine.BattleTeam);

    public override void Confirm(TeamInfo team, Action<bool> onDone)
    {
        Client.Mine.SetBattleTeam(team);
        if (!IsOccupying) StartBattle(mine.StartGame, onDone);
        else Client.Mine.SaveTeam(team.OnceAllAreBack(), isSaved =>
        {
            if (isSaved) Occupy(onDone);
            else onDone(false);
        });
    }

    // Whether it takes a battle is only known from the answer.
    void Occupy(Action<bool> onDone) => mine.StartGame(isStarted =>
    {
        if (isStarted && mine.IsMyMine) TextTip.Show("成功占领该矿");
        else if (isStarted) AudioController.Instance?.SetAudio(AudioName.Audio_Start_Fight);
        onDone(isStarted && mine.IsMyMine);
    });
}

public sealed class MineDefencePreparation : Preparation
{
    public override FightPrepareClass Class => FightPrepareClass.MineDefence;
    public override string Goal => "守矿阵容";

    public override TeamInfo MakeTeam() => CopyOf(Client.Mine.Team ?? new());
    public override void Confirm(TeamInfo team, Action<bool> onDone) => Client.Mine.SaveTeam(team.OnceAllAreBack(), onDone);
}
