namespace Game.Tests.Battle;

/// <summary>How long the chief of a fight stands after the first blow, and how often he does something with a name meanwhile.</summary>
sealed class ChiefWatch
{
    Boss? chief;
    float? struck, fell;

    public ChiefWatch() => GameEvent.Ins!.OnFloatingText += (_, kind, _, _) =>
    {
        if (kind == FloatingText.BossSkill && struck is not null && fell is null) Tricks++;
    };

    public int Tricks { get; private set; }

    public float Seconds => (fell ?? Now) - (struck ?? Now);

    static float Now => PlayedLevel.Driver.TotalTime;

    /// <summary>To be called in each frame.</summary>
    public void Look()
    {
        chief ??= Boss.bossList.FirstOrDefault();
        if (chief is null) return;
        if (chief.characterHealth.LifeFraction < 1) struck ??= Now;
        if (!chief.IsAlive) fell ??= Now;
    }

    public override string ToString() => struck is null ? "" : $", the chief stood {Seconds:0} s and did {Tricks} things";
}
