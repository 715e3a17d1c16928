/*
 * Sends votes on comments and replies to the server and carries its answer over to the local
 * entries. The public methods build the parameters, then go through Vote for free votes or
 * VoteByCard for paid ones; both raise the numbers with Count. Accepted free votes are also
 * tallied in the user settings under VotesKey, where CanBeThumbUp and CanBeThumbDown look them up.
 * Vote itself doesn't ask those two, so the server's answer decides.
 */
namespace GameClient;

// Voting for and against comments: a few times for nothing, and then with cards.
public sealed partial class ModHeroComment
{
    /// <summary>The free votes on each comment.</summary>
    public int PraiseLimit => Client.System.GetMiscValue<int>("HeroJudge.PraiseCount");
    public int StepOnLimit => Client.System.GetMiscValue<int>("HeroJudge.StepOnCount");

    public static ItemData CardFor(PraiseEnum type) =>
        Client.Item.FindItemByType(type == PraiseEnum.Praise ? ItemType.ThumbUpCard : ItemType.ThumbDownCard)!;

    /// <summary>Whether a free vote is left, as far as this device has seen.</summary>
    public bool CanBeThumbUp(int heroID, string playerID, long timestamp) =>
        Settings.User.GetInt(VotesKey(heroID, playerID, timestamp, PraiseEnum.Praise)) < PraiseLimit;

    public bool CanBeThumbDown(int heroID, string playerID, long timestamp) =>
        Settings.User.GetInt(VotesKey(heroID, playerID, timestamp, PraiseEnum.Disagree)) < StepOnLimit;

    /// <summary>Hears whether the server answered, and whether there was a free vote left.</summary>
    public void Praise(HeroCommentInfo comment, PraiseEnum type, Action<bool, bool>? onDone) =>
        Vote("Praise", [.. Naming(comment), (int)type], comment, type, onDone);

    /// <summary>
    /// The parent leads the parameters to locate the reply, but the counts and the tally go to the
    /// reply.
    /// </summary>
    public void PraiseReply(HeroCommentInfo parent, HeroCommentInfo reply, PraiseEnum type, Action<bool, bool>? onDone) =>
        Vote("ReplyPraise", [.. Naming(parent), (int)type, reply.Player.PlayerID, reply.timestamp], reply, type, onDone);

    public void PraiseByCard(HeroCommentInfo comment, PraiseEnum type, int count, BagItemInfo card, Action<bool>? onDone) =>
        VoteByCard("PraiseByCard", [.. Naming(comment), (int)type, count], comment, type, count, card, onDone);

    public void PraiseReplyByCard(
        HeroCommentInfo parent, HeroCommentInfo reply, PraiseEnum type, int count, BagItemInfo card, Action<bool>? onDone) =>
        VoteByCard("ReplyPraiseByCard", [.. Naming(parent), (int)type, reply.Player.PlayerID, reply.timestamp, count],
            reply, type, count, card, onDone);

    public void BuyCard(int count, BagItemInfo card, Action<bool>? onDone)
    {
        // The server is told 0 or 1 for the kind of card; any other item is still sent, as -1.
        int kind = card.Data.ItemType switch { ItemType.ThumbUpCard => 0, ItemType.ThumbDownCard => 1, _ => -1 };
        Client.DataPack.Ask(Module, "BuyCard", [count, kind], onDone, reply =>
        {
            // The first number is added to the bag, while the second replaces the gold.
            Client.Bag.AddItem(card.Data.ID, reply[0].AsInt());
            Client.Me.Gold.SetAmount(reply[1].AsInt());
        });
    }

    void Vote(string action, JArray parameters, HeroCommentInfo entry, PraiseEnum type, Action<bool, bool>? onDone)
    {
        // Shared by both callbacks: the reply sets it and onDone reads it when called, so it stays
        // false if no reply was handled.
        bool isAccepted = false;
        Client.DataPack.Ask(Module, action, parameters, isDone => onDone?.Invoke(isDone, isAccepted), reply =>
        {
            isAccepted = reply[0].AsBool();
            // A refused vote changes neither counts, flags nor tally.
            if (!isAccepted) return;
            Count(entry, type, 1);
            foreach (var copy in CopiesOf(entry))
                if (type == PraiseEnum.Praise) copy.HasPraised = true;
                else copy.HasStepOn = true;
            string key = VotesKey(entry.Data.ID, entry.Player.PlayerID, entry.timestamp, type);
            // With a limit of 3, a tally of 2 still allows a vote and this makes it 3, which
            // doesn't.
            Keep(key, Settings.User.GetInt(key) + 1);
        });
    }

    /// <summary>
    /// Leaves the flags and the free tally alone, so paid votes use up no free ones.
    /// </summary>
    void VoteByCard(
        string action, JArray parameters, HeroCommentInfo entry, PraiseEnum type, int count, BagItemInfo card, Action<bool>? onDone) =>
        Client.DataPack.Ask(Module, action, parameters, onDone, reply =>
        {
            Count(entry, type, count);
            card.Data.SetAmount(reply[0].AsInt());
        });

    void Count(HeroCommentInfo entry, PraiseEnum type, int votes)
    {
        foreach (var copy in CopiesOf(entry))
            if (type == PraiseEnum.Praise) copy.PraiseCount += votes;
            else copy.StepOnCount += votes;
    }

    /// <summary>
    /// Starts with the voter's own ID, so accounts sharing a device keep separate tallies.
    /// </summary>
    static string VotesKey(int heroID, string playerID, long timestamp, PraiseEnum type) =>
        $"{Client.Me.PlayerID}_{heroID}_{playerID}_{timestamp}_{(type == PraiseEnum.Praise ? "Up" : "Down")}";
}
