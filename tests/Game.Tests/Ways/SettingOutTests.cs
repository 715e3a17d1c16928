using Game.Tests.Features;
using Game.Tests.Scene;

namespace Game.Tests.Ways;

/// <summary>Boards to which a battle has led back have no city behind them; whoever sets out there is brought to it.</summary>
public sealed class SettingOutTests
{
    [Theory]
    [InlineData(nameof(RingTaskDialog), "领取任务", "前往")]
    [InlineData(nameof(TreasureRuleDialog), "查看地图")]
    public void TheCityIsThereForWhoeverLeavesABoardAfterABattle(string screen, params string[] presses)
    {
        using var stage = new SignedInStage();
        StoryShortcuts.DealRing("talk1");
        GameUIInterface.LoadScene(UISceneName.SCENE_EMPTY);
        stage.Run();
        ArenaBoard.Show();
        stage.Run(1);
        Screens.Show(screen);
        stage.Run(1);
        foreach (string press in presses) stage.Press(press);
        stage.Until(static () => Client.Scene.IsMainScene() && MainMenuGameCamera.Ins?.Target is not null, "the city");
        stage.Until(static () => Town.Avatar.characterControl.move || MapBoard.instance is not null, "the way");
    }

    /// <summary>On a slow computer it begins over several frames, and forgets the last journey only in one of the later ones.</summary>
    [Fact]
    public void NobodySetsOutBeforeTheWholeCityHasBegun()
    {
        using var stage = new SignedInStage();
        bool? hasBegun = null;
        GameUIInterface.LoadScene(UISceneName.SCENE_EMPTY);
        UI.Interface.WhenInCity(() => hasBegun = !World.Current.IsBeginning);
        GameUIInterface.LoadScene(ModScene.SceneOf(PortalEnum.ZhuCheng));
        World.Current.BeginInPortions();
        for (int late = 0; late < 2; late++) new Node("Late", UI.Interface.Node).Add<LongStart>();
        stage.Until(() => hasBegun is not null, "the city");
        Assert.True(hasBegun);
    }

    /// <summary>Takes longer than all that may begin in a frame.</summary>
    sealed class LongStart : Component
    {
        protected override void OnStart() => SameFrames.Clock.Pass(TimeSpan.FromMilliseconds(30));
    }
}
