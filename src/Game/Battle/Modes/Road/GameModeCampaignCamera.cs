using System.Numerics;

namespace Game;

/// <summary>
/// For scenes whose party marches as a <see cref="HeroGroup"/>: looks down on it from a fixed angle, or goes where it is sent.
/// </summary>
public sealed class GameModeCampaignCamera : Singleton<GameModeCampaignCamera>
{
    /// <summary>Beyond so many times its usual distance it hurries.</summary>
    const float FarBehind = 1.5f;

    public Vector3 OffsetPos = new(15, 33, -14), CameraAngle = new(50, -36, 0);

    Node? heroGroup;
    Vector3? worldPosition;

    /// <summary>How far it moves in a fiftieth of a second.</summary>
    float maxDelta = 0.5f;

    public bool disableFollowHeroGroup => worldPosition is not null;

    public void SetTarget(Node group, bool islerp)
    {
        heroGroup = group;
        if (!islerp) Node.WorldPosition = group.WorldPosition + OffsetPos;
    }

    public void EnableFollowGroup() => worldPosition = null;

    /// <summary>The speed holds for its following afterwards, too.</summary>
    public void SmoothMoveToWorldPosition(Vector3 position, float maxDelta)
    {
        worldPosition = position;
        this.maxDelta = maxDelta;
    }

    /// <summary>Looks from the other side.</summary>
    public void ReverseCamera()
    {
        OffsetPos = new(-15, 29, 1);
        CameraAngle = new(50, 144, 0);
        if (heroGroup != null) SetTarget(heroGroup, false);
    }

    protected override void OnStart()
    {
        if (HeroGroup.instance is not { } group) return;
        SetTarget(group.Node, false);
        group.OnMarchChange += marchesOn =>
        {
            if (marchesOn) EnableFollowGroup();
        };
    }

    protected override void OnLateFrame()
    {
        float step = maxDelta * 50 * Time.Delta;
        if (worldPosition is { } place) MoveTowards(place, step);
        else if (heroGroup != null)
        {
            bool isFarBehind = Vector3.Distance(Node.WorldPosition, heroGroup.WorldPosition) > OffsetPos.Length() * FarBehind;
            MoveTowards(heroGroup.WorldPosition + OffsetPos, isFarBehind ? 2 * step : step);
            Node.WorldAngles = CameraAngle;
        }
    }

    void MoveTowards(Vector3 goal, float step)
    {
        var way = goal - Node.WorldPosition;
        Node.WorldPosition = way.Length() <= step ? goal : Node.WorldPosition + Vector3.Normalize(way) * step;
    }
}
