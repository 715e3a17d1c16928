namespace GameUI;

/// <summary>Tells what friends do, and what is said to the player while the chat is closed.</summary>
public sealed class SocialToasts : UIListener
{
    const int LongestMessage = 20;

    public override void Register()
    {
        Toast(EventEnum.Friend_OnRequest, static args => $"“{NameOf(((FriendRequest)args[0]).Player)}”向你发送了好友请求");
        Toast(EventEnum.Friend_OnNewFriend, static args => $"成功添加好友“{NameOf(args[0])}”");
        Toast(EventEnum.Friend_OnDelete, static args => $"您与“{NameOf(args[0])}”已解除好友关系");
        // Their board shows it by itself, and thanks from everybody would drown the answer to a press there.
        Toast(EventEnum.Friend_OnReceiveSta, static (friend, stamina) =>
            UI.Dialog.CurrentScreen is FriendBoard ? null : $"好友“{NameOf(friend)}”向你赠送{stamina}点体力");
        Toast(EventEnum.Friend_OnReceiveGift, static args => $"好友“{NameOf(args[0])}”向你赠送了一份礼物");
        Toast(EventEnum.Friend_OnGiftGet, static args => $"好友“{NameOf(args[0])}”领取了你赠送的礼物");
        Toast(EventEnum.Chat_OnPrivateMsg, static args => args is [ChatMsg { Player.IsMe: false } said, ..] ? Quote(said, "对您说：") : null);
        Toast(EventEnum.Chat_OnGuildMsg, static args => args is [ChatMsg said, ..] ? Quote(said, $"在{GuildToasts.Guild}中说：") : null);
    }

    static string NameOf(object player) => Label.Escape(((PlayerInfo)player).GetNickName());

    static string? Quote(ChatMsg said, string saying)
    {
        if (UI.Dialog.CurrentDialog == UIType.Dialog_ChatBoard) return null;
        return Named(said.Player.GetNickName()) + saying + Label.Escape(Shorten(said.Msg));
    }

    static string Shorten(string text)
    {
        if (text.Length <= LongestMessage) return text;
        int end = char.IsHighSurrogate(text[LongestMessage - 1]) ? LongestMessage - 1 : LongestMessage; // an emoji isn't cut in half
        return text[..end] + "...";
    }
}
