/*
 * Stages the treasure hunt for pictures. The samples open one dialog or tip each, and TreasureHunt
 * uses two of them again as steps of its sheet. Both sheets sign in with a clock set to noon,
 * enter a town, point the camera at a place taken from the treasure data and let the studio run
 * before they shoot.
 */
using Game.Tests.Scene;

namespace Game.Tests.Features;

static class TreasureSamples
{
    [SampleOf(typeof(MapGetRewardDialog))]
    static void Reel() => MapGetRewardDialog.Show(null, 4);

    [SampleOf(typeof(TreasureEventTip))]
    static void News() => TreasureEventTip.Show("距离寻宝活动开启还有29分钟，请参与活动的玩家提前做好准备");

    [SampleOf(typeof(TreasureMapAnimTip))]
    static void Digging() => TreasureMapAnimTip.Show(Client.Treasure.RewardPos[160004], Client.Bag.FindItemByType(ItemType.TreasureMap)!);

    /// <summary>A chest under the news, its mark on the map, the reel, and somebody who digs on foot and beside each mount.</summary>
    [Sheet]
    static void TreasureHunt(Studio studio)
    {
        var stage = studio.SignIn(clock: new TestClock { Time = new(2024, 1, 3, 12, 0, 0) });
        Town.Enter(UISceneName.SCENE_MENU3D_DAY);
        var (chest, site) = (Client.Treasure.RewardPos[160001].Position, Client.Treasure.RewardPos[160004].Position);
        MainMenuGameCamera.Ins!.ResetTargetPos(chest with { X = chest.X + 2.5f });
        studio.Run(6);
        studio.Shoot();
        // Each step has its own waiting time, one second for the map and six for the reel, and is
        // closed by Escape before the next one opens.
        foreach (var (show, seconds) in new (Action, float)[] { (static () => MapBoard.Show(false), 1), (Reel, 6) })
        {
            show();
            studio.Run(seconds);
            studio.Shoot();
            stage.Escape();
        }
        MainMenuGameCamera.Ins.ResetTargetPos(site);
        // The null in front is the round on foot, so three mounts would give four pictures.
        foreach (var mount in Client.Mount.MountInfos.Values.Prepend(null))
        {
            Client.Me.FollowMount = mount;
            Digging();
            studio.Run(1.7f);
            studio.Shoot();
            // Ends this round of digging, and the short run lets that take effect before the next
            // mount.
            Client.Treasure.StartDiscovering = false;
            studio.Run(0.2f);
        }
    }

    /// <summary>Every chest where it stands.</summary>
    [Sheet]
    static void TreasureChests(Studio studio)
    {
        studio.SignIn(clock: new TestClock { Time = new(2024, 1, 3, 12, 0, 0) });
        foreach (var region in Client.Scene.Regions.Keys)
        {
            // The region has to be entered before the camera can visit its chests.
            Town.Enter(region);
            foreach (var chest in Client.Treasure.ChestsIn(region))
            {
                MainMenuGameCamera.Ins!.ResetTargetPos(chest.Position with { X = chest.Position.X + 2 });
                studio.Run(1.5f);
                studio.Shoot($"{chest.PosID}");
            }
        }
    }
}
