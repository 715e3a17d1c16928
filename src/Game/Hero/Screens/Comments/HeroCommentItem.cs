/*
 * Fills one entry of a comment list and sends the player's votes on it. RefreshData has
 * CommentWords write the author and the text, and colours each vote count by whether the player
 * has cast that vote. A click goes through Vote to Client.HeroComment; its answer confirms the
 * vote or leads to PraiseCardTipDialog, and then the list refreshes its items.
 */
namespace GameUI;

/// <summary>A comment or a reply, with its votes.</summary>
public sealed class HeroCommentItem : ListItem<HeroCommentInfo>
{
    static readonly Color brown = UIData.ParseColor24("E69F50", 0), red = UIData.ParseColor24("FF5A48", 0),
        blue = UIData.ParseColor24("06AFFF", 0);

    public CommentWords words = null!;
    public Label thumbUp = null!, thumbDown = null!, reply = null!;
    public Node replyObj = null!;

    public override void RefreshData()
    {
        words.Show(Info);
        ShowVotes(thumbUp, Info.PraiseCount, Info.HasPraised ? red : brown);
        ShowVotes(thumbDown, Info.StepOnCount, Info.HasStepOn ? blue : brown);
        replyObj.Active = !Info.IsReply;
        reply.Text = $"回复({Info.ReplyCount})";
    }

    public void OnReplyClick()
    {
        if (!Info.IsReply) HeroCommentReplyDialog.Show(Info);
    }

    public void OnRaiseClick() => Vote(Info, PraiseEnum.Praise);
    public void OnStepClick() => Vote(Info, PraiseEnum.Disagree);

    public void ShowPlayerInfo()
    {
        if (Info.Player.IsMe) TextTip.Show("此人为自己");
        else if (Info.Player.isRobot) TextTip.Show("过路的旅人，留下这句话就走了");
        else ChatPlayerInfoDialog.Show(Info.Player);
    }

    static void ShowVotes(Label label, int count, Color color)
    {
        label.Text = CommonUtil.GetAbbreviatedNumber(count);
        // One assignment tints the number and the picture found below the label's parent, so the
        // layout must keep a Picture there.
        label.Color = label.Node.Parent!.GetBelow<Picture>()!.Color = color;
    }

    /// <summary>
    /// The entry is passed in and captured, so a late answer still concerns the comment that was
    /// clicked, even if Info has changed by then.
    /// </summary>
    void Vote(HeroCommentInfo entry, PraiseEnum type)
    {
        if (entry.Parent is { } parent) Client.HeroComment.PraiseReply(parent, entry, type, Answer);
        else Client.HeroComment.Praise(entry, type, Answer);

        void Answer(bool isDone, bool isAccepted)
        {
            // The answer comes by callback, when this item may already be destroyed and its Node
            // no longer fit for use.
            if (!isDone || IsDestroyed) return;
            if (isAccepted) TextTip.Show(type == PraiseEnum.Praise ? "点赞成功!" : "点踩成功!");
            else PraiseCardTipDialog.Offer(type, entry);
            Node.GetAbove<LoopListContent>()!.RefreshItemData();
        }
    }
}

/// <summary>Who wrote something, and what.</summary>
public sealed class CommentWords : Component
{
    public CommonPlayerIcon icon = null!;
    public Label nickName = null!, level = null!, zone = null!, comment = null!;

    public void Show(HeroCommentInfo info)
    {
        icon.SetData(info.Player);
        // Braces are halved before escaping: "{{a}}" becomes "{a}", while "{a}" and "{{a}" stay as
        // they are.
        nickName.Text = Label.Escape(WithSingleBraces(info.Player.GetNickName()));
        comment.Text = Label.Escape(WithSingleBraces(info.Comment));
        level.Text = $"Lv{info.Player.Level}";
        zone.Text = $"来自{info.ZoneName}";
    }

    /// <summary>Servers may double all braces; a text in which they aren't in pairs is as it was written.</summary>
    static string WithSingleBraces(string text) =>
        text.Replace("{{", "").Replace("}}", "").AsSpan().ContainsAny('{', '}') ? text : text.Replace("{{", "{").Replace("}}", "}");
}
