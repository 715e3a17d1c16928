/*
 * Builds figures from templates under npc/, hero/ and mount/; heroes and pets go through Pose,
 * which makes a CharacterUIShow of the built node, while mounts and boss scenes come back as plain
 * nodes.
 */
using OrvPlugin.Update;

namespace Game;

// Figures for screens, by the names that game data give them. The caller places and destroys them; null means that there is none.
public static partial class UIInterface
{
    public static CharacterUIShow? ShowUIHero(string name, bool showWeaponPartical)
    {
        // An npc template goes before a hero's of the same name; hero/ is tried only when npc/ has
        // none.
        var shown = Pose(GameResources.Load(Resources.Exists<Template>($"npc/{name}") ? $"npc/{name}" : $"hero/{name}"));
        shown?.characterRenderer.ShowWeaponPartical = showWeaponPartical;
        return shown;
    }

    public static CharacterUIShow? ShowUIPet(string name) => Pose(GameResources.Load($"hero/{name}"));

    public static void ShowUIHeroAsync(string name, Action<CharacterUIShow?> onDone) =>
        GameResources.LoadAsync<Template>($"hero/{name}", template => onDone(Pose(template)));

    public static Node? ShowUIMount(string name)
    {
        var mount = GameResources.Load($"mount/{name}")?.Build();
        mount?.Get<GetMountUIShow>()!.ApplyOffset();
        return mount;
    }

    public static Node? ShowUIBossScene(string name) =>
        GameResources.Load($"hero/{name}")?.Build(setup: static made => LayerManager.SetLayerRecursion(made, GameLayer.uiHero));

    static CharacterUIShow? Pose(Template? template)
    {
        if (template?.Build() is not { } made) return null;
        var shown = CharacterUIShow.SetTemplateToUIShow(made);
        // The caller gets only null here and couldn't destroy the node already built, so it has to
        // go now.
        if (shown == null) made.Destroy();
        return shown;
    }
}
