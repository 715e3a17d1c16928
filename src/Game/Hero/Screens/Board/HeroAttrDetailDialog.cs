/*
 * Sets a hero's own attributes against what is added to them, beside its icon and figure; Show
 * passes the hero on to UpdateInfo when the dialog is opened.
 */
namespace GameUI;

/// <summary>All attributes of a hero, with what talents and equipment add.</summary>
public sealed class HeroAttrDetailDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_HeroAttrDetail, [BackGround, "UI/Dialog/Character/Character/HeroAttrDetailDialog"]);

    public CommonHeroIconBase heroIcon = null!;
    public CharacterRotate figure = null!;
    public AttributeTable Content = null!;

    public static void Show(HeroInfo info) => UI.Dialog.ShowUI<HeroAttrDetailDialog>(ThisInfo, dialog => dialog.UpdateInfo(info));

    public void UpdateInfo(HeroInfo info)
    {
        var own = info.BaseAttrBuff;
        var plus = info.PlusAttrBuff;
        heroIcon.SetData(info);
        figure.ShowSingleHero(info.Data);
        // The order counts: the hero's own values come before the added ones, and within each pair
        // Attr comes before Buff.
        Content.Show(own.Attr.ToFloat2(), own.Buff.ToFloat2(), plus.Attr.ToFloat2(), plus.Buff.ToFloat2());
    }
}
