namespace GameUI;

/// <summary>A line of news about the chests, which passes through a strip once. It makes room for whatever opens.</summary>
public sealed class TreasureEventTip : TipUI
{
    const float PassingSeconds = 8, FadingSeconds = 0.5f;
    static readonly BaseUIInfo ThisInfo = new(UIType.Tip_TreatureEventTip, ["UI/Tip/TreasureEventTip"]);

    Tween? passing;

    public Label txtTip = null!;
    public Fade Group = null!;

    /// <summary>Its content has a blank as wide as itself on both sides of the text.</summary>
    public ScrollView strip = null!;

    public static void Show(string txt) => Show<TreasureEventTip>(ThisInfo, tip => tip.SetData(txt));

    public void SetData(string txt)
    {
        txtTip.Text = txt;
        Group.Opacity = 1;
        passing?.Kill();
        passing = Tween.Sequence(this)
            .Next(Tween.Number(this, 0, 1, PassingSeconds, way => strip.Progress = new(way, 0)).Ease(Easing.Linear))
            .Next(Group.FadeTo(0, FadingSeconds)).Then(CloseScreen);
    }

    protected override void OnEnable() => UI.Dialog.OnShow += OnDialog;
    protected override void OnDisable() => UI.Dialog.OnShow -= OnDialog;

    protected override void OnFrame()
    {
        if (UI.Help.CurrentHelp != UIType.None) MakeRoom(); // a talk's words stand where it passes
    }

    void OnDialog(UIStack last, UIStack now) => MakeRoom();

    void MakeRoom()
    {
        passing?.Kill();
        CloseScreen();
    }
}
