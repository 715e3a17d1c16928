/*
 * Serves the activities that come round for the whole realm by their schedules. A query lists
 * those that run or are announced, sends the entries whose digest the game doesn't hold, and opens
 * each run's state for the player. Progress, claims and purchases go through the base class, which
 * asks here for a family: lasting tasks keep their state under "_Activity", daily ones under the
 * player's day. Both kinds are found only while the activity runs. Paid orders are delivered once
 * and then booked here and by the newcomers' activities.
 */
using Engine;
using static Realm.Modules.ActivityRows;

namespace Realm.Modules;

/// <summary>The activities of the table "Activity". Each keeps its number from run to run; its version changes with its times.</summary>
sealed partial class ActivityActions : ListedActivityActions
{
    /// <summary>Gives what has changed, and the player's progress in those that are sent or have a third element in the query.</summary>
    public JArray QueryActivity(JArray held)
    {
        var listed = Listed.ToArray();
        var changes = Versions.Changes(held, listed.SelectMany(activity => Describe(activity.Row, activity.Run)));
        var asked = held.Where(static entry => entry is JArray { Count: > 2 }).Select(static entry => entry[0].GetInt()).ToHashSet();
        var states = new JObject();
        foreach (var (row, run) in listed)
        {
            // This comes before the skip, since opening a run notes the deeds done before it; left
            // until later, the deeds in between would be lost to its tasks.
            var state = OpenRun("_Activity", row.ID, run.Start);
            if (!changes[row.ID].IsValid && !asked.Contains(row.ID)) continue;
            // Only these two parts go out; "Own", "Before" and "Round" stay in the player's
            // document.
            states[row.ID] = new JObject { ["Stat"] = state["Stat"].OptObject().Copy(), ["Reward"] = state["Reward"].OptObject().Copy() };
        }
        return [changes, states];
    }

    public void SetDailyTaskStat(int id, string key, JToken value) =>
        (FindDaily(id) ?? throw Refusal.Because(IsOver)).Stat.Keep(key, value);

    public PaidOffersReply GetGiftPackageReward()
    {
        var orders = My<PayActions>().Deliver(PayRoadID.GiftPackage);
        return new(Counts(this), Bag.Rows, Counts(My<LocalActivityActions>()), Goods.Write(orders.SelectMany(static order => order.Goods)));

        JObject Counts(ListedActivityActions shelf)
        {
            var counts = new JObject();
            // Two orders for one offer give two bookings, say with counts 1 and 2; the later
            // replaces the earlier, so the reply holds 2.
            foreach (var (id, task, count, isAll) in shelf.Book(orders, OrderType.GiftPackage))
                counts.OpenObject(id)[task] = new JArray { count, isAll };
            return counts;
        }
    }

    /// <summary>Gives [[activity, task, whether that is all], ...], and the same for newcomers' activities.</summary>
    public JArray GetGrowthFundReward()
    {
        // One delivery serves both shelves, as Book passes over orders whose subject names the
        // other one.
        var orders = My<PayActions>().Deliver(PayRoadID.GrowthFund);
        return [Funds(this), Funds(My<LocalActivityActions>())];

        JArray Funds(ListedActivityActions shelf) =>
            JArray.From(shelf.Book(orders, OrderType.GrowthFund), static fund => new JArray { fund.ID, fund.TaskID, fund.IsAll });
    }

    /// <summary>The activity of a kind that runs now, and its counters. Those of one without tasks only the realm can write.</summary>
    internal (int ID, JObject Stat, long Start)? Running(ActivityType type) =>
        Array.Find(Tables.All<Activity>(), row => row.Type == type && row.When.At(Now) is not null) is { } row
            ? (row.ID, FindLasting(row.ID)!.Stat, row.When.Latest(Now).Start) : null;

    /// <summary>
    /// Stands in the subject of kept orders, as in "Server/12/3"; under another name Book would
    /// pass over those already placed.
    /// </summary>
    protected override string Shelf => "Server";

    protected override TaskFamily? FindLasting(int id)
    {
        // Running relies on this same test of the schedule when it takes the result as not null.
        if (RunOf(id) is not { } run) return null;
        var state = OpenRun("_Activity", id, run.Start);
        return new(TasksOf(id).Where(static task => task.TaskMode == TaskMode.ActivityTask), state, SeenIn(state));
    }

    /// <summary>
    /// Purchases paid before this moment don't use up the limit. The run can't be null here,
    /// because Book has found the family first.
    /// </summary>
    protected override long BeginningOf(int id, int taskID) => IsDaily(id, taskID) ? Me.BeginningOf(Period.Day) : RunOf(id)!.Value.Start;
    protected override TaskFamily? FindFamily(int id, int taskID) => IsDaily(id, taskID) ? FindDaily(id) : FindLasting(id);

    protected override void OnRewarded(int id) => Me.Deeds.Add(FinishTaskChecker.KeyOf(Tables.Find<Activity>(id)!.Type));

    /// <summary>
    /// With DaysAhead 2 a run is listed from 172800 seconds before its start, though its tasks stay
    /// closed until then.
    /// </summary>
    IEnumerable<(Activity Row, Run Run)> Listed => Tables.All<Activity>().SelectMany(row =>
        row.When.AtOrWithin(Now, row.DaysAhead * GameCalendar.Day) is { } run ? [(row, run)] : Array.Empty<(Activity, Run)>());

    bool IsDaily(int id, int taskID) => Tables.Find<ActivityTask>(id, taskID) is { TaskMode: TaskMode.ActivityDailyTask };

    Run? RunOf(int id) => Tables.Find<Activity>(id)?.When.At(Now);

    TaskFamily? FindDaily(int id) => RunOf(id) is null ? null :
        new(TasksOf(id).Where(static task => task.TaskMode == TaskMode.ActivityDailyTask),
            Me.Today.OpenObject("Activity").OpenObject(id), Me.Deeds.Of(Period.Day));

    // Without its script an activity shows what its row says.
    static string ReadScript(Activity row)
    {
        if (row.Script == "") return "";
        if (Resources.FindFile($"{row.Script}.lua") is { } file) return File.ReadAllText(file);
        Log.Error($"[Realm] Activity {row.ID}: there is no script \"{row.Script}\"");
        // A missing script costs only itself; the query goes on with the other activities.
        return "";
    }

    /// <summary>
    /// The version is a digest of all this, so new times, an edited script or another place in the
    /// table sends the entry again.
    /// </summary>
    IEnumerable<JObject> Describe(Activity row, Run run)
    {
        yield return Begin(row.ID, row.Type).Merge(new()
        {
            ["Detail"] = row.Detail, ["DetailPicURL"] = row.Banner, ["GotoBtnText"] = row.GotoBtnText, ["GotoViewName"] = row.GotoViewName,
            ["Lua"] = ReadScript(row),
            ["Task"] = ActivityTask.Describe(TasksOf(row.ID)),
        });
        if (row.Poster == "") yield break;
        // The offset keeps the poster from replacing its own activity, since changes are keyed by
        // number.
        yield return Begin(row.ID + ActivityInfo.PosterOffset, ActivityType.Notice).Merge(new()
        {
            ["Index"] = -row.ID, // the rarer an activity, the further down it stands in the table; its poster hangs in front
            ["Detail"] = row.Poster, ["PicURL"] = row.Banner, ["LoadingPicURL"] = row.Type == ActivityType.Festival ? row.Banner : "",
            ["GotoViewName"] = "AnnouncementDialog", ["GotoViewArgs"] = $"{(int)row.Type}|{row.ID}",
        });

        JObject Begin(int id, ActivityType type) => new()
        {
            ["ID"] = id, ["Type"] = (int)type, ["Tab"] = row.Tab, ["Index"] = Array.IndexOf(Tables.All<Activity>(), row),
            ["Title"] = row.Title, ["IconID"] = row.Icon, ["StartTime"] = run.Start, ["EndTime"] = run.End,
            ["ShowTimeBegin"] = run.Start - row.DaysAhead * GameCalendar.Day, ["ShowTimeEnd"] = run.End,
        };
    }
}
