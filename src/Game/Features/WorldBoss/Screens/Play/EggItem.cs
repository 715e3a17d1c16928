/*
 * Spawns an egg at a screen position and ends it in one of two ways. Left alone, it despawns once
 * its duration has run out; taken, it breaks, shows the skill's name, hands the egg to its getter
 * and then despawns. The isUsing flag decides between the two paths.
 */
using System.Numerics;
using Game;

namespace GameUI;

/// <summary>An egg over the fight: it goes after a while, unless it is clicked and gives its skill.</summary>
public sealed class EggItem : Component
{
    const float CrackSeconds = 0.4f, NameSeconds = 0.5f;

    WorldBossEgg eggData = null!;
    IEggsGetter getter = null!;
    bool isUsing;
    float timer;

    public Picture imgEgg = null!;
    public Label nameText = null!;

    /// <summary>What is seen until it is taken, and while it breaks.</summary>
    public Node Line = null!, Burst = null!;

    public static void ShowDropItem(WorldBossEgg egg, Vector2 screenPos, IEggsGetter getter)
    {
        var item = BattleHud.Spawn<EggItem>(SceneObjectManager.Ins!.bossEggRes!);
        item.Node.Position = new(UI.HUD.Node.Rect!.FromScreen(screenPos), 0);
        item.Show(egg, getter);
    }

    /// <summary>
    /// Sets the state back from any earlier use, since despawned nodes go to a pool.
    /// </summary>
    public void Show(WorldBossEgg egg, IEggsGetter taker)
    {
        eggData = egg;
        getter = taker;
        timer = 0;
        isUsing = false;
        nameText.Text = egg.SkillData.Name;
        Line.Active = true;
        Burst.Active = false;
        nameText.Node.Active = false;
        imgEgg.Show(egg.SkillData.Icon);
    }

    public void Take()
    {
        if (isUsing) return;
        isUsing = true;
        Run(Use());
    }

    public void Despawn() => Pool.DespawnHUD(Node);

    protected override void OnFrame()
    {
        // Once taken, the egg no longer ages, so it can't run out before Use has handed it over.
        if (eggData is not null && !isUsing && (timer += Time.Delta) > eggData.Duration) Despawn();
    }

    IEnumerator<Wait> Use()
    {
        Line.Active = false;
        Burst.Active = true;
        yield return Wait.Seconds(CrackSeconds);
        nameText.SetShown(true);
        yield return Wait.Seconds(NameSeconds);
        // Reached after 0.4 + 0.5 = 0.9 seconds of waiting.
        getter.GetEggs(eggData);
        Despawn();
    }
}
