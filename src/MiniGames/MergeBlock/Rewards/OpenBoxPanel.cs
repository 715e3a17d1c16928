namespace MergeBlock;

/// <summary>A chest that flies to the middle and opens there.</summary>
public sealed class OpenBoxPanel : RewardPopup
{
    const float StartScale = 0.3f;

    public Node closed = null!, opened = null!;

    protected override (StatEvent?, StatEvent?) VideoStats => (Stats.Ad_Reward_DoubleTask_Click, Stats.Ad_Reward_DoubleTask_Finish);

    /// <summary>With isClick it waits to be taken, once or twice.</summary>
    public static void Show(ItemAmount amount, Vector3 pos, bool isClick) =>
        Host.Menu.Overlay<OpenBoxPanel>(["UI/BlackBG", "UI/OpenBox"],
            page => page.SetData(amount, amount.Data.Icon, pos, StartScale, isClick));

    protected override void Arrive()
    {
        Sound.Play(MusicEnum.Unlock);
        closed.Active = false;
        opened.Active = true;
        base.Arrive();
    }
}
