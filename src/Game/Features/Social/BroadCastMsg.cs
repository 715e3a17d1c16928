namespace GameClient;

/// <summary>A timed announcement that repeats, news of a player, and a message to all servers.</summary>
public enum BroadCastMsgType { System = 1, Player = 2, AcrossChat = 3 }

/// <summary>A text for everybody. It may hold tags.</summary>
public sealed class BroadCastMsg
{
    public BroadCastMsg() { }

    public BroadCastMsg(JObject json)
    {
        Type = (BroadCastMsgType)json["Type"].AsInt();
        Msg = json["Msg"].AsString();
        Time = Type == BroadCastMsgType.System ? Now : json["Time"].OptLong(0);
        if (Type != BroadCastMsgType.System) return;
        ID = json["ID"].AsInt();
        Interval = json["Interval"].AsInt();
        LastTime = Now;
        StartTime = json["StartTime"].AsLong();
        EndTime = json["EndTime"].AsLong();
    }

    public BroadCastMsgType Type { get; init; }
    public string Msg { get; init; } = "";

    /// <summary>When it was told; of announcements, when the game heard of it.</summary>
    public long Time { get; init; }

    /// <summary>Of announcements only: their number, the seconds between two showings, their time, and their last showing.</summary>
    public int ID { get; }
    public int Interval { get; }
    public long StartTime { get; }
    public long EndTime { get; }
    public long LastTime { get; private set; }

    public bool CanBroadCast => Type == BroadCastMsgType.System && StartTime < Now && Now < EndTime && Now - LastTime >= Interval;
    public bool IsOutTime => Type == BroadCastMsgType.System && Math.Max(Now, LastTime) >= EndTime;

    static long Now => Client.System.NowTimeStamp;

    /// <summary>Has it shown.</summary>
    public void Broadcast()
    {
        LastTime = Now;
        Client.EventMgr.Send(new BroadcastHeard(this));
    }

    /// <summary>Goes behind all that aren't later.</summary>
    public void InsertInto(LinkedList<BroadCastMsg> list) => list.InsertByTime(this, static message => message.Time);
}
