/*
 * Feeds experience potions to the hero that CharacterBoard holds in ShowHeroInfo. Each
 * ExpPotionButton uses one potion per click, then refreshes the board and, through instance, this
 * dialog. Opening or renewing draws the values with run off, while a potion draws them with run
 * on. HideUI hands over the waiting data before it closes.
 */
namespace GameUI;

/// <summary>Gives the hero on the character board potions of experience. The server hears of them when it closes.</summary>
public sealed class CharacterLvUpDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_CharacterLvUp, ["UI/Dialog/Common/DialogBackGroundClear", "UI/Dialog/Character/CharacterLvUpDialog"]);

    public ExpPotionButton[] useExpPotion = [];
    public LevelBar bar = null!;
    public AttributeList attributes = null!;
    public Label labLimit = null!;

    public static CharacterLvUpDialog? instance => UI.Dialog.GetBaseUI<CharacterLvUpDialog>(ThisInfo.Type);

    public static void Show() => UI.Dialog.ShowUI<CharacterLvUpDialog>(ThisInfo);

    public override void SetData() => ShowHero(run: false);
    public override void Renew() => SetData();

    public override void HideUI()
    {
        // Comes before the base call, so the potions used so far are passed on while the dialog is
        // still closing.
        Client.DataPack.AddAllWait();
        base.HideUI();
    }

    public void RefreshData() => ShowHero(run: true);

    void ShowHero(bool run)
    {
        var hero = CharacterBoard.ShowHeroInfo;
        useExpPotion.ShowEach(Client.Item.GetItems(ItemType.ExpPotion), static (button, potion) => button.SetData(potion));
        bar.Show(hero.Level, run);
        attributes.Show(hero.BaseAttrBuff.Attr.ToFloat2(), hero.PlusAttrBuff.Attr.ToFloat2(), run);
        labLimit.Text = $"英雄等级上限 {hero.Level.MaxLevel} 级，长按可连续使用";
    }
}

/// <summary>A kind of potion that the hero on the character board drinks with each click.</summary>
public sealed class ExpPotionButton : Component
{
    ItemData data = null!;

    public PotionSlot slot = null!;
    public Button button = null!;

    public void SetData(ItemData potion)
    {
        data = potion;
        slot.SetData(potion);
    }

    public void UseItem()
    {
        var hero = CharacterBoard.ShowHeroInfo;
        // This check comes first because MyInfo is taken as non-null below.
        if (data.NowAmount < 1) Refuse($"{data.Name}已用完");
        else if (hero.Level.IsMaxExp) Refuse(WhyFull(hero.Level));
        else
        {
            // Growth is shown right after this call and once more when Use calls back.
            data.MyInfo!.Use(1, [hero], static _ => ShowGrowth());
            slot.addExpLight.Restart();
            ShowGrowth();
        }
    }

    /// <summary>
    /// The game's cap is tested first, as no player level helps there. Next comes a hero ahead of
    /// the player: with a MaxLevel of 35 the text names level 36. Otherwise the player's own level
    /// is the limit.
    /// </summary>
    static string WhyFull(HeroLevel level) => level >= Client.Hero.MaxLevel ? "英雄已达到最高等级"
        : level > Client.Me.Level ? $"玩家升到{level.MaxLevel + 1}级后，英雄才能继续升级" // a new player's heroes may be ahead
        : "英雄等级不能超过玩家等级";

    static void ShowGrowth()
    {
        CharacterBoard.Refresh();
        // The callback may come after the dialog has closed; instance is then null and only the
        // board is refreshed.
        CharacterLvUpDialog.instance?.RefreshData();
    }

    void Refuse(string reason)
    {
        TextTip.Show(reason);
        // Ends the repeat of a held button, or the same message would come again and again.
        button.StopRepeating();
    }
}
