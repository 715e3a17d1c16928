using OrvPlugin.Data.Json;
using OrvPlugin.Security;

namespace OrvPlugin.Pack;

/// <summary>Where the game server is and who speaks to it.</summary>
public sealed class PackConfig
{
    /// <summary>The name of the cipher key for messages.</summary>
    public const string PACK_KEY = "PackKey";

    public string PackURL { get; set; } = "";
    public int UserID { get; set; }
    public string Token { get; set; } = "";

    /// <summary>Whether messages are enciphered as a whole, in both directions.</summary>
    public bool IsEncrypt { get; set; }

    public bool IsLogEnable { get; set; }

    public string EncryptKey => AESKey.Key(PACK_KEY);
    public string EncryptIV => AESKey.IV(PACK_KEY);

    public override string ToString() => $"[URL={PackURL}, UserID={UserID}, IsEncrypt={IsEncrypt}, IsLogEnable={IsLogEnable}]";

    internal string WriteMessage(PackItem pack) => Seal(ToJson(pack).ToString());

    /// <summary>The message that is sent. Nobody holds it but the line, since only here it gets the token.</summary>
    internal JObject ToJson(PackItem pack)
    {
        var message = pack.ToJson();
        if (pack.IsGreeting && message["P"] is JArray parameters)
            for (int i = 0; i < parameters.Count; i++)
                if (parameters[i].GetString() == PackItem.Token) parameters[i] = Token;
        return message;
    }

    internal PackItem ReadMessage(string text) =>
        new(JObject.Parse(Unseal(text)) ?? throw new JsonException("A message has to be an object"));

    internal string Seal(string text) => IsEncrypt ? AESUtil.Encrypt(text, EncryptKey, EncryptIV) : text;
    internal string Unseal(string text) => IsEncrypt ? AESUtil.Decrypt(text, EncryptKey, EncryptIV) : text;
}
