/*
 * Opens the guild's dialogs with data in them, as samples for single screens and as sheets of
 * pictures. Most samples go through InGuild, which makes sure of a guild by reading Own before the
 * dialog opens. The sheets sign in, bring about a certain state, and hand the same openers to
 * Shoot, which takes one picture after another.
 */
using static Game.Tests.Features.GuildShortcuts;

namespace Game.Tests.Features;

static class GuildSamples
{
    /// <summary>
    /// Reading this has an effect: a player without a guild is made master of one. A sheet that
    /// wants another post must join beforehand.
    /// </summary>
    static GuildInfo Own => Client.Me.Guild ?? Join(GuildDuty.Master);

    [SampleOf(typeof(GuildBoard))]
    static void Board() => InGuild(GuildBoard.Show);

    [SampleOf(typeof(GuildManageDialog))]
    static void Manage() => InGuild(GuildManageDialog.Show);

    [SampleOf(typeof(GuildMemberManageDialog))]
    static void Members() => InGuild(GuildMemberManageDialog.Show);

    [SampleOf(typeof(GuildApplyRecordDialog))]
    static void Requests() => InGuild(GuildApplyRecordDialog.Show);

    [SampleOf(typeof(GuildOptionDialog))]
    static void Options() => InGuild(GuildOptionDialog.Show);

    [SampleOf(typeof(GuildModifyAnnDialog))]
    static void Notice() => InGuild(GuildModifyAnnDialog.Show);

    [SampleOf(typeof(GuildPrayDialog))]
    static void Pray() => InGuild(GuildPrayDialog.Show);

    [SampleOf(typeof(GuildChangePostDialog))]
    static void Post() => GuildChangePostDialog.Show(Own.GetMemberList()[2]);

    [SampleOf(typeof(GuildInfoTipDialog))]
    static void Card() => GuildInfoTipDialog.Show(Own);

    /// <summary>
    /// The icon dialog is reached through the options, which therefore have to be open first.
    /// </summary>
    [SampleOf(typeof(GuildIconDialog))]
    static void Icons()
    {
        Options();
        ScreenSamples.Press<GuildOptionDialog>(static options => options.ChangeIconButton());
    }

    /// <summary>
    /// The dialog opens only when the log arrives, so it isn't there yet when this method returns.
    /// </summary>
    [SampleOf(typeof(GuildLogDialog))]
    static void Log() => InGuild(static () => Own.GetEventLog(static (_, logs) => GuildLogDialog.Show(logs!)));

    [Sheet]
    static void GuildEntry(Studio studio)
    {
        studio.SignIn();
        // Shows the board directly, not through Board, so that the player isn't put into a guild
        // first. Turn needs the screen that the show before it has left open.
        Shoot(studio, GuildBoard.Show, static () => Turn(1), static () => Turn(2));
        Shoot(studio, Icons, static () => RankingBoard.Show(UIRankingType.Guild));

        static void Turn(int page) => ((GuildDialogs)UI.Dialog.CurrentScreen!).ShowPage(page);
    }

    [Sheet]
    static void GuildAsMember(Studio studio)
    {
        studio.SignIn();
        Join(GuildDuty.Member, "1001");
        Shoot(studio, Board, Pray, GuildPrayRuleDialog.Show, Log, Manage, GuildRuleDialog.Show);
    }

    [Sheet]
    static void GuildAsMaster(Studio studio)
    {
        studio.SignIn();
        // The notice is filled to its longest length, to show whether it still fits the dialogs.
        Client.Guild.CreateGuild("花果山水帘洞天", Client.Guild.DefaultIconID, new('满', GuildInfo.LongestNotice), null);
        Company.Settle();
        Company.Settle();
        // Needs the requests that came in while the two calls above settled. It gives the guild a
        // second member, whom the post dialog later takes from index 1.
        Own.GetRequestJoinList(static (_, requests) => requests![0].Accept(null));
        Shoot(studio, Requests, Board, Manage, Members, static () => GuildChangePostDialog.Show(Own.GetMemberList()[1]), Options, Notice);
        Shoot(studio, Card);
        Client.Chat.GuildChat.SendMsg("今晚谁添油？", null);
        Shoot(studio, static () => ChatBoard.Show(4));
    }

    /// <summary>
    /// The assertion reads Own inside SetUp, so the guild is there before the dialog asks for it.
    /// </summary>
    static void InGuild(Action show)
    {
        ScreenSamples.SetUp(static () => Assert.True(Own.IsMyGuild));
        show();
    }

    // Dialogs are closed again, menus stay.
    static void Shoot(Studio studio, params Action[] shows)
    {
        foreach (var show in shows)
        {
            // The run after opening gives the dialog and its replies time to appear before the
            // picture is taken.
            show();
            studio.Run(4);
            studio.Shoot();
            if (UI.Dialog.CurrentScreen is not (GuildBoard or GuildDialogs)) UI.Dialog.CloseUI();
        }
    }
}
