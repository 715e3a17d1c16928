using OrvPlugin.Tests;
using Realm.Actions;
using Realm.Modules;

namespace Game.Tests.Features;

/// <summary>Has residents do to the player what otherwise only real players do, by the rules that hold for those.</summary>
sealed class CompanyActions : ModuleActions
{
    public void Say(int resident, string text) => Of<PublicChatActions>(resident).Send(text);
    public void Shout(int resident, string text) => Of<AcrossChatActions>(resident).Send(text);
    public void Whisper(int resident, string text) => Of<PrivateChatActions>(resident).Send(Me.Profile.ID, text);
    public void Knock(int resident) => Of<FriendActions>(resident).Request(Me.Profile.ID);
    public void SendSta(int resident) => Of<FriendActions>(resident).SendSta(Me.Profile.ID);

    public JArray IsThere(int player) => [PresenceOf(player)["Online"].Copy()];

    /// <summary>So much stamina has come from friends today.</summary>
    public void TakeToday(int amount) => Me.Today[ModFriend.TakenKey] = amount;

    /// <summary>Gives an item, or the artifact for which it stands.</summary>
    public void Present(int resident, int item, int amount)
    {
        var giver = Of<FriendActions>(resident);
        var row = Request.BagOf(giver.Me).Give(item, amount);
        if (row is [_, _, JArray and [var artifact]]) giver.GiveArtifact(Me.Profile.ID, artifact["ID"].AsInt(), artifact["Index"].AsInt());
        else giver.GiveItem(Me.Profile.ID, item, amount);
    }

    /// <summary>A mail in the player's name; games have no way to write one.</summary>
    public void Mail(string playerID, string title, string text, int item, int amount) =>
        Other<MailActions>(playerID).Send(title, text, [new(item, amount)], Me.Profile.Nickname);

    /// <summary>Gives the profiles of residents from the highest down, some levels apart.</summary>
    public JArray Some(int count) =>
        [JArray.From(Residents.All.Reverse().Where(static (_, place) => place % 7 == 0).Take(count), resident => ProfileOf(resident.ID))];
}

static class Company
{
    /// <summary>So many residents, all high enough to have friends.</summary>
    public static PlayerInfo[] Some(int count)
    {
        PlayerInfo[] residents = [];
        Client.DataPack.Ask("Company", "Some", [count], Assert.True, reply =>
            residents = reply[0].AsArray().ToArray(static profile => PlayerInfo.From(profile.AsObject())));
        Settle();
        return residents;
    }

    /// <summary>Has a resident do one of the <see cref="CompanyActions"/>.</summary>
    public static void Let(PlayerInfo resident, string action, params JToken[] more) =>
        Client.DataPack.Ask("Company", action, [int.Parse(resident.PlayerID), .. more], null);

    /// <summary>Waits for all replies, and for what the realm has told after the last.</summary>
    public static void Settle()
    {
        bool isSettled = false;
        ModDataPack.Unasked(() => Client.System.SyncTime(_ => isSettled = true), canWait: true); // behind all that waits
        Engine.World.Current.StepUntil(() => isSettled);
    }
}
