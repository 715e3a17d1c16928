namespace GameClient;

public sealed partial class Client
{
    public static ModLimitHero LimitHero => Find<ModLimitHero>();
}

/// <summary>The hero who can be summoned for a limited time. All of it comes from the server.</summary>
public sealed class ModLimitHero : ClientModule
{
    /// <summary>Null until the server has told of one.</summary>
    [NotASetting] public LimitHeroInfo? LimitHeroInfo { get; private set; }

    public bool CanShow => LimitHeroInfo is { IsShow: true } && GetFunc() is { Unlocked: true };

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("LimitHero");

    public void QueryLimitHero(Action<bool>? onDone) =>
        Client.DataPack.Ask("Mall", "InitLimitHero", LimitHeroInfo is { } held ? [held.ID, held.Version] : null, onDone, values =>
        {
            if (values.Count == 0) return;
            LimitHeroInfo = new() { MyScore = values[1].OptInt(0) };
            LimitHeroInfo.InitInfo(values[0] as JObject);
            Client.EventMgr.SendEvent(EventEnum.System_LimitHeroInited, []);
        });

    public override void Sync() => QueryLimitHero(null);

    // Only at the logout: a player's document that comes anew holds nothing of it, and its screens may be open.
    public override void ResetData() => LimitHeroInfo = null;
}
