/*
 * Opens the pages listed in Pages on a signed-in stage and checks what they have in common:
 * layout, leftover nodes, and how they take presses and Escape. The theories get names, look up
 * the type in Pages.All and enter the page's game before they open the page itself. Open does this
 * for most of them: it lets some time run and returns the group that shows the page, or fails with
 * the logged mistakes. Another test opens pages that offer a video, after many have been watched.
 */
using Engine.Tests;
using OrvUI;
using Shell;

namespace Game.Tests.MiniGames;

/// <summary>What holds for every page of the casual games, found by itself as soon as its class exists.</summary>
public sealed class EveryPageTests : IDisposable
{
    const int Openings = 6;

    readonly SignedInStage stage = new();
    readonly LoggedMistakes logged = new();

    public static TheoryData<string> Names => [.. Pages.All.Keys];
    /// <summary>
    /// The keys of Brief are types, so they become names here; each name must also be a key of
    /// Pages.All, where the test looks it up.
    /// </summary>
    public static TheoryData<string> BriefNames => [.. Pages.Brief.Keys.Select(CasualGames.NameOf)];

    public void Dispose()
    {
        logged.Dispose();
        stage.Dispose();
    }

    [Theory, MemberData(nameof(Names))]
    public void FitsAnyWindowAndLeavesNothingBehind(string name)
    {
        var page = Pages.All[name];
        Pages.EnterGameOf(page);
        List<string> problems = [];
        foreach (var (width, height) in new[] { (1280, 720), (720, 1280), (540, 1280) })
        {
            stage.Resize(width, height);
            // A page with an entry in Brief is looked at after that many seconds instead of 2, as
            // it goes by itself.
            var group = Open(page, Pages.Brief.GetValueOrDefault(page, 2));
            Template.CheckOperations(group.Holder);
            var found = LayoutCheck.Run(group.Items, Host.Menu.Node.Rect!.OnScreen);
            // Problems are gathered rather than thrown, so that one failure tells about every
            // window size.
            problems.AddRange(found.Select(problem => $"{width} x {height}: {problem}"));
            Pages.CloseAllButFirst();
        }
        // The first six openings may leave what is made once and then kept, so only growth during
        // the next six counts. One node left per opening would show as 6 more.
        int before = NodesAfterOpenings(page), after = NodesAfterOpenings(page);
        if (after > before) problems.Add($"{Openings} openings turn {before} nodes into {after}");
        problems.AddRange(logged.All.Distinct());
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    [Theory]
    [InlineData("TGame.ReliveBoard", "续灯")]
    [InlineData("MergeBlock.SpinDialog", "免费停")]
    [InlineData("MergeBlock.FreeCoinsDialog", "观看领取")]
    [InlineData("ShootMerge.SpinDialog", "喊停")]
    [InlineData("ShootMerge.PropDialog", "看视频")]
    public void AVideoIsOfferedHoweverManyWereWatchedThatDay(string name, string button)
    {
        const int Many = 50;
        AdvertNetwork.Install();
        Pages.EnterGameOf(Pages.All[name]);
        int watched = 0;
        AdsModule.VideoWatched.Register((_, _) => watched++);
        for (int seen = 0; seen < Many; seen++) Host.Ads.ShowVideo(Assert.True);
        Pages.Open(Pages.All[name]);
        stage.Run(3);
        stage.Touch(button);
        // 50 from the loop and one from the button make 51; a daily limit on the offer would leave
        // it at 50.
        Assert.Equal(Many + 1, watched);
    }

    /// <summary>These open by themselves, while the player's hand is busy on the board.</summary>
    [Theory]
    [InlineData("TGame.ReliveBoard")]
    [InlineData("MergeBlock.ModeTipDialog")]
    [InlineData("MergeBlock.ReviveDialog")]
    [InlineData("MergeBlock.StageRewardBoard")]
    [InlineData("MergeBlock.UnlockPropDialog")]
    [InlineData("ShootMerge.DoubleBlockDialog")]
    [InlineData("ShootMerge.ReviveDialog")]
    [InlineData("ShootMerge.StageDialog")]
    [InlineData("ShootMerge.UnlockBlockDialog")]
    public void TakesNoPressThatWasMeantForTheBoard(string name)
    {
        var page = Pages.All[name];
        Pages.EnterGameOf(page);
        // The first press comes 0.05 seconds after the opening and must have no effect, not even a
        // late one, hence the 0.6 seconds before the check. The second press on the same button
        // must act, which proves that the first was not lost on a dead button.
        var opened = Open(page, 0.05f);
        PressAButton();
        stage.Run(0.6f);
        Assert.False(HasActed());
        PressAButton();
        stage.Await(HasActed, "what the button does");

        void PressAButton() => stage.Drag(Studio.Find<Button>(opened.Holder).First().Node.Rect!.OnScreen.Center);
        bool HasActed() => Visit.Page != opened.Page || Host.Ads.IsVideoRunning;
    }

    /// <summary>It would leave the game, or pause it. Only below a banner the player goes on as if that weren't there.</summary>
    [Theory, MemberData(nameof(BriefNames))]
    public void AnEscapeThatIsTooLateForAPageThatHasGoneByItselfDoesNothing(string name)
    {
        var page = Pages.All[name];
        Pages.EnterGameOf(page);
        var first = Visit.Page;
        Open(page, 0.05f);
        // Escape comes as soon as the page below is back, when a player may still mean the page
        // that has just gone.
        stage.Await(() => Visit.Page == first, "its end");
        stage.Escape(isAtOnce: true);
        bool isHeard = Visit.Page != first || UI.Load.CurrentLoad != UIType.None;
        Assert.Equal(page == typeof(MergeBlock.CompleteTaskDialog), isHeard);
    }

    UIGroup Open(Type page, float seconds)
    {
        Pages.Open(page);
        stage.Run(seconds);
        // The tip layer is searched before the menu, and only a page of exactly this type counts.
        var group = Array.Find([Host.Tip.Top, Host.Menu.Top], top => top?.Page?.GetType() == page);
        Assert.True(group is not null, $"{page.Name} doesn't open\n{string.Join('\n', logged.All)}");
        return group;
    }

    /// <summary>Apart from those of the first page, which may be a game that goes on.</summary>
    int NodesAfterOpenings(Type page)
    {
        for (int i = 0; i < Openings; i++)
        {
            Open(page, 0.05f);
            Pages.CloseAllButFirst();
        }
        // Gives whatever is removed with a delay the time to go before the count.
        stage.Run(3);
        return Count(World.Current.Scene) + Count(World.Current.Kept) - Count(Host.Menu.Top!.Holder);

        static int Count(Node node) => 1 + node.Children.Sum(Count);
    }
}
