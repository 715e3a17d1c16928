namespace GameUI;

/// <summary>The soul stones that a hero can grow with: its own and the common ones. A click on either tells where more are found.</summary>
public sealed class SoulStoneStock : Component
{
    (int Own, int Common) shown;

    public CommonItemIcon ownIcon = null!, commonIcon = null!;
    public Label labOwn = null!, labCommon = null!;

    public void SetData(HeroData hero)
    {
        ownIcon.SetItemIconData(hero.SoulStone);
        commonIcon.SetItemIconData(Client.Me.CommonSoulStone.Data);
        ShowAmounts();
    }

    protected override void OnLateFrame()
    {
        if (ownIcon.data is not null && shown != Held) ShowAmounts();
    }

    (int, int) Held => (ownIcon.data!.NowAmount, commonIcon.data!.NowAmount);

    void ShowAmounts()
    {
        shown = Held;
        labOwn.Text = $"x{shown.Own}";
        labCommon.Text = $"x{shown.Common}";
    }
}
