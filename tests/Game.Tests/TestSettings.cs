using System.Collections.Concurrent;
using OrvPlugin.Security;

namespace Game.Tests;

/// <summary>Settings that are saved nowhere. The services read them, too, on threads of their own.</summary>
public sealed class TestSettings : ConcurrentDictionary<string, string>, ISettingsStore
{
    public string? Read(string name) => this.GetValueOrDefault(name);
    public void Write(string name, string value) => this[name] = value;
}
