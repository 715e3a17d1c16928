namespace Game;

/// <summary>The clock of a skill's component, which is asked once a frame. Each cast begins with <c>default</c>.</summary>
public struct SkillTimer
{
    float timer, timerInterval;
    bool alreadyEffect;

    /// <summary>True in the one frame in which the delay is over.</summary>
    public bool Once(float delta, float delay) => !alreadyEffect && (alreadyEffect = From(delta, delay));

    /// <summary>True in every frame from then on.</summary>
    public bool From(float delta, float delay) => (timer += delta) >= delay;

    /// <summary>True after each interval within a window. What a frame overshoots counts for the next, so slow screens lose none.</summary>
    public bool Every(float delta, float interval, float during, float delay = 0)
    {
        const float Slack = 1e-3f;
        if (!From(delta, delay)) return false;
        if (interval <= 0) return timer < delay + during;
        float next = timerInterval + interval;
        if (next > during - Slack || timer < delay + next) return false;
        timerInterval = next;
        return true;
    }
}
