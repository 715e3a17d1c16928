namespace GameClient;

// The ranking, and the worship of its first three.
public sealed partial class ModPinnacleArena
{
    /// <summary>The gold that others' worship has left for the player.</summary>
    [NotASetting] public int WorshipMoney { get; private set; }

    public void GetLeaderboard(Action<bool, List<PinnacleArenaEnemy>?> onDone) => Fetch("GetLeaderboard", null, onDone, reply =>
    {
        Ranking = reply[0].AsInt();
        return reply[1].AsArray().ToList(RivalInfo.From<PinnacleArenaEnemy>);
    });

    /// <summary>Fetches the teams of somebody in the ranking.</summary>
    public void GetPlayerDetail(PinnacleArenaEnemy enemy, Action<bool>? onDone) =>
        Ask("GetPlayerDetail", [enemy.PlayerID], onDone, reply => enemy.InitTeams(reply[0].AsArray(), reply[1].AsInt()));

    /// <summary>Tells the gold that it has brought.</summary>
    public void WorshipPlayer(PinnacleArenaEnemy enemy, Action<bool, int>? onDone) =>
        AskForGold("Worship", [enemy.PlayerID], onDone, () => enemy.CanBeWorship = false);

    /// <summary>Collects <see cref="WorshipMoney"/>, and tells how much it was.</summary>
    public void GetWorshipMoney(Action<bool, int>? onDone) => AskForGold("GetWorshipMoney", null, onDone, () => WorshipMoney = 0);

    void AskForGold(string action, JArray? parameters, Action<bool, int>? onDone, Action onSuccess)
    {
        int gained = 0;
        Ask(action, parameters, isDone => onDone?.Invoke(isDone, gained), reply =>
        {
            Client.Me.Gold.SetAmount(reply[0].AsInt());
            gained = reply[1].AsInt();
            onSuccess();
        });
    }
}
