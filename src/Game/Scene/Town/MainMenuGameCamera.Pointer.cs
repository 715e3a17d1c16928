using System.Numerics;

namespace Game;

// A press on the town chooses somebody, a portal or a place to walk to; held, it steers the avatar, and so do the arrows.
public sealed partial class MainMenuGameCamera
{
    const float RayLength = 100, MarkerPause = 0.3f;

    // A slow click on somebody mustn't send the avatar to the ground behind them.
    const float HoldOnGround = 0.1f, HoldOnChoice = 0.5f;

    readonly HeldWay held = new();
    IMainMenuCanBeSelected? LastSelected;
    PortalItem? LastPortal;
    double lastMarkerTime = double.MinValue;
    float untilSteering;
    bool isPress;

    /// <summary>What shows where the player has pressed the ground.</summary>
    public Template TouchGroungEffect = null!;

    /// <summary>Whether the town takes no notice of the pointer.</summary>
    [NotASetting] public bool DisableTouch { get; set; }

    void ReadPointer(CharacterCom avatar)
    {
        var input = World.Get<Input>();
        if (DisableTouch || !input.IsDown(PointerButton.Left)) isPress = false;
        if (DisableTouch) return;
        if (input.WasPressed(PointerButton.Left) && !IsOverInterface(input.PointerPosition)) Press(avatar);
        else if (isPress && MainUI.IsBare && (untilSteering -= Time.Delta) < 0) MoveToMousePoint(avatar, effect: false);
    }

    // Asked for the very place, since the pointer may have come there in this frame.
    bool IsOverInterface(Vector2 place) =>
        MainUICamera.instance.IfTouchUI() || World.Get<UiSystem>().VisualAt(place) != null || World.Get<DebugWindows>().Shown;

    void Press(CharacterCom avatar)
    {
        var hit = FindPressed();
        if (hit?.GetAbove<GuideRing>() != null) return; // it answers by itself
        var selected = hit?.Get<IMainMenuCanBeSelected>();
        var portal = hit?.Get<PortalItem>();
        if (LastSelected != selected) LastSelected?.CancelSelected();
        if (LastPortal != portal) LastPortal?.CancelSelected();
        LastSelected = selected;
        LastPortal = portal;
        isPress = true;
        untilSteering = selected is null && portal == null ? HoldOnGround : HoldOnChoice;
        Client.RingTask.AutoPlay = false;
        if (selected is null && portal == null)
        {
            MoveToMousePoint(avatar, effect: true);
            return;
        }
        Client.EventMgr.Send(new AvatarSteered(true)); // another journey takes the place of the one that is under way
        if (selected is not null) selected.BeSelected();
        else portal!.BeSelected();
    }

    /// <summary>Whoever is pressed, or has their name there.</summary>
    Node? FindPressed()
    {
        var body = UnderPointer(LayerManager.mainMenuCanBeSelected | LayerManager.menuItem)?.Collider.Node;
        if (body?.GetAbove<GuideRing>() != null) return body; // whatever name hangs over it
        // Other players mustn't keep anybody from a character before whom they stand.
        return World.Get<NamePlates>().At(World.Get<Input>().PointerPosition)?.Visited ?? body
            ?? UnderPointer(LayerManager.player)?.Collider.Node;
    }

    void MoveToMousePoint(CharacterCom avatar, bool effect)
    {
        if (UnderPointer(LayerManager.landLine) is not { Point: var point } || !Walk(avatar, point)) return;
        if (!effect || Time.Now - lastMarkerTime <= MarkerPause) return;
        lastMarkerTime = Time.Now;
        Pool.SpawnEffect(TouchGroungEffect, point);
    }

    /// <summary>Sends the avatar to a place of the player's choice, whatever it was on its way to; false when it is there.</summary>
    bool Walk(CharacterCom avatar, Vector3 place)
    {
        Client.Scene.GiveUp();
        if (!avatar.characterControl.CanMove(place)) return false;
        LastSelected?.CancelSelected();
        Client.Scene.ResetScene();
        MoveToTargetPos(place, false);
        return true;
    }

    /// <summary>Lets the avatar walk on wherever the arrows lead, unless something lies over the town.</summary>
    bool Steer(Vector2 way)
    {
        if (Target is not { } avatar || DisableTouch || !MainUI.IsBare) return false;
        if (World.Get<UiSystem>().VisualAt(Camera.ToScreen(avatar.Position).AsVector2()) != null) return false;
        Client.RingTask.AutoPlay = false;
        if (held.Next(avatar, Camera, way) is { } place) Walk(avatar, place);
        return true;
    }

    RayHit? UnderPointer(int layers)
    {
        var (from, way) = Camera.RayThrough(World.Get<Input>().PointerPosition);
        return World.Get<Physics>().RayCast(from, way, out var hit, RayLength, layers) ? hit : null;
    }
}
