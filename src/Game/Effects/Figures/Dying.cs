namespace Game;

/// <summary>Throws a dying character backwards, no further than the ground reaches, and shakes the view.</summary>
public sealed class DeathAnimation : Component
{
    const float Seconds = 0.15f, Speed = 20;

    static readonly ShakeForm Shake = new() { Amount = new(0.5f), Rotation = new(0.5f), Distance = 0.02f, Decay = 0.5f, UiFactor = 1 };

    float timer;

    protected override void OnEnable()
    {
        timer = 0;
        CameraShake.Shake(World, Shake);
    }

    protected override void OnFrame()
    {
        timer += Time.Delta;
        if (timer >= Seconds)
        {
            Enabled = false;
            return;
        }
        var place = Node.WorldPosition;
        World.Get<Navigation>().IsFree(place, place - Node.Forward * (Speed * Time.Delta), out var reached);
        Node.WorldPosition = reached;
    }
}

/// <summary>Lets the particles on a character die down with it.</summary>
public sealed class CharacterEffect : CharacterCom
{
    public void DisableEffects(CharacterCom? murderer)
    {
        foreach (var particles in Node.AllBelow<Particles>(withInactive: false)) particles.Stop();
    }

    protected override void OnEnable() => characterHealth.doDeath += DisableEffects;

    protected override void OnDisable() => characterHealth.doDeath -= DisableEffects;
}
