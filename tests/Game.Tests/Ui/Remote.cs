namespace Game.Tests.Ui;

/// <summary>Presses keys as players do: down for a moment, then up.</summary>
public static class Remote
{
    public static void Press(Key key, float seconds = 0.1f, float rest = 0.5f)
    {
        var world = World.Current;
        world.Get<Input>().Feed(key, true);
        world.Run(seconds);
        world.Get<Input>().Feed(key, false);
        world.Run(rest);
    }
}
