namespace GameUI;

/// <summary>
/// Which screen the characters of each kind open. Those without a line here, or whose screen isn't part of the game, talk.
/// </summary>
public static class EntranceDoors
{
    /// <param name="Screen">The name of the class that has to be there.</param>
    /// <param name="Open">Null for a character whose choices stand in their talk.</param>
    sealed record Door(string Screen, Action? Open);

    static readonly Dictionary<EntranceType, Door> doors = new()
    {
        [EntranceType.Altar] = new(nameof(AltarBoard), static () => AltarBoard.Show(true)),
        [EntranceType.Guild] = new(nameof(GuildBoard), static () => GuildBoard.Show(true)),
        [EntranceType.CDKey] = new(nameof(CDKeyInputDialog), CDKeyInputDialog.Show),
        [EntranceType.Mail] = new(nameof(MailDialog), static () => MailDialog.Show(true)),
        [EntranceType.Store] = new(nameof(StoreBoard), StoreBoard.Show),
        [EntranceType.Enchant] = new(nameof(EquipBoard), EquipBoard.Show),
        [EntranceType.Treasere] = new(nameof(TrialsSupplyBoard), TrialsSupplyBoard.Show),
        [EntranceType.Conquest] = new(nameof(ConquestBoard), static () => ConquestBoard.Show(true)),
        [EntranceType.PVP] = new(nameof(CompeteBoard), CompeteBoard.Show),
        [EntranceType.Immortal] = new(nameof(ImmortalTaskDialog), ImmortalTaskDialog.Show),
        [EntranceType.PVE] = new(nameof(TrialBoard), TrialBoard.Show),
        [EntranceType.BossChart] = new(nameof(WorldBossBoard), null),
        [EntranceType.Mine] = new(nameof(MineBoard), static () => MineBoard.Show(true)),
    };

    public static bool IsBuilt(EntranceType type) => doors.TryGetValue(type, out var door) && Screens.Has(door.Screen);

    /// <summary>False when there is nothing to open.</summary>
    public static bool Open(EntranceType type)
    {
        if (type == EntranceType.GuildPVP) TellOfClosedWar();
        if (!IsBuilt(type) || doors[type].Open is not { } open) return false;
        open();
        return true;
    }

    static void TellOfClosedWar()
    {
        AudioController.Instance?.SetAudio(AudioName.Audio_Show_Lock_Tip);
        TextTip.Show("3V3实时帮会战暂未开启");
    }
}
