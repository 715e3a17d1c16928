/*
 * Fills the panel that stands in for the page while the board's hero is locked: stones owned
 * against stones needed, the gold price and the places where the stones drop. It reads the hero
 * from CharacterBoard.ShowHeroInfo at each call, so it follows the board without being handed one.
 */
namespace GameUI;

/// <summary>For a hero that the player hasn't yet: how many soul stones are there, and where more are found.</summary>
public sealed class HeroProduce : Component
{
    public const string ITEM_NAME = "UI/Dialog/Character/Character/Produce";

    public HeroFace heroAvatar = null!;
    public Label soulStoneName = null!, numProcess = null!;
    public ProgressBar progress = null!;
    public CostRow price = null!;
    public DropPlaces dropPlaces = null!;

    public void SetData()
    {
        var hero = CharacterBoard.ShowHeroInfo;
        heroAvatar.SetData(hero.Data, hero.GetIcon().Frame);
        soulStoneName.Text = hero.Data.Name;
        numProcess.Text = $"（{UIData.StrColorOrange}{hero.NowSoulStone}{UIData.StrColorEnd}/{hero.Data.UnlockSoulStoneCost}）";
        progress.Value = hero.Data.UnlockProgress;
        price.SetData(Client.Item.Gold, hero.Data.UnlockGoldCost);
        dropPlaces.Show(hero.Data.SoulStone!);
    }

    public void BackToContext() => CharacterBoard.instance!.BackToHeroAttr();

    /// <summary>
    /// Stones or gold may come in while the panel exists, so a changed item amount fills it again.
    /// </summary>
    protected override void OnCreate() => this.Hear(SetData, EventEnum.Item_AmountChange);
}
