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

    static Camera Camera => World.Current.Get<Drawing>().MainCamera!;

    static IEnumerable<CampaignData> Levels => Client.Campaign.GetAllChapters(CampaignType.Normal)
        .SelectMany(static chapter => chapter.Campaigns.Values).Select(static level => level.Data);

    [Fact]
    public void EachLandHasMusicOfItsOwn()
    {
        var files = Resources.Load<NameTable>("sounds/clips")!;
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
            var eye = new Vector3(0, camera.Height, camera.Distance);
            var strewn = Strewn.PartsBelow(road).Select(Strewn.BoxOf).ToList();
            for (int yard = 0; yard < LastYard; yard++)
                for (float way = 0.3f; way < 0.75f; way += 0.1f)
                {
                    var party = Vector3.Lerp(PlaceOf(yard), PlaceOf(yard + 1), way);
                    if (strewn.Exists(box => Crosses(party + Vector3.UnitY, party + eye, box)))
                        hidden.Add($"{level.SceneName} after yard {yard}");
                }

            Vector3 PlaceOf(int yard) => road.Find($"Yard{yard}")!.WorldPosition;
        }
        Assert.True(hidden.Count == 0, string.Join(", ", hidden));
    }

    /// <summary>Something does in most lands, but it hides no fighter in a picture of any shape.</summary>
    [Fact]
    public void WhatStandsBeforeTheCameraKeepsToTheSides()
    {
        var (shown, hidden) = (new HashSet<string>(), new SortedSet<string>());
        var levels = Levels.DistinctBy(static level => level.SceneName).ToList();
        foreach (var level in levels)
        {
            Rehearse(new HelpMapInfo(level), TeamAtPace(100));
            Until(static () => Enemy.enemies.Count > 0);
            foreach (var (width, height) in new[] { (1280, 720), (1024, 768), (2400, 1080) })
            {
                stage.Resize(width, height);
                stage.Run(1);
                for (int i = 0; i < 10; i++, stage.Run(0.13f)) Look(level.SceneName);
            }
        }
        Assert.Empty(hidden);
        Assert.True(shown.Count > levels.Count / 2, string.Join(", ", shown));

        void Look(string scene)
        {
            foreach (var thing in World.Current.Scene.AllBelow<Foreground>().Select(static spot => spot.Node.Children[0]))
            {
                if (!thing.IsActive || Skin.Of(thing).Opacity < 1) continue;
                shown.Add(scene);
                foreach (var fighter in CharacterManager.Everybody())
                    if (CameraView.Hides(thing, fighter.Position + Vector3.UnitY))
                        hidden.Add($"{fighter} in {scene}, {World.Current.Get<UiSystem>().WindowSize}");
            }
        }
    }

    /// <summary>Or it would turn up here and there along every run.</summary>
    [Fact]
    public void WhatStandsBeforeTheCameraComesOnlyWhereItCanStay()
    {
        const float speed = 5, leastAway = 2, leastSeconds = 0.7f; // with its fading
        const float closeUp = 0.8f; // so near that its top would be above the picture
        var (comings, wrong) = (0, new List<string>());
        foreach (var level in Levels.DistinctBy(static level => level.SceneName).ToList())
        {
            Rehearse(new HelpMapInfo(level), TeamAtPace(100));
            Driver.HoldGame();
            var (camera, road) = (MoxCamera.Ins!, MoxCamera.Ins!.Node.Parent!);
            camera.Enabled = false;
            var spots = World.Current.Scene.AllBelow<Foreground>().ToList();
            foreach (float zoom in new[] { 1, closeUp })
                for (int yard = 1; yard < LastYard; yard++)
                    Glide(EyeOver(yard, zoom), EyeOver(yard + 1, zoom), $"{level.SceneName} after yard {yard}");

            Vector3 EyeOver(int yard, float zoom) =>
                road.Find($"Yard{yard}")!.WorldPosition + new Vector3(0, camera.Height, camera.Distance) * zoom;

            void Glide(Vector3 from, Vector3 to, string where)
            {
                var seenBefore = spots.Where(IsThere).ToList();
                camera.Node.WorldPosition = from + Vector3.UnitY * 100;
                stage.Run(0.5f); // until all of them have gone
                var (start, came) = (World.Current.Time.Now, new Dictionary<Foreground, double>());
                for (double now = start; (now - start) * speed < Vector3.Distance(from, to); now = World.Current.Time.Now)
                {
                    camera.Node.WorldPosition = from + Vector3.Normalize(to - from) * (float)(now - start) * speed;
                    stage.Run(0.05f);
                    foreach (var spot in spots)
                    {
                        bool isThere = IsThere(spot);
                        if (isThere && came.TryAdd(spot, now))
                        {
                            comings++;
                            if (!ShowsTop(spot)) wrong.Add($"{where} without its top");
                            if (now - start < leastAway && seenBefore.Contains(spot)) wrong.Add($"{where} again after {now - start:0.0} s");
                        }
                        if (!isThere && came.Remove(spot, out double since) && now - since < leastSeconds)
                            wrong.Add($"{where} for {now - since:0.0} s");
                    }
                }
            }
        }
        Assert.Empty(wrong);
        Assert.True(comings > 10, $"there are {comings}");

        static bool IsThere(Foreground spot) => spot.Node.Children[0].IsActive;

        static bool ShowsTop(Foreground spot)
        {
            var top = Camera.ToScreen(spot.Node.Children[0].ToWorld(Vector3.UnitY * spot.Size.Y));
            return top.Y < Camera.PixelSize.Y + 1;
        }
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
                    hero.Node.WorldPosition = door.Node.ToWorld(new(side, 0, 0));
                    hero.Node.LookAt(door.Node.WorldPosition);
                    MoxCamera.Ins!.SetTarget(hero, lerp: false);
                    stage.Run(0.4f); // it fades meanwhile
                    var seen = door.Node.Children.Where(static part => Skin.Of(part).Opacity > 0.5f).ToList();
                    float[] heights = [0.4f, 0.8f, 1.2f, 1.6f];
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
        float warning = Strewn.BoxOf(Template.Build("parts/battle/RuneDisc")!.GetBelow<Part>()!).Low.Y;
        var above = new SortedSet<string>();
        foreach (var (level, mode) in Grounds().ToList())
        {
            Rehearse(level, TeamAtPace(100), mode);
            foreach (var thing in World.Current.Scene.AllBelow<MeshDrawer>())
            {
                var (low, high) = Strewn.BoxOf(thing);
                var size = high - low;
                bool isFlat = size.Y < thin && MathF.Min(size.X, size.Z) > sliver;
                if (isFlat && high.Y > warning && high.Y < ankle && thing.Node.IsActive && IsWalkedOver(thing))
                    above.Add($"{level.Data.SceneName}, {thing.Node.Parent} from {low:0.00} to {high:0.00}");
            }
        }
        Assert.True(above.Count == 0, string.Join("\n", above));

        static bool IsWalkedOver(MeshDrawer thing)
        {
            if (thing.Node.GetAbove<Character>() is not null) return false;
            foreach (var corner in thing.Mesh!.Corners)
            {
                var place = thing.Node.ToWorld(corner.Position);
                if (World.Current.Get<Navigation>().TryFindGround(place, ankle, out var ground) && ground == place with { Y = ground.Y })
                    return true;
            }
            return false;
        }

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
        var level = Levels.First(level => level is { SceneName: "BattleSnow", LevelData.EnemyGroups.Length: 3 }
            && level.LevelData.RoadLine == roadLine);
        Rehearse(new HelpMapInfo(level), TeamAtPace(100));
        stage.Run(0.2f);
        var flakes = MoxCamera.Ins!.Node.Parent!.Find("Flakes")!.Get<Particles>()!;
        Assert.Equal(atFirst, flakes.IsEmitting);
        Until(static () => Driver.gameIsOver, KillEnemies);
        Assert.Equal(inTheEnd, flakes.IsEmitting);
    }

    // Both ends lie outside of it.
    static bool Crosses(Vector3 from, Vector3 to, (Vector3 Low, Vector3 High) box)
    {
        var (one, other) = ((box.Low - from) / (to - from), (box.High - from) / (to - from));
        var (enters, leaves) = (Vector3.Min(one, other), Vector3.Max(one, other));
        return from.X > box.Low.X - Beside && from.X < box.High.X + Beside
            && Math.Max(0, Math.Max(enters.Y, enters.Z)) < Math.Min(1, Math.Min(leaves.Y, leaves.Z));
    }
}
