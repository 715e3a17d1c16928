/*
 * Rows for the lists of guilds and players in the fight. The guild rows share one base that keeps
 * the entry in Guild and draws it; the ranked one replaces the count by the score and adds the
 * place. The ranked player rows leave the drawing to BaseRankingItem and only choose which card
 * opens.
 */
namespace GameUI;

/// <summary>A guild that takes part; a click opens its card.</summary>
public class GuildAcrossInfoSimpleItem : ListItem<GuildAcrossLeaderInfo>
{
    public GuildSign sign = null!;
    public Label txtCount = null!;
    public Node ownMark = null!;

    /// <summary>
    /// The entry last drawn, null until the first RefreshData. Count and ShowCard read it.
    /// </summary>
    protected GuildAcrossLeaderInfo Guild { get; private set; } = null!;
    protected virtual string Count => Guild.JoinCount;

    public override void RefreshData()
    {
        // Guild is assigned within the call and has to be set before Count is read in the next
        // step, or the row would show the previous guild's number.
        sign.Show(Guild = Info);
        txtCount.Text = Count;
        ownMark.Active = Guild.IsMyGuild;
    }

    public void ShowCard() => GuildAcrossInfoDialog.Show(Guild);
}

/// <summary>The same with its place and score.</summary>
public sealed class GuildAcrossInfoItem : GuildAcrossInfoSimpleItem
{
    public Picture imgRankIcon = null!;
    public Label labRanking = null!;

    protected override string Count => $"积分\n{Guild.Score}";

    public override void OnSetItemData(int index, object data)
    {
        // Has to come first: the place is read from Guild, which RefreshData sets for the new
        // entry.
        base.OnSetItemData(index, data);
        GuildRankingItem.ShowPlace(Guild, imgRankIcon, labRanking);
    }
}

/// <summary>A member who has signed up.</summary>
public sealed class GuildAcrossJoinPlayerItem : ListItem<GuildPlayer>
{
    public CommonPlayerIcon icon = null!;
    public Label txtDuty = null!;
    public Node ownMark = null!;

    public override void RefreshData()
    {
        icon.SetData(Info);
        txtDuty.Text = GuildCallBackMsg.GetGuildDutyName(Info.Duty);
        ownMark.Active = Info.IsMe;
    }
}

/// <summary>
/// Entries must be GuildAcrossPlayerInfo, since the click casts them; another kind of leader would
/// throw there.
/// </summary>
public class GuildAcrossPlayerInfoItem : BaseRankingItem
{
    public override void ShowPlayer() => GuildAcrossPlayerInfoDialog.Show((GuildAcrossPlayerInfo)data);
}

/// <summary>The same for the board's narrow list.</summary>
public sealed class GuildAcrossPlayerInfoShortItem : GuildAcrossPlayerInfoItem;
