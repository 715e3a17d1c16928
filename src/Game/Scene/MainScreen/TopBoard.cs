namespace GameUI;

/// <summary>What the player has of stamina, gold, gems and jade, at the upper edge of the main screen and of menus.</summary>
public sealed class TopBoard : BaseItem
{
    public const string ITEM_NAME = "UI/Dialog/MainMenu/TopBoard";

    public PulsingAmount labStamina = null!, labGold = null!, labGem = null!, labJade = null!;

    /// <summary>Lets the next numbers appear without a pulse.</summary>
    public void InitValue()
    {
        foreach (var amount in new[] { labStamina, labGold, labGem, labJade }) amount.Forget();
    }

    public void UpdateInfo()
    {
        var me = Client.Me;
        labStamina.Show(me.Stamina.NowValue, me.Stamina.MaxValue);
        labGold.Show(me.Gold.Amount);
        labGem.Show(me.Gem.Amount);
        labJade.Show(me.Jade.Amount);
    }

    public void ShowMoneyTree()
    {
        if (UI.Dialog.CurrentDialog != UIType.Dialog_MoneyTreeBoard) MoneyTreeBoard.Show();
    }

    public void ShowRecharge() => DiamondDialog.Show();
    public void ShowJade() => DiamondDialog.ShowJade();

    public override void ResumItem(Action? onDone = null)
    {
        base.ResumItem(onDone);
        InitValue();
        UpdateInfo();
    }

    protected override void OnFrame() => UpdateInfo();
}
