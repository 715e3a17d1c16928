using System.Numerics;

namespace Game;

/// <summary>Brings the avatar to somebody whom the player has pressed, wherever they go meanwhile. Any other way ends it.</summary>
public sealed class Visit : Component
{
    const float AStep = 1;

    Vector3 aim;

    /// <summary>What opens when the avatar is near.</summary>
    [NotASetting] public Action Arrived { get; set; } = null!;

    [NotASetting] public bool IsUnderWay { get; private set; }

    public void Begin()
    {
        Client.Scene.ResetScene();
        IsUnderWay = true;
        if (!IsNear) Aim();
    }

    public void End() => IsUnderWay = false;

    protected override void OnCreate() => this.Hear((AvatarSteered steered) => { if (steered.IsManual) End(); });

    protected override void OnFrame()
    {
        if (!IsUnderWay) return;
        if (Client.Scene.TargetSceneId != ModScene.DefaultSceneId) End(); // a journey has begun
        else if (!IsNear)
        {
            if (Vector3.Distance(Node.WorldPosition, aim) > AStep) Aim();
        }
        else if (MainUI.IsBare && !NoticeTip.IsAsking) // who looks at something else is waited for
        {
            End();
            Town.Halt();
            Arrived();
        }
    }

    static MainMenuGameCamera Town => MainMenuGameCamera.Ins!;
    bool IsNear => Town.DistanceTo(Node) < Town.DistanceCanChat;

    void Aim()
    {
        aim = Node.WorldPosition;
        Town.MoveToTargetPos(aim, false);
    }
}
