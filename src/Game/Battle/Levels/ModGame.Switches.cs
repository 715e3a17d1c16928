/*
 * Remembers, for each battle mode, whether the player fights automatically, boosted or with
 * automatic settlement. The first two live in a JSON object that InitInfo reads from a cache file
 * and each change writes back; the third goes through Client.Setting. All build their key from the
 * current Mode, so Mode has to be set before a switch is read or changed.
 */
using OrvPlugin.Cache;

namespace GameClient;

// What the player has switched on for the battles of each mode.
public sealed partial class ModGame
{
    const string SettingFile = "GameSetting";

    JObject? gameSetting = new(); // null while nobody is in the game

    [NotASetting] public bool IsAutoFight { get => GetSwitch("AutoFight"); set => SetSwitch("AutoFight", value); }
    [NotASetting] public bool IsBoostFight { get => GetSwitch("BoostFight"); set => SetSwitch("BoostFight", value); }

    [NotASetting]
    public bool IsAutoSettlement
    {
        get => Client.Setting.GetBool(KeyOf("AutoSettlement"), false);
        set
        {
            if (value != IsAutoSettlement) Client.Setting.SetBool(KeyOf("AutoSettlement"), value);
        }
    }

    /// <summary>Null in the arena, where heroes always fight by themselves.</summary>
    public SystemFunc? GetAutoFightFunc() => Mode == GameMode.Arena ? null : Client.FuncMgr.GetFunc("Game.AutoFight");
    public SystemFunc? GetBoostFightFunc() => Client.FuncMgr.GetFunc("Game.BoostFight");
    public SystemFunc? GetAutoSettlement() => Client.FuncMgr.GetFunc("Game.AutoSettlement");

    public void SaveSetting()
    {
        if (gameSetting is not null) CacheFile.Save(SettingFile, gameSetting.ToString());
    }

    public override void InitInfo(JObject json) =>
        gameSetting = CacheFile.Read(SettingFile, out string? text) ? JObject.OptParse(text) : new();

    /// <summary>
    /// The key carries the mode's number: AutoFight in Arena is "AutoFight_3". Renumbering a mode
    /// would lose its saved switches.
    /// </summary>
    string KeyOf(string name) => $"{name}_{(int)Mode}";

    bool GetSwitch(string name) => gameSetting?[KeyOf(name)].OptBool(false) ?? false;

    void SetSwitch(string name, bool value)
    {
        // A missing switch counts as false, so switching off what was never on writes no file.
        if (gameSetting is null || value == GetSwitch(name)) return;
        gameSetting[KeyOf(name)] = value;
        SaveSetting();
    }
}
