namespace GameUI;

/// <summary>A question before a battle, which the player can ask not to be asked again.</summary>
public sealed class FightNoticeTip : TipUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Tip_FightNotice, ["UI/Tip/NoClickBGTip", "UI/Tip/FightNoticeTip"]);

    NoticeTipData? data;

    public Label labText = null!, labOK = null!, labNO = null!;
    public Toggle notAgain = null!;

    public static void Show(NoticeTipData data) => Show<FightNoticeTip>(ThisInfo, tip => tip.SetData(data.Asked()));

    public void SetData(NoticeTipData question)
    {
        data = question;
        labText.Text = question.Content;
        labOK.Text = question.OkText;
        labNO.Text = question.NoText;
        notAgain.On = false;
    }

    public void OkButton()
    {
        Client.Game.heroTipShow = notAgain.On;
        Answer(data?.OkAction);
    }

    public void NoButton() => Answer(data?.NoAction);

    protected override void OnFrame()
    {
        if (data is { IsOutdated: true }) NoButton();
    }

    // The tip stays for the next question, and its answers would hold the board that asked.
    protected override void OnDisable() => data = null;

    void Answer(Action? chosen)
    {
        CloseScreen();
        chosen?.Invoke();
    }
}
