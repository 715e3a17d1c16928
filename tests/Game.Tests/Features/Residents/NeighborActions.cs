using OrvPlugin.Data.Json;
using Realm.Actions;
using Realm.Modules;

namespace Game.Tests.Features;

/// <summary>Lets tests do what other features do with residents, mail and broadcasts.</summary>
sealed class NeighborActions : ModuleActions
{
    public JArray Rivals() => [JArray.From(Residents.All, resident => Of<TeamActions>(resident.ID).Show())];

    public void Mail(string title, string content, JArray attachment, bool autoDestroy) =>
        My<MailActions>().Send(title, content, ReadGoods(attachment), autoDestroy: autoDestroy);

    public void Praise(string deed) => My<BroadcastActions>().Praise(deed);
    public void Announce(int id, string text, int interval, int seconds) =>
        My<BroadcastActions>().Announce(id, text, interval, Now + seconds);
    public void Repeal(int id) => My<BroadcastActions>().Repeal(id);
}
