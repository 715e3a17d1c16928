namespace GameUI;

/// <summary>Tells of goods that have come after their purchase was over, once the player is on the bare main screen.</summary>
public sealed class PaymentNews : UIListener
{
    public override void Register() => Client.Timer.AddUpdateTimer(1, CheckReward);

    static void CheckReward()
    {
        var roads = Client.IAP.CreditedLate;
        if (roads.Count == 0 || !UI.Unasked.IsCalm) return;
        AudioController.Instance?.SetAudio(AudioName.Audio_Store_Buy);
        TextTip.Show("先前支付的订单已到账");
        if (roads.Contains(PayRoadID.Recharge)) UI.Unasked.Open(DiamondDialog.Show);
        roads.Clear();
    }
}
