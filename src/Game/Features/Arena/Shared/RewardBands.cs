using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>What the places up to <see cref="Ranking"/> get that no better band covers.</summary>
public sealed record RankingReward(int Ranking, List<ItemAmount> Items);

/// <summary>A table of rewards by places, the best band first.</summary>
public sealed class RewardBands : List<RankingReward>
{
    public void Read(DbAccess db, string table, Func<SqlReader, List<ItemAmount>> items)
    {
        for (var row = db.ReadFullTable(table); row.Read();) Add(new(row.GetValue<int>("Ranking"), items(row)));
    }

    /// <summary>For a table with the columns Item1_ID, Item1_Amount and so on.</summary>
    public void Read(DbAccess db, string table, int items) =>
        Read(db, table, row => row.ItemAmounts("Item{0}_ID", "Item{0}_Amount", 1, items));

    /// <summary>Null without a place, and behind the last band.</summary>
    public RankingReward? Of(int place) => place < 1 ? null : Find(band => band.Ranking >= place);

    /// <summary>The next better band; the last for those who are in none.</summary>
    public RankingReward? Above(int place) => FindLast(band => place < 1 || band.Ranking < place);

    /// <summary>"3", or "4至第10".</summary>
    public string PlacesOf(RankingReward band)
    {
        int first = (Above(band.Ranking)?.Ranking ?? 0) + 1;
        return first == band.Ranking ? $"{first}" : $"{first}至第{band.Ranking}";
    }
}
