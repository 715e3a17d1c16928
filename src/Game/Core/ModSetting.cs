namespace GameClient;

public sealed partial class Client
{
    public static ModSetting Setting => Find<ModSetting>();
}

/// <summary>The player's own switches and marks on this device, saved with every change.</summary>
public sealed class ModSetting : ClientModule
{
    public bool GetBool(string key, bool defValue) => throw new NotImplementedException();
    public string GetString(string key, string defValue) => throw new NotImplementedException();
    public void SetBool(string key, bool value) => throw new NotImplementedException();
    public void SetString(string key, string value) => throw new NotImplementedException();
}
