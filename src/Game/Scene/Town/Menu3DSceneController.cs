using System.Numerics;
using OrvPlugin.Update;

namespace Game;

/// <summary>Brings a region to life: its portals and characters from the tables, and the player's avatar with pet and mount.</summary>
public sealed class Menu3DSceneController : Singleton<Menu3DSceneController>
{
    const int OwnHero = -1;
    const float GroundSize = 2000;

    (int Hero, string? PetFigure, string? PetName, MountInfo? Mount) shown;

    public PortalEnum region;
    public string music = nameof(AudioName.Music_Menu);
    public Template portal = null!;

    /// <summary>Shows another hero as the avatar, or with -1 the player's own. It stands where the last one stood.</summary>
    public static void ChangePrefab(int heroId = OwnHero)
    {
        if (MainMenuGameCamera.Ins is not { } town) return;
        var hero = heroId == OwnHero ? Client.Me.Figure : Client.Hero[heroId];
        if (hero is null || LoadFigure(hero) is not { } figure) return;
        var old = town.Target;
        town.Target = MenuCharacter.CreateMenuCharacter(figure, old?.Position ?? SpawnRule.GetSpawnPos(),
            old?.Node.Rotation ?? Quaternion.Identity);
        if (old != null) old.Node.Destroy();
        ChangePetPrefab(town.Target, Client.Me.FollowPet);
        if (old != null) Client.Scene.ContinueJourney(isQuick: false);
    }

    /// <summary>Has another pet follow a character, or none.</summary>
    public static void ChangePetPrefab(CharacterCom characterIns, PetInfo? petInfo)
    {
        var old = characterIns.followPetObj;
        var place = old?.Node.WorldPosition;
        old?.CancelFollow();
        if (petInfo is null || LoadFigure(petInfo.Data) is not { } figure) return;
        var pet = figure.Build(null, made => made.Position = place ?? PetFollow.Beside(characterIns));
        pet.GetOrAdd<PetFollow>().SetFollow(characterIns, petInfo);
    }

    public static void ChangeMount() => MainMenuGameCamera.Ins?.Target?.c.ChangeMount();

    protected override void OnStart()
    {
        if (!Client.IsInited) return; // somebody just looks at the place
        var data = Client.Scene.Regions[region];
        Client.Scene.CurrentStayScene = region;
        LayGround(data);
        foreach (var way in data.Portals)
            portal.Build(Node, node =>
            {
                node.Position = way.Position;
                node.Get<PortalItem>()!.SceneID = way.To;
            });
        foreach (var npc in Client.Scene.Npcs.Values)
            if (npc.SceneID == region) MainMenuNPC.Create(npc, Node);
        ChangePrefab();
        shown = Chosen;
        AudioController.TownMusic = music;
        AudioController.Instance?.SetBKMusic(UIType.None);
    }

    // The avatar keeps up with the player's choices by itself, wherever they were made.
    protected override void OnFrame()
    {
        if (!Client.IsInited || MainMenuGameCamera.Ins?.Target is not { } avatar) return;
        var before = shown;
        shown = Chosen;
        if (shown.Hero != before.Hero) ChangePrefab();
        else if ((shown.PetFigure, shown.PetName) != (before.PetFigure, before.PetName)) ChangePetPrefab(avatar, Client.Me.FollowPet);
        if (shown.Mount != before.Mount) ChangeMount();
    }

    static (int, string?, string?, MountInfo?) Chosen =>
        (Client.Me.AvatarID, Client.Me.FollowPet?.Data.Prefab, Client.Me.FollowPet?.Data.Name, Client.Me.FollowMount);

    static Template? LoadFigure(HeroData hero) => GameResources.Load($"hero/{hero.Prefab}");

    /// <summary>
    /// What the pointer lands on: a plane without end, so that a press on water leads to the bank, and the bridges above it.
    /// </summary>
    void LayGround(RegionData data)
    {
        foreach (var area in Node.AllBelow<WalkArea>())
            if (area.Corners.Length == 0) AddGround(area.Node, area.Size).Heights = [0, 0, area.Rise, area.Rise];
        AddGround(Node, new(GroundSize)).Node.Position = data.Middle;

        static GroundCollider AddGround(Node parent, Vector2 size) =>
            new Node("Ground", parent) { Layer = (int)GameLayer.landLine }.Add<GroundCollider>(ground => ground.Size = size);
    }
}

/// <summary>Leads into the city behind clouds whenever it is switched on.</summary>
public sealed class Menu3DSceneLoaderOnEnabel : Component
{
    protected override void OnEnable() => DialogCloseWithCloudButton.ReturnToCity(null, false, null);
}
