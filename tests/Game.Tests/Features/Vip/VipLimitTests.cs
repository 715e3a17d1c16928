/*
 * Compares the limits that rise with the VIP level with what the game tells the player about them.
 * The table of limits pairs each with the word that has to appear on the page of privileges, and
 * the first test climbs from raise to raise with it. The others use up a limit and look at the
 * screens: a player who can still rise is pointed to a higher level, one at the top is not.
 */
namespace Game.Tests.Features;

/// <summary>Whoever has used up a limit is sent to the VIP level that raises it.</summary>
public sealed class VipLimitTests : IDisposable
{
    /// <summary>What the game calls higher for VIP players, and what that is called on the page of their privileges.</summary>
    static readonly (string Called, Func<VIPLevelData, int> Limit)[] limits =
    [
        ("购买体力", static row => row.LimitBuyStamina), ("炼金", static row => row.LimitAlchemy),
        ("摇钱树", static row => row.MoneyTreeCount_Free), ("摇钱树", static row => row.MoneyTreeCount_Pay),
        ("祈福", static row => row.MoneyTreeCount_Pray), ("祈福", static row => row.Guild_PrayLimit),
        ("补签", static row => row.RemedyCount), ("跨服喊话", static row => row.CrossChatTime),
        ("练武台", static row => row.LimitBuyArenaTicket), ("封神台", static row => row.LimitBuyGloryTicket),
        ("巅峰", static row => row.LimitBuyPinnacleArenaTicket), ("抢夺", static row => row.MineAttackTimes),
        ("占领", static row => row.MineOccupyTimes), ("重置：远征", static row => row.LimitResetConquest),
        ("精英副本", static row => row.LimitResetElite), ("试炼", static row => row.Trial1_Enter),
    ];

    readonly SignedInStage stage = new(Account.New);

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// A new player's level is set directly, with no purchase. Two limits may share a name, as the
    /// page uses one word for both.
    /// </summary>
    [Fact]
    public void TheLevelThatRaisesALimitSaysSo() => Assert.All(limits, static limit =>
    {
        int highest = Client.VIP.MaxLevel, raises = 0;
        // Goes from one raise to the next: for a limit that grows at levels 3 and 7 it visits just
        // these two, then LevelWithMore gives null.
        for (Client.Me.VIPLevel.Level = 0; Client.VIP.LevelWithMore(limit.Limit) is { } next; Client.Me.VIPLevel.Level = next)
        {
            var row = Client.VIP.VIPList[next];
            // The first line of the description is skipped. Name and new amount have to stand in
            // the same line, or the number could belong to another privilege.
            Assert.Contains(row.Description.Split('\n')[1..],
                line => line.Contains(limit.Called) && line.Contains($"{limit.Limit(row)}"));
            raises++;
        }
        // Without a single raise the loop would have checked nothing.
        Assert.NotEqual(0, raises);
        // The climb has to end with the limit of the highest level, so no raise was passed over.
        Assert.Equal(limit.Limit(Client.VIP.VIPList[highest]), limit.Limit(Client.Me.VIPLevel.Data));
    });

    [Fact]
    public void NobodyIsPromisedMoreAtTheHighestLevel()
    {
        StoryShortcuts.RiseTo(30);
        // Both counters go far beyond the limits of either level, so the dialogs have nothing left
        // to sell.
        var today = Client.System.DailyValue;
        (today["BuyStamina"], today["UseAlchemy"]) = (99, 99);
        foreach (int vip in new[] { 0, Client.VIP.MaxLevel })
        {
            Client.Me.VIPLevel.Level = vip;
            foreach (var show in new[] { StaminaDialog.Show, GoldDialog.Show })
            {
                show();
                stage.Run(1);
                // The promise of more has to be there at level 0 and missing at the top.
                Assert.Equal(vip == 0, stage.Texts().Any(static text => text.Contains("提升VIP") || text.Contains("VIP等级越高")));
                stage.Escape();
            }
        }
    }

    [Theory]
    [InlineData(0, "VIP5等级特权"), InlineData(15, null)]
    public void WhoHasPrayedForTodayIsLedToTheNextPrayer(int vip, string? page)
    {
        GuildShortcuts.Join();
        Client.Me.VIPLevel.Level = vip;
        // As many prayers as this level allows, so the next press is one too many.
        Client.Me.Guild!.GoldPrayInfo.TodayPrayedTime = Client.Me.VIPLevel.Data.Guild_PrayLimit;
        GuildPrayDialog.Show();
        stage.Run(1);
        stage.Press(Studio.Find<GuildPrayItem>(UI.Dialog.Node)[0].btnPray.Node);
        Assert.Contains(stage.Texts(), static text => text.StartsWith("今日祈福次数已用完"));
        // At level 15 the refusal is the end of it; there is no page to be led to.
        if (page is null) return;
        stage.Press("确定");
        Assert.Contains(page, stage.Texts());
    }
}
