/*
 * Draws the parts of the conquest board that repeat: the holders of a stage and the trail of all
 * stages. The board calls SetData for each holder, which rebuilds the model if the hero has
 * changed, and OnLateFrame then keeps the bar over the figure's head. ConquestTrail.Show works out
 * how many stages are won and passes each lantern its state.
 */
using System.Numerics;

namespace GameUI;

/// <summary>One of those who hold a stage: a figure on the terrace, and the bar over its head.</summary>
public sealed class ConquestHero : Component
{
    const float BarHeight = 2.85f, PetBarHeight = 1.9f;

    HeroInfo? info;
    Node? figure;

    public CharacterStateShow show = null!;
    public ProgressBar barHP = null!;
    public Label labName = null!;

    /// <summary>The node of the set on which it stands.</summary>
    public string posHero = "";

    /// <summary>The fallen aren't shown.</summary>
    public void SetData(HeroInfo? hero, float life)
    {
        if (life <= 0) hero = null;
        // The model is built anew for a different hero only, so a redraw with the same one leaves
        // the figure standing.
        if (hero?.Data != info?.Data) Stand(hero);
        info = hero;
        Node.Active = hero is not null;
        barHP.Value = life;
        labName.Text = hero?.Data.Name ?? "";
    }

    protected override void OnLateFrame()
    {
        // A figure exists only together with a hero, so info can't be null below.
        if (figure == null) return;
        var camera = show.Stage.characterCamera.Get<Camera>()!;
        var seen = camera.ToScreen(figure.WorldPosition + Vector3.UnitY * (info!.IsPet ? PetBarHeight : BarHeight));
        // Turns pixels into a share of the screen, measured from its centre: a point at 75% of the
        // width lies 0.25 to the right, or 200 units on a show 800 wide.
        Node.Rect!.AnchoredPosition = (seen.AsVector2() / camera.PixelSize - new Vector2(0.5f)) * show.Node.Rect!.Size;
    }

    void Stand(HeroInfo? hero)
    {
        figure?.Destroy();
        figure = hero is null ? null : Template.Build(hero.Data.Model, show.Stage.Node.Find(posHero)!);
        // The random delay of less than a second keeps the figures from greeting in step.
        if (figure?.Get<Animator>() != null) figure.Add<CharacterAnimator>().PerformAfter(Random.Shared.NextSingle(), "greet");
    }
}

/// <summary>All stages as a string of lanterns, lit as far as the player has come.</summary>
public sealed class ConquestTrail : Component
{
    public Template mark = null!;

    public void Show(int shown, ConquestInfo furthest)
    {
        // If the furthest stage is 5 and not yet won, 4 lanterns are lit; once it is won, 5 are.
        int won = furthest.Data.MapID - (furthest.State == ConquestState.UnPass ? 1 : 0);
        for (int id = 1; id <= Client.Conquest.ConquestCount; id++)
        {
            // Lanterns are kept between calls and matched by order, child 0 being stage 1; missing
            // ones are built.
            var lantern = Node.Children.Count < id ? mark.Build(Node) : Node.Children[id - 1];
            lantern.Get<ConquestMark>()!.Show(Client.Conquest.GetConquestData(id)!, id <= won, id == shown);
        }
    }
}

public sealed class ConquestMark : Component
{
    public Label labNumber = null!;
    public Node goLit = null!, goHere = null!, goChest = null!;

    public void Show(ConquestData stage, bool isWon, bool isShown)
    {
        labNumber.Text = $"{stage.MapID}";
        goLit.Active = isWon;
        goHere.Active = isShown;
        goChest.Active = stage.ChestGrade > 1;
    }
}
