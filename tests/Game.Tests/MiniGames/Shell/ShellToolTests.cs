/*
 * Tests the shell's tools one by one without entering a game: the page stack, scoring helpers,
 * word filter, advert hours, notification times, texts and the session log. The stack tests build
 * a world of their own, and Listening writes down what its pages are told. The log tests write
 * into a temporary folder, move SetClock by hand and read the files back through Batches.
 */
using OrvPlugin.Localization;
using OrvPlugin.OrvGameCenter;
using OrvUI;
using Shell;

namespace Game.Tests.MiniGames;

/// <summary>What the shell has that needs no game.</summary>
public sealed class ShellToolTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance per test, so log files of one test never meet those of another.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("shell").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void PagesHearWhatHappensToThem()
    {
        using var world = new World();
        var stack = new Node("Stack").Add<Canvas>().Node.Add<OrvUI.UIStack>();
        List<string> heard = [];
        UIGroup Show(string name, bool covers)
        {
            Template[] layout = [new(name, name, "Node")];
            // Attached while the group is being built, so that the page's first "shown" is heard
            // too.
            void Listen(UIGroup group) => group.Items[0].GetOrAdd<Listening>().Heard = heard;
            return covers ? stack.Cover(layout, Listen) : stack.Overlay(layout, Listen);
        }
        void Expect(string news)
        {
            Assert.Equal(news, string.Join(", ", heard));
            heard.Clear();
        }

        // A tuple is evaluated from left to right, so the pages open in this order. An overlay
        // disturbs only the page below it, whereas a cover reaches both pages beneath and switches
        // them off.
        var (hall, note, game) = (Show("hall", false), Show("note", false), Show("game", true));
        Expect("hall shown, hall overlaid, note shown, hall covered, note covered, game shown");
        Assert.False(hall.Items[0].IsActive);
        var (pause, toast) = (Show("pause", false), Show("toast", false));
        // The covering page starts at order 0 again, and overlays above it rise in steps of 20.
        Assert.Equal([0, 20, 40], new[] { game, pause, toast }.Select(static group => group.Items[0].Get<Canvas>()!.Order));
        heard.Clear();
        // Closed from the middle: the game isn't freed yet, because the toast still lies over it.
        pause.Page!.Close();
        Expect("pause closed");
        stack.Back();
        Expect("toast closed, game freed");
        // Closes from the top down to the hall. The note goes without being told that it was
        // uncovered.
        stack.BackTo(hall);
        Expect("game closed, note closed, hall uncovered");
        Assert.True(hall.Items[0].IsActive && note.Items[0].IsDestroyed);
    }

    [Theory, InlineData(0.5f, 5), InlineData(0.3f, 4), InlineData(0.2f, 3), InlineData(0.9f, 3), InlineData(0, 2), InlineData(1, 2)]
    public void TheSwingingMarkerPaysMostInTheMiddle(float place, int times) => Assert.Equal(times, SwingingMarker.TimesAt(place));

    /// <summary>
    /// Step 6 rings an octave above step 1, at twice the pitch. Step 8 is sixteen semitones up,
    /// 2^(16/12) = 2.5198, and later steps stay there.
    /// </summary>
    [Theory, InlineData(1, 1), InlineData(6, 2), InlineData(8, 2.5198f), InlineData(30, 2.5198f)]
    public void AChainRingsHigherUpToItsLastNote(int step, float pitch) => Assert.Equal(pitch, RisingNotes.PitchOf(step), 0.001f);

    [Fact]
    public void APageThatIsNotDestroyedIsUsedAgain()
    {
        using var world = new World();
        var stack = new Node("Stack").Add<Canvas>().Node.Add<OrvUI.UIStack>();
        Template[] layout = [new("page", "page", "Node")];
        var first = stack.Overlay(layout).Items[0];
        stack.Back(destroy: false);
        // The stack is already empty, so this must neither fail nor destroy the page that was kept
        // for reuse.
        stack.Back();
        Assert.False(first.IsActive);
        Assert.Same(first, stack.Overlay(layout).Items[0]);
        Assert.True(first.IsActive);
    }

    /// <summary>
    /// Deep is how many foreign characters may stand between two letters of a word: with 1, "aXbXc"
    /// is masked whole, but "aXXbc" is not. Words are split at either kind of line break and found
    /// in any case, and the mask is repeated to the length of the match.
    /// </summary>
    [Theory]
    [InlineData("abc", "aXbXc", 1, "*", "*****"), InlineData("abc", "aXXbc", 1, "*", "aXXbc"), InlineData("ab", "aXab", 0, "*", "aXab")]
    [InlineData("x\r\nabc\ny", "ABC, abc", 0, "*", "***, ***"), InlineData("*", "a*", 0, "*", "a*"), InlineData("ab", "ab", 0, "A", "AA")]
    public void ForbiddenWordsAreMasked(string words, string text, int deep, string mask, string masked)
    {
        var filter = new WordFilterModule();
        filter.Load(words);
        Assert.Equal((masked != text, masked), (filter.Filter(text, out string result, deep, replace_str: mask), result));
        // Checking only gives the same verdict but hands back the text unmasked.
        Assert.Equal((masked != text, text), (filter.Filter(text, out result, deep, check_only: true, replace_str: mask), result));
    }

    /// <summary>
    /// The first pair is the days and the second the hours in which adverts stay hidden; the end
    /// hour is already outside. From 5 to 1 runs over the weekend, Friday to Monday. An impossible
    /// day or a missing pair hides nothing.
    /// </summary>
    [Theory] // 2026-01-05 is a Monday
    [InlineData("[[1,5],[9,18]]", "01-09 17:59", false), InlineData("[[1,5],[9,18]]", "01-09 18:00", true)]
    [InlineData("[[1,5],[9,18]]", "01-11 12:00", true), InlineData("[[5,1],[0,24]]", "01-05 23:00", false)]
    [InlineData("[[5,1],[0,24]]", "01-06 00:00", true), InlineData("[[3,3],[0,24]]", "01-07 08:00", false)]
    [InlineData("[[9,1],[0,24]]", "01-05 08:00", true), InlineData("[[1]]", "01-05 08:00", true)]
    public void HouseAdvertsKeepTheirHours(string window, string time, bool isShown) =>
        Assert.Equal(isShown, new AdShowTime(JToken.Parse(window)!.AsArray()).IsShow(DateTime.Parse($"2026-{time}")));

    /// <summary>
    /// An hour means today at that hour, and no hour means the start of the current one. AddSecond
    /// overrules Hour and counts from now.
    /// </summary>
    [Fact]
    public void AMessageIsDueTodayOrInSoManySeconds()
    {
        TimeUtil.Clock = new SetClock();
        Assert.Equal(TimeUtil.Now.Date.AddHours(20), new NotificationTime { Hour = 20 }.ToDateTime());
        Assert.Equal(TimeUtil.Now.Date.AddHours(TimeUtil.Now.Hour), new NotificationTime().ToDateTime());
        Assert.Equal((TimeUtil.Timestamp + 3600) * 1000, new NotificationTime { Hour = 20, AddSecond = 3600 }.ToTimeMillis());
    }

    /// <summary>
    /// English is asked for, yet the Chinese text comes back. An unknown key returns itself and is
    /// logged, and the three kinds of line break all come back as "\r\n".
    /// </summary>
    [Fact, Logs("没有找到相应的本地化字符串:absent")]
    public void TextsComeInTheOneLanguage()
    {
        Stage.OpenContent();
        Localization.Init(LanguageEnum.en_US);
        LString.Load_ScriptText("TGame");
        Assert.Equal(["本局还能续灯 2 次", "absent"], new[] { "UI_RELIVEBOAED_TEXT".ToLocalized(2, "s"), "absent".ToLocalized() });
        Assert.Equal("a\r\nb\r\nc\r\nd", LocalizedUtil.RecoverNewLine(LocalizedUtil.ReplaceNewLine("a\r\nb\rc\nd")));
        LocalizedDict.UnLoad();
    }

    /// <summary>
    /// Thirty seconds away continue the session, thirty-one end it. Setting the same account twice
    /// logs one login, while a different account closes the session and opens another.
    /// </summary>
    [Fact]
    public void ASessionOutlastsAShortBreakAndEndsWhenThePlayerLeft()
    {
        var clock = new SetClock();
        var log = new SessionLog(folder, new(Path.Combine(folder, "old.json")), clock);
        log.Resume();
        log.SetAccount("1", "none");
        log.SetAccount("1", "none");
        foreach (int away in (int[])[30, 31])
        {
            clock.Seconds += 600;
            log.Pause();
            clock.Seconds += away;
            log.Resume();
        }
        log.SetAccount("2", "none");

        var events = Assert.Single(Batches());
        Assert.Equal("open login close open close open login", string.Join(' ', events.Select(static entry => entry["type"].AsString())));
        // The close is dated to the pause, not to the return: 600 + 30 + 600 = 1230.
        Assert.Equal(1230, events[2]["time"].AsLong() - events[0]["time"].AsLong());
    }

    /// <summary>
    /// The one event in the old settings joins the fifty new ones, which gives a full batch and one
    /// left over. The old config is taken over and removed from where it was.
    /// </summary>
    [Fact]
    public void EventsAreKeptByFiftyForTwoWeeksAndOldSettingsAreTakenOver()
    {
        var (clock, old) = (new SetClock(), new Settings(Path.Combine(folder, "old.json")));
        old.Set("ORV_CONFIG", """{"is_time":60}""");
        old.Set("ORV_SESSION_LOG", "[{}]");
        var log = new SessionLog(folder, old, clock);
        Assert.Equal((60, false), (log.Config["is_time"].AsInt(), old.Has("ORV_CONFIG")));

        for (int i = 0; i < 50; i++) log.AddLog(new());
        Assert.Equal([50, 1], Batches().Select(static batch => batch.Count));
        clock.Seconds += 15 * 86_400;
        // Forty-nine of these fill the second batch and the last one begins a new file. After
        // fifteen days both older batches are removed, which leaves one file with one event.
        for (int i = 0; i < 50; i++) log.AddLog(new());
        Assert.Single(Assert.Single(Batches()));
    }

    /// <summary>
    /// Sixty events under the wrong clock leave files dated a year ahead. Thirty daily starts with
    /// three events each must go on filling batches, not add a file per start.
    /// </summary>
    [Fact]
    public void AClockThatWasAYearAheadLeavesNoMoreFilesBehindWithEachStart()
    {
        const int Year = 365 * 86_400;
        var clock = new SetClock();
        clock.Seconds += Year;
        Start(60);
        clock.Seconds -= Year;
        for (int day = 0; day < 30; day++, clock.Seconds += 86_400) Start(3);
        Assert.InRange(Batches().Length, 1, 3);

        void Start(int events)
        {
            var log = new SessionLog(folder, new(Path.Combine(folder, "old.json")), clock);
            for (int i = 0; i < events; i++) log.AddLog(new());
        }
    }

    /// <summary>
    /// Reads the batches in the order of their file names, so the results depend on names that sort
    /// by age.
    /// </summary>
    JArray[] Batches() =>
        [.. Directory.GetFiles(Path.Combine(folder, "event")).Order().Select(static file =>
            JToken.Parse(File.ReadAllText(file))!.AsArray())];

    /// <summary>
    /// Stands still unless a test changes Seconds, which makes spans exact to the second.
    /// </summary>
    sealed class SetClock : TimeProvider
    {
        public long Seconds = 1_800_001_234;

        public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeSeconds(Seconds);
    }

    sealed class Listening : UIBehaviour
    {
        /// <summary>
        /// Replaced by the test's shared list, so that news from different pages stays in one
        /// order.
        /// </summary>
        public List<string> Heard = [];

        public override void OnUIShow() => Note("shown");
        public override void OnUIClose() => Note("closed");
        public override void OnUIPause(bool cover) => Note(cover ? "covered" : "overlaid");
        public override void OnUIResume(bool fromCover) => Note(fromCover ? "uncovered" : "freed");

        void Note(string what) => Heard.Add($"{Node.Name} {what}");
    }
}
