using OrvPlugin.UI;

namespace GameUI;

/// <summary>Shows all that a hero has grown, whoever owns it.</summary>
public sealed class HeroInfoDetailsDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_HeroInfoDetails,
        ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/Misc/HeroInfoDetailsDialog"]) { IsOnCloseClear = true };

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
        if (info is null) return;
        this.info = info;
        heroIcon.SetData(info);
        figure.ShowSingleHero(info.Data);
        var (own, plus) = (info.BaseAttrBuff, info.PlusAttrBuff);
        Attributes.Show(own.Attr.ToFloat(), own.Buff, plus.Attr, plus.Buff);
        Equips.SetData(info.Equips, static (place, equip) =>
        {
            if (equip is null) place.SetEmpty();
            else place.SetData(equip.Data.Icon, equip.Rating, equip.Data.Name, equip.EnhantLevel >= 1 ? $"+{equip.EnhantLevel}" : "");
        });
        Skills.SetData(info.Skills, static (place, skill) =>
            place.SetData(skill.Data.Icon, 1, skill.Data.Name, $"Lv.{skill.Level}", !skill.Unlocked));
        Primordial.SetData(info.SpiritStones, static (place, stone) =>
            place.SetData(stone.Slot.Data.Icon.Content, stone.Slot.Data.Rating, stone.Slot.Data.Name, "", !stone.Equiped));
        Talent.SetData(info.Talents, static (place, talent) =>
            place.SetData(talent.Data.Icon, talent.Rating, talent.Data.Name, $"Lv.{talent.Level}"));
        History.SetData(info.Historys.OfType<HistoryInfo>().ToArray(), static (place, history) =>
            place.SetData(history.Data.Icon, history.Data.Amount.Data.Rating, history.Data.Name, "", !history.Equiped));
        Mantra.SetData(info.Mantras.Values.ToArray(), static (place, mantra) =>
            place.SetData(mantra.Data.Buffs.FirstOrDefault()?.Icon, 1, mantra.Data.Name, $"Lv.{mantra.Level}", !mantra.Unlocked));
    }
}

/// <summary>Things of one kind that a hero has grown; the row is gone while there are none.</summary>
public sealed class GrowthRow : Component
{
    /// <summary>The places lie right below this.</summary>
    public Node Places { get; set; } = null!;

    public void SetData<T>(IReadOnlyList<T> grown, Action<GrowthPlace, T> show)
    {
        Node.Active = grown.Count > 0;
        for (int i = 0; i < Places.Children.Count; i++)
        {
            var place = Places.Children[i];
            place.Active = i < grown.Count;
            if (i < grown.Count) show(place.Get<GrowthPlace>()!, grown[i]);
        }
    }
}

/// <summary>Something that a hero has grown, or the place for it.</summary>
public sealed class GrowthPlace : Component
{
    public Picture sprIcon { get; set; } = null!;
    public Picture sprFrame { get; set; } = null!;
    public Label labName { get; set; } = null!;
    public Label labAmount { get; set; } = null!;

    /// <summary>What isn't in use yet is grey.</summary>
    public void SetData(ISpriteName? icon, int rating, string name, string amount, bool isGrey = false)
    {
        sprIcon.Show(icon);
        sprFrame.Show(AtlasManager.UIAtlasName, UIData.RuneStoneFrameName + rating);
        labName.Write(name);
        labAmount.Write(amount);
        sprIcon.Grey = isGrey;
        sprFrame.Grey = isGrey;
    }

    public void SetEmpty() => SetData(null, 0, "", "");
}
