using Realm.Actions;
using Realm.Modules;

namespace Game.Tests.Features;

/// <summary>Lets tests do what other features do with residents, mail and broadcasts.</summary>
sealed class NeighborActions : ModuleActions
{
    /// <summary>So many residents, from the strongest.</summary>
    public JArray Rivals(int count) => [JArray.From(Residents.All.Reverse().Take(count), resident => Of<TeamActions>(resident.ID).Show())];

    /// <summary>Leaves the strongest with a power that an earlier version has written.</summary>
    public void Underrate() => Of<NeighborActions>(Residents.All.MaxBy(static resident => resident.Power)!.ID).Me.Profile.BattlePower = 1;

    public JArray ScoreOn(string ranking) => [OpenRanking(ranking).ScoreOf(Me.ID)];
    public void Score(string ranking, int score) => OpenRanking(ranking).Enter(Me.ID, score);

    public void MailTo(string playerID, string title, JArray attachment) =>
        Other<MailActions>(playerID).Send(title, "见字如面。", ReadGoods(attachment));

    public void Mail(string title, string content, JArray attachment, bool autoDestroy) =>
        My<MailActions>().Send(title, content, ReadGoods(attachment), autoDestroy: autoDestroy);

    /// <summary>Sends a prize that falls due at each of these times.</summary>
    public void Award(int first, int last, JArray attachment)
    {
        for (int time = first; time <= last; time++) My<MailActions>().Send("赏钱", "见字如面。", ReadGoods(attachment), sentAt: time);
    }

    /// <summary>Takes back the prizes since a time, and gives how many that were.</summary>
    public JArray TakeBack(int since)
    {
        Me["Neighbor"]["Early"] = My<MailActions>().TakeBack(since);
        return [Me["Neighbor"]["Early"].AsArray().Count];
    }

    public void PutBack() => My<MailActions>().PutBack(Me["Neighbor"]["Early"].AsArray());

    public void Crown(string arena) => My<ArenaRankingActions>().Crown(arena);
    public void Praise(string deed) => My<BroadcastActions>().Praise(deed);
    public void Announce(int id, string text, int interval, int seconds) =>
        My<BroadcastActions>().Announce(id, text, interval, Now + seconds);
    public void Repeal(int id) => My<BroadcastActions>().Repeal(id);
}
