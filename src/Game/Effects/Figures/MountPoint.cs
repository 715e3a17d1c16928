namespace GameClient;

/// <summary>The places of a figure at which skills, buffs and mounts attach things.</summary>
public enum MountPointType { Head, Body, BodyFront, Foot, LeftHand, RightHand, LeftWeapon, RightWeapon, Custom1, Custom2, Custom3 }

[TemplateRecord]
public sealed class MountPoint
{
    /// <summary>What the name of a mount point's node begins with; its type follows.</summary>
    public const string Prefix = "mp_";

    public MountPointType type;
    public Node point = null!;

    /// <summary>A point of the figure on or below a node; a thing without a skeleton has all of them at its foot.</summary>
    public static Node Find(Node figure, MountPointType type) => figure.Find(Prefix + type) ?? figure;

    /// <summary>All eleven, in the order of their types.</summary>
    public static MountPoint[] FindAll(Node figure) =>
        Array.ConvertAll(Enum.GetValues<MountPointType>(), type => new MountPoint { type = type, point = Find(figure, type) });
}

/// <summary>A check for those who build figures: tells which mount points sway with the clips.</summary>
public sealed class CheckMountPoint : Component
{
    public Node? Root;

    public void Handle()
    {
        if (Root != null) Check(Root);
    }

    public static void Check(Node root)
    {
        foreach (var child in root.Children)
        {
            if (child.Name.Contains(MountPoint.Prefix) && !root.Name.Equals("skin", StringComparison.OrdinalIgnoreCase))
                Log.Info(child.Path);
            Check(child);
        }
    }
}
