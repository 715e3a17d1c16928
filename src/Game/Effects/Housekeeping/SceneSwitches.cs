namespace GameClient;

/// <summary>Switches its node off on devices whose <see cref="DeviceLevel.Score"/> is below a limit.</summary>
public sealed class DisableByDeviceLevel : Component
{
    public int limit = 60;

    protected override void OnCreate()
    {
        if (DeviceLevel.Score < limit) Node.Active = false;
    }
}

/// <summary>Switches the city's camera off whenever it appears.</summary>
public sealed class DisableMainMenuCamera : Component
{
    protected override void OnEnable() => Game.MainMenuGameCamera.Ins?.Node.Active = false;
}

/// <summary>Keeps other nodes off for as long as it is on.</summary>
public sealed class DisableOtherOnEnable : Component
{
    public Node[] others = [];

    protected override void OnEnable() => Switch(false);
    protected override void OnDisable() => Switch(true);

    void Switch(bool isOn)
    {
        foreach (var other in others.Where(static other => other != null)) other.Active = isOn;
    }
}

/// <summary>Does something with the game's state: at once if that is there, or else when the connection opens.</summary>
public abstract class EffectAfterClientInitialized : Component
{
    protected abstract void RealEffect(EventEnum eventType, object[] args);

    protected override void OnCreate()
    {
        if (Client.IsInited) RealEffect(EventEnum.None, []);
        else Client.EventMgr.AddListener(EventEnum.System_WsClientConnected, RealEffect);
    }

    protected override void OnDestroy()
    {
        if (Client.Ins != null) Client.EventMgr.RemoveListener(EventEnum.System_WsClientConnected, RealEffect);
    }
}
