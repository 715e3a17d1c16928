using System.Numerics;
using OrvPlugin.Focus;

namespace Game;

/// <summary>
/// The player's eye in the town. It follows the avatar, knows what can be chosen there, and sends the avatar on its ways.
/// </summary>
public sealed partial class MainMenuGameCamera : Singleton<MainMenuGameCamera>, IFollowingCamera
{
    const float QuickSpeed = 100, NearlyThere = 1.5f, ReportSeconds = 1, moveThreshold = 1;

    Vector3 lastPosition;
    float _lastDistance = -1;
    bool isWalking;

    /// <summary>How near the avatar has to be to talk.</summary>
    public float DistanceCanChat = 2;

    /// <summary>Sounds of the place, which are heard when music is.</summary>
    public SoundSource[] Audios = [];

    public Camera Camera => field ??= Get<Camera>()!;

    /// <summary>The avatar.</summary>
    [NotASetting] public CharacterCom? Target { get => field.OrNull(); set; }

    public Node? Followed => Target?.Node;

    public List<IMainMenuCanBeSelected> MainMenuSelecteds { get; } = [];

    /// <summary>Whether the avatar wants to run and doesn't get anywhere.</summary>
    public bool TargetRunningInPlace => Target is not { } avatar
        || avatar.characterState.IsCurrentState(CharacterFSM.State.Run) && avatar.characterControl.agent.Velocity.Length() < 0.2f;

    // Characters come later than the things that stand for them, and are who is visited.
    public IMainMenuCanBeSelected? TryGetSelectedByType(EntranceType type) =>
        MainMenuSelecteds.FindLast(s => s.GetDisplayEntrace()?.type == type);
    public IMainMenuCanBeSelected? TryGetSelectedByNpcId(int npcId) =>
        MainMenuSelecteds.FindLast(s => s.GetDisplayEntrace()?.NpcId == npcId);
    public Node? TryGetSelectedByIndex(int index) => MainMenuSelecteds.ElementAtOrDefault(index)?.GetTransform();

    /// <summary>How far the avatar is from something; without an avatar, out of all reach.</summary>
    public float DistanceTo(Node node) => Target is { } avatar ? Vector3.Distance(avatar.Position, node.WorldPosition) : float.MaxValue;

    /// <summary>For those who ask again and again: whether the avatar can talk to this kind of character, or gets no nearer.</summary>
    public bool AlreadyArrive(EntranceType type)
    {
        if (TryGetSelectedByType(type) is not { } selectable) return false;
        float distance = DistanceTo(selectable.GetTransform());
        bool isThere = distance <= DistanceCanChat || distance == _lastDistance;
        _lastDistance = isThere ? -1 : distance;
        return isThere;
    }

    public void MoveToTargetPos(Vector3 targetPos, bool useShoes)
    {
        if (Target is not { } avatar) return;
        if (useShoes) avatar.characterControl.ChangeMoveSpeed(QuickSpeed, false);
        else avatar.c.ChangeMoveSpeed();
        avatar.characterState.RunTo(targetPos);
        isWalking = true;
        Client.EventMgr.Send(new AvatarMoving(avatar));
    }

    public void MoveToNpc(int npcId, bool useShoes)
    {
        if (TryGetSelectedByNpcId(npcId)?.GetDisplayEntrace() is not { } entrance)
        {
            Log.Error("Npc 不存在");
            return;
        }
        var place = entrance.Node.WorldPosition;
        if (!useShoes && (entrance.IsFamiliar || TownErrand.For(entrance) is RingErrand)) ComeNear(place);
        MoveToTargetPos(place, useShoes);
    }

    public void MoveToPortal(PortalEnum sceneId)
    {
        if (PortalItem.GetPortal(sceneId) is { } portal) MoveToTargetPos(portal.Node.WorldPosition, false);
        else Log.Error("传送门不存在");
    }

    /// <summary>Has the avatar stand where it is.</summary>
    public void Halt()
    {
        isWalking = false;
        Target?.characterState.ProcessEvent(CharacterFSM.Event.Reach_position);
        Target?.c.ChangeMoveSpeed();
    }

    /// <summary>Puts the avatar on the ground nearest to a place, at once.</summary>
    public void ResetTargetPos(Vector3 targetPos) => Target?.characterControl.agent.Warp(SpawnRule.OnGround(targetPos));

    /// <summary>Holds the avatar at a place for half a second, against whatever still pushes it.</summary>
    public IEnumerator<Wait> MovingDelay(Vector3 targetPos)
    {
        for (int i = 0; i < 10; i++)
        {
            yield return Wait.Seconds(0.05f);
            ResetTargetPos(targetPos);
        }
    }

    /// <summary>Plays a clip with the camera, which leaves the avatar for that long. Gives the seconds.</summary>
    public float AnimateCamera(string anim)
    {
        if (Resources.Load<Clip>(anim) is not { } clip) return 0;
        Node.GetOrAdd<Animator>().Clip = clip;
        SetGlanceAnimation(true);
        Node.After(clip.Length, () => SetGlanceAnimation(false));
        return clip.Length;
    }

    public void SetGlanceAnimation(bool enable) => Get<Animator>()?.Enabled = enable;

    protected override void OnEnable()
    {
        FocusInputListener.Ins?.Steer += Steer;
        if (AudioController.Instance is not { } audio) return;
        audio.OnMusicChange += OnMusicChange;
        OnMusicChange(audio.IsMusicOn);
    }

    protected override void OnStart() => Every(ReportSeconds, CheckedMove);

    protected override void OnFrame()
    {
        if (Target is not { } avatar || !Client.IsInited) return;
        ReadPointer(avatar);
        if (!isWalking || avatar.characterControl.agent.RemainingDistance >= NearlyThere) return;
        isWalking = false;
        avatar.c.ChangeMoveSpeed();
        Client.Scene.EndWalk();
    }

    protected override void OnDisable()
    {
        isPress = false;
        FocusInputListener.Ins?.Steer -= Steer;
        if (AudioController.Instance is { } audio) audio.OnMusicChange -= OnMusicChange;
    }

    void OnMusicChange(bool enable)
    {
        foreach (var source in Audios) source.Enabled = enable;
    }

    /// <summary>Lets other players know where the avatar has gone.</summary>
    void CheckedMove()
    {
        if (Target is not { Position: var place } || !Client.IsInited) return;
        if (Vector3.Distance(place, lastPosition with { Y = place.Y }) <= moveThreshold) return;
        lastPosition = place;
        Client.Friend.UploadPosition((int)(place.X * 1000), (int)(place.Y * 1000), (int)(place.Z * 1000), (int)Client.Scene.CurrentScene);
    }
}
