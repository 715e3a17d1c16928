/*
 * Register ties each of the chests' events to a text. Announce keeps the text for later, and Tell
 * shows it in a TreasureEventTip once things are quiet.
 */
namespace GameUI;

/// <summary>Announces the treasure hunt to players in the city. While a dialog is before their eyes, the latest news waits.</summary>
public sealed class TreasureNews : UIListener
{
    /// <summary>
    /// Kept as a function, so that the minutes left are counted when the news is shown, not when it
    /// came in. Newer news replaces what still waits.
    /// </summary>
    Func<string>? news;

    public override void Register()
    {
        Announce(EventEnum.BoxEventBeforeStart, static () => $"距离寻宝活动开启还有{MinutesLeft}分钟，请参与活动的玩家提前做好准备");
        Announce(EventEnum.BoxEventStart, static () => "寻宝活动现在开始，祝各位玩家获得心仪的宝物！！！");
        Announce(EventEnum.BoxEventProcessing, static () => $"每天{Hours()}的宝箱活动正在进行中欢迎玩家参加");
        Announce(EventEnum.BoxEventEnd, static () => "本次宝箱活动已结束！");
        WhenQuiet(Tell);
    }

    internal static string Hours() =>
        $"{Client.Treasure.EventStartTime.ToDateTime():H：mm}-{Client.Treasure.EventEndTime.ToDateTime():H：mm}";

    /// <summary>
    /// Whole minutes, rounded down: 1790 seconds give 29.
    /// </summary>
    static long MinutesLeft => (Client.Treasure.EventStartTime - Client.System.NowTimeStamp) / 60;

    void Announce(EventEnum happening, Func<string> text) => On(happening, () =>
    {
        if (MainUI.instance == null || Client.Treasure.GetFunc() is { Unlocked: false }) return;
        news = text;
        UI.EventMgr.ShowAnnouncement();
    });

    void Tell()
    {
        if (news is not null) TreasureEventTip.Show(news());
        news = null;
    }
}
