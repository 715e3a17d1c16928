using System.Numerics;
using Sides = System.Collections.Generic.Dictionary<Game.CharacterUnion, System.Collections.Generic.List<Game.CharacterCom>>;

namespace Game;

// Whom skills, blows and minds choose from. Only the overlaps and Everybody know of destructible things.
public sealed partial class CharacterManager
{
    /// <summary>Walks allocate nothing, but miss somebody if a character dies meanwhile: who deals damage walks <c>ToList()</c>.</summary>
    public static Roster AlliesOf(CharacterCom c) => new(c.characterAttack.allyUnion, false);
    public static Roster EnemiesOf(CharacterCom c) => new(c.characterAttack.enemyUnion, false);
    public static Roster Everybody(CharacterUnion union = ~CharacterUnion.Union_0) => new(union, true);

    /// <summary>New lists for all allied sides, empty ones included.</summary>
    public static Sides GetAllAlly(CharacterCom c) => BySide(c.characterAttack.allyUnion);
    public static Sides GetAllEnemy(CharacterCom c) => BySide(c.characterAttack.enemyUnion);

    public static CharacterCom? GetAliveAlly(CharacterCom c) => GetAliveOf(c.characterAttack.allyUnion);

    /// <summary>The first of the player's own who still stands.</summary>
    public static CharacterCom? GetAliveAlly() => GameManager.ins is { } battle ? battle.gameModeBase.AliveLeader : Hero.CurrentAliveLeader;

    public static CharacterCom? GetAliveOf(CharacterUnion union)
    {
        foreach (var member in new Roster(union, false))
            if (member.IsAlive) return member;
        return null;
    }

    public static CharacterCom? FindNearstEneny(CharacterCom c) => Least(EnemiesOf(c), c, static (c, other) => c.DistanceTo(other));
    public static CharacterCom? FindHighestHealthEnemy(CharacterCom c) => Least(EnemiesOf(c), c, static (_, x) => -x.characterHealth.HP);
    public static CharacterCom? FindLowestHealthEnemy(CharacterCom c) => Least(EnemiesOf(c), c, static (_, x) => x.characterHealth.HP);

    public static CharacterCom? FindLowestPctHealthEnemy(CharacterCom c) =>
        Least(EnemiesOf(c), c, static (_, other) => other.characterHealth.LifeFraction);

    public static CharacterCom? FindHighestPhysicEnemy(CharacterCom c) =>
        Least(EnemiesOf(c), c, static (_, other) => -other.characterAttack.physicsPower);

    /// <summary>Any enemy of the last hostile side that has some.</summary>
    public static CharacterCom? FindRandomEnemy(CharacterCom c) =>
        GetAllEnemy(c).Values.LastOrDefault(static side => side.Count > 0) is { } last ? last[BattleRandom.Range(0, last.Count)] : null;

    /// <summary>The most wounded ally, who may be the one that asks.</summary>
    public static CharacterCom? FindLowestPctHealthTeam(CharacterCom c) =>
        Least(AlliesOf(c), c, static (_, other) => other.characterHealth.LifeFraction);

    /// <summary>Those of some sides whose skin reaches into a sphere; sides of which nobody does are left out.</summary>
    public static Sides OverlapSphere(Vector3 pos, float radius, CharacterUnion union, Sides? outDic = null) =>
        Overlap(pos, radius, Vector3.UnitZ, 360, union, outDic ?? []);

    /// <summary>The same for a cone ahead of a node, which opens by so many degrees.</summary>
    public static Sides OverlapSector(Node center, float radius, float angle, CharacterUnion union, Sides? outDic = null) =>
        Overlap(center.WorldPosition, radius, center.Forward, angle, union, outDic ?? []);

    /// <summary>Whether a character is there to be seen and its skin reaches into a sphere.</summary>
    public static bool Touches(CharacterCom c, Vector3 pos, float radius) =>
        c.Node.IsActive && Vector3.Distance(c.Position, pos) <= c.characterHealth.skinRadius + radius;

    static Sides BySide(CharacterUnion union) => sides.Where(side => CharacterUtility.IsInUnion(side.Side, union))
        .ToDictionary(static side => side.Side, static side => side.Members.FindAll(static member => !member.IsDestructibleThing));

    static CharacterCom? Least(Roster among, CharacterCom asker, Func<CharacterCom, CharacterCom, float> measure)
    {
        CharacterCom? best = null;
        float least = float.PositiveInfinity;
        foreach (var other in among)
        {
            if (other.characterHealth.HP <= 0) continue;
            float value = measure(asker, other);
            if (value < least)
            {
                best = other;
                least = value;
            }
        }
        return best;
    }

    static Sides Overlap(Vector3 pos, float radius, Vector3 forward, float angle, CharacterUnion union, Sides found)
    {
        found.Clear();
        foreach (var member in Everybody(union))
            if (member == null) Log.Error("角色列表中出现了奇怪的丢失");
            else if (Touches(member, pos, radius) && IsWithin(angle / 2, forward, member.Position - pos))
                found.Opt(member.characterState.union).Add(member);
        return found;
    }

    static bool IsWithin(float degrees, Vector3 forward, Vector3 way) =>
        float.RadiansToDegrees(MathF.Atan2(Vector3.Cross(forward, way).Length(), Vector3.Dot(forward, way))) <= degrees + 1e-3f;

    /// <summary>The characters of some sides, for a <c>foreach</c>.</summary>
    public struct Roster(CharacterUnion union, bool withThings)
    {
        int side, next;

        public CharacterCom Current { get; private set; } = null!;

        public readonly Roster GetEnumerator() => this;

        public readonly List<CharacterCom> ToList()
        {
            var all = new List<CharacterCom>();
            foreach (var member in this) all.Add(member);
            return all;
        }

        public bool MoveNext()
        {
            for (; side < sides.Count; side++, next = 0)
            {
                var (its, members) = sides[side];
                while (CharacterUtility.IsInUnion(its, union) && next < members.Count)
                {
                    Current = members[next++];
                    if (withThings || !Current.IsDestructibleThing) return true;
                }
            }
            return false;
        }
    }
}
