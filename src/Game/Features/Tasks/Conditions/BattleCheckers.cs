namespace GameClient;

/// <summary>Lost battles, and won ones in which a hero fell. Nobody falls in a sweep.</summary>
public sealed class HeroDeadChecker : CountingChecker
{
    public override string StatKey => "HeroDead";
    public override EventEnum[] EventEnums => [EventEnum.Game_Campaign_Win, EventEnum.Game_Campaign_Fail];

    protected override int Next(Happening? happening) =>
        Plus(happening is LevelLost || happening is LevelWon { IsSwept: false, IsBeaten: true } && !Client.Game.GameInfo.NotHurt ? 1 : 0);
}

/// <summary>The enemies of one kind, or with 0 of all, that stand in the levels won.</summary>
public class KillEnemyChecker : CountingChecker
{
    protected int enemyID;

    public override string StatKey => $"KillEnemy_{enemyID}";
    public override EventEnum[] EventEnums => [EventEnum.Game_Campaign_Win];
    public override void SetTaskParam(string paramStr) => enemyID = int.TryParse(paramStr, out int id) ? id : 0;

    protected override int Next(Happening? happening) =>
        Plus(happening is LevelWon { IsBeaten: true } won && Client.Campaign[won.Level] is { } level
            ? level.LevelData.Enemies.Count(enemy => enemyID == 0 || enemy.ID == enemyID) : 0);
}

/// <summary>The same while a hero is in the team: "hero|enemy".</summary>
public sealed class UseHeroKillEnemyChecker : KillEnemyChecker
{
    int heroID;

    public override string StatKey => $"{heroID}_KillEnemy_{enemyID}";
    public override void SetTaskParam(string paramStr) => (heroID, enemyID) = ReadPair(paramStr);

    protected override int Next(Happening? happening) =>
        Client.Campaign.Team.GetIDList().Contains(heroID) ? base.Next(happening) : TaskProgress;
}

/// <summary>Wins of a level that a hero has really fought for: "hero|level".</summary>
public sealed class UseHeroWinCampaignChecker : CountingChecker
{
    int heroID, campaignID;

    public override string StatKey => $"UseHeroWinCampaign_{heroID}|{campaignID}";
    public override EventEnum[] EventEnums => [EventEnum.Game_Campaign_Win];
    public override void SetTaskParam(string paramStr) => (heroID, campaignID) = ReadPair(paramStr);

    protected override int Next(Happening? happening) =>
        Plus(happening is LevelWon { Stars: >= 1, IsSwept: false } won && won.Level == campaignID
            && Client.Campaign.Team.GetIDList().Contains(heroID) ? 1 : 0);
}

/// <summary>Whether a chapter is open.</summary>
public sealed class UnlockChapterChecker : TaskChecker
{
    ChapterData? chapter;

    public override EventEnum[] EventEnums => [EventEnum.Player_LevelUp, EventEnum.Game_Campaign_Win];
    public override int TaskProgress => chapter is { Unlocked: true } ? 1 : 0;
    public override string ProgressStr => TaskProgress < TaskGoal ? "未完成" : "已完成";
    public override void SetTaskParam(string paramStr) => chapter = Client.Campaign.GetChapter(int.Parse(paramStr));
}
