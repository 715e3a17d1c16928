using Game.Tests.Scene;

namespace Game.Tests.Ui;

/// <summary>Plays on a stage as a player does: whatever lies over a place gets the click.</summary>
static class Hand
{
    const int Patience = 20; // tenths of a second

    /// <summary>The texts that are switched on, from the lowest screen to the uppermost.</summary>
    public static string[] Texts(this SignedInStage _) => [.. Studio.Find<Label>(UI.Ins.Node).Select(static label => label.Text)];

    /// <summary>
    /// The text that reads like this, or else the element of this name. Of several it is what lies over the others, in a list the last.
    /// </summary>
    public static Node Find(this SignedInStage stage, string textOrName) =>
        Studio.Find<Label>(UI.Ins.Node).LastOrDefault(label => label.Text == textOrName)?.Node
        ?? Studio.Find<UiRect>(UI.Ins.Node).LastOrDefault(rect => rect.Node.Name == textOrName)?.Node
        ?? throw new InvalidOperationException($"Nowhere reads \"{textOrName}\", but: {string.Join(" | ", stage.Texts())}");

    public static void Press(this SignedInStage stage, string textOrName, float hold = 0) => stage.Press(stage.Find(textOrName), hold);

    /// <summary>
    /// Leaves all screens, once what the last press has begun is over: another place, which is built on another thread, or a film.
    /// </summary>
    public static void GoHome(this SignedInStage stage)
    {
        stage.Until(static () => UI.Load.CurrentLoad == UIType.None && !UI.Tip.ShowList.Contains(UIType.Tip_LanternFilm), "the way home");
        if (Client.Game.MapInfo is not null) Client.Game.CloseMap(); // a sample has begun a fight
        UI.Dialog.UIBackTo(new UIStack(UIType.Dialog_MainMenu_Main));
    }

    /// <summary>Waits until a press would reach it, as players do. Gives what still lies over it then, or null.</summary>
    public static string? AwaitReach(this SignedInStage stage, Node node)
    {
        node.GetAbove<ScrollView>()?.Show(node.Rect!, smoothly: false);
        string? cover = null;
        for (int waits = 0; waits < Patience && (cover = CoverOf(node)) is not null; waits++) stage.Run(0.1f);
        return cover;
    }

    static string? CoverOf(Node node)
    {
        var hit = World.Current.Get<UiSystem>().VisualAt(node.Rect!.OnScreen.Center)?.Node;
        for (var above = hit; above is not null; above = above.Parent)
            if (above == node) return null;
        return hit?.Path ?? "nothing";
    }

    /// <summary>Clicks, and waits until what follows has come to rest.</summary>
    public static void Press(this SignedInStage stage, Node node, float hold = 0)
    {
        stage.AwaitSight();
        StaleScreens.Check(stage.Run);
        var input = World.Current.Get<Input>();
        input.FeedPointer(node.Rect!.OnScreen.Center);
        stage.Run(0);
        input.Feed(PointerButton.Left, true);
        stage.Run(hold);
        input.Feed(PointerButton.Left, false);
        stage.Run(0.8f);
    }

    /// <summary>Clicks twice on one spot, whatever has come there by the second time.</summary>
    public static void DoubleClick(this SignedInStage stage, Node node)
    {
        var place = node.Rect!.OnScreen.Center;
        var hand = new QuickHand(stage.Step);
        foreach (int frames in new[] { 8, 30 })
        {
            hand.Click(place);
            hand.Play(frames);
        }
    }

    /// <param name="isAtOnce">While something still plays.</param>
    public static void Escape(this SignedInStage stage, bool isAtOnce = false)
    {
        if (!isAtOnce)
        {
            stage.AwaitSight();
            StaleScreens.Check(stage.Run);
        }
        World.Current.Get<Input>().Feed(Key.Escape, true);
        stage.Run(0);
        World.Current.Get<Input>().Feed(Key.Escape, false);
        stage.Run(0.5f);
    }

    // Screens are ready behind a loading bar before anybody sees them.
    static void AwaitSight(this SignedInStage stage)
    {
        if (LoadingBar.IsShowing) stage.Until(static () => !LoadingBar.IsShowing, "the end of the loading bar");
    }
}
