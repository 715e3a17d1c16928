namespace GameClient;

/// <summary>A level; reads as its number.</summary>
public partial class LevelModel
{
    public int Level { get; set; }

    public static implicit operator int(LevelModel model) => model.Level;

    public override string ToString() => Level.ToString();
}
