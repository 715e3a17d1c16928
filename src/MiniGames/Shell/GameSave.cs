using OrvPlugin.Security;

namespace Shell;

/// <summary>
/// All that one player has in one game, kept enciphered on this device: <c>Host.Save["Coins"].OptInt(0)</c>, <c>Host.Save["Coins"] = 5</c>.
/// It is written as a whole, so a price and what it bought are never kept apart: each second, at a pause and at the end of the visit.
/// One that can't be opened is taken for empty but stays, in case its key comes back. Read with the Opt... operations, and damaged values
/// cost only themselves.
/// </summary>
public sealed class GameSave
{
    readonly JObject values;
    bool isDirty;

    public GameSave(GameCenterRankingType game)
    {
        Key = $"{Client.Network.NowServer?.ID}_{Client.Me.PlayerID}_{game}";
        SettingsAES.Renew(); // the player may have come here from another window
        values = JObject.OptParse(SettingsAES.GetString(Key));
    }

    /// <summary>Its name among the enciphered settings.</summary>
    public string Key { get; }

    /// <summary>An object or a list that was changed in place has to be set again.</summary>
    public JToken this[string name]
    {
        get => values[name];
        set
        {
            values[name] = value;
            isDirty = true;
        }
    }

    /// <summary>Writes it now, if anything has changed.</summary>
    public void Flush()
    {
        if (isDirty) SettingsAES.SetString(Key, values.ToString());
        isDirty = false;
    }
}
