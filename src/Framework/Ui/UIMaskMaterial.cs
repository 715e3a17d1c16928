using Engine;

namespace OrvPlugin.UI;

/// <summary>Lets a picture cut off what lies below its node and sticks out of it, or lets all of that be seen.</summary>
public static class UIMaskMaterial
{
    public static void SetUIMaskMaterail(this Visual graphic, bool setMat) => graphic.Node.GetOrAdd<Mask>().Enabled = setMat;

    public static bool HasMaterail(this Visual graphic) => graphic.Get<Mask>() is { Enabled: true };
}
