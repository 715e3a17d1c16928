/*
 * Checks who hears an event, in what order and for how long, by letting listeners append lines to
 * `heard` and comparing the whole list. An event goes out either as an `EventEnum` with an array
 * of values or as a typed record through `Send`, and both ways reach both kinds of listener.
 * Listeners differ in lifetime: those of services outlast `ResetData`, and those added with
 * `ListenUntilReset` end at `ResetInfo`.
 */
namespace Game.Tests.Core;

public sealed class ModEventManagerTests : IDisposable
{
    readonly World world = new();
    readonly ModEventManager events;
    readonly List<string> heard = [];

    public ModEventManagerTests() => events = new Node().Add<ModEventManager>();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Writes the type that was sent, not the one listened to, so a listener of `AllEvent` shows
    /// that it got `OpenBox`.
    /// </summary>
    Action<EventEnum, object[]> Hear(string who) => (type, args) => heard.Add($"{who} {type} {args.Length}");

    [Fact]
    [Logs("A listener of OpenBox failed")]
    public void ServicesHearBeforeFeaturesAndOneFaultStopsOnlyItsGroup()
    {
        // Features are added before services and still hear after them, so the order expected
        // below can't come from the order of adding.
        events.AddListener(EventEnum.AllEvent, Hear("feature/all"));
        events.AddListener(EventEnum.OpenBox, Hear("feature"));
        events.AddSysListener(EventEnum.AllEvent, Hear("service/all"));
        // Throws between two service listeners: the one added after it must stay silent, while the
        // features still hear.
        events.AddSysListener(EventEnum.OpenBox, (_, _) => throw new InvalidOperationException());
        events.AddSysListener(EventEnum.OpenBox, Hear("after the fault"));

        events.SendEvent(EventEnum.OpenBox, [1, 2]);
        Assert.Equal(["service/all OpenBox 2", "feature OpenBox 2", "feature/all OpenBox 2"], heard);

        heard.Clear();
        // `AllEvent` and `None` serve only for listening or as a blank, so sending them reaches
        // nobody, not even who listens to `AllEvent`.
        events.SendEvent(EventEnum.AllEvent, []);
        events.SendEvent(EventEnum.None, []);
        Assert.Empty(heard);

        events.ResetData();
        events.SendEvent(EventEnum.OpenBox, []);
        Assert.Equal(["service/all OpenBox 0"], heard);
    }

    [Fact]
    [Logs("A listener of Item_Sell failed", "ItemSold.Amount needs")]
    public void ScriptsHearAndSendAsAListWhatTheGameKnowsByNames()
    {
        events.AddListener(EventEnum.AllEvent, (_, values) => heard.Add(string.Join(' ', values)));
        events.AddListener((ItemSold sold) => heard.Add($"{sold.Amount} for {sold.Gold}"));
        events.AddListener((WaveChanged change) => heard.Add($"{change.What} {change.TimesPlayed}"));

        // The typed listener hears first, "2 for 100", then the list of the record's values in
        // order, "7 2 100".
        events.Send(new ItemSold(7, 2, 100));
        // `TimesPlayed` isn't given here, so the typed line ends in a space and the list has three
        // values; the next wave gives 8 and its list has four. `What` chooses the event and isn't
        // among the values.
        events.Send(new WaveChanged(GameMode.Trial, 5, 1) { What = EventEnum.GameScene_EndWave });
        events.Send(new WaveChanged(GameMode.Campaign, 5, 1, 8) { What = EventEnum.GameScene_StartWave });
        events.SendEvent(EventEnum.Item_Sell, [7L, 3L, 9d]); // numbers as Lua has them
        // "many" can't become an `Amount`, so the typed listener is passed over with a log, while
        // listeners of lists get the values as they came.
        events.SendEvent(EventEnum.Item_Sell, [7L, "many", 9L]);
        Assert.Equal(["2 for 100", "7 2 100", "GameScene_EndWave ", "Trial 5 1", "GameScene_StartWave 8", "Campaign 5 1 8",
            "3 for 9", "7 3 9", "7 many 9"], heard);
        // Without `What` there is no event to send it as, and with two values for three the record
        // can't be filled. Both throw at the sender instead of being logged.
        Assert.Throws<ArgumentException>(() => events.Send(new WaveChanged(GameMode.Trial, 5, 1)));
        Assert.Throws<ArgumentException>(() => events.SendEvent(EventEnum.Item_Sell, [7, 3]));
    }

    [Fact]
    public void WhatModulesHearEndsWithThePlayersState()
    {
        events.ListenUntilReset(EventEnum.OpenBox, Hear("module"));
        events.AddListener(EventEnum.OpenBox, Hear("screen"));
        events.ResetInfo();
        events.SendEvent(EventEnum.OpenBox, []);
        Assert.Equal(["screen OpenBox 0"], heard);
    }

    [Fact]
    public void AListenerAddedTwiceAndRemovedOnceHearsOnce()
    {
        var listener = Hear("it");
        events.AddListener(EventEnum.OpenBox, listener);
        events.AddListener(EventEnum.OpenBox, listener);
        events.RemoveListener(EventEnum.OpenBox, listener);
        // Removing from an event the listener was never added to must do no harm. For `OpenBox`
        // two were added and one removed, which leaves one.
        events.RemoveListener(EventEnum.PaySuccess, listener);
        events.SendEvent(EventEnum.OpenBox, []);
        Assert.Single(heard);
    }
}
