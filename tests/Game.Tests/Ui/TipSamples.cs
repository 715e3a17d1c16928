/*
 * Puts tips on the screen with made-up content, so that each can be looked at without the events
 * that normally cause it. A SampleOf attribute ties a method to the tip class it shows, while
 * NoticeKinds is a sheet that drives the studio itself and shoots several pictures.
 */
using OrvPlugin.Focus;

namespace Game.Tests.Ui;

static class TipSamples
{
    /// <summary>
    /// Long enough to show how a tip wraps its text.
    /// </summary>
    const string Long = "少侠的行囊已经装满，再也放不下任何宝物。请先到背包中整理，或把用不上的装备送去熔炼，然后再来领取这份奖励。";

    [SampleOf(typeof(TextTip))] static void Toast() =>
        TextTip.Show($"恭喜 <color=#ffb65c>踏雪无痕</color> 获得 <color=#c290f0>玄铁重剑</color>！{Long}");
    [SampleOf(typeof(MsgTip))]
    static void Messages()
    {
        foreach (string text in (string[])["获得 桃木剑", "获得 九转还魂丹 x3", "玩家等级提升到 12"]) MsgTip.Show(text);
    }

    [SampleOf(typeof(WaitingTip))] static void Waiting() => WaitingTip.Show("连接中...");
    [SampleOf(typeof(NoticeTip))] static void Notice() => NoticeTip.Show(new(Long, 2, "重新连接", "退出游戏", null, null));

    /// <summary>News, a price and a loss.</summary>
    [Sheet]
    static void NoticeKinds(Studio studio)
    {
        studio.SignIn();
        foreach (var kind in Enum.GetValues<NoticeKind>())
        {
            NoticeTip.Show(new("是否继续？", null) { Kind = kind });
            studio.Run(0.8f);
            studio.Shoot();
            // Notices queue, so without closing this one the next kind would wait behind it and
            // the same picture would be taken again.
            UI.Tip.GetBaseUI<NoticeTip>(UIType.Tip_Notice)!.CloseNotice();
        }
    }

    [SampleOf(typeof(ErrorTip))] static void Error() => ErrorTip.Show(Long, "返回登录", null);
    [SampleOf(typeof(LoadingBar))] static void Loading() => LoadingBar.Show("每天子时，商店会换上一批新货；长按“购买”可以连续购买，元宝不足时会自动停下。", 0.62f, false, null);

    [SampleOf(typeof(FocusFingerTip))]
    static void Finger()
    {
        // Takes the node of an earlier call if there is one, so repeated samples don't pile up
        // controls.
        var control = UI.Focus.Node.Find("Control") ?? new Node("Control", UI.Focus.Node).Add<UiRect>().Node;
        FocusFingerTip.Show(control.GetOrAdd<FocusItem>());
    }

    [SampleOf(typeof(LogoTip))]
    static void Logo()
    {
        LogoTip.Show();
        UI.Tip.GetBaseUI<LogoTip>(UIType.Tip_Logo)!.Next = static () => { }; // no update
    }

    [SampleOf(typeof(LoadingCloud))] static void Cloud() => LoadingCloud.Show("载入中...", null);
}
