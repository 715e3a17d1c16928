namespace Game;

/// <summary>A narrow window shows less to the sides, so the cameras that follow a fight stand further off in it.</summary>
static class WindowShape
{
    /// <summary>How many times as far off: 1 in windows that are at least as wide for their height as the usual shape says.</summary>
    public static float StepBack(World world, float usual) =>
        world.Get<UiSystem>().WindowSize is { X: >= 1 } size ? Math.Max(1, usual * size.Y / size.X) : 1;
}
