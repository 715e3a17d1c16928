namespace Engine;

/// <summary>The ears of the player: sounds with a place are heard from here. Of several, the last one switched on counts.</summary>
public sealed class Listener : Component
{
    protected internal override void OnEnable() => World.Get<Audio>().Join(this);
    protected internal override void OnDisable() => World.Get<Audio>().Leave(this);
}
