using OrvPlugin.Update;

namespace GameClient;

/// <summary>In which folder a template lies: that of floating texts, that of effects, or none.</summary>
public enum ResObjectType { HUD, Effect, ResLoad }

/// <summary>Names a template that is loaded only when it is needed. Content writes "HUD:hud_name", or a whole path.</summary>
public struct ResObject(string name, ResObjectType type)
{
    public readonly string name => Name;
    public readonly ResObjectType type => Type;

    /// <summary>Null when there is no such template.</summary>
    public Template? Obj => field ??= GameResources.Load(Type switch
    {
        ResObjectType.HUD => $"UI/HUD/{Name}",
        ResObjectType.Effect => $"effects/{Name}",
        _ => Name,
    });

    string Name { get; } = name;
    ResObjectType Type { get; } = type;

    public static implicit operator Template?(ResObject reference) => reference.Obj;

    public static ResObject Parse(string text) =>
        text.Split(':') is [var kind, var file] ? new(file, Enum.Parse<ResObjectType>(kind)) : new(text, ResObjectType.ResLoad);
}
