namespace Game;

/// <summary>From when its channel fires, its user fights in one way or another, as its life says.</summary>
public abstract class SkillStances : SkillSpecialAttacks
{
    readonly List<(BuffBaseOverlayWithEffect Buff, BuffOverlayInfo Entry)> held = [];
    bool hasAffected;
    int? stance;

    /// <summary>Null to stay as it is.</summary>
    protected abstract int? StanceFor(float lifePercent);

    protected abstract void Enter(int stance);

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        base.HandleOnSkillAffect(character);
        hasAffected = true;
        OnFrame();
    }

    protected override void OnFrame()
    {
        if (!hasAffected || StanceFor(User.characterHealth.HP * 100 / User.characterHealth.HPMax) is not { } due || due == stance) return;
        stance = due;
        Release();
        Enter(due);
    }

    protected override void OnDisable()
    {
        hasAffected = false;
        stance = null;
        Release();
    }

    /// <summary>Adds to a buff for as long as this stance lasts.</summary>
    protected void Hold(BuffBaseOverlayWithEffect buff, float value)
    {
        var entry = buff.StartManual(value, "", 0);
        entry.IsInborn = true;
        held.Add((buff, entry));
    }

    void Release()
    {
        foreach (var (buff, entry) in held) buff.StopManual(entry);
        held.Clear();
    }
}
