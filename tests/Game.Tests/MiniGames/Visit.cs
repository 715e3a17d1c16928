using System.Numerics;
using Game.Tests.Scene;
using Shell;

namespace Game.Tests.MiniGames;

/// <summary>
/// Takes a signed-in player into a casual game, and plays there as a player does: whatever lies over a place gets the click.
/// </summary>
static class Visit
{
    const int MostSteps = 4000;

    /// <summary>From the city through the hub, by pressing. A player who stands in the hub already goes on from there.</summary>
    public static void EnterFromCity(this SignedInStage stage, GameCenterRankingType game)
    {
        if (UI.Dialog.CurrentMenu != UIType.Dialog_GameCenter) stage.OpenHub();
        stage.Press(UI.Dialog.GetBaseUI<GameCenterBoard>(UIType.Dialog_GameCenter)!.stalls[(int)game].Node);
        stage.Await(static () => Host.IsInited && UI.Load.CurrentLoad == UIType.None, $"{game}");
        SparePrompts(game);
    }

    public static void OpenHub(this SignedInStage stage)
    {
        if (!Client.Scene.IsMainScene()) Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(1);
        stage.Press(nameof(GamePlatName));
    }

    /// <summary>
    /// Straight into the game, without city or clouds; a game that is open ends first, as if the program had been closed.
    /// </summary>
    public static void Enter(GameCenterRankingType game)
    {
        Client.GameCenter.BeginVisit(game);
        GameUIInterface.LoadScene(ModGameCenter.SceneOf(game));
        for (int steps = 0; !Host.IsInited; steps++)
        {
            Assert.True(steps < MostSteps, $"{game} doesn't start");
            World.Current.Step(1 / 60f);
        }
        SparePrompts(game);
    }

    /// <summary>After the game's own way out was pressed.</summary>
    public static void UntilBackInHub(this SignedInStage stage) =>
        stage.Await(static () => Client.GameCenter.Playing is null && UI.Load.CurrentLoad == UIType.None, "the hub");

    /// <summary>Plays on until something is so.</summary>
    public static void Await(this SignedInStage stage, Func<bool> isSo, string what)
    {
        for (int steps = 0; !isSo(); steps++)
        {
            Assert.True(steps < MostSteps, $"Waited in vain for {what}; there is: {string.Join(" | ", Texts)}");
            stage.Run(0.05f);
        }
    }

    /// <summary>The game's texts that are switched on.</summary>
    public static string[] Texts => [.. Studio.Find<Label>(World.Current.Scene).Select(static label => label.Text)];

    /// <summary>The uppermost page.</summary>
    public static OrvUI.UIBehaviour? Page => (Host.Tip.Top ?? Host.Menu.Top)?.Page;

    public static T UntilPage<T>(this SignedInStage stage) where T : OrvUI.UIBehaviour
    {
        stage.Await(static () => Page is T, typeof(T).Name);
        stage.Run(0.6f); // it has opened
        return (T)Page!;
    }

    /// <summary>
    /// Clicks on the game's last text that reads like this, or else on its last element of this name, once that is there.
    /// </summary>
    public static void Touch(this SignedInStage stage, string textOrName)
    {
        stage.Await(() => Find(textOrName) is not null, $"\"{textOrName}\"");
        stage.Press(Find(textOrName)!);
    }

    /// <summary>Holds the pointer down at the first of some places of the window, takes it to each other one and lets go there.</summary>
    public static void Drag(this SignedInStage stage, params Vector2[] way)
    {
        var input = World.Current.Get<Input>();
        foreach (var (i, place) in way.Index())
        {
            input.FeedPointer(place);
            if (i == 0) input.Feed(PointerButton.Left, true);
            stage.Run(0.05f);
        }
        input.Feed(PointerButton.Left, false);
        stage.Run(0);
    }

    /// <summary>Watches the video that has just begun to its end.</summary>
    public static void WatchVideo(this SignedInStage stage)
    {
        Assert.True(Host.Ads.IsVideoRunning, "No video has begun");
        stage.Await(static () => !Host.Ads.IsVideoRunning, "the end of the video");
        stage.Run(0.4f); // a press right then was meant for the video
    }

    /// <summary>Says yes to the test purse, once it asks. The question has to fit over the game.</summary>
    public static void Pay(this SignedInStage stage)
    {
        stage.Await(() => stage.Texts().Contains("测试支付"), "the test purse");
        stage.Run(0.5f);
        var board = ((NoticeTip)UI.Tip.GetBaseUI(UIType.Tip_Notice)!).Board.Node;
        if (Host.Ins is not null) Assert.InRange(board.Rect!.OnScreen.Size.X, 1, Host.Menu.Node.Rect!.OnScreen.Size.X);
        Assert.Empty(LayoutCheck.Run([board]));
        stage.Press("测试支付");
    }

    /// <summary>No sign-in or offer opens by itself, unless a test switches that on again.</summary>
    static void SparePrompts(GameCenterRankingType game)
    {
        if (game == GameCenterRankingType.MergeBlock) MergeBlock.ClientData.Prompts.IsOn = false;
    }

    static Node? Find(string textOrName) =>
        Studio.Find<Label>(World.Current.Scene).LastOrDefault(label => label.Text == textOrName)?.Node
        ?? Studio.Find<UiRect>(World.Current.Scene).LastOrDefault(rect => rect.Node.Name == textOrName)?.Node;
}
