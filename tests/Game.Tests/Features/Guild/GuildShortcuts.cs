using Realm.Actions;
using Realm.Modules;

namespace Game.Tests.Features;

/// <summary>
/// Puts the player into a guild, whatever that asks for. An <see cref="OtherPlayer"/> says <c>Do("GuildShortcut", "Join", ...)</c>.
/// </summary>
sealed class GuildShortcutActions : ModuleActions
{
    /// <summary>Who takes the master's post makes an elder of the old one.</summary>
    public void Join(string guildID, GuildDuty duty)
    {
        var guilds = new Guilds(Request);
        var guild = My<GuildActions>().Live(guilds.Find(guildID)!);
        if (duty == GuildDuty.Master) guild.Master.Duty = GuildDuty.Elder;
        (guild[Me.ID] ?? guilds.Admit(guild, Me.ID, Now)).Duty = duty;
    }

    /// <summary>Leaves the player alone in their guild.</summary>
    public void SendOthersAway()
    {
        var (guilds, guild) = (new Guilds(Request), My<GuildActions>().Own);
        foreach (var member in guild.Members.Where(member => member.ID != Me.ID)) guilds.Release(guild, member.ID);
    }

    /// <summary>Sends the player away, who doesn't hear of it.</summary>
    public void Leave() => new Guilds(Request).Release(My<GuildActions>().Own, Me.ID);

    /// <summary>The day's errands wait again, and nobody is away. They stay the same ones while none has begun.</summary>
    public void DealErrands()
    {
        if (!Me["_GuildTask"].Any(static task => task["StartTime"].OptLong(0) > 0)) return;
        Me["_GuildTask"].Clear();
        Me.Today.Remove("GuildTask");
    }

    /// <summary>Remembers all guilds as they are, and makes them so again.</summary>
    public void Keep() => Copy(static section => (section, $"Kept{section}"));
    public void Restore() => Copy(static section => ($"Kept{section}", section));

    void Copy(Func<string, (string From, string To)> way)
    {
        string[] sections = ["Guilds", .. Tables.All<GuildRows.ResidentGuild>().Select(static row => $"Guild_{row.ID}")];
        foreach (var (from, to) in sections.Select(way))
        {
            World[to].Clear();
            foreach (var member in World[from]) World[to][member.Name!] = member.Copy();
        }
    }
}

static class GuildShortcuts
{
    /// <summary>Guilds of residents: one of level 5 that takes anybody in, one that wants to be asked, and one that takes nobody.</summary>
    public const string Open = "1004", OnRequest = "1007", Closed = "1003";

    /// <summary>The signed-in player holds this post in a guild, and the game knows it.</summary>
    public static GuildInfo Join(GuildDuty duty = GuildDuty.Member, string guildID = Open)
    {
        Client.DataPack.Ask("GuildShortcut", "Join", [guildID, (int)duty], Assert.True);
        return Refresh()!;
    }

    /// <summary>The player's guild as the realm has it now.</summary>
    public static GuildInfo? Refresh()
    {
        Client.Guild.GetMyGuildInfo(null);
        Company.Settle();
        return Client.Me.Guild;
    }

    /// <summary>The signed-in player founds a guild, and is its master.</summary>
    public static GuildInfo Found()
    {
        Client.Guild.CreateGuild("花果山", Client.Guild.DefaultIconID, "", state => Assert.Equal(GuildOperationState.OK, state));
        Settle();
        Assert.Equal(GuildDuty.Master, Client.Me.Guild!.MyDuty);
        return Client.Me.Guild;
    }

    /// <summary>All of the day's errands wait, and nobody is away.</summary>
    public static void DealErrands()
    {
        Client.DataPack.Ask("GuildShortcut", "DealErrands", null, Assert.True);
        Client.GuildTask.GetState(Assert.True);
        Company.Settle();
    }

    /// <summary>Waits for all requests, and for those to which their replies and pushes lead.</summary>
    public static void Settle()
    {
        Company.Settle();
        Company.Settle();
    }
}
