using System.Numerics;

namespace GameClient;

/// <summary>The mark that flashes up where the player has pointed.</summary>
public sealed class HitPoint : Singleton<HitPoint>
{
    public float hideTime = 0.3f;

    float timer;

    public void ShowAt(Vector3 point)
    {
        Hide(); // so that its effects begin anew
        timer = 0;
        Node.WorldPosition = point;
        Node.Active = true;
    }

    public void Hide() => Node.Active = false;

    protected override void OnCreate()
    {
        base.OnCreate();
        Hide();
    }

    protected override void OnFrame()
    {
        timer += Time.Delta;
        if (timer > hideTime) Hide();
    }
}
