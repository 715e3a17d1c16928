using System.Numerics;

namespace Game;

/// <summary>The scene's three pools. What is taken from one goes back to the same.</summary>
public static class Pool
{
    public const int MostHitsOfAKind = 10;

    static MoxUtility.Pool Skills => MoxUtility.Pool.GetPool("skill");
    static MoxUtility.Pool Effects => MoxUtility.Pool.GetPool("effect");
    static MoxUtility.Pool Huds => MoxUtility.Pool.GetPool("hud");

    /// <summary>Where no place or turn is given, the template's own holds.</summary>
    public static Node SpawnSkill(Template template, Vector3? position = null, Quaternion? rotation = null) =>
        Spawn(Skills, template, position, rotation);

    public static void DespawnSkill(Node ins) => Skills.Despawn(ins);

    /// <summary>An <see cref="Effect"/> comes back by itself when it is over.</summary>
    public static Node SpawnEffect(Template template, Vector3? position = null, Quaternion? rotation = null)
    {
        var ins = Spawn(Effects, template, position, rotation);
        if (ins.Get<Effect>() != null) ins.GetOrAdd<ReturnWhenOver>();
        return ins;
    }

    /// <summary>Null while so many of its like are seen that one more would only hide the fighters.</summary>
    public static Node? SpawnHit(Template template, Vector3 position) =>
        Effects.CountInUse(template) < MostHitsOfAKind ? SpawnEffect(template, position) : null;

    public static void DespawnEffect(Node ins) => Effects.Despawn(ins);

    public static Node SpawnHUD(Template template, Node parent)
    {
        var ins = Huds.Spawn(template);
        ins.SetParent(parent, true);
        return ins;
    }

    public static void DespawnHUD(Node ins) => Huds.Despawn(ins);

    static Node Spawn(MoxUtility.Pool pool, Template template, Vector3? position, Quaternion? rotation) =>
        pool.Spawn(template, position ?? template.Sample.Position, rotation ?? template.Sample.Rotation);

    sealed class ReturnWhenOver : Component
    {
        protected override void OnCreate()
        {
            var effect = Get<Effect>()!;
            LayerManager.SetLayerRecursion(Node, GameLayer.skill); // it stays bright while a cast darkens the picture
            effect.WhenOver = EffectEnd.Stay;
            effect.Over.Add(() => DespawnEffect(Node));
        }
    }
}
