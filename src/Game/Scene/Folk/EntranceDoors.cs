namespace GameUI;

/// <summary>Which screen the characters of each kind open. Those without a line here only talk.</summary>
public static class EntranceDoors
{
    // Null for a character whose choices stand in their talk.
    static readonly Dictionary<EntranceType, Action?> doors = new()
    {
        [EntranceType.Altar] = static () => AltarBoard.Show(true),
        [EntranceType.Guild] = static () => GuildBoard.Show(true),
        [EntranceType.CDKey] = CDKeyInputDialog.Show,
        [EntranceType.Mail] = static () => MailDialog.Show(true),
        [EntranceType.Store] = StoreBoard.Show,
        [EntranceType.Enchant] = EquipBoard.Show,
        [EntranceType.Treasere] = TrialsSupplyBoard.Show,
        [EntranceType.Conquest] = static () => ConquestBoard.Show(true),
        [EntranceType.PVP] = CompeteBoard.Show,
        [EntranceType.Immortal] = ImmortalTaskDialog.Show,
        [EntranceType.PVE] = TrialBoard.Show,
        [EntranceType.BossChart] = null,
        [EntranceType.Mine] = static () => MineBoard.Show(true),
    };

    /// <summary>Whether these characters stand for a feature.</summary>
    public static bool Has(EntranceType type) => doors.ContainsKey(type);

    /// <summary>False when there is nothing to open.</summary>
    public static bool Open(EntranceType type)
    {
        if (type == EntranceType.GuildPVP) TellOfClosedWar();
        if (doors.GetValueOrDefault(type) is not { } open) return false;
        open();
        return true;
    }

    static void TellOfClosedWar()
    {
        AudioController.Instance?.SetAudio(AudioName.Audio_Show_Lock_Tip);
        TextTip.Show("3V3实时帮会战暂未开启");
    }
}
