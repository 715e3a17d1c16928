namespace GameUI;

/// <summary>Goes on the time of day over a battle, which players switch on in the settings.</summary>
public sealed class BattleHour : Component
{
    const string Key = "Battle_Hour_IsShow";

    public static bool IsWanted { get => Client.Setting.GetBool(Key, false); set => Client.Setting.SetBool(Key, value); }

    protected override void OnCreate() => Node.Active = IsWanted;
}
