/*
 * Runs the life of an effect's particles: each frame OnFrame makes up for missed time, and then
 * Advance moves and removes the old ones, bears new ones and measures the box round them. Places
 * in the list are in the node's own space when Local is set and in the world's otherwise. An
 * endless effect that nobody looks at leaves the frame steps through Rest, and CatchUp puts it
 * back and plays the last part of what it missed.
 */
using System.Numerics;

namespace Engine;

// How particles are born, move and end.
public sealed partial class Particles
{
    const float CatchUpStep = 0.05f;
    readonly ParticleList list = new();
    Dice dice;
    Vector3 lastPlace, low, high; // the corners of the box that holds all
    /// <summary>
    /// Seconds since the start, negative while the delay runs; particles due, with the fraction
    /// carried over; seconds still to be made up for.
    /// </summary>
    float clock, owed, unseen;
    double restsSince;
    int seenFrame, born;
    bool held, rests;

    /// <summary>For how long nobody has looked, which is made up for when somebody does.</summary>
    float Unseen => rests ? unseen + (float)(Now - restsSince) : unseen;

    double Now => RealTime ? Time.RealNow : Time.Now;

    /// <summary>
    /// Only an endless effect without others or pieces to serve may rest. With Sustain its bursts
    /// must be over and its rate 0; without it, it needs a steady rate and no bursts.
    /// </summary>
    bool CanWait => IsEmitting && Duration <= 0 && AtBirth is null && AtEnd is null && Piece is null
        && (Sustain > 0 ? Rate <= 0 && clock > LastBurst() : Rate > 0 && Bursts.Length == 0);

    protected internal override void OnFrame()
    {
        if (!IsAlive || held) return;
        float seconds = RealTime ? Time.RealDelta : Time.Delta;
        if (CanWait && Time.Frame - seenFrame > 2)
        {
            Rest(seconds);
            return;
        }
        CatchUp();
        Advance(seconds);
        if (Piece is not null) ShowPieces();
    }

    /// <summary>Takes no part in frames any more: in a fight, hundreds wait.</summary>
    void Rest(float seconds)
    {
        rests = true;
        // This frame's seconds haven't been played, so the rest is dated back to before them.
        restsSince = Now - seconds;
        World.Steps.Remove(Lifecycle.Frame, this);
    }

    void Wake()
    {
        if (!rests) return;
        unseen = Unseen;
        rests = false;
        if (IsWorking) World.Steps.Add(Lifecycle.Frame, this);
    }

    /// <summary>Makes up for the time in which nobody looked. What was born more than a life ago is gone anyway.</summary>
    void CatchUp()
    {
        Wake();
        if (unseen <= 0) return;
        // Long lives get longer steps, so that about 60 are enough: with Life.Y at 2 and 100
        // seconds missed, 2.05 are played in steps of 0.05; with Life.Y at 10, 10.05 in steps of
        // 0.1675.
        float needed = MathF.Min(unseen, Life.Y + CatchUpStep), step = MathF.Max(CatchUpStep, needed / 60);
        if (clock >= 0) clock += unseen - needed;
        for (unseen = 0; needed > 0; needed -= step) Advance(MathF.Min(needed, step));
    }

    void Advance(float seconds)
    {
        if (seconds <= 0) return;
        // The old ones move first, for Bear already puts a newborn where its age has brought it;
        // moved afterwards, it would go that way twice.
        Move(seconds);
        if (IsEmitting) BearAll(seconds);
        lastPlace = Node.WorldPosition;
        Measure();
    }

    void Move(float seconds)
    {
        float slower = MathF.Exp(-Drag * seconds);
        float scale = Local ? 1 : MathF.Max(Node.WorldScale.X, 1e-3f); // a larger effect takes the same course
        var fall = new Vector3(0, -Gravity * scale * seconds, 0);
        var center = Local ? default : Node.WorldPosition;
        var (sin, cos) = MathF.SinCos(Swirl * seconds * MathF.PI / 180);
        int kept = 0;
        // Survivors close up towards the front in their order; kept never passes i, so none is
        // overwritten before its turn.
        for (int i = 0; i < list.Count; i++)
        {
            float life = list.Life[i], age = list.Age[i] + seconds;
            // With a part below 1 the age stops short of the life, so none ends while the source
            // is on.
            if (Sustain > 0 && IsEmitting) age = MathF.Min(age, Sustain * life);
            list.Age[i] = age;
            if (age >= life)
            {
                if (AtEnd is not null) AtEnd.Emit(AtEndCount, ToWorld(list.Place[i]));
                continue;
            }
            if (kept != i) list.Move(i, kept);
            list.Tilt[kept] += list.Spin[kept] * seconds;
            ref var place = ref list.Place[kept];
            ref var speed = ref list.Speed[kept];
            speed = speed * slower + fall;
            if (Turbulence != 0) speed += Gust(place / scale, list.Luck[kept], age) * (Turbulence * scale * seconds);
            place += speed * seconds;
            if (Swirl != 0)
            {
                var off = place - center;
                place = center + new Vector3(off.X * cos + off.Z * sin, off.Y, off.Z * cos - off.X * sin);
            }
            kept++;
        }
        list.Count = kept;
    }

    /// <summary>A wind that changes gently from place to place and from particle to particle.</summary>
    static Vector3 Gust(Vector3 place, float luck, float age)
    {
        float t = age * 1.7f + luck * 20;
        return new(MathF.Sin(place.Y * 1.3f + t) + MathF.Sin(t * 2.1f), 0.5f * MathF.Sin(place.X * 1.1f + t * 1.3f),
            MathF.Sin(place.X * 1.7f - t) + MathF.Cos(t * 1.9f));
    }

    void BearAll(float seconds)
    {
        float before = clock;
        clock += seconds;
        if (clock < 0) return;
        BurstBetween(before, clock);
        if (Rate > 0)
        {
            float working = MathF.Min(seconds, clock);
            if (Duration > 0) working = MathF.Min(working, MathF.Max(0, Duration - MathF.Max(0, before)));
            owed += Rate * working;
            float spacing = 1 / Rate;
            // At a rate of 30 with 3.5 owed, three are born, aged 0.083, 0.05 and 0.017 seconds,
            // and 0.5 stays for the next step.
            for (; owed >= 1; owed--) Bear((owed - 1) * spacing, null);
        }
        // A burst right at the clock hasn't gone off yet, since BurstBetween leaves out its end;
        // so the source stays on when the two are equal.
        if (Duration > 0 ? clock < Duration : Rate > 0 || Sustain > 0 || clock <= LastBurst()) return;
        if (Repeat && Duration > 0)
        {
            clock -= Duration;
            BurstBetween(0, clock);
        }
        else IsEmitting = false;
    }

    void BurstBetween(float start, float end)
    {
        foreach (var burst in Bursts)
            if (burst.X >= start && burst.X < end) for (int i = (int)burst.Y; i > 0; i--) Bear(0, null);
    }

    float LastBurst()
    {
        float last = -1;
        foreach (var burst in Bursts) last = MathF.Max(last, burst.X);
        return last;
    }

    /// <summary>Makes one particle that was born some time ago within this frame, so that a fast node leaves an even row.</summary>
    void Bear(float age, Vector3? at)
    {
        if (list.Count >= Most) return;
        var (place, speed) = Birth();
        if (!Local)
        {
            speed = Vector3.TransformNormal(speed, Node.WorldMatrix);
            // A given point is taken as it is. Otherwise age 0 means the node's place now, and an
            // age of a whole frame its place at the step before.
            place = at ?? Node.ToWorld(place) + (lastPlace - Node.WorldPosition) * MathF.Min(1, age / MathF.Max(1e-4f, Time.Delta));
        }
        else if (at is { } given) place = given;
        int i = list.Add();
        list.Place[i] = place + speed * age;
        list.Speed[i] = speed;
        list.Age[i] = age;
        list.Life[i] = dice.Between(Life);
        list.Share[i] = dice.Between(Share);
        list.Luck[i] = dice.Next();
        list.Tilt[i] = dice.Between(Tilt);
        list.Spin[i] = dice.Between(Spin);
        if (AtBirth is not null) AtBirth.Emit(AtBirthCount, ToWorld(place));
    }

    /// <summary>Where one is born and how fast it is then, seen from the node.</summary>
    (Vector3 Place, Vector3 Speed) Birth()
    {
        // Both are drawn for every shape, even where way goes unused; drawing in another order
        // changes what a seed shows.
        float speed = dice.Between(Speed);
        var way = dice.Direction();
        switch (Shape)
        {
            case BirthPlace.Sphere: return (way * Extent, way * speed);
            case BirthPlace.Ring:
                var (sin, cos) = MathF.SinCos((Places > 0 ? born++ % Places / (float)Places : dice.Next()) * MathF.Tau);
                return (new Vector3(cos, 0, sin) * Extent, new Vector3(cos, 0, sin) * speed);
            case BirthPlace.Cone:
                var (besideX, besideZ) = MathF.SinCos(dice.Next() * MathF.Tau);
                // The root spreads them evenly over the mouth: a draw of 0.25 lies half way out
                // and, at 25 degrees, leans 12.5.
                float off = MathF.Sqrt(dice.Next());
                var (lean, up) = MathF.SinCos(Angle * off * MathF.PI / 180);
                return (new Vector3(besideX, 0, besideZ) * Extent * off, new Vector3(besideX * lean, up, besideZ * lean) * speed);
            case BirthPlace.Box: return (new Vector3(dice.Either(), dice.Either(), dice.Either()) * Extent, new(0, speed, 0));
            case BirthPlace.Line: return (Extent * dice.Either(), new(0, speed, 0));
            default: return (default, way * speed);
        }
    }

    Vector3 ToWorld(Vector3 place) => Local ? Node.ToWorld(place) : place;

    void Measure()
    {
        // With none left the old box stays. It is made from their places alone, without their
        // sizes.
        if (list.Count == 0) return;
        low = high = list.Place[0];
        for (int i = 1; i < list.Count; i++)
        {
            low = Vector3.Min(low, list.Place[i]);
            high = Vector3.Max(high, list.Place[i]);
        }
    }
}
