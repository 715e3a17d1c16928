/*
 * Drives the Load, Dialog and Tip layers of UI and checks the state they keep: load and dialog
 * report one current screen, the tip layer a list of shown types. Tests open screens with ShowUI,
 * click through UiSystem or feed keys to Input, then compare CurrentLoad, CurrentDialog and
 * ShowList. The last two replace the scene under the interface and open screens by name.
 */
using OrvPlugin.Tests;

namespace Game.Tests.Ui;

public sealed class LayersTests : RecordedScene
{
    static readonly UIType[] none = [];

    static void Click(BaseUI screen) => World.Current.Get<UiSystem>().Click(screen.Node.Find("CloseButton")!);

    [Fact]
    public void TheLoadLayerShowsOneScreenAndKeepsWhatTheNextOneUses()
    {
        UI.Load.ShowUI<Login>(Login.Info1);
        var login = UI.Load.GetBaseUI(UIType.Load_Login)!;
        UI.Load.ShowUI<Register>(Register.Info1);
        // Login stays in the layer with its node switched off, while the Back item stays on
        // because Register uses it too.
        Assert.Equal((UIType.Load_Register, false, true),
            (UI.Load.CurrentLoad, login.Node.Active, UI.Load.GetBaseItem("ui/test/Back")!.Node.Active));

        login.CloseScreen(); // another has taken its place
        Assert.Equal(UIType.Load_Register, UI.Load.CurrentLoad);
        Click(UI.Load.GetBaseUI(UIType.Load_Register)!);
        Assert.Equal((UIType.None, false), (UI.Load.CurrentLoad, UI.Load.GetBaseItem("ui/test/Back")!.Node.Active));
    }

    [Fact]
    public void TipsAreCountedAndCloseOnTheirOwn()
    {
        UI.Dialog.ShowUI<Home>(Home.Info1);
        UI.Dialog.ShowUI<Goods>(Goods.Info1);
        UI.Tip.ShowUI<Toast>(Toast.Info1);
        UI.Tip.ShowUI<Toast>(Toast.Info1);
        // The list has an entry per showing, not per type, so one click on the single Toast screen
        // takes away one of two equal entries.
        Assert.Equal([UIType.Tip_Text, UIType.Tip_Text], UI.Tip.ShowList);
        Click(UI.Tip.GetBaseUI(UIType.Tip_Text)!); // the dialog below stays
        Assert.Equal([UIType.Tip_Text], UI.Tip.ShowList);
        Assert.Equal(UIType.Dialog_Sell, UI.Dialog.CurrentDialog);
        UI.Tip.CloseUI();
        Assert.Equal(none, UI.Tip.ShowList);
    }

    [Fact]
    public void AClickBesideADialogClosesIt()
    {
        UI.Dialog.ShowUI<Home>(Home.Info1);
        UI.Dialog.ShowUI<Goods>(Goods.Info1);
        World.Current.Get<UiSystem>().Click(UI.Dialog.GetBaseItem("ui/test/Back")!.Node);
        // Home was opened before Goods, yet the click leaves no current dialog instead of leading
        // back to it.
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);
    }

    [Fact]
    public void ALogoutEmptiesEveryLayerAndTheNextLoginGoesOn()
    {
        UI.Dialog.ShowUI<Home>(Home.Info1);
        UI.Load.ShowUI<Login>(Login.Info1);
        UI.Tip.ShowUI<Toast>(Toast.Info1);
        UI.Ins.ResetUI();
        Assert.False(UI.Ins.Inited);
        Assert.Equal(0, UI.Dialog.BaseItemList.Count + UI.Load.BaseItemList.Count + UI.Tip.BaseItemList.Count);
        Assert.Equal((UIType.None, 0), (UI.Load.CurrentLoad, UI.Tip.ShowList.Count));

        // Nothing sets the interface up again after the reset; the first ShowUI has to manage from
        // that state.
        UI.Load.ShowUI<Login>(Login.Info1);
        Assert.NotNull(UI.Load.GetBaseUI(UIType.Load_Login));
    }

    [Fact]
    public void TheBackKeyIsHeardUnlessItEndsTheWriting()
    {
        int heard = 0;
        UI.Input.OnBack += () => heard++;
        var field = new Template("ui/test/Field", "Field.tree", "InputLine").Build(UI.Tip.Node).Get<TextField>()!;
        // Down and up get a frame apiece, so the key is seen held before it is seen released.
        void Press()
        {
            foreach (bool down in new[] { true, false })
            {
                World.Current.Get<Input>().Feed(Key.Escape, down);
                Stage.Run(1 / 30f);
            }
        }
        Press();
        Assert.Equal(1, heard);

        World.Current.Get<UiSystem>().Editing = field;
        Stage.Run(1 / 30f);
        Press();
        // The first press only ends the editing, so the count stays at 1; the next one reaches
        // OnBack.
        Assert.Equal((false, 1), (field.IsEditing, heard));
        Press();
        Assert.Equal(2, heard);

        // A press counts once it is released: here the keyboard goes while the key is down, and
        // heard stays at 2.
        World.Current.Get<Input>().Feed(Key.Escape, true);
        Stage.Run(1 / 30f);
        World.Current.Get<Input>().HasKeyboard = false; // another window comes forward
        Stage.Run(1 / 30f);
        Assert.Equal(2, heard);
    }

    [Fact]
    public void TheSceneAskedForLastComesAndTheInterfaceStays()
    {
        var before = new Node("Before");
        var overtaken = GameUIInterface.LoadSceneAsync("Valley");
        GameUIInterface.LoadSceneAsync(UISceneName.SCENE_MENU3D_DAY);
        World.Current.StepUntil(() => overtaken.IsLoaded && UI.Interface.CurrentScene != "", frame: 0.02f);
        // The variable still holds its object, so this is true only because Node's == takes a
        // destroyed node for null.
        Assert.True(before == null && UI.Ins != null);
        // A single child also proves that the overtaken Valley left nothing in the scene.
        Assert.Equal("Ground", Assert.Single(World.Current.Scene.Children).Name);
        Assert.Equal(UISceneName.SCENE_MENU3D_DAY, UI.Interface.CurrentScene);
    }

    [Fact]
    [Logs("NotFindTypeOf")]
    public void ScreensOpenByTheirNameAndNothingElseDoes()
    {
        UI.Dialog.ShowUI<Home>(Home.Info1);
        Assert.True(Screens.Show(" ConquestRuleDialog "));
        Assert.Equal(UIType.Dialog_ConquestRule, UI.Dialog.CurrentDialog);
        Assert.False(Screens.Show("UI"));
        Assert.False(Screens.Show("System.Environment"));
    }
}
