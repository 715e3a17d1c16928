namespace Tests;

/// <summary>
/// Says of a test, or of all in a class, that it takes half a minute or more. It begins early, or it might go on alone at the end.
/// </summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Class)]
sealed class LongAttribute : Attribute;
