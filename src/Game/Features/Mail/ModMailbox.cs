namespace GameClient;

public sealed partial class Client
{
    public static ModMailbox Mailbox => Find<ModMailbox>();
}

/// <summary>The player's mails, as they were when the list was last fetched.</summary>
public sealed class ModMailbox : ClientModule
{
    const int SecondsOfDelivery = 5;

    readonly Dictionary<int, Mail> mailList = [];

    /// <summary>Lit while a mail is unread.</summary>
    [NotASetting] public NotifyMark NotifyMark { get; private set; } = new();

    /// <summary>How many of the opened mails still hold something.</summary>
    public int UnGetAttachMailAmount => mailList.Values.Count(static mail => mail.CanTake);

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Mailbox");

    /// <summary>The unread first, and in each half the newest first.</summary>
    public List<Mail> GetMailList() =>
    [
        .. mailList.Values.Where(static mail => !mail.IsRead || !mail.AutoDestroy).OrderBy(static mail => mail.IsRead)
            .ThenByDescending(static mail => (mail.SendTime, mail.ID)),
    ];

    /// <summary>Answers also whether a mail is unread.</summary>
    public void CheckNewMail(Action<bool, bool>? onDone) => Client.DataPack.Ask("Mail", "CheckNewMail", null,
        isDone => onDone?.Invoke(isDone, isDone && NotifyMark), reply => NotifyMark.ChangeNotify(reply[0].AsBool()));

    public void FetchMailList(Action<bool>? onDone) => Client.DataPack.Ask("Mail", "FetchMailList", null, onDone, reply =>
    {
        mailList.Clear();
        foreach (var mail in reply[0].AsArray().ToList(static json => new Mail(json.AsObject()))) mailList[mail.ID] = mail;
        CheckNotify();
    });

    /// <summary>Takes what all mails hold. Fetch the list afterwards: only the server knows which of them are empty now.</summary>
    public void GetAllAttachment(Action<bool, List<RewardItemInfo>?>? onDone)
    {
        List<RewardItemInfo>? rewards = null;
        if (mailList.Count == 0) onDone?.Invoke(false, null);
        else Client.DataPack.Ask("Mail", "GetAllAttachment", null, isDone => onDone?.Invoke(isDone, rewards), reply =>
        {
            // The rows of heroes, equipment and experience don't say how much has come, so the reply lists that beside them.
            rewards = Client.Bag.Receive(reply[1].GetArray(), reply[0]);
            foreach (var mail in mailList.Values.Where(static mail => mail.HasAttachment).ToArray()) mail.MarkRead();
        });
    }

    /// <summary>The list may have been fetched anew since, and hold another record of it.</summary>
    internal void NoteRead(Mail mail)
    {
        if (mailList.TryGetValue(mail.ID, out var held)) held.IsRead = true;
        if (mail.AutoDestroy) mailList.Remove(mail.ID);
        CheckNotify();
    }

    public void CheckNotify() => NotifyMark.ChangeNotify(mailList.Values.Any(static mail => !mail.IsRead));

    public override void InitInfo(JObject json)
    {
        Client.DataPack.RegisterRPC("Mail.OnNewMail", _ =>
        {
            UI.Interface.ShowAfterResult(static () => TextTip.Show("收到新的邮件，请注意查收")); // a prize comes as its fight ends
            NotifyMark.ChangeNotify(true);
            Client.EventMgr.SendEvent(EventEnum.Mail_OnNewMail, []);
        });
    }

    public override void Sync() => CheckNewMail(null);

    // The arenas and the guild pay as the day ends; the server writes their mails when somebody looks for them.
    public override void OnNewDay() =>
        Client.Timer.AddTimer(Client.System.NowTimeStamp + SecondsOfDelivery, () => CheckNewMail(null));

    public override void ResetInfo() => mailList.Clear();
    public override void ResetData() => NotifyMark = new();
}
