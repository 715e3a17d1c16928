namespace GameClient;

// Who wears it.
public sealed partial class EquipInfo
{
    /// <summary>Puts an unworn piece on a hero.</summary>
    public void Set(HeroInfo hero, Action<bool>? onDone) =>
        Client.DataPack.Ask("Hero", "SetEquip", [hero.Data.ID, Data.ID, Index], onDone, _ =>
        {
            Client.Equip.RemoveInfo(this);
            PutOn(hero);
            Client.EventMgr.Send(new EquipmentWorn(hero.Data.ID, Index));
            Client.EventMgr.SendEvent(EventEnum.Task_WearEquip, []);
        });

    /// <summary>Takes a worn piece from its hero and puts it on another.</summary>
    public void Rob(HeroInfo newHero, Action<bool>? onDone)
    {
        var wearer = Hero!;
        Client.DataPack.Ask("Hero", "RobEquip", [newHero.Data.ID, wearer.Data.ID, Data.EqIndex], onDone, _ =>
        {
            wearer.UnsetEquip(Data.EqIndex);
            PutOn(newHero);
        });
    }

    /// <summary>Takes it off.</summary>
    public void Unset(Action<bool>? onDone)
    {
        var wearer = Hero!;
        Client.DataPack.Ask("Hero", "UnsetEquip", [wearer.Data.ID, Data.EqIndex], onDone, reply =>
        {
            Index = reply[0].AsInt();
            TakeOff(wearer);
        });
    }

    // What the hero wore there comes back to the unworn pieces. The server gives it the same index by the same rule: the one that it
    // had, if that is free by now, or else the lowest free one.
    void PutOn(HeroInfo hero)
    {
        if (hero.Equips[Data.EqIndex] is { } displaced && displaced != this) displaced.TakeOff(hero);
        Hero = hero;
        hero.SetEquip(this);
    }

    void TakeOff(HeroInfo wearer)
    {
        Hero = null;
        wearer.UnsetEquip(Data.EqIndex);
        Client.Equip.AddInfo(this);
    }
}
