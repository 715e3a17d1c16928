/*
 * Scenes and menus for DrawnRow to measure, from the title to a court full of fighters. Each row
 * names itself, picks the goals of a place or a menu, and builds its picture in Open; DrawnRow
 * does the stepping, drawing and comparing. Only the crowd also acts while it is measured.
 */
using System.Numerics;
using Engine;
using GameClient;
using GameUI;

namespace Bench;

sealed class DrawnTitleRow() : DrawnRow("the title", Place)
{
    protected override void Open(World world)
    {
        Template.Build("scenes/Title");
        UpdateUI.Show("正在点亮灯火...", 0.5f);
    }
}

/// <summary>The gallery of the theme on the ground of menus, opened over a scene.</summary>
sealed class DrawnMenuRow() : DrawnRow("a full-screen menu", Menu)
{
    protected override void Open(World world)
    {
        Template.Build("scenes/Hall");
        Template.Build("ui/Dialog/Common/MenuBackgroundNoClick", UI.Dialog.Node);
        Template.Build("parts/ui/pictures/NightScene", UI.Dialog.Node);
        Template.Build("ui/gallery/Gallery", UI.Dialog.Node);
    }
}

sealed class DrawnHeroRow() : DrawnRow("a menu with a living figure", Menu)
{
    /// <summary>
    /// The account needs at least one hero, or the index throws.
    /// </summary>
    protected override void Open(World world) => CharacterBoard.Show(Client.Me.GetMyHeros()[0]);
}

sealed class DrawnChapterRow() : DrawnRow("a chapter's map", Menu)
{
    protected override void Open(World world) => AdventureLevelBoard.Show(CampaignType.Normal, false);
}

sealed class DrawnTeamRow() : DrawnRow("a menu with a team of five", Menu)
{
    protected override void Open(World world)
    {
        Client.Campaign.Team.SetHeros([.. Client.Me.GetMyHeros().Take(5)]);
        FightPrepareBoard.Show(FightPrepareClass.Adventure);
    }
}

/// <summary>Twenty figures in a court, among whom blows land and fires burst.</summary>
sealed class DrawnCrowdRow() : DrawnRow("twenty figures with effects", Place)
{
    static readonly string[] effects = ["effects/HitSpark", "effects/SwordSlash", "effects/FireBurst", "effects/Healing"];

    protected override void Open(World world)
    {
        Resources.AddFolder(Path.Combine(Engine.Tests.DrawnFrames.RepositoryRoot(), "tests/Bench/content"));
        Template.Build("scenes/Crowd");
    }

    protected override void Play(int frame)
    {
        // Every fifth frame shows the next of the four effects, so each returns after 20 frames.
        // Frame 25 gives 25 / 5 % 4 = 1, the sword's slash, at x = 4 * 2 - 6 = 2 and z = 1 * 2 =
        // 2.
        if (frame % 5 == 0) Effect.Show(effects[frame / 5 % effects.Length], new Vector3(frame % 7 * 2 - 6, 1, frame % 3 * 2));
    }
}

/// <summary>Any scene, for whoever builds one: <c>SCENE=scenes/Hall ./bench DrawnScene</c>.</summary>
sealed class DrawnSceneRow() : DrawnRow(Scene, Place)
{
    /// <summary>
    /// Read once for the row's title and again in Open; without the variable it is the hall.
    /// </summary>
    static string Scene => Environment.GetEnvironmentVariable("SCENE") ?? "scenes/Hall";

    protected override void Open(World world) => Template.Build(Scene);
}
