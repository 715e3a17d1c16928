/*
 * Shows the week's rewards and signs today in, plainly or doubled after a video. Both ways end in
 * GetReward, which takes the rewards from the sign module, redraws the sheet and closes the dialog
 * shortly after the reward pop-up.
 */
namespace ShootMerge;

/// <summary>The week's sign-in. It closes once today's rewards have been shown.</summary>
public sealed class SignDialog : UIBehaviour
{
    const float LastLook = 0.5f;

    static readonly VideoOffer Offer = new("Sign", "SignDialog", "GetDoubleDiamonds", "SignDialog");

    public SignSheet sheet = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/SignDialog");

    public void OnSignClick() => GetReward(1);

    public void DoubleGetClick() => Offer.Watch(() => GetReward(2));

    public override void OnUIShow()
    {
        SetData();
        this.Hear(BagModule.EventOnTomorrow, SetData);
    }

    void SetData() => sheet.Show(ModMenu.Sign.Card, [.. ModMenu.Sign.SignDatas.Select(static ids => ids.Select(ModMenu.Item.PrizeOf))]);

    void GetReward(int times)
    {
        // Null means that today is signed already, so a repeated click pays nothing.
        if (ModMenu.Sign.Sign(times) is not { } rewards) return;
        SetData();
        RewardTip.Show(rewards, 1, () => After(LastLook, CloseByItself));
    }
}
