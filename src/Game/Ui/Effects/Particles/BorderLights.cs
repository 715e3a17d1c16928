using System.Numerics;

namespace GameUI;

/// <summary>Lights that run round a button. They are hidden while its dialog pops up or shrinks away.</summary>
public sealed class UIEffect_Button_Load : UIEffect_LoadOnStart
{
    /// <summary>The button; its own rectangle if none is given.</summary>
    public UiRect? widButton;
    public UIEffectDialog? uiEffect;

    /// <summary>Whether they wait for the dialog to end a motion before they first show.</summary>
    public bool isOn;
    public int renderDepth = 3000;

    public void OnUIEffectPlay(bool isPlay) => Want(!isPlay);

    protected override void OnEnable() => uiEffect?.onPlay += OnUIEffectPlay;

    protected override void OnStart()
    {
        base.OnStart();
        if ((widButton ?? Node.Rect) is { } button) goEffect?.Get<UIEffect_Button_Set>()?.SetPos(button.Size / 2, renderDepth);
        if (isOn) OnUIEffectPlay(true);
        else if (uiEffect != null) OnUIEffectPlay(uiEffect.IsPlaying);
    }

    protected override void OnDisable() => uiEffect?.onPlay -= OnUIEffectPlay;
}

/// <summary>The top of an effect whose lights run round a button: all movers below it.</summary>
public sealed class UIEffect_Button_Set : Component
{
    const float Settling = 0.01f; // until it has been put into its dialog

    /// <summary>The dialog during whose motions the lights are off; the nearest one if none is given.</summary>
    public UIEffectDialog? effect;

    List<MoveByPolygon> Moves => field ??= Node.AllBelow<MoveByPolygon>();

    /// <summary>Lays the paths on the border of a rectangle, given by half its size.</summary>
    public void SetPos(Vector2 size, int renderDepth)
    {
        foreach (var move in Moves) move.RunRound(size);
        foreach (var shape in Node.AllBelow<LiveShape>()) shape.SetQueue(renderDepth);
    }

    public void SetEffect(bool isEffectPlaying)
    {
        foreach (var move in Moves) move.Node.Active = !isEffectPlaying; // not its own node, or it wouldn't hear of the end
    }

    protected override void OnEnable() => AfterReal(Settling, CheckParent);

    protected override void OnDisable() => effect?.onPlay -= SetEffect;

    void CheckParent()
    {
        effect ??= Node.GetAbove<UIEffectDialog>();
        if (effect == null || !IsWorking) return;
        effect.onPlay -= SetEffect;
        effect.onPlay += SetEffect;
        SetEffect(effect.IsPlaying);
    }
}

/// <summary>Sparks that trace a rectangle while they are switched on.</summary>
public sealed class UIEffect_Trail_Load : UIEffect_LoadOnStart
{
    public UiRect? rectTrans;
    public bool IsOn = true;

    public void SetIsOn(bool isOn)
    {
        IsOn = isOn;
        if (!isOn) Want(false);
        else if (rectTrans != null && goEffect != null) SetRectSize(goEffect, rectTrans.Size / 2);
    }

    protected override void OnStart()
    {
        base.OnStart();
        SetIsOn(IsOn);
    }

    void SetRectSize(Node trail, Vector2 size)
    {
        trail.Active = false; // so that it begins anew on its new path, without sparks on the way there
        foreach (var move in trail.AllBelow<MoveByPolygon>()) move.RunRound(size);
        Want(true);
    }
}

/// <summary>Has two lights run clockwise round a button, from opposite corners.</summary>
public sealed class UIEffect_ButtonLight : Component
{
    public MoveByPolygon topLeft = null!, bottomRight = null!;
    public UiRect target = null!;

    protected override void OnStart()
    {
        Vector3[] corners = [new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0), new(-1, -1, 0)];
        (topLeft.Polygon, bottomRight.Polygon) = (corners, [.. corners[2..], .. corners[..2]]);
        topLeft.RunRound(target.Size / 2);
        bottomRight.RunRound(target.Size / 2);
    }
}

static class BorderPath
{
    /// <summary>Moves each point of its path to the nearest corner of a rectangle, given by half its size, and begins there anew.</summary>
    public static void RunRound(this MoveByPolygon move, Vector2 half)
    {
        static float Side(float coordinate) => coordinate > 0 ? 1 : -1;
        move.Polygon = [.. move.Polygon.Select(point => new Vector3(half.X * Side(point.X), half.Y * Side(point.Y), 0))];
        move.iOnEnable();
        foreach (var part in move.Node.AllBelow<IPlayable>()) part.Clear();
    }
}
