/*
 * Shows the particles in list either as flat quads, which Build writes, or as solid copies, which
 * ShowPieces places. Size, color and opacity follow from the share of its life that a particle has
 * behind it. Center and Radius bound the quads: by the box from low to high, or, while Unseen is
 * above 0, by an estimate from the settings alone.
 */
using System.Numerics;

namespace Engine;

// How particles are shown.
public sealed partial class Particles
{
    ParticlePieces? pieces;

    public override Vector3 Center => Unseen > 0 || list.Count == 0 ? Node.WorldPosition : ToWorld((low + high) / 2);

    public override float Radius
    {
        get
        {
            // Solid pieces are nodes of their own, so there are no quads to bound, just as when
            // nothing is alive.
            if (Piece is not null || !IsAlive) return float.MinValue;
            float scale = MathF.Max(1, Node.WorldScale.X), largest = 0;
            for (int i = 0; i < Size.Keys.Count; i++) largest = MathF.Max(largest, Size.Keys[i].Value);
            largest *= MathF.Max(Share.X, Share.Y) * MathF.Max(1, Width) * (1 + Stretch);
            if (Unseen <= 0) return (Vector3.Distance(low, high) / 2 + largest) * scale;
            // The farthest flight is speed times life plus gravity's share: speed 4, gravity 1 and
            // life 2 give 8 + 2 = 10. Drag caps it at top speed divided by drag; with drag 2 that
            // is (4 + 2) / 2 = 3.
            float fastest = MathF.Max(MathF.Abs(Speed.X), MathF.Abs(Speed.Y)),
                way = fastest * Life.Y + MathF.Abs(Gravity) * Life.Y * Life.Y / 2;
            if (Drag > 0) way = MathF.Min(way, (fastest + MathF.Abs(Gravity) * Life.Y) / Drag);
            return (Extent.Length() + way + Turbulence + largest) * scale;
        }
    }

    protected internal override void Build(QuadWriter quads)
    {
        seenFrame = Time.Frame;
        CatchUp();
        float scale = Node.WorldScale.X;
        var whole = new Vector4(0, 0, 1, 1);
        for (int i = 0; i < list.Count; i++)
        {
            float age = list.Age[i], past = age / list.Life[i], size = Size.Evaluate(past) * list.Share[i] * scale;
            var color = Color.At(past);
            var place = ToWorld(list.Place[i]);
            // Measured along the view: up to 0.8 units ahead it is invisible, at 1.3 half faded,
            // from 1.8 on at its full opacity.
            float ahead = Vector3.Dot(place - quads.Eye, quads.Forward); // what flies into the camera's face fades
            color = color.WithAlpha(color.A * Opacity.Evaluate(past) * Math.Clamp(ahead - 0.8f, 0, 1));
            if (size <= 0.001f || color.A <= 0.004f) continue;
            quads.Mark = new((float)Sprite, list.Luck[i], past);
            var part = Sprite == Sprite.Picture ? FrameAt(age, past) : whole;
            float tilt = list.Tilt[i];
            // Comes after the fade is worked out, so that being pulled towards the eye makes
            // nothing fainter.
            if (Nearer != 0) place += Vector3.Normalize(quads.Eye - place) * Nearer;
            switch (Facing)
            {
                case Facing.Camera: quads.Sprite(place, new(size * Width, size), tilt, color, part); break;
                case Facing.Flight: AlongFlight(quads, place, i, size, color, part); break;
                default: OnGround(quads, place, size / 2, tilt, color, part); break;
            }
        }
    }

    void AlongFlight(QuadWriter quads, Vector3 place, int i, float size, Color color, Vector4 part)
    {
        var speed = Local ? Vector3.TransformNormal(list.Speed[i], Node.WorldMatrix) : list.Speed[i];
        float pace = speed.Length();
        // What hardly moves has no direction to normalize and stands upright on the screen; what
        // flies straight at the eye has no side, and takes the camera's.
        var way = pace > 1e-4f ? speed / pace : quads.Up;
        var side = Vector3.Cross(quads.Eye - place, way);
        side = side.LengthSquared() > 1e-8f ? Vector3.Normalize(side) : quads.Right;
        // Size already holds the node's scale, so pace is divided by it: size 2, scale 2, pace 6
        // and Stretch 0.5 give a length of 2 * (1 + 3 * 0.5) = 5.
        Vector3 x = side * (size * Width / 2), y = way * (size * (1 + pace / Node.WorldScale.X * Stretch) / 2);
        quads.Quad(place - x - y, place + x - y, place + x + y, place - x + y, color, part);
    }

    void OnGround(QuadWriter quads, Vector3 place, float half, float tilt, Color color, Vector4 part)
    {
        var (sin, cos) = MathF.SinCos(tilt * MathF.PI / 180);
        Vector3 right = Node.Right * half, forward = Node.Forward * half;
        Vector3 x = (right * cos - forward * sin) * Width, y = forward * cos + right * sin;
        quads.Quad(place - x - y, place + x - y, place + x + y, place - x + y, color, part);
    }

    /// <summary>The part of the picture that holds the frame of this moment; frames run from the upper left, row by row.</summary>
    Vector4 FrameAt(float age, float past)
    {
        int columns = Math.Max(1, (int)Sheet.X), all = columns * Math.Max(1, (int)Sheet.Y);
        // With a rate the frames repeat by age; without one they run once over the life, and the
        // last is held when past reaches 1.
        int frame = SheetRate > 0 ? (int)(age * SheetRate) % all : Math.Min((int)(past * all), all - 1);
        // The whole-number division finds the row: on a sheet of 4 by 2, frame 5 has left 1 / 4
        // and top 1 * 4 / 8 = 0.5.
        float left = frame % columns / (float)columns, top = frame / columns * columns / (float)all;
        return new(left, top, left + 1f / columns, top + columns / (float)all);
    }

    void ShowPieces()
    {
        pieces ??= new(Piece!);
        // Numbers have to rise from 0 without gaps, since Place makes a new copy only for the
        // number that equals its count.
        for (int i = 0; i < list.Count; i++)
        {
            float past = list.Age[i] / list.Life[i], tilt = list.Tilt[i];
            var color = Color.At(past);
            // Where it came from counts, even when it has all but stopped.
            var turn = Facing == Facing.Flight && list.Speed[i].LengthSquared() > 1e-24f
                ? Turn.Looking(list.Speed[i]) * Turn.About(Vector3.UnitX, 90) * Turn.About(Vector3.UnitY, tilt) // its upper end ahead
                : Turn.About(new(list.Luck[i] - 0.5f, 0.3f, 0.5f - list.Luck[i] * 0.7f), tilt);
            pieces.Place(i, ToWorld(list.Place[i]), turn, Size.Evaluate(past) * list.Share[i] * Node.WorldScale.X,
                color.WithAlpha(color.A * Opacity.Evaluate(past)));
        }
        // Has to follow the loop, as it switches on copies by number; with no particles it
        // switches all of them off.
        pieces.Show(list.Count);
    }
}
