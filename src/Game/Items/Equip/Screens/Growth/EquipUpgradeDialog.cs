/*
 * Opens the panel that raises a piece, with its rules and the comparison shown after a rise in
 * quality. Offer asks WhyNot first and shows either the reason or the dialog, while Show opens it
 * without that check. The piece is kept in Memory, from which SetData hands it to the panel; Renew
 * only has the panel take new materials.
 */
using System.Globalization;

namespace GameUI;

/// <summary>Raises one piece: intensifies it, breaks it through, lifts its quality.</summary>
public sealed class EquipUpgradeDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_EquipUpgrade, [BackGroundNoClick, "UI/Dialog/Equip/EquipUpgradeDialog"]);

    public EquipUpgradeInfo panel = null!;

    static Memory Kept => UI.Dialog.Remember<Memory>();

    public static void Show(EquipInfo info)
    {
        // Stored before ShowUI, because SetData reads the piece from here.
        Kept.originalEquipInfo = info;
        FeatureDoor.Enter(Client.Equip.GetIntensifyFunc());
        UI.Dialog.ShowUI<EquipUpgradeDialog>(ThisInfo);
    }

    /// <summary>Opens it, or tells the player what stands in the way.</summary>
    public static void Offer(EquipInfo? piece)
    {
        if (WhyNot(piece) is { } reason) TextTip.Show(reason);
        else Show(piece!);
    }

    /// <summary>
    /// Null means that the piece can be intensified. A locked feature is named first, then a
    /// missing piece, then a plain one, so a null result also promises Offer a piece that isn't
    /// null.
    /// </summary>
    public static string? WhyNot(EquipInfo? piece) =>
        Client.Equip.GetIntensifyFunc()?.WhyLocked
        ?? (piece is null ? "请选择需强化的装备" : piece.IsPlain ? "只有绿色及以上品质的装备才可以强化" : null);

    public override void SetData() => panel.SetData(Kept.originalEquipInfo);

    public override void Renew() => panel.TakeNewMaterials();

    sealed class Memory
    {
        public EquipInfo originalEquipInfo = null!;
    }
}

public sealed class EquipUpgradeRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_EquipUpgradeRuleDialog, [BackGround, "UI/Dialog/Equip/EquipUpgradeRuleDialog"]);

    protected override string FuncName => "UpgradeEquip";

    public static void Show() => UI.Dialog.ShowUI<EquipUpgradeRuleDialog>(ThisInfo);
}

/// <summary>A piece before and after its quality rose.</summary>
public sealed class EquipRatingUpDialog : DialogUI
{
    /// <summary>
    /// Armour gets a decimal because small rises would vanish in whole numbers: 12.1 to 12.4 would
    /// read 12 and 12.
    /// </summary>
    const string Whole = "0", Tenths = "0.0";

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_EquipRatingUpDialog, [BackGround, "UI/Dialog/Equip/EquipRatingUpDialog"]);

    public EquipmentIcon oldIcon = null!, newIcon = null!;
    public ValueRise score = null!, baseLife = null!, pAttack = null!, mAttack = null!, pArmor = null!, mArmor = null!;

    public static void Show(EquipInfo equip) => UI.Dialog.ShowUI<EquipRatingUpDialog>(ThisInfo, dialog => dialog.SetData(equip));

    void SetData(EquipInfo piece)
    {
        // The old piece isn't kept but built again from the same data and level with the rating
        // one lower, so a piece now at 4 is compared with one at 3. It must therefore be called
        // after the rise.
        var oldEquipInfo = new EquipInfo(piece.Data, piece.Rating - 1, 0, piece.EnhantLevel);
        var old = oldEquipInfo.TotalAtrr;
        var now = piece.TotalAtrr;
        AudioController.Instance?.SetAudio(AudioName.Audio_Rating_Up);
        oldIcon.SetInfo(oldEquipInfo);
        newIcon.SetInfo(piece);
        score.SetData(oldEquipInfo.TotalGearScore, piece.TotalGearScore);
        ShowRise(baseLife, old.Life, now.Life, Whole);
        ShowRise(pAttack, old.PAttack, now.PAttack, Whole);
        ShowRise(mAttack, old.MAttack, now.MAttack, Whole);
        ShowRise(pArmor, old.PArmor, now.PArmor, Tenths);
        ShowRise(mArmor, old.MArmor, now.MArmor, Tenths);
    }

    static void ShowRise(ValueRise line, float old, float now, string format)
    {
        // Judged by the new value alone: an attribute that the piece doesn't have, at 0, gets no
        // line.
        line.SetShown(now > 0);
        // The invariant culture keeps the point as decimal sign whatever the system's language.
        line.SetData(old.ToString(format, CultureInfo.InvariantCulture), now.ToString(format, CultureInfo.InvariantCulture));
    }
}
