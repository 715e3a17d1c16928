using Game;

namespace GameUI;

/// <summary>Lets the player choose how many others are drawn in the city at once.</summary>
public sealed class SameScreenTip : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_SameScreen, [BackGround, "UI/Dialog/SameScreen/SameScreenDiaLog"]);

    Color defultColor;

    public Slider slider = null!;
    public Label startText = null!, endText = null!, changeText = null!, messageText = null!;

    /// <summary>Of the end at which the slider stands.</summary>
    public Color tempColor;

    /// <summary>Little figures, of which as many are lit as the slider says.</summary>
    public Node crowd = null!;

    /// <param name="isClick">Whether the player has asked for it; otherwise it says that the city runs slowly.</param>
    public static void Show(bool isClick)
    {
        if (UI.Dialog.CurrentDialog == ThisInfo.Type) return;
        UI.Dialog.ShowUI<SameScreenTip>(ThisInfo, tip => tip.messageText.Text =
            isClick ? "请调节当前同屏玩家数" : "街上人多，画面有些吃力。要少显示几位玩家吗？");
    }

    public override void SetData() => OnValueChange(slider.Value = Math.Min(MainMenuPlayerManager.MaxShowCount, slider.Max));

    public void OnValueChange(float value)
    {
        bool isLeast = value <= slider.Min;
        bool isMost = value >= slider.Max;
        startText.Color = isLeast ? tempColor : defultColor;
        endText.Color = isMost ? tempColor : defultColor;
        changeText.Text = isLeast || isMost ? "" : $"{value:0}";
        foreach (var (place, figure) in crowd.Children.Index()) figure.Get<Picture>()!.Grey = place >= slider.Part * crowd.Children.Count;
    }

    public void OkButton()
    {
        MainMenuPlayerManager.MaxShowCount = (int)MathF.Round(slider.Value);
        MainMenuPlayerManager.HasAnswered = true;
        CloseScreen();
    }

    protected override void OnCreate() => defultColor = startText.Color;
}
