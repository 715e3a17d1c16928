namespace Realm.Modules;

/// <summary>A mail in a player's box.</summary>
sealed class Mail(JObject json) : Record(json)
{
    const int MostParts = 200; // somebody may never open their mails

    public int ID { get => Get(0); set => Set(value); }
    public string Title { get => Get(""); set => Set(value); }
    public string Sender { get => Get(""); set => Set(value); }
    public string Content { get => Get(""); set => Set(value); }
    public int IconID { get => Get(0); set => Set(value); }
    public long SendTime { get => Get(0L); set => Set(value); }
    public long ValidTime { get => Get(0L); set => Set(value); }

    /// <summary>
    /// The prizes in it that time has brought, such as a season's, each as "when it fell due, its title". Texts never move with the clock.
    /// </summary>
    public JArray Due => List();

    /// <summary>The mails of which a parcel of prizes was made, each as it was; any other mail is its own.</summary>
    public IEnumerable<Mail> Parts
    {
        get
        {
            Mail[] parts = [.. Json[nameof(Parts)].OptArray().Select(static json => new Mail(json.AsObject()))];
            // Earlier versions add to a parcel without keeping what they add.
            return parts.Length > 0 && parts.Sum(static part => part.Due.Count) == Due.Count ? parts : [this];
        }
    }

    public bool AutoDestroy { get => Get(false); set => Set(value); }

    /// <summary>A mail with attachments is read only once they are taken.</summary>
    public bool IsRead { get => Get(false); set => Set(value); }
    public bool IsGetReward { get => Get(false); set => Set(value); }

    /// <summary>[item, amount] for each.</summary>
    public JArray Attachment { get => List(); private set => Set(value); }

    public Goods[] Goods
    {
        get => Attachment.ToArray(static pair => new Goods(pair[0].AsInt(), pair[1].AsInt()));
        set => Attachment = Write(value);
    }

    public bool HasSomethingToTake => !IsRead && Attachment.Count > 0;

    /// <summary>Whether all of it fell due only after a time.</summary>
    public bool IsDueAfter(long time) => Due.Count > 0 && Due.All(prize => long.Parse(prize.AsString().Split(' ')[0]) > time);

    /// <summary>Attachments wait however long their owner is away.</summary>
    public bool IsOutOfDate(long now) => now >= ValidTime && !HasSomethingToTake;

    /// <summary>Makes one parcel of several mails, in the place of the last.</summary>
    public static Mail Tie(Mail[] mails, string sender)
    {
        if (mails is [var only]) return only;
        if (mails.Length > MostParts)
        {
            var oldest = Tie(mails[..2], sender);
            oldest.Json.Remove(nameof(Parts));
            mails = [oldest, .. mails[2..]];
        }
        var parcel = new Mail(mails[^1].Json.Copy().AsObject())
        {
            Title = "积压的包裹",
            Content = "邮箱塞不下了，早先的几件东西替你捆在了一起。一样没少。",
            Sender = sender,
            Goods = [.. mails.SelectMany(static mail => mail.Goods)],
        };
        parcel.Json[nameof(Due)] = JArray.From(mails.SelectMany(static mail => mail.Due), static prize => prize.Copy());
        // Only prizes are ever taken back.
        parcel.Json[nameof(Parts)] = JArray.From(mails.Where(static mail => mail.Due.Count > 0), static mail => mail.Json);
        return parcel;
    }

    /// <summary>What the list of mails shows of it.</summary>
    public JObject Envelope()
    {
        var envelope = Json.Copy().AsObject();
        envelope.Remove(nameof(Content));
        envelope.Remove(nameof(Attachment));
        envelope.Remove(nameof(Due));
        envelope.Remove(nameof(Parts));
        return envelope;
    }

    /// <summary>[item, amount] once for each item.</summary>
    public static JArray Write(IEnumerable<Goods> goods) => JArray.From(
        goods.Where(static one => one.Amount > 0).GroupBy(static one => one.Item),
        static same => new JArray { same.Key, (int)Math.Min(same.Sum(static one => (long)one.Amount), int.MaxValue) });
}
