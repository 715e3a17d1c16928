namespace Realm.Players;

/// <summary>A piece of equipment, in the bag or on a hero.</summary>
sealed class Piece(JObject json) : Record(json)
{
    public int ID { get => Get(0); set => Set(value); }
    public int Rating { get => Get(1); set => Set(value); }

    /// <summary>How far it is intensified. Its experience may have got further.</summary>
    public int Level { get => Get(0); set => Set(value); }
    public int Exp { get => Get(0); set => Set(value); }

    /// <summary>Tells apart unworn pieces of one kind. A worn piece takes it again when it can.</summary>
    public int Index { get => Get(0); set => Set(value); }
}

/// <summary>The player's equipment that nobody wears, by kind and index.</summary>
sealed class Pieces(Player player)
{
    JObject All => player["Equip"];

    public Piece Find(int id, int index) =>
        All[id] is JObject kind && kind[index] is JObject json ? new(json) : throw Refusal.Because("装备不存在");

    /// <summary>Adds a piece under its index or, when it has none or another has it, the lowest free one. The game does the same.</summary>
    public int Add(Piece piece)
    {
        var kind = All.OpenObject(piece.ID);
        if (piece.Index == 0 || kind[piece.Index] is JObject) piece.Index = kind.FreeIndex();
        kind[piece.Index] = piece.Json;
        return piece.Index;
    }

    public void Remove(Piece piece)
    {
        var kind = All[piece.ID].AsObject();
        kind.Remove($"{piece.Index}");
        if (kind.Count == 0) All.Remove($"{piece.ID}");
    }
}
