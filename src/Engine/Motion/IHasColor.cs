namespace Engine;

/// <summary>Something with a color that tweens can change.</summary>
public interface IHasColor { Color Color { get; set; } }

/// <summary>Something that can fade, from 0 (gone) to 1.</summary>
public interface IHasOpacity { float Opacity { get; set; } }

/// <summary>Something that fills up, from 0 to 1, such as a bar.</summary>
public interface IHasFill { float Fill { get; set; } }
