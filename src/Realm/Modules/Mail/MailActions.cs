namespace Realm.Modules;

/// <summary>The mailbox. It is bounded, and yet nothing that is attached to a mail is ever lost.</summary>
sealed class MailActions : ModuleActions
{
    const int MostTakenKept = 1000;
    const string Full = "物品已达上限，请先用掉一些再来领取", News = "Mail.OnNewMail";

    /// <summary>Gives whether a mail is unread. Who asks for the first time finds one.</summary>
    public JArray CheckNewMail()
    {
        if (!Me["_Mail"]["IsGreeted"].OptBool(false))
            Put(Tables.Text("Mail.FirstTitle"), Tables.Text("Mail.FirstText"),
                [new(Tables.Number("Mail.FirstItem"), Tables.Number("Mail.FirstAmount"))]);
        Me["_Mail"]["IsGreeted"] = true;
        SendWhatIsDue();
        return [Mails.Any(mail => !mail.IsRead && !mail.IsOutOfDate(Now))];
    }

    /// <summary>Gives the mails without their texts and attachments.</summary>
    public JArray FetchMailList()
    {
        SendWhatIsDue();
        foreach (var mail in Mails.Where(mail => mail.IsOutOfDate(Now)).ToArray()) Drop(mail);
        return [JArray.From(Mails, static mail => mail.Envelope())];
    }

    /// <summary>Gives the text, and the attachments as [item, amount]. A mail without any is read by this.</summary>
    public JArray GetMailDetail(int id)
    {
        var mail = Find(id);
        if (mail.Attachment.Count == 0) Finish(mail);
        return [mail.Content, mail.Attachment.Copy()];
    }

    /// <summary>Gives item rows.</summary>
    public JArray GetAttachment(int id)
    {
        var mail = Find(id);
        Check(mail.HasSomethingToTake, "附件已领取");
        Check(HasRoomFor(mail), Full);
        Take(mail);
        return [Bag.Rows];
    }

    /// <summary>Gives item rows, and what was taken as [item, amount]. Mails for which the bag has no room stay.</summary>
    public JArray GetAllAttachment()
    {
        List<Goods> taken = [];
        var waiting = Mails.Where(static mail => mail.HasSomethingToTake).ToArray();
        foreach (var mail in waiting.Where(HasRoomFor))
        {
            Take(mail);
            taken.AddRange(mail.Goods);
        }
        Check(taken.Count > 0 || waiting.Length == 0, Full);
        return [Bag.Rows, Mail.Write(taken)];
    }

    /// <summary>
    /// Sends this module's player a mail: <c>Of&lt;MailActions&gt;(winner).Send("擂台赏", "...", prize)</c>. Residents get none.
    /// </summary>
    /// <param name="content">May hold tags, so what players wrote goes through <see cref="Engine.Label.Escape"/>.</param>
    /// <param name="autoDestroy">Whether it goes once it is read or emptied.</param>
    /// <param name="sentAt">When it fell due, if it was time that brought it.</param>
    internal void Send(string title, string content, IEnumerable<Goods>? attachment = null, string? sender = null, bool autoDestroy = false,
        long? sentAt = null)
    {
        if (IsResident(Me.ID) || HasSent(title, sentAt)) return;
        var mail = Put(title, content, [.. attachment ?? []]);
        mail.Sender = sender ?? mail.Sender;
        mail.AutoDestroy = autoDestroy;
        mail.SendTime = sentAt ?? Now;
        if (sentAt is not null) mail.Due.Add(PrizeOf(title, sentAt));
        if (!Request.Pushes.Exists(told => told.PlayerID == Me.ID && told.Name == News)) Push(News, []); // once for a year's prizes
    }

    /// <summary>Whether the player has had what fell due then.</summary>
    internal bool HasSent(string title, long? dueAt) => dueAt is not null
        && TakenPrizes.Concat(Mails.SelectMany(static mail => mail.Due)).Any(prize => prize.AsString() == PrizeOf(title, dueAt));

    /// <summary>Takes those out that have fallen due since a time, unless the player has taken what they hold.</summary>
    /// <param name="title">Only those of this title, if one is given.</param>
    internal JArray TakeBack(long since, string? title = null)
    {
        List<Mail> early = [];
        foreach (var mail in Mails.Where(static mail => mail.HasSomethingToTake).ToArray())
        {
            var parts = mail.Parts.ToLookup(part => part.IsDueAfter(since) && part.Title == (title ?? part.Title));
            if (!parts[true].Any()) continue;
            early.AddRange(parts[true]);
            Remove(mail);
            if (parts[false].Any()) Keep(Tie(parts[false]));
        }
        return JArray.From(early, static mail => mail.Json);
    }

    internal void PutBack(JArray mails)
    {
        foreach (var mail in mails) Add(new(mail.Copy().AsObject()));
    }

    /// <summary>Puts back what was dropped unread since a time. A clock that runs ahead fills the box and ends all days.</summary>
    internal void PutBackDropped(long since)
    {
        foreach (string key in Dropped.Keys.Where(key => long.Parse(key.Split(' ')[0]) > since).ToArray())
        {
            var mail = new Mail(Dropped[key].AsObject());
            Dropped.Remove(key);
            Add(mail);
        }
    }

    /// <summary>What fell due and was taken, the newest last. A clock that is set back makes it fall due again.</summary>
    JArray TakenPrizes => Me.List("_MailTaken");

    static string PrizeOf(string title, long? dueAt) => $"{dueAt} {title}";

    /// <summary>By their numbers.</summary>
    JObject Box => Me["_Mailbox"];

    /// <summary>The latest that went unread, each under "when it went, its number". Texts never move with the clock.</summary>
    JObject Dropped => Me["_MailDropped"];

    /// <summary>The oldest first.</summary>
    IEnumerable<Mail> Mails => Box.Select(static json => new Mail(json.AsObject())).OrderBy(static mail => mail.ID);

    // Nothing runs while nobody plays, so features post here what has fallen due meanwhile.
    void SendWhatIsDue()
    {
        My<GuildActions>().CatchUp();
        My<GuildAcrossActions>().CatchUp();
        My<WorldBossActions>().Settle();
        My<GuildBossActions>().CatchUp();
        My<MineActions>().CatchUp();
        My<MallActions>().SettleSnatch();
        My<MallActions>().SettleLimitHero();
        My<ArenaActions>().CatchUp();
        My<PinnacleArenaActions>().CatchUp();
        My<GloryActions>().CatchUp();
    }

    Mail Find(int id) => Box[id] is JObject json ? new(json) : throw Refusal.Because("邮件不存在");
    void Keep(Mail mail) => Box[mail.ID] = mail.Json;
    void Remove(Mail mail) => Box.Remove($"{mail.ID}");
    Mail Tie(IEnumerable<Mail> mails) => Mail.Tie([.. mails], Tables.Text("Mail.Sender"));
    bool HasRoomFor(Mail mail) => Bag.HasRoomFor(mail.Goods);

    Mail Put(string title, string content, Goods[] goods)
    {
        var mail = new Mail(new())
        {
            ID = Me["_Mail"]["LastID"].OptInt(0) + 1, Title = title, Content = content, Sender = Tables.Text("Mail.Sender"), Goods = goods,
            SendTime = Now, ValidTime = Now + Tables.Number("Mail.Days") * GameCalendar.Day, AutoDestroy = false,
            IconID = goods is [var first, ..] ? Tables.Find<PlayerRows.Item>(first.Item)!.Icon ?? 0 : 0,
        };
        Me["_Mail"]["LastID"] = mail.ID;
        Add(mail);
        return mail;
    }

    void Add(Mail mail)
    {
        if (Box.Count >= Tables.Number("Mail.Most")) MakeRoom();
        Keep(mail);
    }

    void Take(Mail mail)
    {
        Bag.Give(mail.Goods);
        mail.IsGetReward = true;
        foreach (var prize in mail.Due) TakenPrizes.Add(prize.Copy());
        TakenPrizes.KeepLatest(MostTakenKept);
        mail.Json.Remove(nameof(Mail.Parts));
        Finish(mail);
    }

    void Drop(Mail mail)
    {
        Remove(mail);
        if (mail.IsRead) return;
        Dropped[$"{Now} {mail.ID}"] = mail.Json;
        Dropped.KeepLatest(Tables.Number("Mail.Most"));
    }

    void Finish(Mail mail)
    {
        mail.IsRead = true;
        if (mail.AutoDestroy) Remove(mail);
    }

    // The oldest mail that holds nothing goes; where all hold something, two become one parcel: the latest, and not prizes with other
    // things, since earlier versions take back whole parcels.
    void MakeRoom()
    {
        if (Mails.Where(static mail => !mail.HasSomethingToTake).OrderBy(static mail => !mail.IsRead).FirstOrDefault() is { } spare)
        {
            Drop(spare);
            return;
        }
        Mail[] alike = [.. Mails.GroupBy(static mail => mail.Due.Count > 0).MaxBy(static kind => kind.Count())!.TakeLast(2)];
        foreach (var mail in alike) Remove(mail);
        Keep(Tie(alike.SelectMany(static mail => mail.Parts)));
    }
}
