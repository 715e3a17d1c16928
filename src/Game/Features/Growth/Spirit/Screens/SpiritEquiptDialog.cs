/*
 * Shows one spirit place with its stone, and lets a single button act on the state of that place.
 * Show remembers the place and opens the dialog, whose SetData then reads it back. A press asks
 * for the state anew and either equips, explains in a tip why not, or turns to the panel of drop
 * places. Only a successful equip closes the dialog from here.
 */
namespace GameUI;

/// <summary>The stone that a place of a hero's spirit takes: sets it, or tells where it is found.</summary>
public sealed class SpiritEquiptDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_SpiritEquipt, [BackGround, "UI/Dialog/Character/SpiritEquiptDialog"]);

    public CommonItemIcon itemIcon = null!;
    public Label labName = null!, labOwned = null!, labNeeds = null!, labDescription = null!, labStory = null!, btnText = null!;

    public Button set = null!;

    /// <summary>The two panels, of which one is seen.</summary>
    public Node goInfo = null!, goProduce = null!;

    public DropPlaces dropPlaces = null!;

    static SpiritInfo mSpiritInfo { get => UI.Dialog.Remember<Memory>().Shown; set => UI.Dialog.Remember<Memory>().Shown = value; }

    public static string AskedLevel(SpiritInfo info) => $"英雄需达到{info.Slot.HeroLevel}级才能装备";

    public static void Show(SpiritInfo info)
    {
        // Comes before ShowUI, because SetData takes the place from here and has no other source.
        mSpiritInfo = info;
        UI.Dialog.ShowUI<SpiritEquiptDialog>(ThisInfo);
    }

    public override void SetData()
    {
        var slot = mSpiritInfo.Slot;
        var item = mSpiritInfo.Slot.Data;
        itemIcon.SetItemIconData(item);
        labName.Text = item.Name;
        labDescription.Text = item.Description;
        labStory.Text = item.Story;
        labOwned.Text = $"拥有 {UIData.StrColorOrange}{item.NowAmount}{UIData.StrColorEnd} 件";
        labNeeds.Text = $"需要 {slot.Amount} 件，英雄等级 {slot.HeroLevel}";
        var state = mSpiritInfo.GetEquipState();
        // Too low a level falls under the last case, so it reads like a stone that can be set;
        // only the grey tells them apart.
        btnText.Text = state switch { SpiritEquipState.NotHave => "获得途径", SpiritEquipState.Equiped => "已装备", _ => "装备" };
        set.SetGrey(state is SpiritEquipState.RequireLevel or SpiritEquipState.Equiped);
    }

    public override void Renew() => SetData();

    public void EquiptSpirit()
    {
        switch (mSpiritInfo.GetEquipState())
        {
            case SpiritEquipState.NotHave: OpenProduce(); break;
            case SpiritEquipState.RequireLevel: TextTip.Show(AskedLevel(mSpiritInfo)); break;
            case SpiritEquipState.Equiped: TextTip.Show("元神已装备该元神石"); break;
            default: mSpiritInfo.Equip(Answer); break;
        }
    }

    public void OpenProduce()
    {
        goInfo.Active = false;
        goProduce.Active = true;
        dropPlaces.Show(mSpiritInfo.Slot.Data);
    }

    public void CloseProduce()
    {
        goInfo.Active = true;
        goProduce.Active = false;
    }

    /// <summary>
    /// After a failure the dialog stays open and no task event is sent, so the player can try
    /// again.
    /// </summary>
    void Answer(bool isDone)
    {
        if (!isDone) return;
        Client.EventMgr.SendEvent(EventEnum.Task_SpiritUp, []);
        CloseScreen();
    }

    sealed class Memory
    {
        public SpiritInfo Shown = null!;
    }
}
