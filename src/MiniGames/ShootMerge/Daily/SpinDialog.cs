/*
 * Runs the wheel in a loop: it turns from the opening on, a watched video draws a reward and stops
 * it at that sector, and the end of the reward pop-up sets it turning again. RefreshUI fits the
 * buttons to the wheel's state and to the stops left today.
 */
namespace ShootMerge;

/// <summary>The lucky wheel, which turns until a video stops it.</summary>
public sealed class SpinDialog : UIBehaviour
{
    const int VideoTimes = 2;

    static readonly VideoOffer Offer = new("Spin", "MainPage");

    public LuckyWheel wheel = null!;
    public Node bottom = null!, getBtn = null!, btnGrey = null!;
    public Label stopTimes = null!;
    public CountDown down = null!;

    static SpinModule Spin => ModMenu.Spin;

    public static void Show() => Host.Menu.Overlay("UI/BGHall", "UI/SpinDialog");

    public void OnADClick()
    {
        if (wheel.IsSteady && Spin.CheckUseSpin()) Offer.Watch(StopTurnLuck);
    }

    public override void OnUIShow()
    {
        wheel.Fill(Spin.SpinDatas.Select(static row => ModMenu.Item.PrizeOf(row.RewardId)));
        this.Hear(BagModule.EventOnTomorrow, RefreshUI);
        StartTurnLuck();
    }

    // What was drawn may not have been shown.
    public override void OnUIClose() => BagModule.EventOnRefreshGem.Trigger();

    void StartTurnLuck() => wheel.StartTurnLuck(RefreshUI);

    void StopTurnLuck()
    {
        // The draw comes first and has already paid into the bag; the wheel only acts it out, and
        // the pop-up waits until it has stopped.
        var (won, rewards) = Spin.StopSpin();
        wheel.StopTurnLuck(won.Grid, () => RewardTip.Show(rewards, VideoTimes, StartTurnLuck));
        RefreshUI();
    }

    void RefreshUI()
    {
        bool isLeft = Spin.CheckUseSpin();
        bottom.Active = wheel.IsSteady;
        getBtn.Active = isLeft;
        btnGrey.Active = !isLeft;
        // With a limit of 5 and 2 stops made it reads 3/5; it is empty without a limit or when
        // none are left.
        stopTimes.Text = isLeft && SpinModule.Limit is { } limit ? $"{limit - Spin.StopNum}/{limit}" : "";
        down.SetEndTime(TimeUtil.StampOf(TimeUtil.Now.Date.AddDays(1)));
    }
}
