namespace GameUI;

/// <summary>The entry of an offer that runs out: it belongs to no feature, and counts down as long as it is there.</summary>
public abstract class CountdownEntry : MainEntry
{
    long looked = -1, end;

    public override bool IsShow => End != 0;

    /// <summary>By the server's clock; 0 while nothing is offered.</summary>
    protected abstract long EndTime { get; }

    protected abstract (string Name, ImagePath Icon) Look { get; }

    public override SystemFunc? GetSystemFunc() => null;

    protected override void OnEnable()
    {
        base.OnEnable();
        ShowAs(Look.Name, Look.Icon);
    }

    // The main screen asks at every frame; the offers are looked through a few times a second.
    long End
    {
        get
        {
            long moment = (long)(Time.RealNow * 4);
            if (moment == looked) return end;
            looked = moment;
            end = EndTime;
            txtNote.Text = $"剩{CommonUtil.GetDayOrTime(Math.Max(end - Client.System.NowTimeStamp, 0))}";
            return end;
        }
    }
}
