/*
 * Runs a guild from the inside: posts, departures, notice, name and settings. The public methods
 * get the guild through Own or OwnAs, which refuse a player who has none or whose post is too low.
 * A master's post moves through HandOver, which writes the log but leaves it to the caller to tell
 * the members. KickoutMember, LeaveGuild and DismissGuild share Release, which deals with the
 * guild's other features before the register lets the member go. Vanish combines these steps so
 * that none of their refusals stands in the way.
 */
using OrvPlugin.Security;

namespace Realm.Modules;

// Who may do what. A master's post only ever passes from one member to another, so there is always exactly one.
sealed partial class GuildActions
{
    /// <summary>Makes an elder or a plain member of somebody; the player has to stand above both the old post and the new.</summary>
    public void ChangeDuty(string playerID, GuildDuty duty)
    {
        Check(duty is GuildDuty.Member or GuildDuty.Elder, "不能任命这个职位");
        // Asks for more than the new post itself: an elder naming another elder is refused, since
        // their Duty would have to be at least Elder + 1.
        var guild = OwnAs(duty + 1);
        var member = Subordinate(guild, playerID);
        Check(member.Duty != duty, "职位未更改");
        // Sent before the change, as DutyNews takes the old post from member.Duty.
        TellOthers(guild, "Guild.OnDutyChange", new DutyNews(playerID, NameOf(member.ID), member.Duty, duty, MyName));
        member.Duty = duty;
        var entry = guild.Note(GuildLogType.DutyChange, Now, MyName);
        entry["Player"] = NameOf(member.ID);
        entry["Duty"] = (int)duty;
    }

    public void ChangeMaster(string playerID)
    {
        var guild = OwnAs(GuildDuty.Master);
        var heir = Subordinate(guild, playerID);
        HandOver(guild, heir);
        TellOthers(guild, "Guild.OnMasterChange", new MasterNews(playerID, NameOf(heir.ID), Me.Profile.ID, MyName));
    }

    /// <summary>Takes the place of a master who has long been away. Gives the player's gems.</summary>
    public JArray GuildApplyMaster()
    {
        var guild = Own;
        // The number is noted before HandOver, after which guild.Master is the player; the push
        // still has to name the old master.
        int masterID = guild.Master.ID, days = Tables.Number("Guild.NotOnline");
        Check(masterID != Me.ID, "您已经是帮主了");
        Check(!IsOnline(masterID) && Now - LastSeen(masterID) >= days * GameCalendar.Day, $"帮主连续{days}天未上线才能申请");
        Bag.Take(ItemType.Gem, Tables.Number("Guild.ApplyMasterCost"));
        HandOver(guild, guild[Me.ID]!);
        TellOthers(guild, "Guild.OnApplyMaster", new MasterNews($"{masterID}", NameOf(masterID), Me.Profile.ID, MyName));
        return [Bag.AmountOf(ItemType.Gem)];
    }

    public void KickoutMember(string playerID)
    {
        var guild = Own;
        int id = Subordinate(guild, playerID).ID;
        Release(guild, id);
        if (IsResident(id)) guild.TurnAway(id);
        guild.Note(GuildLogType.KickoutMember, Now, MyName)["Player"] = NameOf(id);
        // Release has taken them off the roll, so TellOthers no longer reaches them and they need
        // a push of their own.
        Of<GuildActions>(id).Push("Guild.OnKickout", [MyName]);
        TellOthers(guild, "Guild.OnMemberKickout", new KickoutNews(playerID, NameOf(id), MyName));
    }

    public void LeaveGuild()
    {
        var guild = Own;
        // As the master stays behind, Release can't empty the guild here, and the log and the push
        // after it still have a guild to work on.
        Check(guild.Master.ID != Me.ID, "帮主不能退出，请先转让或解散帮会");
        Release(guild, Me.ID);
        guild.Note(GuildLogType.MemberLeave, Now, MyName);
        Tell(guild, "Guild.OnMemberLeave", [Me.Profile.ID, MyName]);
    }

    public void DismissGuild()
    {
        var guild = OwnAs(GuildDuty.Master);
        Check(guild.Size == 1, "帮会还有其他成员，不能解散哦");
        My<GuildBossActions>().BreakOff(guild);
        Release(guild, Me.ID);
    }

    /// <summary>Leaves the guild from any post, a master's to the next in rank, and takes back requests to others.</summary>
    internal void Vanish()
    {
        foreach (var asked in Guilds.AskedBy(Me.ID)) Guilds.RequestsTo(asked).Remove($"{Me.ID}");
        if (OwnOrNone is not { } guild) return;
        // LeaveGuild refuses a master, so the post moves on first. With a master, an elder and a
        // plain member, the elder becomes master and the player, now an elder, can leave. A master
        // who is alone has no heir and goes on to DismissGuild.
        if (guild.Size > 1 && guild.Master.ID == Me.ID)
            HandOver(guild, guild.Members.Where(member => member.ID != Me.ID).MaxBy(static member => member.Duty)!);
        if (guild.Size > 1) LeaveGuild();
        else DismissGuild();
    }

    public void ChangeNotice(string notice)
    {
        var guild = OwnAs(GuildDuty.Elder);
        CheckNotice(notice);
        guild.Notice = notice;
        guild.Note(GuildLogType.ChangeNotice, Now, MyName);
    }

    /// <summary>Gives the player's gems.</summary>
    public JArray ChangeName(string name)
    {
        var guild = OwnAs(GuildDuty.Elder);
        CheckName(name);
        // Refuses a taken or unchanged name before any gems are taken for it.
        Guilds.Rename(guild, name);
        Bag.Take(ItemType.Gem, Tables.Number("Guild.ChangeNameCost"));
        return [Bag.AmountOf(ItemType.Gem)];
    }

    public void ChangeSetting(int iconID, GuildJoinPolicy joinPolicy, int requireLevel)
    {
        var guild = OwnAs(GuildDuty.Elder);
        // Settle gives residents' guilds their icon without CheckIcon, so the present icon passes
        // unchecked and the other settings can be changed around it.
        if (iconID != guild.IconID) CheckIcon(iconID);
        Check(requireLevel >= Tables.Number("Guild.JoinRequireLevel") && requireLevel <= Tables.All<PlayerRows.Player>().Length, "等级有误");
        guild.IconID = iconID;
        guild.JoinPolicy = joinPolicy;
        guild.RequireLevel = requireLevel;
        guild.Note(GuildLogType.ChangeSetting, Now, MyName);
    }

    static void CheckName(string name) => Nickname.Check(name, "帮会名称", GuildInfo.LongestName);

    static void CheckNotice(string notice)
    {
        Check(notice.Length <= GuildInfo.LongestNotice, $"公告不能超过{GuildInfo.LongestNotice}个字");
        Check(!notice.Any(static letter => letter != '\n' && Letters.IsDisturbing(letter)), "公告中含有无法显示的字符");
        // The returned value is not used: the flag alone decides, so a notice with forbidden words
        // is refused whole, not altered.
        DFAUtil.FilterWords(notice, out bool isForbidden);
        Check(!isForbidden, "您输入的公告中包含敏感字符，请检查");
    }

    void CheckIcon(int iconID) => Check(
        Tables.All<GuildRows.Item>().Any(item => item.ItemClass == ItemClass.Consumable && item.Icon == iconID)
        || Tables.All<GuildRows.HeroSkill>().Any(skill => skill.Icon == iconID)
        || Tables.All<GuildRows.HeroTalent>().Any(talent => talent.Icon == iconID), "图标不存在");

    /// <summary>A member whose post is below the player's.</summary>
    Guild.Member Subordinate(Guild guild, string playerID)
    {
        var member = guild[Other<GuildActions>(playerID).Me.ID];
        Check(member is not null, "该玩家不是帮会成员");
        Check(member.Duty < guild[Me.ID]!.Duty, "此操作需要更高权限");
        return member;
    }

    // What the guild has won while they were in it is theirs.
    void Release(Guild guild, int playerID)
    {
        // These four calls have to come before Guilds.Release, which takes the member off the roll
        // and, when the last one goes, clears the guild's data.
        My<GuildAcrossActions>().CatchUp();
        My<GuildAcrossActions>().Withdraw(playerID);
        My<GuildBossActions>().CatchUp();
        My<GuildCampaignActions>().Withdraw(guild, playerID);
        Guilds.Release(guild, playerID);
    }

    void HandOver(Guild guild, Guild.Member heir)
    {
        // Held in a variable, since the log entry still needs the old master after the posts have
        // changed. Callers see to it that the heir is another member.
        var master = guild.Master;
        master.Duty = GuildDuty.Elder;
        heir.Duty = GuildDuty.Master;
        guild.Note(GuildLogType.ChangeMaster, Now, NameOf(master.ID))["Player"] = NameOf(heir.ID);
    }
}
