namespace Realm.Modules;

/// <summary>The boss of all players. Requests name one of the week's fields; each time that it opens is a round of its own.</summary>
[Feature("WorldBoss")]
sealed partial class WorldBossActions : BossActions
{
    const int BoardCount = 50;

    public BossFieldReply Enter(int field) => Enter(OpenRound(field));
    public void Leave(int field) => Leave(LastRound(field));

    public JArray Start(int field, JArray buffs)
    {
        Me.Deeds.Add("PlayWorldBoss");
        return Start(OpenRound(field), buffs);
    }

    /// <param name="heroes">What the game says of its team; others are shown the one that is kept here.</param>
    public JArray EnterRoom(int field, int representative, params JToken[] heroes) => EnterRoom(OpenRound(field), representative);
    public void LeaveRoom(int field) => LeaveRoom(LastRound(field));

    public void ReportDamage(int field, long damage) => ReportDamage(FoughtRound(field), damage);
    public JArray GemRevive(int field) => GemRevive(OpenRound(field));

    public AttemptReply BattleOver(int field, long damage)
    {
        var reply = BattleOver(FoughtRound(field), damage);
        Settle(); // the round may only have waited for this
        return reply;
    }

    public JArray GetLeader(int field) => GetLeader(FoughtRound(field));
    public JArray GetLeaderDamage(int field, JArray players) => GetLeaderDamage(FoughtRound(field), players);

    public BossBoardReply GetLeaderBoard()
    {
        Settle();
        var round = RoundOf(Tables.All<WorldBossField>().MaxBy(LastOpening)!);
        var places = round.Places(Now);
        long mine = round.Find(Me.ID)?.TotalDamage ?? 0;
        return new(round.Field, round.OpenTime, TotalOf(places), mine, PlaceOf(Me.ID, places), Leaders(places, BoardCount));
    }

    /// <summary>Gives how many of the buff the player has now, and how much of its currency.</summary>
    public JArray BuyBuff(int buffID, int count)
    {
        var buff = Tables.Find<WorldBossBuff>(buffID);
        Check(buff is not null, "没有这种激励");
        Check(count > 0 && Bag.HasRoomFor(buffID, count), "已达购买数量上限");
        Bag.Take(buff.CurrencyID, buff.CurrencyAmount * count);
        Bag.Give(buffID, count);
        return [Bag.AmountOf(buffID), Bag.AmountOf(buff.CurrencyID)];
    }

    protected override string Prize => "密境猎魔奖励";
    protected override JArray Address(BossRound round) => [round.Field];
}

/// <summary>The channel of the world boss's room.</summary>
[Feature("WorldBoss")]
sealed class BossChatActions : ChatRoomActions;
