using System.Numerics;
using OrvPlugin.Update;

namespace Game;

// A player's avatar in town, and what it rides.
public sealed partial class Character
{
    const float TownSpeed = 7;

    const float MountsLength = 3.5f;

    // To the left of whoever digs half turned to the camera; to the right, if it would hide somebody who stands there.
    static readonly Vector3 leftOfDigger = new(2.1f, 0, -1.7f), rightOfDigger = new(-2.6f, 0, 0.9f);

    Node? spade;

    /// <summary>Whose avatar it is; null for all other characters.</summary>
    [NotASetting] public PlayerInfo? playerInfo { get; set; }

    public Node? Mount { get; private set; }

    /// <summary>Where the figure is when it doesn't ride.</summary>
    public Vector3 DefaultPosition { get; private set; }

    /// <summary>Whether the mount does its running.</summary>
    public bool IsRiding => playerInfo?.FollowMount is not null && GameManager.ins == null;

    public void OnApplyInfo(PlayerInfo playerInfo)
    {
        this.playerInfo = playerInfo;
        ShowMount();
    }

    /// <summary>Changes to the mount that the player has chosen now, or to none.</summary>
    public void ChangeMount()
    {
        ShowMount();
        ChangeMoveSpeed();
    }

    /// <summary>Has the avatar dig with a spade, while its mount waits beside it, or stop.</summary>
    public void SetDigging(bool digs)
    {
        if (digs == (spade != null)) return;
        if (spade != null) spade.Destroy();
        spade = digs ? Template.Build("parts/figures/weapons/Spade", Node.Find("GripR")) : null;
        characterState.animator.SetBool("dig", digs);
        if (Mount != null) ShowMount();
    }

    public void ChangeMoveSpeed()
    {
        float faster = playerInfo?.FollowMount?.SpeedUp ?? 0;
        characterControl.ChangeMoveSpeed(TownSpeed + TownSpeed * faster / 100, false);
    }

    internal void SetMountRunning(bool runs)
    {
        if (Mount != null) Mount.GetBelow<Animator>()?.SetBool("run", runs);
    }

    void ShowMount()
    {
        var figure = characterRenderer.BodyScale;
        if (Mount != null)
        {
            Mount.Destroy();
            figure.Position = DefaultPosition;
        }
        DefaultPosition = figure.Position;
        Mount = playerInfo?.FollowMount is { } mount ? GameResources.Load(mount.Data.Model)?.Build(Node) : null;
        characterState.animator.SetBool("sit", Mount != null && spade == null);
        if (Mount == null) return;
        if (spade != null)
        {
            Mount.Position = leftOfDigger;
            if (IsBesideFolk(Mount.WorldPosition)) Mount.Position = rightOfDigger;
            return;
        }
        figure.Position += Mount.Find("Seat") is { } seat ? Node.ToLocal(seat.WorldPosition) : Vector3.UnitY;
        Mount.Get<MountAutoMoving>()?.StartFlowing(figure);
        Mount.Get<SnowFlakeMount>()?.Canrotate = true;
        Mount.Get<MountRotate>()?.canRotate = true;
        SetMountRunning(characterState.IsCurrentState(CharacterFSM.State.Run));
    }

    static bool IsBesideFolk(Vector3 place) => Client.Scene.Npcs.Values.Any(npc =>
        npc.SceneID == Client.Scene.CurrentScene && Vector3.Distance(npc.Position, place) < MountsLength);
}
