/*
 * Sends the avatar to people and places with shoes, on foot, by the paid guide and on a mount, and
 * compares what was spent with where it ends up. Every test begins in the town. Amounts are read
 * from the client's data, which some tests set apart from what the realm holds;
 * TownShortcutActions changes the realm's side for the mount.
 */
using System.Numerics;
using Game.Tests.Features;
using Realm.Actions;

namespace Game.Tests.Scene;

/// <summary>What brings a player faster than their feet: shoes, a mount, a guide who is paid.</summary>
public sealed class JourneyTests : IDisposable
{
    const int Guide = 100003, Crier = 100013, Shrimp = 100105;

    readonly SignedInStage stage = new();

    public JourneyTests()
    {
        TopMidButton.StaysOut = false; // unfolded entries lie over those who stand in the town
        Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(1);
    }

    static ItemData Shoes => Client.Item.FindItemByType(ItemType.QuickShoe)!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void QuickTravelTakesOnePairOfShoesAndOnlyWhenItLeadsSomewhere()
    {
        int shoes = Shoes.NowAmount;
        stage.Press("MiniMap");
        stage.Press("使用神行靴");
        // The goal is in the region where the avatar already is, so a message appears and no pair
        // is taken.
        Client.Scene.MoveToNpc(PortalEnum.ZhuCheng, ModScene.DefaultNpcId, true, false);
        stage.Run();
        Assert.Contains("正处于目的场景", stage.Texts());
        Assert.Equal(shoes, Shoes.NowAmount);

        stage.Press("世界地图");
        stage.Press("龙宫");
        stage.Press("虾校尉");
        stage.UntilTalkWith(Shrimp);
        // The refused journey cost nothing, so this is the first pair gone; the bazaar below takes
        // the second.
        Assert.Equal((shoes - 1, PortalEnum.ZhuCheng), (Shoes.NowAmount, Client.Scene.FromScene));
        stage.Escape();

        var goal = new Vector3(-38, -1.2f, -3);
        Client.Scene.MoveToPos(PortalEnum.Xiyu, goal, true, false, Assert.True);
        stage.Until(() =>
            Client.Scene.CurrentScene == PortalEnum.Xiyu && Vector3.Distance(Town.Avatar.Position, goal) < 0.6f, "the bazaar");
        stage.Run();
        Assert.Equal((shoes - 2, 7), (Shoes.NowAmount, Town.Avatar.characterControl.agent.Speed));
    }

    [Fact]
    public void WithoutShoesThePlayerWalksAndARefusedPaymentMovesNobody()
    {
        // Spends the whole stock in the realm, then sets the client's amount to 1, so that the
        // client asks for a journey the realm must refuse.
        Shoes.MyInfo!.UseItem(Shoes.NowAmount, Assert.True);
        stage.Run();
        Shoes.SetAmount(1); // the realm knows better
        bool? hasBegun = null;
        Client.Scene.MoveToPos(PortalEnum.Xiyu, Vector3.Zero, true, false, told => hasBegun = told);
        stage.Run(2);
        // hasBegun starts as null, so false shows that the refusal was reported and not merely
        // that no answer came.
        Assert.Equal((false, PortalEnum.ZhuCheng, false), (hasBegun, Client.Scene.CurrentStayScene, Town.Avatar.characterControl.move));

        // Now the client knows that there are none: the wish to use shoes survives a goal that
        // needs none, but is dropped on the way to the crier, whom the avatar reaches on foot.
        Shoes.SetAmount(0);
        Client.Scene.UseShoes = true;
        Client.Scene.MoveToNpc(PortalEnum.ZhuCheng, ModScene.DefaultNpcId, true, false);
        Assert.True(Client.Scene.UseShoes); // who is there already needs none
        UIInterface.GotoTaskNpc(Crier, true, false);
        Assert.False(Client.Scene.UseShoes);
        stage.UntilTalkWith(Crier);
    }

    [Fact]
    public void NothingIsSpentOnAWayThatIsShortenedAnyway()
    {
        int shoes = Shoes.NowAmount;
        // Shoes are allowed here, yet the way to the shopkeeper ends in the shop without using
        // any.
        UIInterface.GotoTaskNpc(Client.Scene.GetNpcByEntrance(EntranceType.Store)!.NPCID, true, false);
        stage.Until(static () => UI.Dialog.CurrentScreen is StoreBoard, "the shop");
        Assert.Equal(shoes, Shoes.NowAmount);
    }

    [Fact]
    public void TheGuideSendsThePlayerToAChapterForGemsWhichLeavesTheShoesAlone()
    {
        CampaignShortcuts.WinUpTo(2009);
        int gems = Client.Me.Gem.Amount;
        stage.Tap(Client.Scene.Npcs[Guide].Position + Vector3.UnitY);
        stage.UntilTalkWith(Guide);
        Assert.DoesNotContain("空山古寺", stage.Texts());
        stage.Press("竹里听风");
        stage.Press("即刻传送");
        stage.UntilTalkWith(100103);
        Assert.Contains("竹里听风", stage.Texts());
        // The fare in gems equals the shoes' ConsumeAmount, and UseShoes stays off.
        Assert.Equal((gems - Shoes.ConsumeAmount, false), (Client.Me.Gem.Amount, Client.Scene.UseShoes));
    }

    [Fact]
    public void AMountCarriesTheAvatarFasterAndItsJourneysAreSpentBeforeShoes()
    {
        var mount = Client.Mount.MountInfos.Values.First();
        // The realm sets the mount's free journeys to 1 and the callback does the same in the
        // client, so both agree before one is used.
        Client.DataPack.Ask("TownShortcut", "RestMount", [mount.Data.ID], Assert.True, _ => mount.FreeShoesInfo.ChangeValue(1));
        Client.Mount.Follow(mount.Data.ID, Assert.True);
        stage.Run();
        Assert.NotNull(Town.Avatar.c.Mount);
        Assert.True(Town.Avatar.characterControl.agent.Speed > 7);

        int shoes = Shoes.NowAmount;
        var goal = Client.Scene.Npcs[100021].Position;
        Client.Scene.MoveToPos(PortalEnum.ZhuCheng, goal, true, false, Assert.True);
        stage.Run(2);
        Assert.InRange(Vector3.Distance(Town.Avatar.Position, goal), 0, 2);
        // The one free journey goes from 1 to 0 and the shoes stay as they were.
        Assert.Equal((shoes, 0), (Shoes.NowAmount, mount.FreeShoesInfo.NowValue));
    }
}

/// <summary>
/// Called by name through DataPack.Ask with "TownShortcut" and "RestMount", so a renaming here must
/// be followed there.
/// </summary>
sealed class TownShortcutActions : ModuleActions
{
    public void RestMount(int id) => Me["Mount"][$"{id}"]["FreeShoes"]["Value"] = 1;
}
