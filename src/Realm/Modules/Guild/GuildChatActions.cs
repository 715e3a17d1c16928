namespace Realm.Modules;

/// <summary>The channel that only the members of one guild hear.</summary>
sealed class GuildChatActions : ChatRoomActions
{
    protected override JArray History => My<GuildActions>().Own.Chat;

    protected override void Tell(string name, JArray message) => My<GuildActions>().Tell(My<GuildActions>().Own, name, message);
}
