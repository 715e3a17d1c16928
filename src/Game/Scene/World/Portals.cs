using Game;

namespace GameClient;

/// <summary>The way into a neighbouring region: whoever walks into it crosses over.</summary>
public sealed class PortalItem : Component
{
    const float Reach = 1.3f;

    bool isLoad;

    public PortalEnum SceneID;
    public Node namePos = null!;

    /// <summary>The portals of the region that is shown, by where they lead.</summary>
    public static Dictionary<PortalEnum, PortalItem> PortalItems { get; } = [];

    public static PortalItem? GetPortal(PortalEnum portal) => PortalItems.GetValueOrDefault(portal);

    /// <summary>Loads a region behind the clouds.</summary>
    public static void MoveToScene(PortalEnum scene)
    {
        Client.Scene.Foresee(scene); // while the clouds close
        LoadingCloud.Show("载入中...", () =>
        {
            LoadingCloud.IsTweenEnd = true;
            if (!Client.IsInited) return; // logged out while they closed
            LoadingBar.IsLoaded = false;
            GameUIInterface.LoadSceneAsync(ModScene.SceneOf(scene), () => Client.EventMgr.Send(new SceneChanged((int)scene)));
        });
    }

    public void BeSelected() => Client.Scene.MoveToNpc(SceneID, ModScene.DefaultNpcId, false, true);
    public void CancelSelected() => Client.Scene.TargetSceneId = ModScene.DefaultSceneId;
    public string getName() => Client.Scene.PortalNames.GetValueOrDefault(SceneID, "");

    public void EnterScene()
    {
        isLoad = true;
        Client.Scene.EnterScene(this);
    }

    protected override void OnCreate()
    {
        if (PortalItems.ContainsKey(SceneID)) Log.Error($"Scene {SceneID}  重复");
        PortalItems[SceneID] = this;
    }

    protected override void OnStart()
    {
        if (Client.IsInited) HUDText.SpawnName(namePos, getName(), TownColors.Portal);
    }

    protected override void OnFrame()
    {
        if (!isLoad && MainMenuGameCamera.Ins?.DistanceTo(Node) < Reach && Client.Scene.Arrival == Arrival.Returning) EnterScene();
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(GetPortal(SceneID), this)) PortalItems.Remove(SceneID);
    }
}

/// <summary>Takes the journey up again when a region has begun.</summary>
public sealed class PortalManager : Component
{
    const float Pause = 0.3f;

    protected override void OnStart()
    {
        if (!Client.IsInited) return;
        var arrival = Client.Scene.Arrival;
        Client.Scene.Arrival = Arrival.Returning;
        if (arrival == Arrival.Returning) Client.Scene.ResetScene(); // a battle has ended whatever journey there was
        else After(Pause, () => Client.Scene.ContinueJourney(arrival == Arrival.QuickTravel));
    }
}
