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
