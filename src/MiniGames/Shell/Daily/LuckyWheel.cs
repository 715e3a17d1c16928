namespace Shell;

/// <summary>A wheel that turns by itself until it is told where to come to rest: the part PrizeWheel. It decides nothing.</summary>
public sealed class LuckyWheel : Component
{
    const float FullTurn = 360, TopSpeed = 360, StartSeconds = 1.2f, LeastWayToRest = 1.5f * FullTurn, Blink = 0.3f;
    const int Blinks = 3;

    /// <summary>Its children are the sectors, clockwise from the top, each a <see cref="PrizeItem"/>.</summary>
    public Node goCircle = null!;

    public TurnArrowAni arrowAni = null!;

    /// <summary>The light on the sector below the pointer.</summary>
    public Node selected = null!;

    float angle, speed;

    /// <summary>Whether it runs up or turns steadily, and whether it has run up, so that it may be stopped.</summary>
    [NotASetting] public bool IsTurning { get; private set; }
    [NotASetting] public bool IsSteady { get; private set; }

    /// <summary>Not while another page or a video lies over it.</summary>
    bool IsHeard => Host.Menu.Top?.Page == Node.GetAbove<UIBehaviour>() && !Host.Ads.IsVideoRunning;

    float SectorAngle => FullTurn / goCircle.Children.Count;

    /// <summary>Sectors count from 1.</summary>
    public PrizeItem Sector(int grid) => goCircle.Children[grid - 1].Get<PrizeItem>()!;

    public void Fill(IEnumerable<Prize> prizes)
    {
        foreach (var (i, prize) in prizes.Index()) Sector(i + 1).Show(prize);
    }

    /// <summary>Does nothing while it turns.</summary>
    public void StartTurnLuck(Action onSteady)
    {
        if (IsTurning) return;
        IsTurning = true;
        Tween.Number(this, 0, TopSpeed, StartSeconds, now => speed = now).Ease(Easing.Linear).Then(() =>
        {
            IsSteady = true;
            onSteady();
        });
    }

    /// <summary>Runs out onto a sector in some three seconds, lets that blink and calls.</summary>
    public void StopTurnLuck(int grid, Action onShown)
    {
        IsTurning = false;
        IsSteady = false;
        speed = 0;
        angle %= FullTurn; // it is below 0
        float rest = (grid - 1) * SectorAngle;
        while (angle - rest < LeastWayToRest) rest -= FullTurn;
        float seconds = (angle - rest) / TopSpeed * MathF.PI / 2; // so the easing begins with the speed that the wheel has
        Tween.Number(this, angle, rest, seconds, TurnTo).Ease(Easing.OutSine).Then(() => Run(ShowWin(onShown)));
    }

    protected override void OnFrame()
    {
        if (IsTurning) TurnTo(angle - speed * Time.Delta);
    }

    void TurnTo(float next)
    {
        if (MathF.Round(next / SectorAngle) != MathF.Round(angle / SectorAngle))
        {
            arrowAni.Flick();
            if (IsHeard) AudioManager.Play("ui/wheel-tick");
        }
        angle = next;
        goCircle.Angles = new(0, 0, angle);
    }

    IEnumerator<Wait> ShowWin(Action onShown)
    {
        AudioManager.Play("ui/star"); // the fanfare comes with the page of what was won
        for (int i = 0; i < Blinks * 2; i++)
        {
            selected.Active = i % 2 == 0;
            yield return Wait.Seconds(Blink);
        }
        onShown();
    }
}

/// <summary>The pointer of a wheel, which each passing peg knocks aside.</summary>
public sealed class TurnArrowAni : Component
{
    const float Angle = 13, SwingBack = 0.2f;

    public void Flick()
    {
        Node.Angles = new(0, 0, Angle);
        Node.TurnTo(Vector3.Zero, SwingBack);
    }
}

/// <summary>Lights that chase each other: those at even places and those at odd ones take turns.</summary>
public sealed class TurnLightAni : Component
{
    public List<Node> lights = [];
    public float wait = 0.4f;

    bool areEvenOn = true;

    protected override void OnStart() => Every(wait, SwitchLight, 0);

    void SwitchLight()
    {
        areEvenOn = !areEvenOn;
        foreach (var (i, light) in lights.Index()) light.Active = i % 2 == 0 == areEvenOn;
    }
}
