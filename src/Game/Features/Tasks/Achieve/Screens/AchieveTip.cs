namespace GameUI;

/// <summary>A banner that drops in with the name of an achievement and goes by itself.</summary>
public sealed class AchieveTip : TipUI
{
    const float StaySeconds = 2;
    static readonly BaseUIInfo ThisInfo = new(UIType.Tip_Achieve, ["UI/Tip/AchieveTip"]);

    public Label txtName = null!;
    public TimedMotion twnPos = null!;
    DelayedCall? next;

    public static void Show(string text) => Show<AchieveTip>(ThisInfo, tip => tip.SetText(text));

    void SetText(string text)
    {
        txtName.Text = text;
        twnPos.Restart();
        next?.Cancel();
        next = After(twnPos.Seconds + StaySeconds, Leave);
    }

    void Leave()
    {
        twnPos.PlayBackward();
        next = After(twnPos.Seconds, CloseScreen);
    }
}

/// <summary>Announces each achievement once to each player of this device, as soon as nothing is loading.</summary>
public sealed class AchieveNews : UIListener
{
    public override void Register() => On(EventEnum.Achieve_Completed, static args =>
    {
        var task = ((TaskInfo)args[0]).Data;
        string mark = $"Achieve_{task.ID}_{Client.Me.PlayerID}";
        if (UI.Load.CurrentLoad != UIType.None || Client.Setting.GetBool(mark, false)) return;
        Client.Setting.SetBool(mark, true);
        AchieveTip.Show(task.Name);
    });
}
