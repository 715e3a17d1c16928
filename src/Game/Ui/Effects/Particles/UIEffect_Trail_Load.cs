using System.Numerics;

namespace GameUI;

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
