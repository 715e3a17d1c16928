namespace Engine;

/// <summary>Marks a public member that is no setting: content files can't write it and copies don't take it over.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotASettingAttribute : Attribute;
