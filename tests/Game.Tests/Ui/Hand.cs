namespace Game.Tests.Ui;

/// <summary>Plays on a stage as a player does: whatever lies over a place gets the click.</summary>
static class Hand
{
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

    /// <summary>Clicks, and waits until what follows has come to rest.</summary>
    public static void Press(this SignedInStage stage, Node node, float hold = 0)
    {
        StaleScreens.Check(stage.Run);
        var input = World.Current.Get<Input>();
        input.FeedPointer(node.Rect!.OnScreen.Center);
        stage.Run(0);
        input.Feed(PointerButton.Left, true);
        stage.Run(hold);
        input.Feed(PointerButton.Left, false);
        stage.Run(0.8f);
    }

    /// <param name="isAtOnce">While something still plays.</param>
    public static void Escape(this SignedInStage stage, bool isAtOnce = false)
    {
        if (!isAtOnce) StaleScreens.Check(stage.Run);
        World.Current.Get<Input>().Feed(Key.Escape, true);
        stage.Run(0);
        World.Current.Get<Input>().Feed(Key.Escape, false);
        stage.Run(0.5f);
    }
}
