using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A month card that lies in the bag; its days begin when it is used, one ticket at a time.</summary>
public sealed class MonthCardTicket(SqlReader row) : ItemData(row)
{
    public override void OnUse(int amount, object[] args, Action<bool>? onDone) =>
        Client.DataPack.Ask("Bag", "UseMonthCardTicket", [ID], onDone, reply =>
        {
            SetAmount(reply[1].AsInt());
            Client.Me.MonthCard.SetDeadLine(reply[0].AsLong());
            Client.EventMgr.Send(new ItemUsed(ID, 1) { What = EventEnum.Item_MonthCardTicket_Use });
        });
}
