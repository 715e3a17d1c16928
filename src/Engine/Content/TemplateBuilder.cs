using System.Numerics;

namespace Engine;

/// <summary>Makes the nodes of one template, once.</summary>
/// <param name="outer">For a part, the builder of what it is used in.</param>
/// <param name="user">For a part, the line of the whole in which it is used.</param>
sealed partial class TemplateBuilder(Template template, TemplateBuilder? outer = null, (string File, int Line)? user = null)
{
    readonly TemplateValues values = new(template);
    readonly TemplateReferences references = new(template);

    /// <summary>
    /// Builds everything switched off, so that all is in place before the first component begins.
    /// Says whether the node is to be switched on then.
    /// </summary>
    public Node Build(Node parent, Side side, out bool isOn)
    {
        template.IsKnown = true;
        var root = Make(template.Root, parent, side, out isOn);
        references.Connect(root);
        MakeRecords(root);
        return root;
    }

    /// <summary>
    /// Makes the elements below the top that say "ahead", with their components created. To be called on another thread than the one that
    /// needs them, which then builds the rest.
    /// </summary>
    public Dictionary<Element, (Node Node, bool IsOn)> MakeAhead() => World.InWorkshop(shelf =>
        template.Root.Children.Where(element => Says(element, "ahead")).ToDictionary(static element => element, element =>
        {
            var node = Make(element, shelf, default, out bool isOn);
            references.Connect(node);
            MakeRecords(node);
            node.Active = isOn;
            Navigation.SurveyAhead(node);
            MakeCoarserForms(node);
            node.Active = false;
            return (node, isOn);
        }));

    // Of four that a place can have, its first picture needs three.
    static void MakeCoarserForms(Node place)
    {
        List<MeshDrawer> drawers = [];
        place.GetAllBelow(drawers);
        foreach (var drawer in drawers) drawer.Mesh?.MakeCoarser();
    }

    /// <summary>Makes an element's node, still switched off, with everything below it.</summary>
    Node Make(Element element, Node parent, Side side, out bool isOn)
    {
        if (template.TakeAhead(element) is { } made)
        {
            made.Node.Join(parent);
            isOn = made.IsOn;
            return made.Node;
        }
        Node node;
        var settings = element.Settings;
        string kind = element.Kind[0] == '$' ? values.Find(element.Kind[1..], element.Line) : element.Kind;
        var part = FindPart(kind);
        if (part is not null && IsMaking(part))
        {
            template.Report(element.Line, $"{kind} would hold itself for ever");
            part = null;
            kind = "Node";
            settings = [];
        }
        if (part is not null)
        {
            var builder = new TemplateBuilder(part, this, user ?? (template.File, element.Line));
            settings = builder.TakeParameters(settings, values);
            node = builder.Build(parent, side, out isOn);
            if (element.Name != "") node.Name = side.NameOf(element.Name);
        }
        else
        {
            node = new Node(side.NameOf(element.Name == "" ? kind : element.Name), parent, false);
            if (parent.Rect is not null && parent.Get<EffectLayer>() is null) node.Add<UiRect>(); // effects are placed as in the world
            if (kind != "Node" && AddComponent(kind, element.Line, node) is null) settings = []; // they would all be missing as well
            isOn = true;
        }
        Dress(node, element, settings, side);
        MakeChildren(element, node, side);
        isOn &= !Says(element, "off");
        return node;
    }

    // A part may have the name of its class, which it then means itself.
    Template? FindPart(string kind) => kind.Equals(template.Name, StringComparison.OrdinalIgnoreCase) ? null : Template.Find(kind);

    bool IsMaking(Template part) => part == template || outer?.IsMaking(part) == true;

    /// <summary>Takes the settings that are parameters here, and gives the others.</summary>
    List<WrittenSetting> TakeParameters(List<WrittenSetting> settings, TemplateValues outer)
    {
        var others = new List<WrittenSetting>();
        foreach (var setting in settings)
            if (values.Has(setting.Name)) values.Set(setting.Name, outer.Fill(setting));
            else others.Add(setting);
        return others;
    }

    void MakeChildren(Element element, Node parent, Side side)
    {
        foreach (var child in element.Children)
        {
            if (child.IsComponent || child.IsRecord || !IsWanted(child)) continue;
            Side[] sides = Says(child, "mirror") ? [side, side.Opposite] : [side];
            if (!child.IsExtension) MakeCopies(child, parent, sides);
            else foreach (var each in sides) Extend(child, parent, each);
        }
    }

    bool IsWanted(Element element) =>
        element.Find("if") is not { } condition || values.Fill(condition) is not ("" or "no" or "off" or "false" or "none" or "0");

    /// <summary>Makes an element as often as it says, each time a step further.</summary>
    void MakeCopies(Element element, Node parent, Side[] sides)
    {
        int copies = TryRead(element, "copies", out int count) ? count : 1;
        for (int i = 0; i < copies; i++)
            foreach (var side in sides)
            {
                var node = Make(element, parent, side, out bool isOn);
                if (i > 0 && TryRead(element, "step", out Vector3 step)) node.Position += i * side.Place(step);
                if (i > 0 && TryRead(element, "turnstep", out Vector3 turn)) node.Angles += i * side.Angles(turn);
                node.Active = isOn;
            }
    }

    /// <summary>Adds to a node that a part has made: "@Body".</summary>
    void Extend(Element element, Node parent, Side side)
    {
        string name = side.NameOf(element.Kind[1..]);
        var node = TemplateNames.Find(template, element.Line, parent, name);
        if (node is null)
        {
            template.Report(element.Line, $"there is no \"{name}\" in {parent.Name}");
            return;
        }
        Dress(node, element, element.Settings, side);
        if (element.Find("off") is not null) node.Active = !Says(element, "off");
        MakeChildren(element, node, side);
    }
}
