namespace OrvPlugin.Login;

/// <summary>Whose account the player signs in with.</summary>
public enum LoginType { Self, Facebook, Google, Apple }
