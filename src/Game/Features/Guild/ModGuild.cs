using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModGuild Guild => Find<ModGuild>();
}

/// <summary>Looks after the player's guild, <c>Client.Me.Guild</c>, and finds others.</summary>
public sealed partial class ModGuild : ClientModule, ITeamKeeper
{
    /// <summary>Lit while anything in the guild waits; among that, requests to join and the fight between guilds.</summary>
    public NotifyMark NotifyMark { get; } = new();
    public NotifyMark NewRequestMark { get; } = new();
    public NotifyMark AcrossFightNotifyMark { get; } = new();

    public SortedList<int, GuildLevelData> Levels { get; } = [];
    public SortedList<int, GuildActivityLevelData> ActivityLevels { get; } = [];

    public int MaxLevel => Levels.Count;
    public int CreateGuildRequireLevel => Setting("CreateRequireLevel");
    public int CreateGuildGemCost => Setting("CreateGemCost");
    public int DefaultIconID => Setting("DefaultIcon");
    public int ApplyMasterCost => Setting("ApplyMasterCost");
    public int ChangeNameCost => Setting("ChangeNameCost");

    /// <summary>The lowest level that a guild may ask of those who join.</summary>
    public int JoinGuildRequireLevel => Setting("JoinRequireLevel");

    /// <summary>After how many days of absence a master's place can be taken.</summary>
    public int NotOnline => Setting("NotOnline");

    public IEnumerable<TeamInfo?> TeamsOfToday =>
        Client.Me.Guild?.GuildAcrossFight is { CanEnter: true, IsOver: false } fight ? [fight.BattleTeam] : [];

    public SystemFunc GetFunc() => Client.FuncMgr.GetFunc("Guild")!;
    public SystemFunc GetAcrossFightFunc() => Client.FuncMgr.GetFunc("GuildAcross")!;
    SystemFunc ITeamKeeper.GetFunc() => GetAcrossFightFunc();

    /// <summary>The pictures that can be an emblem: those of consumables, skills and talents.</summary>
    public List<SpriteData> GetAvailableIcons()
    {
        var icons = new List<SpriteData>();
        foreach (var item in Client.Item) if (item.ItemClass == ItemClass.Consumable) icons.Add(item.Icon.Content);
        foreach (var skill in Client.Skill) icons.Add(skill.Icon);
        foreach (var talent in Client.Talent) icons.Add(talent.Icon);
        return [.. icons.Where(static icon => icon != Client.Icon.NullIcon).Distinct()];
    }

    public override void InitData(DbAccess db)
    {
        db.ReadTable("GuildLevel", "Level", Levels, static row => new(row));
        db.ReadTable("GuildActivityLevel", "Level", ActivityLevels, static row => new(row));
        ReadFightTables(db);
        foreach (var (name, handle) in Pushes) Client.DataPack.RegisterRPC($"Guild.{name}", handle);
    }

    public override void InitInfo(JObject json)
    {
        NotifyMark.SetParentNotify(Client.System.NotifyMarkRightToolBar);
        NewRequestMark.SetParentNotify(NotifyMark);
        AcrossFightNotifyMark.SetParentNotify(NotifyMark);
        Client.Timer.AddUpdateTimer(FightWatchSeconds, WatchFight);
    }

    /// <summary>The profile only names the guild, and whatever happens there while the line is down isn't told again.</summary>
    public override void Sync()
    {
        if (Client.Me.Guild is not null) Refresh();
    }

    public override void ResetInfo()
    {
        Client.Timer.RemoveUpdateTimer(FightWatchSeconds, WatchFight);
        fightHour = default; // or the next login would take the hour for known
        NewRequestMark.Reset();
        AcrossFightNotifyMark.Reset();
        NotifyMark.Reset();
    }

    public override void ResetData()
    {
        Levels.Clear();
        ActivityLevels.Clear();
        FightDataList.Clear();
        FightRewards.Clear();
        foreach (var (name, _) in Pushes) Client.DataPack.RemoveRPC($"Guild.{name}");
    }

    /// <summary>The player has got into a guild of which little is known yet.</summary>
    internal void Enter(GuildInfo guild)
    {
        SetGuild(guild);
        Refresh();
    }

    /// <summary>Every change of the player's guild comes through here, and is made known as <c>Guild_OnChange</c>.</summary>
    internal void SetGuild(GuildInfo? guild)
    {
        if (guild == Client.Me.Guild) return;
        Client.Me.Guild = guild;
        NewRequestMark.ChangeNotify(false);
        AcrossFightNotifyMark.ChangeNotify(false);
        Client.Chat.GuildChat.Renew();
        Client.EventMgr.SendEvent(EventEnum.Guild_OnChange, []);
        Client.EventMgr.SendEvent(EventEnum.Player_ChangeName, []); // name plates show the guild
    }

    static int Setting(string key) => Client.System.GetMiscValue<int>($"Guild.{key}");
}
