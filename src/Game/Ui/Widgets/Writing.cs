namespace GameUI;

/// <summary>The checks on what players write for others to read.</summary>
static class Writing
{
    /// <summary>Stands unseen behind hearts and other signs, as emoji panels write them, to ask for their colored form.</summary>
    const string InColor = "\uFE0F";

    /// <summary>Takes out of a field for a name what nobody would see in it, and gives what is left.</summary>
    public static string NameIn(TextField field) =>
        field.Text = UIInputRegex.IgnoreSpecialCharacters(field.Text).Replace(InColor, "");

    /// <summary>Whether there are no forbidden words in it; if there are, the player reads that.</summary>
    public static bool IsDecent(string text, string what)
    {
        Client.Words.Filter(text, out bool isForbidden);
        if (isForbidden) TextTip.Show($"您输入的{what}中包含敏感字符，请检查");
        return !isForbidden;
    }
}
