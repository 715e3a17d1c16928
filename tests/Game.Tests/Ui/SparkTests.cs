/*
 * Checks the effects of the gallery template by letting set stretches of time pass and then
 * looking at what is active, playing or shown. For each test the constructor builds a world, a
 * stage without the game and a gallery under the dialog node, and Dispose takes the stage down
 * again. Some tests build a small tree or bare nodes of their own instead, and Sparks draws
 * pictures with a Studio and a second gallery. Steps within a test add up in time, so another
 * length for one Run shifts what later checks see.
 */
using System.Numerics;

namespace Game.Tests.Ui;

/// <summary>Effects inside screens, on the gallery that holds them all.</summary>
public sealed class SparkTests : IDisposable
{
    readonly World world = new();
    readonly Stage stage;
    readonly Node gallery;

    public SparkTests()
    {
        // The score is static and would outlast this test, so Dispose has it calculated anew.
        DeviceLevel.Score = 80;
        stage = new(world);
        gallery = Open();
        stage.Run();
    }

    public void Dispose()
    {
        stage.Dispose();
        DeviceLevel.CalcDeviceScore();
    }

    static Node Open() => Template.Build("ui/gallery/Sparks", UI.Dialog.Node)!;

    [Sheet]
    static void Sparks(Studio studio)
    {
        studio.SignIn();
        var gallery = Open();
        studio.Run(0.5f);
        // The three shots of the forging fall 0.3, 0.85 and 1.25 seconds after this call, one in
        // each phase.
        gallery.GetBelow<UIEffect_Equip>()!.Play(null);
        gallery.GetBelow<UIEffect_Particle_Load>()!.Set(true);
        studio.Run(0.3f);
        studio.Shoot("the ingredients light up");
        studio.Run(0.55f);
        studio.Shoot("the ingredients fly");
        studio.Run(0.4f);
        studio.Shoot("the new piece");
        var hole = gallery.GetBelow<DarkHole>()!;
        hole.Node.Active = true;
        hole.SetByWorld(gallery.Find("Lit")!.WorldPosition, new(240, 120));
        studio.Shoot("the guide's spotlight");
    }

    [Fact]
    public void ALoadedEffectIsSeenWhileItIsWantedAndItsScreenIsNotFadedOut()
    {
        var loader = gallery.GetBelow<UIEffect_Trail_Load>()!;
        // An opacity of 0.01 still counts as seen, and full opacity doesn't help an effect that is
        // switched off. The last case brings it back after that.
        foreach (var (isOn, opacity) in new[] { (true, 0f), (true, 0.01f), (false, 1f), (true, 1f) })
        {
            loader.SetIsOn(isOn);
            gallery.GetBelow<Fade>()!.Opacity = opacity;
            stage.Run();
            Assert.Equal(isOn && opacity > 0, loader.goEffect!.Active);
        }
        Assert.Equal(new(-130, 45, 0), loader.goEffect!.GetBelow<MoveByPolygon>()!.Polygon[0]);
        Assert.Equal(UI.Dialog.Get<Canvas>()!.TotalOrder + 1, loader.goEffect.GetAbove<Canvas>()!.TotalOrder);
    }

    [Fact]
    public void TheLightsOfAButtonWaitUntilItsDialogHasPoppedUp()
    {
        const string Dialog = "Window\n  JadeButton\n    + UIEffect_Button_Load effect=ui/Effects/ButtonLights";
        var dialog = new Template("dialog", "dialog.tree", Dialog).Build(UI.Dialog.Node);
        // At 0.15 seconds no trail may be active yet; at 0.45 both must be.
        stage.Run(0.15f);
        Assert.Empty(dialog.AllBelow<Trail>(withInactive: false));
        stage.Run(0.3f);
        Assert.Equal(2, dialog.AllBelow<Trail>(withInactive: false).Count);
    }

    [Fact]
    public void ASetOfParticlesPlaysOnlyWhenItIsTold()
    {
        var (loader, set) = (gallery.GetBelow<UIEffect_Particle_Load>()!, gallery.GetBelow<UIEffect_Particle_Set>()!);
        Assert.DoesNotContain(set.particles, source => source.IsAlive);
        // True comes first, so that the second round sees a set that is playing come to a stop.
        foreach (bool isShown in new[] { true, false })
        {
            loader.Set(isShown);
            stage.Run();
            Assert.Equal(isShown, set.isPlaying);
        }
    }

    [Fact]
    public void ForgingTakesTwoSecondsEachTimeAndLeavesOutEmptyPlaces()
    {
        var forge = gallery.GetBelow<UIEffect_Equip>()!;
        // With the middle place empty, only the first and third pieces may fly, hence true, false,
        // true below.
        forge.posFly[1].Active = false;
        // The second round shows that forging can be played again. Each round has its own count:
        // at 1.2 seconds the result is there but done is still 0, and by 2.2 it has been called
        // exactly once.
        for (int round = 0; round < 2; round++)
        {
            int done = 0;
            forge.Play(() => done++);
            stage.Run(0.8f);
            Assert.Equal([true, false, true], forge.Node.AllBelow<UIEffect_EquipFly>().Select(fly => fly.isPlaying));
            stage.Run(0.4f);
            Assert.True(forge.posResult.GetBelow<Effect>()!.IsAlive && done == 0);
            stage.Run(1);
            Assert.Equal(1, done);
        }
    }

    [Theory]
    [InlineData(50, 1)] // on the edge
    [InlineData(51, 0)]
    public void AParticleThatHasLeftTheRectangleStaysHidden(float x, int shown)
    {
        const string Band = """
            UIEffectParticleShowRect m_System=Mote topLeft=A bottomRight=B
              Node A at=-50,50
              Node B at=50,-50
              Particles Mote local bursts=0,1 life=9
            """;
        var mote = new Template("band", "band.tree", Band).Build().GetBelow<Particles>()!;
        // The mote is moved to x and then back to the middle, and counted only there. From 50 it
        // is still shown; from 51 it stays hidden although it is inside again.
        foreach (float place in new[] { x, 0 })
        {
            mote.Node.Position = new(place, 0, 0);
            stage.Run();
        }
        Assert.Equal(shown, mote.ShownCount);
    }

    [Fact]
    public void EffectsInOneQueueShareAMaterialForAsLongAsOneOfThemWorks()
    {
        Particles Make(int queue)
        {
            var sparks = new Node("Sparks").Add<Particles>();
            sparks.Node.Add<CommonRenderQ>(order => order.renderQ = queue);
            stage.Run();
            return sparks;
        }
        Particles first = Make(7), second = Make(7), later = Make(8);
        Assert.Same(first.Material, second.Material);
        Assert.Equal((7, 8), (first.Material!.Queue, later.Material!.Queue));

        // The second still holds the material of queue 7, so the third gets the same one.
        first.Node.Active = false;
        var third = Make(7);
        Assert.Same(second.Material, third.Material);
        // Now nobody in queue 7 is at work, so the next to join must get a new material.
        second.Node.Active = third.Node.Active = false;
        Assert.NotSame(second.Material, Make(7).Material);
    }

    [Fact]
    public void ThePointerReachesOnlyWhatIsInTheSpotlightAndLeavesSparks()
    {
        var (hole, button) = (gallery.GetBelow<DarkHole>()!, gallery.Find("Lit")!);
        stage.Resize(2560, 1440);
        hole.Node.Active = true;
        hole.SetByWorld(button.WorldPosition, new(200, 200));
        stage.Run();
        var place = button.Rect!.OnScreen.Center;
        // The spotlight is 200 wide and so reaches 100 from its centre: at 95 the pointer passes
        // through the hole, at 105 it meets the dark around it.
        Assert.NotSame(hole, world.Get<UiSystem>().VisualAt(place + new Vector2(95, 0)));
        Assert.Same(hole, world.Get<UiSystem>().VisualAt(place + new Vector2(105, 0)));

        var spark = UI.Ins.Node.GetBelow<UIEffect_Touch>()!.particle;
        world.Get<Input>().FeedPointer(place);
        world.Get<Input>().Feed(PointerButton.Left, true);
        stage.Run();
        Assert.True(spark.IsWorking && Vector3.Distance(spark.Node.WorldPosition, button.WorldPosition) < 1);
        // The button is still held down here, so the spark ends by itself and not through a
        // release.
        stage.Run(1);
        Assert.False(spark.IsWorking);

        LoadingBar.Show("", null);
        // Without this release the next Feed would be no new press, and the missing spark would
        // prove nothing about the loading bar.
        world.Get<Input>().Feed(PointerButton.Left, false);
        stage.Run();
        world.Get<Input>().Feed(PointerButton.Left, true);
        stage.Run();
        Assert.False(spark.IsWorking);
    }

    [Fact]
    public void TheClockKeepsToItsCorner()
    {
        var clock = gallery.GetBelow<ShowTime>()!.Get<Label>()!;
        // The time differs with each run, so only its form is matched, while the size and the far
        // corner must be exact.
        Assert.Matches(@"^\d\d:\d\d:\d\d$", clock.Text);
        Assert.Equal((18, new Vector2(1280, 620)), (clock.Size, clock.Node.Rect!.OnScreen.Max));
    }
}
