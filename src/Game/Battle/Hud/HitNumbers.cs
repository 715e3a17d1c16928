namespace Game;

/// <summary>
/// Floats what fighters lose and regain. A number that can still be read takes in those that follow it, also what is dealt on top of a
/// blow; a small one without room waits for the next. Critical ones stand for themselves. Only what one's own team deals is ever large.
/// </summary>
sealed class HitNumbers
{
    /// <summary>The size of a number that hardly matters, and how much a whole life would add to it.</summary>
    const float Lightest = 0.6f, WeightOfLife = 6;

    /// <summary>The part of a life below which a number may wait, and for how many seconds.</summary>
    const float Small = 0.05f;
    const double LongestWait = 0.8;

    readonly Dictionary<(DisplayHUD, FloatingText), Count> counts = [];

    static SceneObjectManager Looks => SceneObjectManager.Ins!;

    public void Show(DisplayHUD host, FloatingText kind, float number)
    {
        if (number <= 0) return; // what a skill has turned into nothing isn't told
        var blow = host.IsMyHero() ? FloatingText.AllyHurt : FloatingText.Hurt;
        if (kind == FloatingText.ExtraHurt && IsRead(host, blow)) kind = blow;
        if (kind is FloatingText.CriticalHurt or FloatingText.CriticalCure) Float(host, kind, number, canWait: false);
        else if (IsRead(host, kind)) GoOn(host, kind, number);
        else Begin(host, kind, number);
    }

    bool IsRead(DisplayHUD host, FloatingText kind) => counts.GetValueOrDefault((host, kind)).Text?.CanGoOn(host.target) == true;

    void GoOn(DisplayHUD host, FloatingText kind, float number)
    {
        var count = counts[(host, kind)];
        float sum = count.Sum + number;
        count.Text!.GoOn(Write(kind, sum), WeightOf(kind, sum, host));
        counts[(host, kind)] = count with { Sum = sum };
    }

    void Begin(DisplayHUD host, FloatingText kind, float number)
    {
        double now = host.Time.Now, since = now;
        if (counts.TryGetValue((host, kind), out var waiting) && waiting.Text == null && now - waiting.Since < 2 * LongestWait)
        {
            number += waiting.Sum;
            since = waiting.Since;
        }
        bool canWait = number < host.characterHealth.HPMax * Small && now - since < LongestWait;
        counts[(host, kind)] = new(Float(host, kind, number, canWait), number, since);
    }

    static HUDText? Float(DisplayHUD host, FloatingText kind, float number, bool canWait) =>
        HUDText.Spawn(LookOf(kind)!, host, Write(kind, number), WeightOf(kind, number, host), isOptional: canWait);

    static string Write(FloatingText kind, float number) => $"{(IsCure(kind) ? '+' : '-')}{(long)number}";

    static bool IsCure(FloatingText kind) => kind is FloatingText.Cure or FloatingText.CriticalCure;

    // Among many numbers those that matter are found.
    static float WeightOf(FloatingText kind, float number, DisplayHUD host) => host.Bar == HealthBar.Ally || IsCure(kind) ? Lightest
        : Math.Clamp(Lightest + number / host.characterHealth.HPMax * WeightOfLife, Lightest, 1);

    static Template? LookOf(FloatingText kind) => kind switch
    {
        FloatingText.Hurt => Looks.lessHPHUDRes,
        FloatingText.AllyHurt => Looks.lessAllyHPHUDRes,
        FloatingText.CriticalHurt => Looks.lessHPCriticalHUD_Res,
        FloatingText.ExtraHurt => Looks.lessHPExtraHUDRes,
        FloatingText.Cure => Looks.addHPHUDRes,
        _ => Looks.addHPHUDCriticalRes,
    };

    /// <summary>What was told last; without a text it has waited since then.</summary>
    readonly record struct Count(HUDText? Text, float Sum, double Since);
}
