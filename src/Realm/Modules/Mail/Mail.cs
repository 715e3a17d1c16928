namespace Realm.Modules;

/// <summary>A mail in a player's box.</summary>
sealed class Mail(JObject json) : Record(json)
{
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

    /// <summary>What the list of mails shows of it.</summary>
    public JObject Envelope()
    {
        var envelope = Json.Copy().AsObject();
        envelope.Remove(nameof(Content));
        envelope.Remove(nameof(Attachment));
        envelope.Remove(nameof(Due));
        return envelope;
    }

    /// <summary>[item, amount] once for each item.</summary>
    public static JArray Write(IEnumerable<Goods> goods) => JArray.From(
        goods.Where(static one => one.Amount > 0).GroupBy(static one => one.Item),
        static same => new JArray { same.Key, (int)Math.Min(same.Sum(static one => (long)one.Amount), int.MaxValue) });
}
