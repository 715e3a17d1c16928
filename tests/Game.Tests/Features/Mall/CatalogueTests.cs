/*
 * Checks the mall's file-backed catalogue of packages and the calendar that decides what is on
 * sale. One test walks through a whole year day by day; the others load, damage or update the
 * catalogue and compare what is in memory with the files under MallPackage. Load rebuilds the
 * catalogue from those files, while Sync asks the realm for what is missing or outdated, and needs
 * a stage run before its result can be seen.
 */
using Game.Tests.Tables;
using OrvPlugin.Cache;
using static Game.Tests.Features.Shopper;

namespace Game.Tests.Features;

/// <summary>The copies of the mall's packages and the activity shops, and the calendar behind them.</summary>
public sealed class CatalogueTests
{
    readonly TestClock clock = new() { Time = new(2031, 1, 1, 20, 0, 0) };

    static Catalogue<MallPackageItemInfo> Packages => Client.Mall.MallPackage.PackageInfos;

    [Fact]
    public void AYearHasSomethingOfEveryKindEachDayAndEveryRowComesRound()
    {
        using var stage = SignIn(clock);
        HashSet<int> packages = [], shops = [];
        List<string> moonMarket = [];
        int poolDays = 0;
        for (; clock.Time.Year == 2031; clock.Time = clock.Time.AddDays(1))
        {
            Client.Mall.Sync();
            Client.Mall.MallLuckyOne.InitLuckyOneShop(Assert.True);
            Client.ActivityShop.QueryShop(Assert.True);
            stage.Run(0);
            var onSale = Client.Mall.MallPackage.SortList();
            // Distinct keeps the order of first appearance, so this demands both that no type is
            // missing and that the list is sorted by type.
            Assert.Equal(Enum.GetValues<GiftPackageType>(), onSale.Select(static package => package.PackageType).Distinct());
            Assert.NotEmpty(Client.ActivityShop.GetShopList());
            packages.UnionWith(onSale.Select(static package => package.ID));
            shops.UnionWith(Client.ActivityShop.GetShopList().Select(static shop => shop.ID));
            if (Client.ActivityShop[6] is not null) moonMarket.Add($"{clock.Time:M-d}");
            if (Client.Mall.MallLuckyOne.IsBegin) poolDays++;
        }
        Assert.Equal(IDsOf("MallPackage"), packages);
        Assert.Equal(IDsOf("ActivityShop"), shops);
        // The seven market days have 1 October in their middle, at index 3. 2031 begins and ends
        // on a Wednesday, so Friday, Saturday and Sunday come 52 times each, which makes 156 pool
        // days.
        Assert.Equal(("10-1", 7, 3 * 52), (moonMarket[3], moonMarket.Count, poolDays));
        // One file for each package still held, plus the Index; files of packages that have left
        // during the year must be gone.
        Assert.Equal(Packages.Count + 1, Directory.GetFiles(CacheFile.RootDir + "MallPackage").Length);

        static HashSet<int> IDsOf(string table) => [.. ShippedTables.All[table].Select(static row => Convert.ToInt32(row["ID"]))];
    }

    [Fact]
    public void WhatIsKeptDoesNotTravelAgainAndStaysRead()
    {
        using var stage = SignIn(clock);
        Packages[102]!.Read();
        int count = Packages.Count;
        Packages.Load();
        Assert.Equal((count, true, false), (Packages.Count, Packages[102]!.IsRead, Packages[103]!.IsRead));
        Assert.DoesNotContain("号角", File.ReadAllText(CacheFile.RootDir + "MallPackage/102"));
        // The realm compares the versions sent and answers with an empty first element when
        // nothing has changed.
        Client.DataPack.Ask("Mall", "QueryPackage", [Packages.Versions], Assert.True, static reply => Assert.Equal(0, reply[0].Count));
        stage.Run();
    }

    [Theory]
    [InlineData("102", "{\"ID\":102}", "[102] cache failed", false), InlineData("102", "", "[102] cache failed", false)]
    [InlineData("Index", "[{\"ID\":", "index failed", true), InlineData("Index", "[7]", "index failed", true)]
    public void ADamagedFileCostsWhatItHeldUntilTheNextQuery(string file, string text, string logged, bool costsAll)
    {
        Mistakes.Expect(logged);
        using var stage = SignIn(clock);
        int count = Packages.Count;
        CacheFile.Save($"MallPackage/{file}", text);
        Packages.Load();
        // A broken package file costs one package, a broken Index all of them; either way package
        // 102's file is removed.
        Assert.Equal((costsAll ? 0 : count - 1, false), (Packages.Count, CacheFile.IsFileExist("MallPackage/102")));
        Client.Mall.Sync();
        stage.Run();
        // Loading once more proves that the sync has also rewritten the files, not just the
        // memory.
        Packages.Load();
        Assert.Equal((count, "跨服喇叭"), (Packages.Count, Packages[102]!.Name));
    }

    [Fact]
    public void ABadEntryInAReplyCostsThatEntryOnly()
    {
        Mistakes.Expect("is malformed", "is no number");
        using var stage = SignIn(clock);
        foreach (var package in Packages) package.Read();
        // Only 905 gets through: 901 lacks its fields, 902 holds item 1, "x" is no number and 904
        // is null. Null for 102, which is held, removes it.
        Packages.Update(new()
        {
            ["901"] = new JObject { ["ID"] = 901 }, ["902"] = Entry(902, item: 1), ["x"] = Entry(903, Gold), ["904"] = null,
            ["905"] = Entry(905, Gold), ["102"] = null,
        });
        Packages.Load();
        Assert.Equal([905], Packages.Select(static package => package.ID).Where(static id => id is 102 or > 900));
        // Everything else was read above, so the mark can only come from the new 905.
        stage.Run(4);
        Assert.True(Client.Mall.MallPackage.HeroMark.IsNotify);
        Client.Mall.Sync(); // the realm doesn't know it
        stage.Run();
        Assert.False(Client.Mall.MallPackage.HeroMark.IsNotify);

        static JObject Entry(int id, int item) => JObject.Parse($$"""
            {"ID":{{id}},"Sort":1,"Name":"礼包","Icon":18,"StartTime":0,"EndTime":0,"TotalBuyTimes":0,"Discount":0,"VipLevel":0,
             "CurrencyID":10200,"CurrencyAmount":5,"Items":[[{{item}},1]],"PackageType":1}
            """)!;
    }
}
