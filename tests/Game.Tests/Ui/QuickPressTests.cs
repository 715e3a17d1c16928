/*
 * Compares input that arrives faster than frames with input that waits for each answer. The tests
 * find their targets on the open screen, queue clicks and strokes in a QuickHand, and let it play
 * frames, in which the queue feeds the input before the stage runs. Nothing queued has an effect
 * until Play is called, so whatever is queued between two calls counts as done at once. What the
 * screen shows afterwards is the measure.
 */
using System.Numerics;

namespace Game.Tests.Ui;

/// <summary>Who knows the screens and is quicker than a long frame comes to the same place as who waits for each answer.</summary>
public sealed class QuickPressTests
{
    [Theory]
    [InlineData("hero", "技能 属性 升级")]
    [InlineData("hero", "经脉 技能 属性")]
    [InlineData("hero", "属性 升级 ⎋ 天赋")]
    [InlineData("bag", "宝箱 消耗 材料")]
    [InlineData("bag", "材料 Sell ⎋ 宝箱")]
    public void PressesOfOneFrameLeadWhereSlowOnesDo(string screen, string presses)
    {
        using var stage = new SignedInStage();
        Action show = screen == "hero" ? () => CharacterBoard.Show(Client.Me.GetMyHeros()[0], 1) : PackageBoard.Show;
        show();
        stage.Run(1);
        string[] before = Texts();
        var places = new List<Vector2?>();
        foreach (string press in presses.Split(' '))
        {
            // The place is noted before the press, while the button is still where it was found,
            // since the quick run can't look for it between presses. Null stands for Escape.
            places.Add(press == "⎋" ? null : stage.Find(press).Rect!.OnScreen.Center);
            if (press == "⎋") stage.Escape();
            else stage.Press(press);
        }
        string[] expected = Texts();
        // Presses that change nothing would make the comparison below pass without proving
        // anything.
        Assert.NotEqual(before, expected);

        // The quick run has to start from a newly shown screen as the slow one did, not from where
        // the slow presses ended.
        UI.Dialog.UIBackTo(new UIStack(UIType.Dialog_MainMenu_Main));
        stage.Run(1);
        show();
        stage.Run(1);
        var hand = new QuickHand(stage.Run);
        foreach (var place in places)
            if (place is { } there) hand.Click(there);
            else hand.Strike(Key.Escape);
        // At the default length of 1/60 second, 90 frames give the screen 1.5 seconds to work off
        // the presses and settle.
        hand.Play(90);
        Assert.Equal(expected, Texts());

        static string[] Texts() => [.. Studio.Find<Label>(UI.Dialog.Node).Select(static label => label.Text)];
    }

    [Theory]
    [InlineData(typeof(MantraLvUpDialog))]
    [InlineData(typeof(SoulStonePowderDialog))]
    [InlineData(typeof(ExclusiveEquipUpgradeDialog))]
    [InlineData(typeof(ArtifactBreachDialog))]
    public void EachOfManyTapsTakesOneMore(Type screen)
    {
        const int taps = 3;
        using var stage = new SignedInStage();
        ScreenSamples.Open(Screens.All.First(other => other.Class == screen));
        stage.Run(1);
        // Items whose amount label is inactive are passed over, as there would be nothing to read
        // from them.
        var choice = Studio.Find<AmountChoiceItem>(UI.Dialog.CurrentScreen!.Node).First(static item => item.amount.Node.IsActive);
        var hand = new QuickHand(stage.Run);
        for (int tap = 0; tap < taps; tap++)
        {
            hand.Click(choice.addButton.Node.Rect!.OnScreen.Center);
            // Five frames lie between two taps, about 0.08 seconds, so each tap is a click of its
            // own but still a fast one.
            hand.Play(5);
        }
        // The number is looked for between the signs of its markup, so 3 taps must give ">3<"; a
        // 13 or a 30 wouldn't match.
        Assert.Contains($">{taps}<", choice.amount.Text);
    }

    /// <summary>What is switched on and off there, or closes up when somebody leaves.</summary>
    [Theory]
    [InlineData(typeof(FightPrepareBoard))]
    [InlineData(typeof(WorldBossTeamBoard))]
    [InlineData(typeof(PetAmuletComposingBoard))]
    [InlineData(typeof(CharacterBoard))]
    [InlineData(typeof(ArtifactBoard))]
    [InlineData(typeof(ArtifactIntensifierDialog))]
    [InlineData(typeof(DiscardedTalentDialog))]
    [InlineData(typeof(ExplodeTipDialog))]
    public void ADoubleClickCountsOnceWhereASecondWouldUndoItOrHitTheNext(Type screen)
    {
        using var stage = new SignedInStage();
        if (screen == typeof(CharacterBoard)) CharacterBoard.Show(Client.Me.GetMyHeros()[0], 2);
        else ScreenSamples.Open(Screens.All.First(other => other.Class == screen));
        stage.Run(1);
        var (pressed, count) = SwitchOf(UI.Dialog.CurrentScreen!);
        int before = count();
        var hand = new QuickHand(stage.Run);
        // Both clicks are queued at the same place before any frame runs, so the second can't
        // follow a row that moves away after the first.
        for (int click = 0; click < 2; click++) hand.Click(pressed.Rect!.OnScreen.Center);
        hand.Play(6);
        // A difference of 0 means that the second click undid the first, 2 that it hit another
        // entry as well. The sign is dropped because the first click may switch something off as
        // well as on.
        Assert.Equal(1, Math.Abs(count() - before));
    }

    /// <summary>Something to click, and how many are on.</summary>
    static (Node Pressed, Func<int> Count) SwitchOf(DialogUI board) => board switch
    {
        FightPrepareBoard team => (team.commonSelectPos[0].Node, () => team.TeamInfo.ActualCount),
        WorldBossTeamBoard team => (All<WorldHeroListItem>()[0].Node, () => team.rightList.Count),
        PetAmuletComposingBoard => (All<AmuletBagItem>()[0].Node,
            static () => Count<AmuletBagItem>(static laid => laid.ImgIsSelected.Active)),
        ArtifactIntensifierDialog oven => (All<ArtifactBoardEatItem>()[0].Node, () => oven.intensifier.MatList.Count),
        DiscardedTalentDialog => (All<DiscardedTalentListItem>()[0].Node,
            static () => Count<DiscardedTalentListItem>(static row => row.goPicked.Active)),
        ExplodeTipDialog qualities => (qualities.Toggles[0].Node, static () => Count<Toggle>(static mark => mark.On)),
        CharacterBoard => (All<TalentListItem>()[0].imgLock.Node, static () => Count<TalentListItem>(static row => row.IsLock)),
        _ => (All<ArtifactTalentItem>()[0].imgTalentLock!.Node, static () => Count<ArtifactTalentItem>(static row => row.IsLock)),
    };

    static List<T> All<T>() where T : Component => Studio.Find<T>(UI.Dialog.Node);
    /// <summary>
    /// Searches the open dialogs anew on each call, so rows that were rebuilt by a click are
    /// counted as they are now.
    /// </summary>
    static int Count<T>(Func<T, bool> isOn) where T : Component => All<T>().Count(isOn);

    [Fact]
    public void LettersOfOneFrameStandInTheFieldThatWasPressedBefore()
    {
        using var stage = new Stage(withGame: true);
        LoginUI.Show("", "");
        stage.Run(1);
        var login = UI.Load.GetBaseUI<LoginUI>(UIType.Load_Login)!;
        var hand = new QuickHand(stage.Run);
        // The password gets its letters in two parts with the account in between, so letters that
        // went to the wrong field would show in the result: 7 and 1 make the 8 expected below.
        foreach (var (field, text) in new[] { (login.inpPassword, "sesame1"), (login.inpAccount, "Wukong"), (login.inpPassword, "2") })
        {
            hand.Click(field.Node.Rect!.OnScreen.Center);
            // The letter travels as the text of the stroke, with no key named.
            foreach (char letter in text) hand.Do(new Stroke(Key.None, true, $"{letter}"));
        }
        hand.Play(10);
        Assert.Equal(("Wukong", 8), (login.inpAccount.Text, login.inpPassword.Text.Length));
    }
}
