/*
 * Fills one DuelResultSide for the player, from Client.Me and the team that fought, and one for
 * the rival, from the level's DuelInfo. Standing and loot are both optional: without a standing
 * the caption and number stay empty, and loot takes their place on the player's side. If the
 * current level is no duel, SetData and ShowMore do nothing.
 */
namespace GameUI;

/// <summary>The board of every won duel: both players with their heroes, and where they stand now.</summary>
public sealed class ArenaVictoryBoard : DialogUI
{
    public const string ITEM_NAME = "UI/Dialog/Arena/ArenaVictoryBoard";
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_ArenaVictory, [BackGroundNoClick, ITEM_NAME])
    {
        SortIndex = 0,
    };

    public DuelResultSide player = null!, enemy = null!;
    public TeamStage stage = null!;

    static DuelInfo? Level => Client.Game.MapInfo as DuelInfo;

    public static void Show() => ResultBoards.Show<ArenaVictoryBoard>(ThisInfo);

    public override void SetData()
    {
        if (Level is not { } level) return;
        var team = Client.Game.GameInfo.Team!;
        var standing = level.Standing;
        player.SetData(Client.Me, team, standing?.Caption, standing?.Mine);
        enemy.SetData(level.Rival, level.RivalTeams[0], standing?.Caption, standing?.Theirs);
        // Has to follow player.SetData, which would write the standing over the loot's caption and
        // amount.
        if (level.Loot is { } loot) player.ShowLoot(loot);
        // Written after enemy.SetData, so that the level's name for the rival is the one that
        // stays.
        enemy.icon.labName.Write(level.RivalName);
        stage.ShowInTurn([.. team.Heros.OfType<HeroInfo>()], "win");
    }

    public void ShowDamageDialog() => DamageDialog.Show();

    public void ShowMore()
    {
        if (Level is { } level) UnaskedDialogs.Interrupt(level.OnVictoryShown);
    }
}

/// <summary>One of the two on that board.</summary>
public sealed class DuelResultSide : Component
{
    public CommonPlayerIcon icon = null!;
    public CommonHeroIconBase[] heros = [];
    public Label labCaption = null!, labNumber = null!;
    public Picture sprLoot = null!;

    public void SetData(PlayerInfo who, TeamInfo team, string? caption, int? number)
    {
        icon.SetData(who);
        heros.ShowTeam(team.Heros);
        labCaption.Text = caption ?? "";
        // A null number turns into empty text, not "0".
        labNumber.Text = $"{number}";
    }

    public void ShowLoot(ItemAmount loot)
    {
        labCaption.Text = "夺得";
        labNumber.Text = $"{loot.Amount}";
        sprLoot.Show(loot.Data.Icon.Content);
        sprLoot.SetShown(true);
    }
}
