namespace Game;

/// <summary>A gate between two areas. Its ground has a number of its own, and only those pass whose agents have that bit.</summary>
public sealed class DoorNavMeshLayer : Component
{
    /// <summary>The number of its ground, from 3: the lower ones are open to all.</summary>
    public int doorNavMeshLayer = 3;

    /// <summary>Those named, or else all below it.</summary>
    public Door[] doors = [];

    /// <summary>One on each side, clear of the gate's ground.</summary>
    public DoorCloseTrigger leftTrigger = null!, rightTrigger = null!;

    /// <summary>Its bit in an agent's mask.</summary>
    public int Bit => 1 << doorNavMeshLayer;

    public void OpenDoor()
    {
        foreach (var door in doors) door.Open(false);
    }

    /// <summary>Lets the party walk on its ground.</summary>
    public void AdmitParty() => Admit(Hero.Party);

    public void Admit(IEnumerable<CharacterCom> walkers)
    {
        foreach (var walker in walkers) walker.characterControl.agent.AreaMask |= Bit;
    }

    protected override void OnCreate()
    {
        if (doors.Length == 0) doors = [.. Node.AllBelow<Door>()];
        foreach (var trigger in new[] { leftTrigger, rightTrigger })
        {
            trigger.doorMask = doorNavMeshLayer;
            trigger.doorRenderer ??= doors[0];
        }
    }
}

/// <summary>
/// Behind a gate: who has passed it can't go back, and when the party has arrived the door closes and the next fight begins.
/// </summary>
public sealed class DoorCloseTrigger : Component, ITouching
{
    /// <summary>The number of the gate's ground.</summary>
    [NotASetting] public int doorMask;

    /// <summary>The one named, or else the gate's first.</summary>
    public Door? doorRenderer;

    public void OnTouchBegin(Collider other)
    {
        if (other.Get<Hero>() is { IsAlive: true } hero) ShutOut(hero);
    }

    protected override void OnFrame()
    {
        if (doorRenderer is not { Opened: true }) return;
        if (GameManager.ins?.gameModeBase is not GameModeRoad { inGame: true, ForceMoveAfterWave: false } mode) return;
        doorRenderer.Close();
        foreach (var hero in Hero.Party) ShutOut(hero); // in long frames a runner leaps over the volume
        mode.OnPassDoor(RoadLineDef.currentRoadline!.currentArea, this);
    }

    void ShutOut(Hero hero) => hero.characterControl.agent.AreaMask &= ~(1 << doorMask);
}
