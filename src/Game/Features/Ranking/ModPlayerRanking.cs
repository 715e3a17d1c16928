/*
 * Fetches the first player of each of three arenas in one request. GetArenaRanking starts with an
 * empty PlayerRankingInfo, the reply replaces it, and the callback gets whichever is there at the
 * end.
 */
namespace GameClient;

public sealed partial class Client
{
    public static ModPlayerRanking PlayerRanking => Find<ModPlayerRanking>();
}

/// <summary>Asks who is first in the three arenas.</summary>
public sealed class ModPlayerRanking : ClientModule
{
    /// <summary>After a failure the answer names nobody.</summary>
    public void GetArenaRanking(Action<PlayerRankingInfo>? callBack)
    {
        // Both lambdas share this variable, so the answer is never null, and after a failure it is
        // still the empty one. This relies on the reply being read before the callback runs.
        var champions = new PlayerRankingInfo();
        Client.DataPack.AskQuietly("ArenaRanking", "GetArenaRanking", [], _ => callBack?.Invoke(champions),
            reply => champions = new(reply[0].AsObject()));
    }
}

/// <summary>The champions; null where there is none.</summary>
public sealed class PlayerRankingInfo()
{
    /// <summary>
    /// A record with a primary constructor requires its other constructors to chain to it, hence
    /// the call of this().
    /// </summary>
    public PlayerRankingInfo(JObject json) : this()
    {
        arenaPlayer = Read(json["ArenaFirst"]);
        pinnacleArenaPlayer = Read(json["PinnacleArenaFirst"]);
        gloryPlayer = Read(json["GloryFirst"]);
    }

    public PlayerInfo? arenaPlayer { get; }
    public PlayerInfo? pinnacleArenaPlayer { get; }
    public PlayerInfo? gloryPlayer { get; }

    /// <summary>
    /// Gives null when the entry is no object or has no "Player" object in it.
    /// </summary>
    static PlayerInfo? Read(JToken first) => first.GetObject()?["Player"] is JObject player ? PlayerInfo.From(player) : null;
}
