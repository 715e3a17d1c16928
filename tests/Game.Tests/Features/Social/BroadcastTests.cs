/*
 * Checks system broadcasts on their way from the realm to the strip and the ticker that show them.
 * Tests that need messages from the realm ask it for Praise or Announce, then follow them in the
 * BroadcastHeard event, in the list behind Channel, or in the text and alpha of the strip. Replies
 * and pushes arrive while the stage runs or the play settles, so a test has to do one of these
 * before it looks. Channel and the tips are reached through static client state, so each test
 * first opens a play or stage of its own.
 */
using Game.Tests.State;

namespace Game.Tests.Features;

public sealed class BroadcastTests
{
    static SystemBroadcast Channel => Client.Chat.Broadcast;

    [SampleOf(typeof(SystemBroadcastTip))]
    static void News()
    {
        SystemBroadcastTip.Show();
        Praise("登上榜单，夺得了称号“摘星客”");
    }

    [Fact]
    public void AnAnnouncementRepeatsUntilItEndsOrIsRepealedAndOutlastsTheNews()
    {
        using var play = new RandomPlay(1, Beginning.New);
        List<string> shown = [];
        Client.EventMgr.AddListener((BroadcastHeard heard) => { if (heard.Message is { } message) shown.Add(message.Msg); });
        // Returns what was heard since the last call, including what the new time sets off, and
        // empties the list. After(0) therefore serves to throw away news that a later assertion
        // should not see.
        string After(int seconds)
        {
            Client.DataPack.Ask("System", "TimeStamp", null, null); // its reply comes behind all that was pushed
            play.Settle();
            play.Clock.Time += TimeSpan.FromSeconds(seconds);
            play.NoticeTime();
            string told = string.Join(' ', shown);
            shown.Clear();
            return told;
        }

        Client.DataPack.Ask("Neighbor", "Announce", [1, "旧", 60, 600], Assert.True);
        Client.DataPack.Ask("Neighbor", "Announce", [1, "甲", 60, 600], Assert.True);
        Client.DataPack.Ask("Neighbor", "Announce", [2, "乙", 60, 100], Assert.True);
        // The operands run from left to right, at 30, 60 and 120 seconds. The pushes themselves
        // are heard first, both texts repeat at 60, and at 120 only 甲 is left because 乙 ended at
        // 100.
        Assert.Equal(("旧 甲 乙", "甲 乙", "甲"), (After(30), After(30), After(60)));
        Assert.Equal(["甲", "乙"], Channel.GetLatestMsg(2).Select(static message => message.Msg));

        for (int i = 0; i < 25; i++) Praise($"{i}");
        After(0);
        // Twenty-five praises leave twenty messages in the list, yet 甲 still repeats a minute
        // later, so its repetition does not depend on crowding by news.
        Assert.Equal((20, "甲"), (Channel.MsgList.Count, After(60)));
        Client.DataPack.Ask("Neighbor", "Repeal", [1], Assert.True);
        // This text was already sent as the last of the twenty-five. Counting distinct texts below
        // shows that the repeated one costs none of the twenty.
        Praise("24");
        After(0);
        Channel.GetMsg(Assert.True);
        Assert.Equal(("", 20), (After(60), Channel.GetLatestMsg(99).DistinctBy(static message => message.Msg).Count()));
    }

    [Fact]
    public void TheWorldBossesHoursAnnounceThemselvesToWhoMayGoThere()
    {
        var clock = Lair.ClockAt(-60);
        // The same clock serves a new account first, which gets no announcements, and then the
        // default one, which does.
        using (new SignedInStage(Account.New, clock: clock)) Assert.Empty(Announcements());
        using var stage = new SignedInStage(clock: clock);
        Assert.Equal([34, 35, 36, 41, 42, 43], Announcements());
        List<string> shown = [];
        Client.EventMgr.AddListener((BroadcastHeard heard) => { if (heard.Message is { } message) shown.Add(message.Msg); });
        // The two skips add up to 1.02, so the start of the boss's hours lies between 0.98 and
        // 1.02: silence before it, exactly one announcement after it.
        stage.Skip(clock, 0.98);
        Assert.Empty(shown);
        stage.Skip(clock, 0.04);
        Assert.StartsWith("太古邪神", Assert.Single(shown));
        stage.Skip(clock, 17.1); // to the next day
        stage.Run(1);
        Assert.Equal([42, 43, 44, 45, 46, 51, 52], Announcements());

        static IEnumerable<int> Announcements() =>
            Channel.MsgList.Where(static message => message.Type == BroadCastMsgType.System).Select(static message => message.ID).Order();
    }

    [Fact]
    public void TextsRunAcrossTheStripOneAfterTheOtherUnlessItIsSwitchedOff()
    {
        using var stage = new SignedInStage();
        SystemBroadcastTip.Show();
        var strip = UI.Tip.Node.GetBelow<SystemBroadcastTip>()!;
        Praise("甲");
        Praise("乙");
        stage.Run(1);
        SystemBroadcastTip.CanShow = false;
        Praise("丙");
        List<(string Text, float Shown)> seen = [];
        // Forty samples a quarter of a second apart cover ten seconds. Splitting at '>' drops
        // markup in front of the text and leaves plain text as it is.
        for (int i = 0; i < 40; i++, stage.Run(0.25f)) seen.Add((strip.content.Text.Split('>')[^1], strip.canvasAlpha.Progress));
        // Samples in mid-fade are dropped, and so is the empty strip at full alpha between two
        // texts. 乙 was waiting before the switch and still runs; 丙 came after it and never
        // appears.
        Assert.Equal([("甲", 1), ("乙", 1), ("", 0)], seen.Where(static moment => moment.Shown is 0 or 1 && moment != ("", 1)).Distinct());
    }

    [Fact]
    public void ATextThatALoadingScreenInterruptsRunsAgainBehindIt()
    {
        using var stage = new SignedInStage();
        // ShowStrip returns the rectangle of the inner node, so the tip that owns it is looked up
        // from there.
        var strip = ShowStrip(stage).Node.GetAbove<SystemBroadcastTip>()!;
        Praise("甲");
        stage.Run(1);
        List<(bool HasText, float Shown)> seen = [(strip.content.Text != "", strip.canvasAlpha.Progress)];
        LoadingBar.Show("赶路中", 0.5f, false, null);
        Look();
        UI.Load.CloseUI();
        Look();
        // The three looks are before, during and after the loading screen: it hides the strip and
        // takes its text, and closing it brings the text back without another Praise.
        Assert.Equal([(true, 1), (false, 0), (true, 1)], seen);

        void Look()
        {
            stage.Run(1);
            seen.Add((strip.content.Text != "", strip.canvasAlpha.Progress));
        }
    }

    [Fact]
    public void WhatABattleCutsOffRunsOnceTheStripIsBack()
    {
        using var stage = new SignedInStage();
        var strip = ShowStrip(stage).Node.GetAbove<SystemBroadcastTip>()!;
        Praise("甲");
        Praise("乙");
        stage.Run(1);
        // 甲 has been running for about a second here and 乙 is still waiting, so the close hits one
        // text of each kind.
        SystemBroadcastTip.Close();
        stage.Run(1);
        SystemBroadcastTip.Show();
        List<string> seen = [];
        for (int i = 0; i < 60; i++, stage.Run(0.25f)) seen.Add(strip.content.Text.Split('>')[^1]);
        // Except drops the empty samples and keeps the order of first appearance, so this also
        // proves that 甲 comes before 乙. Fifteen seconds are enough for both to end and the strip
        // to stop showing.
        Assert.Equal(["甲", "乙"], seen.Distinct().Except([""]));
        Assert.False(strip.isShowing);
    }

    [Fact]
    public void TheStripLeavesTheButtonsOfDialogsFree()
    {
        using var stage = new SignedInStage();
        var strip = ShowStrip(stage);
        var onTheMainScreen = strip.OnScreen;
        TowerBossVictoryBoard.show(10);
        stage.Run(1);
        var back = UI.Dialog.Node.GetBelow<TowerBossVictoryBoard>()!.Node.GetBelow<Button>()!.Node.Rect!.OnScreen;
        // The first value proves that the test means something: the button does lie where the
        // strip was on the main screen. The second shows that the strip has moved out of its way.
        Assert.Equal((true, false), (back.Touches(onTheMainScreen), back.Touches(strip.OnScreen)));
        UI.Dialog.BackToMainMenu();
        stage.Run(1);
        Assert.Equal(onTheMainScreen, strip.OnScreen);
    }

    [Fact]
    public void TheTickersThirdTextWaitsForAFreeLabel()
    {
        using var stage = new SignedInStage();
        var ticker = Template.Build("parts/ui/texts/BroadcastTicker", UI.Tip.Node)!.Get<BroadcastTip>()!;
        stage.Run();
        foreach (string text in (string[])["甲", "乙", "丙"]) BroadcastTip.Show(text);
        // Two texts fill the labels and 丙 waits. Seven seconds later it stands in front of 乙
        // because the texts are read by label, and it has taken the one that 甲 left.
        Assert.Equal("甲乙", string.Concat(stage.Texts()));
        stage.Run(7);
        Assert.Equal("丙乙", string.Concat(stage.Texts()));
        stage.Run(13);
        Assert.Equal(("", 0), (string.Concat(stage.Texts()), ticker.tweAlpha.Progress));
    }

    /// <summary>
    /// Needs a signed-in stage. It runs the stage once before looking up the strip, and the
    /// rectangle returned can be read again later to follow the strip when it moves.
    /// </summary>
    static UiRect ShowStrip(SignedInStage stage)
    {
        SystemBroadcastTip.Show();
        stage.Run();
        return UI.Tip.Node.GetBelow<SystemBroadcastTip>()!.Node.Find("Strip")!.Rect!;
    }

    /// <summary>
    /// Sends the requests without waiting, so a caller that wants to see the text runs the stage or
    /// settles the play afterwards.
    /// </summary>
    static void Praise(string deed)
    {
        Client.DataPack.Ask("Neighbor", "Praise", [deed], Assert.True);
        Client.DataPack.Ask("System", "TimeStamp", null, null); // its reply comes behind all that was pushed
    }
}
