/*
 * A fought trial runs through Start, which checks the level, team, plays and stamina and keeps the
 * team and pet in the battle's notes, and then GameWin, which reads them back. Start uses the team
 * that SetTeam stored, but takes the pet from its caller. Sweeps need no battle and go through
 * SweepFor. Both ways end in Win, which counts the plays, takes stamina, gives loot and experience
 * and sets the next drop chance. Teams and stars stay in State, while the counters of each chapter
 * live in Me.Today.
 */
namespace Realm.Modules;

/// <summary>The trials. A chapter is open on its weekdays, for so many wins; each of them leaves less for the next.</summary>
sealed class TrialActions : ModuleActions
{
    public void SetTeam(int chapterID, JArray heroes, JToken pet)
    {
        var chapter = Tables.Find<Rows.TrialChapter>(chapterID);
        Check(chapter is not null, "关卡不存在");
        CheckFeature($"Trial.{chapter.TrialType}");
        CheckTeam(chapter, heroes);
        State.OpenObject("Team")[chapterID] = heroes.Copy();
        // A pet that the player does not have is stored as null rather than refused.
        State.OpenObject("Pet")[chapterID] =
            Teams.FindPet(pet) is null ? new JNull() : new JObject { ["ID"] = pet["ID"], ["Index"] = pet["Index"] };
    }

    public TrialStartReply Start(int id, JToken pet)
    {
        var chapter = ChapterOf(FindOpen(id));
        var team = State.Get($"Team.{chapter.ID}").OptArray();
        // Only looked at here; the play is counted in Win, so a battle that is not won uses up
        // none.
        Check(Me.Today[TrialChapter.PlayedKey(chapter.ID)].OptInt(0) < PlayLimit(chapter), "今日次数已用完");
        // The whole price must be at hand, though only the part from StaminaAtStart is taken
        // below. Win takes the rest.
        Check(Stamina.Has(chapter.EnterStamina), "体力不足");
        CheckTeam(chapter, team);
        var energy = Teams.FindPet(pet) is { } own ? My<PetActions>().EnergyOf(new(own)) : null;
        var notes = My<BattleActions>().Begin(GameMode.Trial, id);
        notes["Team"] = team.Copy();
        notes["Pet"] = pet.Copy();
        My<StaminaActions>().Take(StaminaAtStart(chapter));
        return new(Stamina.Value, Stamina.RestoreStart, energy?.Value ?? 0, energy?.RestoreStart ?? 0);
    }

    /// <summary>
    /// Gives a <see cref="TrialWinReply"/>. A battle that began on the chapter's day counts, however late it ends.
    /// </summary>
    public JArray GameWin(int id, int stars, int gold, JArray items, bool isPetDead) =>
        My<BattleActions>().End(GameMode.Trial, id, isWon: true, notes =>
        {
            if (stars is < 1 or > SweepableInfo.AllStars) throw Refusal.WrongRequest("No such result");
            var level = Tables.Find<Rows.Trial>(id)!;
            var chapter = ChapterOf(level);
            // What Start has taken is subtracted, so both parts add up to EnterStamina: of 10 with
            // 2 taken at the start, 8 are due now.
            var (played, dropChance, hasDropped) = Win(level, 1, chapter.EnterStamina - StaminaAtStart(chapter), gold, items);
            // The best result is kept, since the stars open the next level and are handed to
            // PaySweep; a poorer win must not lower them.
            State.OpenObject("Info").OpenObject(id)["ClearRank"] = Math.Max(stars, StarsOf(id));
            // Pet and team come from the notes of the start, so a SetTeam during the battle does
            // not change who gains experience.
            var pet = Teams.FindPet(notes["Pet"]);
            var team = Teams.GiveExp(notes["Team"].AsArray(), pet, level.RewardHeroExp);
            var energy = pet is null ? null : My<PetActions>().Tire(new(pet), isPetDead);
            return new TrialWinReply(Stamina.Value, Stamina.RestoreStart, Me.Profile.Level, Me.Profile.Exp, team,
                Bag.AmountOf(ItemType.Gold), Bag.Rows, played, dropChance, hasDropped, energy?.Value ?? 0, energy?.RestoreStart ?? 0,
                My<CampaignActions>().AdvancedLevel);
        });

    public TrialSweepReply Sweep(int id, int runs, int gold, JArray items) => SweepFor(ItemType.SweepTicket, id, runs, gold, items);
    public TrialSweepReply GemSweep(int id, int runs, int gold, JArray items) => SweepFor(ItemType.Gem, id, runs, gold, items);

    /// <summary>The most that so many runs of <see cref="ModTrial.GetBestOfYesterday"/> can give; null without such a level.</summary>
    internal Goods[]? MostOfYesterday(TrialType type, int runs)
    {
        // One day back from now, so that the weekday tested is yesterday's.
        var offered = Array.FindAll(Tables.All<Rows.Trial>(), level =>
            ChapterOf(level).TrialType == type && IsOpenAt(ChapterOf(level), Now - GameCalendar.Day));
        // Takes the last unlocked level in table order, leaving out those with index 0 or below,
        // and falls back on the first one offered if none is unlocked.
        var best = offered.LastOrDefault(level => level.IndexInChapter > 0 && IsUnlocked(level)) ?? offered.FirstOrDefault();
        return best is null ? null : My<BattleActions>().MostLoot(best, runs, 1);
    }

    JObject State => Me["Trial"];
    TeamActions Teams => My<TeamActions>();
    RestoringValue Stamina => My<StaminaActions>().Value;

    TrialSweepReply SweepFor(ItemType money, int id, int runs, int gold, JArray items)
    {
        var level = FindOpen(id);
        // PaySweep settles the price and gives the stamina due, which Win then takes in full, as
        // no part was paid at a start.
        int stamina = My<CampaignActions>().PaySweep(money, StarsOf(id), runs, ChapterOf(level).EnterStamina);
        var (played, dropChance, hasDropped) = Win(level, runs, stamina, gold, items);
        Bag.Give(level.SweepReward, runs);
        return new(Stamina.Value, Stamina.RestoreStart, Me.Profile.Level, Me.Profile.Exp, Bag.AmountOf(ItemType.Gold), Bag.Rows,
            Bag.AmountOf(money), played, dropChance, hasDropped, My<CampaignActions>().AdvancedLevel);
    }

    // What fought and swept wins have in common. Gives the chapter's counters of the day.
    (int Played, int DropChance, bool HasDropped) Win(Rows.Trial level, int runs, int stamina, int gold, JArray items)
    {
        var chapter = ChapterOf(level);
        int played = CountToday(TrialChapter.PlayedKey(chapter.ID), PlayLimit(chapter), runs);
        My<StaminaActions>().Take(stamina);
        // GiveLoot must stay on the left of the "or": behind a flag that is already true it would
        // be skipped, and the loot never given. Once true, the flag holds for the rest of the day.
        bool hasDropped = My<BattleActions>().GiveLoot(level, gold, items, runs).Length > 0
            || Me.Today[TrialChapter.DroppedKey(chapter.ID)].OptBool(false);
        My<PlayerActions>().EarnExp(level.RewardPlayerExp, runs);
        Me.Deeds.Add($"PlayTrial_{(int)chapter.TrialType}", runs);
        // Falls by a fixed step per play down to a floor. If the full chance were 100, the loss 30
        // and the least 20, two plays would leave 40 and three would leave 20, not 10.
        int chance = Math.Max(Tables.Number("Trial.LeastChance"), TrialChapter.FullChance - played * Tables.Number("Trial.ChanceLost"));
        Me.Today[TrialChapter.ChanceKey(chapter.ID)] = chance;
        Me.Today[TrialChapter.DroppedKey(chapter.ID)] = hasDropped;
        return (played, chance, hasDropped);
    }

    /// <summary>
    /// Used by Start and the sweeps. GameWin looks its level up directly instead, because the
    /// chapter may have closed while the battle ran.
    /// </summary>
    Rows.Trial FindOpen(int id)
    {
        var level = Tables.Find<Rows.Trial>(id);
        Check(level is not null, "关卡不存在");
        CheckFeature($"Trial.{ChapterOf(level).TrialType}");
        Check(IsOpenAt(ChapterOf(level), Now), "章节今日不开启");
        Check(IsUnlocked(level), "此关卡尚未解锁");
        Check(Me.Profile.Level >= level.EnterLevel, "等级不足");
        return level;
    }

    void CheckTeam(Rows.TrialChapter chapter, JArray heroes)
    {
        Teams.CheckHeroes(heroes);
        // Entries that are not integers are passed over here; only hero IDs are held against the
        // chapter's hero type.
        Check(heroes.OfType<JInt>().All(id => TrialChapter.Admits(chapter.HeroType, Tables.Find<Rows.Hero>(id.AsInt())!.HeroType)),
            "有英雄不能参加这场试炼");
    }

    int PlayLimit(Rows.TrialChapter chapter)
    {
        var vip = Tables.Reached<Rows.VIP>(Me.Profile.VipLevel);
        // The VIP columns start at 0 but the trial types at 1; an empty column adds nothing.
        int limit = chapter.PlayLimit + (vip.Trial_Enter[(int)chapter.TrialType - 1] ?? 0);
        // A sum of zero or less means no limit, so 2 plays and 1 from VIP allow 3, while 0 and
        // none allow any number.
        return limit > 0 ? limit : int.MaxValue;
    }

    /// <summary>
    /// Entries between the bars are compared whole, and the day turns at the realm's DayHour.
    /// </summary>
    bool IsOpenAt(Rows.TrialChapter chapter, long time) =>
        chapter.OpenDay.Split('|').Contains($"{TrialChapter.WeekdayOf(time, Request.Realm.Calendar.DayHour)}");

    /// <summary>
    /// Looks for the level one index lower in the same chapter and asks for a star there. Index 3
    /// needs a won index 2; a level with no such row before it is open from the outset.
    /// </summary>
    bool IsUnlocked(Rows.Trial level) => Tables.All<Rows.Trial>()
        .All(before => (before.ChapterID, before.IndexInChapter) != (level.ChapterID, level.IndexInChapter - 1) || StarsOf(before.ID) > 0);

    /// <summary>
    /// 0 means not yet won, as GameWin accepts no result below 1.
    /// </summary>
    int StarsOf(int id) => State.Get($"Info.{id}.ClearRank").OptInt(0);
    Rows.TrialChapter ChapterOf(Rows.Trial level) => Tables.Find<Rows.TrialChapter>(level.ChapterID)!;

    int StaminaAtStart(Rows.TrialChapter chapter) =>
        SweepableInfo.StaminaAtStart(chapter.EnterStamina, Tables.Real("Campaign.StaminaDeductPer"));

    internal static class Rows
    {
        public sealed record TrialChapter(int ID, TrialType TrialType, string OpenDay, int PlayLimit, int EnterStamina, int HeroType);

        public sealed record Trial(int ID, int ChapterID, int IndexInChapter, int EnterLevel, int RewardPlayerExp, int RewardHeroExp,
            string LevelData, string DropItems, Goods[] SweepReward) : ILootLevel;

        public sealed record Hero(int ID, int HeroType);
        public sealed record VIP(int VipLevel, int?[] Trial_Enter);
    }
}
