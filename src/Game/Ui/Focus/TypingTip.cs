using OrvPlugin.Focus;

namespace GameUI;

/// <summary>
/// Letters and digits on the screen, for who has only arrows and Enter. A keyboard, where there is one, writes as everywhere, Chinese too.
/// </summary>
public sealed class TypingTip : TipUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Tip_Typing, ["UI/Tip/HasClickBGTip", "UI/Tip/TypingTip"]);

    TextField field = null!;
    bool isUpper, isChosen;

    /// <summary>Takes the letters for the field.</summary>
    public TextField written = null!;

    /// <summary>Holds the rows of keys; each writes what is on it.</summary>
    public Node keys = null!;

    /// <summary>Ends the writing.</summary>
    public Node done = null!;

    IEnumerable<Button> Keys => keys.Children.SelectMany(static row => row.Children).Select(static key => key.Get<Button>()!);

    public static void Show(TextField field) => UI.Tip.ShowUI<TypingTip>(ThisInfo, tip =>
    {
        tip.field = field;
        tip.written.Kind = field.Kind;
        tip.written.Limit = field.Limit;
        tip.written.Text = field.Text;
        tip.SetCase(false);
    });

    public void Shift() => SetCase(!isUpper);

    public void Erase()
    {
        isChosen = true;
        World.Get<Input>().Feed(Key.Backspace, true);
        World.Get<Input>().Feed(Key.Backspace, false);
    }

    public void Done()
    {
        Close();
        if (field.StaysOpen) field.Submitted.Send(field.Text); // a chat
        else
        {
            FocusManager.Ins.Forget(field.Get<FocusItem>()!);
            if (field.Node.GetAbove<BaseUI>() is { } form) FocusManager.Ins.ForgetScreen(form.Node); // it goes on with what is still empty
        }
    }

    public void Close() => UI.Tip.CloseUI(ThisInfo);

    protected override void OnCreate()
    {
        foreach (var key in Keys) key.Clicked.Add(() => Choose(Face(key).Text));
        written.Changed.Add(Write);
        written.Get<FocusItem>()!.IsActive = false; // it is written in anyway
    }

    protected override void OnFrame()
    {
        if (field.IsWorking) World.Get<UiSystem>().Editing ??= written;
        else Close(); // its screen has gone meanwhile
    }

    void Choose(string letter)
    {
        isChosen = true;
        World.Get<Input>().FeedText(letter);
    }

    void Write(string text)
    {
        field.Text = text;
        field.Changed.Send(text);
        if (!isChosen) FocusManager.Ins.Focus(done.Get<FocusItem>()); // who has a keyboard ends with Enter
        isChosen = false;
    }

    void SetCase(bool upper)
    {
        isUpper = upper;
        foreach (var face in Keys.Select(Face)) face.Text = upper ? face.Text.ToUpperInvariant() : face.Text.ToLowerInvariant();
    }

    static Label Face(Button key) => key.Node.GetBelow<Label>()!;
}
