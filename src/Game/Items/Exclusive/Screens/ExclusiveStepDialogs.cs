/*
 * Gives forging and breaking through one common course. Each Show stores the table row in
 * EquipData before it opens its dialog, as SetData reads it from there. Step then picks what that
 * piece takes, Confirm checks it against the bag, and Ask sends the subclass's own request. Answer
 * closes the dialog only on success.
 */
namespace GameUI;

/// <summary>Pays materials and gold for a great step of an exclusive piece. Its layout is the part ExclusiveWindow.</summary>
public abstract class ExclusiveStepDialog : DialogUI
{
    public Picture imgEquipIcon = null!;
    public Label txtEquipName = null!, txtEquipLevel = null!;
    public BranchItem[] materials = [];
    public CostRow txtGoldCost = null!;
    public Node objLackTip = null!;
    public Button confirm = null!;

    protected static ExclusiveEquipData EquipData { get => Kept.EquipData; set => Kept.EquipData = value; }

    /// <summary>The piece as the player has it; null until it is forged.</summary>
    protected static ExclusiveEquipInfo? Piece => Client.Me.GetMyHero(EquipData.HeroID)?.ExclusiveEquipInfo;

    /// <summary>0 for forging, then the count of the break.</summary>
    protected abstract int Step { get; }

    static Memory Kept => UI.Dialog.Remember<Memory>();
    /// <summary>
    /// Gold is still among them, so IsLackOfMat covers it too. Zero amounts are dropped and take up
    /// no slot. The tables must hold a row for this piece and Step.
    /// </summary>
    List<ItemAmount> Mats => Client.Exclusive.FindBreakDataByIndex(EquipData.ID, Step)!.Materials.FindAll(static mat => mat.Amount > 0);
    bool IsLackOfMat => Mats.Exists(static mat => mat.Data.NowAmount < mat.Amount);

    public override void SetData()
    {
        var gold = Client.Item.Gold;
        imgEquipIcon.Image = EquipData.Weapon;
        txtEquipName.Text = EquipData.Name;
        txtEquipLevel.Text = $"等级：{Piece?.Level.Level ?? 0}";
        // Gold has its own cost row, so of 5000 gold and 10 stones only the stones get a slot.
        materials.ShowEach(Mats.FindAll(mat => mat.Data != gold), static (slot, mat) => slot.SetData(mat.Data, mat.Amount));
        txtGoldCost.SetData(gold, Mats.Find(mat => mat.Data == gold)?.Amount ?? 0);
        objLackTip.Active = IsLackOfMat;
        confirm.SetGrey(IsLackOfMat);
    }

    public override void Renew() => SetData();

    public void Confirm()
    {
        // Counted afresh, since the bag may have changed after SetData greyed the button.
        if (IsLackOfMat) TextTip.Show("金币或素材不足！");
        else Ask(Answer);
    }

    protected abstract void Ask(Action<bool> onDone);

    void Answer(bool isDone)
    {
        if (!isDone) return;
        AudioController.Instance?.SetAudio(AudioName.Audio_Rating_Up);
        CloseScreen();
    }

    sealed class Memory
    {
        public ExclusiveEquipData EquipData = null!;
    }
}

/// <summary>Forges a hero's piece.</summary>
public sealed class ExclusiveForgeDialog : ExclusiveStepDialog
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_ExclusiveForge, [BackGroundNoClick, "UI/Dialog/Exclusive/ExclusiveForgeDialog"]);

    protected override int Step => 0;

    public static void Show(int ID)
    {
        EquipData = Client.Exclusive[ID]!;
        UI.Dialog.ShowUI<ExclusiveForgeDialog>(ThisInfo);
    }

    protected override void Ask(Action<bool> onDone) => Client.Exclusive.ForgingExclusive(EquipData.ID, onDone);
}

/// <summary>Breaks a piece through to a higher limit.</summary>
public sealed class ExclusiveUpperDialog : ExclusiveStepDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ExclusiveList, [BackGround, "UI/Dialog/Exclusive/ExclusiveUpperDialog"]);

    public Label upgradeLevel = null!;

    /// <summary>
    /// The break after those already done: at Time 1 it is the row of 2. Needs a forged piece.
    /// </summary>
    protected override int Step => Piece!.Time + 1;

    public static void Show(ExclusiveEquipInfo info)
    {
        EquipData = info.Data;
        // With a BreakTime of 3, a piece at Time 2 opens the dialog for step 3, while one at 3
        // only gets the tip.
        if (info.CanBreak) UI.Dialog.ShowUI<ExclusiveUpperDialog>(ThisInfo);
        else TextTip.Show("等级已达上限,无需突破");
    }

    public override void SetData()
    {
        base.SetData();
        // The table's limits are totals above the basic one, not added up: with a basic 20 and a
        // LevelLimit of 0, 10, 20, a piece broken once goes from 30 to 40.
        upgradeLevel.Text = $"确定消耗道具将强化等级上限解锁至{UIData.StrColorLightGreen}{Piece!.Level.NextMaxLevel}{UIData.StrColorEnd}吗？";
    }

    protected override void Ask(Action<bool> onDone) => Client.Exclusive.EquipmentBreak(Piece!, (_, isDone) => onDone(isDone));
}
