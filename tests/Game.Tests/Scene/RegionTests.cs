/*
 * Checks the regions that the player walks through: their ways, their people, what stands in them
 * and how the avatar enters them. Most tests enter one scene by name and then search the built
 * world, asking Navigation for ways and Solids for what looks solid. They gather the offending
 * places or names and expect none, so a failure lists them. The rest compare the tables of
 * characters, chapters and portals, or enter a town with a saved position.
 */
using System.Numerics;

namespace Game.Tests.Scene;

public sealed class RegionTests : IDisposable
{
    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>The rectangles, from x to x and from z to z, are those in which other players appear.</summary>
    [Theory]
    [InlineData("zhuchengDayTime", "10,19,57,64 -44.5,-9,34,41 6,46,35,40 -4.5,3,24,64 -6,3,-14,3 -8,8,30,45")]
    [InlineData("zhuchengNight", "-8,8,30,45")]
    [InlineData("LongGong", "-9,-14,-79,-83 -14,-19,-24,-28 31,36,-7,-11 -66,-70,-31,-35")]
    [InlineData("PengLaiXianJing", "-58,-64,-16,-21 -34,-39,-38,-43 -8,-13,0,5 -25,-30,30,35")]
    [InlineData("LiangJieShan", "115,124,88,95 122,128,117,124 150,155,128,135 113,118,161,168 84,90,110,116")]
    [InlineData("Xiyu", "18,22,-103,-107 -71,-75,-60,-64 -37,-41,0,-5 -1,2,7,12 -56,-60,34,38")]
    [InlineData("HuoYanShan", "80,86,-20,-27 72,75,-34.9,-39 140.5,143.9,-38,-42.1 112.4,115.8,-93.6,-101 33.2,40,64.1,68.8")]
    public void WaysLeadFromEverySpawnPointToEveryCharacterAndPortal(string scene, string rectangles)
    {
        Town.Enter(scene);
        var region = Client.Scene.Regions[Client.Scene.CurrentScene];
        MainMenuNPC[] characters = [.. MainMenuGameCamera.Ins!.MainMenuSelecteds.OfType<MainMenuNPC>()];
        // A rectangle is read as x, x, z, z, so "10,19,57,64" gives the corners (10, 57), (10,
        // 64), (19, 57) and (19, 64), all at the height of the ground.
        var corners = ValueReader.Read<Vector4[]>(rectangles).SelectMany(r => new Vector3[]
        {
            new(r.X, region.Ground, r.Z), new(r.X, region.Ground, r.W), new(r.Y, region.Ground, r.Z), new(r.Y, region.Ground, r.W),
        });
        Vector3[] spawns = [region.Start, .. region.Portals.Select(portal => portal.SpawnPos), .. corners];
        Vector3[] goals =
        [
            .. characters.Select(static npc => npc.displayEntrance.Node.WorldPosition),
            .. region.Portals.Select(portal => PortalItem.GetPortal(portal.To)!.Node.WorldPosition),
        ];
        // Without this count, a character that was never built would drop out of the goals
        // unnoticed.
        Assert.Equal(Client.Scene.Npcs.Values.Count(npc => npc.SceneID == region.ID), characters.Length);
        // Spawn points may lie up to 1 from where the way ends, the goals below only 0.3.
        Assert.DoesNotContain(spawns, spawn => !Reaches(region.Start, spawn, 1));
        // Each goal that fails is listed once, however many spawn points miss it.
        Assert.Empty(spawns.SelectMany(spawn => goals.Where(goal => !Reaches(spawn, goal, 0.3f))).Distinct());

        static bool Reaches(Vector3 from, Vector3 to, float within)
        {
            List<Vector3> way = [];
            // A complete path may still end beside the goal, so the distance from its last point
            // is checked as well.
            return World.Current.Get<Navigation>().FindPath(from, to, way) == PathState.Complete && Vector3.Distance(way[^1], to) < within;
        }
    }

    /// <summary>What is built ahead can't see what stands round it: whatever its trees have to keep off must belong to it.</summary>
    [Theory]
    [InlineData("zhuchengDayTime"), InlineData("LongGong"), InlineData("PengLaiXianJing")]
    [InlineData("LiangJieShan"), InlineData("Xiyu"), InlineData("HuoYanShan")]
    public void APlaceBuiltAheadIsTheSame(string scene)
    {
        var template = Resources.Load<Template>($"scenes/{scene}")!;
        // Has to be noted before the template is built ahead, or there would be nothing different
        // to compare with.
        var atOnce = Change();
        template.BuildAhead();
        Assert.Equal(atOnce, Change());

        List<(string, Vector3)> Change()
        {
            World.Current.ChangeScene(template);
            List<(string, Vector3)> found = [];
            Note(World.Current.Scene, found);
            return found;
        }

        // Goes through the tree from the top, each node before its children, so the lists are
        // equal only if names, positions and order all agree.
        static void Note(Node node, List<(string, Vector3)> found)
        {
            found.Add((node.Name, node.Position));
            foreach (var child in node.Children) Note(child, found);
        }
    }

    [Theory]
    [InlineData("zhuchengDayTime"), InlineData("LongGong"), InlineData("PengLaiXianJing")]
    [InlineData("LiangJieShan"), InlineData("Xiyu"), InlineData("HuoYanShan")]
    public void NoTwoInARegionStandAlike(string scene)
    {
        Town.Enter(scene);
        var folk = Studio.Find<MainMenuNPC>(World.Current.Scene).Select(static npc => npc.Node)
            .Concat(Studio.Find<MainMenuZhuangshiNPC>(World.Current.Scene).Select(static passer => passer.Node)).ToList();
        // Makes sure that people were found at all, since an empty list would pass the check
        // below.
        Assert.InRange(folk.Count, 2, 40);
        // Those that share the same moves stand alike. Whoever has no animator or no moves is left
        // out rather than grouped under null.
        var alike = folk.GroupBy(static one => one.GetBelow<Animator>()?.Moves)
            .Where(static same => same.Key is not null && same.Count() > 1);
        Assert.Equal("", string.Join("; ", alike.Select(static same => string.Join(" and ", same.Select(static one => one.Path)))));
    }

    [Theory]
    [InlineData("zhuchengDayTime"), InlineData("LongGong"), InlineData("PengLaiXianJing")]
    [InlineData("LiangJieShan"), InlineData("Xiyu"), InlineData("HuoYanShan")]
    public void NobodyWalksIntoWhatLooksSolid(string scene)
    {
        Town.Enter(scene);
        // The animators left after people and portals are taken out; nobody may be able to stand
        // where one of these is.
        var creatures = World.Current.Scene.AllBelow<Animator>().Where(IsStill).Select(static one => one.Node.WorldPosition);
        Assert.DoesNotContain(creatures, Solids.IsOpen);
        Assert.Empty(Strewn.PlacesInsideThings());
        float ground = Client.Scene.Regions[Client.Scene.CurrentScene].Ground;
        Assert.Empty(Solids.PlacesInside(StillThings(), ground));
        // Scattered things are left out of the search for trunks.
        var placed = StillThings().Where(static part => part.Node.GetAbove<Scatter>() == null);
        Assert.DoesNotContain(Solids.Trunks(placed, ground), Solids.IsOpen);
    }

    /// <summary>What hides it fades. Some places are left: behind statues, which don't, and far behind an upper storey.</summary>
    [Theory]
    [InlineData("zhuchengDayTime"), InlineData("LongGong"), InlineData("PengLaiXianJing")]
    [InlineData("LiangJieShan"), InlineData("Xiyu"), InlineData("HuoYanShan")]
    public void TheAvatarIsSeenNearlyWhereverItWalks(string scene)
    {
        Town.Enter(scene);
        stage.Run(0.1f);
        // StillThings leaves the portals out, but they can hide the avatar too, so their parts are
        // added again.
        var things = StillThings().Concat(PortalItem.PortalItems.Values.SelectMany(static portal => portal.Node.AllBelow<Part>()));
        var hidden = HiddenPlaces.Among(things, Client.Scene.Regions[Client.Scene.CurrentScene].Start);
        Assert.True(hidden.Count <= 5, $"{hidden.Count} places: {string.Join(' ', hidden)}");
    }

    [Theory]
    [InlineData("zhuchengDayTime"), InlineData("LongGong"), InlineData("PengLaiXianJing")]
    [InlineData("LiangJieShan"), InlineData("Xiyu"), InlineData("HuoYanShan")]
    public void WhoeverVisitsSomebodyStandsInNobodyElse(string scene)
    {
        Town.Enter(scene);
        var folk = Studio.Find<MainMenuNPC>(World.Current.Scene);
        var standing = folk.Select(static npc => npc.Node)
            .Concat(Studio.Find<MainTeam>(World.Current.Scene).SelectMany(static team => team.CharacterPos)).ToList();
        // Compares the spot where a visitor stands with everyone except the one who is visited;
        // nearer than 1.2 counts as standing in somebody. Places of a team count even while they
        // are empty.
        Assert.Empty(folk.SelectMany(npc => standing.Where(other => other != npc.Node)
            .Where(other => Vector3.Distance(other.WorldPosition, npc.displayEntrance.Node.WorldPosition) < 1.2f)
            .Select(other => $"{npc.Node.Path} and {other.Path}")));
    }

    [Fact]
    public void EveryKindOfEntranceAndEveryChapterHasSomebody()
    {
        // Skips the lowest value of the enum; for each other one both the character and its hero
        // must exist.
        Assert.All(Enum.GetValues<EntranceType>().Skip(1), kind => Assert.NotNull(Client.Scene.GetNpcByEntrance(kind)?.hero));
        // Flattened and sorted by index, the chapters of all characters must equal the full list,
        // so none may be missing or given out twice.
        Assert.Equal(Client.Campaign.GetAllChapters(CampaignType.Normal),
            Client.Scene.Chapters.Values.SelectMany(c => c).OrderBy(c => c.Index));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void TheGuideToAllChaptersBeginsWithTheTasksOrElseTheNewest(bool hasTask)
    {
        var chapters = Client.Campaign.GetAllChapters(CampaignType.Normal);
        // Every level counts as cleared, so that without a task the newest chapter is the last
        // one.
        foreach (var level in chapters.SelectMany(static chapter => chapter.Campaigns.Values)) level.Init(new() { ["ClearRank"] = 3 });
        (UIInfo.IsTasking, UIInfo.CampaignTaskID) = (hasTask, chapters[3].FirstCampaign!.Data.MapID);
        NpcDialog.Show(Client.Scene.GetNpcByEntrance(EntranceType.Adventure), NpcDialog.NpcType.Adventure);
        stage.Run(1);
        // With a task the guide begins at the fourth chapter, whose first level is the task's,
        // otherwise at the last.
        Assert.Contains(chapters[hasTask ? 3 : ^1].Name, stage.Texts());
    }

    /// <summary>
    /// Next is the first region after the start, previous the last one before the goal. From 19 to
    /// 6 they are the goal and the start themselves, since the two are neighbours; from a region to
    /// itself both are -1.
    /// </summary>
    [Theory]
    [InlineData(6, 17, 19, 18)]
    [InlineData(17, 6, 18, 19)]
    [InlineData(21, 17, 20, 18)]
    [InlineData(19, 6, 6, 19)]
    [InlineData(18, 18, -1, -1)]
    public void TheWayBetweenRegionsHasAFirstAndALastStep(int from, int to, int next, int previous)
    {
        Assert.Equal(next, (int)Client.Scene.GetNextPortal((PortalEnum)from, (PortalEnum)to));
        Assert.Equal(previous, (int)Client.Scene.GetPreviousPortal((PortalEnum)from, (PortalEnum)to));
    }

    /// <summary>
    /// A saved text begins with x and z and ends with the region's number, so "3_40_2.5_6" means
    /// (3, 40) in region 6. Positions of another region, far outside or unreadable lead to (0, 40).
    /// The last number is how far off the avatar may stand: a spot in the canal may move it by up
    /// to 12.
    /// </summary>
    [Theory]
    [InlineData("3_40_2.5_6", PortalEnum.ZhuCheng, 3, 40, 0.01f)]
    [InlineData("-12_-80_-3.378_17", PortalEnum.LongGong, -12, -80, 0.01f)]
    [InlineData("30_14_2.15_6", PortalEnum.ZhuCheng, 30, 14, 12)] // in the canal
    [InlineData("53_35.4_2.15_6", PortalEnum.ZhuCheng, 50, 39.5f, 0.01f)] // in the portal
    [InlineData("120_70_0.54_19", PortalEnum.LiangJieShan, 120, 70, 21)] // behind the wall
    [InlineData("80_-26_115_21", PortalEnum.ZhuCheng, 0, 40, 0.01f)]
    [InlineData("9000_1e30_0_6", PortalEnum.ZhuCheng, 0, 40, 0.01f)]
    [InlineData("NaN_x", PortalEnum.ZhuCheng, 0, 40, 0.01f)]
    public void WhateverWasSavedTheAvatarStandsWhereItCanWalkOn(string saved, PortalEnum region, float x, float z, float within)
    {
        Client.Scene.HasWalked = true;
        // Has to be stored before the town is entered, since the avatar is placed on entering.
        CommonUtil.SetDataString(SavedPosition.Key, saved);
        Town.Enter(region);
        stage.Run(1);
        var data = Client.Scene.Regions[region];
        Assert.InRange(Vector3.Distance(Town.Avatar.Position, new(x, data.Ground, z)), 0, within);
        // Standing on walkable ground isn't enough: from there a way must lead to the region's
        // start, so the avatar isn't shut in.
        Assert.Equal(PathState.Complete, World.Current.Get<Navigation>().FindPath(Town.Avatar.Position, data.Start, []));
        Assert.True(MainUI.IsBare);
    }

    /// <summary>All but people and portals.</summary>
    static IEnumerable<Part> StillThings() => World.Current.Scene.AllBelow<Part>().Where(IsStill);

    /// <summary>
    /// Looks upwards from the thing, so a part deep inside a figure or a portal counts as belonging
    /// to it.
    /// </summary>
    static bool IsStill(Component thing) => thing.Node.GetAbove<CharacterCom>() == null && thing.Node.GetAbove<MainMenuNPC>() == null
        && thing.Node.GetAbove<MainMenuZhuangshiNPC>() == null && thing.Node.GetAbove<PortalItem>() == null;
}
