using System.Numerics;

namespace Game;

/// <summary>A party that marches down a road as one: an unseen point that goes ahead, and heroes who keep their places round it.</summary>
public sealed class HeroGroup : Component
{
    const float Instantly = 1e6f, RoadLength = 180, Lead = 5, NearFightSpeed = 0.9f;

    public float groupMoveSpeed = 5, alreadyArriveDistance = 0.2f;

    public static HeroGroup? instance { get => field.OrNull(); private set; }

    public List<HeroFormationController> players { get; } = [];

    /// <summary>Those who hear when the party draws near.</summary>
    public List<Enemy> enemies { get; } = [];

    public bool inBattle { get; private set; }

    /// <summary>Sent with false when it slows down before a fight and with true when it marches on; the camera listens.</summary>
    public event Action<bool>? OnMarchChange;

    [NotASetting]
    public Vector3 RoadLineEndPoint
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (agent.Enabled) agent.SetTarget(value);
        }
    }

    // Without a radius it makes nobody step aside.
    Agent agent => field ??= Node.Add<Agent>(made =>
    {
        made.Enabled = false;
        made.Radius = 0;
    });

    /// <summary>Null when there is one already.</summary>
    public static Node? CreateHeroGroup(Vector3 position, Quaternion rotation, Vector3 endPoint = default)
    {
        if (instance != null)
        {
            Log.Error("heroGroup already exists");
            return null;
        }
        var group = new Node("HeroGroup") { WorldPosition = position, WorldRotation = rotation, Tag = LayerManager.heroGroupTag };
        group.Add<HeroGroup>().RoadLineEndPoint = endPoint;
        return group;
    }

    public void AddHero(Hero hero) => AddHero(hero.heroFormationController);

    public void AddHero(HeroFormationController player)
    {
        if (!players.Contains(player)) players.Add(player);
        player.characterControl.ChangeMoveSpeed(groupMoveSpeed, true);
    }

    public void MoveForwardWithSpeed(float speed)
    {
        agent.Speed = speed;
        agent.SetTarget(RoadLineEndPoint);
    }

    public void OnBattlePreparationEnter()
    {
        agent.Speed = groupMoveSpeed * NearFightSpeed;
        OnMarchChange?.Invoke(false);
        foreach (var player in players) player.OnBattlePreparationEnter();
        foreach (var enemy in enemies) enemy.OnBattlePreparationEnter();
    }

    public void OnBattleEnter()
    {
        agent.Stop();
        inBattle = true;
        foreach (var player in players) player.OnBattleEnter();
    }

    public void OnBattleOver()
    {
        if (GameManager.ins is not { NotInBattle: true }) return;
        agent.Enabled = true;
        inBattle = false;
        MoveForwardWithSpeed(groupMoveSpeed);
        OnMarchChange?.Invoke(true);
        foreach (var player in players) player.OnBattleOver();
    }

    /// <summary>Takes the way in which the heroes stand now for their formation, a little ahead of the group.</summary>
    public void Realign()
    {
        if (players.Count == 0) return;
        float shift = players.Count <= 5 ? Node.WorldPosition.Z - players.Average(static player => player.Position.Z) : 0;
        foreach (var player in players)
        {
            player.Node.WorldPosition += Vector3.UnitZ * shift + Node.Forward * Lead;
            player.relativeLocationWithGroup = player.Position - Node.WorldPosition;
        }
        players[0].Get<Hero>()!.SetControled();
    }

    protected override void OnCreate() => instance = this;

    protected override void OnEnable()
    {
        players.Clear();
        enemies.Clear();
    }

    protected override void OnStart()
    {
        agent.Acceleration = Instantly;
        agent.TurnSpeed = Instantly;
        agent.StoppingDistance = alreadyArriveDistance;
        if (RoadLineEndPoint == default) RoadLineEndPoint = Node.WorldPosition + Vector3.UnitZ * RoadLength;
        OnBattleOver();
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(instance, this)) instance = null;
    }
}
