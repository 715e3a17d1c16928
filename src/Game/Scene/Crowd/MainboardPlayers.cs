using System.Numerics;

namespace Game;

/// <summary>
/// Asks every few seconds who else is in the region, lets the new ones come one by one, and takes away those who have left.
/// </summary>
[Needs(typeof(MainMenuPlayerManager))]
public sealed class MainboardPlayers : Component
{
    const float FetchSeconds = 10, SpawnPause = 0.3f;

    bool isBusy; // from the request to the end of its pass

    public Color NameColor = Color.White;

    /// <summary>By their numbers.</summary>
    public Dictionary<string, MainMenuPlayer> Players { get; } = [];

    /// <summary>How many are asked for on arriving.</summary>
    public static int ShowNumber => DeviceLevel.Score switch { > 89 => 18, < 60 => 8, _ => 12 };

    MainMenuPlayerManager Manager => Get<MainMenuPlayerManager>()!;

    /// <summary>Asks now rather than at the next time.</summary>
    public void Fetch() => Fetch(Manager.MaxPlayerCount);

    /// <summary>Shows somebody, or what has changed about them; true when a figure had to be made.</summary>
    public bool SpawnPlayer(TownPlayerInfo info)
    {
        var old = Players.GetValueOrDefault(info.PlayerID);
        if (old != null && old.LooksLike(info))
        {
            old.SetPlayerInfo(info);
            return false;
        }
        var (place, turn) = old == null ? (SpawnRule.OnGround(info.Place ?? Manager.GetRandomPos()), Quaternion.Identity)
            : (old.Position, old.Node.Rotation);
        Remove(info.PlayerID);
        if (MainMenuPlayer.CreateMainMenuPlayer(info, place, turn, NameColor) is { } made) Players.Add(info.PlayerID, made);
        return true;
    }

    /// <summary>Lets these appear slowly, all at once; they stay until the next answer lacks them.</summary>
    public void SpawnPlayersFadeIn(IEnumerable<TownPlayerInfo> players)
    {
        foreach (var info in players)
            if (SpawnPlayer(info)) Players.GetValueOrDefault(info.PlayerID)?.Node.Add<ModelFade>().FadeIn();
    }

    protected override void OnEnable()
    {
        isBusy = false;
        After(0, () => Fetch(Math.Min(ShowNumber, Manager.MaxPlayerCount)));
    }

    protected override void OnStart() => Every(FetchSeconds, Fetch);

    void Fetch(int count)
    {
        if (isBusy || !Client.IsInited || !Client.DataPack.Inited || count + Players.Count == 0) return;
        isBusy = true;
        Client.Friend.FindPlayers(count, isDone =>
        {
            if (isDone && IsWorking) Run(SpawnAll());
            else isBusy = false;
        });
    }

    IEnumerator<Wait> SpawnAll()
    {
        var friends = Client.Friend;
        TownPlayerInfo[] present = [.. friends.OnlineFriends.Values, .. friends.OnlineStranger.Values, .. friends.OfflinePlayers.Values];
        foreach (string gone in Players.Keys.Except(present.Select(static info => info.PlayerID)).ToArray()) Remove(gone);
        foreach (var info in present)
            if (Client.IsInited && SpawnPlayer(info)) yield return Wait.Seconds(SpawnPause);
        isBusy = false;
    }

    void Remove(string playerID)
    {
        if (Players.Remove(playerID, out var player)) player.Node.Destroy();
    }
}
