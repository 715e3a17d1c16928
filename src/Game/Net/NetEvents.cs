using OrvPlugin.Pack;

namespace GameClient;

[Tells(EventEnum.System_PackOnRequest)]
public sealed record PackSent(PackItem Pack) : Happening;

[Tells(EventEnum.System_PackOnResponse)]
public sealed record PackAnswered(PackItem Pack) : Happening;

/// <summary>Where other players have gone, by their numbers.</summary>
[Tells(EventEnum.UpdatePosition)]
public sealed record PlayersMoved(JObject Places) : Happening;

/// <summary>A script keeps a new value.</summary>
[Tells(EventEnum.SetScriptValue)]
public sealed record ScriptValueKept(string Script) : Happening;
