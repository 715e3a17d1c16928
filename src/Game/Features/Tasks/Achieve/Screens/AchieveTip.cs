namespace GameUI;

/// <summary>The banner with the name of an achievement.</summary>
public sealed class AchieveTip : BannerTip
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Tip_Achieve, ["UI/Tip/AchieveTip"]);

    protected override float StaySeconds => 2;

    public static void Show(string text) => Show<AchieveTip>(ThisInfo, tip => tip.SetText(text));
}

/// <summary>
/// Announces each achievement once to each player of this device, as soon as their page is open and nothing is loading. Of several at once
/// the others wait until they are told again, as at the next level.
/// </summary>
public sealed class AchieveNews : UIListener
{
    public override void Register() => On(static (AchievementCompleted completed) =>
    {
        var task = completed.Task.Data;
        string mark = $"Achieve_{task.ID}_{Client.Me.PlayerID}";
        if (UI.Load.CurrentLoad != UIType.None || Client.Achieve.GetFunc() is not { Unlocked: true }) return;
        if (UI.Tip.ShowList.Contains(UIType.Tip_Achieve) || Client.Setting.GetBool(mark, false)) return;
        Client.Setting.SetBool(mark, true);
        AchieveTip.Show(task.Name);
    });
}
