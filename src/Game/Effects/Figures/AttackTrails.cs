using static Game.CharacterFSM;

namespace Game;

/// <summary>Lets a character's clips switch the trails of its weapons; all go out when a blow or skill ends, for whatever reason.</summary>
public abstract class AttackTrails : CharacterCom
{
    /// <summary>Those of its weapons if none are given.</summary>
    public Trail[] trailCom = [];

    public void OnPowerEnd() => SwitchAll(false);

    protected void SwitchAll(bool on)
    {
        foreach (var trail in trailCom) trail.Emitting = on;
    }

    protected override void OnStart()
    {
        if (trailCom.Length == 0) trailCom = [.. characterRenderer.Weapons.SelectMany(static weapon => weapon.Node.AllBelow<Trail>())];
        characterState.fsm.OnAttackLeave += _ => OnPowerEnd();
        characterState.fsm.OnSkillLeave += _ => OnPowerEnd();
    }
}

/// <summary>All trails at once, and only for normal attacks.</summary>
public sealed class AttackTrailEnable : AttackTrails
{
    public void OnPowerStart()
    {
        if (characterState.IsCurrentState(State.Attack)) SwitchAll(true);
    }
}

/// <summary>Trails by their numbers, for attacks and skills; -1 is all of them, and a list is parted by spaces.</summary>
public sealed class AttackTrailEnableWithIndex : AttackTrails
{
    const int All = -1;

    public void OnPowerStart(int index)
    {
        if (characterState.IsCurrentState(State.Attack) || characterState.IsCurrentState(State.Skill)) Switch(index, true);
    }

    public void OnPowerEnd(int index) => Switch(index, false);

    public void OnPowerStartMulti(string strIndex) => ForEach(strIndex, OnPowerStart);

    public void OnPowerEndMulti(string strIndex) => ForEach(strIndex, OnPowerEnd);

    static void ForEach(string list, Action<int> act)
    {
        foreach (string word in list.Split(' ')) if (int.TryParse(word, out int index) && index >= 0) act(index);
    }

    void Switch(int index, bool on)
    {
        if (index == All) SwitchAll(on);
        else trailCom.ElementAtOrDefault(index)?.Emitting = on;
    }
}
