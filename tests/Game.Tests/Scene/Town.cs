using System.Diagnostics;
using System.Numerics;

namespace Game.Tests.Scene;

/// <summary>Puts a signed-in player into the city, and does there what players do.</summary>
static class Town
{
    static readonly TimeSpan longestSearch = TimeSpan.FromSeconds(10);

    public static CharacterCom Avatar => MainMenuGameCamera.Ins!.Target!;

    /// <summary>Loads a region as a return from a battle does, with the main screen over it.</summary>
    public static void Enter(PortalEnum region) => Enter(ModScene.SceneOf(region));

    public static void Enter(string scene)
    {
        GameUIInterface.LoadScene(scene);
        World.Current.Step(0);
        MainUI.Show();
    }

    /// <summary>
    /// Plays on until something is so, for some minutes of the game's time at most. In an empty scene these pass in a moment, and a line
    /// that was lost is sought again in real time.
    /// </summary>
    public static void Until(this SignedInStage stage, Func<bool> isSo, string what)
    {
        var watch = Stopwatch.StartNew();
        for (int steps = 0; !isSo(); steps++)
        {
            Assert.True(steps < 2400 || watch.Elapsed < longestSearch,
                $"Waited in vain for {what}, in {Client.Scene.CurrentScene} at {MainMenuGameCamera.Ins?.Target?.Position}");
            stage.Run(0.1f);
        }
    }

    public static void UntilTalkWith(this SignedInStage stage, int npc)
    {
        stage.Until(static () => UI.Dialog.CurrentDialog == UIType.Dialog_NpcChart, "the talk");
        stage.Run(0.8f);
        Assert.Contains(Client.Scene.Npcs[npc].Words, stage.Texts());
    }

    public static void UntilStandingIn(this SignedInStage stage, PortalEnum region) => stage.Until(
        () =>
            Client.Scene.CurrentScene == region && MainUI.IsBare && !Avatar.characterControl.move
                && !Client.Scene.AutoPathing, $"{region}");

    /// <summary>Presses where a place of the town is seen.</summary>
    public static void Tap(this SignedInStage stage, Vector3 place, float hold = 0) => stage.Tap(OnScreen(place), hold);

    public static void Tap(this SignedInStage stage, Vector2 pixel, float hold = 0)
    {
        var input = World.Current.Get<Input>();
        input.FeedPointer(pixel);
        input.Feed(PointerButton.Left, true);
        stage.Run(hold);
        input.Feed(PointerButton.Left, false);
        stage.Run(0);
    }

    public static Vector2 OnScreen(Vector3 place) => MainMenuGameCamera.Ins!.Camera.ToScreen(place).AsVector2();
}
