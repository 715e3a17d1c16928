/*
 * Lets the player pick potions for a mantra, previews the level and gem cost they would bring, and
 * then spends them. SetData takes an intensifier from the mantra and shares it with all potion
 * buttons, whose picks change it; RefreshData only reads it back. A successful Intensify runs
 * SetData again, so the choice starts over from the new state.
 */
namespace GameUI;

/// <summary>Raises a mantra with potions. The bar shows what the chosen ones would bring.</summary>
public sealed class MantraLvUpDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_MantraLvUp, [BackGround, "UI/Dialog/Mantra/MantraLvUpDialog"]) { IsOnCloseClear = true };

    MantraInfo ManInfo = null!;
    MantraIntensifier intensifier = null!;

    public MantraExpButton[] btnExpPotion = [];
    public LevelBar expBar = null!;
    public CostRow gemCost = null!;
    public Label labName = null!, labButton = null!;
    public Button ponder = null!;

    public static void Show(MantraInfo mantra) => UI.Dialog.ShowUI<MantraLvUpDialog>(ThisInfo, dialog => dialog.SetData(mantra));

    public void SetData(MantraInfo mantra)
    {
        ManInfo = mantra;
        intensifier = mantra.GetIntensifier();
        labName.Text = mantra.Data.Name;
        btnExpPotion.ShowEach(Client.Item.GetItems(ItemType.ExpPotion), (button, potion) => button.SetData(intensifier, potion));
        RefreshData(isNew: true);
    }

    public void RefreshData(bool isNew)
    {
        // The bar runs to its new level after a change of choice, but is set at once when the
        // dialog is filled anew.
        expBar.Show(intensifier.NowInfo.Level, run: !isNew);
        gemCost.SetShown(intensifier.TotalGem > 0);
        gemCost.SetData(Client.Item.Gem, intensifier.TotalGem);
        // The label foretells the outcome in the words of the success tips: "破境" when the chosen
        // potions would raise the level, "参悟" when they only add experience.
        labButton.Text = intensifier.IsMatNotEnough ? "参悟" : "破境";
        ponder.SetGrey(ManInfo.IsMaxLevel);
    }

    /// <summary>Chooses one more, or tells why not.</summary>
    public bool AddMat(MantraIntensifierMat mat)
    {
        // Add both tries the potion and returns the state, so it must be called once per press.
        // The view is redrawn after a refusal too.
        bool isTaken = Accepts(mat.Add());
        RefreshData(isNew: false);
        return isTaken;
    }

    public void OnClickBtn()
    {
        if (Accepts(intensifier.GetIntensifyState())) intensifier.Intensify((isDone, hasRisen) =>
        {
            // After a failure the choice stays as it was; a dialog closed in the meantime is left
            // alone.
            if (!isDone || IsDestroyed) return;
            SetData(ManInfo);
            AudioController.Instance?.SetAudio(AudioName.Audio_Exp_Up);
            TextTip.Show(hasRisen ? "破境成功" : "参悟成功");
        });
    }

    /// <summary>
    /// Lets only OK through and tells the player the reason for each state listed; a state without
    /// a case would be refused silently.
    /// </summary>
    static bool Accepts(MantraIntensifyState state)
    {
        switch (state)
        {
            case MantraIntensifyState.Locked: TextTip.Show("请先解锁英雄"); break;
            case MantraIntensifyState.AlreadyMaxLevel: TextTip.Show("已经到达最大等级"); break;
            case MantraIntensifyState.MatUsedOut: TextTip.Show("材料已用完"); break;
            case MantraIntensifyState.ExpFull: TextTip.Show("经验已经填满"); break;
            case MantraIntensifyState.MatNotUsed: TextTip.Show("未使用材料，不可进行参悟"); break;
            case MantraIntensifyState.NoGem: GameUIInterface.ShowNoGemTip(); break;
        }
        return state == MantraIntensifyState.OK;
    }
}

/// <summary>A kind of potion to raise it with; grey when the player has none.</summary>
public sealed class MantraExpButton : AmountChoiceItem
{
    MantraIntensifierMat mat = null!;

    MantraLvUpDialog Dialog => Node.GetAbove<MantraLvUpDialog>()!;

    public void SetData(MantraIntensifier plan, ItemData potion)
    {
        // The amount owned is taken here, so the button must be set again once potions are spent,
        // as SetData of the dialog does.
        mat = new(plan, new(potion, potion.NowAmount));
        itemIcon.SetGrey(mat.TotalAmount == 0);
        amount.SetShown(mat.TotalAmount > 0);
        RefreshData();
    }

    public override void RefreshData() => Show(mat.Data, mat.UsedAmount, mat.TotalAmount, mat.AddExp);

    protected override bool Add()
    {
        // Only a kind that the player owns none of is refused here; other refusals come from the
        // dialog's AddMat.
        if (mat.TotalAmount > 0) return Dialog.AddMat(mat);
        TextTip.Show("当前材料已用完");
        return false;
    }

    protected override void Remove()
    {
        mat.Remove();
        // Taking a potion back can't be refused, so the dialog is only redrawn, without the check
        // that AddMat makes.
        Dialog.RefreshData(isNew: false);
    }
}
