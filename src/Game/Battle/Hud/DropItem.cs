using System.Numerics;

namespace Game;

/// <summary>Something that springs from a beaten enemy and flies into the board's bag; a click sends it off at once.</summary>
public class DropItem : Component, IClickable
{
    Vector2 origin, factors;
    Vector2? dropOverPos;
    float timer;

    /// <summary>How long it springs, and its way and size from 0 to 1 of that.</summary>
    public float dropTime = 1;
    public Curve dropXCurve = Curve.Rising, dropYCurve = Curve.Rising, dropScaleCurve = Curve.Full;

    /// <summary>How long it flies, how far it has come and its size.</summary>
    public float collectTime = 1;
    public Curve collectTCurve = Curve.Rising, collectScaleCurve = Curve.Full;

    /// <summary>Where on the screen it flies to, if the board has such a place.</summary>
    protected virtual Vector2? Goal => PackageIcon.pos;

    public static void ShowDropItem(List<ItemData> items, Vector2 screenPosition) =>
        Burst(SceneObjectManager.Ins!.dropItemRes!, items.Count, screenPosition);

    /// <summary>Lets so many fan out from a point of the screen.</summary>
    public static void Burst(Template template, int count, Vector2 screenPosition)
    {
        for (int i = 0; i < count; i++)
        {
            var drop = BattleHud.Spawn<DropItem>(template);
            drop.Node.Position = new(drop.Node.Parent!.Rect!.FromScreen(screenPosition), 0);
            drop.Reset(1 - count + 2 * i);
        }
    }

    public void Reset(float xSpeed)
    {
        origin = Node.Position.AsVector2();
        factors = new(xSpeed, 0.3f + Random.Shared.NextSingle());
        dropOverPos = null;
        timer = 0;
    }

    public void OnClick(Pointer pointer) => timer = Math.Max(timer, dropTime);

    protected virtual void Arrive() => GameModeBase.gameUIInterface?.GetPackage();

    protected override void OnFrame()
    {
        timer += Time.Delta;
        if (timer < dropTime) Spring(timer / dropTime);
        else if (timer < dropTime + collectTime) Fly((timer - dropTime) / collectTime);
        else
        {
            Pool.DespawnHUD(Node);
            Arrive();
        }
    }

    void Spring(float t) =>
        Pose(origin + factors * new Vector2(dropXCurve.Evaluate(t), dropYCurve.Evaluate(t)), dropScaleCurve.Evaluate(t));

    void Fly(float t)
    {
        var from = dropOverPos ??= Node.Position.AsVector2();
        var to = Goal is { } goal ? Node.Parent!.Rect!.FromScreen(goal) : from;
        Pose(Vector2.Lerp(from, to, Math.Clamp(collectTCurve.Evaluate(t), 0, 1)), collectScaleCurve.Evaluate(t));
    }

    void Pose(Vector2 place, float size)
    {
        Node.Position = new(place, 0);
        Node.Scale = new(size);
    }
}

/// <summary>The same for the gold counter, which has counted the gold already.</summary>
public sealed class DropCoin : DropItem
{
    protected override Vector2? Goal => CoinIcon.pos;

    protected override void Arrive() => CoinIcon.ins?.Collect();
}
