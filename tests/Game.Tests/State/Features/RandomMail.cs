/*
 * Sends letters to the player through Post and then fetches, opens and empties them in random
 * order. The client knows a letter only after a fetch, so Open may find none. Finish checks for
 * new mail before the state is described.
 */
using Game.Tests.Features;

namespace Game.Tests.State;

sealed class RandomMail : RandomFeature
{
    static ModMailbox Mailbox => Client.Mailbox;

    public override ClientModule[] Synced => [Client.Mailbox];

    public override Action[] Requests => [Receive, Fetch, Open, OpenAndTake, TakeAll, AskWrongly];

    public override void Finish() => Mailbox.CheckNewMail(null);

    public override IEnumerable<string> Describe() =>
        [$"mail waits: {Mailbox.NotifyMark.IsNotify}", $"pills: {Client.Item[Post.Pill]!.NowAmount}"];

    /// <summary>
    /// Carries no goods, two pills, or two pills and nine gold.
    /// </summary>
    void Receive() => Post.Send("信", "", Random.Next(2) == 0, [.. new[] { (Post.Pill, 2), (Post.Gold, 9) }.Take(Random.Next(3))]);
    void Fetch() => Mailbox.FetchMailList(Assert.True);
    void Open() => Any(Mailbox.GetMailList())?.GetContent(null);
    /// <summary>
    /// Fetches the list again once the goods are taken, to see the letters as they then stand.
    /// </summary>
    void TakeAll() => Mailbox.GetAllAttachment((_, _) => Fetch());

    void OpenAndTake()
    {
        Post.Send("丹", goods: (Post.Pill, 1));
        Mailbox.FetchMailList(static _ =>
        {
            // The highest ID is taken to be the letter just sent. Fetching, opening and taking are
            // nested because each needs the answer of the one before.
            var mail = Mailbox.GetMailList().MaxBy(static mail => mail.ID)!;
            mail.GetContent(_ => mail.GetAttachment(static (isDone, _) => Assert.True(isDone)));
        });
    }

    void AskWrongly() => Refused("Mail", Any(["GetMailDetail", "GetAttachment"])!, Any([0, -1, int.MaxValue]));
}
