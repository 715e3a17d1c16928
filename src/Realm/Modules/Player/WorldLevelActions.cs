namespace Realm.Modules;

/// <summary>
/// The level of the world, which limits the players' own and helps those along who are behind it; and the advanced level,
/// which has no limit.
/// </summary>
sealed class WorldLevelActions : ModuleActions
{
    const int BoardSize = 100;

    public JArray GetWorldLevel() => [Level];

    /// <summary>Gives the player's place, 0 for none, and the first players: their profiles with "Ranking".</summary>
    public JArray GetWorldLevelBoard()
    {
        var board = Board;
        return [board.PlaceOf(Me.ID), board.Leaders(count: BoardSize)];
    }

    /// <summary>Gives item rows, and the rewards as [item, amount], for all advanced levels since the last time.</summary>
    public JArray GetAdvancedLevelReward(int level)
    {
        Check(level <= Me.Profile.AdvancedLevel, "飞升等级有误"); // more may have come while the request was under way
        var rewarded = Me["_AdvancedLevel"];
        int last = rewarded["Rewarded"].OptInt(0);
        if (level <= last) return [new JArray(), new JArray()];
        rewarded["Rewarded"] = level;
        Board.Enter(Me.ID, Me.Profile.AdvancedLevel);
        JArray rewards = [];
        foreach (var gift in Tables.All<AdvancedLevelGift>())
        {
            int times = level / gift.Every - last / gift.Every;
            if (times < 1) continue;
            Bag.Give(gift.Item, gift.Amount, times);
            rewards.Add(new JArray { gift.Item, gift.Amount * times });
        }
        return [Bag.Rows, rewards];
    }

    /// <summary>It rises with every day since the first player asked for it, so that nobody has to wait for others.</summary>
    internal int Level => Math.Min(
        Tables.Number("WorldLevel.First") + Request.AgeOf("WorldLevel") * Tables.Number("WorldLevel.ADay"),
        Tables.All<PlayerRows.Player>().Length);

    /// <summary>
    /// Experience with what players below the world's level get on top, as <see cref="ModPlayer.CalculateExpByWorldLevel"/>.
    /// </summary>
    internal int WithBonus(int exp)
    {
        if (Me.Profile.Level <= Tables.Number("WorldLevel.MinExpUpLevel")) return exp;
        int behind = Level - Me.Profile.Level;
        var band = Tables.All<WorldLevelExpUp>().FirstOrDefault(row => row.LevelDiffer_A <= behind && behind <= row.LevelDiffer_B);
        return band is null ? exp : (int)(exp + band.ExpUp / 100f * exp);
    }

    /// <summary>Gives experience to the advanced level.</summary>
    internal void Advance(long amount)
    {
        var me = Me.Profile;
        int begin = me.AdvancedLevel == 0 ? 0 : CompleteAt(me.AdvancedLevel - 1);
        me.AdvancedExp = (int)Math.Min(Math.Max(me.AdvancedExp, begin) + amount, int.MaxValue - 1);
        while (me.AdvancedExp >= CompleteAt(me.AdvancedLevel)) me.AdvancedLevel++;

        int CompleteAt(int level) => PlayerLevel.AdvancedExpOf(level, Tables.Real);
    }

    Ranking Board => OpenRanking("AdvancedLevel", static resident => resident.AdvancedLevel);

    sealed record WorldLevelExpUp(int LevelDiffer_A, int LevelDiffer_B, int ExpUp);

    /// <param name="Every">At every so many advanced levels.</param>
    sealed record AdvancedLevelGift(int Every, int Item, int Amount);
}
