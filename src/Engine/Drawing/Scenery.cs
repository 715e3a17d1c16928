namespace Engine;

/// <summary>
/// What gives a scene its light and air. A camera takes the newest of each kind that is on one of its layers,
/// so that a portrait can have a sun of its own.
/// </summary>
public abstract class Scenery : Component
{
    protected internal override void OnEnable() => World.Get<Drawing>().Scenery.Add(this);
    protected internal override void OnDisable() => World.Get<Drawing>().Scenery.Remove(this);
}
