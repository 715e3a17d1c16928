namespace Game;

/// <summary>What one start has added to a buff that stacks.</summary>
public sealed class BuffOverlayInfo
{
    public Node? effect;
    public float time, value;

    /// <summary>When it ends, on the clock of its holder's buffs.</summary>
    public double end;

    /// <summary>The flat amount of those kinds whose value is a percentage.</summary>
    public float UserData;

    public int IconId;

    /// <summary>Whether it belongs to its holder's way of fighting or to the rules, so that nothing takes it off before its time.</summary>
    public bool IsInborn;

    /// <summary>Whether it stays until whoever has started it stops it.</summary>
    public bool Infinite => float.IsPositiveInfinity(time);

    public void Clean(CharacterBuff holder) => holder.HideEffect(effect);
}

/// <summary>A buff that stacks: each start is an entry with its own time, and <see cref="value"/> is what they make together.</summary>
public class BuffBaseOverlayWithEffect : BuffBase
{
    public float value { get; protected set; }
    public List<BuffOverlayInfo> overlayInfos { get; } = [];

    // Halos reach a whole team, so that everybody may have many entries: they are only gone through when one ends.
    double nextEnd = double.PositiveInfinity;

    internal override double NextTurn => Math.Min(base.NextTurn, nextEnd);

    /// <summary>Adds an entry; on the dead it does nothing.</summary>
    public BuffOverlayInfo Start(float time, float value, string effect, int iconId, float userData = 0)
    {
        var entry = new BuffOverlayInfo { time = time, end = Now + time, value = value, UserData = userData, IconId = iconId };
        if (!character.characterHealth.isAlive) return entry;
        entry.effect = character.characterBuff.ShowEffect(effect, time);
        overlayInfos.Add(entry);
        nextEnd = Math.Min(nextEnd, entry.end);
        Start(GetRemainTime(), iconId);
        character.characterBuff.ShowIcon(time, iconId);
        UpdateValues();
        return entry;
    }

    public BuffOverlayInfo StartManual(float value, string effect, int iconId, float userData = 0) =>
        Start(float.PositiveInfinity, value, effect, iconId, userData);

    public void StopManual(BuffOverlayInfo overlayInfo) => Take(entry => entry == overlayInfo);

    /// <summary>The seconds until the last entry ends; with an icon's number, the last that has it.</summary>
    public float GetRemainTime(int? iconId = null)
    {
        double last = Now;
        foreach (var entry in overlayInfos)
            if (iconId is null || entry.IconId == iconId) last = Math.Max(last, entry.end);
        return (float)(last - Now);
    }

    public override void OnRemoveDebuff()
    {
        if (overlayInfos.Count > 0) Take(IsCurse);
    }

    public override void OnRemoveBuff()
    {
        if (overlayInfos.Count > 0) Take(IsBlessing);
    }

    internal override float LeftOfIcon(int iconId) => isAffect ? GetRemainTime(iconId) : 0;

    /// <summary>Whether an entry of this value is bad for whoever has it; kinds that do harm with what they add say so.</summary>
    protected virtual bool IsHarmful(float value) => value <= 0;

    /// <summary>Makes the value of the entries: their sum, unless a kind knows better.</summary>
    protected virtual void UpdateValues()
    {
        value = 0;
        foreach (var entry in overlayInfos) value += entry.value;
        OnUpdateValues();
    }

    /// <summary>Where a kind writes its value into the character.</summary>
    protected virtual void OnUpdateValues() { }

    protected override void UpdateWhenAffect()
    {
        if (Now > nextEnd) DropEnded(Now);
    }

    protected override void OnBuffStop()
    {
        base.OnBuffStop(); // hides the last start's icon
        int[] otherIcons = [.. overlayInfos.Select(static entry => entry.IconId).Where(icon => icon != IconId).Distinct()];
        Drop(static _ => true);
        foreach (int icon in otherIcons) character.characterBuff.HideIcon(icon);
    }

    bool IsCurse(BuffOverlayInfo entry) => !entry.IsInborn && IsHarmful(entry.value);
    bool IsBlessing(BuffOverlayInfo entry) => !entry.IsInborn && !IsHarmful(entry.value);

    /// <summary>Ends entries before their time, so that their icons have to go as well.</summary>
    void Take(Predicate<BuffOverlayInfo> goes)
    {
        if (!overlayInfos.Exists(goes)) return;
        var taken = overlayInfos.FindAll(goes);
        Drop(goes);
        foreach (var entry in taken) character.characterBuff.HideIcon(entry.IconId);
    }

    void DropEnded(double now) => Drop(entry => now > entry.end);

    void Drop(Predicate<BuffOverlayInfo> goes)
    {
        foreach (var entry in overlayInfos)
            if (goes(entry)) entry.Clean(character.characterBuff);
        if (overlayInfos.RemoveAll(goes) == 0) return;
        nextEnd = double.PositiveInfinity;
        foreach (var entry in overlayInfos) nextEnd = Math.Min(nextEnd, entry.end);
        UpdateValues();
    }
}
