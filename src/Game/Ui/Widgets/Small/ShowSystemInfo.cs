namespace GameUI;

/// <summary>A strip with the server's clock, the battery and the network.</summary>
public sealed class ShowSystemInfo : Component
{
    const float DeviceInterval = 3;

    public Label txtTime = null!, txtNetwork = null!;
    public ProgressBar sldPower = null!;
    public Node goWifi = null!;

    /// <summary>The bars of the signal, the weakest first, and the color of those that it doesn't reach.</summary>
    public List<Picture> sprWifi = [];
    public Color lowColor = Color.White.WithAlpha(0.4f);

    /// <summary>Seconds from one look at the clock to the next.</summary>
    public float updateInterval = 15;

    public void SetSystemInfo()
    {
        sldPower.Value = SDKManager.GetBatteryPower();
        goWifi.Active = SDKManager.IsWifi();
        txtNetwork.Text = goWifi.Active ? "" : SDKManager.GetNetworkName();
        int level = SDKManager.GetWifiLevel();
        for (int i = 0; i < sprWifi.Count; i++) sprWifi[i].Color = i < level ? Color.White : lowColor;
    }

    protected override void OnStart()
    {
        Every(DeviceInterval, SetSystemInfo, firstAfter: 0);
        Every(updateInterval, () => txtTime.Text = $"{Client.System.NowTime:t}", firstAfter: 0);
    }
}
