using System.Numerics;

namespace Game;

/// <summary>
/// Lets the thing below its node, thin and tall, stand at one side of the picture, which gives a fight depth: along the edge of the yard
/// round its node that is near the camera. It goes before it hides a fighter, and comes back where it doesn't.
/// </summary>
public sealed class Foreground : Component
{
    const float CheckSeconds = 0.1f, FadeSeconds = 0.3f;

    // It comes only where it can stay so long if the camera glides on as it does, or it would turn up here and there along a run.
    const float StaySeconds = 0.5f;

    // So long it stays away once it has gone, or it would blink while a hero is steered back and forth.
    const float AwaySeconds = 3;

    // The part of the yard's edge that is clear of its gates, in degrees from its near end.
    const int Widest = 32, Step = 4;

    // How far off the camera it may be, and how much of the picture's height it reaches at least.
    const float Near = 9, Tall = 0.42f;

    // Where it stands between the picture's middle and its edge, at 1.
    const float Innermost = 0.55f, Best = 0.84f, Outermost = 1.25f;

    // Half as wide as a fighter with what they hold, and how much more room it needs to come than to stay.
    const float Fighter = 0.9f, Reserve = 0.4f;

    /// <summary>How wide and how high the thing is.</summary>
    public Vector2 Size = new(1.8f, 6.6f);

    /// <summary>How far from the middle of the yard it stands.</summary>
    public float Reach = 11.3f;

    bool isShown;
    Vector3 lastEye;
    double awayUntil;

    Node Thing => Node.Children[0];

    protected override void OnCreate()
    {
        foreach (var foot in Thing.AllBelow<WalkObstacle>()) foot.Destroy(); // or all ways would be looked for anew whenever it comes
        Skin.Of(Thing).Opacity = 0;
        Thing.Active = false;
    }

    protected override void OnStart() => Every(CheckSeconds, Check, 0);

    void Check()
    {
        if (World.Get<Drawing>().MainCamera is not { } camera) return;
        var eye = Node.ToLocal(camera.Node.WorldPosition);
        var drift = (eye - lastEye) * (StaySeconds / CheckSeconds);
        lastEye = eye;
        if (isShown)
        {
            if (Fits(camera, Thing.Position, 0)) return;
            Show(false);
            awayUntil = Time.Now + AwaySeconds;
        }
        else if (Time.Now >= awayUntil && FindPlace(camera, drift) is { } place)
        {
            Thing.Position = place;
            float side = MathF.Sign(place.X - eye.X);
            Thing.Scale = Thing.Scale with { X = MathF.Abs(Thing.Scale.X) * side }; // what it holds out hangs into the picture
            Show(true);
        }
    }

    void Show(bool shown)
    {
        isShown = shown;
        if (shown) Thing.Active = true;
        Skin.Of(Thing).FadeTo(shown ? 1 : 0, FadeSeconds).Then(() => Thing.Active = isShown);
    }

    Vector3? FindPlace(Camera camera, Vector3 drift)
    {
        if (Vector3.Distance(camera.Node.WorldPosition, Node.WorldPosition) > Reach + Near) return null;
        Vector3? best = null;
        float least = 1 - Best;
        for (int angle = -Widest; angle <= Widest; angle += Step)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
            var place = new Vector3(sin * Reach, Thing.Position.Y, cos * Reach);
            float off = MathF.Abs(MathF.Abs(AsideInPicture(camera, TopAt(camera, place))) - Best);
            if (off >= least || !Fits(camera, place, Reserve) || !Fits(camera, place - drift, 0)) continue;
            best = place;
            least = off;
        }
        return best;
    }

    bool Fits(Camera camera, Vector3 place, float reserve)
    {
        var top = TopAt(camera, place);
        if (top.Z is < 0.5f or > Near || top.Y < Tall * camera.PixelSize.Y || top.Y > camera.PixelSize.Y) return false;
        if (MathF.Abs(AsideInPicture(camera, top)) is < Innermost or > Outermost) return false;
        float meter = camera.PixelSize.Y / 2 / MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2));
        foreach (var fighter in CharacterManager.Everybody())
        {
            var feet = camera.ToScreen(fighter.Position);
            float room = meter * ((Size.X / 2 + reserve) / top.Z + Fighter / feet.Z);
            if (feet.Z > top.Z && feet.Y < top.Y && MathF.Abs(feet.X - top.X) < room) return false;
        }
        return true;
    }

    Vector3 TopAt(Camera camera, Vector3 place) => camera.ToScreen(Node.ToWorld(place + Vector3.UnitY * Size.Y));

    static float AsideInPicture(Camera camera, Vector3 seen) => seen.X / camera.PixelSize.X * 2 - 1;
}
