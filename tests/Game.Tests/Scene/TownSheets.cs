/*
 * Takes pictures of the city and the other regions for people to look at. A sheet signs in and
 * loads a scene through Arrive, puts the avatar or a dialog where it should be seen, and lets
 * Shoot wait for a settled view before the picture is taken. Visit joins these steps for the
 * sheets that only differ in scene and places. The samples beside them open one dialog each and
 * take no picture themselves.
 */
using Game.Tests.Features;
using OrvPlugin.Tests;

namespace Game.Tests.Scene;

/// <summary>The city as players see it: <c>./look HarborByDay</c>.</summary>
static class TownSheets
{
    [SampleOf(typeof(NpcDialog))] static void Talk() => NpcDialog.Show(Client.Scene.Npcs[100003], NpcDialog.NpcType.Adventure);
    [SampleOf(typeof(MapBoard))] static void Map() => MapBoard.Show(false);

    /// <summary>
    /// The price is reached through a chapter's button, and such buttons are in the talk, so the
    /// talk has to be opened first.
    /// </summary>
    [SampleOf(typeof(CoinOrGemDialog))]
    static void Price()
    {
        Talk();
        ScreenSamples.Press<NpcChartButton>(static chapter => chapter.OnClick());
    }

    [Sheet] static void HarborByDay(Studio studio) =>
        Visit(studio, UISceneName.SCENE_MENU3D_DAY, (0, 36), (-27, 38), (14, 60), (0, 15), (-1, -5), (16, -1));
    [Sheet] static void BehindTheHalls(Studio studio) => Visit(studio, UISceneName.SCENE_MENU3D_DAY, (15, -15), (-1, -28));
    [Sheet] static void TeamBeforeThePagoda(Studio studio) => Visit(studio, UISceneName.SCENE_MENU3D_DAY, (-18, 2));
    [Sheet] static void HarborByNight(Studio studio) =>
        Visit(studio, UISceneName.SCENE_MENU3D_NIGHT, (0, 36), (44, 38), (-12, 58), (-2, -8));
    [Sheet] static void UnderTheSea(Studio studio) => Visit(studio, "LongGong", (-10, -82), (-16, -27), (33, -11), (-68, -33));
    [Sheet] static void OnTheIsles(Studio studio) =>
        Visit(studio, "PengLaiXianJing", (-27, 32), (-10, 2), (-38, -3), (-61, -18), (-37, -42));
    [Sheet] static void AtThePass(Studio studio) => Visit(studio, "LiangJieShan", (119, 90), (125, 121), (154, 131), (115, 163), (87, 113));
    [Sheet] static void InTheDesert(Studio studio) => Visit(studio, "Xiyu", (-39, -4), (-57, 35), (0, 10), (-73, -62), (20, -106));
    [Sheet] static void ByTheFire(Studio studio) => Visit(studio, "HuoYanShan", (37, 65), (75, -36), (142, -41), (114, -99));

    [SampleOf(typeof(SameScreenTip))]
    static void HowMany()
    {
        MainMenuPlayerManager.MaxShowCount = 12;
        SameScreenTip.Show(false);
    }

    [Sheet]
    static void HarborWithPlayers(Studio studio)
    {
        // The higher limit is set once the scene is loaded, and the twelve seconds after it give
        // other players time to appear before the first picture.
        Arrive(studio, UISceneName.SCENE_MENU3D_DAY);
        MainMenuPlayerManager.MaxShowCount = 20;
        studio.Run(12);
        foreach (var (x, z) in new[] { (15, 61), (0, 38), (24, 39), (0, -4) })
        {
            MainMenuGameCamera.Ins!.ResetTargetPos(new(x, Town.Avatar.Position.Y, z));
            studio.Run(5);
            // Shoot runs one more second after these 0.9, so the picture shows the town 1.9
            // seconds after the praise was asked for.
            Client.DataPack.Ask("Neighbor", "Praise", ["登上榜单，夺得了称号“摘星客”"], null);
            studio.Run(0.9f);
            Shoot(studio);
        }
    }

    /// <summary>
    /// One board serves for all pictures: the first shows it as it opens, then SelectMap changes
    /// its region, so there is one picture more than there are regions.
    /// </summary>
    [Sheet]
    static void TownMaps(Studio studio)
    {
        Arrive(studio, UISceneName.SCENE_MENU3D_DAY);
        MapBoard.Show(true);
        Shoot(studio);
        foreach (var region in Client.Scene.Regions.Keys)
        {
            MapBoard.instance!.SelectMap(region);
            Shoot(studio);
        }
    }

    /// <summary>The player beside everybody who stands in the city.</summary>
    [Sheet]
    static void Visits(Studio studio)
    {
        Arrive(studio, UISceneName.SCENE_MENU3D_DAY);
        // The list is copied because frames run inside the loop, and a change of the camera's own
        // list would break the enumeration.
        foreach (var npc in MainMenuGameCamera.Ins!.MainMenuSelecteds.OfType<MainMenuNPC>().ToList())
        {
            MainMenuGameCamera.Ins!.ResetTargetPos(npc.displayEntrance.Node.WorldPosition);
            Shoot(studio);
        }
    }

    [Sheet]
    static void TownTalk(Studio studio)
    {
        Arrive(studio, UISceneName.SCENE_MENU3D_NIGHT);
        CampaignShortcuts.WinUpTo(3009);
        UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.Adventure);
        studio.Run(3);
    }

    /// <summary>
    /// Arrive can't be used here: pet, artifact and mount are chosen between signing in and
    /// entering, so that the avatar comes into the town with them.
    /// </summary>
    [Sheet]
    static void RiderInTown(Studio studio)
    {
        studio.SignIn();
        Client.Pet.Follow(Features.Kennel.Give(Features.Kennel.Fox), Assert.True);
        Client.Artifact.GetUsable()[0].SetMain(Assert.True);
        Client.Mount.Follow(60003, Assert.True);
        studio.Run(0.5f);
        Town.Enter(UISceneName.SCENE_MENU3D_DAY);
        Town.Avatar.characterState.RunTo(Town.Avatar.Position + new System.Numerics.Vector3(9, 0, 0));
        studio.Run(2);
        Shoot(studio);
    }

    /// <summary>
    /// Loads the scene once and takes a picture at each place, in the order given. Places are X and
    /// Z only; the height is the one the avatar has at that moment, so a scene's places should lie
    /// about as high as its entrance.
    /// </summary>
    static void Visit(Studio studio, string scene, params (float X, float Z)[] places)
    {
        Arrive(studio, scene);
        foreach (var (x, z) in places)
        {
            MainMenuGameCamera.Ins!.ResetTargetPos(new(x, Town.Avatar.Position.Y, z));
            Shoot(studio);
        }
    }

    static void Arrive(Studio studio, string scene)
    {
        studio.SignIn();
        Town.Enter(scene);
    }

    static void Shoot(Studio studio)
    {
        studio.Run(1);
        // A view without a film counts as not ready, just as one whose film sleeps. Where no map
        // is shown the list is empty, TrueForAll holds at once and nothing is waited for.
        studio.World.StepUntil(static () => Studio.Find<MapView>(UI.Ins.Node).TrueForAll(static view => view.Film is { IsAwake: true }),
            static () => "a map isn't filmed", 0);
        studio.Shoot();
    }
}
