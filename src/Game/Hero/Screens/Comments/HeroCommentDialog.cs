/*
 * Shows comments on a hero, or replies to a comment, and sends new ones. The base class fills the
 * list from Entries, fetches them if they are missing and handles the text line; the two dialogs
 * below it say where entries come from and how to fetch and send them. Their Show methods ask for
 * the entries first and open the dialog once an answer is there, whether good or bad. Each SetData
 * draws its own head before it calls the base.
 */
namespace GameUI;

/// <summary>What the dialogs of comments and of replies share: the best liked above the newest, and a line to write in.</summary>
public abstract class CommentListDialog : DialogUI
{
    public LoopListContent scrollContent = null!;
    public TextField input = null!;
    public Node goNothing = null!;

    /// <summary>Null while they are missing.</summary>
    protected abstract List<HeroCommentInfo>? Entries { get; }

    public override void SetData()
    {
        // After a refused request Entries may still be null, so this asks again without holding up
        // the drawing below, which goes on with an empty list. SetData runs again just when the
        // entries have come and the dialog still exists; a failure ends here and doesn't loop.
        if (Entries is null) ModDataPack.Quietly(() => Fetch(isThere => { if (isThere && !IsDestroyed) SetData(); }));
        var entries = Entries?.ToList() ?? [];
        int hot = entries.Count(static entry => entry.IsTop);
        input.Limit = HeroCommentRules.LongestText;
        // Null means not loaded, so the hint that there is nothing appears just for a list that
        // came and is empty.
        goNothing.Active = Entries is { Count: 0 };
        // The line parts liked entries from new ones and needs both: with 2 top entries of 7 it
        // stands after the second, with 0 or 7 it is hidden. This relies on Entries having the top
        // ones first.
        scrollContent.splitLines[1].isShow = hot > 0 && hot < entries.Count;
        scrollContent.PlaceSplitLine(1, hot);
        scrollContent.Refill(entries, popsUp: true);
    }

    public override void Renew() => scrollContent.RefreshItemData();

    /// <summary>What couldn't be sent stays in the line.</summary>
    public void SendComment()
    {
        // Kept for the callback, since the field may hold other text by the time the answer comes.
        string written = input.Text;
        if (string.IsNullOrWhiteSpace(written)) TextTip.Show("发送内容不能为空！");
        else Send(written, isDone =>
        {
            // On failure the text is left for another try; a destroyed dialog has no field to
            // clear.
            if (!isDone || IsDestroyed) return;
            input.TakeOut(written);
            SetData();
        });
    }

    protected abstract void Fetch(Action<bool> onDone);
    protected abstract void Send(string text, Action<bool> onDone);
}

/// <summary>What players say about a hero.</summary>
public sealed class HeroCommentDialog : CommentListDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_HeroComment, [BackGround, "UI/Dialog/Comment/HeroCommentDialog"]);

    HeroData hero = null!;

    public CharacterRotate heroFigure = null!;
    public Label heroName = null!, Intro = null!;

    protected override List<HeroCommentInfo>? Entries => Client.HeroComment.Comments;

    /// <summary>Opens when the comments have come or were refused.</summary>
    public static void Show(HeroInfo hero) => Client.HeroComment.GetComment(hero.Data.ID, _ =>
    {
        // The answer can arrive when the client is no longer initialised, and then no dialog may
        // open.
        if (Client.IsInited) UI.Dialog.ShowUI<HeroCommentDialog>(ThisInfo, dialog => dialog.hero = hero.Data);
    });

    public override void SetData()
    {
        // Falls back on the board's hero if none has been set by now; the lines below and Fetch
        // need one.
        hero ??= CharacterBoard.ShowHeroInfo.Data;
        heroFigure.ShowSingleHero(hero);
        heroName.Text = hero.Name;
        Intro.Text = hero.Description;
        base.SetData();
    }

    public void ShowRule() => HeroCommentRuleDialog.Show();

    protected override void Fetch(Action<bool> onDone) => Client.HeroComment.GetComment(hero.ID, onDone);
    protected override void Send(string text, Action<bool> onDone) => Client.HeroComment.Comment(hero.ID, text, onDone);
}

/// <summary>A comment with the replies to it.</summary>
public sealed class HeroCommentReplyDialog : CommentListDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_HeroCommentReply, [BackGround, "UI/Dialog/Comment/HeroCommentReplyDialog"]);

    public CommentWords head = null!;
    public Label reply = null!;

    protected override List<HeroCommentInfo>? Entries => curComment.Replies;

    /// <summary>
    /// Lives in the dialog manager's memory instead of the instance, so it can be set before the
    /// dialog is there.
    /// </summary>
    static HeroCommentInfo curComment { get => UI.Dialog.Remember<Memory>().Shown; set => UI.Dialog.Remember<Memory>().Shown = value; }

    /// <summary>Opens when the replies have come or were refused.</summary>
    public static void Show(HeroCommentInfo comment) => Client.HeroComment.GetReply(comment, _ =>
    {
        if (!Client.IsInited) return;
        // Has to precede ShowUI, because Entries and SetData read the comment from there.
        curComment = comment;
        UI.Dialog.ShowUI<HeroCommentReplyDialog>(ThisInfo);
    });

    public override void SetData()
    {
        head.Show(curComment);
        reply.Text = $"回复({curComment.ReplyCount})";
        base.SetData();
    }

    protected override void Fetch(Action<bool> onDone) => Client.HeroComment.GetReply(curComment, onDone);
    protected override void Send(string text, Action<bool> onDone) => Client.HeroComment.Reply(curComment, text, onDone);

    sealed class Memory
    {
        public HeroCommentInfo Shown = null!;
    }
}

/// <summary>
/// Opens a page of rules that needs no data, so there is nothing to fill in or refresh.
/// </summary>
public sealed class HeroCommentRuleDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_HeroCommentRule, [BackGround, "UI/Dialog/Comment/HeroCommentRuleDialog"]);

    public static void Show() => UI.Dialog.ShowUI<HeroCommentRuleDialog>(ThisInfo);
}
