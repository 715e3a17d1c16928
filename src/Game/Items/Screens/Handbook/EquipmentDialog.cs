namespace GameUI;

/// <summary>An item of the handbook; beside it unfolds what it is made of, or where it is found.</summary>
public sealed class EquipmentDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Equipment, [BackGround, "UI/Dialog/Package/EquipmentDialog"]);

    public CommonItemIcon itemIcon = null!;
    public Label labAmount = null!, labIntro = null!, labStory = null!, labPremise = null!, labButtonText = null!;
    public UIRuneStoneProduct product = null!;

    /// <summary>The cross of the item's panel; the recipe's, which then stands at the outer edge, has its own.</summary>
    public Node cross = null!;

    /// <summary>Moves the item's panel aside for the recipe's.</summary>
    public Motion tweInfo = null!;

    /// <summary>Whether the item is shown without its recipe.</summary>
    public static bool IsNewRuneStoneInfo => Kept.Chain.Count == 0;

    static Memory Kept => UI.Dialog.Remember<Memory>();
    static ItemData Item => Kept.ShowItemData;

    public static void Show(bool IsNewRuneStoneInfo, ItemData data)
    {
        Kept.ShowItemData = data;
        Kept.Chain = IsNewRuneStoneInfo ? [] : [data];
        UI.Dialog.ShowUI<EquipmentDialog>(ThisInfo);
    }

    public override void SetData()
    {
        var equip = (Item as RewardEquip)?.Equip;
        itemIcon.SetItemIconData(Item);
        labAmount.Text = GoodsText.Owned(equip?.NowAmount ?? Item.Held);
        labIntro.Text = Item.GetDescription().Trim();
        labStory.Text = equip?.Description ?? Item.Story;
        labPremise.Text = equip is null ? "" : $"需要英雄等级 {equip.HeroLevel}";
        labButtonText.Text = !IsNewRuneStoneInfo ? "关闭" : Item.SubItems.Count > 0 ? "合成公式" : "获得途径";
        cross.Active = IsNewRuneStoneInfo;
        product.SetShown(!IsNewRuneStoneInfo);
        tweInfo.Play(forward: !IsNewRuneStoneInfo);
        if (!IsNewRuneStoneInfo) product.Show(Kept.Chain);
    }

    public override void Renew() => SetData();

    public void InfoButton()
    {
        if (IsNewRuneStoneInfo) Follow(Item);
        else CloseScreen();
    }

    /// <summary>Goes back to a link of the chain; -1 folds the recipe away.</summary>
    public void TopItemButton(int index)
    {
        Kept.Chain = [.. Kept.Chain.Take(index + 1)];
        SetData();
    }

    /// <summary>Goes on to an ingredient.</summary>
    public void SubItemButton(int index) => Follow(Kept.Chain[^1].SubItems[index]);

    public void ProductButton()
    {
        var item = Kept.Chain[^1];
        int depth = Kept.Chain.Count - 1;
        if (product.equipEffect.isPlaying) return;
        if (item.SubItems.Count == 0) TopItemButton(depth - 1);
        else if (item.GetQuickFuseState() == ItemFuseState.NeedSubItem) TextTip.Show("合成条件不足");
        else if (item.GetQuickFuseState() == ItemFuseState.NoGold) TextTip.Show("金币不足");
        else item.QuickFuse(Answer);

        void Answer(bool isDone)
        {
            if (IsDestroyed) return;
            if (isDone) product.equipEffect.Play(() => TopItemButton(Math.Max(0, depth - 1)));
            else SetData(); // the first steps may have succeeded
        }
    }

    void Follow(ItemData item)
    {
        Kept.Chain.Add(item);
        SetData();
    }

    sealed class Memory
    {
        public ItemData ShowItemData = null!;

        /// <summary>The item, one of its ingredients, one of that one's, as far as the player has followed them.</summary>
        public List<ItemData> Chain = [];
    }
}
