/*
 * Shows the chat's and the friends' screens filled with people, gifts and talk. Meet builds that
 * company once, through Company and the client's own modules, and Talk adds the lines. Samples
 * reach it by With, which skips it if there are friends already; sheets reach it by Pages, which
 * signs in a player first and then takes a picture of each page.
 */
namespace Game.Tests.Features;

/// <summary>The chat's and the friends' screens, for a player who has company.</summary>
static class CompanySamples
{
    const int SoulStone = 48001, Artifact = 21101;

    /// <summary>
    /// Each line is used three times by Talk, so the list can't be longer than the residents it is
    /// spread over.
    /// </summary>
    static readonly string[] talk =
    [
        "第十章的守将谁过了？", "带上鹿鸣，慢慢磨。",
        "别听他的，先把装备打齐，再把技能点满，我在那儿摔了七回才想明白这个道理，祭坛的免费香也别忘了烧，过了夜就没有了。",
    ];

    /// <summary>
    /// The first friend with a gift waiting. Throws if there is none, so Meet has to have run.
    /// </summary>
    static FriendInfo Giver => Client.Friend.FriendList.Values.First(static friend => friend.HasGift);

    [SampleOf(typeof(ChatBoard))] static void Chat() => With(ChatBoard.Show);
    [SampleOf(typeof(FriendBoard))] static void Friends() => With(FriendBoard.Show);
    [SampleOf(typeof(GetGiftDialog))] static void Gifts() => With(static () => GetGiftDialog.Show(Giver));
    [SampleOf(typeof(ChatPlayerInfoDialog))] static void Card() => ChatPlayerInfoDialog.Show(Company.Some(2)[1]);

    [SampleOf(typeof(SendGiftDialog))]
    static void Giving() => With(static () =>
    {
        SendGiftDialog.Show(Giver);
        ((SendGiftDialog)UI.Dialog.CurrentScreen!).Choose(Client.Bag.GetCanGiveItems()[1]);
    });

    /// <summary>
    /// The log comes with a reply, so the dialog opens only once that has arrived.
    /// </summary>
    [SampleOf(typeof(FriendLogDialog))]
    static void Log() => With(static () => Client.Friend.GetFriendLog(static (_, logs) => FriendLogDialog.Show(logs)));

    [Sheet]
    static void ChatPages(Studio studio) => Pages(studio, MainUI.Show, ChatBoard.Show, static () => ChatBoard.Show(1),
        static () => ChatBoard.Show(2), static () => ChatBoard.Show(3),
        static () => ChatBoard.Show(Client.Chat.PrivateChat.GetSessionList().MaxBy(static session => session.MsgList.Count)!));

    /// <summary>
    /// The board is opened first, because Turn takes the current screen to be that board.
    /// </summary>
    [Sheet]
    static void FriendPages(Studio studio) =>
        Pages(studio, FriendBoard.Show, static () => Turn(1), static () => Turn(2), static () => Turn(3));

    static void Turn(int tab) => ((FriendBoard)UI.Dialog.CurrentScreen!).ShowChat(tab);

    static void Pages(Studio studio, params Action[] pages)
    {
        studio.SignIn();
        Meet();
        studio.Run(30); // until the toasts are gone
        foreach (var show in pages)
        {
            show();
            studio.Run(3);
            studio.Shoot();
        }
    }

    static void With(Action show)
    {
        // Meets nobody twice, and nobody at all while the friends' feature is still locked.
        if (Client.Friend.FriendList.Count == 0 && Client.Friend.GetFunc() is { Unlocked: true }) ScreenSamples.SetUp(Meet);
        UI.Tip.CloseUI();
        show();
    }

    /// <summary>
    /// Splits 13 residents by place: 0 to 6 become friends, 7 to 10 ask to be friends, and 11 and
    /// 12 are blocked.
    /// </summary>
    static void Meet()
    {
        var people = Company.Some(13);
        Client.Me.Rename("提灯的旅人", null);
        foreach (var friend in people[..7]) Client.Friend.RequestFriend(friend, null);
        foreach (var asker in people[7..11]) Company.Let(asker, "Knock");
        foreach (var enemy in people[11..]) Client.Friend.AddBlackList(enemy, null);
        // Stamina and gifts pass only between friends, so these come after the requests above.
        // Residents 1 and 3 are among those seven.
        Company.Let(people[1], "SendSta");
        Company.Let(people[3], "SendSta");
        foreach (var (item, amount) in new[] { (SoulStone, 20), (Artifact, 1), (SoulStone + 4, 5) })
            Company.Let(people[1], "Present", item, amount);
        // The friend looked up next exists on the client only after the replies to the requests
        // are in.
        Company.Settle();
        Client.Friend[people[0].PlayerID]!.GiveItem(Client.Item[SoulStone + 2]!, 12, null);
        Talk(people);
        Company.Settle();
    }

    /// <summary>
    /// Residents 0 to 2 speak in public and whisper, 3 to 5 shout. The whispers take the lines from
    /// the end, so resident 0 says the first line and whispers the last. Needs at least six people.
    /// </summary>
    static void Talk(PlayerInfo[] people)
    {
        for (int i = 0; i < talk.Length; i++)
        {
            Company.Let(people[i], "Say", talk[i]);
            Company.Let(people[i + 3], "Shout", talk[i]);
            Company.Let(people[i], "Whisper", talk[^(i + 1)]);
        }
        Client.Chat.PublicChat.SendMsg("多谢各位，我再去试一回。", null);
        Client.Chat.PrivateChat.StartSession(people[0]).SendMsg("记下了，过了请你喝茶。", null);
        // With this the talk with resident 0 has three messages against one in the others, and so
        // is the session that the last page of ChatPages picks.
        Company.Let(people[0], "Whisper", "一言为定！");
        Company.Let(people[4], "Say", "晚饭开了，朱大厨不等人。");
        foreach (string deed in new[] { "登上了擂台榜首", "在祭坛请来了鹿鸣" }) Client.DataPack.Ask("Neighbor", "Praise", [deed], null);
    }
}
