/*
 * Loads the scenes of the levels and checks by geometry what a player would see or walk into:
 * things before the camera, closed gates, solid things and flat things above the warnings. Most
 * tests take one level for each scene, rehearse it with a strong team and gather the places that
 * fail, so that one run names them all. The others check the music of the lands and play the snow
 * levels to their end to see when the flakes fall.
 */
using System.Numerics;
using Game.Tests.Scene;
using OrvPlugin.UI;
using static Game.Tests.Battle.PlayedLevel;

namespace Game.Tests.Battle;

public sealed class LandTests : IDisposable
{
    const int LastYard = 4;
    const float Beside = 0.8f; // half a hero's width

    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    static IEnumerable<CampaignData> Levels => Client.Campaign.GetAllChapters(CampaignType.Normal)
        .SelectMany(static chapter => chapter.Campaigns.Values).Select(static level => level.Data);

    [Fact]
    public void EachLandHasMusicOfItsOwn()
    {
        var files = Resources.Load<NameTable>("sounds/clips")!;
        // Find gives null for a track without a file, which the check below reports.
        string?[] music = [.. Levels.DistinctBy(static level => level.BgMusic).Select(level => files.Find(level.BgMusic))];
        Assert.Equal(8, music.Length);
        Assert.All(music, Assert.NotNull);
        Assert.Distinct(music);
    }

    /// <summary>As the camera sees it that follows the party from yard to yard.</summary>
    [Fact]
    public void NothingStrewnStandsBeforeThePartyOnItsWay()
    {
        var hidden = new SortedSet<string>();
        foreach (var level in Levels.DistinctBy(static level => level.SceneName).ToList())
        {
            Rehearse(new HelpMapInfo(level), TeamAtPace(100));
            var (camera, road) = (MoxCamera.Ins!, MoxCamera.Ins!.Node.Parent!);
            // The camera's place as seen from the party; its X is 0, which Crosses relies on.
            var eye = new Vector3(0, camera.Height, camera.Distance);
            var strewn = Strewn.PartsBelow(road).Select(Strewn.BoxOf).ToList();
            // Five points on the middle of each way are tried, from 0.3 to 0.7, so the
            // surroundings of the yards themselves are left out.
            for (int yard = 0; yard < LastYard; yard++)
                for (float way = 0.3f; way < 0.75f; way += 0.1f)
                {
                    var party = Vector3.Lerp(PlaceOf(yard), PlaceOf(yard + 1), way);
                    // The line of sight begins one unit above the ground, at the body rather than
                    // the feet.
                    if (strewn.Exists(box => Crosses(party + Vector3.UnitY, party + eye, box)))
                        hidden.Add($"{level.SceneName} after yard {yard}");
                }

            Vector3 PlaceOf(int yard) => road.Find($"Yard{yard}")!.WorldPosition;
        }
        Assert.True(hidden.Count == 0, string.Join(", ", hidden));
    }

    /// <summary>Fights go on right beside the gates.</summary>
    [Fact]
    public void AClosedGateHidesNobodyWhomThePlayerSteers()
    {
        var hidden = new SortedSet<string>();
        foreach (var level in Levels.DistinctBy(static level => level.SceneName).ToList())
        {
            Rehearse(new HelpMapInfo(level), TeamAtPace(100));
            var hero = Game.Hero.currentControledHero!;
            foreach (var door in World.Current.Scene.AllBelow<Door>().ToList())
                foreach (float side in (float[])[-1.5f, 1.5f])
                {
                    // The hero stands 1.5 units from the gate, once on each side, and faces it.
                    hero.Node.WorldPosition = door.Node.ToWorld(new(side, 0, 0));
                    hero.Node.LookAt(door.Node.WorldPosition);
                    // Without lerp the camera is in place at once, so the time that follows serves
                    // the fading alone.
                    MoxCamera.Ins!.SetTarget(hero, lerp: false);
                    stage.Run(0.4f); // it fades meanwhile
                    // Parts that have faded to half or less no longer count as hiding anybody.
                    var seen = door.Node.Children.Where(static part => Skin.Of(part).Opacity > 0.5f).ToList();
                    float[] heights = [0.4f, 0.8f, 1.2f, 1.6f];
                    // One hidden height of the four is tolerated; from two on the hero counts as
                    // hidden.
                    if (heights.Count(height => seen.Exists(part => CameraView.Hides(part, hero.Position + Vector3.UnitY * height))) > 1)
                        hidden.Add($"{level.SceneName}, {door.Node.GetAbove<DoorNavMeshLayer>()!.Node.Name}");
                }
        }
        Assert.True(hidden.Count == 0, string.Join(", ", hidden));
    }

    [Fact]
    public void NobodyWalksIntoWhatLooksSolid()
    {
        var places = new List<string>();
        foreach (var level in Levels.DistinctBy(static level => level.SceneName).ToList())
        {
            Rehearse(new HelpMapInfo(level), TeamAtPace(100));
            places.AddRange(Strewn.PlacesInsideThings().Select(place => $"{level.SceneName} at {place:0}"));
        }
        Assert.Empty(places);
    }

    /// <summary>Or a piece of the warning would be missing there.</summary>
    [Fact]
    public void NothingFlatLiesOnAFloorAboveItsWarnings()
    {
        const float thin = 0.1f, sliver = 0.05f, ankle = 0.3f;
        // The underside of the disc is the limit: a flat thing that reaches higher would cover
        // part of it.
        float warning = Strewn.BoxOf(Template.Build("parts/battle/RuneDisc")!.GetBelow<Part>()!).Low.Y;
        var above = new SortedSet<string>();
        foreach (var (level, mode) in Grounds().ToList())
        {
            Rehearse(level, TeamAtPace(100), mode);
            foreach (var thing in World.Current.Scene.AllBelow<MeshDrawer>())
            {
                var (low, high) = Strewn.BoxOf(thing);
                var size = high - low;
                // Thin in height but wider than a sliver both ways: 0.05 high and 1 by 1 is flat,
                // while a cord 0.03 wide is passed over.
                bool isFlat = size.Y < thin && MathF.Min(size.X, size.Z) > sliver;
                if (isFlat && high.Y > warning && high.Y < ankle && thing.Node.IsActive && IsWalkedOver(thing))
                    above.Add($"{level.Data.SceneName}, {thing.Node.Parent} from {low:0.00} to {high:0.00}");
            }
        }
        Assert.True(above.Count == 0, string.Join("\n", above));

        static bool IsWalkedOver(MeshDrawer thing)
        {
            // What belongs to a character moves with it and is no part of the floor.
            if (thing.Node.GetAbove<Character>() is not null) return false;
            foreach (var corner in thing.Mesh!.Corners)
            {
                var place = thing.Node.ToWorld(corner.Position);
                // The ground found may lie beside the corner, so X and Z must agree exactly and
                // only the height may differ. One such corner is enough.
                if (World.Current.Get<Navigation>().TryFindGround(place, ankle, out var ground) && ground == place with { Y = ground.Y })
                    return true;
            }
            return false;
        }

        // One level for each scene of the road, the first trial of each type and one floor of the
        // tower, each with the mode it has to be rehearsed in.
        static IEnumerable<(MapInfo Level, GameMode Mode)> Grounds() =>
        [
            .. Levels.DistinctBy(static level => level.SceneName).Select(static level => (new HelpMapInfo(level), GameMode.Campaign)),
            .. Enum.GetValues<TrialType>().Select(static type =>
                (Client.Trial.GetAllChapters(type)[0].Trials.Values.First(), GameMode.Trial)),
            (new ExpTowerInfo(Client.ExpTower.TowerLevels[1], false), GameMode.ExpTower),
        ];
    }

    [Theory]
    [InlineData(0, true, false)] // leads out of the storm
    [InlineData(1, false, true)] // leads into it
    [InlineData(2, false, false)] // ends before its gate
    public void TheSnowstormTurnsAtItsGate(int roadLine, bool atFirst, bool inTheEnd)
    {
        // With three groups of enemies there is a way to go between the first look at the flakes
        // and the second.
        var level = Levels.First(level => level is { SceneName: "BattleSnow", LevelData.EnemyGroups.Length: 3 }
            && level.LevelData.RoadLine == roadLine);
        Rehearse(new HelpMapInfo(level), TeamAtPace(100));
        stage.Run(0.2f);
        var flakes = MoxCamera.Ins!.Node.Parent!.Find("Flakes")!.Get<Particles>()!;
        Assert.Equal(atFirst, flakes.IsEmitting);
        // Killing whoever appears takes the party along the whole road, past the gate if its road
        // has one.
        Until(static () => Driver.gameIsOver, KillEnemies);
        Assert.Equal(inTheEnd, flakes.IsEmitting);
    }

    // Both ends lie outside of it.
    static bool Crosses(Vector3 from, Vector3 to, (Vector3 Low, Vector3 High) box)
    {
        // For each axis, the share of the way at which the line meets the two sides of the box.
        // From height 1 to 11, a box between 2 and 3 is met at 0.1 and left at 0.2.
        var (one, other) = ((box.Low - from) / (to - from), (box.High - from) / (to - from));
        var (enters, leaves) = (Vector3.Min(one, other), Vector3.Max(one, other));
        // The line doesn't move along X, where the division is useless, so there the box is just
        // widened by Beside. In Y and Z the stretches must overlap within the way: 0.1 to 0.2 and
        // 0.05 to 0.4 do, 0.1 to 0.2 and 0.3 to 0.4 don't.
        return from.X > box.Low.X - Beside && from.X < box.High.X + Beside
            && Math.Max(0, Math.Max(enters.Y, enters.Z)) < Math.Min(1, Math.Min(leaves.Y, leaves.Z));
    }
}
