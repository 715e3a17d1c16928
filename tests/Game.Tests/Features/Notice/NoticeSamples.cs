/*
 * Builds notices in the form the service sends them and shows the notice screen with two texts and
 * two pictures. The list is filled before the screen opens, and the notice tests use the same
 * builder.
 */
namespace Game.Tests.Features;

static class NoticeSamples
{
    public static JObject Notice(int id, string title, string content, NoticeType type = NoticeType.Text, int sort = 0) =>
        new() { ["id"] = id, ["version"] = 1, ["type"] = (int)type, ["title"] = title, ["content"] = content, ["sort"] = sort };

    [SampleOf(typeof(GameNotice))]
    static void Notices()
    {
        string text = string.Concat(Enumerable.Repeat("灯会期间每晚戌时开启夜城烟火，登上高塔的侠客可以领取彩灯。", 8));
        Client.Notice.UpdateNoticeList(new()
        {
            ["1"] = Notice(1, "元宵灯会今晚开始，夜城各处张灯结彩", text), ["2"] = Notice(2, "版本更新说明", text, sort: 1),
            ["3"] = Notice(3, "七夕鹊桥", "art:banners/magpies", NoticeType.Pic),
            ["4"] = Notice(4, "中秋望月", "art:banners/full-moon", NoticeType.Pic),
        });
        UI.Load.ShowUI<GameNotice>(BaseUIInfo.Get(UIType.Load_GameNotice)!);
    }
}
