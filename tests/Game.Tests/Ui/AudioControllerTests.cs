/*
 * Checks what players hear, and what sliders and switches show of it, through the one
 * AudioController and the Audio of the current World. The constructor gives the controller a
 * settings file in a temporary folder, but Init is left to each test, as some set or build
 * something around it. Music then tells which piece is on, and running the World lets time pass
 * for fades and fanfares. Tests of what lasts add a second controller that reads the same file, as
 * the next start of the game would.
 */
using OrvPlugin.UI;

namespace Game.Tests.Ui;

public sealed class AudioControllerTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("audio").FullName;
    readonly Stage stage = new();
    /// <summary>
    /// Fields are set from top to bottom, so the instance is taken when the stage stands.
    /// </summary>
    readonly AudioController audio = AudioController.Instance!;

    public AudioControllerTests()
    {
        // xUnit makes a new object for each case, so no case meets the choices that another has
        // saved.
        audio.Settings = new(SettingsFile);
        // Where other tests have been last may still sound.
        (AudioController.TownMusic, AudioController.BattleMusic) = (nameof(AudioName.Music_Menu), nameof(AudioName.Music_Campaign));
    }

    public void Dispose()
    {
        stage.Dispose();
        Directory.Delete(folder, true);
    }

    string SettingsFile => Path.Combine(folder, "settings");
    /// <summary>
    /// Empty when no piece is set, which the tests take for silence.
    /// </summary>
    static string Music => World.Current.Get<Audio>().Music?.Path ?? "";

    [Fact]
    public void EveryNamedSoundAndPictureExists()
    {
        // Both sides are yes or no: None must find nothing, and each other name must find a sound.
        foreach (var name in Enum.GetValues<AudioName>())
            Assert.Equal(name != AudioName.None, AudioController.Find(name.ToString()) is not null);
        Assert.All(Resources.Load<NameTable>("art/sprites")!.Paths.Values, static path =>
            Assert.True(Resources.Exists<VectorImage>($"art/{path}"), path));
        Assert.Null(AudioController.Find("Audio_Nobody_Knows"));
    }

    [Fact]
    public void NoPieceOfMusicIsPlayedAsASound()
    {
        // Names without "Audio", such as Music_Menu, are music and may lie in that folder.
        var names = Enum.GetNames<AudioName>().Where(static name => name.Contains("Audio"));
        Assert.DoesNotContain(names.Select(static name => AudioController.Find(name)!.Path), static path => path.Contains("/music/"));
    }

    [Fact]
    public void EachButtonIsHeard()
    {
        // What lies behind everything is no button to a player, and a tile sounds by what becomes of it.
        string[] silent = ["OnShadeClick", "OnShadowClick", "CloseScreen", "Skip", "Hurry", "hoverScale=1.06"];
        // A button needs "sound=" unless a silent word excuses it, at the line's end or as its
        // whole handler. "clicked=Skip" at the end passes, and so does "clicked=Skip " with more
        // behind it, but "clicked=SkipAll " with more behind it is reported. The blank after the
        // word makes the difference.
        var unheard = Directory.EnumerateFiles(DataFolder.Content, "*.tree", SearchOption.AllDirectories)
            .SelectMany(static file => File.ReadLines(file).Select(line => (File: Path.GetFileName(file), Line: line.Trim())))
            .Where(static found => found.Line.StartsWith("+ Button", StringComparison.Ordinal) && !found.Line.Contains("sound="))
            .Where(found => !silent.Any(found.Line.EndsWith) && !silent.Any(word => found.Line.Contains($"clicked={word} ")));
        Assert.Empty(unheard);
    }

    [Fact]
    public void MusicFollowsTheScreens()
    {
        audio.Init();
        Assert.Equal("sounds/music/town-day", Music);
        foreach (var (menu, music) in new[]
        {
            (UIType.Menu_WorldBossPlay, "boss"), (UIType.Menu_GloryPlay, "battle"), (UIType.Menu_HeroList, "town-day")
        })
        {
            audio.SetBKMusic(menu);
            Assert.Equal($"sounds/music/{music}", Music);
        }
        audio.PlayBgm("Music_CG"); // a film
        // The hero list would bring the town's music, as above, but the film's piece stays until
        // None is set.
        audio.SetBKMusic(UIType.Menu_HeroList);
        Assert.Equal("sounds/music/title", Music);
        audio.SetBKMusic(UIType.None);
        Assert.Equal("sounds/music/town-day", Music);
    }

    [Fact]
    public void MusicReturnsWhileTheFanfareRingsOut()
    {
        audio.Init();
        audio.SetBKMusic(UIType.Menu_ArenaPlay);
        audio.SetBKMusic(UIType.Menu_Victory);
        World.Current.Run(1);
        Assert.Equal("sounds/music/battle", Music); // held still
        // Three seconds after the victory in all: the battle's piece is still set after one, and
        // the town's must be back by now.
        World.Current.Run(2);
        Assert.Equal("sounds/music/town-day", Music);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void APausedFightIsStillSilentWhenThePlayerComesBack(bool isPaused)
    {
        audio.Init();
        if (isPaused) audio.PauseBKMusic();
        // Away first, then back. Coming back ends only the pause that leaving began: without an
        // earlier pause the music is paused and then goes on, with one it is paused both times.
        foreach (bool isAway in new[] { true, false })
        {
            World.Current.Get<AppEvents>().Feed(minimized: isAway, focused: !isAway);
            Assert.Equal(isAway || isPaused, World.Current.Get<Audio>().IsMusicPaused);
        }
    }

    [Fact]
    public void ACallIsHeardThoughTheNextBeginsAtOnce()
    {
        const float next = 0.1f, least = 1 / 3f;
        audio.Init();
        // Listen sums up all that is recorded, so music would count as part of the call.
        audio.IsMusicOn = false;
        World.Current.Get<Audio>().IsRecorded = true;
        Listen(3); // what the stage has begun with
        Assert.All(Resources.All<Sound>().Where(static path => path.StartsWith("sounds/hero/", StringComparison.Ordinal)), path =>
        {
            var call = Resources.Load<Sound>(path)!;
            call.MakeSamples();
            UICharacterAudioSource.Play(call);
            // The loudness of the undisturbed call is the measure. The second time it is cut off
            // after 0.1 seconds, and what still rings out is added. With 12 for the whole, 1
            // before the cut and 5 after it, the share is a half and passes; with 2 after it, a
            // quarter fails. A call without any sound fails too, as 0 / 0 is no number and not
            // greater than the least.
            float whole = Listen(3);
            UICharacterAudioSource.Play(call);
            float heard = Listen(next);
            UICharacterAudioSource.Play(null); // one that can't be mistaken for the first
            float share = (heard + Listen(3)) / whole;
            Assert.True(share > least, $"{share:P0} of {path} is heard");
        });

        static float Listen(float seconds)
        {
            const int stretches = 50; // a second; fades go by them
            float sum = 0;
            // 882 samples with two values each, 1764 in all. A tenth of a second takes 5 such
            // stretches, 3 seconds take 150.
            var heard = new float[44100 / stretches * 2];
            for (int i = 0; i < seconds * stretches; i++)
            {
                World.Current.Get<Audio>().Record(heard);
                sum += heard.Sum(static sample => sample * sample);
            }
            return sum;
        }
    }

    [Fact]
    public void ThePlayersChoiceHoldsAndLasts()
    {
        var heard = new List<bool>();
        audio.IsMusicOn = false; // too early to count
        audio.Init();
        audio.OnChange += heard.Add;
        Assert.True(audio.IsMusicOn && Music != "");

        audio.IsMusicOn = false;
        World.Current.Run(1);
        // A new screen mustn't start music that is switched off.
        audio.SetBKMusic(UIType.Menu_ArenaPlay);
        Assert.Equal("", Music);
        audio.IsAudioOn = false;
        audio.PlayGuideAudio("ui/gong");
        Assert.False(audio.IsGuideAudioPlay);
        Assert.True(World.Current.Get<Audio>()[SoundGroup.Effects].Muted); // buttons too
        Assert.Equal([true, false], heard);

        // Gets the same file before Init, and must find both switches off there without being
        // told.
        var next = new Node("Next run").Add<AudioController>(a => a.Settings = new(SettingsFile));
        next.Init();
        Assert.False(next.IsMusicOn || next.IsAudioOn);
        audio.IsMusicOn = true;
        // The town's piece is expected, though the arena's screen was the last one named while the
        // music was off.
        Assert.Equal("sounds/music/town-day", Music);
    }

    [Fact]
    public void ThePlayerSaysHowLoudEachKindIs()
    {
        audio.Init();
        var row = Template.Build("parts/ui/controls/SoundLevelRow", UI.Tip.Node)!;
        row.GetBelow<SoundLevelSlider>()!.slider.MoveTo(0.35f);
        Assert.Equal((0.35f, 1f), (audio.GetLevel(SoundGroup.Music), audio.GetLevel(SoundGroup.Effects)));
        row.Destroy();

        // Set past the slider, this isn't expected to reach the file. The next controller's Init
        // therefore brings back the slider's 0.35, and the first one sees it because both act on
        // the same groups.
        audio.SetLevel(SoundGroup.Music, 1);
        new Node("Next run").Add<AudioController>(next => next.Settings = new(SettingsFile)).Init();
        Assert.Equal(0.35f, audio.GetLevel(SoundGroup.Music), 3);
    }

    [Fact]
    public void ASwitchShowsHowItStands()
    {
        audio.Init();
        var node = new Node("Switch", UI.Tip.Node);
        node.Add<UiRect>();
        var label = node.Add<Label>();
        var icon = node.Add<Picture>();
        // With no group named, the button switches the effects. Its label must be right before any
        // click.
        var button = node.Add<AudioToggleButton>(b => (b.SountTip, b.SoundIcon) = (label, icon));
        Assert.Equal("音效：开", label.Text);
        World.Current.Get<UiSystem>().Click(node);
        Assert.Equal(("音效：关", false), (label.Text, audio.IsAudioOn));
        Assert.Same(Image.Load("ui/glyph/speaker-off"), icon.Image);
    }

    [Theory]
    [InlineData(SoundGroup.Music, "音乐")]
    [InlineData(SoundGroup.Effects, "音效")]
    public void SlidersAndSwitchesShowWhatIsHeardAndAnyOfThemBringsItBack(SoundGroup group, string name)
    {
        audio.Init();
        audio.SetLevel(group, 0.4f);
        var slider = Build($"SoundLevelRow group={group}").GetBelow<Slider>()!;
        var button = Build($"SoundButton music={(group == SoundGroup.Music ? "yes" : "no")}");
        Assert.Equal((0.4f, $"{name}：开"), Seen());
        Press();
        Assert.Equal((0, $"{name}：关"), Seen());
        Press();
        Assert.Equal((0.4f, $"{name}：开"), Seen()); // as before

        // Moving the slider also switches a silent group on, at the slider's new level and not at
        // the 0.4 from before.
        Press();
        slider.MoveTo(0.6f);
        Assert.Equal((0.6f, $"{name}：开"), Seen());
        // A level of 0 counts as switched off but leaves nothing to return to, so the next press
        // gives the full 1.
        foreach (var each in Enum.GetValues<SoundGroup>()) audio.SetLevel(each, 0);
        Assert.Equal((0, $"{name}：关"), Seen());
        Press();
        Assert.Equal((1, $"{name}：开"), Seen());

        static Node Build(string control) => new Template("control", "control.tree", control).Build(UI.Tip.Node);
        void Press() => World.Current.Get<UiSystem>().Click(button);
        (float, string) Seen()
        {
            // Slider and label are read a step later, when they have taken up the change.
            World.Current.Step(0.1f);
            return (slider.Value, Studio.Find<Label>(button).Single().Text);
        }
    }
}
