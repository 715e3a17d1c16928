/*
 * Shows guilds as rows, in lists to join and in rankings, and as a card that opens on a click.
 * BaseGuildItem draws the sign, and its subclasses call it first and add their own facts. Joining
 * goes through GuildJoinButton, which sends the request and redraws itself from the guild's
 * changed state.
 */
using OrvPlugin.UI;

namespace GameUI;

/// <summary>A guild in a list; a click opens its card.</summary>
public abstract class BaseGuildItem : ListItem<GuildInfo>
{
    public GuildSign sign = null!;

    protected GuildInfo Guild => Info;

    public override void RefreshData() => sign.Show(Guild);

    public void ShowCard() => GuildInfoTipDialog.Show(Guild);
}

/// <summary>A guild that the player might join.</summary>
public sealed class GuildInfoListItem : BaseGuildItem
{
    public Label labFacts = null!, labRequireLevel = null!;
    public GuildJoinButton joinButton = null!;

    public override void RefreshData()
    {
        base.RefreshData();
        labFacts.Text = $"（人数：{Guild.CurrentMembers}/{Guild.MembersLimit}　活跃等级：{Guild.ActivityLevel}）";
        string need = $"(需要等级{Guild.RequireLevel})";
        // Red only when the player's level is too low: at level 20 a need of 30 is red, a need of
        // 20 is plain.
        labRequireLevel.Text = Client.Me.Level < Guild.RequireLevel ? UIData.StrColorLightRed + need + UIData.StrColorEnd : need;
        joinButton.UpdateInfo(Guild);
    }
}

public sealed class GuildJoinButton : Component
{
    GuildInfo info = null!;

    public Label label = null!;

    /// <summary>Asks to join. Whoever is let in at once goes from the screen to the guild's board, but not out of a fight.</summary>
    public static void RequestJoin(GuildInfo guild, DialogUI? screen, Action? onAsked = null) => guild.RequestJoin(state =>
    {
        if (!GuildCallBackMsg.Passes(state)) return;
        // After a success, IsMyGuild tells whoever was let in at once from those who still wait
        // for an answer.
        TextTip.Show($"{(guild.IsMyGuild ? "成功加入" : "已申请加入")}{GuildToasts.Guild}“{Label.Escape(guild.Name)}”");
        // Runs before the screen is replaced, while the button that asked may still be there to be
        // redrawn.
        onAsked?.Invoke();
        if (guild.IsMyGuild && Client.Game.MapInfo is null) GuildBoard.ShowInPlaceOf(screen);
    });

    /// <summary>
    /// The order of the cases matters: the player's own guild comes first, then a request already
    /// made, and only then the policy. A guild open to everyone that has been asked thus reads
    /// "已申请" and is grey.
    /// </summary>
    public void UpdateInfo(GuildInfo guild)
    {
        info = guild;
        (label.Text, bool isOpen) = guild switch
        {
            { IsMyGuild: true } => ($"我的{GuildToasts.Guild}", false),
            { AlreadyRequestJoin: true } => ("已申请", false),
            { JoinPolicy: GuildJoinPolicy.EveryOne } => ("立即加入", true),
            { JoinPolicy: GuildJoinPolicy.NeedAccept } => ("申请加入", true),
            _ => ("不可加入", false),
        };
        // A level that is too low greys the button but leaves the label, so it can read "立即加入" and
        // be grey.
        this.SetGrey(!isOpen || Client.Me.Level < guild.RequireLevel);
    }

    /// <summary>
    /// The answer can come after the button is gone, hence the check. The field is read again at
    /// that time, so a row that has since been given another guild redraws that one.
    /// </summary>
    public void Join() => RequestJoin(info, Node.GetAbove<DialogUI>(), () => { if (!IsDestroyed) UpdateInfo(info); });
}

public sealed class GuildRankingItem : BaseGuildItem
{
    /// <summary>
    /// Each place up to this number needs a picture "Text_Rank_" with its number in the UI atlas.
    /// </summary>
    const int Medals = 3;

    public Picture imgRankIcon = null!;
    public Label labRanking = null!;
    public Node ownMark = null!;

    /// <summary>A guild's place, which it may not have.</summary>
    public static string PlaceOf(GuildInfo guild) => guild.Ranking < 1 ? "-" : $"{guild.Ranking}";

    /// <summary>A medal for the first three, a number for the others.</summary>
    public static void ShowPlace(GuildInfo guild, Picture medal, Label number)
    {
        // Place 2 shows the medal "Text_Rank_2" and no number, place 4 hides the medal and shows
        // "4", and place 0 hides it and shows "-".
        bool hasMedal = guild.Ranking is >= 1 and <= Medals;
        medal.SetShown(hasMedal);
        if (hasMedal) medal.Show(AtlasManager.UIAtlasName, $"Text_Rank_{guild.Ranking}");
        number.Text = hasMedal ? "" : PlaceOf(guild);
    }

    public override void RefreshData()
    {
        base.RefreshData();
        ShowPlace(Guild, imgRankIcon, labRanking);
        ownMark.Active = Guild.IsMyGuild;
    }
}

/// <summary>What anybody may know of a guild.</summary>
public sealed class GuildInfoTipDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildInfo, [BackGround, "UI/Dialog/Guild/GuildInfoTipDialog"]);

    public GuildSign sign = null!;
    public Label labRanking = null!, labPolicy = null!;

    public static void Show(GuildInfo guild) => UI.Dialog.ShowUI<GuildInfoTipDialog>(ThisInfo, dialog => dialog.SetData(guild));

    public void SetData(GuildInfo guild)
    {
        sign.Show(guild);
        // The card shows the place as text even for the first three, and "-" for a guild without
        // one.
        labRanking.Text = GuildRankingItem.PlaceOf(guild);
        labPolicy.Text = GuildCallBackMsg.GetGuildJoinPolicy(guild.JoinPolicy);
    }
}
