namespace GameUI;

/// <summary>
/// Letters and digits on the screen, for who has only arrows and Enter. A keyboard, where there is one, goes on writing too.
/// </summary>
public sealed class TypingTip : TipUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Tip_Typing, ["UI/Tip/HasClickBGTip", "UI/Tip/TypingTip"]);

    TextField field = null!;
    bool isUpper;

    public Label written = null!;

    /// <summary>Holds the rows of keys; each writes what is on it.</summary>
    public Node keys = null!;

    IEnumerable<Button> Keys => keys.Children.SelectMany(static row => row.Children).Select(static key => key.Get<Button>()!);

    public static void Show(TextField field) => UI.Tip.ShowUI<TypingTip>(ThisInfo, tip =>
    {
        tip.field = field;
        tip.SetCase(false);
        tip.Tell();
    });

    public void Shift() => SetCase(!isUpper);

    public void Erase()
    {
        if (field.Text.Length > 0) Write(field.Text[..^1]);
    }

    public void Done()
    {
        Close();
        if (field.StaysOpen) field.Submitted.Send(field.Text); // a chat; a form has more to fill in
        else field.Ended.Send(field.Text);
    }

    public void Close() => UI.Tip.CloseUI(ThisInfo);

    protected override void OnCreate()
    {
        foreach (var key in Keys) key.Clicked.Add(() => Add(Face(key).Text));
    }

    protected override void OnFrame()
    {
        var input = World.Get<Input>();
        if (input.Text != "") Add(input.Text);
        if (input.WasPressed(Key.Backspace)) Erase();
    }

    void Add(string text)
    {
        string all = field.Text + text;
        if (field.Limit == 0 || all.Length <= field.Limit) Write(all);
    }

    void Write(string text)
    {
        field.Text = text;
        field.Changed.Send(text);
        Tell();
    }

    void Tell() => written.Text = field.Kind == TextKind.Password ? new('●', field.Text.Length) : Label.Escape(field.Text);

    void SetCase(bool upper)
    {
        isUpper = upper;
        foreach (var face in Keys.Select(Face)) face.Text = upper ? face.Text.ToUpperInvariant() : face.Text.ToLowerInvariant();
    }

    static Label Face(Button key) => key.Node.GetBelow<Label>()!;
}
