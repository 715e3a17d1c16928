using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>
/// Base of every feature's module: a component of the host that owns the feature's part of the game's state.
/// The host runs these steps over all modules, in the order of <see cref="ModuleOrder"/>, and the resets backwards.
/// </summary>
public abstract class ClientModule : Component
{
    /// <summary>Reads the module's tables from the game data, mostly before anybody has signed in.</summary>
    public virtual void InitData(DbAccess db) { }

    /// <summary>Goes on with tables that take longer than a frame may. The host may let a frame pass after each step.</summary>
    public virtual IEnumerable<int> ReadLargeTables(DbAccess db) => [];

    /// <summary>Takes the module's part of the player's document.</summary>
    public virtual void InitInfo(JObject json) { }

    /// <summary>Finishes, now that every module has its data and the player's state.</summary>
    public virtual void InitEnd() { }

    /// <summary>
    /// Asks the server for what the player's document doesn't hold; runs after each login and when the game needs it anew.
    /// </summary>
    public virtual void Sync() { }

    /// <summary>
    /// A game day begins while the player is in the game. Yesterday's counters are gone from Client.System.DailyValue; screens hear
    /// System_OverDay next.
    /// </summary>
    public virtual void OnNewDay() { }

    /// <summary>The same for a week, whose first day has begun just before.</summary>
    public virtual void OnNewWeek() { }

    /// <summary>Drops what <see cref="InitData"/> read.</summary>
    public virtual void ResetData() { }

    /// <summary>Drops the player's state.</summary>
    public virtual void ResetInfo() { }

    /// <summary>
    /// Reacts to events as long as the player's state is there; in <see cref="InitInfo"/>:
    /// <c>Hear(CheckNotify, EventEnum.Player_LevelUp)</c>
    /// </summary>
    protected static void Hear(Action react, params ReadOnlySpan<EventEnum> happenings)
    {
        foreach (var what in happenings) Client.EventMgr.ListenUntilReset(what, (_, _) => react());
    }

    /// <summary>The same with what comes with the event: <c>Hear((ItemSold sold) => ...)</c></summary>
    protected static void Hear<T>(Action<T> react) where T : Happening
    {
        foreach (var what in Happening.Of(typeof(T))) Client.EventMgr.ListenUntilReset(what, Happening.Listener(react));
    }
}
