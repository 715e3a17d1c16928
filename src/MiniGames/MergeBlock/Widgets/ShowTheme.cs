/*
 * Sets the picture's path on enabling and at each RefreshTheme event until disabled; enabling
 * before the host is initialised neither refreshes nor registers.
 */
namespace MergeBlock;

/// <summary>Keeps the picture on its node at the chosen background.</summary>
[Needs(typeof(Picture))]
public sealed class ShowTheme : Component
{
    protected override void OnEnable()
    {
        if (!Host.IsInited) return;
        Refresh(EventManager.RefreshTheme, []);
        EventManager.RefreshTheme.Register(Refresh);
    }

    protected override void OnDisable() => EventManager.RefreshTheme.Remove(Refresh);

    void Refresh(ClientEvent evt, object?[] args) => Get<Picture>()!.Path = ClientData.Item[ClientData.Package.SelectThemePackage].Icon;
}
