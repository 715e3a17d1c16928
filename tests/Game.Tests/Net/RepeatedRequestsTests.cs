/*
 * Refuses the requests that the game sends by itself and watches whether it sends them again.
 * Refusals asks IsRefused about a request, which turns each name down once per occasion and notes
 * the request in missing; the listener strikes it off when it succeeds. After lets one occasion
 * happen, gives the repeats time and collects what never arrived in lost. The second test covers
 * the other end, a request that is refused for good.
 */
using Game.Tests.Features;
using Game.Tests.Scene;
using Game.Tests.State;
using OrvPlugin.Pack;

namespace Game.Tests.Net;

/// <summary>Nobody could press again for what the game asks by itself.</summary>
public sealed class RepeatedRequestsTests : IDisposable
{
    readonly TestClock clock = new() { Time = new(2024, 1, 3, 12, 0, 0) };
    readonly SignedInStage stage;
    /// <summary>
    /// Names such as "WorldLevel.GetWorldLevel" that have had their refusal on this occasion.
    /// Cleared together with missing, so the same request can't be added there twice.
    /// </summary>
    readonly HashSet<string> refused = [];
    /// <summary>
    /// Keyed by the request and not by its name, so another request of the same name that succeeds
    /// doesn't strike it off.
    /// </summary>
    readonly Dictionary<PackItem, string> missing = [];

    public RepeatedRequestsTests() => stage = new(Account.New, clock: clock);

    public void Dispose() => stage.Dispose();

    [Fact]
    [Logs(RandomPlayActions.No)]
    public void WhatIsRefusedOnceArrivesAllTheSame()
    {
        GuildShortcuts.Join();
        _ = new Refusals(IsRefused);
        Client.EventMgr.AddSysListener((PackAnswered answered) =>
        {
            if (answered.Pack.Success) missing.Remove(answered.Pack);
        });
        // Gathers over all occasions and is checked at the end, so one run names everything that
        // got lost.
        List<string> lost = [];
        After("a login", stage.Return);
        UI.EventMgr.RegisterListener();
        After("coming to the city", static () => Town.Enter(PortalEnum.ZhuCheng));
        After("new levels", static () => Client.DataPack.Ask("RandomPlay", "Rise", null, Assert.True, RandomPlay.RiseTo));
        After("an ascent", static () => Client.DataPack.Ask("RandomPlay", "Ascend", [1], Assert.True, static reply =>
            Client.Me.Level.setAdvancedValue(reply[0].AsInt(), 0)));
        After("a new day", () => clock.Time += TimeSpan.FromDays(1));
        After("a new week", () => clock.Time += TimeSpan.FromDays(7));
        After("a new guild", static () =>
        {
            Client.DataPack.Ask("GuildShortcut", "Leave", null, Assert.True);
            GuildShortcuts.Join(guildID: GuildShortcuts.OnRequest);
        });
        After("another connection", static () => Client.System.SyncAll());
        Assert.Empty(lost);

        void After(string what, Action happens)
        {
            refused.Clear();
            missing.Clear();
            happens();
            stage.Run(3);
            for (int seconds = 0; seconds < 30 && missing.Count > 0; seconds++) stage.Run(1); // an answer may lead to a further request
            // Without this an occasion on which the game asked for nothing would pass without
            // having tested anything.
            Assert.NotEmpty(refused);
            lost.AddRange(missing.Values.Select(request => $"{request} after {what}"));
        }
    }

    [Fact]
    [Logs(RandomPlayActions.No)]
    public void WhatStaysRefusedIsSoonLetBe()
    {
        int asked = 0;
        List<bool> heard = [];
        // The count starts at 0 and is raised before the comparison, so the condition always holds
        // for this action and serves to count. Other requests stop at the name and aren't counted.
        _ = new Refusals(pack => pack.A == "GetWorldLevel" && ++asked > 0);
        Client.DataPack.AskQuietly("WorldLevel", "GetWorldLevel", null, heard.Add);
        stage.Run(50);
        Assert.Empty(heard); // it may come yet
        stage.Run(100);
        // Six requests are the first one and five repeats. After that the caller is told of the
        // failure, exactly once.
        Assert.Equal((6, false), (asked, Assert.Single(heard)));
    }

    // What follows from an answer isn't pressed for either.
    bool IsRefused(PackItem pack)
    {
        string name = $"{pack.M}.{pack.A}";
        bool isByItself = pack.IsUnasked || pack.NotShowWating || PackItem.NowInvokingPack is not null;
        // Adding the name has to come last, because it leaves a mark: a request let through for
        // another reason must not use up its refusal. The second time Add gives false, and the
        // repeat goes through.
        if (!isByItself || pack is { M: "System", A: "Login" or "ReConnect" } || !refused.Add(name)) return false;
        missing.Add(pack, name);
        return true;
    }
}
