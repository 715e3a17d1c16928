namespace GameClient;

/// <summary>The power of all heroes together. No event tells of it, so it is read with every change of menu.</summary>
public sealed class AtBattlePointChecker : TaskChecker
{
    // As last reckoned: the main screen asks in every frame.
    public override int TaskProgress => PowerOfAll;
    public override EventEnum[] EventEnums => [EventEnum.UI_EnterMenu];
    public override void BeforeClaim() => Client.Me.SyncTotalBattlePower(null);

    internal static int PowerOfAll => Client.Me.GetHeroEnumerator().Sum(static hero => hero.BattlePoint);
}

/// <summary>
/// The days of the road that have come. Whoever is ahead of them waits for one only, and nobody waits whose heroes together have the
/// power that is its parameter, or who has won the level behind it already.
/// </summary>
public sealed class TravelDayChecker : TaskChecker
{
    /// <summary>Counts the days since the task began, as the condition of this name does.</summary>
    public const string Signed = "SignIn";

    int power;

    public override int TaskProgress =>
        GetStat<int>(Signed) > 0 || AtBattlePointChecker.PowerOfAll >= power || Client.MainTask.CurTaskInfo.IsNextCampaignWon
            ? TaskGoal : Client.SignIn.DaysOnTheRoad;

    /// <summary>None: whatever day it is, the next signing ends the wait.</summary>
    public override string ProgressStr => "";

    public override EventEnum[] EventEnums => [EventEnum.Player_SignIn, EventEnum.System_RefreshSignIn, EventEnum.UI_EnterMenu];
    public override void SetTaskParam(string paramStr) => power = int.Parse(paramStr);
    public override void BeforeClaim() => Client.Me.SyncTotalBattlePower(null);

    public override void OnEvent(EventEnum eventType, object[] args)
    {
        // The VIP double of today is no further day, and none can be made up before today is signed.
        if (Happening.Read(eventType, args) is SignedIn { IsPaid: true } && !Client.SignIn.RemedySign) SetStat(Signed, 1);
        base.OnEvent(eventType, args);
    }
}

/// <summary>Talents of exactly one rating that were drawn.</summary>
public sealed class ResetTalentChecker : CountingChecker
{
    int rating;

    public override string StatKey => $"ResetTalent_{rating}";
    public override EventEnum[] EventEnums => [EventEnum.Hero_ResetTalent];
    public override void SetTaskParam(string paramStr) => rating = int.Parse(paramStr);

    protected override int Next(Happening? happening) =>
        Plus(happening is TalentsDrawn draw ? draw.Drawn.Count(talent => talent.Rating == rating) : 0);
}

/// <summary>Talents of artifacts that were drawn at a rating or above.</summary>
public sealed class ArtifactResetTalentChecker : CountingChecker
{
    int rating;

    public override string StatKey => $"ArtifactResetTalent_{rating}";
    public override EventEnum[] EventEnums => [EventEnum.Artifact_ResetSkill];
    public override void SetTaskParam(string paramStr) => rating = int.Parse(paramStr);

    protected override int Next(Happening? happening)
    {
        if (happening is not ArtifactSkillsDrawn (var id, var place, var locked)) return TaskProgress;
        return Plus(Client.Artifact.GetInfo(id, place)?.CountDrawn(locked, rating) ?? 0);
    }
}

/// <summary>Breaches of artifacts: all, or with 1 those that succeed and with 0 those that fail.</summary>
public sealed class ArtifactBreachChecker : CountingChecker
{
    bool? success;

    public override string StatKey => success is null ? "ArtifactBreach" : $"ArtifactBreach_{success}";
    public override EventEnum[] EventEnums => [EventEnum.Artifact_Breach];
    public override void SetTaskParam(string paramStr) => success = paramStr == "" ? null : int.Parse(paramStr) != 0;

    protected override int Next(Happening? happening) =>
        Plus(happening is ArtifactBreached { IsBreached: var outcome } && outcome == (success ?? outcome) ? 1 : 0);
}

/// <summary>Of how many ratings the player has had an artifact. The counter has a decimal figure for each: 1010 are 3 and 1.</summary>
public sealed class OwnArtifactChecker : TaskChecker
{
    const string Key = "OwnArtifact";

    public override EventEnum[] EventEnums => [EventEnum.Artifact_Add];
    public override int TaskProgress => GetCountByProgress(GetStat<int>(Key));

    public static int GetCountByProgress(int stat) => $"{stat}".Count(static figure => figure == '1');

    public override void OnEvent(EventEnum eventType, object[] args)
    {
        if (Happening.Read(eventType, args) is not ArtifactChanged added) return;
        if (Client.Artifact.GetInfo(added.Artifact, added.Place) is not { Data.IsMat: false } artifact) return;
        int figure = (int)Math.Pow(10, artifact.Data.Rating.Rating), stat = GetStat<int>(Key);
        if (stat / figure % 2 == 0) SetStat(Key, stat + figure);
        Check();
    }
}
