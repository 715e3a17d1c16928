/*
 * Asks random strangers for friendship while the list is short, accepts waiting requests, then
 * reloads the friends and exchanges stamina with them.
 */
namespace Game.Tests.Steady;

/// <summary>Makes friends as long as there is room, and sends stamina to and fro.</summary>
sealed class SteadyFriends : SteadyHabit
{
    const int Enough = 20;

    public override void Act()
    {
        if (!IsOpen("Friend")) return;
        if (Client.Friend.FriendList.Count < Enough)
        {
            List<PlayerInfo> found = [];
            // The search yields people besides its success flag, so the callback keeps them in
            // found and passes on the flag alone; null becomes an empty list and nobody is asked.
            Ask(onDone => Client.Friend.FindRandom((isDone, people) =>
            {
                found = people ?? [];
                onDone(isDone);
            }));
            foreach (var stranger in found) Ask(onDone => Client.Friend.RequestFriend(stranger, onDone));
        }
        foreach (var request in Client.Friend.RequestList.ToList()) Ask(request.Accept);
        Look(static onDone => Client.Friend.InitMyFriends(true, onDone));
        AtOnce(static () =>
        {
            foreach (var friend in Client.Friend.GetFriendList())
            {
                if (friend.CanSendSta) Ask(friend.SendSta);
                if (friend.ReceivedSta > 0 && !Client.Me.Stamina.IsReachLimit) Ask(friend.GetSta);
            }
        });
    }
}
