using System.Numerics;

namespace Game;

/// <summary>A character's life as a bar, with a second one behind it that drains after a hit.</summary>
public class HUDProgressBase : Component
{
    /// <summary>What is left of the second bar's lead after a sixtieth of a second.</summary>
    const float Trailing = 0.85f;

    const float LittleLife = 0.25f;

    (float Life, float Most)? lastRecordHp;
    float timer;

    public Picture ForeSlider = null!, CenterSlider = null!;
    public Label? valueLabel;
    public Picture? iconCareer;
    public SkillIconManager? SkillIconManager;

    /// <summary>Shown while one of the player's has little life left.</summary>
    public Node[] hurtMarks = [];

    /// <summary>With <see cref="isNeedHided"/>, this is seen only for <see cref="ShowTime"/> seconds after each change.</summary>
    public Node? hud;
    public bool isNeedHided;
    public float ShowTime = 0.5f;

    /// <summary>Whose life it shows.</summary>
    [NotASetting]
    public CharacterHealth? characterHealth
    {
        get;
        set
        {
            field = value;
            lastRecordHp = null;
            timer = ShowTime;
            ForeSlider.Filled = CenterSlider.Filled = 1;
            hurtMarks.SetActive(false);
        }
    }

    public void InitHeroInfo(HeroInfo hero)
    {
        if (hero.Data.Career?.Icon is not { } career) iconCareer.Show(null);
        else iconCareer.Show(career.AtlasName, hero is PetInfo ? "Icon_Ethnic_4" : career.SpriteName);
    }

    public virtual void ChangeProgressColor(Color color) => ForeSlider.Color = color;

    protected override void OnFrame()
    {
        if (characterHealth is not { } health) return;
        ShowLife(health);
        CenterSlider.Filled = float.Lerp(ForeSlider.Filled, CenterSlider.Filled, Time.Left(Trailing, Time.RealDelta));
        if (!isNeedHided) return;
        hud!.Active = timer < ShowTime && health.HP > 0;
        timer += Time.Delta;
    }

    void ShowLife(CharacterHealth health)
    {
        ForeSlider.Filled = Math.Clamp(health.LifeFraction, 0, 1);
        hurtMarks.SetActive(health.isAlive && health.LifeFraction < LittleLife && health.hud.IsMyHero());
        if (lastRecordHp == (health.HP, health.HPMax)) return;
        valueLabel?.Text = $"{Math.Max(health.HP, 0):0}/{health.HPMax:0}";
        if (lastRecordHp is not null) timer = 0;
        lastRecordHp = (health.HP, health.HPMax);
    }
}

/// <summary>The bar over a character's head.</summary>
public sealed class HUDCharacterProgress : HUDProgressBase, IOverhead
{
    /// <summary>How far the career reaches out beside the bar, and the icons and the name above it.</summary>
    const float CareerBeside = 17, IconsAbove = 21, NameAbove = 42;

    const float LiftSeconds = 0.12f;

    /// <summary>How large the names of other players' heroes are, as a share of one's own.</summary>
    const float OthersName = 0.85f;

    Color? ownColor;
    float liftSpeed;

    public FollowWorld followTargetCom = null!;
    public Label NickNameLabel = null!, KillCountLable = null!;

    /// <summary>Shown while the player steers this character.</summary>
    public Node steeredMark = null!;

    public Bounds Room
    {
        get
        {
            var middle = (Node.Position + hud!.Position).AsVector2();
            var half = hud.Rect!.Size / 2;
            bool isNamed = NickNameLabel.Node.Active;
            float above = isNamed ? NameAbove : SkillIconManager is { IsEmpty: false } ? IconsAbove : 0;
            if (isNamed) half.X = MathF.Max(half.X, NickNameLabel.PreferredSize.X * NickNameLabel.Node.Scale.X / 2);
            return new(middle - half - new Vector2(CareerBeside, 0), middle + half + new Vector2(0, above));
        }
    }

    /// <summary>How much higher it hangs than over its character's head.</summary>
    public float Lift { get; private set; }

    /// <summary>Lets it glide to another height.</summary>
    public void LiftTo(float height)
    {
        float shown = MathF.Round(Lift); // whole pixels keep texts crisp
        Lift = Damp.Number(Lift, height, ref liftSpeed, LiftSeconds, Time.RealDelta);
        hud!.Rect!.AnchoredPosition += new Vector2(0, MathF.Round(Lift) - shown);
    }

    /// <summary>Begins anew over a character; it may have served another.</summary>
    public void Follow(DisplayHUD host)
    {
        followTargetCom.Target = host.target;
        characterHealth = host.characterHealth;
        InitHeroInfo(host.characterHealth.c.heroInfo!);
        bool isOnBoard = host.IsMyHero() && GameModeBase.gameUIInterface is PlayBoard { heroInfos.Length: > 0 };
        if (!isOnBoard) SkillIconManager?.Init(host.characterHealth); // or the same icons would be read twice
        ChangeProgressColor(ownColor ??= ForeSlider.Color);
        SetKillCount(0);
        bool isOthers = host.Bar == HealthBar.Ally && !host.IsMyHero();
        NickNameLabel.Node.Scale = new(isOthers ? OthersName : 1);
        NickNameLabel.Grey = isOthers; // whatever color the name is written in
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        steeredMark.Active = characterHealth is { } health && ControlledHero.Ins?.IsUnder(health.c) == true;
    }

    public void InitName(string name)
    {
        NickNameLabel.Text = name;
        NickNameLabel.Node.Active = name != "";
    }
    public void SetKillCount(int count)
    {
        KillCountLable.Text = $"{count}杀";
        KillCountLable.Node.Active = count > 0;
    }

    public override void ChangeProgressColor(Color color)
    {
        base.ChangeProgressColor(color);
        NickNameLabel.Color = color;
    }
}

/// <summary>A bar over a place that runs down and returns to the battle's pool.</summary>
public sealed class HUDSkillTimer : Component, IOverhead
{
    Func<bool>? goesOn;
    float timer, time;

    public FollowWorld followTargetCom = null!;
    public Picture ForeSlider = null!;

    public Bounds Room => Node.Parent!.Rect!.BoundsOf(ForeSlider.Node.Rect!);

    /// <param name="goesOn">Asked each frame; it ends early as soon as that says no.</param>
    public void Show(Node target, float totalTime, Func<bool>? goesOn = null)
    {
        followTargetCom.Target = target;
        this.goesOn = goesOn;
        time = totalTime;
        timer = 0;
        ForeSlider.Filled = 1;
    }

    protected override void OnFrame()
    {
        timer += Time.Delta;
        if (timer >= time || goesOn?.Invoke() == false) Pool.DespawnHUD(Node);
        else ForeSlider.Filled = 1 - timer / time;
    }
}
