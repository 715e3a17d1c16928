namespace OrvPlugin.Common;

/// <summary>Draws rows by their weights, which say how often each comes beside the others.</summary>
public static class Lots
{
    /// <summary>One of the rows; that none has weight is a mistake.</summary>
    public static T Draw<T>(this Random chance, IReadOnlyCollection<T> rows, Func<T, int> weight)
    {
        int sum = rows.Sum(weight);
        return sum > 0 ? At(rows, weight, chance.Next(sum))! : throw new InvalidOperationException($"[{typeof(T).FullName}] 权重配置错误");
    }

    /// <summary>The row on which a number below the sum of all weights falls.</summary>
    public static T? At<T>(IEnumerable<T> rows, Func<T, int> weight, int place) =>
        rows.FirstOrDefault(row => (place -= weight(row)) < 0);
}
