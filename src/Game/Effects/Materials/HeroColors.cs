namespace GameClient;

/// <summary>
/// Lets clips change the colors of parts of a figure gradually. They name the parts by their numbers, parted by spaces, or all by "-".
/// </summary>
public abstract class HeroColors : Component
{
    public Skin[] Objs = [];
    public Color[] Colors = [];

    /// <summary>Which color of each part's material changes; the main one where none is named.</summary>
    public string[] ColorNames = [];

    /// <summary>Seconds for a whole change.</summary>
    public float GradientTime;

    protected Color[] originColors = [];

    protected float changeSpeed => GradientTime > 0 ? Time.Delta / GradientTime : 1;

    protected Color ColorOf(int part) => Objs[part].GetColor(NameOf(part));

    protected void Paint(int part, Color color) => Objs[part].SetColor(NameOf(part), color);

    /// <summary>The parts that a text names; none if it isn't such a text.</summary>
    protected IEnumerable<int> PartsIn(string text)
    {
        var all = Enumerable.Range(0, Objs.Length);
        if (text.StartsWith('-')) return all;
        string[] words = text.Split(' ');
        return words.All(static word => int.TryParse(word, out _)) ? words.Select(int.Parse).Intersect(all) : [];
    }

    protected override void OnEnable() => originColors = [.. Enumerable.Range(0, Objs.Length).Select(ColorOf)];

    protected override void OnDisable()
    {
        for (int part = 0; part < originColors.Length; part++) Paint(part, originColors[part]);
    }

    string NameOf(int part) => ColorNames.ElementAtOrDefault(part) ?? Skin.MainColor;
}

/// <summary>Each part has a color of its own to change to.</summary>
public sealed class HeroChangeColor : HeroColors
{
    bool[] changed = [];
    float[] changeRate = [];

    /// <summary>Has parts change to their color, or back from wherever they have got to.</summary>
    public void ChangeColor(string indexs)
    {
        foreach (int part in PartsIn(indexs)) changed[part] = !changed[part];
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        changed = new bool[Objs.Length];
        changeRate = new float[Objs.Length];
    }

    protected override void OnFrame()
    {
        for (int part = 0; part < Objs.Length; part++)
        {
            float rate = Math.Clamp(changeRate[part] + (changed[part] ? changeSpeed : -changeSpeed), 0, 1);
            if (rate == changeRate[part]) continue;
            changeRate[part] = rate;
            Paint(part, Color.Mix(originColors[part], Colors[part], rate));
        }
    }
}

/// <summary>Any part can change to any of the colors.</summary>
public sealed class HeroChangeColor2One : HeroColors
{
    (Color From, Color To, float Left)[] changes = [];

    /// <summary>"0 2:1" changes the parts 0 and 2 to the color 1.</summary>
    public void ChangeColor(string objIndexs)
    {
        if (objIndexs.Split(':') is not [var parts, var number] || !int.TryParse(number, out int color)) return;
        if (color >= 0 && color < Colors.Length) foreach (int part in PartsIn(parts)) changes[part] = (ColorOf(part), Colors[color], 1);
    }

    public void ChangeColorBack(string objIndexs)
    {
        foreach (int part in PartsIn(objIndexs)) changes[part] = (ColorOf(part), originColors[part], 1);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        changes = new (Color, Color, float)[Objs.Length];
    }

    protected override void OnFrame()
    {
        for (int part = 0; part < Objs.Length; part++)
        {
            ref var change = ref changes[part];
            if (change.Left <= 0) continue;
            change.Left = MathF.Max(0, change.Left - changeSpeed);
            Paint(part, Color.Mix(change.To, change.From, change.Left));
        }
    }
}
