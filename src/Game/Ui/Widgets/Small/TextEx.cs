using System.Text;

namespace GameUI;

/// <summary>
/// Lets the label beside it show texts with marks in brackets: "[ff0000]red[-]" and "[u]underlined[/u]". Colors lie over each
/// other and "[-]" takes the uppermost away.
/// </summary>
public sealed class TextEx : Component
{
    string content = "";

    /// <summary>What the layout gives it to show.</summary>
    public string Text { get; set; } = "";

    [NotASetting]
    public string mContent
    {
        get => content;
        set
        {
            if (value == content) return;
            content = Text = value;
            if (Get<Label>() is { } label) label.Text = ToTags(value, label.Color);
        }
    }

    /// <summary>The text without anything in brackets.</summary>
    public static string ParseChar(string text)
    {
        var shown = new StringBuilder();
        for (int at = 0; at < text.Length; at++)
            if (text[at] != '[') shown.Append(text[at]);
            else if ((at = text.IndexOf(']', at)) < 0) break;
        return shown.ToString();
    }

    protected override void OnCreate() => mContent = Text;

    static string ToTags(string text, Color own)
    {
        var tags = new StringBuilder();
        var colors = new List<Color> { own };
        int sub = 0;
        bool bold = false, italic = false, underline = false, strike = false, ignoreColor = false;
        for (int at = 0; at < text.Length;)
        {
            if (UIData.ParseSymbol(text, ref at, colors, false, ref sub, ref bold, ref italic, ref underline, ref strike, ref ignoreColor))
                continue;
            int end = text.IndexOf('[', at + 1);
            string run = ParseChar(text[at..(end < 0 ? text.Length : end)]);
            at = end < 0 ? text.Length : end;
            if (run.Length == 0) continue;
            run = Label.Escape(run);
            if (underline) run = $"<u>{run}</u>";
            tags.Append(colors.Count > 1 ? $"<color=#{UIData.EncodeColor32(colors[^1])}>{run}</color>" : run);
        }
        return tags.ToString();
    }
}
