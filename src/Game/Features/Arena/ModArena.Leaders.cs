namespace GameClient;

// The ranking, and the worship of its first three.
public sealed partial class ModArena
{
    /// <summary>The last place that can be worshipped.</summary>
    public const int WorshipRank = 3;

    /// <summary>Lit while the title of the player's place waits to be taken.</summary>
    public NotifyMark RankingNotify { get; } = new();

    [NotASetting] public ArenaEnemy? TopOnePlayer { get; private set; }

    /// <summary>The gold that others' worship has left for the player, as of the last ranking.</summary>
    [NotASetting] public int WorshipMoney { get; private set; }

    public int WorshipReward => Misc("WorshipReward");

    public void GetTopOnePlayerInfo(Action<bool>? onDone) =>
        Ask("GetTopOneInfo", null, onDone, reply => TopOnePlayer = RivalInfo.From<ArenaEnemy>(reply[0]));

    public void GetLeaderBoard(Action<bool, List<ArenaEnemy>?> onDone) => Fetch("GetLeaderBoard", null, onDone, values =>
    {
        var reply = ServerReply.Read<ArenaLeadersReply>(values);
        Ranking = reply.Place;
        WorshipMoney = reply.WorshipMoney;
        var leaders = reply.Leaders.ToList(RivalInfo.From<ArenaEnemy>);
        RankingNotify.CleanSub();
        foreach (var leader in leaders) leader.RobNotify!.SetParentNotify(RankingNotify);
        return leaders;
    });

    /// <summary>Fetches the team of somebody in the ranking.</summary>
    public void GetPlayerDetail(ArenaEnemy player, Action<bool>? onDone)
    {
        if (!player.IsMe) Fetch();
        else Ask("GetTeam", null, Go, TakeTeam); // tells the realm how strong it has become

        void Go(bool isTold)
        {
            if (isTold) Fetch();
            else onDone?.Invoke(false);
        }

        void Fetch() => Ask("GetPlayerDetail", [player.PlayerID], onDone, (DefendersReply reply) => player.TakeDetail(reply));
    }

    public void WorshipPlayer(ArenaEnemy player, Action<bool>? onDone) => Ask("Worship", [player.PlayerID], onDone, reply =>
    {
        player.CanBeWorship = false;
        Client.Me.Gold.SetAmount(reply[0].AsInt());
        Client.EventMgr.SendEvent(EventEnum.Achieve_Worship, []);
    });

    /// <summary>Collects <see cref="WorshipMoney"/>, and tells how much it was.</summary>
    public void BeWorshipGetMoney(Action<bool, int>? onDone)
    {
        int collected = 0;
        Ask("BeWorshipGetMoney", null, isDone => onDone?.Invoke(isDone, collected), reply =>
        {
            Client.Me.Gold.SetAmount(reply[0].AsInt());
            collected = reply[1].AsInt();
            WorshipMoney = 0;
        });
    }
}
