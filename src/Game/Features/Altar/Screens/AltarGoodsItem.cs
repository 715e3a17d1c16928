using System.Numerics;
using OrvPlugin.UI;

namespace GameUI;

/// <summary>The card of something that was drawn. It flies to its place face down and turns there; rare ones take their time.</summary>
public sealed class AltarGoodsItem : Component
{
    const float FlightSeconds = 0.2f, TurnSeconds = 0.22f, Suspense = 0.4f;
    const int LeastLit = 3, LeastRare = 4;

    RewardItemInfo result = null!;
    Vector2 start, target;
    float age, pause;

    public AltarIconItem icon = null!;
    public Picture sprGround = null!, sprHero = null!, sprFrame = null!, light = null!;
    public Label labName = null!, labNote = null!;
    public RankStars stars = null!;
    public Node card = null!, goFace = null!, goBack = null!;
    public Motion flash = null!;
    public float iniScale = 0.2f;

    /// <summary>The light behind it by quality, from the least that has one.</summary>
    public Color[] lights = [];

    /// <summary>The frames of cards by quality, from the least.</summary>
    public string[] frames = [];

    [NotASetting] public bool HasTurned { get; private set; }

    public void SetData(RewardItemInfo drawn, Vector2 from, Vector2 to)
    {
        result = drawn;
        start = from;
        target = to;
        pause = Drawn is RewardCopies || Drawn.Rating >= LeastRare ? Suspense : 0;
        ShowFace();
        Advance(0);
    }

    /// <summary>Lets time pass. At the end it presents what is special, such as a new hero.</summary>
    public void Advance(float seconds)
    {
        age += seconds;
        float way = Easing.OutQuad.At(Math.Min(age / FlightSeconds, 1));
        float turn = Math.Clamp((age - FlightSeconds - pause) / TurnSeconds, 0, 1);
        Node.Rect!.AnchoredPosition = Vector2.Lerp(start, target, way);
        Node.Scale = new(float.Lerp(iniScale, 1, way));
        card.Scale = new(Math.Abs(MathF.Cos(turn * MathF.PI)), 1, 1);
        light.SetShown(way >= 1 && Drawn.Rating >= LeastLit);
        if (turn >= 0.5f && goBack.Active) TurnOver();
        if (age < FlightSeconds + TurnSeconds + 2 * pause) return;
        HasTurned = true;
        result.OnUIGet();
    }

    /// <summary>What came out of the altar, even if it has turned into soul stones since.</summary>
    ItemData Drawn => (result.OriginItem ?? result).Data;

    void ShowFace()
    {
        var hero = (Drawn as RewardHero)?.Hero;
        var frame = new SpriteData
        {
            AtlasName = AtlasManager.UIAtlasName, SpriteName = frames[Math.Clamp(Drawn.Rating, 1, frames.Length) - 1]
        };
        sprFrame.Show(frame);
        sprGround.ShowGroundOf(frame);
        sprHero.Show(hero?.Icon.Content);
        stars.StarLayout(hero?.InitRank ?? 0);
        icon.SetShown(hero is null);
        icon.SetData(Drawn);
        labName.Text = Drawn.Name;
        labNote.Text = result.OriginItem is not null ? $"{result.Data.Name} x{result.Amount}" : hero is null ? $"x{result.Amount}" : "新英雄";
        card.GetOrAdd<HeldTip>().Show = () => HasTurned ? AltarIconItem.Describe(Drawn, card) : null;
        light.Color = lights[Math.Clamp(Drawn.Rating - LeastLit, 0, lights.Length - 1)];
    }

    void TurnOver()
    {
        goBack.Active = false;
        goFace.Active = true;
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Item);
        if (pause > 0) flash.Restart();
    }
}
