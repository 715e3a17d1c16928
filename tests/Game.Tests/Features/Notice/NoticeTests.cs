/*
 * Checks the posters of current activities and the notices from the service. The first test moves
 * a real pointer over the poster dialog at a fixed festival date; the second answers the notice
 * request itself and compares the list, the cache and the form that was sent.
 */
using System.Numerics;
using Game.Tests.Net;

namespace Game.Tests.Features;

public sealed class NoticeTests
{
    [Fact]
    public void PostersTurnByThemselvesAndBySwipesAndATapLeadsToTheirActivity()
    {
        using var me = new Fairgoer(new(2024, 2, 10, 12, 0, 0)); // the new year, the week of the altar and the riddle
        me.Press("NoticeListName");
        var dialog = Studio.Find<NoticeDialog>(UI.Dialog.Node).Single();
        Assert.Equal("新春守岁", dialog.txtTitle.Text);
        me.Stage.Run(3);
        Assert.Equal("添香周", dialog.txtTitle.Text);
        // The three posters form a circle: a swipe to the left goes on by one, even at -200, and
        // passes from the last to the first, while one to the right goes back.
        foreach (var (way, title) in new[] { (-100, "今日灯谜"), (-200, "新春守岁"), (100, "今日灯谜"), (-100, "新春守岁") })
        {
            Swipe(way);
            Assert.Equal(title, dialog.txtTitle.Text);
        }
        Assert.False(Client.Activity.NoticeNotifyMark);
        // A press that loses the keyboard before its release must not count as a tap, so the
        // dialog stays open.
        Swipe(0, isCutOff: true);
        Assert.Equal(UIType.Dialog_Notice, UI.Dialog.CurrentDialog);
        // At 99 the movement is still a tap and opens the shown poster's activity, whereas 100
        // already turned the page.
        Swipe(99);
        Assert.Equal((UIType.Dialog_Activity, "新春守岁"), (UI.Dialog.CurrentDialog, AnnouncementDialog.Chosen!.Title));

        void Swipe(int way, bool isCutOff = false)
        {
            var (input, middle) = (World.Current.Get<Input>(), dialog.slides.Node.Rect!.OnScreen.Center);
            foreach (var (place, isDown) in new[] { (middle, true), (middle + new Vector2(way, 0), false) })
            {
                input.FeedPointer(place);
                me.Stage.Run();
                input.Feed(PointerButton.Left, isDown);
                me.Stage.Run();
                // Focus is lost only after the press of a cut-off swipe and is back after the
                // release.
                input.HasKeyboard = !isCutOff || !isDown; // or another window comes forward
                me.Stage.Run();
            }
        }
    }

    [Fact]
    [Logs("Notice [3] is malformed")]
    public void TheServiceHearsWhatIsCachedAndOneBadNoticeCostsOnlyItself()
    {
        using var game = new GameStart();
        game.Answer("update", """{"code":0}""");
        game.Begin();
        Client.Notice.Init(new());
        var notices = new JObject
        {
            ["1"] = NoticeSamples.Notice(1, "一", ""), ["3"] = new JObject { ["id"] = 3 }, ["2"] = NoticeSamples.Notice(2, "二", ""),
        };
        Assert.Equal(["二", "一"], Query(notices));

        Client.Notice.ReleaseNotices();
        Client.Notice.Init(new() { ["url"] = "http://example.org/notice" }); // the token isn't sent there in the clear
        // A null takes notice 2 out, and notice 1 is still listed though this answer doesn't
        // repeat it, so it came from the cache.
        Assert.Equal(["一"], Query(new() { ["2"] = null }));
        // Each pair is an ID and its version; the malformed notice 3 isn't reported as held.
        Assert.EndsWith("data=[[1,1],[2,1]]", game.Forms("notice")[^1]);

        string[] Query(JObject result)
        {
            bool? isDone = null;
            game.Answer("notice", new JObject { ["code"] = 0, ["result"] = result }.ToString());
            Client.Notice.QueryNotice(hasCome => isDone = hasCome);
            game.Until(() => isDone is not null);
            Assert.True(isDone);
            return [.. Client.Notice.GetNoticeList(NoticeType.Text).Select(static notice => notice.Title)];
        }
    }
}
