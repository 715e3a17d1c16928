namespace OrvPlugin.ScriptHost;

/// <summary>Keeps a member, or a class with all that derive from it, from scripts, though what is around it is open to them.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method | AttributeTargets.Property | AttributeTargets.Field)]
public sealed class NotForScriptsAttribute : Attribute;
