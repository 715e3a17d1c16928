using Realm.Modules;

namespace Realm.Actions;

/// <summary>One request at work: the documents it has opened and what players are to be told when it has succeeded.</summary>
sealed class Request(RealmState realm)
{
    readonly List<Document> opened = [];
    readonly Dictionary<Player, Bag> bags = [];

    public RealmState Realm => realm;
    public long Now { get; } = realm.Now;

    /// <summary>Messages for players by their numbers, 0 for everybody.</summary>
    public List<(int PlayerID, string Name, JArray Parameters)> Pushes { get; } = [];

    public Document Open(int owner)
    {
        var document = realm.Open(owner);
        if (!opened.Contains(document)) opened.Add(document);
        return document;
    }

    /// <summary>How many days have begun since this part of the world was first asked for.</summary>
    public int AgeOf(string section)
    {
        var part = Open(0)[section];
        if (!part["Since"].IsValid) part["Since"] = Now;
        long passed = realm.Calendar.NextDay(Now) - realm.Calendar.NextDay(part["Since"].AsLong());
        return (int)Math.Max(0, passed / GameCalendar.Day);
    }

    /// <summary>A player's document with its counters of today, or null when there is no such player.</summary>
    public Player? OpenPlayer(int id, bool isNew = false)
    {
        var player = Look(id, isNew);
        player?.RollOver(Now, realm.Calendar);
        return player;
    }

    /// <summary>A player's document to read. Looking begins no new day for them.</summary>
    public Player LookAt(int id) => Look(id, false) ?? throw Refusal.Because("玩家不存在");

    /// <summary>A copy of what a player shows to others.</summary>
    public JObject ProfileOf(int id) => new Guilds(this).Sign(LookAt(id).Profile.Json.Copy().AsObject(), id);

    /// <summary>The player's bag, which remembers what this request has changed.</summary>
    public Bag BagOf(Player player)
    {
        if (!bags.TryGetValue(player, out var bag)) bags.Add(player, bag = new(this, player));
        return bag;
    }

    /// <summary>Does the work and stores its changes together with the rest, or changes nothing at all.</summary>
    public void Do(Action work, Action? storeRest = null)
    {
        try
        {
            work();
            bool hasChanged = false;
            foreach (var document in opened) hasChanged |= document.FindChanges();
            if (hasChanged) realm.Database.Atomically(() =>
            {
                foreach (var document in opened) document.Write();
                storeRest?.Invoke();
            });
            foreach (var document in opened) document.Accept();
        }
        catch
        {
            foreach (var document in opened) document.Revert();
            Pushes.Clear();
            throw;
        }
    }

    Player? Look(int id, bool isNew)
    {
        if (!isNew && !realm.HasPlayer(id) || Open(id) is not Player player) return null;
        if (new Residents(this).Find(id) is { } resident) ResidentDocument.BringUpToDate(player, resident, this);
        else if (player.IsNew) NewPlayer.Fill(player, this);
        return player;
    }
}
