using System.Globalization;

namespace GameClient;

/// <summary>Who waits in a level: its waves, and the road line of the scene along which they are met.</summary>
public sealed class LevelData : IToJson
{
    public LevelData() { }

    /// <summary>A wave that can't be fought is left out with a line in the log.</summary>
    public LevelData(JObject json)
    {
        RoadLine = json["RoadLine"].AsInt();
        EnemyGroups = [.. json["EnemyGroups"].AsArray().Select(static group => group.AsObject()).Where(CanBeFought)
            .Select(static group => new EnemyGroup(group))];
    }

    public LevelData(LevelData other)
    {
        RoadLine = other.RoadLine;
        EnemyGroups = Array.ConvertAll(other.EnemyGroups, static group => new EnemyGroup(group));
    }

    public int RoadLine { get; set; }
    public EnemyGroup[] EnemyGroups { get; set; } = [];

    /// <summary>The enemies of all waves, in order.</summary>
    public IEnumerable<EnemyDef> Enemies => EnemyGroups.SelectMany(static group => group.Enemys);

    /// <summary>Forgets all that belongs to one battle, so that it serves the next.</summary>
    public void Release()
    {
        foreach (var enemy in Enemies) enemy.Release();
        foreach (var group in EnemyGroups)
        {
            group.Team = null;
            group.Finished = false;
        }
    }

    public JObject ToJson() => new() { ["RoadLine"] = RoadLine, ["EnemyGroups"] = JArray.From(EnemyGroups) };

    static bool CanBeFought(JObject group)
    {
        var enemies = group["Enemys"].AsArray();
        if (enemies.Count > 0 && enemies.All(static enemy => enemy["Batch"].OptInt(0) >= 0)) return true;
        Log.Error($"[Level] A wave without enemies or with a batch below 0 is left out: {group}");
        return false;
    }
}

/// <summary>One wave of a level.</summary>
public sealed class EnemyGroup : IToJson
{
    public EnemyGroup() { }
    public EnemyGroup(IEnumerable<EnemyDef> enemies) => Enemys = [.. enemies];

    public EnemyGroup(JObject json) : this(json["Enemys"].AsArray().Select(static enemy => new EnemyDef(enemy.AsObject()))) =>
        Camera = json["Camera"].GetString() is not { } text ? json["Camera"].AsInt()
            : text.Split('|').Length == 3 ? 0 : int.Parse(text, CultureInfo.InvariantCulture);

    public EnemyGroup(EnemyGroup other) : this(other.Enemys.Select(static enemy => new EnemyDef(enemy)))
    {
        Camera = other.Camera;
        Team = other.Team;
    }

    /// <summary>The degrees by which the camera turns for this wave.</summary>
    public float Camera { get; set; }

    public EnemyDef[] Enemys
    {
        get;
        set
        {
            field = value;
            EnemyList = [];
            foreach (var enemy in value)
            {
                while (EnemyList.Count <= enemy.AppearBatch) EnemyList.Add([]);
                EnemyList[enemy.AppearBatch].Add(enemy);
            }
        }
    } = [];

    /// <summary>The same enemies by their batches; a batch that nobody names is empty.</summary>
    public List<List<EnemyDef>> EnemyList { get; private set; } = [];

    /// <summary>The other player's team, where the wave was made of one.</summary>
    public TeamInfo? Team { get; set; }

    /// <summary>Whether it was dealt with before this battle, and is passed by.</summary>
    public bool Finished { get; set; }

    public JObject ToJson() => new() { ["Camera"] = (int)Camera, ["Enemys"] = JArray.From(Enemys) };
}
