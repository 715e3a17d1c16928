using System.Numerics;

namespace Game;

/// <summary>Somebody who stands in the town with a name over their head, looks about now and then, and greets whoever comes.</summary>
public sealed class MainMenuNPC : TownObject
{
    const float TurnSeconds = 0.25f, TurnBackAfter = 6;

    // Before them and aside, so that the visitor doesn't hide them; at their left, for lanterns and pickaxes are held in the right hand.
    // Whoever halts half a unit short of it can still be heard.
    static readonly Vector3 VisitorsPlace = new(-1.35f, 0, 0.5f);

    NPCData data = null!;
    CharacterAnimator moves = null!;

    public static MainMenuNPC? Create(NPCData npc, Node parent)
    {
        if (npc.hero is null) return null;
        var node = new Node($"Npc{npc.NPCID}", parent) { WorldPosition = npc.Position };
        node.Add<CapsuleCollider>(body =>
        {
            body.Radius = 0.9f;
            body.Height = 3.4f;
            body.Center = new(0, 1.5f, 0);
        });
        var entrance = new Node("Entrance", node) { Position = VisitorsPlace }
            .Add<DisplayEntrance>(door =>
            {
                door.type = npc.EnType;
                door.NpcId = npc.NPCID;
            });
        return node.Add<MainMenuNPC>(made =>
        {
            made.data = npc;
            made.displayEntrance = entrance;
        });
    }

    /// <summary>What somebody is there for, or null while they only talk.</summary>
    public static string? CallingOf(NPCData npc) =>
        npc.Chapters.Count > 0 || npc.EnType == EntranceType.Adventure ? "副本"
        : !EntranceDoors.Has(npc.EnType) ? null
        : npc.EnType == EntranceType.BossChart ? "密境猎魔" : npc.GetFunc()?.DisplayName;

    protected override void OnStart()
    {
        if (data is null || Template.Build(data.hero!.Model, Node, figure => figure.Angles = new(0, data.Turn, 0)) is not { } model) return;
        LayerManager.SetLayerRecursion(model, GameLayer.mainMenuCanBeSelected);
        TownFigures.RestOutOfSight(Node, model);
        moves = model.Add<CharacterAnimator>();
        string text = CallingOf(data) is { } calling ? $"{TownColors.Calling(calling)}\n{data.Name}" : data.Name;
        HUDText.SpawnName(MountPoint.Find(Node, MountPointType.Head), text, TownColors.Npc);
    }

    protected override void DisPlayerEntrance(CharacterCom visitor)
    {
        var way = visitor.Position - Node.WorldPosition;
        // A mount is longer than the way between them: turned to whom they visit, its head would hide them.
        visitor.Face(visitor.c.Mount == null ? Node.WorldPosition : visitor.Position + Vector3.UnitZ);
        TurnTo(float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)));
        Node.After(TurnBackAfter, () => TurnTo(data.Turn));
        moves.Perform("greet");
        base.DisPlayerEntrance(visitor);
    }

    void TurnTo(float degrees) => moves.Node.TurnTo(new(0, degrees, 0), TurnSeconds);
}
