/*
 * Sends the player's requests about one guild and books what the replies bring. Each operation
 * first gets a GuildOperationState from the tests in GuildCheck, then hands it to Ask or Fetch
 * with the request's name, its arguments and a handler for the reply. Local state changes only in
 * those handlers, so nothing here runs ahead of the server.
 */
using static GameClient.ModGuild;

namespace GameClient;

// What the player can ask of one guild. Lists are null when that fails.
public partial class GuildInfo
{
    /// <summary>Whether the player may see to the guild's affairs, as elders and those above them do.</summary>
    public GuildOperationState OfficerState =>
        CheckOperationState(GuildCheck.NotMyGuild(this), GuildCheck.RequireHigherDuty(this, GuildDuty.Elder));

    /// <summary>
    /// All checks are evaluated before the call, so they must bear a null guild: MasterIsActive
    /// then compares null, which is false and gives OK, while NotMyGuild reports the failure.
    /// </summary>
    public GuildOperationState ApplyMasterState => CheckOperationState(GuildCheck.NotMyGuild(Client.Me.Guild),
        GuildCheck.MasterIsActive(Client.Me.Guild), GuildCheck.NoGem(Client.Guild.ApplyMasterCost));

    /// <summary>
    /// Only a master who is the last member passes: a deputy has 9 where 10 is needed, and a count
    /// of 2 already gives HasOtherMember.
    /// </summary>
    public GuildOperationState GetDismissState() => CheckOperationState(
        GuildCheck.NotMyGuild(this), GuildCheck.RequireHigherDuty(this, GuildDuty.Master), GuildCheck.HasOtherMember(this));

    /// <summary>Afterwards either this is the player's guild, or the request waits.</summary>
    public void RequestJoin(Action<GuildOperationState>? onDone)
    {
        var state = CheckOperationState(
            GuildCheck.AlreadyInGuild(), GuildCheck.RequireLevel(RequireLevel), GuildCheck.AlreadyRequestJoin(this));
        Ask(state, "RequestJoinGuild", [ID], onDone, reply =>
        {
            // True means that the guild took the player in at once. Otherwise the request waits,
            // and the flag set below makes a second try end in AlreadyRequestJoin.
            if (reply[0].AsBool())
            {
                Client.Guild.Enter(this);
                return;
            }
            AlreadyRequestJoin = true;
            Client.Guild.AwaitAnswer();
        });
    }

    /// <summary>
    /// Only a post above TempMaster (9) is held back, so the master (10) can't leave this way.
    /// </summary>
    public void Leave(Action<GuildOperationState>? onDone) =>
        Ask(CheckOperationState(GuildCheck.NotMyGuild(this), GuildCheck.DutyTooHigh(this, GuildDuty.TempMaster)), "LeaveGuild", null,
            onDone, static _ => Client.Guild.SetGuild(null));

    public void Dismiss(Action<GuildOperationState>? onDone) =>
        Ask(GetDismissState(), "DismissGuild", null, onDone, static _ => Client.Guild.SetGuild(null));

    /// <summary>Takes the place of a master who has long been away.</summary>
    public void ApplytoMaster(Action<GuildOperationState>? onDone) => Ask(ApplyMasterState, "GuildApplyMaster", null, state =>
    {
        // The reply brings only the gems that are left, so the changed posts are fetched anew. The
        // caller's onDone goes along with that second request instead of being called here.
        if (state == GuildOperationState.OK) Client.Guild.GetMyGuildInfo(onDone);
        else onDone?.Invoke(state);
    }, static reply => Client.Me.Gem.SetAmount(reply[0].AsInt()));

    public void GetEventLog(Action<GuildOperationState, List<GuildLog>?> onDone) => Fetch(GuildCheck.NotMyGuild(this), "GetEventLog", null,
        onDone, static reply => reply[0].AsArray().ToList(static entry => new GuildLog(entry.AsObject())));

    /// <summary>Takes the day's salary.</summary>
    public void GetDailyReward(Action<GuildOperationState, List<RewardItemInfo>?>? onDone) =>
        Fetch(CheckOperationState(GuildCheck.NotMyGuild(this), GuildCheck.AlreadyGotReward(this)), "GetDailyReward", null, onDone, reply =>
        {
            // Set before the event goes out, so that listeners already see the salary as taken.
            TodayGetGuildReward = true;
            // The reply has the rewards second, while Receive takes them first.
            var rewards = Client.Bag.Receive(reply[1].GetArray(), reply[0]);
            Client.EventMgr.SendEvent(EventEnum.Guild_GetDailyReward, []);
            return rewards;
        });

    public void GetRequestJoinList(Action<GuildOperationState, List<GuildRequestJoin>?>? onDone) =>
        Fetch(OfficerState, "GetRequestJoinList", null, onDone, reply =>
        {
            // The same list is refilled and handed out each time, so whoever keeps it sees its
            // content change with the next fetch.
            RequsetList.Clear();
            RequsetList.AddRange(reply[0].AsArray().Select(profile => new GuildRequestJoin(profile.AsObject(), this)));
            Client.Guild.NewRequestMark.ChangeNotify(RequsetList.Count > 0);
            return RequsetList;
        });

    public void ChangeNotice(string notice, Action<GuildOperationState>? onDone) =>
        Ask(OfficerState, "ChangeNotice", [notice], onDone, _ => Notice = notice);

    public void ChangeName(string name, Action<GuildOperationState>? onDone) => Ask(OfficerState, "ChangeName", [name], onDone, reply =>
    {
        // The balance comes from the reply; no price is subtracted here.
        Client.Me.Gem.SetAmount(reply[0].AsInt());
        Name = name;
    });

    public void ChangeSetting(int iconID, GuildJoinPolicy joinPolicy, int requireLevel, Action<GuildOperationState>? onDone) =>
        Ask(OfficerState, "ChangeSetting", [iconID, (int)joinPolicy, requireLevel], onDone, _ =>
        {
            // The setter swaps the picture through Client.Icon; the frame stays.
            IconID = iconID;
            JoinPolicy = joinPolicy;
            RequireLevel = requireLevel;
        });
}
