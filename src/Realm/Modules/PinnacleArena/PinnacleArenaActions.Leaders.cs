using Realm.Services;

namespace Realm.Modules;

// The ranking, which those may read too who can't fight yet, and the worship of its first three.
sealed partial class PinnacleArenaActions
{
    /// <summary>Gives the player's place and the first players.</summary>
    public JArray GetLeaderboard()
    {
        Settle();
        return [Ladder.PlaceOf(Me.ID), JArray.From(Ladder.Players.Take(Ranking.Shown), id => ShowRival(id, withTeams: false))];
    }

    /// <summary>
    /// Gives somebody's teams, each alone in an object under its key, and their power: 0 for the player's own, which the game reckons anew.
    /// </summary>
    public JArray GetPlayerDetail(string playerID)
    {
        Check(Ladder.PlaceOf(NumberOf(playerID)) > 0, "玩家不存在");
        var side = Side(NumberOf(playerID));
        int power = NumberOf(playerID) == Me.ID ? 0 : side.ToldPower;
        return [JArray.From(side.ShowDefenders(), static team => new JObject { [team.Name!] = team.Copy() }), power];
    }

    /// <summary>Gives the gold that the player has now, and how much of it is new.</summary>
    [Feature(Pinnacle)]
    public JArray Worship(string playerID)
    {
        int gained = BowTo(playerID);
        return [Bag.AmountOf(ItemType.Gold), gained];
    }

    /// <summary>The same for what others' worship has left.</summary>
    [Feature(Pinnacle)]
    public JArray GetWorshipMoney() => CollectWorship();

    JObject ShowRival(int playerID, bool withTeams)
    {
        var standing = new JObject { ["Ranking"] = Ladder.PlaceOf(playerID), ["WinCount"] = WinsOf(playerID) };
        var rival = new JObject { ["Player"] = ProfileOf(playerID), ["ZoneID"] = $"{GateService.ServerID}", ["PArena"] = standing };
        rival["CanBeWorship"] = MayWorship(playerID);
        if (!withTeams) return rival;
        var side = Side(playerID);
        standing.Merge(side.ShowDefenders())["BattlePoint"] = side.ToldPower;
        rival["Buff"] = side.Me.List("Buff").Copy();
        return rival;
    }
}
