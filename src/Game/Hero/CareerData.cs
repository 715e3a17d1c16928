using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>What heroes are made for; equipment names several of them by the sum of their numbers.</summary>
public enum CareerType { PAttack = 1, MAttack = 2, PArmor = 4, MArmor = 8 }

/// <summary>A career of heroes.</summary>
public sealed class CareerData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public string Name { get; } = row.GetValue<string>("Name");
    public SpriteData Icon { get; } = row.Sprite("Icon");
    public CareerType CareerType => (CareerType)ID;
}
