namespace GameUI;

/// <summary>A guild's emblem and name, and whatever else of it the layout has a place for.</summary>
public sealed class GuildSign : Component
{
    public Picture sprIcon = null!;
    public Label txtName = null!;
    public Label? txtID, txtLevel, txtMembers, txtNotice, txtExp;
    public ProgressBar? proExp;

    /// <summary>What stands before the number.</summary>
    public string idCaption = "ID：";

    /// <summary>"120/500" within a level; the last one holds no experience.</summary>
    public static string ExpOf(LevelModel level) => LevelBar.ExpOf(level, "已满级");

    public void Show(GuildInfo guild)
    {
        sprIcon.Show(guild.Icon.Content);
        txtName.Text = Label.Escape(guild.Name);
        txtID?.Text = idCaption + guild.ID;
        txtLevel?.Text = $"{guild.Level}级{GuildToasts.Guild}";
        txtMembers?.Text = $"{guild.CurrentMembers}/{guild.MembersLimit}";
        txtNotice?.Text = guild.Notice == "" ? "还没有写公告。" : Label.Escape(guild.Notice);
        txtExp?.Text = ExpOf(guild.Level);
        proExp?.Value = guild.Level.Progress;
    }
}

/// <summary>The checks on what players write for their guild; each says what is wrong.</summary>
static class GuildWriting
{
    /// <summary>Takes the blanks out of a field, and gives the name in it if it will do.</summary>
    public static string? NameIn(TextField field)
    {
        string name = field.Text = UIInputRegex.IgnoreSpecialCharacters(field.Text);
        if (name == "") TextTip.Show($"请输入{GuildToasts.Guild}名称");
        return name != "" && IsDecent(name, "名字") ? name : null;
    }

    public static bool IsDecent(string text, string what)
    {
        Client.Words.Filter(text, out bool isForbidden);
        if (isForbidden) TextTip.Show($"您输入的{what}中包含敏感字符，请检查");
        return !isForbidden;
    }
}
