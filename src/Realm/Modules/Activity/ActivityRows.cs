/*
 * Gives the shapes of the rows that the activity actions read. Tasks belong to an activity by
 * ActivityID, and both kinds hand their common columns to TaskRow, so a task family treats them
 * alike. Only the realm-wide tasks are described for the game here.
 */
namespace Realm.Modules;

/// <summary>The tables of activities; their heads explain the columns.</summary>
static class ActivityRows
{
    /// <summary>
    /// The order of rows matters: it gives "Index", and the first running row of a type is the one
    /// that Running finds.
    /// </summary>
    public sealed record Activity(int ID, ActivityType Type, int Tab, Schedule When, int DaysAhead, string Title, int Icon, string Banner,
        string Poster, string Script, string GotoBtnText, string GotoViewName, string Detail);

    /// <summary>
    /// TaskType decides how TaskParam is read: a growth fund has its price there, an exchange the
    /// goods to hand over as JSON. For offers TaskGoal is the purchase limit.
    /// </summary>
    public sealed record ActivityTask(int ActivityID, int ID, int RequireLevel, int? RequireTask, string TaskType, string TaskParam,
        int TaskGoal, Goods[] Reward, TaskMode TaskMode, string Name, int Icon, string Description, string GotoViewName,
        string GotoViewArgs)
        : TaskRow(ID, RequireLevel, RequireTask, TaskType, TaskParam, TaskGoal, null, Reward, Name)
    {
        /// <summary>As the game's <see cref="TaskData"/> reads them, by their numbers.</summary>
        public static JObject Describe(IEnumerable<ActivityTask> tasks)
        {
            var all = new JObject();
            foreach (var task in tasks) all[task.ID] = task.Describe();
            return all;
        }

        JObject Describe() => new()
        {
            ["ID"] = ID, ["Name"] = Name, ["Icon"] = Icon, ["Description"] = Description, ["TaskMode"] = (int)TaskMode,
            ["RequireLevel"] = RequireLevel, ["RequireTask"] = RequireTask, ["TaskType"] = TaskType, ["TaskParam"] = TaskParam,
            ["TaskGoal"] = TaskGoal, ["GotoViewName"] = GotoViewName, ["GotoViewArgs"] = GotoViewArgs,
            ["Reward"] = JArray.From(Reward, static goods => new JObject { ["ItemID"] = goods.Item, ["Amount"] = goods.Amount }),
        };
    }

    /// <summary>
    /// The times are counted from the player's creation, so each player has a single run of their
    /// own.
    /// </summary>
    public sealed record LocalActivity(int ID, long StartTime, long EndTime);

    public sealed record LocalActivityTask(int ActivityID, int ID, int RequireLevel, int? RequireTask, string TaskType, string TaskParam,
        int TaskGoal, Goods[] Reward, string Name)
        : TaskRow(ID, RequireLevel, RequireTask, TaskType, TaskParam, TaskGoal, null, Reward, Name);
}
