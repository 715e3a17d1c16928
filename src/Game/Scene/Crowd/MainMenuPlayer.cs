using System.Numerics;
using OrvPlugin.Update;

namespace Game;

/// <summary>
/// Another player's figure in the city, with name, artifact, pet and mount. One who is online goes where they really go; the others stroll.
/// Walking up to it opens their card.
/// </summary>
public sealed partial class MainMenuPlayer : CharacterCom, IMainMenuCanBeSelected
{
    const float StoppingDistance = 0.1f;

    HUDText hudName = null!;
    SightWatcher sight = null!;
    Visit visit = null!;

    [NotASetting] public TownPlayerInfo playerInfo { get; private set; } = null!;

    /// <summary>Whether there was no room for it among those who are drawn.</summary>
    [NotASetting] public bool IsHide { get; set { field = value; ShowOrHide(); } }

    static MainMenuGameCamera Town => MainMenuGameCamera.Ins!;

    /// <summary>Null when their figure can't be loaded.</summary>
    public static MainMenuPlayer? CreateMainMenuPlayer(TownPlayerInfo info, Vector3 position, Quaternion rotation, Color nameColor)
    {
        if (GameResources.Load($"hero/{info.Figure.Prefab}") is not { } figure) return null;
        var player = figure.Build(null, made =>
        {
            made.Position = position;
            made.Rotation = rotation;
        }).Add<MainMenuPlayer>();
        player.Dress(info, nameColor);
        return player;
    }

    /// <summary>Whether this figure, its pet and its mount still stand for them.</summary>
    public bool LooksLike(TownPlayerInfo info) => LookOf(info) == LookOf(playerInfo);

    public void SetPlayerInfo(TownPlayerInfo info)
    {
        if (info.GetArtifactID() != (playerInfo?.GetArtifactID() ?? 0)) ArtifactEffect.Hang(info.Artifact, Node);
        playerInfo = info;
        hudName.ShowPlayer(info);
    }

    public void BeSelected()
    {
        if (IsRunning) characterState.ProcessEvent(CharacterFSM.Event.Reach_position); // and waits, unless their player walks on
        visit.Begin();
    }

    public void CancelSelected() => visit.End();
    public void HighLight() { }
    public void CancelHighLight() { }
    public DisplayEntrance? GetDisplayEntrace() => null;
    public Node GetTransform() => Node;

    protected override void OnCreate()
    {
        base.OnCreate();
        this.Hear<PlayersMoved>(SyncPosition);
    }

    protected override void OnFrame()
    {
        StopNearGoal();
        MakeRoom();
    }

    protected override void OnDisable() => MainMenuPlayerManager.Ins?.Leave(this);

    static (int, bool, string?, string?, int?) LookOf(PlayerInfo info) =>
        (info.AvatarID, info.isOnline, info.FollowPet?.Data.Prefab, info.FollowPet?.Data.Name, info.FollowMount?.Data.ID);

    void Dress(TownPlayerInfo info, Color nameColor)
    {
        this.StartWalking(StoppingDistance);
        c.ChangeMoveSpeed(); // before they mount: all walk alike
        c.OnApplyInfo(info);
        LayerManager.SetLayerRecursion(Node, GameLayer.player);
        Get<SoundSource>()!.Enabled = false; // the steps of a whole street would be as loud as the music
        Get<PhysicsBody>()!.Enabled = false;
        Node.Find("Selectable")!.Active = false;
        visit = Node.Add<Visit>(it => it.Arrived = () => ChatPlayerInfoDialog.Show(playerInfo));
        hudName = HUDText.SpawnName(MountPoint.Find(Node, MountPointType.Head), "", nameColor, NameRank.Player);
        SetPlayerInfo(info);
        Menu3DSceneController.ChangePetPrefab(this, info.FollowPet);
        TownFigures.DrawCoarsely(Node);
        if (followPetObj is { } pet)
        {
            TownFigures.DrawCoarsely(pet.Node);
            pet.Get<SoundSource>()!.Enabled = false;
        }
        sight = Node.Add<SightWatcher>(static watcher => watcher.Radius = TownFigures.SightRadius);
        sight.Changed.Add(OnSight);
        ShowOrHide();
        if (!info.isOnline) Node.After(Random.Shared.Next(2, 4), RandomMove);
    }

    void OnSight(bool isSeen)
    {
        if (isSeen) MainMenuPlayerManager.Ins?.Enter(this);
        else MainMenuPlayerManager.Ins?.Leave(this);
        if (IsWorking) ShowOrHide();
    }

    // Out of view it walks on without a body, which then costs nothing to move and to sort out.
    void ShowOrHide()
    {
        bool isShown = sight.IsSeen && !IsHide;
        characterRenderer.BodyScale.Active = hudName.Node.Active = Get<CapsuleCollider>()!.Enabled = isShown;
        c.Mount?.Active = isShown;
        followPetObj?.SetShown(isShown);
    }
}
