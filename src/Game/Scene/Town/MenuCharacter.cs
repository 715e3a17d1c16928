using System.Numerics;

namespace Game;

/// <summary>The player's own figure in the town, with the name over its head. It remembers where it stood.</summary>
public sealed class MenuCharacter : CharacterCom
{
    const float StoppingDistance = 0.1f;

    static readonly EventEnum[] changesOfName =
    [
        EventEnum.Player_ChangeName, EventEnum.Achieve_ChangeName, EventEnum.Guild_OnInitInfo, EventEnum.Player_ChangeTitle,
        EventEnum.Player_TitleRobed, EventEnum.TimeToShowRankDialog,
    ];

    readonly string saveKey = SavedPosition.Key; // when it goes, its player may have gone before it
    readonly PortalEnum region = Client.Scene.CurrentScene;
    readonly ModEventManager events = Client.EventMgr;
    HUDText _playerHud = null!;

    public static MenuCharacter CreateMenuCharacter(Template figure, Vector3 position, Quaternion rotation)
    {
        var node = figure.Build(null, made =>
        {
            made.Position = position;
            made.Rotation = rotation;
            made.Tag = LayerManager.playerTag;
        });
        LayerManager.SetLayerRecursion(node, GameLayer.player);
        node.Add<Listener>();
        return node.Add<MenuCharacter>();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        this.StartWalking(StoppingDistance);
        c.OnApplyInfo(Client.Me);
        c.ChangeMoveSpeed();
        _playerHud = HUDText.SpawnName(MountPoint.Find(Node, MountPointType.Head), "", TownColors.Player, NameRank.Avatar);
        UpdateShowName(EventEnum.None, []);
        SetArtifact(EventEnum.None, []);
        Client.Scene.HasWalked = true;
    }

    protected override void OnEnable()
    {
        foreach (var change in changesOfName) events.AddListener(change, UpdateShowName);
        events.AddListener(EventEnum.Artifact_SetMain, SetArtifact);
    }

    protected override void OnDisable()
    {
        foreach (var change in changesOfName) events.RemoveListener(change, UpdateShowName);
        events.RemoveListener(EventEnum.Artifact_SetMain, SetArtifact);
        new SavedPosition(Position, region).Save(saveKey);
    }

    void UpdateShowName(EventEnum eventType, object[] args) => _playerHud.ShowPlayer(Client.Me);
    void SetArtifact(EventEnum eventType, object[] args) => ArtifactEffect.Hang(Client.Me.Artifact, Node);
}

public static class TownWalkers
{
    // Each new goal stops a character for a moment, and a quick travel has to begin and end within a few steps.
    const float Acceleration = 400;

    /// <summary>Lets a character walk in the town, where nobody makes room for anybody.</summary>
    public static void StartWalking(this CharacterCom character, float stoppingDistance)
    {
        var control = character.characterControl;
        control.Enabled = true;
        control.EnableAgent();
        control.agent.Radius = 0;
        control.agent.StoppingDistance = stoppingDistance;
        control.agent.Acceleration = Acceleration;
        character.characterState.animator.RealTime = true;
    }
}
