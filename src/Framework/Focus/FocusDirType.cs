namespace OrvPlugin.Focus;

/// <summary>The ways in which the focus moves.</summary>
public enum FocusDirType { Left, Right, Up, Down }
