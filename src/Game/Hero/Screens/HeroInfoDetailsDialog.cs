/*
 * Shows one hero's icon, figure, attributes and six rows of growth. Show opens the dialog and
 * passes the hero to SetData, which hands each row a list and a callback that fills one place.
 * GrowthRow hides itself for an empty list and turns off the places beyond its end, so the
 * callbacks deal with single entries only.
 */
namespace GameUI;

/// <summary>Shows all that a hero has grown, whoever owns it.</summary>
public sealed class HeroInfoDetailsDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_HeroInfoDetails,
        [BackGround, "UI/Dialog/Misc/HeroInfoDetailsDialog"]) { IsOnCloseClear = true };

    public CommonHeroIconBase heroIcon { get; set; } = null!;
    public CharacterRotate figure { get; set; } = null!;
    public AttributeTable Attributes { get; set; } = null!;

    public GrowthRow Equips { get; set; } = null!;
    public GrowthRow Skills { get; set; } = null!;
    public GrowthRow Primordial { get; set; } = null!;
    public GrowthRow Talent { get; set; } = null!;
    public GrowthRow History { get; set; } = null!;
    public GrowthRow Mantra { get; set; } = null!;

    [NotASetting] public HeroInfo? info { get; private set; }

    public static void Show(HeroInfo heroInfo) => UI.Dialog.ShowUI<HeroInfoDetailsDialog>(ThisInfo, dialog => dialog.SetData(heroInfo));

    public void SetData(HeroInfo? info)
    {
        // Without a hero the dialog keeps what it showed before, and info stays unchanged.
        if (info is null) return;
        this.info = info;
        heroIcon.SetData(info);
        figure.ShowSingleHero(info.Data);
        var own = info.BaseAttrBuff;
        var plus = info.PlusAttrBuff;
        Attributes.Show(own.Attr.ToFloat(), own.Buff, plus.Attr, plus.Buff);
        Equips.SetData(info.Equips, static (place, equip) =>
        {
            // An equipment entry may be null. It still counts towards the row's length, so its
            // place stays visible but blank.
            if (equip is null) place.SetEmpty();
            else place.SetData(equip.Data.Icon, equip.Rating, equip.Data.Name, equip.EnhantLevel >= 1 ? $"+{equip.EnhantLevel}" : "");
        });
        Skills.SetData(info.Skills, static (place, skill) =>
            place.SetData(skill.Data.Icon, 1, skill.Data.Name, $"Lv.{skill.Level}", !skill.Unlocked));
        Primordial.SetData(info.SpiritStones, static (place, stone) =>
            place.SetData(stone.Slot.Data.Icon.Content, stone.Slot.Data.Rating, stone.Slot.Data.Name, "", !stone.Equiped));
        Talent.SetData(info.Talents, static (place, talent) =>
            place.SetData(talent.Data.Icon, talent.Rating, talent.FullName, $"Lv.{talent.Level}"));
        // OfType drops nulls and entries of other types, so the places close up without gaps.
        History.SetData(info.Historys.OfType<HistoryInfo>().ToArray(), static (place, history) =>
            place.SetData(history.Data.Icon, history.Data.Amount.Data.Rating, history.Data.Name, "", !history.Equiped));
        // Values has no index, which GrowthRow needs, hence the array. A mantra without buffs gets
        // a null icon.
        Mantra.SetData(info.Mantras.Values.ToArray(), static (place, mantra) =>
            place.SetData(mantra.Data.Buffs.FirstOrDefault()?.Icon, 1, mantra.Data.Name, $"Lv. {mantra.Level}", !mantra.Unlocked));
    }
}
