/*
 * Turns the passing of time into events about the chests. InitInfo has CheckHours run on a timer;
 * it compares the time of the check before with today's start and end, so that crossing one of
 * them is reported once, and otherwise repeats a notice at intervals through Broadcast.
 * TreasureNews puts these events into words.
 */
namespace GameClient;

// The hours at which the chests stand, and their announcements. All of it goes by the server's clock, which decides whether one opens.
public sealed partial class ModTreasure
{
    const int CheckSeconds = 2, SecondsAhead = 1800, BroadcastIntervalBefore = 300, BroadcastIntervalProcessing = 600, FirstDelay = 10;

    long lastCheckTime, nextBroadcast;

    public long EventStartTime => Today.Start;
    public long EventEndTime => Today.End;
    public bool IsOpening => Today is var (start, end) && Client.System.IsNowWithin(start, end);

    static (long Start, long End) Today => TreasureRules.HoursOn(Client.System.NowTimeStamp, Client.System.GetMiscValue<int>);

    void CheckHours()
    {
        var (start, end) = Today;
        long now = Client.System.NowTimeStamp, last = lastCheckTime;
        lastCheckTime = now;
        // After ForgetHours the last check is 0, so a player who arrives during the hours gets the
        // start event too.
        if (last < start && IsOpening)
        {
            nextBroadcast = now + FirstDelay;
            Client.EventMgr.SendEvent(EventEnum.BoxEventStart, []);
        }
        else if (last < end && end <= now) Client.EventMgr.SendEvent(EventEnum.BoxEventEnd, []);
        else if (IsOpening) Broadcast(EventEnum.BoxEventProcessing, end - now, BroadcastIntervalProcessing);
        else if (start - SecondsAhead < now && now < start) Broadcast(EventEnum.BoxEventBeforeStart, start - now, BroadcastIntervalBefore);
    }

    void Broadcast(EventEnum news, long secondsLeft, int interval)
    {
        // Zero means that nothing is planned yet: the first notice then comes 10 seconds later,
        // the following ones an interval apart.
        if (nextBroadcast == 0) nextBroadcast = lastCheckTime + FirstDelay;
        if (lastCheckTime < nextBroadcast) return;
        nextBroadcast = lastCheckTime + interval;
        Client.EventMgr.Send(new TreasureHourTold(secondsLeft) { What = news });
    }

    void ForgetHours() => lastCheckTime = nextBroadcast = 0;
}
