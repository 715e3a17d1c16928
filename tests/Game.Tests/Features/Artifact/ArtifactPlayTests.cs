/*
 * Plays the artifact screens and checks how artifacts grow, how talents are drawn, saved, brought
 * back and swapped, and what the dialogs ask. The long tests run a whole game through PlayedGame
 * and act by clicks; the others use a SignedInStage and often call the artifact directly. Most
 * talent tests turn on one distinction: Skills holds the saved talents, while NSkills holds a draw
 * that still waits for SaveSkill. Requests are answered only as the game runs on, so a Run or
 * Until usually follows them.
 */
using Game.Tests.Items;

namespace Game.Tests.Features;

public sealed class ArtifactPlayTests
{
    /// <summary>
    /// Blue is the rating at which DrawTalents lets the automatic drawing stop. BlueTalentDrawn is
    /// the id of the task whose progress must move with it.
    /// </summary>
    const int Blue = 3, BlueTalentDrawn = 901091;

    [Fact]
    public void AnArtifactGrowsInEveryWay() => PlayedGame.Play(Account.Tester, game =>
    {
        var (book, heir) = (Client.Artifact.GetUsable()[0], Client.Artifact.GetUsable()[1]);
        game.Click("神器");
        game.Click("激活");
        game.Until(() => book.IsMain);
        // The order matters: this leaves the book at level 2, which the heir takes over at the
        // end.
        FeedAndBreach(game, book);
        DrawTalents(game, book);

        game.Click("更换");
        // The entry is found by its description, which depends on rating and level and is
        // therefore built from the book's present ones.
        game.Click(new ArtifactSkillInfo(710001, book.Data.Rating, book.Level).GetDescription());
        game.ClickOn("Change");
        game.Until(() => book.MainSkill.Data.ID == 710001);

        // Noted before the inheritance, since it empties the book.
        var (talents, tickets) = (book.Skills.ToArray(), Purse.Of(40209));
        game.Click("传承");
        game.ClickOn("Inherit");
        game.Read("请先选择神器");
        game.ClickOn("Target/Pick");
        game.Click(heir.Data.Name);
        game.ClickOn("Inherit");
        game.Click("确定");
        game.Read("传承成功");
        // The book falls from 2 to 0, the heir rises to 2, and 160 of item 40209 are spent.
        Assert.Equal((0, 2, tickets - 160), (book.Level.Level, heir.Level.Level, Purse.Of(40209)));
        Assert.Equal(talents, heir.Skills);
        game.Run(1);
        game.Press(Key.Escape);
        game.Read("背包");
        game.Run(3);
        game.Draw("artifact-city");
    });

    [Fact]
    public void APlayerWithoutAnyIsLedToTheBoxThatHoldsOne() => PlayedGame.Play(Account.Tester, game =>
    {
        Client.Artifact.ResetInfo();
        game.Click("神器");
        game.Read("当前未获得神器");
        game.Read("元宝市场");
        foreach (var box in new[] { Client.Artifact.ArtifactBox, Client.Artifact.MatBox })
        {
            box.QuickBuy(1, Assert.True);
            game.Until(() => box.NowAmount > 0);
            // While the first box lies unopened, the artifact button must lead to the bag instead
            // of the artifact board.
            if (box == Client.Artifact.ArtifactBox)
            {
                game.Press(Key.Escape);
                game.Click("神器");
                game.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Package);
            }
            box.MyInfo!.Use(1, [], Assert.True);
        }
        // Three entries are listed but only one can be used as an artifact.
        game.Until(() => Client.Artifact.GetInfoSortByLevel(0).Count == 3);
        Assert.Single(Client.Artifact.GetUsable());
    });

    [Fact]
    public void ADrawThatWaitsSinceEarlierIsNotGivenUpUnasked()
    {
        using var stage = new SignedInStage();
        OpenWithADraw(stage).OnCloseClick();
        stage.Run();
        Assert.Contains("关闭后，将维持当前属性。\n确定要关闭吗？", stage.Texts());
    }

    [Fact]
    public void NothingIsDrawnBehindTheOfferOfLocks()
    {
        using var stage = new SignedInStage();
        var dialog = OpenWithADraw(stage);
        // Without a single lock, pressing the lock below brings up the offer to buy some.
        Purse.Set(Client.Me.TalentLock.Data.ID, 0);
        stage.Press("自动洗炼");
        stage.Press("一项极品");
        stage.Press("开始");
        stage.Run(1);
        // Noted while the automatic drawing runs. If it went on behind the offer, the ten seconds
        // below would cost gold.
        int gold = Client.Me.Gold.Amount;
        stage.Press(dialog.artifactTalentItem.items[0].Node.Find("Lock")!);
        Assert.Contains("当前天赋锁不足，是否购买天赋锁？", stage.Texts());
        stage.Run(10);
        Assert.Equal(gold, Client.Me.Gold.Amount);
    }

    [Fact]
    public void WhoHasSavedADrawLeavesUnasked()
    {
        using var stage = new SignedInStage();
        var dialog = OpenWithADraw(stage);
        dialog.OnSaveClick();
        stage.Run();
        dialog.OnCloseClick();
        stage.Run(1);
        Assert.True(dialog.IsDestroyed);
    }

    [Fact]
    public void ADrawThatIsBoughtBackDoublesNoTalent()
    {
        using var stage = new SignedInStage();
        var book = Client.Artifact.GetInfo(1008, 1)!;
        // Collects each talent the artifact ever came by: those it starts with, then those each
        // saved draw brings in.
        var drawn = Talents();
        for (int draw = 0; draw < 3; draw++)
        {
            var held = Talents();
            book.ResetSkill([], Assert.True);
            stage.Run();
            book.SaveSkill(Assert.True);
            stage.Run();
            drawn.AddRange(Talents().Where((talent, place) => talent != held[place])); // the same again replaces none
        }
        // Brings back earlier draws and saves them, so that talents already replaced return and
        // others are discarded in their stead.
        foreach (int earlier in new[] { 1, 1, 0 })
        {
            book.SubSkill(earlier, Assert.True);
            stage.Run();
            book.SaveSkill(Assert.True);
        }
        book.GetReuseSkill(Assert.True);
        stage.Run();
        // Held and discarded talents together must be just those collected, compared as sorted
        // ids. A doubled talent would show as one too many, a lost one as one too few.
        Assert.Equal(Order(drawn), Order([.. Talents(), .. book.DiscardedTalents!.Select(static old => old.data)]));

        List<ArtifactSkillData?> Talents() => [.. book.OpenSlots.Select(slot => book.Skills[slot])];
        static IEnumerable<int> Order(List<ArtifactSkillData?> talents) => talents.Select(static talent => talent!.ID).Order();
    }

    [Fact]
    public void ALockedTalentThatIsReplacedLaterIsNotDoubledByTheDrawThatHeldIt()
    {
        using var stage = new SignedInStage();
        var book = Client.Artifact.GetInfo(1001, 1)!;
        // The slot that is locked, and the id of the talent that Grow puts there.
        const int last = 2, locked = 14;
        Client.DataPack.Ask("ArtifactShortcut", "Grow", [1001, 20, 11, 21, locked], Assert.True, _ => book.Level.SetValue(20, 0));
        stage.Run();
        Draw(last);
        int later = 0;
        // Counts the unlocked draws that still contained the talent. Earlier draws are numbered
        // from the newest, so the draw made under the lock is number 0 if the first try lacks the
        // talent, and 1 after one repetition.
        for (Draw(); book.NSkills.Exists(static talent => talent!.ID == locked); Draw()) later++; // chance may bring it again
        book.SaveSkill(Assert.True);
        book.SubSkill(later, Assert.True);
        stage.Run();
        book.SaveSkill(Assert.True);
        book.GetReuseSkill(Assert.True);
        stage.Run();
        // The talent is back in its slot, so it may no longer be among the discarded ones.
        Assert.Equal(locked, book.Skills[last]!.ID);
        Assert.DoesNotContain(book.DiscardedTalents!, static old => old.data.ID == locked);

        void Draw(params int[] locks)
        {
            book.ResetSkill(locks, Assert.True);
            stage.Run();
        }
    }

    [Fact]
    public void AMainArtifactIsRankedThoughTheWindowWasClosedBeforeItsPowerWasTold()
    {
        using var stage = new SignedInStage();
        // Asked of the server directly, so the client's own artifact objects, which would report
        // the new power, are passed over.
        Client.DataPack.Ask("ArtifactShortcut", "Grow", [1001, 40, 11, 21, 14], Assert.True);
        Client.DataPack.Ask("Artifact", "SetMain", [1001, 1], Assert.True); // and there the window was closed
        stage.Run();
        stage.Return();
        stage.Run(1);
        int place = 0;
        Client.Leaderboard.GetArtifactBattlePowerBoard((_, own, _) => place = own);
        stage.Run();
        // Zero is what place starts with, and so stands for no rank.
        Assert.NotEqual(0, place);
    }

    static void FeedAndBreach(PlayedGame game, ArtifactInfo artifact)
    {
        var (gold, tickets) = (Client.Me.Gold.Amount, Purse.Of(31400));
        game.Click("吞噬");
        game.Click("一键添加");
        game.ClickOn("Eat");
        game.Until(() => artifact.Level.IsMaxExp);
        // All food of kind 1009 is eaten, and each point of experience has cost 10 gold.
        Assert.Equal((0, gold - 10 * artifact.Level.Exp), (Client.Artifact.GetArtifactAmount(1009), Client.Me.Gold.Amount));

        game.Click("突破");
        // The first breach is certain without help, so the ticket is refused and the count of item
        // 31400 stays the same.
        game.ClickOn("Low/More");
        game.Read("已经必定成功，不用再放了");
        game.ClickOn("Breach");
        game.Read("突破成功");
        Assert.Equal((1, tickets), (artifact.Level.Level, Purse.Of(31400)));
        game.Click("确定");

        game.Click("吞噬");
        game.Click("一键添加");
        game.ClickOn("Eat");
        game.Until(() => artifact.Level.IsMaxExp);
        game.Click("突破");
        game.Read("98%");
        // One ticket lifts 98% to 100%, which costs one of item 31400 and leaves nothing to
        // chance.
        game.ClickOn("Low/More");
        game.Read("100%");
        game.ClickOn("Breach");
        game.Read("突破成功");
        Assert.Equal((2, tickets - 1), (artifact.Level.Level, Purse.Of(31400)));
        game.Click("确定");
    }

    static void DrawTalents(PlayedGame game, ArtifactInfo artifact)
    {
        var first = artifact.Skills[0];
        game.Click("洗炼");
        game.Click("保存");
        game.Read("没有可保存的天赋");
        // With its only talent locked there is nothing left to draw: the price falls to zero and
        // the draw is refused.
        game.ClickOn("Now/First/Lock");
        game.Read("x0/次");
        game.ClickOn("Draw");
        game.Read("天赋已加锁无法洗炼");
        game.ClickOn("Now/First/Lock");
        do // a blue one might be drawn again below, and nobody is asked about what they have already
        {
            game.ClickOn("Draw");
            game.Run(1);
        }
        while (artifact.GetSkillByIndex(0)?[0] is not { } kept || kept == first || kept.Rating.Rating >= Blue);

        // The loop ends on a talent that differs from the first and is below blue. It is fetched
        // back as an earlier draw and saved, so that the swap at the end has two distinct talents
        // to exchange.
        var wanted = artifact.GetSkillByIndex(0)![0];
        game.ClickOn("Last/Back");
        game.Click("确定");
        game.Click("保存");
        game.Until(() => artifact.Skills[0] == wanted);

        game.Click("自动洗炼");
        game.Click("一项珍品或更好");
        game.Click("开始");
        game.Read("停止");
        game.Run(1);
        // Drawing is left to chance, so it gets up to 150 rounds of two seconds. Without a blue
        // talent by then, the count below fails.
        for (int cycle = 0; cycle < 150 && artifact.CountDrawn([], Blue) == 0; cycle++) game.Run(2);
        int gold = Client.Me.Gold.Amount;
        // Gold that stays the same for seven more seconds shows that the drawing has stopped by
        // itself.
        game.Run(7);
        Assert.Equal((1, gold), (artifact.CountDrawn([], Blue), Client.Me.Gold.Amount));
        Assert.True(Client.Task[BlueTalentDrawn]!.Progress > 0);
        game.Read("保存");
        game.Press(Key.Escape);
        game.Click("关闭");
        // Closing gives up the waiting draw, which empties NSkills.
        game.Until(() => artifact.NSkills.Count == 0);

        game.Click("置换");
        game.Click(wanted!.Skill.GetDescription());
        game.Click(first!.Skill.GetDescription());
        game.Click("置换");
        game.Click("确定");
        game.Until(() => artifact.Skills[0] == first);
        game.Run(1);
        game.Press(Key.Escape);
    }

    static ResetTalentNoticeDialog OpenWithADraw(SignedInStage stage)
    {
        ArtifactBoard.Show();
        stage.Run(1);
        var book = ArtifactBoard.Shown;
        // Repeats until the first slot offers something new, as the callers depend on a draw that
        // is worth asking about.
        do
        {
            book.ResetSkill([], Assert.True);
            stage.Run();
        }
        while (book.NSkills[0] == book.Skills[0]); // nobody is asked about the same again
        ResetTalentNoticeDialog.Show([]);
        stage.Run(1);
        return UI.Dialog.Node.GetBelow<ResetTalentNoticeDialog>()!;
    }
}
