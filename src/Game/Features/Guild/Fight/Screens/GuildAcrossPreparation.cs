namespace GameUI;

/// <summary>The team that is signed up for today: it fights the player's battles, and meets those who attack.</summary>
public sealed class GuildAcrossPreparation : Preparation
{
    public override FightPrepareClass Class => FightPrepareClass.GuildAcross;
    public override string Goal => $"{GuildAcrossBoard.FightName}阵容";
    public override List<HeroInfo> Heroes => Fight.GetAvailableHeros();

    static GuildAcrossFight Fight => GuildAcrossBoard.Fight;

    public override TeamInfo MakeTeam() => CopyOf(Fight.BattleTeam);

    public override bool Check(TeamInfo team, bool isGuiding)
    {
        bool isInTime = Fight.GetTimeState() == GuildAcrossFightTimeState.DuringSignUp;
        if (!isInTime) TextTip.Show("当前不在报名时间内！");
        return isInTime;
    }

    public override void Confirm(TeamInfo team, Action<bool> onDone) => Fight.SignUp(team, onDone);
}
