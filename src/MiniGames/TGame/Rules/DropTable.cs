using OrvPlugin.Data.JsonLiteDB;
using OrvPlugin.ScriptHost;
using OrvPlugin.Update;

namespace TGame;

/// <summary>
/// Which numbers fall in, by the highest number merged. A row of the table is [that number, value, weight, value, weight, ...].
/// </summary>
public sealed class DropTable
{
    const int KeyAtFirst = 5;
    const string TrialFile = "drop.json";

    readonly SortedList<int, List<(int UpTo, int Value)>> rowMap = [];

    public DropTable(string json)
    {
        var store = new JsonLiteDB();
        store.Load(json);
        var table = store["drop"] ?? throw new FormatException("There is no table \"drop\"");
        for (int i = 0; i < table.RowsCount; i++)
        {
            var row = table.GetRow(i)!;
            var pairs = rowMap[row[0].AsInt()] = [];
            for (int at = 1, sum = 0; at + 1 < row.Count && row[at].IsValid; at += 2)
            {
                sum += row[at + 1].OptInt(0);
                pairs.Add((sum, row[at].OptInt(0)));
            }
        }
    }

    /// <summary>The shipped table; a developer may try another one from the working directory.</summary>
    [NotForScripts]
    public static DropTable LoadTable(bool isDeveloper)
    {
        if (!isDeveloper || !File.Exists(TrialFile)) return new(GameResources.Load<TextResource>("TGame/drop")!.Text);
        Log.Info("使用外部掉落配置");
        return new(File.ReadAllText(TrialFile));
    }

    /// <summary>A number without a row takes the nearest row below it. Nothing less than 1 is drawn, which would leave a hole.</summary>
    public int Draw(int highestMerged, Random random)
    {
        int wanted = highestMerged == 0 ? KeyAtFirst : highestMerged;
        var row = rowMap[rowMap.Keys.LastOrDefault(key => key <= wanted, rowMap.Keys[0])];
        int lot = random.Next(Math.Max(row.LastOrDefault().UpTo, 0));
        return Math.Max(row.Find(pair => pair.UpTo > lot).Value, 1);
    }
}
