namespace GameUI;

/// <summary>
/// Lines of different heights in the scroll view beside it, the newest last. The view follows the newest, unless the player has
/// scrolled back to read.
/// </summary>
[Needs(typeof(ScrollView))]
public abstract class LineScroll : Component
{
    const float NearTheEnd = 4;

    ScrollView view = null!;
    float range;
    bool isFollowing = true;

    /// <summary>Stands there while there are no lines.</summary>
    public Node? goEmpty;

    public void ScrollToNewest()
    {
        isFollowing = true;
        range = -1;
    }

    /// <summary>Gives each thing a line; lines that are left over wait for the next time.</summary>
    protected void Show<TLine, T>(ListItemName item, IReadOnlyList<T> things, Action<TLine, T> show) where TLine : Component
    {
        var table = Get<ScrollView>()!.Content!.Node;
        while (table.Children.Count < things.Count) UI.LoadMenuAsSceneObject(table, item);
        table.Children.Select(static line => line.Get<TLine>()!).ToList().ShowEach(things, show);
        if (goEmpty != null) goEmpty.Active = things.Count == 0;
    }

    protected override void OnCreate() => view = Get<ScrollView>()!;

    protected override void OnEnable() => ScrollToNewest();

    protected override void OnLateFrame()
    {
        if (view.Range.Y == range) isFollowing = view.Offset.Y >= range - NearTheEnd;
        else if (isFollowing) view.Offset = view.Range;
        range = view.Range.Y;
    }
}

/// <summary>Messages with their senders' faces.</summary>
public sealed class ChatLines : LineScroll
{
    public void Show(IEnumerable<ChatMsg> messages) =>
        Show<ChatItem, ChatMsg>(ListItemName.ChatItem, [.. messages], static (line, msg) => line.SetData(msg));
}

/// <summary>Messages as plain lines.</summary>
public sealed class ChatBarLines : LineScroll
{
    /// <summary>The size of the text.</summary>
    public float letters = 15;

    public void Show(IReadOnlyList<ChatButtonMsgItem> entries, string color) =>
        Show<ChatButtonItem, ChatButtonMsgItem>(ListItemName.ChatButtonItem, entries, (line, entry) =>
        {
            line.TypeText.Size = line.MsgText.Size = letters;
            line.InitData(entry, color);
        });
}
