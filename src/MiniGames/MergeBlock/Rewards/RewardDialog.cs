namespace MergeBlock;

/// <summary>A reward of the sign-in or the wheel.</summary>
public sealed class RewardDialog : RewardPopup
{
    const float StartScale = 0.4f;

    /// <summary>With isClick it waits to be taken, once or twice.</summary>
    public static void Show(ItemAmount item, string icon, Vector3 startPos, bool isClick) =>
        Host.Menu.Overlay<RewardDialog>(["UI/BlackBG", "UI/RewardDialog"],
            page => page.SetData(item, icon, startPos, StartScale, isClick));
}
