/*
 * Holds a hero's mantra with its level and the skills that it teaches. MantraLevel takes the
 * experience per level from the mantra table, and Buffs keeps a MantraBuffInfo for each skill. The
 * mantra is raised through a MantraIntensifier, a skill through MantraBuffInfo.Upgrade, which
 * changes local state when the server has answered.
 */
namespace GameClient;

/// <summary>A hero's mantra. Its level adds nothing by itself but limits the skills that it teaches.</summary>
public sealed class MantraInfo(HeroInfo hero, MantraData data, int level, int exp)
{
    /// <summary>
    /// The table must know mantraId, since Data is taken to be present.
    /// </summary>
    public MantraInfo(HeroInfo hero, int mantraId, int level, int exp) : this(hero, Client.Mantra.GetMantraData(mantraId)!, level, exp) { }

    /// <summary>Reads {"Level", "Exp", "Buff"}; the name of the member is the mantra's number.</summary>
    public MantraInfo(HeroInfo hero, JObject json) : this(hero, int.Parse(json.Name!), json["Level"].AsInt(), json["Exp"].AsInt()) =>
        InitBuff(json["Buff"].GetObject());

    public MantraData Data { get; } = data;
    public HeroInfo Hero { get; } = hero;

    /// <summary>0 until it is understood.</summary>
    public MantraLevel Level { get; } = new(level, exp);

    /// <summary>Its skills by their numbers.</summary>
    public OrderedDictionary<int, MantraBuffInfo> Buffs => field ??= ListBuffs();

    public bool Unlocked => Level > 0;
    public int MaxLevel => Level.MaxLevel;
    public bool IsMaxLevel => Level.IsMaxLevel;
    public MantraLevelData? LevelData => Client.Mantra.GetLevelData(Level);
    public bool CanUpgrade => GetIntensifier().GetIntensifyState() == MantraIntensifyState.OK;

    /// <summary>Takes the levels of its skills.</summary>
    public void InitBuff(JObject? json)
    {
        foreach (var level in json ?? [])
            if (Client.Skill.Find(int.Parse(level.Name!)) is { IsNullSkill: false } skill)
                Buffs[skill.ID] = new(this, skill, level.AsInt());
    }

    /// <summary>Begins a choice of potions to raise it with.</summary>
    public MantraIntensifier GetIntensifier() => new(this);

    OrderedDictionary<int, MantraBuffInfo> ListBuffs()
    {
        var buffs = new OrderedDictionary<int, MantraBuffInfo>();
        // Lists unlearned skills as well, at level 0. Add throws if the mantra names a skill
        // twice.
        foreach (var skill in Data.Buffs) buffs.Add(skill.ID, new(this, skill, 0));
        return buffs;
    }
}

public sealed class MantraLevel(int level, int exp) : LevelModel(level, exp)
{
    public override int MinLevel => 0;
    /// <summary>
    /// One below what the manager gives: an answer of 11 makes 10 the highest level.
    /// </summary>
    public override int MaxLevel => Client.Mantra.GetMantranMaxLevel() - 1;

    public override int GetExpByLevel(int level)
    {
        if (Client.Mantra.GetLevelData(level) is { } data) return data.MantraExp;
        // A level without a row is logged and counts as needing no experience, so that the caller
        // can go on.
        Log.Error($"MantraLevel level {level} not exist!");
        return 0;
    }
}

public enum MantraBuffUpgradeState { Locked, AlreadyMaxLevel, NeedMantraLevel, LessSoulStone, OK }

/// <summary>A skill that a mantra teaches.</summary>
public sealed class MantraBuffInfo(MantraInfo mantra, SkillData skill, int level)
{
    public MantraInfo Mantra { get; } = mantra;
    public BuffInfo BuffInfo { get; } = new(skill, level);

    public bool Unlocked => BuffInfo.Level > 0;
    public int MaxLevel => Client.Mantra.GetMantranMaxLevel() - 1;
    public bool IsMaxLevel => BuffInfo.Level >= MaxLevel;
    public MantraLevelData? LevelData => Client.Mantra.GetLevelData(BuffInfo.Level);
    /// <summary>
    /// The row of the present level holds the price of the next step; without a row it is 0.
    /// </summary>
    public int UpgradeNeedStone => LevelData?.BuffLevel ?? 0;

    public MantraBuffUpgradeState GetUpgradeState(bool useCommonStone)
    {
        // Common stones count towards the price if the player agreed to use them.
        int stones = Mantra.Hero.NowSoulStone + (useCommonStone ? Client.Me.CommonSoulStone.Amount : 0);
        // The first obstacle found is the one reported, so the order matters: a locked hero hides
        // a lack of stones.
        return !Mantra.Hero.IsUnlocked ? MantraBuffUpgradeState.Locked
            : IsMaxLevel ? MantraBuffUpgradeState.AlreadyMaxLevel
            : BuffInfo.Level >= Mantra.Level ? MantraBuffUpgradeState.NeedMantraLevel
            : stones < UpgradeNeedStone ? MantraBuffUpgradeState.LessSoulStone
            : MantraBuffUpgradeState.OK;
    }

    /// <summary>Raises it by a level. The server takes the hero's own soul stones before common ones.</summary>
    public void Upgrade(bool useCommonStone, Action<bool>? onDone)
    {
        // Checked again here, so a refused raise answers false without asking the server.
        if (GetUpgradeState(useCommonStone) != MantraBuffUpgradeState.OK)
        {
            onDone?.Invoke(false);
            return;
        }
        var hero = Mantra.Hero;
        JArray skill = [hero.Data.ID, Mantra.Data.ID, BuffInfo.Data.ID];
        Client.DataPack.Ask("Hero", "UpgradeMantraBuff", skill, onDone, (MantraSkillReply reply) =>
        {
            int old = BuffInfo.Level;
            // Set before CalcProperty, so that the hero's values can take in the new level.
            BuffInfo.Level = reply.Level;
            hero.CalcProperty();
            // The reply holds what is left of both kinds, so the amounts are set and not
            // subtracted.
            hero.Data.SoulStone?.SetAmount(reply.OwnStones);
            Client.Me.CommonSoulStone.SetAmount(reply.CommonStones);
            // Sent last, so that listeners find level and stones already up to date.
            Client.EventMgr.Send(new MantraBuffRaised(hero.Data.ID, BuffInfo.Data.ID, old, BuffInfo.Level));
        });
    }
}
