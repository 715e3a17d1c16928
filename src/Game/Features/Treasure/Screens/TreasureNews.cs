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
        if (MainUI.instance != null && Client.Treasure.GetFunc() is not { Unlocked: false }) TreasureEventTip.Show(news);
    }

    internal static string Hours() =>
        $"{Client.Treasure.EventStartTime.ToDateTime():H：mm}-{Client.Treasure.EventEndTime.ToDateTime():H：mm}";
}
