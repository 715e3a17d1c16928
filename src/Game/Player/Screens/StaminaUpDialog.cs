/*
 * Lays out the player's stamina potions on a fixed row of buttons, one kind on each. SetData hands
 * out the items; after that a button renews its own amount when a use is answered, while the
 * dialog shows the current stamina in each frame.
 */
namespace GameUI;

/// <summary>Offers the player's potions when stamina has run out.</summary>
public sealed class StaminaUpDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_StaminaUp, [BackGround, "UI/Dialog/Misc/StaminaUpDialog"]);

    public StaminaPotionButton[] useStaminaPotion = [];
    public PulsingAmount txtStamina = null!;

    public static void Show() => UI.Dialog.ShowUI<StaminaUpDialog>(ThisInfo);

    public override void SetData()
    {
        var potions = Client.Item.GetItems(ItemType.StaminaPotion);
        // Pairs buttons and potions by place: with 3 buttons and 2 potions, places 0 and 1 are
        // filled and place 2 is hidden. Potions beyond the last button don't appear.
        foreach (var (place, button) in useStaminaPotion.Index())
        {
            button.SetShown(place < potions.Count);
            if (place < potions.Count) button.SetData(potions[place]);
        }
    }

    public override void HideUI()
    {
        Client.DataPack.AddAllWait();
        base.HideUI();
    }

    protected override void OnFrame() => txtStamina.Show(Client.Me.Stamina.NowValue, Client.Me.Stamina.MaxValue);
}

/// <summary>A kind of potion: a click drinks one, holding it one after the other.</summary>
public sealed class StaminaPotionButton : Component
{
    public CommonItemIcon icon = null!;
    public Label labAddStamina = null!;
    public Motion addExpLight = null!;
    ItemData data = null!;
    /// <summary>
    /// True from a request until its answer, so a held button never has two uses under way.
    /// </summary>
    bool isDrinking;

    public void SetData(ItemData item)
    {
        data = item;
        labAddStamina.Text = $"+{item.ItemParam}";
        SetAmount();
    }

    public void UseItem()
    {
        if (isDrinking) return;
        if (data.MyInfo is not { Amount: > 0 } stack) Refuse($"{data.Name}已用完");
        else if (Client.Me.Stamina.IsReachLimit) Refuse(StaminaDialog.AtLimit);
        else
        {
            isDrinking = true;
            stack.Use(1, [], OnUsed);
        }
    }

    void Refuse(string reason)
    {
        TextTip.Show(reason);
        // Stops a held button, which would otherwise bring up the same tip over and over.
        Get<Button>()!.StopRepeating();
    }

    void OnUsed(bool isDone)
    {
        // Cleared before the return below, since a failed use would otherwise block the button for
        // good.
        isDrinking = false;
        if (!isDone || IsDestroyed) return;
        addExpLight.Restart();
        SetAmount();
    }

    void SetAmount()
    {
        bool isHeld = data.NowAmount > 0;
        // With none left the icon gets null instead of 0, turns grey and takes another frame, but
        // the button stays and explains itself when clicked.
        icon.SetItemIconData(data, isHeld ? data.NowAmount : null);
        icon.sprIcon!.Grey = !isHeld;
        if (!isHeld) icon.sprFrame.Show(OrvPlugin.UI.AtlasManager.UIAtlasName, UIData.RuneStoneFrameName + "0");
    }
}
