/*
 * Runs pictures, sounds and camera moves in a live world and reads back what a player would see:
 * tints, field of view, camera places, which nodes are active. Build turns a scene written as text
 * into nodes, so a test can hold little more than the components it is about, while tests that
 * need a fight call Enter first. Time is moved on by stage.Run, and the seconds given there are
 * chosen against the durations written in the scene. A node's Active switch is what starts and
 * ends many of these components.
 */
using System.Numerics;
using CG;

namespace Game.Tests.Battle;

/// <summary>Cameras, screen effects and cut-scenes, each in a scene of its own.</summary>
public sealed class PresentationTests : BoardedLevel
{
    static Node Build(string text) => new Template("written", "test", text).Build();

    [Fact]
    public void AnEffectTintsNarrowsAndShakesEachTimeThatItAppears()
    {
        Enter();
        // The camera gets three seconds to come to rest, since its place is later compared
        // exactly.
        Driver.HoldGame();
        stage.Run(3);
        float usual = Camera.FieldOfView;
        // Built switched off, because the parts marked atEnable act when the node becomes active,
        // and the loop does that twice.
        var effect = Build("""
            Node off
              + ScreenColorMultiEffect atEnable time=0.5 gradient="#fff #f00 #fff"
              + FOVHolder atEnable time=0.5 curve=20
              + CameraEffects useCameraShake
                - shakeParas delayTime=0.3 distance=3
            """);
        for (int showing = 0; showing < 2; showing++)
        {
            var place = Camera.Node.WorldPosition;
            effect.Active = true;
            // At 0.15 seconds the shake's delay of 0.3 has not run out, so the camera must still
            // be exactly in its place.
            stage.Run(0.15f);
            Assert.Equal((new Color(1, 0, 0), 20, place),
                (MoxScreenColorMulti.instance!.color, Camera.FieldOfView, Camera.Node.WorldPosition));
            // Now 0.45 seconds have passed, which is beyond the delay, so the shake has moved the
            // camera.
            stage.Run(0.3f);
            Assert.NotEqual(place, Camera.Node.WorldPosition);
            // After 1.45 seconds the half second of tint and narrowed view is long over, and both
            // must have been given back.
            stage.Run(1);
            Assert.Equal((false, usual), (MoxScreenColorMultiHolder.Ins!.Enabled, Camera.FieldOfView));
            effect.Active = false;
        }
    }

    [Fact]
    public void AWinIsShownOnWhoFellLastButNotBelowTheGround()
    {
        Enter();
        var eye = MoxCamera.Ins!;
        (eye.StepBack, eye.Forward) = (1, 0);
        var last = Enemy.enemies[0];
        PlayedLevel.Kill(last);
        // The event is raised directly, so somebody must have subscribed by now or this throws.
        GameEvent.Ins!.OnCameraTarget!(last, true);
        stage.Run(4);
        Assert.InRange(last.Position.Y, -5, -1); // its body has sunk
        var shown = eye.Node.WorldPosition - new Vector3(0, eye.Height, eye.Distance);
        // The body lies at least 1 below the ground, so a camera that followed it down would be
        // more than the allowed 0.5 from this point, which keeps the body's X and Z but has Y at
        // 0.
        Assert.InRange(Vector3.Distance(last.Position with { Y = 0 }, shown), 0, 0.5f);
    }

    [Fact]
    public void AScenesFadeStaysWhereThatOfTheInterfaceLetsGo()
    {
        Template.Build("parts/ScreenFade");
        var (scene, cut) = (ScreenFade.Ins!, MainUICameraFade.instance!);
        scene.FadeOut(Color.Black, 1);
        cut.FadeOut(Color.White, 1);
        stage.Run(0.5f);
        Assert.Equal(0.5f, cut.blackBK.Color.A, 0.06f);
        // After 1.5 seconds both fades of one second are over: the scene's stays up fully opaque,
        // the interface's switches its node off by itself.
        stage.Run(1);
        Assert.Equal((true, 1f, false), (scene.blackBK.Node.Active, scene.blackBK.Color.A, cut.blackBK.Node.Active));
        scene.FadeIn(Color.Black, 1);
        stage.Run(1.1f);
        Assert.False(scene.blackBK.Node.Active);
    }

    [Fact]
    public void TheBossCameraIsDraggedWithinItsLimitsAndGoesOnFromThere()
    {
        var camera = Build("""
            Node
              Node Boss
              Camera
                + GameModeWorldBossCamera target=Boss
            """).GetBelow<GameModeWorldBossCamera>()!;
        // This drag goes far past both limits, so the angles stop at 30 and -60.
        Drag(new(100, 700), new(1200, -300));
        Assert.Equal(new(30, -60), camera.nowAngle);
        // The place is 10 away from the boss at the origin: 5 is 10 × sin 30°, while 7.5 and 4.33
        // are 10 × cos 30° times sin 60° and cos 60°.
        Assert.InRange(Vector3.Distance(new(5, 7.5f, 4.33f), camera.Node.WorldPosition), 0, 0.01f);
        // A hundred pixels each way turn the camera by ten degrees each from the limits. Had the
        // surplus of the first drag been kept, the angles would not have moved yet.
        Drag(new(500, 100), new(400, 200));
        Assert.Equal(new(20, -50), camera.nowAngle);
    }

    [Fact]
    public void TheGuideRingRunsOnlyItsLatestActionAndOnlyWhenItIsHit()
    {
        Build("Camera at=0,10,-10 turn=45,0,0");
        var done = new List<string>();
        GuideRing.ShowGuideRing(new(-4, 0, 0), () => done.Add("first"));
        GuideRing.ShowGuideRing(new(4, 0, 0), () => done.Add("second"));
        // The second ring has replaced the first, so a click at the first place does nothing;
        // after the ring is hidden the same holds for the second place.
        Drag(Seen(new(-4, 0, 0)));
        Drag(Seen(new(4, 0, 0)));
        GuideRing.HideGuideRing();
        Drag(Seen(new(4, 0, 0)));
        Assert.Equal(["second"], done);
    }

    [Fact]
    public void AChiefsEntranceIsPlayedOnceBeforeItsBattle()
    {
        const int Tower = 1009;
        // One watch serves both rehearsals. If it went away with the first level, the 0 expected
        // of the second would prove nothing.
        var watch = new Node("Watch", World.Current.Kept).Add<EntranceWatch>();
        Assert.InRange(SecondsOfEntrance(), 7, 11);
        Assert.InRange(watch.SecondsInMove, 0.8f, 1.6f); // after which the chief breathes again, in sight for another second
        Assert.Equal(0, SecondsOfEntrance());
        Assert.True(MoxCamera.Instance!.Get<Camera>()!.Enabled && Board.goThis.Active);
        Assert.DoesNotContain("跳过", stage.Texts());

        float SecondsOfEntrance()
        {
            // SecondsInMove is not reset here; it adds up over the rehearsals.
            watch.Seconds = 0;
            PlayedLevel.Rehearse(Client.Campaign[Tower]!, PlayedLevel.TeamAtPace(10));
            return watch.Seconds;
        }
    }

    [Fact]
    public void WhoPressesSkipAMomentTooLateDoesNotPauseTheFight()
    {
        Enter();
        stage.Run(3);
        TutorialSkipTip.Show(SkipTutotialType.CG);
        stage.Run(0.5f);
        TutorialSkipTip.Close();
        // No time is run between the closing and this press, so it counts as one that was meant
        // for the tip. Pressing again opens the pause.
        stage.Press("暂停");
        Assert.NotEqual(UIType.Dialog_Pause, UI.Dialog.CurrentDialog);
        stage.Press("暂停");
        Assert.Equal(UIType.Dialog_Pause, UI.Dialog.CurrentDialog);
    }

    /// <summary>
    /// The first three shots take 3 + 4 + 5 = 12 seconds, and the end is told 0.3 seconds before
    /// the fourth begins. A skip after one second ends it there.
    /// </summary>
    [Theory]
    [InlineData(false, 11.7f)]
    [InlineData(true, 1)]
    public void ACutSceneEndsOnceBeforeItsLastShotOrWhenItIsSkipped(bool isSkipped, float seconds)
    {
        var scene = Build("""
            Node
              + CGListener
              + CGController
                - cameraParts2 camera=A time=3
                - cameraParts2 camera=B time=4
                - cameraParts2 camera=C time=5
                - cameraParts2 camera=D time=2
              Camera A off
                + CameraCG objectsShownDuringShot=Villain objectsHiddenDuringShot=Crowd delayTime=0.5
              Camera B off
              Camera C off
              Camera D off
              Node Villain off
              Node Crowd
            """);
        var (start, ends) = (World.Current.Time.Now, new List<double>());
        scene.Get<CGListener>()!.Ended.Add(() => ends.Add(World.Current.Time.Now - start));
        stage.Run(1);
        // One second is past the shot's delay of 0.5, so the villain has come and the crowd has
        // gone.
        Assert.Equal("A Villain", OnStage());
        if (isSkipped) stage.Press("跳过");
        // After 1 + 13 = 14 seconds all four shots have had their time, so a second end would be
        // in the list as well.
        stage.Run(13);
        Assert.Equal(seconds, Assert.Single(ends), FrameLength.Of(0.05f) * 4); // each cut may come a frame late
        // Played out or skipped, the scene is left in the same state, with the crowd back and the
        // villain gone.
        Assert.Equal("C D Crowd", OnStage());
        Assert.DoesNotContain("跳过", stage.Texts());

        string OnStage() => string.Join(' ', scene.Children.Where(static node => node.Active).Select(static node => node.Name));
    }

    [Fact]
    public void SmallScriptsDoTheirOneThing()
    {
        var scene = Build("""
            Node turn=0,40,0
              Node Rich
                + DisableByDeviceLevel limit=101
              Node Other
              Node Alone
                + DisableOtherOnEnable others=Other
              Node Brief
                + EffectAutoDespawn destroy time=0.5
              Node Level
                + FixWorldRotate fixedRotate=0,90,0
              Node Far
                + EffectMoveDistance distance=6 coreMove=Core otherMoves=Tail
                MoveByCurve Core scaleZ=3
                MoveByCurve Tail scaleZ=2
              SoundSource Hum volume=0.5
                + GameAudioControl
                + AudioListenerControl
            """);
        AudioController.Instance!.IsAudioOn = false;
        // Longer than the 0.5 seconds after which Brief destroys itself.
        stage.Run(0.6f);
        Assert.Equal(["Alone", "Level", "Far", "Hum"], scene.Children.Where(static node => node.Active).Select(static node => node.Name));
        // The parent is turned by 40, yet the angle in the world is the fixed 90.
        Assert.Equal(90, scene.Find("Level")!.WorldAngles.Y, 0.01f);
        Assert.Equal((0f, 0f), (scene.GetBelow<SoundSource>()!.Volume, World.Current.Get<Audio>().Volume));

        // Far is to go 6 where its core goes 3, so the tail's 2 is doubled to 4. Switching it on
        // again must not double it once more to 8.
        foreach (bool isOn in new[] { false, true }) scene.Find("Far")!.Active = isOn;
        scene.Find("Alone")!.Active = false;
        AudioController.Instance.IsAudioOn = true;
        Assert.Equal((4f, true), (scene.Find("Tail")!.Get<MoveByCurve>()!.scaleZ, scene.Find("Other")!.Active));
        Assert.Equal((0.5f, 1f), (scene.GetBelow<SoundSource>()!.Volume, World.Current.Get<Audio>().Volume));
    }

    /// <summary>Counts while an entrance is there, as loading takes longer on a busy computer.</summary>
    sealed class EntranceWatch : Component
    {
        [NotASetting] public float Seconds { get; set; }
        [NotASetting] public float SecondsInMove { get; set; }

        protected override void OnFrame()
        {
            // Looks at the direct children of the scene only; frames without an entrance there add
            // nothing.
            if (World.Scene.Children.Select(static node => node.Get<ChiefEntrance>()).OfType<ChiefEntrance>().FirstOrDefault()
                is not { } entrance) return;
            Seconds += World.Time.Delta;
            if (entrance.chief.State != "stand") SecondsInMove += World.Time.Delta;
        }
    }
}
