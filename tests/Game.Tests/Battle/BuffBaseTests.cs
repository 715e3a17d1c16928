/*
 * Runs a small calm fight and checks how buffs on its first own fighter start, add up, run out,
 * get dispelled and report their icons. xUnit makes a new instance for every test case, so the
 * constructor gives each one a fresh world and fight, and Dispose ends the world. The tests start
 * buffs on the shared holder, let the fight run, and compare what is left or what the icon events
 * told.
 */
namespace Game.Tests.Battle;

public sealed class BuffBaseTests : IDisposable
{
    readonly FightWorld world = new();
    readonly Fight fight;
    readonly CharacterBuff holder;

    public BuffBaseTests()
    {
        fight = new(Fight.Team(8001), [], new() { Calm = true });
        holder = fight.Mine[0].characterBuff;
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// A new start counts from now and wins if it ends later than the old one. After 2 of 3 seconds
    /// 1 is left, so a start of 2 lasts 2, but after 1 of 3 a start of 1 leaves the old 2 standing.
    /// </summary>
    [Theory]
    [InlineData(3, 0, 1, 3), InlineData(1, 0, 3, 3), InlineData(0, 0, 0, 0)]
    [InlineData(3, 2, 3, 3), InlineData(3, 2, 2, 2), InlineData(3, 1, 1, 2)]
    [InlineData(BuffBase.Endless, 0, 2, 2)] // this alone it may bring to an end
    public void AStartNeverShortensWhatIsLeft(float first, float passed, float second, float lasts)
    {
        var buff = holder.BuffImmunityControl;
        buff.Start(first, "", 0);
        fight.Run(passed);
        buff.Start(second, "", 0);
        Assert.Equal(lasts, fight.RunUntil(() => !buff.isAffect), FrameLength.Slack);
    }

    [Fact]
    public void EntriesAddUpAndEndOneByOne()
    {
        var buff = holder.buffSpeedUpCd;
        var halo = buff.StartManual(1, "", 0);
        buff.Start(3, 10, "", 0);
        buff.Start(5, 20, "", 0);
        // The sum is 1 + 10 + 20. The 10 goes after 3 seconds, the 20 after 2 more, and the 1 has
        // no time of its own and stays until its handle is given back.
        Assert.Equal(31, buff.value);
        Assert.Equal(3, fight.RunUntil(() => buff.value == 21), 0.04f);
        Assert.Equal(2, fight.RunUntil(() => buff.value == 1), 0.04f);
        buff.StopManual(halo);
        Assert.Equal(0, buff.value);
    }

    [Theory, InlineData(true, 10), InlineData(false, -5)]
    public void DispellingTakesEntriesByTheirSign(bool harmful, float left)
    {
        // The 10 is a benefit and the -5 is harm, as a faint is. No time runs here, so whatever is
        // missing afterwards was dispelled and did not run out.
        foreach (float value in (float[])[10, -5]) holder.buffSpeedUpCd.Start(9, value, "", 0);
        BuffFaint.Faint(holder, 9, "", 0);
        if (harmful) holder.RemoveDebuff();
        else holder.RemoveBuff();
        Assert.Equal((left, !harmful), (holder.buffSpeedUpCd.value, holder.buffFaint.isAffect));
    }

    [Fact]
    public void AnIconStaysForAsLongAsAnythingThatItStandsFor()
    {
        const int Icon = 700;
        var told = new List<float>();
        holder.OnBuffIconAdd += (time, _) => told.Add(MathF.Round(time));
        holder.OnBuffIconRemove += _ => told.Add(0);
        var halo = holder.buffSpeedUpCd.StartManual(1, "", Icon);
        BuffFaint.Faint(holder, 2, "", Icon);
        holder.buffDodge.Start(9, -5, "", Icon);
        holder.buffSpeedUpCd.StopManual(halo);
        fight.RunUntil(() => !holder.buffFaint.isAffect);
        holder.RemoveDebuff();
        // The icon tells the longest time left among its buffs. While the halo stands this is
        // infinite; without it the 9 of the dodge buff counts, then 7 once the faint's 2 seconds
        // are over. Dispelling that negative entry leaves nothing, noted as 0.
        Assert.Equal([float.PositiveInfinity, float.PositiveInfinity, float.PositiveInfinity, 9, 7, 0], told);
    }

    [Fact]
    public void ABrokenShieldTakesTheIconsOfAllWhoHaveAddedToIt()
    {
        int[] icons = [697, 699];
        var removed = new List<int>();
        holder.OnBuffIconRemove += removed.Add;
        foreach (int icon in icons) holder.buffImmunityMagic.Start(9, 50, "", icon);
        holder.buffImmunityMagic.Stop();
        // Sorted, because the order in which the icons go is no part of the rule.
        Assert.Equal(icons, removed.Order());
    }

    [Fact]
    public void DeathTakesEffectsAndIconsAndTheDeadGetNoNewOnes()
    {
        var (icons, before) = (new List<int>(), Shown());
        holder.OnBuffIconAdd += (_, icon) => icons.Add(icon);
        holder.OnBuffIconRemove += icon => icons.Add(-icon);
        StartBoth();
        StartBoth();
        // The second round adds no effects, so a repeated buff uses the one it has, although its
        // icon is told again.
        Assert.Equal(before + 2, Shown());

        holder.characterHealth.HP = 0;
        // The holder is dead by now, so this round may add neither an effect nor an icon to the
        // lists below.
        StartBoth();
        Assert.Equal(before, Shown());
        Assert.Equal([1, 2, 1, 2, -1, -2], icons);

        int Shown() => holder.Node.AllBelow<Effect>().Count(static effect => effect.IsWorking);

        void StartBoth()
        {
            BuffFaint.Faint(holder, 9, "faintEffect_yellow", 1);
            BuffSpeedUpCD.SpeedUpCD(holder, 9, "Might", 1, 2);
        }
    }
}
