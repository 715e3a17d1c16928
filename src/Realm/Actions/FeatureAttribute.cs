namespace Realm.Actions;

/// <summary>
/// Refuses an action, or all actions of a class, until the player has opened the feature that it belongs to:
/// <c>[Feature("Hero.UpgradeSkill")]</c>. The table "SystemFunc" says what opens it.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
sealed class FeatureAttribute(string name) : Attribute
{
    public void Check(Player player, GameTables tables)
    {
        if (FindLocked(name, player, tables) is { } locked) throw Refusal.Because(locked.Description);
    }

    // The feature itself, or one before it.
    static SystemFunc? FindLocked(string name, Player player, GameTables tables)
    {
        var row = tables.Find<SystemFunc>(name) ?? throw new KeyNotFoundException($"SystemFunc has no feature \"{name}\"");
        bool isReached = row.RequireType_1 is null && row.RequireType_2 is null
            || Reaches(row.RequireType_1, row.RequireGoal_1) || Reaches(row.RequireType_2, row.RequireGoal_2);
        return !isReached ? row : row.RequireFunc is null ? null : FindLocked(row.RequireFunc, player, tables);

        bool Reaches(string? condition, int? goal) => condition is not null && Condition.Progress(player, tables, condition) >= (goal ?? 0);
    }

    sealed record SystemFunc(
        string FuncName, string Description, string? RequireFunc, string? RequireType_1, int? RequireGoal_1, string? RequireType_2,
            int? RequireGoal_2);
}
