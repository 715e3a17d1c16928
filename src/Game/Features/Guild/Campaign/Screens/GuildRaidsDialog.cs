namespace GameUI;

// Two pages that no screen holds yet. Their entries are samples: nothing is asked of the realm.

/// <summary>A list of the campaign's chapters.</summary>
public sealed class GuildRaidsDialog : Component
{
    const int FirstSection = 7;

    public int raidsCount = 10;
    public LoopListContent scrollContent = null!;

    protected override void OnStart() =>
        scrollContent.setData(Enumerable.Range(FirstSection, raidsCount).Select(static section => new GuildRaidsData(section)).ToList());
}

public sealed record GuildRaidsData(int Section);

public sealed class GuildRaidsItem : ListItem<GuildRaidsData>
{
    public Label section = null!;

    public override void RefreshData() => section.Text = $"第{CommonUtil.GetChineseNum(Info.Section)}章";
}

/// <summary>The places for mercenaries in the guild's bar, of which the last is free.</summary>
public sealed class GuildBarDialog : Component
{
    public int mercenaryCount = 2;
    public LoopListContent scrollContent = null!;

    protected override void OnStart() => scrollContent.setData(
        Enumerable.Range(1, mercenaryCount).Select(place => new GuildMercenaryData(place == mercenaryCount)).ToList());
}

public sealed record GuildMercenaryData(bool IsEmpty);

public sealed class GuildMercenaryItem : ListItem<GuildMercenaryData>
{
    public Node mercenaryInfo = null!, empty = null!;

    public override void RefreshData()
    {
        empty.Active = Info.IsEmpty;
        mercenaryInfo.Active = !empty.Active;
    }
}
