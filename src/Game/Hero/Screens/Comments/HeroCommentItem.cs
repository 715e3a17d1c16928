namespace GameUI;

/// <summary>A comment or a reply, with its votes.</summary>
public sealed class HeroCommentItem : BaseLoopListItem
{
    static readonly Color brown = UIData.ParseColor24("E69F50", 0), red = UIData.ParseColor24("FF5A48", 0),
        blue = UIData.ParseColor24("06AFFF", 0);

    HeroCommentInfo info = null!;

    public CommentWords words = null!;
    public Label thumbUp = null!, thumbDown = null!, reply = null!;
    public Node replyObj = null!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        info = (HeroCommentInfo)data;
        RefreshData();
    }

    public override void RefreshData()
    {
        words.Show(info);
        ShowVotes(thumbUp, info.PraiseCount, info.HasPraised ? red : brown);
        ShowVotes(thumbDown, info.StepOnCount, info.HasStepOn ? blue : brown);
        replyObj.Active = !info.IsReply;
        reply.Text = $"回复({info.ReplyCount})";
    }

    public void OnReplyClick()
    {
        if (!info.IsReply) HeroCommentReplyDialog.Show(info);
    }

    public void OnRaiseClick() => Vote(info, PraiseEnum.Praise);
    public void OnStepClick() => Vote(info, PraiseEnum.Disagree);

    public void ShowPlayerInfo()
    {
        if (info.Player.IsMe) TextTip.Show("此人为自己");
        else ChatPlayerInfoDialog.Show(info.Player);
    }

    static void ShowVotes(Label label, int count, Color color)
    {
        label.Text = CommonUtil.GetAbbreviatedNumber(count);
        label.Color = label.Node.Parent!.GetBelow<Picture>()!.Color = color;
    }

    void Vote(HeroCommentInfo entry, PraiseEnum type)
    {
        if (entry.Parent is { } parent) Client.HeroComment.PraiseReply(parent, entry, type, Answer);
        else Client.HeroComment.Praise(entry, type, Answer);

        void Answer(bool isDone, bool isAccepted)
        {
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
        nickName.Text = Label.Escape(WithSingleBraces(info.Player.GetNickName()));
        comment.Text = Label.Escape(WithSingleBraces(info.Comment));
        (level.Text, zone.Text) = ($"Lv{info.Player.Level}", $"来自{info.ZoneName}");
    }

    /// <summary>Servers may double all braces; a text in which they aren't in pairs is as it was written.</summary>
    static string WithSingleBraces(string text) =>
        text.Replace("{{", "").Replace("}}", "").AsSpan().ContainsAny('{', '}') ? text : text.Replace("{{", "{").Replace("}}", "}");
}
