namespace GameUI;

/// <summary>Lets gold that was won float up in a shower of coins, one gain after the other.</summary>
public sealed class GoldTips : Component
{
    const float FloatSeconds = 1.3f;

    readonly Queue<(int Gold, int Crit, float Pause, Action Shown)> waiting = [];
    float untilNext;

    public UIEffect_Particle_Load coins = null!;

    /// <summary>Whether something waits, or the pause after the last isn't over.</summary>
    public bool IsBusy => waiting.Count > 0 || untilNext > 0;

    public void Add(int gold, int crit, float pause, Action onShown) => waiting.Enqueue((gold, crit, pause, onShown));

    protected override void OnDisable() => waiting.Clear();

    protected override void OnFrame()
    {
        if ((untilNext -= Time.Delta) > 0 || !waiting.TryDequeue(out var next)) return;
        untilNext = MathF.Max(untilNext, -Time.Delta) + next.Pause; // a slow computer's long frames don't add up
        Float("UI/Item/MoneyTree/GoldTipItem", $"获得金钱：{next.Gold}");
        if (next.Crit > 1) Float("UI/Item/MoneyTree/CritTipItem", $"暴击x{next.Crit}");
        coins.Set(true);
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Item);
        next.Shown();
    }

    void Float(string layout, string text)
    {
        var tip = UI.LoadSceneObject(Node, layout)!;
        tip.GetBelow<Label>()!.Text = text;
        tip.DestroyAfter(FloatSeconds);
    }
}
