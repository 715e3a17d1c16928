/*
 * Holds the numbers that fights reckon with, and the skills that some modes lay on both sides.
 * InitData copies most of the numbers from the misc values once and fills RadicalBuff from its own
 * table; a few others are looked up at each access instead. ResetData empties what would otherwise
 * pile up or carry over to the next player, and leaves the copied constants standing until
 * InitData overwrites them.
 */
using Game;
using OrvPlugin.Data.SQLite;

namespace GameClient;

// The constants of all fights. What each means stands beside it in tables/Battle/Misc.Battle.table.
public sealed partial class ModGame
{
    /// <summary>
    /// From here to Tough each value is 0 until InitData has run, and changes only there.
    /// </summary>
    public float CounterDeDamage { get; private set; }
    public float CounterLimitA { get; private set; }
    public float CounterLimitB { get; private set; }
    public float CounterLimitC { get; private set; }
    public float CounterLimitD { get; private set; }
    public float CounterLimitE { get; private set; }
    public float CounterRateA { get; private set; }
    public float CounterRateB { get; private set; }
    public float CounterRateC { get; private set; }
    public float CounterRateD { get; private set; }
    public float CounterRateE { get; private set; }
    public float CounterRateF { get; private set; }
    public float Critical { get; private set; }
    public float Crirical_a { get; private set; }
    public float Crirical_b { get; private set; }
    public float DeArmor { get; private set; }
    public float DeControl { get; private set; }
    public float DeDamage { get; private set; }
    public float DeDebuff { get; private set; }
    public float Dodge { get; private set; }
    public float HeatAfter { get; private set; }
    public float HeatGrowth { get; private set; }
    public float Hit { get; private set; }
    public float Vampirism { get; private set; }
    public float Tough { get; private set; }

    /// <summary>
    /// This and the next three ask Client.System each time, so they need no line in InitData.
    /// </summary>
    public float MinHit => Client.System.GetMiscValue<float>("Game.MinHit");
    public float RunToNextSpeed => Client.System.GetMiscValue<int>("Game.RunToNextSpeed");
    public float LifeRatioDenominator => Client.System.GetMiscValue<float>("Arean.HeroLifeRatio");
    public int LastTeamPosUnlockLevel => Client.System.GetMiscValue<int>("Game.LastTeamPosUnlockLevel");

    /// <summary>The heroes that the player may take into most battles.</summary>
    public int OpenTeamPlaces => Client.Me.Level < LastTeamPosUnlockLevel ? 4 : 5;

    /// <summary>How fast a boosted battle runs: as the button says that was pressed last, or else as the game data do.</summary>
    [NotASetting]
    public float BoostTimeScale
    {
        // Anything nearer to 0 than 0.1 counts as unset: the read then takes the value of the game
        // data and keeps it. A speed of 2 set by the button is returned as it is, while setting 0
        // brings the default back at the next read.
        get => MathF.Abs(field) < 0.1f ? field = Tuning("BoostTimeScale") : field;
        set;
    }

    /// <summary>The skills that work on both sides in the battles of some modes.</summary>
    public Dictionary<GameMode, List<SkillInfo>> RadicalBuff { get; } = [];

    /// <summary>How many heroes of the front row a team may have; 0 for any number.</summary>
    public int FrontHeroLimit(FightPrepareClass prepareClass) =>
        prepareClass == FightPrepareClass.GuildAcross ? Client.System.GetMiscValue<int>("GuildAcross.FrontHeroLimit") : 0;

    /// <summary>
    /// Union_2 is the player's own side and Union_4 the opponent's, whose artifact is null unless
    /// the level has set one. Other sides have none.
    /// </summary>
    public ArtifactInfo? GetAllyArtifact(CharacterUnion side) => side switch
    {
        CharacterUnion.Union_2 => Client.Me.Artifact,
        CharacterUnion.Union_4 => EnemyArtifact,
        _ => null,
    };

    /// <summary>
    /// Client.System must be able to answer for its misc values before this runs. Keys aren't
    /// always spelled like the properties: CounterLimitA comes from "Game.Counter.Limit_a".
    /// </summary>
    public override void InitData(DbAccess db)
    {
        CounterDeDamage = Tuning("Counter.DeDamage");
        CounterLimitA = Tuning("Counter.Limit_a");
        CounterLimitB = Tuning("Counter.Limit_b");
        CounterLimitC = Tuning("Counter.Limit_c");
        CounterLimitD = Tuning("Counter.Limit_d");
        CounterLimitE = Tuning("Counter.Limit_e");
        CounterRateA = Tuning("Counter.Rate_a");
        CounterRateB = Tuning("Counter.Rate_b");
        CounterRateC = Tuning("Counter.Rate_c");
        CounterRateD = Tuning("Counter.Rate_d");
        CounterRateE = Tuning("Counter.Rate_e");
        CounterRateF = Tuning("Counter.Rate_f");
        Critical = Tuning("Critical");
        Crirical_a = Tuning("Critical_a");
        Crirical_b = Tuning("Critical_b");
        DeArmor = Tuning("DeArmor");
        DeControl = Tuning("DeControl");
        DeDamage = Tuning("DeDamage");
        DeDebuff = Tuning("DeDebuff");
        Dodge = Tuning("Dodge");
        HeatAfter = Tuning("Heat.After");
        HeatGrowth = Tuning("Heat.Growth");
        Hit = Tuning("Hit");
        Vampirism = Tuning("Vampirism");
        Tough = Tuning("Tough");
        // Rows are added to what is there already, so ResetData has to come between two loads, or
        // each skill would stand in its list twice.
        for (var row = db.ReadFullTable("RadicalBuff"); row.Read();)
        {
            var skill = new SkillInfo(row.GetValue<int>("SkillID")) { Level = row.GetValue<int>("Level") };
            // Rows of the same mode share one list: two rows with Mode 3 give Arena two skills, in
            // the order of the table.
            RadicalBuff.Opt((GameMode)row.GetValue<int>("Mode")).Add(skill);
        }
    }

    public override void ResetData()
    {
        RadicalBuff.Clear();
        BoostTimeScale = 0; // the next player may not have the faster button
    }

    /// <summary>
    /// Puts "Game." before the key, so callers leave it out; values under another prefix, such as
    /// "GuildAcross.", can't be read through it.
    /// </summary>
    static float Tuning(string key) => Client.System.GetMiscValue<float>("Game." + key);
}
