using System.Numerics;

namespace GameClient;

/// <summary>Bends the picture with a ring of ripples for each explosion, up to four at once. It works only while there is one.</summary>
public sealed class ShockWaveEffect() : SharedScreenEffect<ShockWaveEffect>("shock-wave")
{
    /// <summary>A wave as it is asked for. Its speed and radius count in widths of the screen, duration and delay in seconds.</summary>
    [TemplateRecord]
    public sealed class S_WaveParams(float amplitude, float frequency, float speed, float duration, float radius, float delay)
    {
        public float m_Amplitude = amplitude, m_Freq = frequency, m_Speed = speed, m_Duration = duration, m_Radius = radius,
            m_Delay = delay;
        public Color m_WaveColor = Color.White;

        public S_WaveParams() : this(0.3f, 20, 1.4f, 1.5f, 1, 0) { }
    }

    readonly record struct S_WaveEmitter(int Slot, Vector4 Shape, Vector4 Course, float EndTime, Color Color);

    const int m_MaxWaves = 4;

    static readonly (string Shape, string Course)[] slotNames =
        [.. Enumerable.Range(0, m_MaxWaves).Select(static slot => ($"_Wave{slot}ParamSet0", $"_Wave{slot}ParamSet1"))];

    readonly List<S_WaveEmitter> m_ActiveWaves = [];
    readonly Stack<int> m_FreeWaveEmitterSlots = new(Enumerable.Range(0, m_MaxWaves));

    public static ShockWaveEffect? ins => instance;

    protected override (int Columns, int Rows) Grid => (96, 54);

    float LevelTime => (float)World.SceneTime;

    /// <summary>Starts a wave at a place given in parts of the screen; nothing happens on a device that does without.</summary>
    public void EmitExplosionWave(Vector2 normScreenPos, S_WaveParams wave)
    {
        Enabled = true;
        if (!IsWorking) return;
        if (!m_FreeWaveEmitterSlots.TryPop(out int slot))
        {
            Log.Info("Out of free wave-emitter slots");
            return;
        }
        float start = LevelTime + wave.m_Delay;
        Vector4 shape = new(normScreenPos, wave.m_Amplitude, wave.m_Freq), course = new(1 / wave.m_Radius, wave.m_Speed, start, 1);
        m_ActiveWaves.Add(new(slot, shape, course, start + wave.m_Duration, wave.m_WaveColor));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Enabled = false;
    }

    protected override void OnLateFrame()
    {
        for (int i = m_ActiveWaves.Count - 1; i >= 0; i--)
        {
            if (LevelTime <= m_ActiveWaves[i].EndTime) continue;
            m_FreeWaveEmitterSlots.Push(m_ActiveWaves[i].Slot);
            m_ActiveWaves.RemoveAt(i);
        }
        if (m_ActiveWaves.Count == 0) Enabled = false;
    }

    protected override void Fill(Material material, Vector2 size)
    {
        foreach (var (shape, course) in slotNames) material.Set(shape, Vector4.Zero).Set(course, Vector4.Zero);
        material.Set("_UVOffsAndAspectScale", new Vector4(0.5f / size.X, 0.5f / size.Y, 1, size.Y / size.X)).Set("levelTime", LevelTime);
        foreach (var wave in m_ActiveWaves)
            material.Set(slotNames[wave.Slot].Shape, wave.Shape).Set(slotNames[wave.Slot].Course, wave.Course)
                .Set("_WaveColor", wave.Color);
    }
}

/// <summary>Starts a wave wherever the screen is clicked, to try its values.</summary>
public sealed class ShockWaveTester : Component
{
    public ShockWaveEffect.S_WaveParams Params = new();

    protected override void OnFrame()
    {
        var input = World.Get<Input>();
        if (!input.WasPressed(PointerButton.Left)) return;
        ShockWaveEffect.ins?.EmitExplosionWave(input.PointerPosition / World.Get<Drawing>().ScreenSize, Params);
    }
}
