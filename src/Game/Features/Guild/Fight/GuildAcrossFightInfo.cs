using GameUI;

namespace GameClient;

/// <summary>A battle between guilds. The realm hears only of its result: it has begun it by naming the opponent.</summary>
public sealed class GuildAcrossFightInfo(GuildAcrossFight fight) : DuelInfo(new())
{
    /// <summary>The team that is signed up for today.</summary>
    public TeamInfo BattleTeam { get; } = new();
    public GuildAcrossPlayerInfo EnemyPlayer { get; set; } = new();

    public override PlayerInfo Rival => EnemyPlayer;
    public override IReadOnlyList<TeamInfo> RivalTeams => [EnemyPlayer.Team!];
    public override string RivalName => Label.Escape($"{EnemyPlayer.GetNickName()}[{EnemyPlayer.ServerName}]");

    public override void StartGame(Action<bool>? onDone)
    {
        if (BattleTeam.Leader is null) onDone?.Invoke(false);
        else if (fight.TodayFightData is not { } ground || EnemyPlayer is { Team: null } or { Guild: null })
        {
            TextTip.Show("这一场无法开始");
            onDone?.Invoke(false);
        }
        else
        {
            Enter(ground, GameMode.GuildAcross, BattleTeam, EventEnum.Game_AcrossFight_Start);
            onDone?.Invoke(true);
        }
    }

    public override void GameWin(Action<bool>? onDone) => Report(isWon: true, onDone);
    public override void GameFail(Action<bool>? onDone) => Report(isWon: false, onDone);

    void Report(bool isWon, Action<bool>? onDone) =>
        Client.DataPack.Ask(GuildAcrossFight.Module, isWon ? "Win" : "Fail", [EnemyPlayer.PlayerID, EnemyPlayer.Guild!.ID], onDone, reply =>
        {
            fight.TodayPlayedTimes = reply[0].AsInt();
            Client.EventMgr.SendEvent(EventEnum.Game_AcrossFight_End, [isWon]);
            if (fight.GetEnterState() == GuildAcrossFightState.Limited) Client.Guild.AcrossFightNotifyMark.ChangeNotify(false);
        });
}
