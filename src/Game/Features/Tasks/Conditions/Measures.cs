namespace GameClient;

/// <summary>Reads its progress from the game as it is now; its row in the table "Condition" says when to look again.</summary>
public sealed class MeasuredChecker(ConditionData row) : TaskChecker
{
    readonly Func<int, int> measure = Measures.Of(row.Name);
    int param;

    public override EventEnum[] EventEnums => row.Events;
    public override int TaskProgress => measure(param);
    public override void SetTaskParam(string paramStr) => param = paramStr == "" ? 0 : int.Parse(paramStr);
    public override bool IsShow(TaskInfo taskInfo) => base.IsShow(taskInfo) && row.IsOpen;
}

/// <summary>What the live conditions read, given the task's parameter. The realm has its own in <c>Condition.Progress</c>.</summary>
static class Measures
{
    public static Func<int, int> Of(string name) => name switch
    {
        "GatherHero" => static _ => Client.Me.MyHerosCount,
        "HeroLevelCount" => static level => Heroes.Count(hero => hero.Level >= level),
        "HeroRankCount" => static rank => Heroes.Count(hero => hero.Rank >= rank),
        "HeroRatingCount" => static rating => Heroes.Count(hero => hero.Rating >= rating),
        "HeroSpecifyRank" => static id => Client.Me.GetMyHero(id) is { } hero ? hero.Rank : 0,
        "GatherItem" => static id => Client.Item[id]?.NowAmount ?? 0,
        "ExpTowerFloor" => static _ => Client.ExpTower.CurrentTower,
        "SignInCount" => static _ => Client.SignIn.TotalSignInCount,
        "PayGem" => static _ => Client.Me.VIPLevel.PaidGem,
        "CashConsume" => static _ => Client.Me.CashConsume,
        "TotalImmortalHonour" => static _ => Client.Me.ImmortalHonour,
        "PhoneBind" or "TVScan" => static _ => 1, // only the server can tell
        _ => throw new InvalidDataException($"Nothing measures the condition {name}"),
    };

    /// <summary>Whether what a counting condition waits for is done already, for those that the main story asks for.</summary>
    public static bool IsDoneAhead(string name, int param, int goal) => name switch
    {
        "TaskCampaign" => Client.Campaign[param] is { } level && level.ClearRank >= goal,
        "PlayElite" => Client.Campaign.GetAllChapters(CampaignType.Elite)
            .Exists(static chapter => chapter.Campaigns.Values.Any(static level => level.ClearRank > 0)),
        "FinishRingTask" => Client.RingTask.IsUsedUp,
        "PlayImmortal" => Heroes.Any(static hero => hero.IsWorking),
        _ => false,
    };

    static IEnumerable<HeroInfo> Heroes => Client.Me.GetHeroEnumerator();
}
