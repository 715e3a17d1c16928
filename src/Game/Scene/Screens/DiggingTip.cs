using System.Numerics;
using Game;

namespace GameUI;

/// <summary>
/// Waits until the avatar has come to a place, which a ring marks, and has it dig there for some seconds. Walking by hand gives the search
/// up, unless it is to the ring. Its layout is the part DiggingSign.
/// </summary>
public abstract class DiggingTip : TipUI
{
    public const float DiscoveringTime = 3;
    const float StrokeSeconds = 1, ThrownAfter = 0.7f, HoleDistance = 0.6f;
    const float DegreesOffCamera = -50;

    RewardBoxPos place = null!;
    float timer;
    bool isAsking;

    public Node imgDig = null!;
    public ProgressBar sliderProcess = null!;

    /// <summary>The search's flag in its module; the tip closes as soon as it is off.</summary>
    protected abstract bool IsUnderWay { get; set; }

    /// <summary>How near the avatar has to be.</summary>
    protected virtual float Reach => 2;

    /// <summary>Begins anew for a place; the subclass's Show calls it.</summary>
    protected void SetData(RewardBoxPos site)
    {
        place = site;
        timer = 0;
        GuideRing.HideGuideRing();
        imgDig.Active = false;
    }

    /// <summary>The hole is dug. Always calls back; if the search is still under way then, the digging begins again.</summary>
    protected abstract void Dig(Action onDone);

    protected override void OnCreate() => this.Hear((AvatarSteered steered) =>
    {
        if (steered.IsManual) IsUnderWay = false;
    });

    protected override void OnDisable()
    {
        GuideRing.HideGuideRing();
        Avatar?.c.SetDigging(false);
    }

    protected override void OnFrame()
    {
        if (!Client.IsInited || !IsUnderWay)
        {
            CloseScreen();
            return;
        }
        MarkPlace();
        imgDig.Active = HasArrived && !isAsking;
        if (imgDig.Active && timer == 0) TakePosition(Avatar!);
        Avatar?.c.SetDigging(imgDig.Active);
        if (imgDig.Active) KeepDigging();
        else timer = 0;
    }

    static CharacterCom? Avatar => MainMenuGameCamera.Ins?.Target;

    bool HasArrived => Avatar is { Position: var at } && Client.Scene.CurrentScene == place.Scene
        && Vector3.Distance(at with { Y = place.Position.Y }, place.Position) < Reach;

    // The ring goes with each scene that is left.
    void MarkPlace()
    {
        if (HasArrived) GuideRing.HideGuideRing();
        else if (Client.Scene.CurrentScene == place.Scene && GuideRing.Ins is not { Node.Active: true })
            GuideRing.ShowGuideRing(place.Position, () => Client.Scene.MoveToPos(place.Scene, place.Position, false, false, null));
    }

    // Spadefuls, as the clip "dig" throws them.
    int Thrown => (int)(timer / StrokeSeconds + 1 - ThrownAfter);

    // Half turned to the camera, so that neither the back nor the mount hides spade and hole.
    static void TakePosition(CharacterCom digger)
    {
        MapBoard.instance?.CloseScreen();
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(DegreesOffCamera));
        var toCamera = MainMenuGameCamera.Ins!.Node.WorldPosition - digger.Position;
        digger.Node.LookAlong(Vector3.Transform(toCamera with { Y = 0 }, turn));
    }

    void KeepDigging()
    {
        int thrown = Thrown;
        timer += Time.Delta;
        sliderProcess.Value = timer / DiscoveringTime;
        if (Thrown > thrown) Effect.Show("effects/DugEarth", Avatar!.Position + Avatar.Node.Forward * HoleDistance);
        if (timer < DiscoveringTime) return;
        isAsking = true;
        Dig(() =>
        {
            isAsking = false;
            timer = 0;
        });
    }
}
