/*
 * Passes stamina between friends in two steps. SendSta marks the friend as served for today and
 * adds to what waits in the receiver's bond with the sender; GetSta later moves as much of it as
 * the day's limit allows into the player's own stamina.
 */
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
        Residents.Notice(friend.Me.ID, Now);
        if (IsResident(friend.Me.ID)) ReceiveSta(playerID); else friend.ReceiveSta(MyID);
    }

    public FriendStaminaReply GetSta(string playerID)
    {
        var bond = BondWith(playerID);
        Check(bond.ReceivedSta > 0, "没有可领取体力");
        My<StaminaActions>().CheckLimit();
        int limit = Tables.Number("Friend.MostStaADay"), left = limit - Me.Today[ModFriend.TakenKey].OptInt(0);
        // With a limit of 50, 45 taken and 10 waiting, 5 are taken and 5 stay. The lower bound of
        // 1 gives CountToday something to refuse once the limit is reached.
        int taken = Math.Clamp(left, 1, bond.ReceivedSta);
        int today = CountToday(ModFriend.TakenKey, limit, taken, "今日领取的好友体力已达上限");
        var stamina = My<StaminaActions>().Value;
        stamina.Change(taken);
        bond.ReceivedSta -= taken;
        return new(stamina.Value, stamina.RestoreStart, today, bond.ReceivedSta);
    }

    void ReceiveSta(string senderID)
    {
        var bond = BondWith(senderID);
        int waiting = bond.ReceivedSta + Tables.Number("Friend.SendSta");
        // A gift that doesn't fit whole is dropped without a word, though the sender's mark for
        // today stays.
        if (waiting > Tables.Number("Friend.MostWaitingSta")) return;
        bond.ReceivedSta = waiting;
        Push("Friend.OnReceiveSta", new StaminaNews(senderID, waiting));
    }
}
