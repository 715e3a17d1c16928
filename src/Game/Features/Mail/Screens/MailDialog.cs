/*
 * Lists the player's mails beside the one being read, and takes attachments from that one or from
 * all. A click goes from MailListItem.Open to MailDialog.Open, which waits for the content before
 * SetMailData shows it. UpdateMailInfo fetches the list anew when the dialog is set up or renewed,
 * when new mail is announced and after attachments are taken. Since each fetch makes new Mail
 * objects, mMailData may belong to an earlier list, and mails are matched by ID, not by reference.
 */
using System.Globalization;
using OrvPlugin.UI;

namespace GameUI;

/// <summary>The post house: its courier, the player's mails, and the one that is being read.</summary>
public sealed class MailDialog : DialogUI
{
    const string NothingToTake = "暂无可领取附件";

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Mail, [BackGround, "UI/Dialog/Mail/MailDialog"]);

    public LoopListContent mailList = null!, rewardsList = null!;
    public Label mailTitle = null!, mailTime = null!, mailSender = null!, mailContent = null!, AttachmentTip = null!;
    public Button getRewardBtn = null!, takeAllButton = null!;
    public ScrollView paper = null!;
    public Node goNoMail = null!, seal = null!, goCanTake = null!;
    public CharacterRotate courier = null!;

    /// <summary>The hero that stands beside the mails.</summary>
    public int courierID;

    /// <summary>The mail that is being read.</summary>
    [NotASetting] public Mail? mMailData { get; private set; }

    public static MailDialog? instance => UI.Dialog.GetBaseUI<MailDialog>(ThisInfo.Type);

    public static void Show() => UI.Dialog.ShowUI<MailDialog>(ThisInfo);

    public static void Show(bool isAudio)
    {
        if (isAudio) AudioController.Instance?.SetAudio(AudioName.Audio_Normal_Button);
        Show();
    }

    public override void SetData()
    {
        courier.ShowSingleHero(Client.Hero[courierID]!);
        // Placeholders are put in only when no mail is open, so that one being read stays on the
        // paper.
        if (mMailData is null) CleanMailContent();
        UpdateMailInfo();
    }

    // A night, or a lost connection, may have brought some of which nobody told.
    public override void Renew() => UpdateMailInfo();

    public void UpdateMailInfo() => Client.Mailbox.FetchMailList(isDone =>
    {
        if (IsDestroyed) return;
        var mails = Client.Mailbox.GetMailList(); // the last one, if it can't be had anew
        mailList.Refill(mails, mails.Find(mail => mail.ID == mMailData?.ID), popsUp: true);
        // Without a fresh list the old rows stay in view, but nothing is concluded from them about
        // the open mail or an empty box.
        if (!isDone) return;
        goNoMail.Active = mails.Count == 0;
        // The open mail stays unread only if the new list holds an unread record with its ID. If
        // that record is read, or gone because the mail destroys itself, it counts as read, and
        // CanTake turns false before the attachments are drawn.
        if (mMailData is { } open)
            open.IsRead = !mails.Exists(mail => mail.ID == open.ID && !mail.IsRead); // its record is of an earlier list
        ShowAttachments(mMailData);
        // With nothing open yet, the first mail is opened unasked; by the list's order that is the
        // newest unread one, if there is any.
        if (mMailData is null && mails.Count > 0) AwaitData(() => Open(mails[0]));
    });

    /// <summary>
    /// The content may come after the dialog has closed, and a failed request leaves the former
    /// mail on the paper.
    /// </summary>
    public void Open(Mail mail) => mail.GetContent(isDone =>
    {
        if (isDone && !IsDestroyed) SetMailData(mail);
    });

    public void CleanMailContent()
    {
        mailTitle.Text = "邮件名";
        mailTime.Text = "日期";
        mailSender.Text = "发件人";
        mailContent.Text = "无";
        mMailData = null;
        ShowAttachments(null);
    }

    /// <summary>
    /// Needs a mail whose content has been fetched, as Open ensures.
    /// </summary>
    public void SetMailData(Mail mail)
    {
        mailTitle.Text = mail.Title;
        mailSender.Text = mail.Sender;
        mailContent.Text = mail.Content!;
        mailTime.Text = mail.SendTime.ToString("yyyy-MM-dd  HH:mm:ss", CultureInfo.InvariantCulture);
        // Back to the top, or the new mail would appear scrolled as far as the last one was.
        paper.Offset = default;
        mMailData = mail;
        ShowAttachments(mail);
        // Comes after mMailData is set, because each row compares its ID with that mail to show
        // the selection.
        mailList.RefreshItemData();
    }

    public void GetMaillAttach()
    {
        if (mMailData is { CanTake: true } open) open.GetAttachment(ShowTaken);
        else TextTip.Show(NothingToTake);
    }

    public void GetAllMaillAttach()
    {
        // The sign for an empty box, set by the last successful fetch, stands in for counting the
        // mails.
        if (goNoMail.Active) TextTip.Show(NothingToTake);
        else Client.Mailbox.GetAllAttachment(ShowTaken);
    }

    protected override void OnCreate() => this.Hear(UpdateMailInfo, EventEnum.Mail_OnNewMail);

    /// <summary>
    /// Null stands for no open mail: the seal goes, the button turns grey and the list of rewards
    /// is emptied.
    /// </summary>
    void ShowAttachments(Mail? mail)
    {
        bool canTake = mail is { CanTake: true };
        AttachmentTip.Text = canTake ? "附件：" : "附件：无";
        seal.Active = mail is not null;
        getRewardBtn.SetGrey(!canTake);
        takeAllButton.SetGrey(!Client.Mailbox.NotifyMark); // a press still says so
        goCanTake.Active = canTake;
        // CanTake is true only with a list that isn't empty, so Attachment can't be null in that
        // branch.
        rewardsList.setData(canTake ? mail!.Attachment! : []);
    }

    /// <summary>
    /// Serves both the single and the joint taking. The list is fetched again first, since mails
    /// may have become read or vanished; a success that brought nothing ends in the tip.
    /// </summary>
    void ShowTaken(bool isDone, List<RewardItemInfo>? rewards)
    {
        if (!isDone) return;
        UpdateMailInfo();
        if (rewards is { Count: > 0 }) GetItemDialog.Show("成功领取", rewards);
        else TextTip.Show(NothingToTake);
    }
}

/// <summary>A mail in the list; a click opens it.</summary>
public sealed class MailListItem : ListItem<Mail>
{
    public Picture avatarImg = null!, imgReadTag = null!;
    public Label labMailName = null!, labAuthor = null!, labTime = null!;
    public Node selection = null!, goUnread = null!;

    public override void RefreshData()
    {
        // The picture shows only on an unread mail that has an icon; an icon ID of 0 hides it, and
        // then no image is loaded either.
        avatarImg.SetShown(Info.Icon.ID > 0 && !Info.IsRead);
        if (Info.Icon.ID > 0) avatarImg.Show(Info.Icon);
        imgReadTag.Show(AtlasManager.UIAtlasName, Info.IsRead ? "Icon_UI_HasRead" : "Icon_UI_NotRead");
        labMailName.Text = Info.Title;
        labAuthor.Text = $"发件人：{Info.Sender}";
        labTime.Text = Info.SendTime.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        selection.Active = Node.GetAbove<MailDialog>()!.mMailData?.ID == Info.ID;
        goUnread.Active = !Info.IsRead;
    }

    public void Open() => Node.GetAbove<MailDialog>()!.Open(Info);
}

/// <summary>It is there only while a mail is unread; the post house in the city is always open.</summary>
public sealed class MailListName : MainEntry
{
    public override bool IsShow => Client.Mailbox.NotifyMark;
    public override SystemFunc? GetSystemFunc() => Client.Mailbox.GetFunc();
    protected override NotifyMark? Notify => Client.Mailbox.NotifyMark;
    public override void Show() => MailDialog.Show();
}
