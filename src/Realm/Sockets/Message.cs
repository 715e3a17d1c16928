namespace Realm.Sockets;

/// <summary>A request as it arrives: its number, a module word, an action word and parameters.</summary>
readonly record struct Message(int Number, string Module, string Action, JArray Parameters)
{
    const string ReplyName = "System.OnPackResponse";

    public bool IsForDevelopers => Action.StartsWith("GM_", StringComparison.Ordinal);

    /// <summary>What <see cref="Succeed"/> or <see cref="Fail"/> says, without its envelope.</summary>
    public static JArray ReplyIn(string text) => JObject.Parse(text)!["P"][1].AsArray();

    /// <summary>Reads a message; null when it is none.</summary>
    public static Message? Read(string text) => Read(JObject.OptParse(text, null));

    public static Message? Read(JObject? json) =>
        json is not null
        && json["id"].GetInt() is { } number && json["M"].GetString() is { } module && json["A"].GetString() is { } action
            ? new(number, module, action, json["P"].OptArray()) : null;

    /// <param name="now">By which day the request has counted.</param>
    public string Succeed(JArray result, long now) => Write(ReplyName, [Number, new JArray { 0, result }, now]);

    public string Fail(ErrorCode code) =>
        Write(ReplyName, [Number, new JArray { code.Code, new JArray { (int)code.Type, code.Info, code.Desc } }]);

    /// <summary>Something that the server tells by itself, such as "Mail.OnNewMail".</summary>
    public static string Write(string name, JArray parameters)
    {
        int point = name.IndexOf('.');
        return new JObject { ["M"] = name[..point], ["A"] = name[(point + 1)..], ["P"] = parameters }.ToString();
    }
}
