/*
 * Tracks whether a hero's place for spirit stones is filled, and whether it could be.
 * GetEquipState derives the state on each call from the filled flag, the stones owned and the
 * hero's level; Equip and the red dot both rest on it. Filling and emptying go through SetEquiped,
 * which updates the dot and then tells listeners.
 */
namespace GameClient;

/// <summary>The spirit stones that a place takes, and the level that the hero needs.</summary>
public sealed class SpiritSlot(int itemID, int amount, int heroLevel) : ItemAmount(itemID, amount)
{
    public int HeroLevel { get; } = heroLevel;
}

public enum SpiritEquipState { NotHave, RequireLevel, CanEquip, Equiped }

/// <summary>One of a hero's places for spirit stones.</summary>
public sealed class SpiritInfo(HeroInfo hero, SpiritSlot slot, int index) : RedDotOwner
{
    /// <summary>Hears when it is filled or emptied.</summary>
    public event Action? OnEquipChange;

    public HeroInfo Hero { get; } = hero;
    public int Index { get; } = index;
    public SpiritSlot Slot { get; private set; } = slot;

    /// <summary>Whether it is filled.</summary>
    public bool Equiped { get; internal set; }

    public bool CanEquip => GetEquipState() == SpiritEquipState.CanEquip;

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("HeroRating");

    /// <summary>
    /// Stones are checked before the level: with 2 of 3 stones and too low a level it is NotHave,
    /// and RequireLevel appears only once the third is there.
    /// </summary>
    public SpiritEquipState GetEquipState() =>
        Equiped ? SpiritEquipState.Equiped : Slot.Data.NowAmount < Slot.Amount ? SpiritEquipState.NotHave
            : Hero.Level < Slot.HeroLevel ? SpiritEquipState.RequireLevel : SpiritEquipState.CanEquip;

    /// <summary>Fills it.</summary>
    public void Equip(Action<bool>? onDone)
    {
        if (!CanEquip)
        {
            onDone?.Invoke(false);
            return;
        }
        var stone = Slot.Data;
        Client.DataPack.Ask("Hero", "AddSpiritStone", [Hero.Data.ID, Index], onDone, reply =>
        {
            // Filled first, so that a recheck caused by the new amount already finds the place
            // taken, and CalcProperty counts it.
            SetEquiped(true);
            stone.SetAmount(reply[0].AsInt());
            Hero.CalcProperty();
        });
    }

    public void SetEquiped(bool isEquip)
    {
        if (isEquip == Equiped) return;
        Equiped = isEquip;
        CheckNotify();
        OnEquipChange?.Invoke();
    }

    /// <summary>Makes it take other stones, and empties it.</summary>
    public void SetSlot(SpiritSlot slot)
    {
        // Moves the listener along with the slot; otherwise Follow would later unsubscribe from
        // the new stone and leave the old one attached.
        if (NotifyEnabled)
        {
            Slot.Data.OnAmountChange -= CheckNotify;
            slot.Data.OnAmountChange += CheckNotify;
        }
        Slot = slot;
        SetEquiped(false);
        // Needed for a place that was already empty, where SetEquiped returns before its own
        // check.
        CheckNotify();
    }

    public override void CheckNotify() => NotifyMark?.ChangeNotify(CanEquip && GetFunc() is { Unlocked: true });

    protected override NotifyMark? MarkAbove => Hero.NotifyMark;

    protected override void Follow(bool isOn)
    {
        if (isOn)
        {
            Slot.Data.OnAmountChange += CheckNotify;
            Hero.Level.OnLevelChange += OnHeroLevelChange;
        }
        else
        {
            Slot.Data.OnAmountChange -= CheckNotify;
            Hero.Level.OnLevelChange -= OnHeroLevelChange;
        }
    }

    public void OnHeroLevelChange(int oldLevel, int newLevel) => CheckNotify();
}
