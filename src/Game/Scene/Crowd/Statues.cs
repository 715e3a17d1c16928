/*
 * Shows the leaders of the rankings as motionless figures, three on plinths and one in the city.
 * CreateStatue and ArenaChampionSpawner each ask for the ranking once, when they start, and build
 * only when the reply comes. Both get their figure from StaueController.BuildStill, which builds
 * and freezes it; the look and the name are added afterwards.
 */
using System.Numerics;

namespace Game;

/// <summary>Puts the champions of the three arenas on their plinths.</summary>
public sealed class CreateStatue : Component
{
    public StaueController arenaPos = null!, pinnaclePos = null!, gloryPos = null!;

    protected override void OnStart()
    {
        if (!Client.IsInited || !Client.DataPack.Inited) return; // somebody just looks at the place
        // The captions don't wait for the ranking, so a plinth without a champion is labelled too.
        arenaPos.ShowCaption("<练武台榜首>");
        pinnaclePos.ShowCaption("<巅峰竞技场榜首>");
        gloryPos.ShowCaption("<封神台榜首>");
        Client.PlayerRanking.GetArenaRanking(champions =>
        {
            // The reply can come after this component is gone.
            if (IsDestroyed) return;
            arenaPos.CreateObj(champions.arenaPlayer);
            pinnaclePos.CreateObj(champions.pinnacleArenaPlayer);
            gloryPos.CreateObj(champions.gloryPlayer);
        });
    }
}

/// <summary>The place of one statue.</summary>
public sealed class StaueController : Component
{
    const float NameLift = 0.4f;

    public Node pos = null!, namePos = null!;
    public Color nameColor = Color.White;
    public Material material = null!;

    [NotASetting] public Node? staueObj { get; private set; }

    /// <summary>A player's avatar that never moves, in the pose of the middle of a move.</summary>
    public static Node BuildStill(PlayerInfo player, Node parent, string move)
    {
        var figure = Template.Build(player.Figure.Model, parent)!;
        foreach (var particles in figure.AllBelow<Particles>()) particles.Enabled = false;
        TownFigures.DrawCoarsely(figure);
        TownFigures.RestOutOfSight(parent, figure);
        // A model without an animator stays in the pose it was built in.
        if (figure.Get<Animator>() is not { } animator) return figure;
        // The order matters: the flag and the move are set first, a step of zero seconds applies
        // the pose without moving on, and only then is the animator switched off.
        animator.SetBool(move, true);
        animator.Play(move, 0.5f);
        animator.Step(0);
        animator.Enabled = false;
        return figure;
    }

    public void ShowCaption(string text) => HUDText.SpawnName(namePos, Label.Escape(text), nameColor);

    /// <summary>Replaces the statue; without a champion the plinth stays empty.</summary>
    public void CreateObj(PlayerInfo? champion)
    {
        ClearObj();
        if (champion is null) return;
        staueObj = BuildStill(champion, pos, "stand");
        Skin.Of(staueObj).Material = material;
        var head = MountPoint.Find(staueObj, MountPointType.Head);
        // Where the search yields the figure itself, lifting that would raise the whole statue off
        // its plinth.
        if (head != staueObj) head.WorldPosition += Vector3.UnitY * NameLift;
        HUDText.SpawnName(head, Label.Escape(champion.GetNickName()), nameColor)
            .SetTitle(champion.Title, champion.TitleName);
    }

    public void ClearObj()
    {
        staueObj?.Destroy();
        staueObj = null;
    }
}

/// <summary>Puts the arena's champion into the city, gilded and larger than life.</summary>
public sealed class ArenaChampionSpawner : Component
{
    const float Size = 1.5f;

    public Node transPlayer = null!;

    public Node CreateArenaChampion(PlayerInfo champion)
    {
        var figure = StaueController.BuildStill(champion, transPlayer, "win");
        // Multiplied, so that the model's own scale counts: 1.2 becomes 1.8.
        figure.Scale *= Size;
        // With the layer that MainMenuArenaChampion sets, this body also makes StandingRoom treat
        // the spot as taken.
        figure.Add<CapsuleCollider>(static body =>
        {
            body.Radius = 0.6f;
            body.Height = 2.4f;
            body.Center = new(0, 1.1f, 0);
        });
        figure.Add<MainMenuArenaChampion>();
        // Only the nickname is escaped, as the color tags around it must still work as markup.
        HUDText.SpawnName(MountPoint.Find(figure, MountPointType.Head), $"擂主：<color=yellow>{Label.Escape(champion.GetNickName())}</color>",
            TownColors.Champion);
        return figure;
    }

    protected override void OnStart()
    {
        if (!Client.IsInited || !Client.DataPack.Inited) return;
        Client.PlayerRanking.GetArenaRanking(champions =>
        {
            if (!IsDestroyed && champions.arenaPlayer is { } champion) CreateArenaChampion(champion);
        });
    }
}
