/*
 * Holds one mail: the heading comes with the list, while GetContent asks for the text and
 * attachments at the first opening. GetAttachment works only after that, since CanTake needs to
 * know what is attached. Reading an empty mail or taking the attachments ends in MarkRead, which
 * brings the mailbox's list and its mark into line.
 */
namespace GameClient;

/// <summary>A mail. Its text and attachments come only when it is opened.</summary>
public sealed class Mail(JObject json)
{
    public int ID { get; } = json["ID"].AsInt();
    public string Title { get; } = json["Title"].AsString();
    public string Sender { get; } = json["Sender"].AsString();
    public SpriteData Icon { get; } = Client.Icon[json["IconID"].OptInt(0)];
    public DateTime SendTime { get; } = json["SendTime"].AsLong().ToDateTime();
    public DateTime ValidTime { get; } = json["ValidTime"].AsLong().ToDateTime();

    /// <summary>Whether it goes once it is read.</summary>
    public bool AutoDestroy { get; } = json["AutoDestroy"].AsBool();

    /// <summary>A mail with attachments is read only once they are taken.</summary>
    public bool IsRead { get; set; } = json["IsRead"].OptBool(false);
    public bool IsGetReward { get; } = json["IsGetReward"].OptBool(false);

    public string? Content { get; private set; }
    public List<ItemAmount>? Attachment { get; private set; }

    /// <summary>Whether its attachments are known, even if there are none.</summary>
    public bool HasAttachment => Attachment is not null;
    /// <summary>
    /// Two attachments on an unread mail give true; an unopened mail, an empty list or a read mail
    /// gives false.
    /// </summary>
    public bool CanTake => Attachment is { Count: > 0 } && !IsRead;

    public void GetContent(Action<bool>? onDone)
    {
        // Content doubles as the sign that the details have come, so a second opening asks for
        // nothing.
        if (Content is not null) onDone?.Invoke(true);
        else Client.DataPack.Ask("Mail", "GetMailDetail", [ID], onDone, reply =>
        {
            Content = reply[0].AsString();
            Attachment = reply[1].OptArray().ToList<ItemAmount>(static pair => new RewardItemInfo(pair.AsArray()));
            if (Attachment.Count == 0) MarkRead();
        });
    }

    public void GetAttachment(Action<bool, List<RewardItemInfo>?>? onDone)
    {
        // Shared by the two callbacks below: the reply's handler fills it, and the closing one
        // passes it on, still null if no reply was handled.
        List<RewardItemInfo>? rewards = null;
        if (!CanTake) onDone?.Invoke(false, null);
        else Client.DataPack.Ask("Mail", "GetAttachment", [ID], isDone => onDone?.Invoke(isDone, rewards), reply =>
        {
            rewards = Attachment!.ConvertAll(static item => new RewardItemInfo(item));
            Client.Bag.ApplyItemAmount(reply[0].AsArray(), rewards);
            MarkRead();
        });
    }

    internal void MarkRead()
    {
        // Set here as well as in NoteRead, because the mailbox may by now hold another record
        // under this ID, or none.
        IsRead = true;
        Client.Mailbox.NoteRead(this);
    }
}
