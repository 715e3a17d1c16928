namespace GameUI;

/// <summary>One way for all that counts down: <c>this.EachSecond(ShowTimeLeft)</c> in OnCreate.</summary>
public static class ClockFollower
{
    const float LookSeconds = 0.1f;

    /// <summary>Calls back once a second, at the moment when the server's clock turns, for as long as this is seen.</summary>
    public static void EachSecond(this Component part, Action show)
    {
        long shown = -1;
        double next = 0; // what also depends on other things has to follow while the clock stands
        part.Every(LookSeconds, Look, firstAfter: 0);

        void Look()
        {
            if (!part.IsWorking || !Client.IsInited || Client.System.NowTimeStamp == shown && part.Time.Now < next) return;
            shown = Client.System.NowTimeStamp;
            next = part.Time.Now + 1;
            ModDataPack.Unasked(show);
        }
    }
}
