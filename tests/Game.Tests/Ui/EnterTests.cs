using Game.Tests.Scene;
using OrvPlugin.Focus;

namespace Game.Tests.Ui;

/// <summary>Where the mark is when a screen opens, and where it goes with a press, for players who press Enter once too often.</summary>
public sealed class EnterTests : IDisposable
{
    const int Several = 3, Ring = 100011;

    // Another hall, and what only a battle opens or what signs out.
    static readonly Type[] elsewhere = [typeof(GameCenterBoard), typeof(PauseDialog), typeof(PlayerInfoDialog)];

    static readonly Dictionary<Type, string> worthIt = new()
    {
        [typeof(CharacterLvUpDialog)] = "the hero grows by each potion",
        [typeof(DevoteItemDialog)] = "the player has brought it there for the reward",
        [typeof(GetGiftDialog)] = "a gift is worth more than its way costs, and what stands beside it throws it away",
        [typeof(PetHatchBoard)] = "an egg hatches",
        [typeof(StaminaUpDialog)] = "nothing of a potion is lost",
    };

    /// <summary>A screen, one of the things on it that can be chosen, and what one does with such a thing.</summary>
    static readonly (Action Open, string Thing, string Deed)[] choices =
    [
        (PackageBoard.Show, "Stacks", "Get"),
        (static () => EquipBoard.Show(0, 0, 0, EquipBoard.Store), "Pieces", "Strengthen"),
        (ArtifactBoard.Show, "Shelf", "Grow"),
        (MountsDialog.Show, "Stalls", "Ride"),
        (ExpTowerMainBoard.Show, "Floors", "Challenge"),
        (PetHatchBoard.Show, "Egg2", "Hatch"),
        (ScreenSamples.Of(typeof(PetAmuletBagDialog))!, "Amulets", "Wear"),
        (ScreenSamples.Of(typeof(PetEquipmentDialog))!, "E2", "Wear"),
        (ScreenSamples.Of(typeof(PetSelectDialog))!, "Choices", "Ok"),
        (ScreenSamples.Of(typeof(PetLearnSkillBoard))!, "Offers", "Learn"),
    ];

    readonly SignedInStage stage = new(clock: new TestClock { Time = new(2026, 3, 4, 12, 0, 0) });

    public EnterTests() => FocusManager.Ins.Enable = true;

    public void Dispose() => stage.Dispose();

    [Fact, Long]
    public void WhoeverGoesOnPressingEnterAfterAScreenHasOpenedPaysNothing()
    {
        var newcomer = Client.Me.GetMyHeros().First(static hero => hero.Level == 1 && hero.CanDressedEquip(Client.Equip[Ring]!));
        Client.Equip.GetInfo(Ring).Find(static piece => piece.Rating == 2)!.Set(newcomer, Assert.True); // all else worn is full grown
        PaysNothing(stage, Screens.All);
    }

    /// <summary>Opens screens one after the other, for a player who presses Enter several times on each.</summary>
    internal static void PaysNothing(SignedInStage stage, IEnumerable<Screen> screens)
    {
        FocusManager.Ins.Enable = true;
        LoadingBar.IsLoaded = true; // as in the city
        List<string> paid = [];
        foreach (var screen in screens.Where(screen =>
            screen.Layer == UI.Dialog && !elsewhere.Contains(screen.Class) && !worthIt.ContainsKey(screen.Class)))
        {
            stage.GoHome();
            FocusManager.Ins.ForgetAll();
            ScreenSamples.Open(screen);
            stage.Run(1);
            string? start = FocusManager.Ins.CurrentFocusItem?.Node.Path;
            Dictionary<ItemData, int> before = [];
            foreach (var item in Client.Item) before[item] = item.NowAmount;
            for (int presses = 0; presses < Several && IsStillThere(screen); presses++)
            {
                Remote.Press(Key.Enter);
                SignedInStage.AwaitReplies();
            }
            foreach (var (item, amount) in before)
                if (item.NowAmount < amount) paid.Add($"{start}: {amount - item.NowAmount} {item.Name}");
            PressTests.AnswerQuestions();
        }
        Assert.True(paid.Count == 0, string.Join('\n', paid));
    }

    [Fact]
    public void APressOnAThingLeadsOnToWhatOneDoesWithIt()
    {
        foreach (var (open, thing, deed) in choices)
        {
            stage.GoHome();
            open();
            stage.Run(1);
            FocusManager.Ins.Focus(FocusManager.Ins.CurrentFocusItems
                .Last(item => item.IsActive && $"{item.Node.Path}/".Contains($"/{thing}/")));
            stage.Run(0.5f);
            Remote.Press(Key.Enter);
            Assert.Equal((thing, deed), (thing, FocusManager.Ins.CurrentFocusItem?.Node.Name));
        }
    }

    /// <summary>And not a fight's preparation, where Enter begins what the player has come for.</summary>
    static bool IsStillThere(Screen screen) =>
        UI.Dialog.GetBaseUI(screen.Info.Type) is not null && UI.Dialog.CurrentMenu != UIType.Menu_FightPrepare;
}
