using OrvPlugin.Security;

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

    /// <summary>Reports a battle as lost from which the player has gone without a result, as by closing the game.</summary>
    public void LoseWhatWasLeft()
    {
        if (Client.Game.MapInfo is not null || UnderWay is not { } names) return;
        UnderWay = null;
        Client.DataPack.AskQuietly(GuildAcrossFight.Module, "Fail", names, null, reply => fight.TodayPlayedTimes = reply[0].AsInt());
    }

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
            UnderWay = Names;
            Enter(ground, GameMode.GuildAcross, BattleTeam, EventEnum.Game_AcrossFight_Start);
            onDone?.Invoke(true);
        }
    }

    public override void GameWin(Action<bool>? onDone) => Report(isWon: true, onDone);
    public override void GameFail(Action<bool>? onDone) => Report(isWon: false, onDone);

    /// <summary>
    /// Against whom the player fights, as requests name them, from the beginning of the battle until its result has arrived. Kept on the
    /// device, since the realm can't tell a battle that was left from a look at the opponent.
    /// </summary>
    JArray? UnderWay
    {
        get => JArray.OptParse(SettingsAES.GetString(Setting)) is { Count: > 0 } names ? names : null;
        set => SettingsAES.SetString(Setting, value?.ToString() ?? "");
    }

    static string Setting => $"GuildAcrossUnderWay{Client.Me.PlayerID}{Client.Network.NowServer?.UUID}";

    JArray Names => [EnemyPlayer.PlayerID, EnemyPlayer.Guild!.ID];

    void Report(bool isWon, Action<bool>? onDone) =>
        Client.DataPack.Ask(GuildAcrossFight.Module, isWon ? "Win" : "Fail", Names, onDone, reply =>
        {
            UnderWay = null;
            fight.TodayPlayedTimes = reply[0].AsInt();
            Client.EventMgr.Send(new DuelEnded(isWon) { What = EventEnum.Game_AcrossFight_End });
            if (fight.GetEnterState() == GuildAcrossFightState.Limited) Client.Guild.AcrossFightNotifyMark.ChangeNotify(false);
        });
}
