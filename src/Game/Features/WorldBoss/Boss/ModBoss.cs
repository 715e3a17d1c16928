namespace GameClient;

/// <summary>What all bosses have in common that many players fight together: the team that goes, the waits, and the buffs.</summary>
public abstract class ModBoss : ClientModule, ITeamKeeper
{
    /// <summary>The module word of its requests and pushes, the name of its feature, and how its keys in "Misc" begin.</summary>
    public abstract string ModeName { get; }

    /// <summary>With whom the player shares the boss.</summary>
    public abstract string MatchRule { get; }

    /// <summary>Null until it has been fetched or set.</summary>
    [NotASetting] public TeamInfo? Team { get; private set; }

    public IEnumerable<TeamInfo?> TeamsOfToday => IsOpenToday ? [Team] : [];

    /// <summary>Whether the player can still fight it today.</summary>
    protected abstract bool IsOpenToday { get; }

    /// <summary>Seconds: until the next hero comes, for which nothing hurts it, and until a team that has fallen may come again.</summary>
    public int HeroReviveCD => Setting("HeroReviveCD");
    public int HeroGodTime => Setting("HeroGodTime");
    public int TeamReviveCD => Setting("TeamReviveCD");

    /// <summary>For how many seconds the boss reels when its level rises.</summary>
    public int BossFaintTime => Setting("BossFaintTime");

    /// <summary>After so many seconds in the room a hero takes twice the damage, and heals no more.</summary>
    public static int HeroTiringTime => Client.System.GetMiscValue<int>("WorldBoss.HeroTiringTime");

    /// <summary>Whoever leaves a red circle before the rock falls strikes so many percent harder for so many seconds.</summary>
    public static int DodgePower => Client.System.GetMiscValue<int>("WorldBoss.DodgePower");
    public static int DodgeSeconds => Client.System.GetMiscValue<int>("WorldBoss.DodgeSeconds");

    public static SystemFunc? GetAutoReviveFunc() => Client.FuncMgr.GetFunc("WorldBoss.AutoRevive");
    public static BossBuff? GetBuff(int buffID) => Client.WorldBoss.Buffs.GetValueOrDefault(buffID);
    public static List<BossBuff> GetBuffList() => [.. Client.WorldBoss.Buffs.Values];

    /// <summary>Those that the player holds, which all go into the next fight.</summary>
    public static List<BossBuff> GetActiveBuffList() => GetBuffList().FindAll(static buff => buff.CanActivate);

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc(ModeName);

    public int GemReviveCost(int revivals) => Setting("TeamReviveGemCost_a") + Setting("TeamReviveGemCost_b") * revivals;

    public void GetTeam(Action<bool>? onDone)
    {
        if (Team is not null) onDone?.Invoke(true);
        else Client.DataPack.Ask(ModeName, "GetTeam", null, onDone, reply => OwnTeam.LoadHero(reply[0].AsArray(), true));
    }

    public void FetchTeams()
    {
        if (IsOpenToday) GetTeam(null);
    }

    public void SetTeam(TeamInfo team, Action<bool>? onDone)
    {
        var saved = new TeamInfo(team);
        Client.DataPack.Ask(ModeName, "SetTeam", [JArray.From(saved.GetIDList(), static id => id)], onDone, _ => saved.ApplyTo(OwnTeam));
    }

    public override void ResetInfo() => Team = null;

    TeamInfo OwnTeam => Team ??= new() { HerosLimit = 0 };

    int Setting(string key) => Client.System.GetMiscValue<int>($"{ModeName}.{key}");
}
