/*
 * Turns the wheel from opening until a button stops it, then shows the prize and turns it again.
 * The three ways to stop differ in the payment that they hand to StopTurnLuck; the spin module
 * draws the slot, takes that payment and gives the prize before the wheel has run out. Refresh
 * derives buttons, shield and track from the wheel and the modules, so it has to run after a
 * change to either.
 */
namespace MergeBlock;

/// <summary>The lucky wheel, which turns until it is stopped: for coins, for a video, or by a member for nothing.</summary>
public sealed class SpinDialog : UIBehaviour
{
    public LuckyWheel wheel = null!;
    public BoxTrack track = null!;
    public Node gButton = null!, btnVip = null!, unFree = null!;
    public Button getBtn = null!;
    public Label price = null!, freeTime = null!;

    /// <summary>Lies over shop and chests while the wheel runs out, since they would give its prize away.</summary>
    public Node shield = null!;

    static ModSpin Spin => ClientData.Spin;
    static ModGameData Owned => ClientData.GameData;

    public static void Show() => Host.Menu.Overlay("UI/Background", "UI/SpinDialog");

    public void OnGetClick() => StopTurnLuck(static () =>
    {
        if (!Owned.GetStopSpin()) return false;
        EventManager.CoinChanged.Trigger(false);
        return true;
    });

    public void OnADClick() =>
        Video.Show(Stats.Ad_Reward_LuckyTurn_Click, Stats.Ad_Reward_LuckyTurn_Finish, () => StopTurnLuck(static () => true), Stats.Scene);

    public void OnClickVip() => StopTurnLuck(ClientData.Vip.StopVipSpin);

    public void OnBoxClick(int index)
    {
        var box = Spin.BoxSpins[index];
        if (Spin.OpenBox(box))
        {
            Refresh();
            OpenBoxPanel.Show(box.Reward, track[index].Node.WorldPosition, false);
        }
        else BoxItem.Describe(box.OpenCon, box.Reward);
    }

    public override void OnUIShow()
    {
        wheel.Fill(Spin.Spins.Select(static slot => slot.Reward.Prize));
        price.Write(Owned.SpinCoins);
        this.Hear(EventManager.VipDataRefresh, Refresh);
        this.Hear(EventManager.CoinChanged, Refresh);
        StartTurnLuck();
    }

    // What was drawn may not have been shown.
    public override void OnUIClose() => EventManager.CoinChanged.Trigger(false);

    void StartTurnLuck()
    {
        Sound.Play(MusicEnum.TurnStart);
        wheel.StartTurnLuck(Refresh);
        Refresh();
    }

    /// <summary>
    /// A click counts only while the wheel is steady. If pay answers false, nothing is won and the
    /// wheel turns on. The winner is known before the wheel is told to stop, so it can be sent to
    /// that slot.
    /// </summary>
    void StopTurnLuck(Func<bool> pay)
    {
        if (!wheel.IsSteady || Spin.StopSpin(pay) is not { } won) return;
        Sound.Play(MusicEnum.TurnEnd);
        wheel.StopTurnLuck(won.Gird, () => Run(ShowReward(won)));
        Refresh();
    }

    /// <summary>
    /// The first wait keeps the reward from opening over another window or tip; the second holds
    /// the wheel until the reward is gone.
    /// </summary>
    IEnumerator<Wait> ShowReward(SpinData won)
    {
        yield return Wait.Until(IsUppermost);
        RewardDialog.Show(won.Reward, won.Reward.Data.Icon, wheel.Sector(won.Gird).icon.Node.WorldPosition, true);
        yield return Wait.Until(IsUppermost);
        StartTurnLuck();
        // The spin module counts the stop without announcing it, so a task finished by it is
        // announced here, after the prize.
        CompleteTaskDialog.ShowIfDue();
    }

    bool IsUppermost() => Host.Menu.Top?.Page == this && Host.Tip.Top is null;

    void Refresh()
    {
        int free = ClientData.Vip.RemainSpin();
        gButton.Active = wheel.IsSteady;
        shield.Active = !wheel.IsTurning;
        btnVip.Active = free > 0;
        unFree.Active = free < 1;
        freeTime.Text = $"x{free}";
        getBtn.Usable = Owned.TotalCoin >= Owned.SpinCoins;
        track.Show(Spin.UseSpinNum, Spin.BoxSpins.ConvertAll(static box => (box.OpenCon, Spin.GetBoxStatus(box))));
    }
}
