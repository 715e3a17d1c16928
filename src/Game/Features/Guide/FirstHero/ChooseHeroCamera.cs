using System.Numerics;
using Game;

namespace GameUI;

/// <summary>The two leads on their stands. At a choice both leap out of sight, and the chosen one comes down in front.</summary>
public sealed class ChooseHeroCamera : Singleton<ChooseHeroCamera>
{
    const float Height = 2.35f, Slender = 0.6f; // of a lead: its height, and its width as a part of it
    const float RisesAfter = 0.4f, RiseHeight = 100, RiseSeconds = 2.1f, AwaySeconds = 0.1f, ShownUntil = 0.95f;

    CharacterUIShow[] leads = [];
    Vector3 frontPlace, backPlace;
    Routine? swap;

    public Node posHero = null!, posBackHero = null!;

    /// <summary>The man's number and the woman's.</summary>
    public int[] heroID = [];

    public static ChooseHeroCamera? instance => Ins;

    /// <summary>Whether they are changing places.</summary>
    public bool IsShowAnim { get; private set; }

    public void ShowNanzhu() => Swap(0);
    public void ShowNvzhu() => Swap(1);

    /// <summary>Turns the one in front by some degrees.</summary>
    public void TurnLead(float degrees)
    {
        foreach (var lead in posHero.Children) lead.Rotation *= Turn.FromAngles(new(0, degrees, 0));
    }

    /// <summary>Whether the one who stands behind is seen at a point of the screen, or the one in front.</summary>
    public bool IsBehindAt(Vector2 point) => StandsAt(posBackHero, point);
    public bool IsInFrontAt(Vector2 point) => StandsAt(posHero, point);

    /// <summary>Has the one in front answer a press.</summary>
    public void Greet() => posHero.GetBelow<CharacterUIShow>()?.PlayIdleAnimWithAudio();

    /// <summary>Has the one in front make a skill's move.</summary>
    public void ShowSkill(int place)
    {
        if (!IsShowAnim) posHero.GetBelow<CharacterUIShow>()?.PlaySkillAnim(place);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        frontPlace = posHero.Position;
        backPlace = posBackHero.Position;
    }

    bool StandsAt(Node stand, Vector2 point)
    {
        if (IsShowAnim || World.Get<Drawing>().MainCamera is not { } camera) return false;
        var feet = camera.ToScreen(stand.WorldPosition).AsVector2();
        var head = camera.ToScreen(stand.ToWorld(Height * Vector3.UnitY)).AsVector2();
        float height = Math.Abs(head.Y - feet.Y);
        return Vector2.Abs(point - (feet + head) / 2) is { } away && away.X < height * Slender / 2 && away.Y < height / 2;
    }

    void Swap(int chosen)
    {
        if (leads.Length == 0) leads = [Load(heroID[0], posHero), Load(heroID[1], posBackHero)];
        swap?.Stop();
        swap = Run(ChangePlaces(leads[chosen], leads[1 - chosen]));
    }

    static CharacterUIShow Load(int id, Node stand)
    {
        string template = Client.Hero[id]!.Prefab;
        var lead = CharacterUIShow.SetTemplateToUIShow(Template.Build($"hero/{template}", stand, made => made.Name = $"{id}")!)!;
        lead.characterVoice.CallOf = template;
        return lead;
    }

    IEnumerator<Wait> ChangePlaces(CharacterUIShow chosen, CharacterUIShow other)
    {
        IsShowAnim = true;
        while (LoadingBar.IsShowing) yield return Wait.Frame; // or the first sight of them would be their feet
        var clips = chosen.characterState.animator;
        foreach (var lead in leads)
        {
            lead.StopShowAnim();
            lead.characterIdle.StopIdle(); // nobody leaps out of that
            lead.PlayJumpAnim();
        }
        float height = posHero.Position.Y - frontPlace.Y; // they may be on their way already
        for (float time = 0, speed = 0, jump = clips.ClipLength("jump"); time <= jump; time += Time.RealDelta)
        {
            if (height > 0 || time > RisesAfter * jump)
            {
                height = Damp.Number(height, RiseHeight, ref speed, RiseSeconds, Time.RealDelta);
                Lift(height);
            }
            yield return Wait.Frame;
        }
        Land(chosen, posHero);
        Land(other, posBackHero);
        chosen.PlayShowAnim();
        yield return Wait.Seconds(AwaySeconds);
        Lift(0);
        Effect.Show("effects/LeadArrival", posHero.WorldPosition);
        yield return Wait.Seconds(ShownUntil * clips.ClipLength("show"));
        chosen.StopShowAnim();
        IsShowAnim = false;
    }

    void Lift(float height)
    {
        posHero.Position = frontPlace + new Vector3(0, height, 0);
        posBackHero.Position = backPlace + new Vector3(0, height, 0);
    }

    static void Land(CharacterUIShow lead, Node stand)
    {
        lead.StopJumpAnim();
        lead.Node.SetParent(stand);
        lead.Node.SetPose(Vector3.Zero, Quaternion.Identity, Vector3.One);
    }
}
