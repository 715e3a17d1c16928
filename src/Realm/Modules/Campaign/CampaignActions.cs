/*
 * Carries a campaign level from the choice of a team to the settled result. Start refuses what may
 * not be played, opens the battle and leaves team and pet in its notes; GameWin and GameFail then
 * settle that same level through BattleActions.End, so they need a Start before them. Fought and
 * swept wins both go through Win, which takes stamina and gives loot and experience. Stars and
 * team live in the player's campaign data, while plays and soul stones are counted per day.
 */
using Level = Realm.Modules.CampaignRows.Campaign;

namespace Realm.Modules;

/// <summary>Fighting the normal and elite levels. The start takes a small part of the stamina, the win the rest.</summary>
[Feature("Campaign")]
sealed partial class CampaignActions : ModuleActions
{
    public void SetTeam(JArray heroes, JToken pet)
    {
        My<TeamActions>().CheckHeroes(heroes);
        Progress.Team = heroes.Copy().AsArray();
        // A pet that is named but not owned is refused inside FindPet, so null here means that
        // none was named. Only its two numbers are stored, not the pet.
        Progress.Pet = My<TeamActions>().FindPet(pet) is null ? new JNull() : new JObject { ["ID"] = pet["ID"], ["Index"] = pet["Index"] };
    }

    /// <summary>Gives the stamina.</summary>
    public JArray Start(int id, JToken pet)
    {
        var level = FindOpen(id);
        Check(level.IsRepeat || Progress.StarsOf(id) == 0, "该关卡不能重复挑战");
        Check(PlayedToday(level) < PlayLimit(level), "今日次数已用完");
        Check(Stamina.Has(level.EnterStamina), "体力不足");
        My<TeamActions>().CheckHeroes(Progress.Team);
        // Called for its refusal alone.
        My<TeamActions>().FindPet(pet);
        // Begin discards whichever battle was open, hence its place after the checks.
        var notes = My<BattleActions>().Begin(GameMode.Campaign, id);
        // A copy, so that SetTeam during the battle doesn't change who earns the experience.
        notes["Team"] = Progress.Team.Copy();
        notes["Pet"] = pet.Copy();
        My<StaminaActions>().Take(StaminaAtStart(level));
        return [Stamina.Value, Stamina.RestoreStart];
    }

    /// <summary>Gives a <see cref="CampaignWinReply"/>.</summary>
    public JArray GameWin(int id, int stars, int gold, JArray items, int chapter, int milliseconds, bool isPetDead) =>
        My<BattleActions>().End(GameMode.Campaign, id, isWon: true, notes =>
        {
            // End runs this once per battle; a repeated result gets the stored reply and no second
            // reward.
            var level = FindOpen(id);
            if (stars is < 1 or > CampaignInfo.AllStars || chapter != level.ChapterID) throw Refusal.WrongRequest("No such result");
            // Takes what Start left: of 10 stamina with 2 taken there, 8.
            int played = Win(level, 1, level.EnterStamina - StaminaAtStart(level), gold, items), battles = Progress.Count(level, stars);
            var pet = My<TeamActions>().FindPet(notes["Pet"]);
            var team = My<TeamActions>().GiveExp(notes["Team"].AsArray(), pet, level.RewardHeroExp);
            var energy = pet is null ? null : My<PetActions>().Tire(new(pet), isPetDead);
            // Has to follow Progress.Count, which raises the TotalRank that is entered here.
            NoteStars();
            NoteTime(id, milliseconds);
            return new CampaignWinReply(Stamina.Value, Stamina.RestoreStart, Me.Profile.Level, Me.Profile.Exp, team,
                Bag.AmountOf(ItemType.Gold), Bag.Rows, played, battles, energy?.Value ?? 0, energy?.RestoreStart ?? 0, AdvancedLevel);
        });

    /// <summary>Gives the level's battles of all time.</summary>
    public JArray GameFail(int id) =>
        My<BattleActions>().End(GameMode.Campaign, id, isWon: false, _ => [Progress.Count(FindOpen(id), 0)]);

    /// <summary>The most that so many runs can give in the last open level of a kind that can be replayed; null without one.</summary>
    internal Goods[]? MostOfBestLevel(CampaignType kind, int runs) =>
        Tables.All<Level>().Where(level => level.IsRepeat && ChapterOf(level).ChapterType == kind && Progress.IsOpen(level))
            .MaxBy(static level => level.ID) is { } best
                ? My<BattleActions>().MostLoot(best, runs, DropRate(best))
                : null;

    CampaignProgress Progress => new(Me, Tables);
    RestoringValue Stamina => My<StaminaActions>().Value;
    CampaignRows.VIP VIP => Tables.Reached<CampaignRows.VIP>(Me.Profile.VipLevel);

    Level FindOpen(int id)
    {
        var level = Tables.Find<Level>(id);
        Check(level is not null && ChapterOf(level).ChapterType != CampaignType.Guild, "关卡不存在");
        // The chapter's type is part of the feature's name, as in "Campaign.Elite".
        CheckFeature($"Campaign.{ChapterOf(level).ChapterType}");
        Check(Progress.IsOpen(level), "此关卡尚未解锁");
        Check(Me.Profile.Level >= ChapterOf(level).EnterLevel, "等级不足");
        return level;
    }

    // What fought and swept wins have in common. Gives the level's wins of the day.
    int Win(Level level, int runs, int stamina, int gold, JArray items)
    {
        My<StaminaActions>().Take(stamina);
        foreach (var (item, amount) in My<BattleActions>().GiveLoot(level, gold, items, runs, DropRate(level)))
            if (Tables.Find<Item>(item)!.ItemType == ItemType.SoulStone)
            {
                // Kept by level, so that BuyEliteTicket can drop one level's entry along with its
                // count of plays.
                var found = Me.Today.OpenObject(CampaignInfo.DropsKey).OpenObject(level.ID);
                found[item] = found[item].OptInt(0) + amount;
            }
        My<PlayerActions>().EarnExp(level.RewardPlayerExp, runs);
        Me.Deeds.Add("PlayCampaign", runs);
        if (IsElite(level)) Me.Deeds.Add("PlayElite", runs);
        // SweepFor compares no limit itself, so the day's limit reaches sweeps only through this
        // argument.
        return CountToday(CampaignInfo.PlayedKey(level.ID), PlayLimit(level), runs);
    }

    /// <summary>With which the replies to wins and sweeps end.</summary>
    internal JArray AdvancedLevel => [Me.Profile.AdvancedLevel, Me.Profile.AdvancedExp];

    CampaignRows.Chapter ChapterOf(Level level) => Tables.Find<CampaignRows.Chapter>(level.ChapterID)!;
    /// <summary>
    /// Scales the most that GiveLoot accepts, rounded up per run: at 1.2, a drop of at most 2 may
    /// be 3, and 15 in five runs.
    /// </summary>
    float DropRate(Level level) => IsElite(level) ? VIP.EliteDrop : VIP.CampaignDropRate;
    bool IsElite(Level level) => ChapterOf(level).ChapterType == CampaignType.Elite;
    int PlayedToday(Level level) => Me.Today[CampaignInfo.PlayedKey(level.ID)].OptInt(0);

    int PlayLimit(Level level)
    {
        int ofElite = Tables.Number("Campaign.Elite.PlayLimit");
        // A table value of zero or less means no limit, as for levels that aren't elite.
        return IsElite(level) && ofElite > 0 ? ofElite : int.MaxValue;
    }

    int StaminaAtStart(Level level) => CampaignInfo.StaminaAtStart(level.EnterStamina, Tables.Real("Campaign.StaminaDeductPer"));
}
