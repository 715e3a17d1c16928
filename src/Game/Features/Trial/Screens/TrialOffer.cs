/*
 * Adapts a trial level to the shared dialog and team screen that come before a battle. TrialOffer
 * keeps only the level and works out each answer when asked, so it follows changes in wins,
 * tickets and the day. TrialPreparation picks up the level chosen in that dialog, reuses
 * TrialOffer for title and entry check, and saves the team before the battle starts.
 */
namespace GameUI;

/// <summary>A trial's level in the dialog before its battle.</summary>
public sealed class TrialOffer(TrialInfo level) : LevelOffer
{
    public override string Title => $"{Chapter.Name} - {level.Data.MapName}";
    public override string Description => level.Data.Description;
    public override Image? Scenery => TrialLooks.PaintingOf(Chapter.TrialType);
    public override List<EnemyDef> Enemies => level.Data.GetDisplayEnemyTeam();
    public override int Stars => level.ClearRank;
    public override string StarRule =>
        level.ClearRank < SweepableInfo.AllStars ? VictoryBoard.StarRule(level.Data.StarAcchievementLimitTime) : "";
    public override (int, int) Stamina => (Chapter.EnterStamina, level.GetEnterStamina());
    public override (int, int)? Attempts => (level.RemainPlayTimes, Chapter.PlayLimit);
    public override int EnterLevel => level.Data.EnterLevel;
    /// <summary>
    /// True on a closed day too, not only when the day's wins are used up.
    /// </summary>
    public override bool IsSpent => !Chapter.IsPlayable;
    public override bool CanPlayAgain => Chapter.IsPlayable;
    public override bool IsSweepable => true;
    public override int SweepGemCost => level.SweepGemCost;

    /// <summary>
    /// Tickets cap the count only if the player has some: 3 tickets with 5 wins left give 3, but no
    /// tickets give 5.
    /// </summary>
    public override int MultiSweepCount =>
        Client.Me.SweepTicket is { Amount: > 0 } tickets ? Math.Min(tickets.Amount, level.RemainPlayTimes) : level.RemainPlayTimes;

    TrialChapter Chapter => level.Data.Chapter;

    /// <summary>False after saying why not. The lists of sources lead here on any day.</summary>
    public bool MayEnter() => CampaignEnterMsg.Allows(Chapter.TodayCanEnter ? level.GetEnterState() : CampaignEnterState.NotToday);

    public override void Challenge(bool isGuided)
    {
        // A guided start skips MayEnter altogether, and with it the message that it may show.
        if (isGuided || MayEnter()) FightPrepareBoard.Show(FightPrepareClass.Trials);
    }

    public override CampaignEnterState GetSweepState(int count, bool useGem) =>
        Chapter.TodayCanEnter ? level.GetSweepState(count, useGem) : CampaignEnterState.NotToday;

    public override void Sweep(int count, bool useGem, Action<bool, SweepResult?> onDone) => level.Sweep(count, useGem, onDone);
}

/// <summary>The team of the chosen level's chapter, out of those whom it admits.</summary>
public sealed class TrialPreparation : Preparation
{
    /// <summary>
    /// Read once, when the preparation is made, so battleLevel must be a trial level by then; any
    /// other kind leaves null here.
    /// </summary>
    readonly TrialInfo level = (GameLevelInfoDialog.battleLevel as TrialInfo)!; // others may be looked at meanwhile

    public override FightPrepareClass Class => FightPrepareClass.Trials;
    public override string Goal => new TrialOffer(level).Title;
    public override string ConfirmText => BeginFight;

    /// <summary>Trials open before pets do, and a team of old doesn't know of them.</summary>
    public override bool FillsGaps => true;

    public override List<HeroInfo> Heroes => level.GetAvailableHeros();
    public override int UsableHeroes => Heroes.Count(static hero => !hero.IsWorking);
    /// <summary>
    /// The chapter's number keeps the names apart, just as ModTrial keeps one team for each
    /// chapter.
    /// </summary>
    protected override string TeamName => $"{base.TeamName}{level.Data.Chapter.ID}";

    public override TeamInfo MakeTeam() => CopyOf(level.Team);

    public override bool Check(TeamInfo team, bool isGuiding) => isGuiding || new TrialOffer(level).MayEnter();

    /// <summary>
    /// The battle starts only from the callback of a successful save. If saving fails, onDone gets
    /// false at once; otherwise StartBattle takes onDone over.
    /// </summary>
    public override void Confirm(TeamInfo team, Action<bool> onDone) => level.SaveTeam(team, isSaved =>
    {
        if (isSaved) StartBattle(level.StartGame, onDone);
        else onDone(false);
    });
}
