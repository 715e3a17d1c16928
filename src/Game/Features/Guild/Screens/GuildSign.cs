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
        if (txtNotice != null) ShowNotice(txtNotice, guild.Notice == "" ? "还没有写公告。" : Label.Escape(guild.Notice));
        txtExp?.Text = ExpOf(guild.Level);
        proExp?.Value = guild.Level.Progress;
    }

    // More lines than there is room for follow one another, or nobody could read them.
    static void ShowNotice(Label label, string notice)
    {
        label.Text = notice;
        var room = label.Node.Rect!.Size;
        if (label.Measure(room.X).Y > room.Y) label.Text = string.Join('　', notice.Split('\n', StringSplitOptions.RemoveEmptyEntries));
    }
}

/// <summary>What players may call their guild.</summary>
static class GuildNaming
{
    /// <summary>The name in a field if it will do; else the player reads why it won't.</summary>
    public static string? In(TextField field)
    {
        string name = Writing.NameIn(field);
        if (name == "") TextTip.Show($"请输入{GuildToasts.Guild}名称");
        return name != "" && Writing.IsDecent(name, "名字") ? name : null;
    }
}
