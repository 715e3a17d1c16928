namespace OrvPlugin.UI;

/// <summary>Anything that names a picture of an atlas.</summary>
public interface ISpriteName
{
    string AtlasName { get; }
    string SpriteName { get; }
}
