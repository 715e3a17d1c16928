namespace Realm.Modules;

// One member at a time has the present level: for a while to prepare, and then for the battle.
sealed partial class GuildCampaignActions
{
    // A result that beats a level names the next one, so the battle goes by no level's number.
    const int AnyLevel = 0;

    /// <summary>Gives how a level stands for the player, with its bosses' life.</summary>
    public LevelHoldReply GetState(int id)
    {
        var raid = Raid;
        if (raid.Level?.ID == id) return ShowHold(raid) with { Life = raid.ShowLife() };
        var beaten = raid.Levels.Take(raid.Beaten.Count).FirstOrDefault(level => level.ID == id);
        var life = JArray.From(beaten?.Bosses ?? [], static boss => new JArray { boss.ID, 0 });
        return new(beaten is null ? CampaignPrepareState.NotOpen : CampaignPrepareState.OK, [], Now, life);
    }

    /// <summary>The state OK means that the level is the player's now.</summary>
    public LevelHoldReply EnterPrepare()
    {
        var raid = Raid;
        if (raid.Level is null) return new(CampaignPrepareState.NotOpen, [], Now);
        CheckAttempts();
        if (!IsTaken(raid)) raid.Hold(Me.ID, CampaignPrepareState.InPrepare, Now);
        return ShowHold(raid);
    }

    public void CancelPrepare()
    {
        if (My<GuildActions>().OwnOrNone is { } guild) RaidOf(guild).Release(Me.ID);
    }

    public GuildCampaignStartReply Start(int id)
    {
        var raid = Raid;
        var campaign = new CampaignProgress(Me, Tables);
        Check(raid.Level?.ID == id, "当前副本已完成");
        Check(!IsTaken(raid), "其他玩家正在挑战，请稍后...");
        CheckAttempts();
        My<TeamActions>().CheckHeroes(campaign.Team);
        My<TeamActions>().FindPet(campaign.Pet);
        My<StaminaActions>().Take(raid.Level.EnterStamina);
        raid.Hold(Me.ID, CampaignPrepareState.InPlay, Now);
        var notes = My<BattleActions>().Begin(GameMode.Campaign, AnyLevel);
        notes["Level"] = id;
        notes["Guild"] = My<GuildActions>().Own.ID;
        notes["Life"] = raid.ShowLife();
        notes["Team"] = campaign.Team.Copy();
        notes["Pet"] = campaign.Pet.Copy();
        var stamina = My<StaminaActions>().Value;
        return new(stamina.Value, stamina.RestoreStart, raid.ShowLife());
    }

    /// <summary>
    /// Won or lost. Gives a <see cref="GuildCampaignReply"/>. Damage beyond what the team could deal is cut.
    /// </summary>
    /// <param name="id">The level that was fought, or the next one if that was beaten; the life is then the next one's too.</param>
    /// <param name="stars">What the game makes of the chapter's progress, which is reckoned here instead.</param>
    public JArray GameOver(int id, int stars, int gold, JArray items, JArray life, long damage, bool isCleared, bool isPetDead) =>
        My<BattleActions>().End(GameMode.Campaign, AnyLevel, isWon: true, notes =>
        {
            Check(damage is >= 0 and < int.MaxValue, "伤害有误");
            var level = Tables.Find<GuildRaid.Campaign>(notes["Level"].AsInt())!;
            var heroes = notes["Team"].AsArray();
            double most = My<TeamActions>().PowerOf(heroes) * Setting("MostDamageByPower"), dealt = Math.Min(damage, most);
            bool isBeaten = isCleared || id != level.ID;
            if (My<GuildActions>().OwnOrNone is { } guild && guild.ID == notes["Guild"].AsInt())
                Settle(guild, level, boss => isBeaten ? 1 : ShareIn(notes["Life"].AsArray(), boss) - ShareIn(life, boss), dealt, most);

            My<BattleActions>().GiveLoot(level, gold - GoldFor(damage), items);
            Bag.Give(ItemType.Gold, GoldFor(dealt));
            My<PlayerActions>().EarnExp(level.RewardPlayerExp);
            foreach (string deed in new[] { "PlayCampaign", "PlayTeamCampaign", "GuildCampaign" }) Me.Deeds.Add(deed);
            var pet = My<TeamActions>().FindPet(notes["Pet"]);
            var team = My<TeamActions>().GiveExp(heroes, pet, level.RewardHeroExp);
            var energy = pet is null ? null : My<PetActions>().Tire(new(pet), isPetDead);
            int played = CountToday(ModCampaign.TeamPlayedKey, int.MaxValue);
            var me = Me.Profile;
            var stamina = My<StaminaActions>().Value;
            return new GuildCampaignReply(stamina.Value, stamina.RestoreStart, me.Level, me.Exp, team, Bag.AmountOf(ItemType.Gold),
                Bag.Rows, played, energy?.Value ?? 0, energy?.RestoreStart ?? 0, My<CampaignActions>().AdvancedLevel);
        });

    // A battle that outlasts its hold may find the level further on; only what it has taken itself is added.
    void Settle(Guild guild, GuildRaid.Campaign level, Func<int, double> shareOf, double dealt, double most)
    {
        var raid = RaidOf(guild);
        raid.Release(Me.ID);
        if (raid.ChapterID == level.ChapterID) Credit(raid, Me.ID, dealt);
        if (raid.Level?.ID == level.ID) Wound(guild, raid, shareOf, most, Now);
    }

    bool IsTaken(GuildRaid raid) => raid.IsHeld(Now) && raid.Holder != Me.ID;

    LevelHoldReply ShowHold(GuildRaid raid) => IsTaken(raid)
        ? new(raid.HeldFor, ProfileOf(raid.Holder), raid.HeldSince) : new(CampaignPrepareState.OK, [], Now);

    void CheckAttempts()
    {
        double limit = Setting("PlayLimit");
        Check(limit < 1 || Me.Today[ModCampaign.TeamPlayedKey].OptInt(0) < limit, "今日次数已用完");
    }

    int GoldFor(double damage) => GuildCampaignInfo.GoldFor((float)damage, (float)Setting("DamageGoldRatio"));

    static double ShareIn(JArray life, int bossID) =>
        life.OfType<JArray>().FirstOrDefault(pair => pair.Count == 2 && pair[0].GetInt() == bossID)?[1].OptDouble(1) ?? 1;
}
