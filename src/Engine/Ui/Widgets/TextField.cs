using System.Numerics;

namespace Engine;

/// <summary>What a text field takes. Only in one for any text does an input method compose.</summary>
public enum TextKind { Any, Plain, Digits, Password }

/// <summary>
/// A field to write in. Its label stands at the left of a <see cref="Mask"/>, in which it is moved so that the caret stays in sight;
/// with many lines it is as wide as its parent and breaks its text.
/// </summary>
public sealed class TextField : Widget, IClickable, IDraggable
{
    readonly TextEditor editor = new();
    readonly TextKeys keys = new();
    Label? label;
    TextCaret? caret;

    public TextField()
    {
        HoverScale = 1;
        PressedScale = 1;
        PressedShade = 1;
    }

    /// <summary>What is written in it.</summary>
    public string Text { get => editor.Text; set { if (editor.Text != value) { editor.Replace(value); Show(); } } }

    /// <summary>The label that shows the text.</summary>
    public Label? Label { get => label; set { label = value; Show(); } }

    /// <summary>Shown while there is no text.</summary>
    public Node? Hint { get; set { field = value; Show(); } }

    /// <summary>What it takes.</summary>
    public TextKind Kind { get; set { field = value; Show(); } }

    /// <summary>The largest number of characters; 0 for any.</summary>
    public int Limit { get; set; }

    /// <summary>Whether Enter begins a new line instead of ending the writing.</summary>
    public bool ManyLines { get; set; }

    /// <summary>Whether the player goes on writing after Enter, as in a chat.</summary>
    public bool StaysOpen { get; set; }

    /// <summary>Whether arrows, Enter and Escape are somebody else's, who chooses letters with them.</summary>
    public bool OnlyText { get; set; }

    /// <summary>Where the Tab key leads.</summary>
    public TextField? Next { get; set; }

    /// <summary>The color of the caret and, fainter, of the marked part.</summary>
    public Color CaretColor { get; set; } = new(0.95f, 0.85f, 0.6f);

    /// <summary>Sent with the text whenever the player has changed it.</summary>
    public Signal<string> Changed { get; } = new();

    /// <summary>Sent with the text when Enter was pressed.</summary>
    public Signal<string> Submitted { get; } = new();

    /// <summary>Whether it is being written in.</summary>
    public bool IsEditing { get; private set; }

    /// <summary>Where an input method may show its window, in pixels of the screen; accounts, codes and secrets aren't for it.</summary>
    internal Vector2? WritingPlace => label == null || Kind != TextKind.Any
        ? null
        : label!.Node.Rect!.ToScreen(label.PlaceOf(editor.Marked.Start) - new Vector2(0, TextCaret.Foot * label.Size));

    /// <summary>Takes out what has been sent. What the player has written behind it meanwhile stays.</summary>
    public void TakeOut(string sent)
    {
        if (Text.StartsWith(sent, StringComparison.Ordinal)) Text = Text[sent.Length..];
    }

    public override void OnPress(Pointer pointer)
    {
        base.OnPress(pointer);
        if (!Usable) return;
        World.Get<UiSystem>().Editing = this;
        MoveCaret(pointer, false);
    }

    public void OnClick(Pointer pointer)
    {
        if (Usable) World.Get<UiSystem>().Editing = this;
    }

    public bool OnDragStart(Pointer pointer) => IsEditing;
    public void OnDrag(Pointer pointer) => MoveCaret(pointer, true);
    public void OnDragEnd(Pointer pointer) { }

    protected internal override void OnCreate() => Show();

    protected internal override void OnDisable()
    {
        if (IsEditing) World.Get<UiSystem>().Editing = null;
        base.OnDisable();
    }

    internal void SetEditing(bool editing)
    {
        IsEditing = editing;
        KeepComposed();
        if (editing)
            caret ??= label?.Node.Add<TextCaret>(c =>
            {
                c.Touchable = false;
                c.Color = CaretColor;
                c.Editor = editor;
                c.Label = label;
            });
        if (caret != null) caret.Enabled = editing;
        Show();
    }

    /// <summary>Takes the frame's keys and typed text.</summary>
    internal void Write(Input input)
    {
        string before = Text;
        // What is left over from another field isn't this one's.
        var composition = ReferenceEquals(input.Writing?.Field, this) ? input.Composition : Composition.None;
        if (editor.Composition != composition)
        {
            editor.Composition = composition;
            Show();
        }
        var done = keys.Apply(editor, input, this);
        if (done != KeyResult.Nothing) Show();
        if (Text != before) Changed.Send(Text);
        if (done == KeyResult.Submitted) Submitted.Send(Text);
        bool isDone = done == KeyResult.Left || done == KeyResult.Submitted && !StaysOpen;
        if (isDone && IsEditing) World.Get<UiSystem>().Editing = null;
        else if (input.WasPressed(Key.Tab) && Next is { IsWorking: true } next) World.Get<UiSystem>().Editing = next;
    }

    /// <summary>Whoever leaves the field in the middle of a word finds it there as it stood.</summary>
    void KeepComposed()
    {
        if (!editor.IsComposing) return;
        editor.Insert(editor.Composition.Text, Limit);
        editor.Composition = Composition.None;
        World.Get<Input>().DropText(); // the same word: input methods write it as the pointer leaves
        Changed.Send(Text);
    }

    void MoveCaret(Pointer pointer, bool mark)
    {
        if (label == null || editor.IsComposing) return;
        editor.MoveTo(Text == "" ? 0 : label!.IndexAt(label.Node.Rect!.FromScreen(pointer.Position)), mark);
        Show();
    }

    void Show()
    {
        if (Hint != null) Hint.Active = editor.Shown == "";
        if (Node is null || label == null) return;
        label!.RichText = false;
        label.Wrap = ManyLines;
        // A space, so that the caret has a line to stand in.
        label.Text = editor.Shown == "" ? " " : Kind == TextKind.Password ? new('●', Text.Length) : editor.Shown;
        caret?.Wake();
        if (caret is null || ManyLines || label.Node.Parent?.Rect is not { } window) return;
        World.Get<UiSystem>().Layout();
        KeepInSight(label.Node.Rect!, window);
    }

    void KeepInSight(UiRect text, UiRect window)
    {
        const float margin = 2;
        float at = text.AnchoredPosition.X, x = text.Node.Position.X + label!.PlaceOf(editor.ShownCaret).X;
        if (text.Size.X <= window.Size.X || !IsEditing) at = 0;
        else if (x > window.Bounds.Max.X - margin) at -= x - window.Bounds.Max.X + margin;
        else if (x < window.Bounds.Min.X + margin) at += window.Bounds.Min.X + margin - x;
        text.AnchoredPosition = new(at, text.AnchoredPosition.Y);
    }
}
