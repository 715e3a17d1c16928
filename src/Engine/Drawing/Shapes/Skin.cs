namespace Engine;

/// <summary>
/// All parts on its node and below it as one surface: a figure, a weapon, a house. It can wear a material, fade and vanish,
/// and the parts keep their own colors underneath. Effects and whatever hangs on a socket don't belong to it.
/// A setting of this class may name any node.
/// </summary>
/// <remarks>
/// Any material may say <c>cover</c> (a color over the parts'), <c>_Color</c> (multiplies them), <c>glow</c> and <c>shine</c>.
/// A skin inside another wears its own material, if it has one, and fades with both.
/// </remarks>
public sealed class Skin : Component, IHasColor, IHasOpacity
{
    /// <summary>The tag of nodes on which other things are hung.</summary>
    public const string Socket = "socket";

    public const string MainColor = "_Color", MainTexture = "_MainTex";

    Material? worn, own;

    /// <summary>What it wears; null shows the parts as they are. Setting it drops all changes to the one before.</summary>
    public Material? Material
    {
        get => worn;
        set
        {
            worn = value;
            own = null;
            Refresh();
        }
    }

    public float Opacity { get; set { field = value; Refresh(); } } = 1;

    public bool Visible { get; set { field = value; Refresh(); } } = true;

    /// <summary>The main color of its material.</summary>
    [NotASetting] public Color Color { get => GetColor(MainColor); set => SetColor(MainColor, value); }

    /// <summary>What it wears now, changes included; or else the material of the part on its own node.</summary>
    public Material Current => own ?? worn ?? Get<MeshDrawer>()?.Material ?? Material.Lit;

    /// <summary>The skin of a node, which gets one if it has none.</summary>
    public static Skin Of(Node node) => node.GetOrAdd<Skin>();

    /// <summary>A number of its material; "opacity" is the skin's own.</summary>
    public float GetNumber(string name) => name == "opacity" ? Opacity : Current.GetNumber(name);

    public Color GetColor(string name) => Current.GetColor(name, name == "cover" ? Color.Clear : Color.White);

    /// <summary>Changes a value for this skin alone; others that wear the material don't notice.</summary>
    public void SetNumber(string name, float value)
    {
        if (name == "opacity") Opacity = value;
        else Change(Own.Set(name, value));
    }

    public void SetColor(string name, Color value) => Change(Own.Set(name, value));

    public void SetVector(string name, System.Numerics.Vector4 value) => Change(Own.Set(name, value));

    public void SetTexture(string name, Texture value) => Change(Own.Set(name == MainTexture ? "picture" : name, value));

    /// <summary>Coats the parts anew; needed only after parts were added, or after a change to the material that it shares.</summary>
    public void Refresh()
    {
        if (Node == null) return;
        var outermost = this;
        for (var above = Node; above.Parent is { } parent && Belongs(above); above = parent) outermost = parent.Get<Skin>() ?? outermost;
        Spread(outermost.Node, Coat.None, 1);
    }

    protected internal override void OnCreate() => Refresh();

    Material Own => own ?? Current.Copy();

    void Change(Material changed)
    {
        own = changed;
        Refresh();
    }

    static bool Belongs(Node node) => node.Tag != Socket && node.Get<Effect>() is null;

    static void Spread(Node node, Coat coat, float opacity)
    {
        if (node.Get<Skin>() is { } skin)
        {
            if ((skin.own ?? skin.worn) is { } material) coat = Coat.Of(material);
            opacity *= skin.Visible ? skin.Opacity : 0;
        }
        if (node.Get<MeshDrawer>() is { } drawer) drawer.Coat = coat with { Tint = coat.Tint.WithAlpha(coat.Tint.A * opacity) };
        foreach (var child in node.ChildList) if (Belongs(child)) Spread(child, coat, opacity);
    }
}
