namespace Realm.Players;

/// <summary>The level that experience reaches from level 0 on, exactly as in the game.</summary>
/// <param name="completeAt">The experience at which a level is complete.</param>
sealed class StepLevel(int highest, Func<int, int> completeAt) : LevelModel(0, 0)
{
    public override int MinLevel => 0;
    public override int MaxLevel => highest;
    public override int GetExpByLevel(int level) => completeAt(level);

    public static StepLevel At(long exp, int highest, Func<int, int> completeAt)
    {
        var level = new StepLevel(highest, completeAt);
        level.SetExp((int)Math.Min(exp, int.MaxValue));
        return level;
    }
}
