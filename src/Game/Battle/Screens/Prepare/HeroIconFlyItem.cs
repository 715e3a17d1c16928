/*
 * Moves a member's icon by a state that TeamEditor sets and OnLateFrame acts on each frame.
 * CheckIconData must come first, since it ties icon and entry to each other and the other steps
 * read that entry. SetIconParent then sends the icon to a place, FollowMouse ties it to the
 * pointer, and FlyOut lets it fade until it destroys itself.
 */
using System.Numerics;

namespace GameUI;

/// <summary>A member's icon: it flies from the list to its place, follows the pointer, and fades on its way back.</summary>
public sealed class HeroIconFlyItem : Component
{
    public enum IconState { Made, Flying, Resting, Leaving, Held }

    const float Arrived = 2, FadePerFlight = 0.55f;

    TeamMemberButton? place;
    Vector3 vSpeed;

    public CommonHeroIcon card = null!;
    public Fade canThis = null!;
    public float flyTime = 0.1f;

    [NotASetting] public FightHeroData data { get; private set; } = null!;
    [NotASetting] public IconState iconState { get; private set; }

    /// <summary>The place that it was sent to last, or -1.</summary>
    public int teamIndex => place?.index ?? -1;

    TeamEditor Board => Node.GetAbove<TeamEditor>()!;

    public void CheckIconData(FightHeroData entry)
    {
        data = entry;
        entry.flyIcon = this;
        FightHeroItem.Draw(card, entry.heroInfo, Board.Class);
    }

    /// <param name="isNew">Whether its member has just joined, so that it comes out of the list.</param>
    public void SetIconParent(TeamMemberButton target, bool isNew)
    {
        // The editor calls this for each member after every change, so a flight under way isn't
        // restarted; a held icon must pass even for its old place, or it would stay held.
        if (target == place && iconState != IconState.Held) return;
        bool isJustThere = iconState == IconState.Made && !(isNew && data.ListPlace != null);
        if (iconState == IconState.Made && !isJustThere) Node.Position = Over(data.ListPlace!);
        place = target;
        iconState = isJustThere ? IconState.Resting : IconState.Flying;
    }

    public void FollowMouse()
    {
        // The place is kept, so that teamIndex still tells Drop where the member came from; it is
        // -1 for an icon fresh from the list.
        iconState = IconState.Held;
        Node.SiblingIndex = int.MaxValue;
        Follow();
    }

    public void FlyOut()
    {
        iconState = IconState.Leaving;
        // The entry counts as unselected at once, and a member who rejoins during the fade gets a
        // new icon.
        data.flyIcon = null;
    }

    protected override void OnLateFrame()
    {
        switch (iconState)
        {
            case IconState.Resting: Node.Position = Over(place!.Node); break;
            case IconState.Flying: Fly(); break;
            case IconState.Leaving: Leave(); break;
            case IconState.Held: Follow(); break;
        }
    }

    Vector3 At(Vector2 onScreen) => new(Node.Parent!.Rect!.FromScreen(onScreen), 0);

    Vector3 Over(Node other) => At(other.Rect!.OnScreen.Center);

    void Fly()
    {
        var target = Over(place!.Node);
        Node.Position = Damp.Vector(Node.Position, target, ref vSpeed, flyTime, Time.Delta);
        if (Vector3.Distance(Node.Position, target) >= Arrived) return;
        iconState = IconState.Resting;
        place.ShowTeamLight();
    }

    void Leave()
    {
        if (data.ListPlace is { } row) Node.Position = Damp.Vector(Node.Position, Over(row), ref vSpeed, 2 * flyTime, Time.Delta);
        else Node.Position -= Vector3.UnitX * Node.Rect!.Size.X * Time.Delta;
        // With a flyTime of 0.1, full opacity is gone after 0.1 / 0.55, about 0.18 seconds.
        canThis.Opacity -= Time.Delta * FadePerFlight / flyTime;
        if (canThis.Opacity <= 0) Node.Destroy();
    }

    void Follow()
    {
        var pointer = World.Get<UiSystem>().Pointer;
        Node.Position = At(pointer.Position);
        if (pointer.IsDown) return;
        // Outside all places this passes null. Drop ends the held state through SetIconParent or
        // FlyOut, so it isn't called again next frame.
        Board.Drop(Array.Find(Board.commonSelectPos, each => each.Node.Rect!.OnScreen.Contains(pointer.Position)));
    }
}
