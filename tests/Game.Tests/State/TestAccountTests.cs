/*
 * Registers an account in a realm that has "tester" as its test account and checks that this one
 * begins with everything and another with a single hero. The constructor sets up the realm and its
 * address before the game begins, anew for each case, as xUnit makes an instance for each. The
 * test then enters and reads the client's modules, where hasAll turns nearly every expectation
 * round.
 */
using Game.Tests.Net;
using OrvPlugin.Http;
using Realm;

namespace Game.Tests.State;

public sealed class TestAccountTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("test-account").FullName;
    readonly Travels travels = new();
    readonly GameStart game = new();
    readonly RealmHost realm;

    public TestAccountTests()
    {
        realm = new(TestServices.In(folder) with { TestAccount = "tester" });
        ModConfig.LocalServices = OwnServices.Address;
        game.Begin();
        game.UntilSeen("login as");
    }

    [Theory]
    [InlineData("Tester", true)] // names are the same in capitals
    [InlineData("Wukong", false)]
    public void OneAccountBeginsWithEverything(string name, bool hasAll)
    {
        Client.Login.Register(name, "sesame1");
        game.UntilSeen("door");
        // Null means no answer yet, so the wait also ends when entering is refused.
        bool? entered = null;
        Client.Network.DoEnterGame(isDone => entered = isDone);
        game.Until(() => entered is not null);
        var heroes = Client.Hero.GetAllHeros(0, true);
        Assert.Equal(hasAll ? heroes.Count : 1, Client.Me.MyHerosCount);
        // For the other account this asks only that at least one such item is lacking.
        Assert.Equal(hasAll,
            Client.Item.GetItems(ItemClass.All).TrueForAll(item =>
                item.ItemClass is ItemClass.Reward or ItemClass.PetItem || item.ItemType == ItemType.GoldTicket || item.NowAmount > 0));
        Assert.Equal((hasAll, hasAll), (Client.Me.Level == Client.Player.Levels.Count, Client.FuncMgr.GetFunc("GuildAcross")!.Unlocked));
        // The last fight is open to the test account, but neither account has cleared it.
        var lastFight = Client.Campaign.GetAllChapters(CampaignType.Normal)[^1].LastCampaign!;
        Assert.Equal((hasAll, false), (lastFight.Unlocked, lastFight.ClearRank > 0));
        Assert.Equal(hasAll, Client.MainTask.CurTaskInfo.mTaskData!.GoalParam == $"{lastFight.Data.MapID}");
        Assert.Equal(hasAll, Client.Campaign.GetAllChapters(CampaignType.Elite)[^2].Unlocked);
        foreach (object? companion in new object?[] { Client.Campaign.Team.PetInfo, Client.Me.FollowMount, Client.Me.Artifact })
            Assert.Equal(hasAll, companion is not null);
        game.Until(() => hasAll == Client.Equip.GetDataList().Exists(static kind => kind.CanBeSynthesis));
        // All holds for an empty list, so the false expected of Wukong also demands a hero with
        // spirit stones.
        Assert.Equal(hasAll,
            Client.Me.GetHeroEnumerator().Where(static hero => hero.SpiritStones.Count > 0) // those at the last rating have none
                .All(static hero => hero.SpiritStones.Any(static stone => stone.NotifyMark is { IsNotify: true })));
        Assert.DoesNotContain(game.Logged, line => line.Contains("Exception") || line.Contains("not exist"));
    }

    public void Dispose()
    {
        // The folder goes last, once the realm that was set up in it has ended.
        game.Dispose();
        realm.Dispose();
        travels.Dispose();
        Directory.Delete(folder, true);
    }
}
