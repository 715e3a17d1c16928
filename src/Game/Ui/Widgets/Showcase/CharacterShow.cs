using System.Numerics;

namespace GameUI;

/// <summary>The top of a set on which a figure is filmed for a screen, such as scenes/Showcase: its ground, light and camera.</summary>
public sealed class CharacterShow : Component
{
    Template? laid;

    public ShowHeroCamera characterCamera = null!;

    /// <summary>What the figure stands and turns on.</summary>
    public Node characterPos = null!;

    /// <summary>Below which the set's own ground lies; sets without one have none.</summary>
    public Node? ground;

    /// <summary>Lifts the figure for a great moment; sets without such moments have none.</summary>
    public HeroShowTweenUpAndDown? lift;

    /// <summary>Where the camera stands for a figure of usual size, seen from its feet.</summary>
    public Vector3 iniPos;

    public void SetCameraPos(Vector3 pos) => characterCamera.offsetPos = pos;
    public void IniCameraPos() => SetCameraPos(iniPos);

    public void SetTexture(PictureTarget texture, float headroom)
    {
        var camera = characterCamera.Get<Camera>()!;
        camera.Target = texture;
        camera.Headroom = headroom;
    }

    /// <summary>Lays the ground that a figure brings along; null is the set's own.</summary>
    public void LayGround(Template? brought)
    {
        if (ground == null || brought == laid) return;
        laid = brought;
        foreach (var old in ground.Children.Skip(1).ToList()) old.Destroy();
        ground.Children[0].Active = brought == null;
        brought?.Build(ground);
    }

    public void Show() => Node.Active = true;
    public void Hide() => Node.Active = false;

    protected override void OnCreate()
    {
        IniCameraPos();
        characterCamera.SetTarget(characterPos);
    }
}

/// <summary>A camera that glides to its place before a figure.</summary>
public sealed class ShowHeroCamera : Component
{
    const float MoveRate = 4, TurnRate = 4.5f;

    Vector3 feet;

    /// <summary>Its place, seen from the figure's feet, and its angles there.</summary>
    public Vector3 offsetPos, offsetRot;

    public void SetTarget(Node targetCharacter) => feet = targetCharacter.Position;

    protected override void OnFrame()
    {
        Node.Position = Vector3.Lerp(Node.Position, feet + offsetPos, Math.Min(Time.RealDelta * MoveRate, 1));
        Node.Rotation = Quaternion.Lerp(Node.Rotation, Turn.FromAngles(offsetRot), Math.Min(Time.RealDelta * TurnRate, 1));
    }
}

/// <summary>Lifts a figure, with the camera following, and lets both sink back.</summary>
public sealed class HeroShowTweenUpAndDown : Component
{
    const float Delay = 0.2f;

    Tween? running;

    public Node CamTransform = null!, HeroTransform = null!;

    /// <summary>How far the figure rises, and how far the camera goes up and forward.</summary>
    public float tweenHeigh, tweenCamH, tweenCamZ;

    public float tweenUpTime = 2, tweenDownTime = 1;

    public void OnShow(Action? onDone)
    {
        running?.Kill();
        running = Tween.Sequence(this).Wait(Delay)
            .Next(Tween.Number(this, 0, 1, tweenUpTime, Lift).Ease(Easing.InOutSine))
            .Next(Tween.Number(this, 1, 0, tweenDownTime, Lift).Ease(Easing.InQuad))
            .Then(() => onDone?.Invoke());
    }

    void Lift(float way)
    {
        HeroTransform.Position = new(0, tweenHeigh * way, 0);
        CamTransform.Position = new Vector3(0, tweenCamH, tweenCamZ) * way;
    }
}
