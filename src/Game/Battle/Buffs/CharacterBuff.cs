using System.Numerics;

namespace Game;

/// <summary>A character's buffs: one of each kind, and any number of those that hurt or heal over time.</summary>
public sealed partial class CharacterBuff : CharacterCom
{
    /// <summary>Whether new immunities are refused.</summary>
    [NotASetting] public bool disableImmunity;

    /// <summary>Sent with the seconds for which an icon is to be shown, and the icon.</summary>
    public event Action<float, int>? OnBuffIconAdd;
    public event Action<int>? OnBuffIconRemove;

    /// <summary>Whether no buff's time passes, since the battle holds everybody.</summary>
    public static bool StandStill => GameManager.ins is { holdGame: true };

    /// <summary>What heals and what hurts over time; an entry is dropped once it is no longer in force.</summary>
    public List<BuffHoldCure> buffHoldCures { get; } = [];
    public List<BuffHoldDamage> buffHoldDamages { get; } = [];

    // One bit for each of the buffs. Of the many kinds few are in force at a time, and a frame touches only those.
    ulong inForce, late;
    double nextTurn = double.PositiveInfinity;

    /// <summary>The seconds for which its buffs have run.</summary>
    internal double Clock { get; private set; }

    // Who was thrown comes down first.
    bool Works => characterHealth.isAlive && (!StandStill || buffRepel.isAffect);

    public override void OnFinishApplyHeroInfo()
    {
        foreach (var buff in buffs) (buff as BuffAttribute)?.Rewrite();
    }

    public void RemoveDebuff() => ForAll(static buff => buff.OnRemoveDebuff());
    public void RemoveBuff() => ForAll(static buff => buff.OnRemoveBuff());

    /// <summary>Tells of an icon, unless it is none. It may stand for several buffs, and stays for as long as the last of them.</summary>
    public void ShowIcon(float time, int iconId)
    {
        if (iconId != 0) OnBuffIconAdd?.Invoke(MathF.Max(time, LeftOfIcon(iconId)), iconId);
    }

    /// <summary>Something that an icon stands for is over.</summary>
    public void HideIcon(int iconId)
    {
        if (iconId == 0 || OnBuffIconRemove is null) return;
        float left = LeftOfIcon(iconId);
        if (left > 0) OnBuffIconAdd?.Invoke(left, iconId);
        else OnBuffIconRemove(iconId);
    }

    internal void NoteForce(int place, bool isInForce) => inForce = inForce & ~(1UL << place) | (isInForce ? 1UL << place : 0);

    /// <summary>A buff will have something to do at a time, and so must be looked at then.</summary>
    internal void NoteTurn(double time) => nextTurn = Math.Min(nextTurn, time);

    protected override void OnCreate()
    {
        base.OnCreate();
        characterHealth.doDeath += _ => ForAll(static buff => buff.Stop());
    }

    protected override void OnFrame()
    {
        if (!Works) return;
        Clock += Time.Delta;
        if (Clock >= nextTurn) TakeTurns();
        BuffStun.Watch();
    }

    protected override void OnLateFrame()
    {
        if ((inForce & late) == 0 || !Works) return;
        for (int i = NextOf(inForce & late, 0); i < buffs.Count; i = NextOf(inForce & late, i + 1)) buffs[i].PostUpdate();
    }

    void TakeTurns()
    {
        nextTurn = double.PositiveInfinity;
        // Asked anew for each, since one may start or end another.
        for (int i = NextOf(inForce, 0); i < buffs.Count; i = NextOf(inForce, i + 1)) UpdateOne(buffs[i]);
        UpdateOverTime(buffHoldCures);
        UpdateOverTime(buffHoldDamages);
    }

    void UpdateOne(BuffBase buff)
    {
        buff.Update();
        if (buff.isAffect) NoteTurn(buff.NextTurn);
    }

    /// <summary>The place of the first bit from a place on, or 64.</summary>
    static int NextOf(ulong bits, int from) => BitOperations.TrailingZeroCount(bits >> from << from);

    // By index, since a tick may start further entries.
    void UpdateOverTime<T>(List<T> entries) where T : BuffOverTime
    {
        bool isOneOver = false;
        for (int i = 0; i < entries.Count; i++)
        {
            UpdateOne(entries[i]);
            isOneOver |= entries[i].isStoped;
        }
        if (isOneOver) entries.RemoveAll(static entry => entry.isStoped);
    }

    float LeftOfIcon(int iconId)
    {
        float left = 0;
        ForAll(buff => left = MathF.Max(left, buff.LeftOfIcon(iconId)));
        foreach (var component in Node.Components)
            if (component is SimpleBuff { IsInForce: true } simple && simple.IconId == iconId) left = MathF.Max(left, simple.time);
        return left;
    }

    void ForAll(Action<BuffBase> act)
    {
        foreach (var list in (ReadOnlySpan<IReadOnlyList<BuffBase>>)[buffs, buffHoldCures, buffHoldDamages])
            for (int i = 0; i < list.Count; i++) act(list[i]);
    }
}
