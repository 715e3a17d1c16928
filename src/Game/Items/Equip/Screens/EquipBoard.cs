using Game;

namespace GameUI;

/// <summary>The smithy: equipment is made on one of its pages and kept on the other.</summary>
public sealed class EquipBoard : DialogUI
{
    /// <summary>The pages, by the numbers that tasks use.</summary>
    public const int Crafting = 0, Store = 1;

    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_Equip, [MenuBackground, "UI/Dialog/Equip/EquipStoreBoard"])
        {
            SortIndex = 0, IsOnCloseClear = true,
        };

    bool wasHidden; // by another menu, in which anything may have changed

    public EquipStoreBoard EquipStoreBoard = null!;
    public SynthesisBoard SynthesisBoard = null!;
    public TabBar tabs = null!;
    public CommonRedPoint craftingDot = null!;

    /// <summary>Opens it at what would help and can be made now, or else at the best that heroes of the player's level can wear.</summary>
    public static void Show()
    {
        if (WaysToGrow.WhatToForge() is { } helpful)
        {
            Show(helpful);
            return;
        }
        var wearable = Client.Equip.GetDataList().Where(static equip => equip.HeroLevel <= Client.Me.Level);
        Show(ModEquip.BandOf(wearable.Max(static equip => equip.HeroLevel)), 0, -1, Crafting);
    }

    /// <summary>Opens it where this is made.</summary>
    public static void Show(EquipData equip) => Show(ModEquip.BandOf(equip.HeroLevel), equip.EqIndex, equip.ID, Crafting);

    /// <summary>Opens a page; the first three say what crafting begins with: the band of levels, the place on a hero, the piece.</summary>
    public static void Show(int levelIndex, int bodyIndex, int equipID, int type)
    {
        if (!FeatureDoor.IsOpen(Client.Equip.GetUpgradeFunc())) return;
        if (UI.Dialog.CurrentStack.Top is UIType.Dialog_Mounts or UIType.Dialog_PetInfo) UI.Dialog.CloseUI();
        SynthesisBoard.Preselect(levelIndex, bodyIndex, equipID);
        UI.Dialog.ShowUI<EquipBoard>(ThisInfo, board => board.tabs.Current = type == Store ? Store : Crafting);
    }

    public override void SetData()
    {
        wasHidden = false;
        ShowPage(tabs.Current);
    }

    public override void HideUI()
    {
        wasHidden = true;
        base.HideUI();
    }

    public override void Renew()
    {
        if (wasHidden) SetData();
        else if (tabs.Current == Store) EquipStoreBoard.RefershData();
        else SynthesisBoard.Info.ShowStock();
    }

    public void ShowPage(int page)
    {
        tabs.Current = page;
        craftingDot.SetData(Client.Equip.notifyMark);
        EquipStoreBoard.SetShown(page == Store);
        SynthesisBoard.SetShown(page == Crafting);
        if (page == Store) EquipStoreBoard.SetData();
        else SynthesisBoard.SetData();
    }

    /// <summary>After a defeat the player comes here from the battlefield; then the way out leads back to the city.</summary>
    public override void CloseScreen()
    {
        if (GameManager.ins == null || UI.Dialog.HasMenuType(UIType.Menu_AdventureWorld, false)) base.CloseScreen();
        else DialogCloseWithCloudButton.ReturnToCity(null, false, base.CloseScreen);
    }
}

/// <summary>The main screen's way to the smith.</summary>
public sealed class EnchantName : MainEntry
{
    protected override NotifyMark? Notify => Client.Equip.notifyMark;

    public override SystemFunc? GetSystemFunc() => Client.Equip.GetUpgradeFunc();
    public override void Show() => UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.Enchant);
}
