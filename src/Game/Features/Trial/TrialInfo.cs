/*
 * Carries one trial level from the entry check to the settled win or sweep; play counts, drop
 * chance and team lie on the chapter, so its levels share them. StartGame asks the server and
 * Enter sets up the battle from its reply. GameWin reports the result and takes over the server's
 * counters, while GameFail only tells listeners. In a sweep, RollRun and RollDrops work together
 * through emptyRuns, and TakeSweep settles the reply. InitEnemy has to run before a battle or
 * sweep, or that count would carry over from the last one.
 */
namespace GameClient;

/// <summary>How far the player has come with a level of a trial. Attempts and the team belong to its chapter.</summary>
public sealed class TrialInfo(TrialData data) : SweepableInfo(data)
{
    int emptyRuns; // of the sweep that is being rolled

    public new TrialData Data => (TrialData)base.Data;

    public TeamInfo Team => Client.Trial.GetTeam(Chapter.ID)!;
    public TrialInfo? PrevInfo => Chapter.Trials.GetValueOrDefault(Data.Index - 1);
    /// <summary>
    /// The first level has no predecessor, so PrevInfo is null and the pattern lets it through.
    /// Otherwise the level before needs a ClearRank other than 0.
    /// </summary>
    public bool Unlocked => PrevInfo is not { ClearRank: 0 };
    public int RemainPlayTimes => Chapter.RemainPlayTimes;

    protected override string Module => "Trial";
    protected override int EnterStamina => Chapter.EnterStamina;
    protected override List<ItemAmount> SweepReward => Data.SweepReward;

    TrialChapter Chapter => Data.Chapter;

    public void Init(JObject json) => ClearRank = json["ClearRank"].AsInt();
    public void Reset() => ClearRank = 0;

    public List<HeroInfo> GetAvailableHeros() =>
        Client.Me.GetMyHeros().FindAll(hero => TrialChapter.Admits(Chapter.HeroType, hero.Data.HeroType));

    /// <summary>It says nothing of the weekday; whoever offers the level asks the chapter.</summary>
    public override CampaignEnterState GetEnterState() => GetAccess(1)
        ?? (Client.Me.Stamina.NowValue < EnterStamina ? CampaignEnterState.NeedStamina : CampaignEnterState.CanEnter);

    /// <summary>A battle or a sweep begins.</summary>
    public override void InitEnemy()
    {
        emptyRuns = 0;
        base.InitEnemy();
    }

    public override CampaignEnterState GetSweepState(int count, bool useGem)
    {
        // GetAccess refuses fewer than 1 win and, when PlayLimit is above 0, more wins than
        // remain: 3 wins with 2 left give Limited. The weekday is looked at last, so NotToday
        // replaces only CanEnter and hides no other obstacle.
        var state = GetAccess(count) ?? GetPayState(count, useGem);
        return state == CampaignEnterState.CanEnter && !Chapter.TodayCanEnter ? CampaignEnterState.NotToday : state;
    }

    /// <summary>
    /// The chapter's team changes only once the server has accepted the new one, and then for all
    /// levels of the chapter.
    /// </summary>
    public void SaveTeam(TeamInfo team, Action<bool>? onDone) =>
        Client.DataPack.Ask(Module, "SetTeam", [Chapter.ID, new JArray(team.GetIDList()), team.PetToJson()], onDone, _ =>
            team.ApplyTo(Team));

    public override void StartGame(Action<bool>? onDone)
    {
        if (CanEnter) Client.DataPack.Ask(Module, "Start", [Data.MapID, Team.PetToJson()], onDone, (TrialStartReply reply) => Enter(reply));
        else onDone?.Invoke(false);
    }

    public override void GameWin(Action<bool>? onDone)
    {
        var battle = Client.Game.GameInfo;
        // A win counts as at least 1 star, since a ClearRank of 0 would keep the next level
        // locked. The old rank is noted before the request, so the event can carry both; 3 before
        // and 2 now stays 3.
        int stars = Math.Max(1, battle.ClearRank), before = ClearRank;
        var items = RewardItemInfo.EncodeListParam(battle.Reward.GetDroppedItemsList());
        JArray result = [Data.MapID, stars, battle.Reward.GoldReward, items, PetIsDead];
        Client.DataPack.AskForExp(Module, "GameWin", result, EnterStamina - GetEnterStamina(), onDone, (TrialWinReply reply) =>
        {
            TakeWinnings(reply, battle);
            TakeCounters(reply.Played, reply.DropChance, reply.HasDropped);
            Team.PetInfo?.PetEnergy.SetValue(reply.PetEnergy, reply.PetRestoreStart);
            ClearRank = Math.Max(before, stars);
            Client.EventMgr.Send(new LevelWon(Data.MapID, before, ClearRank, false, false) { What = EventEnum.Game_Trial_Win });
            bool isSupply = Chapter.TrialType == TrialType.Supply;
            Client.EventMgr.SendEvent(isSupply ? EventEnum.Task_ChallengeSupply : EventEnum.Task_ChallengeEquipment, []);
        });
    }

    public override void GameFail(Action<bool>? onDone)
    {
        Client.EventMgr.Send(new LevelLost(Data.MapID) { What = EventEnum.Game_Trial_Fail });
        onDone?.Invoke(true);
    }

    /// <summary>
    /// Scales the chance by the chapter's current drop chance: a TrailDropProb equal to FullChance
    /// leaves it unchanged, a lower one shrinks it.
    /// </summary>
    public override int CalcDrop(DropItemData drop) => base.CalcDrop(IsOfYesterday ? drop
        : drop with { Probability = drop.Probability * Chapter.TrailDropProb / TrialChapter.FullChance });

    // Nobody leaves a chapter's day with empty hands.
    protected override List<ItemData> RollDrops()
    {
        var dropped = base.RollDrops();
        // RemainPlayTimes stays as it was while a sweep is rolled, so emptyRuns stands in for the
        // plays used up. With 3 left and two empty runs, 3 - 2 = 1 makes the third the last
        // chance. A run that dropped something isn't counted, so the difference then stays above 1
        // and nothing is forced.
        bool isLastChance = !IsOfYesterday && dropped.Count == 0 && RemainPlayTimes - emptyRuns <= 1 && !Chapter.HasDropToday;
        return isLastChance && Data.DropItems is { Count: > 0 } all ? [all[Chance.Next(all.Count)].Item] : dropped;
    }

    protected override GameReward RollRun()
    {
        Client.EventMgr.Send(new LevelStarted(Data.MapID, true) { What = EventEnum.Game_Trial_Start });
        var reward = base.RollRun();
        // Counted after the roll, so that RollDrops sees only the empty runs before its own.
        if (reward.DroppedCount == 0) emptyRuns++;
        return reward;
    }

    /// <summary>
    /// TakeSweep casts to this type, so both have to change together.
    /// </summary>
    protected override SweepReply ReadSweep(JArray values) => ServerReply.Read<TrialSweepReply>(values);

    protected override void TakeSweep(SweepReply reply, GameReward total, int count, bool useGem)
    {
        var trial = (TrialSweepReply)reply;
        TakeCounters(trial.Played, trial.DropChance, trial.HasDropped);
        // Listeners get one win per run; the rank is passed as both old and new because a sweep
        // doesn't raise it.
        for (int run = 0; run < count; run++)
            Client.EventMgr.Send(new LevelWon(Data.MapID, ClearRank, ClearRank, true, useGem) { What = EventEnum.Game_Trial_Win });
    }

    /// <summary>What keeps the player from so many wins, whatever they cost; null when nothing does.</summary>
    CampaignEnterState? GetAccess(int wins) =>
        !Unlocked ? CampaignEnterState.Locked
        : Client.Me.Level < Data.EnterLevel ? CampaignEnterState.RequireLevel
        : wins < 1 || Chapter.PlayLimit > 0 && RemainPlayTimes < wins ? CampaignEnterState.Limited
        : null;

    void Enter(TrialStartReply reply)
    {
        InitEnemy();
        Client.Me.Stamina.SetValue(reply.Stamina, reply.RestoreStart);
        Team.PetInfo?.PetEnergy.SetValue(reply.PetEnergy, reply.PetRestoreStart);
        Client.Game.SetUp(this, GameMode.Trial, Team);
        Client.EventMgr.Send(new LevelStarted(Data.MapID, false) { What = EventEnum.Game_Trial_Start });
        InitDrop();
        Client.Game.StarLimitTime = Data.StarAcchievementLimitTime;
        Client.Game.StartGame(Data.SceneName);
    }

    /// <summary>
    /// Overwrites the chapter's counters with the server's instead of counting here. The next
    /// CalcDrop and RollDrops work from them, and a true hasDropped ends the forced drop.
    /// </summary>
    void TakeCounters(int played, int dropChance, bool hasDropped)
    {
        Chapter.TodayPlayedTimes = played;
        Chapter.TrailDropProb = dropChance;
        Chapter.HasDropToday = hasDropped;
    }
}
