namespace Game;

/// <summary>Something in the town that the player can press.</summary>
public interface IMainMenuCanBeSelected
{
    void BeSelected();

    /// <summary>The player has pressed something else.</summary>
    void CancelSelected();

    void HighLight();
    void CancelHighLight();
    DisplayEntrance? GetDisplayEntrace();
    Node GetTransform();
}

/// <summary>Something with an entrance, which opens when the avatar that was sent to it has come near.</summary>
public abstract class TownObject : Component, IMainMenuCanBeSelected
{
    const float FlashSeconds = 0.25f, AStep = 0.5f;

    /// <summary>Its node is where visitors stand.</summary>
    public DisplayEntrance displayEntrance = null!;

    public void BeSelected()
    {
        HighLight();
        Node.After(FlashSeconds, CancelHighLight);
        Client.Scene.SetCurrentNpc(this);
    }

    public void CancelSelected()
    {
        if (IsTarget) Client.Scene.SetCurrentNpc(null);
    }

    public void HighLight() => Node.SetLook(FigureLook.Selected);
    public void CancelHighLight() => Node.SetLook(FigureLook.Normal);
    public DisplayEntrance? GetDisplayEntrace() => displayEntrance;
    public Node GetTransform() => Node;

    /// <summary>The avatar has come.</summary>
    protected virtual void DisPlayerEntrance(CharacterCom visitor) => displayEntrance.Enter();

    protected override void OnCreate()
    {
        LayerManager.SetLayerRecursion(Node, GameLayer.mainMenuCanBeSelected);
        MainMenuGameCamera.Ins?.MainMenuSelecteds.Add(this);
    }

    protected override void OnLateFrame()
    {
        if (!IsTarget || MainMenuGameCamera.Ins is not { Target: { } avatar } town || town.DistanceTo(Node) > town.DistanceCanChat) return;
        if (!ReferenceEquals(town.TryGetSelectedByNpcId(displayEntrance.NpcId), this)) return; // somebody else answers for it
        // Who comes from the front still steps aside, unless others stand there.
        if (avatar.characterControl.agent.RemainingDistance > AStep && !town.TargetRunningInPlace) return;
        if (UI.Load.CurrentLoad != UIType.None) return; // the clouds are still opening
        // Who looks at something else meanwhile is waited for.
        if (NoticeTip.IsAsking || !MainUI.IsBare && MapBoard.instance == null) return;
        Client.Scene.StopMoving();
        DisPlayerEntrance(avatar);
    }

    protected override void OnDestroy() => MainMenuGameCamera.Ins?.MainMenuSelecteds.Remove(this);

    bool IsTarget => Client.IsInited && Client.Scene.TargetNPCId == displayEntrance.NpcId;
}
