namespace GameUI;

/// <summary>Pages on the web, such as the customer service.</summary>
[OrvPlugin.ScriptHost.NotForScripts]
static class WebPage
{
    /// <summary>Opens one; on a television, for the player's phone to read.</summary>
    public static void Open(string address)
    {
        if (Client.Config.IsTVMode) QRCodeDialog.Show(address);
        else SDKManager.OpenNativeView(address);
    }
}
