/*
 * Tests the help layer, that is talks, guide steps, the skip tip and the tutorial's darkness, and
 * also the dialog for a new team level. A test shows a screen through its static Show, lets time
 * pass with stage.Run, then reads the screen or presses whatever VisualAt finds at a point.
 * Callbacks put words into happened, which tells how many presses counted and in which order.
 * Tests that need a battle set Client.Game.MapInfo and put it back to null before their last
 * assertion.
 */
using System.Numerics;
using OrvPlugin.Focus;

namespace Game.Tests.Ui.Help;

/// <summary>Lines of a story and steps of a guide.</summary>
public sealed class HelpTests : IDisposable
{
    readonly SignedInStage stage = new(Account.New);
    readonly List<string> happened = [];

    static StoryDialog Dialog => UI.Help.GetBaseUI<StoryDialog>(UIType.Help_Story)!;
    static UiSystem Screen => World.Current.Get<UiSystem>();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(0, "？？？", false)]
    [InlineData(-1, "玉面狐狸", false)]
    [InlineData(1, "？？？", true)]
    [InlineData(8002, "凌霄", true)]
    [InlineData(8030, "归伯", true)]
    public void ASpeakerHasANameAndPerhapsAFigure(int speaker, string name, bool isSeen)
    {
        // The first line makes the second one a change of speaker in an open dialog, so a name or
        // figure left over from 8005 would be noticed. Speakers 0 and 1 share the name ？？？ and
        // differ only in whether a figure is seen.
        StoryDialog.Show(new() { HeroID = 8005, Content = "先说一句。" });
        StoryDialog.Show(new() { HeroID = speaker, Content = "再说一句。" });
        Assert.Equal((name, isSeen), (Dialog.Right.txtName!.Text, Dialog.Right.Portrait.figure.Figure is not null));
        Assert.False(StoryDialog.isPlayTween);
    }

    /// <summary>
    /// Next is given in both cases, so the back key has to prefer SkipDialog where there is one and
    /// fall back to Next where it is null.
    /// </summary>
    [Theory, InlineData(true, "skip"), InlineData(false, "next")]
    public void TheBackKeySkipsATalkOrElseGoesOn(bool canSkip, string outcome)
    {
        StoryDialog.Show(new() { Next = () => happened.Add("next"), SkipDialog = canSkip ? () => happened.Add("skip") : null });
        stage.Run();
        FocusManager.Ins.ClickCancelItem();
        Assert.Equal([outcome], happened);
    }

    /// <summary>
    /// Two notices are up before the talk, and only the second can demand an answer. Without that
    /// demand neither may remain, so IsAsking has to be false.
    /// </summary>
    [Theory]
    [InlineData(false, false), InlineData(false, true), InlineData(true, false), InlineData(true, true)]
    public void ATalkOrAGuideHidesMessagesButNoQuestionAboutTheConnection(bool isGuide, bool mustBeAnswered)
    {
        NoticeTip.Show(new("背包已满", null));
        NoticeTip.Show(new("网络错误", 2, "重试", "退出", null, null) { MustBeAnswered = mustBeAnswered });
        if (isGuide) StoryGuideDialog.Show(new() { HeroID = 8030 });
        else StoryDialog.Show(new() { HeroID = 8005 });
        Assert.Equal(mustBeAnswered, NoticeTip.IsAsking);
        if (!mustBeAnswered) return;
        // IsAsking alone would also hold for a notice buried under the talk. The topmost node at
        // the centre of its OK button must therefore belong to the notice.
        stage.Run(1);
        var answer = UI.Tip.GetBaseUI<NoticeTip>(UIType.Tip_Notice)!.butOK.Rect!.OnScreen.Center;
        Assert.NotNull(Screen.VisualAt(answer)!.Node.GetAbove<NoticeTip>()); // it can be pressed over the talk
    }

    /// <summary>
    /// The corner is tapped first, then the finger. A plain step ignores the corner and gives
    /// "finger", one with a hidden finger takes both, and one that lets taps through takes neither.
    /// </summary>
    [Theory]
    [InlineData(false, false, "finger")]
    [InlineData(true, false, "corner finger")]
    [InlineData(false, true, "")]
    public void AStepTakesTapsOnItsFingerOrAnywhereOrNowhere(bool hideFinger, bool passesThrough, string taken)
    {
        // Next reads this variable when it is called, not when it is made, so it records the name
        // of the place being tapped at that moment.
        string tapped = "";
        StoryGuideDialog.Show(new()
        {
            HeroID = 8030, HideFinger = hideFinger, PassesThrough = passesThrough, ClickAnchor = new(0.5f),
            Next = () => happened.Add(tapped),
        });
        stage.Run(2);
        // A ClickAnchor of 0.5 puts the finger in the middle of the window, hence half the window
        // size.
        foreach (var (name, place) in new[] { ("corner", new Vector2(20)), ("finger", Screen.WindowSize / 2) })
        {
            tapped = name;
            if (Screen.VisualAt(place) is { } hit) Screen.Click(hit.Node);
        }
        Assert.Equal(taken, string.Join(' ', happened));
    }

    [Fact]
    public void TheFirstPictureOfAStepLightsWhatItPointsAtAndNotTheLastStepsPlace()
    {
        // Nothing runs between Show and the measurement, so it is the very first picture that is
        // judged. The run at the end lets the light settle at 0.1 before the next step asks for
        // 0.9; a light that only glides there would still be far off.
        foreach (var place in new Vector2[] { new(0.1f), new(0.9f) })
        {
            StoryGuideDialog.Show(new() { HeroID = 8030, ClickAnchor = place });
            var dialog = StoryGuideDialog.Ins!;
            // The finger's place is brought into the dark hole's own space, because rect.Center is
            // given in that space.
            var target = dialog.darkHole.Node.ToLocal(dialog.traFinger.Node.WorldPosition).AsVector2();
            Assert.True(Vector2.Distance(dialog.darkHole.rect.Center, target) < 1);
            stage.Run(2);
        }
    }

    /// <summary>
    /// Both halves are joined without a line break, so the break has to come from the layout
    /// itself.
    /// </summary>
    [Theory]
    [InlineData("他们自己会打。", "你只管看着招式，亮了就点。")]
    [InlineData("来了就好。该做的事都写在这张条子上，", "按一下，脚自己会走。")]
    [InlineData("灯油烧着了，正往下掉。", "地上一红，就点旁边，走开。")]
    public void TheGuidesSlipBreaksItsWordsWhereTheyPause(string first, string second)
    {
        StoryGuideDialog.Show(new() { HeroID = 8030, Content = first + second });
        var words = StoryGuideDialog.Ins!.Right.txtContent;
        // Letters on one line share the same height, so counting those level with the first letter
        // gives the length of the first line. For "他们自己会打。" that must be 7; a break one letter
        // sooner or later gives 6 or 8.
        float[] heights = [.. Enumerable.Range(0, words.CharacterCount).Select(letter => words.PlaceOf(letter).Y)];
        Assert.Equal(first.Length, heights.Count(height => height == heights[0]));
    }

    /// <summary>
    /// The presses come 0.1 and 0.6 seconds after the line appears. In a battle the first is too
    /// early and only one counts; elsewhere both do.
    /// </summary>
    [Theory, InlineData(true, 1), InlineData(false, 2)]
    public void APressThatWasMeantForASkillPassesNoLine(bool isFighting, int passed)
    {
        if (isFighting) Client.Game.MapInfo = new FakeCampaignInfo(null!, new());
        StoryDialog.Show(new() { HeroID = 8005, Next = () => happened.Add("next") });
        foreach (float later in new[] { 0.1f, 0.5f })
        {
            stage.Run(later);
            Screen.Click(Screen.VisualAt(Screen.WindowSize / 2)!.Node);
        }
        Client.Game.MapInfo = null;
        Assert.Equal(passed, happened.Count);
    }

    /// <summary>
    /// The button is looked at 0.1 and 0.6 seconds after the tip appears during a battle, and only
    /// the later look may find it within reach.
    /// </summary>
    [Fact]
    public void APressThatWasMeantForThePauseSkipsNoCutScene()
    {
        Client.Game.MapInfo = new FakeCampaignInfo(null!, new());
        TutorialSkipTip.Show(SkipTutotialType.CG);
        stage.Run(0.1f);
        var skip = UI.Tip.GetBaseUI<TutorialSkipTip>(UIType.Tip_TutorialSkip)!.Node.GetBelow<Button>()!.Node;
        Assert.False(IsWithinReach());
        stage.Run(0.5f);
        Client.Game.MapInfo = null;
        Assert.True(IsWithinReach());

        // The topmost node at the button's centre must have this very button as its nearest one
        // above. Where nothing is hit, the comparison with null gives false.
        bool IsWithinReach() => Screen.VisualAt(skip.Rect!.OnScreen.Center)?.Node.GetAbove<Button>()?.Node == skip;
    }

    /// <summary>
    /// The keys come later than the 0.1 seconds used for a touch, because Right and Enter together
    /// could choose and confirm the skipping.
    /// </summary>
    [Fact]
    public void AnArrowAndEnterThatWereMeantForASkillSkipNoTalk()
    {
        FocusManager.Ins.Enable = true;
        Client.Game.MapInfo = new FakeCampaignInfo(null!, new());
        StoryDialog.Show(new() { HeroID = 8005, Next = () => happened.Add("next"), SkipDialog = () => happened.Add("skip") });
        stage.Run(0.35f);
        foreach (var key in new[] { Key.Right, Key.Enter }) Remote.Press(key, 0.05f, rest: 0.1f);
        Assert.Empty(happened);
        stage.Run(0.5f);
        // Now that there was time to look, the first Enter goes on, and Down with the second Enter
        // skips. The order in happened proves that each did its own part.
        foreach (var key in new[] { Key.Right, Key.Enter, Key.Down, Key.Enter }) Remote.Press(key);
        Client.Game.MapInfo = null;
        Assert.Equal(["next", "skip"], happened); // who has had time to see it
    }

    /// <summary>
    /// With 0 seconds the image must be clear right after FadeIn, before any frame has run. With
    /// 0.5 it starts fully dark and must be clear by 0.6.
    /// </summary>
    [Theory, InlineData(0), InlineData(0.5f)]
    public void DarknessGoesWithinItsTime(float seconds)
    {
        BlackScreenFade_Tutorial.Show();
        BlackScreenFade_Tutorial.Ins!.FadeIn(seconds);
        Assert.Equal(seconds > 0 ? 1 : 0, BlackScreenFade_Tutorial.Ins.image.Color.A);
        stage.Run(seconds + 0.1f);
        Assert.Equal(0, BlackScreenFade_Tutorial.Ins.image.Color.A);
    }

    /// <summary>
    /// From 1 to 2 the heroes' limit stays, so even a full hero brings no extra line. From 10 to 11
    /// it rises, and the line about growth appears only if a hero had reached the old limit.
    /// </summary>
    [Theory, InlineData(2, 1, false, false), InlineData(11, 0, true, false), InlineData(11, 1, true, true)]
    public void ANewLevelTellsOfTheHeroesOnlyWhenTheirLimitRises(int level, int fullHeroes, bool tellsLimit, bool tellsGrowth)
    {
        TeamUpDialog.Show(At(level - 1, fullHeroes), At(level));
        stage.Run(2); // the lines appear one after the other
        var dialog = UI.Dialog.GetBaseUI<TeamUpDialog>(UIType.Dialog_TeamUp)!;
        Assert.Equal((tellsLimit, tellsGrowth), (dialog.MaxHeroLevel.Node.Active, dialog.grown.Node.Active));
    }

    /// <summary>
    /// Two rises in a row are told as one, from 9 to 11, while the first is still on screen. If a
    /// reward comes between them, the second stands alone and tells of 10 to 11.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void WhoRisesTwiceSeesBothLevels(bool hasOtherNews)
    {
        TeamUpDialog.Show(At(9), At(10));
        stage.Run(2);
        if (hasOtherNews) GetItemDialog.Show("任务完成", [new(Client.Item.Gold, 1)]);
        TeamUpDialog.Show(At(10), At(11));
        stage.Run(2);
        var dialog = (TeamUpDialog)UI.Dialog.CurrentScreen!;
        Assert.Equal((true, true), (dialog.IsWorking, dialog.MaxHeroLevel.Node.Active));
        Assert.Equal((hasOtherNews ? "10" : "9", "11"), (dialog.TeamLevel.labBefore!.Text, dialog.TeamLevel.labAfter!.Text));
    }

    /// <summary>
    /// This also sets the client's own level, because MaxHeroLevel is read from there. Make the
    /// older state first and the newer one last, so that the client ends at the new level.
    /// </summary>
    static PlayerLevelState At(int level, int fullHeroes = 0)
    {
        Client.Me.Level.Level = level;
        return new() { Level = level, MaxHeroLevel = Client.Me.MaxHeroLevel, FullHeroes = fullHeroes };
    }
}
