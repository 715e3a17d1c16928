using System.Numerics;

namespace Game;

/// <summary>What a character's body and weapons wear, and how the body flinches. No material at all is its own colors.</summary>
public sealed partial class CharacterRenderer : CharacterCom
{
    /// <summary>After a flash it shows its colors for a while, or whoever is hit by many would be white all the time.</summary>
    const float BlinkSeconds = 0.05f, ColorSeconds = 0.25f;

    static readonly ShakeForm BlowShake = new() { Shakes = 3, Rotation = default, Distance = 0.02f, Decay = 0.5f, UiFactor = 1 };

    /// <summary>How far forward the body is in the course of a flinch; a lunge goes the other way.</summary>
    public Curve HurtAnimCurve = new(new CurveKey(0, 0), new CurveKey(0.35f, -0.25f), new CurveKey(1, 0));
    public float HurtAnimTime = 0.1f;

    /// <summary>What it wears as a rule, and as one of the player's party.</summary>
    public Material? NormalMaterial, PlayerMaterial;

    /// <summary>What <see cref="SetAsNext"/> goes through.</summary>
    public Material[] Skins = [];

    /// <summary>What its weapons wear when a skill names nothing else.</summary>
    public Material? SpecialWeaponMaterial, SpecialViceWeaponMaterial;

    /// <summary>The effects on its weapons.</summary>
    public Node[] WeaponParties = [];

    /// <summary>A blot on the ground below it.</summary>
    public Node? Shadow;

    readonly List<Material> tints = [];
    Material? worn;
    float hurtAnimTimer = float.PositiveInfinity, blinkTimer = float.PositiveInfinity;

    /// <summary>The figure, which may be moved and sized without moving the character.</summary>
    public Node BodyScale => field ??= Node.Find(Character.FigureName) ?? new Node(Character.FigureName, Node);

    public Vector3 OriginBodyPos { get; private set; }
    public Skin MainRenderer => field ??= Skin.Of(BodyScale);

    /// <summary>What it holds, the right hand's first.</summary>
    public IReadOnlyList<Skin> Weapons => field ??= [.. from grip in (string[])["GripR", "GripL"]
        from held in BodyScale.Find(grip)?.Children ?? [] where held.Tag != Skin.Socket select Skin.Of(held)];

    public Skin? WeaponRenderer => Weapons.ElementAtOrDefault(0);
    public Skin? ViceWeaponRenderer => Weapons.ElementAtOrDefault(1);

    public bool ShowWeaponPartical
    {
        set { foreach (var effect in WeaponParties) effect.Active = value; }
    }

    public void SetSpecialWeapon(Material? material = null) => WeaponRenderer?.Material = material ?? SpecialWeaponMaterial;
    public void SetNormalWeapon() => WeaponRenderer?.Material = null;
    public void SetSpecialViceWeapon(Material? material = null) => ViceWeaponRenderer?.Material = material ?? SpecialViceWeaponMaterial;
    public void SetNormalViceWeapon() => ViceWeaponRenderer?.Material = null;
    public void SetNormalBody() => SetSpecialBody(NormalMaterial);

    public void SetSpecialBody(Material? material)
    {
        worn = material;
        Dress();
    }

    /// <summary>What a buff colors it with; the latest covers all else that it wears, while it lives.</summary>
    public void AddTint(Material tint)
    {
        tints.Add(tint);
        Dress();
    }

    public void RemoveTint(Material tint)
    {
        if (tints.Remove(tint) && IsAlive) Dress();
    }

    public void SetSpecialWeaponWithTimeLimit(float time, Material? material = null) =>
        For(time, SetSpecialWeapon, material, SetNormalWeapon);
    public void SetSpecialBodyWithTimeLimit(float time, Material? material) => For(time, SetSpecialBody, material, SetNormalBody);

    public void SetSpecialViceWeaponWithTimeLimit(float time, Material? material = null) =>
        For(time, SetSpecialViceWeapon, material, SetNormalViceWeapon);

    public void Select(bool selected) => SetSpecialBody(selected ? FigureLook.Selected.Material() : NormalMaterial);
    public void SetAsPlayer() => SetSpecialBody(PlayerMaterial ?? worn);
    public void SetAsNormal() => SetNormalBody();
    public void SetAsGold() => SetSpecialBody(FigureLook.Gold.Material());

    public void SetAsNext()
    {
        int now = Array.IndexOf(Skins, NormalMaterial);
        if (now < 0 || Skins.Length < 2) return;
        NormalMaterial = Skins[(now + 1) % Skins.Length];
        SetSpecialBody(NormalMaterial);
    }

    /// <summary>Flashes for a moment, and then wears again what it wore.</summary>
    public void SetAsBlink()
    {
        if (blinkTimer < BlinkSeconds + ColorSeconds) return;
        MainRenderer.Material = FigureLook.Hurt.Material();
        blinkTimer = 0;
    }

    /// <summary>Flashes and flinches; the blows of the player's own hero also shake the view.</summary>
    public void HurtBlink(float damage, CharacterCom? murderer)
    {
        if (murderer != null && murderer.Is(Hero.currentControledHero)) CameraShake.Shake(World, BlowShake);
        if (Flinch(damage)) SetAsBlink();
    }

    /// <summary>Says whether the damage was worth it; nobody flinches in the opening battle, which is staged.</summary>
    public bool Flinch(float damage)
    {
        if (damage <= 0 || Client.Game.IsOpening) return false;
        hurtAnimTimer = 0;
        return true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        OriginBodyPos = BodyScale.Position;
        if (NormalMaterial is not null) SetAsNormal();
    }

    protected override void OnFrame()
    {
        if (isFalling) Fall();
        bool isWhite = blinkTimer < BlinkSeconds;
        blinkTimer += Time.Delta;
        if (isWhite && blinkTimer >= BlinkSeconds) Dress();
        if (hurtAnimTimer >= HurtAnimTime) return;
        hurtAnimTimer += Time.Delta;
        Shift(HurtAnimCurve.Evaluate(MathF.Min(hurtAnimTimer / HurtAnimTime, 1)));
    }

    void Dress() => MainRenderer.Material = tints is [.., var latest] && IsAlive ? latest : worn;

    void For(float seconds, Action<Material?> wear, Material? material, Action takeOff)
    {
        wear(material);
        Node.After(seconds, takeOff);
    }
}
