/*
 * Holds the trial chapters and levels read from the database, and lays the player's saved teams
 * and results over them. InitData has to run before InitInfo, which walks the chapters to make
 * teams and looks up levels by number. ResetInfo drops only the player's part, ResetData the
 * tables.
 */
using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModTrial Trial => Find<ModTrial>();
}

/// <summary>
/// The names are part of keys: Supply is looked up as the feature "Trial.Supply" and the painting
/// "scenes/trials/supply", so renaming one breaks both.
/// </summary>
public enum TrialType { Supply = 1, Equipment = 2, Weapon = 3 }

/// <summary>The trials: chapters that open by weekday, the stars won in their levels, and a team for each.</summary>
public sealed class ModTrial : ClientModule, ITeamKeeper
{
    readonly OrderedDictionary<int, TrialChapter> chapters = [];
    readonly OrderedDictionary<int, TrialInfo> levels = [];
    readonly Dictionary<int, TeamInfo> teams = [];

    /// <summary>The level of this number, or null.</summary>
    public TrialInfo? this[int mapID] => levels.GetValueOrDefault(mapID);

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("PVE");
    public SystemFunc? GetFunc(TrialType type) => Client.FuncMgr.GetFunc($"Trial.{type}");

    public TrialChapter? GetChapter(int chapterID) => chapters.GetValueOrDefault(chapterID);
    public List<TrialChapter> GetAllChapters(TrialType type) => [.. chapters.Values.Where(chapter => chapter.TrialType == type)];
    public TeamInfo? GetTeam(int chapterID) => teams.GetValueOrDefault(chapterID);
    public IEnumerable<TeamInfo?> TeamsOfToday =>
        chapters.Values.Where(static chapter => chapter.IsPlayable).Select(chapter => GetTeam(chapter.ID));

    /// <summary>The level that is replayed when yesterday's task is found back; null when no chapter of the kind was open.</summary>
    public TrialInfo? GetBestOfYesterday(TrialType type)
    {
        // Levels come chapter by chapter, by index within each. With levels unlocked up to index 4
        // in one chapter and index 1 in the next, the latter's is taken. Index 0 doesn't count
        // there, so a chapter barely begun can't displace an earlier one.
        var offered = GetAllChapters(type).Where(static chapter => chapter.YesterdayCanEnter).SelectMany(static open => open.Trials.Values);
        return offered.LastOrDefault(static level => level is { Unlocked: true, Data.Index: > 0 }) ?? offered.FirstOrDefault();
    }

    public override void InitData(DbAccess db)
    {
        // Chapters go first, because each level's TrialData looks up its chapter here and throws
        // if there is none.
        db.ReadTable("TrialChapter", "ID", chapters, static row => new(row));
        db.ReadTable("Trial", "ID", levels, static row =>
        {
            var level = new TrialInfo(new(row));
            // A second level with the same index in a chapter makes Add throw. Index 0 must exist,
            // as BestLevelOf falls back to that key.
            level.Data.Chapter.Trials.Add(level.Data.Index, level);
            return level;
        });
    }

    public override void InitInfo(JObject json)
    {
        var state = json["Trial"].OptObject();
        foreach (int id in chapters.Keys)
        {
            // Each chapter gets a team even when nothing was saved, so GetTeam gives null only for
            // an unknown chapter or before this has run.
            var team = teams[id] = new();
            if (state.Get($"Team.{id}") is JArray heroes) team.LoadHero(heroes, true);
            if (state.Get($"Pet.{id}") is JObject pet) team.LoadPet(pet);
        }
        foreach (var won in state["Info"].OptObject())
        {
            int level = int.Parse(won.Name!);
            // A saved result whose level is no longer in the table is passed over.
            if (KnownData.Has(this[level], "Trial", level)) levels[level].Init(won.AsObject());
        }
    }

    public override void ResetInfo()
    {
        teams.Clear();
        foreach (var level in levels.Values) level.Reset();
    }

    public override void ResetData()
    {
        chapters.Clear();
        levels.Clear();
    }
}
