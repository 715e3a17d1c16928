/*
 * Turns the stages of the treasure event into one line of text each and opens the TreasureEventTip
 * screen with it; news that comes while there is no MainUI is dropped, not kept.
 */
namespace GameUI;

/// <summary>Announces the treasure hunt to players who are on the main screen.</summary>
public sealed class TreasureNews : UIListener
{
    public override void Register()
    {
        On(EventEnum.BoxEventBeforeStart, static args => Tell($"距离寻宝活动开启还有{(long)args[0] / 60}分钟，请参与活动的玩家提前做好准备"));
        On(EventEnum.BoxEventStart, static _ => Tell("寻宝活动现在开始，祝各位玩家获得心仪的宝物！！！"));
        On(EventEnum.BoxEventProcessing, static _ => Tell($"每天{Hours()}的宝箱活动正在进行中欢迎玩家参加"));
        On(EventEnum.BoxEventEnd, static _ => Tell("本次宝箱活动已结束！"));
    }

    static void Tell(string news)
    {
        if (MainUI.instance != null) Screens.Open("TreasureEventTip", news);
    }

    static string Hours()
    {
        var start = TimeSpan.FromHours(Client.System.GetMiscValue<double>("Treasure.StartTime"));
        var end = start + TimeSpan.FromHours(Client.System.GetMiscValue<double>("Treasure.StayTime"));
        // Hours leaves out whole days, so a start of 22.5 and a stay of 2 give 22：30-0：30.
        return $"{start.Hours}：{start.Minutes:00}-{end.Hours}：{end.Minutes:00}";
    }
}
