using Realm.Modules;

namespace Realm.Actions;

/// <summary>
/// Refuses an action, or all actions of a class, until the player has opened the feature that it belongs to:
/// <c>[Feature("Hero.UpgradeSkill")]</c>. The table "SystemFunc" says what opens it.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
sealed class FeatureAttribute(string name) : Attribute
{
    public void Check(Player player, Request request)
    {
        if (FindLocked(player, request) is { } locked) throw Refusal.Because(locked.Description);
    }

    public bool IsOpen(Player player, Request request) => FindLocked(player, request) is null;

    SystemFunc? FindLocked(Player player, Request request) =>
        FindLocked(name, new(player, request.Realm.Tables, request.Now), request.Realm.Tables);

    // The feature itself, or one before it.
    static SystemFunc? FindLocked(string name, Condition conditions, GameTables tables)
    {
        var row = tables.Find<SystemFunc>(name) ?? throw new KeyNotFoundException($"SystemFunc has no feature \"{name}\"");
        bool isReached = row.RequireType_1 is null && row.RequireType_2 is null
            || Reaches(row.RequireType_1, row.RequireParam_1, row.RequireGoal_1 ?? 0)
            || Reaches(row.RequireType_2, row.RequireParam_2, row.RequireGoal_2 ?? 0);
        return !isReached ? row : row.RequireFunc is null ? null : FindLocked(row.RequireFunc, conditions, tables);

        bool Reaches(string? type, string parameter, int goal) => type is not null && conditions.Progress(type, parameter, goal) >= goal;
    }

    sealed record SystemFunc(string FuncName, string Description, string? RequireFunc, string? RequireType_1, string RequireParam_1,
        int? RequireGoal_1, string? RequireType_2, string RequireParam_2, int? RequireGoal_2);
}
