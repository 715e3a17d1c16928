using OrvPlugin.Security;

namespace Game.Tests;

/// <summary>Settings that are saved nowhere.</summary>
public sealed class TestSettings : Dictionary<string, string>, ISettingsStore
{
    public string? Read(string name) => this.GetValueOrDefault(name);
    public void Write(string name, string value) => this[name] = value;
}
