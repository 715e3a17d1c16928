using OrvPlugin.Focus;

namespace GameUI;

// Putting on equipment.
public sealed partial class CharacterBoard
{
    ShowEquipDialog? EquipList;
    ShowEquipDetail? EquipDetail;

    public Button ExclusiveBtn = null!;

    /// <summary>Opens what the hero wears or could wear in a place.</summary>
    public void ShowEqupInfo(int eqIndex)
    {
        bool isPressed = FocusManager.Ins.CurrentFocusItem?.Node == state.equIcons[eqIndex].Node; // and not another hero called
        var action = ShowHeroInfo.Equips[eqIndex] is { } worn ? ShowWorn(worn, eqIndex) : ShowWearable(eqIndex);
        if (isPressed) GoTo(action);
    }

    public void ShowEquipList(int eqIndex) => GoTo(ShowWearable(eqIndex));

    /// <summary>Puts a piece on the hero, also one that another wears.</summary>
    public void Equip(EquipInfo piece)
    {
        if (piece.Hero == ShowHeroInfo) TextTip.Show("英雄当前已穿戴该装备");
        else if (piece.IsBind) piece.Rob(ShowHeroInfo, Answer);
        else piece.Set(ShowHeroInfo, Answer);

        void Answer(bool isDone)
        {
            if (!isDone) return;
            UIInfo.EquiptmentAction?.Invoke(piece.Data.EqIndex);
            if (IsDestroyed) return;
            LeavePanels();
            DataUpdate(false);
            state.equIcons[piece.Data.EqIndex].ShowEquiptEffect();
            ShowValueUpTip(piece.TotalAtrr.ToFloat().ToString("{0}+{1}") + piece.TotalBuff.ToFloat());
        }
    }

    /// <summary>Puts on the best of what lies in the bag, in all places.</summary>
    public void EquipAll() => ShowHeroInfo.DressUp((isBest, changed) =>
    {
        if (changed > 0) TextTip.Show($"换上了{changed}件更好的装备");
        else if (isBest) TextTip.Show("背包里没有更好的装备");
        if (changed == 0 || IsDestroyed) return;
        LeavePanels();
        DataUpdate(false);
    });

    /// <summary>Puts a piece that the hero wears back into the bag.</summary>
    public void TakeOff(EquipInfo piece) => piece.Unset(isDone =>
    {
        if (!isDone || IsDestroyed) return;
        LeavePanels();
        DataUpdate(false);
    });

    /// <summary>Lets the lines of a text float up before the figure.</summary>
    public void ShowValueUpTip(string text) => ValueUpTipItem.Show(state.posValueUpTip, text);

    public void ShowExclusiveBoard()
    {
        if (Client.Exclusive.FindDataByHeroID(ShowHeroInfo.Data.ID) is null) TextTip.Show("此英雄无专属武器");
        else if (ShowHeroInfo.Level < Client.Exclusive.HeroLevel)
            TextTip.Show($"英雄等级达到{Client.Exclusive.HeroLevel}级后解锁专属武器！");
        else ExclusiveEquipMainBoard.Show();
    }

    /// <summary>With keys, the way from a place on the hero to its panel would lead over the tabs.</summary>
    static void GoTo(Node action) => FocusManager.Ins.FocusDelayed(action.Get<FocusItem>());

    /// <summary>Gives what the panel is for.</summary>
    Node ShowWorn(EquipInfo worn, int eqIndex)
    {
        var detail = ShowPanel(ref EquipDetail, ShowEquipDetail.ITEM_NAME, "装备");
        detail.UpdateInfo(worn, ShowHeroInfo.GetEquipState(eqIndex));
        Kept.EquipPlace = eqIndex;
        return detail.strengthen.Node;
    }

    /// <summary>The same for what the hero could wear.</summary>
    Node ShowWearable(int eqIndex)
    {
        var list = ShowPanel(ref EquipList, ShowEquipDialog.ITEM_NAME, "装备");
        list.SetData(ShowHeroInfo, eqIndex);
        Kept.EquipPlace = eqIndex;
        return list.NextStep;
    }
}
