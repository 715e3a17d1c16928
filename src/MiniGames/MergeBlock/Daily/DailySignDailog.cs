/*
 * Draws the week's rewards from the sign-in module's card and list, and again on a new day. Both
 * buttons end in Take, which signs today in through SignDay; the second does so from the callback
 * of a video, for double the reward.
 */
namespace MergeBlock;

/// <summary>The week's sign-in. It closes once today's reward has been shown.</summary>
public sealed class DailySignDailog : UIBehaviour
{
    const float LastLook = 0.5f;

    public SignSheet sheet = null!;

    static ModSign Sign => ClientData.Sign;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/SignDailog");

    public void OnSignClick() => Take(1);

    public void DoubleGetClick() => Video.Show(Stats.Ad_Reward_DoubleSign_Click, Stats.Ad_Reward_DoubleSign_Finish, () => Take(2));

    public override void OnUIShow()
    {
        SetData();
        this.Hear(EventManager.NewDayEvent, SetData);
    }

    void SetData() => sheet.Show(Sign.Card, [.. Sign.Signs.Select(static day => new[] { day.Prize })]);

    void Take(int times)
    {
        // Found before SignDay replaces the card that gives the index.
        var today = sheet[Sign.Card.Days];
        if (Sign.SignDay(times) is not { } reward) return;
        SetData();
        this.Hear(EventManager.GetRewardEnd, () => After(LastLook, CloseByItself));
        RewardDialog.Show(reward, reward.Data.Icon, today.rewards.WorldPosition, false);
    }
}
