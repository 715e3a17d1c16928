namespace Realm.Modules;

/// <summary>Talk between two. Each has a copy of their own, which they may throw away.</summary>
sealed class PrivateChatActions : ChatActions
{
    /// <summary>The player's conversations by their partners.</summary>
    JObject Talks => Me["_Talks"];

    /// <summary>Gives the conversations, each with its partner's profile as "Player".</summary>
    public JArray GetMsg() => [new JArray(Talks.Select(WithPartner))];

    /// <summary>Gives {"IsBlack"}: whether the partner's black list has kept the message out.</summary>
    public JArray Send(string partnerID, string text)
    {
        var partner = Other<PrivateChatActions>(partnerID);
        Check(!My<FriendActions>().Blocks(partner.Me.Profile.ID), "该好友已被你拉入黑名单，消息发送失败");
        text = Admit(text);
        bool isBlack = partner.My<FriendActions>().Blocks(Me.Profile.ID);
        if (!isBlack) Deliver(partner, text);
        return [new JObject { ["IsBlack"] = isBlack }];
    }

    public void ReadSession(string partnerID) => Find(partnerID)?.Read();

    public void CloseSession(string partnerID) => Talks.Remove(partnerID);

    void Deliver(PrivateChatActions partner, string text)
    {
        Talk mine = Open(partner.Me.Profile.ID), theirs = partner.Open(Me.Profile.ID);
        long time = Math.Max(TimeAfter(mine.Messages), TimeAfter(theirs.Messages));
        Write(mine.Messages, text, time);
        Write(theirs.Messages, text, time);
        mine.Read();
        Push("PrivateChat.OnMsg", new PrivateChatNews(null, partner.Me.Profile.ID, text, time));
        partner.Push("PrivateChat.OnMsg", new PrivateChatNews(ProfileOf(Me.Profile.ID), Me.Profile.ID, text, time));
    }

    Talk? Find(string partnerID) => Talks[partnerID] is JObject json ? new(json) : null;

    /// <summary>The conversation with somebody; for a new one, the one that has been silent longest may have to go.</summary>
    Talk Open(string partnerID)
    {
        if (Find(partnerID) is { } known) return known;
        if (Talks.Count >= Tables.Number("Chat.MostTalks"))
            Talks.Remove(Talks.MinBy(static talk => new Talk(talk.AsObject()).LastTime)!.Name!);
        return new(Talks.OpenObject(partnerID));
    }

    JObject WithPartner(JToken talk)
    {
        var shown = talk.Copy().AsObject();
        shown["Player"] = ProfileOf(talk.Name!);
        return shown;
    }

    sealed class Talk(JObject json) : Record(json)
    {
        public JArray Messages => List(name: "List");
        public long ReadLast { get => Get(0L); set => Set(value); }

        // The last one may have an earlier time, since a clock that ran ahead was put right.
        public long LastTime => Messages.Select(static message => message["Time"].AsLong()).DefaultIfEmpty().Max();

        public void Read() => ReadLast = LastTime;
    }
}
