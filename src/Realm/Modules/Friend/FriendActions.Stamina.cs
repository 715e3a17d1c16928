namespace Realm.Modules;

// The stamina that friends send each other once a day. It costs the sender nothing.
sealed partial class FriendActions
{
    /// <summary>Residents send some back at once.</summary>
    public void SendSta(string playerID)
    {
        var friend = Friend(playerID);
        CheckHeardBy(friend);
        var sent = Me.Today.OpenObject("Friend");
        Check(sent[$"SendSta_{playerID}"].IsNone, "今日体力已经送过啦");
        sent[$"SendSta_{playerID}"] = true;
        Me.Deeds.Add("PresentStamina");
        if (IsResident(friend.Me.ID)) ReceiveSta(playerID); else friend.ReceiveSta(MyID);
    }

    /// <summary>Gives the player's stamina. What is beyond the day's limit waits for the next day.</summary>
    public JArray GetSta(string playerID)
    {
        var bond = BondWith(playerID);
        Check(bond.ReceivedSta > 0, "没有可领取体力");
        My<StaminaActions>().CheckLimit();
        CountToday("Friend_GotSta", Tables.Number("Friend.MostStaADay"), bond.ReceivedSta, "今日领取的好友体力已达上限");
        var stamina = My<StaminaActions>().Value;
        stamina.Change(bond.ReceivedSta);
        bond.ReceivedSta = 0;
        return [stamina.Value, stamina.RestoreStart];
    }

    void ReceiveSta(string senderID)
    {
        var bond = BondWith(senderID);
        int waiting = bond.ReceivedSta + Tables.Number("Friend.SendSta");
        if (waiting > Tables.Number("Friend.MostWaitingSta")) return;
        bond.ReceivedSta = waiting;
        Push("Friend.OnReceiveSta", [senderID, waiting]);
    }
}
