namespace Realm.Players;

/// <summary>One of the player's heroes, as the game reads it.</summary>
sealed class Hero(JObject json) : Record(json)
{
    public const int EquipCount = 6;

    public int ID { get => Get(0); set => Set(value); }
    public int Rank { get => Get(1); set => Set(value); }
    public int Rating { get => Get(1); set => Set(value); }
    public int Level { get => Get(1); set => Set(value); }
    public int Exp { get => Get(0); set => Set(value); }
    public int MainSkill { get => Get(0); set => Set(value); }
    public int SoulBadge { get => Get(0); set => Set(value); }

    /// <summary>What it wears, by place; null where nothing is.</summary>
    public JArray Equip => List(EquipCount);

    /// <summary>The levels of its skills; which spirit stones and histories are set; its talents.</summary>
    public JArray Skill => List();
    public JArray Spirit => List();
    public JArray History => List();
    public JArray Talent => List();

    /// <summary>Members that grow by themselves, empty at first.</summary>
    public JObject Exclusive => Group();
    public JObject Meridian => Group();
    public JObject Mantra => Group();
}
