using Realm.Actions;
using Realm.Modules;

namespace Realm.Tests;

/// <summary>Actions that only tests know.</summary>
sealed class ProbeActions : ModuleActions
{
    public void Spend(int gold) => Bag.Take(101, gold);

    public void SpendAndFail(int gold)
    {
        Bag.Take(101, gold);
        World["Probe"]["Spent"] = gold;
        throw new InvalidOperationException("meant to fail");
    }

    public void Receive(int item, int amount) => Bag.Give(item, amount);

    /// <summary>Leaves the player with what an earlier, higher limit allowed.</summary>
    public void Hoard(int item, int amount) => Me["Bag"][item]["Amount"] = amount;

    public JArray Gold() => [Bag.AmountOf(101), World["Probe"]["Spent"].OptInt(0)];

    public JArray GoldOf(int playerID) => Of<ProbeActions>(playerID).Gold();

    public void Greet(int playerID, string words) => Of<ProbeActions>(playerID).Hear(Me.Profile.ID, words);

    public void Shout(int length) => PushToAll("Probe.OnShout", [new string('x', length)]);

    public void Rise(int level, int vipLevel) => (Me.Profile.Level, Me.Profile.VipLevel) = (level, vipLevel);

    /// <summary>What the player has ordered is sold no more.</summary>
    public void Discontinue()
    {
        foreach (var order in Order.All(Me)) order.ProductID = 99;
    }

    /// <summary>How many pages the file may have; with 1 it can't grow.</summary>
    public void LimitFile(int pages) => Request.Realm.Database.Execute($"PRAGMA max_page_count = {pages}");

    /// <summary>From now on there is no room for another token, though there is for the rest.</summary>
    public void LimitTokens() => Request.Realm.Database.Execute(
        "CREATE TEMP TRIGGER no_room BEFORE INSERT ON main.token BEGIN SELECT RAISE(ABORT, 'no room'); END");

    public void AllowTokens() => Request.Realm.Database.Execute("DROP TRIGGER no_room");

    public void Keep(int length) => Me["Probe"]["Long"] = new string('x', length);

    /// <summary>A section that is a list, and a reset of everything.</summary>
    public JArray CountNotes() => [Me.List("ProbeNotes").Count];
    public void Reset() => Me.Clear();

    [Feature("Probe.Hard")]
    public void Try() { }

    /// <summary>Leaves the player as they were when heroes had less to learn and the stamina ended earlier.</summary>
    public void GoBackToOlderData(int heroID)
    {
        var hero = Heroes.Find(heroID);
        foreach (var places in new[] { hero.Skill, hero.Talent, hero.History, hero.Spirit }) places.RemoveAt(places.Count - 1);
        Me["Stamina"]["Value"] = My<StaminaActions>().Value.Max - 1;
    }

    public void Tire(int stamina) => My<StaminaActions>().Take(stamina);

    public JArray Count()
    {
        foreach (var counters in new[] { Me.Today, Me.Week }) counters["Probe"] = counters["Probe"].OptInt(0) + 1;
        return [Me.Today["Probe"], Me.Week["Probe"]];
    }

    /// <summary>Ends a season, as time does. Gives the one before.</summary>
    public JArray EndSeason()
    {
        int season = World["GlorySeason"]["Probe"].OptInt(0);
        World["GlorySeason"]["Probe"] = season + 1;
        return [season];
    }

    public void Take(int amount, float part, bool isSo, DayOfWeek day, int[] list, string? name = null) { }

    void Hear(string who, string words)
    {
        Me["Probe"][who] = words;
        Push("Probe.OnGreeting", [who, words]);
    }
}
