using OrvPlugin.Cache;

namespace GameClient;

public sealed partial class Client
{
    public static ModSetting Setting => Find<ModSetting>();
}

/// <summary>The player's own switches and marks on this device, saved with every change.</summary>
public sealed class ModSetting : ClientModule
{
    const string FileName = "LocalSetting";

    /// <summary>All values by their keys; null while nobody is in the game.</summary>
    [NotASetting] public JObject? LocalSetting { get; private set; } = new();

    public bool GetBool(string key, bool defValue) => LocalSetting?[key].OptBool(defValue) ?? defValue;
    public string GetString(string key, string defValue) => LocalSetting?[key].OptString(defValue) ?? defValue;
    public void SetBool(string key, bool value) => Set(key, value);
    public void SetString(string key, string value) => Set(key, value);

    public void Save()
    {
        if (LocalSetting is not null) CacheFile.Save(FileName, LocalSetting.ToString());
    }

    public override void InitInfo(JObject json) =>
        LocalSetting = CacheFile.Read(FileName, out string? text) ? JObject.OptParse(text) : new();

    public override void ResetInfo() => LocalSetting = null;

    void Set(string key, JToken value)
    {
        if (LocalSetting is null) // saving now would replace what the last player has set
        {
            Log.Error($"[Setting] {key} can't be set while nobody is in the game");
            return;
        }
        LocalSetting[key] = value;
        Save();
    }
}
