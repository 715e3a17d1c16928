namespace Game;

// The boss marks the ground before a rock falls there. No hero steps aside by itself: that is the player's part, and it pays.
public sealed partial class GameModeFakeWorldBoss
{
    const string Inspired = "Might";
    const int InspiredIcon = 681;

    /// <summary>Warns a player whose hero stands in the circle, and inspires the hero that has left it before the rock falls.</summary>
    public void OnCircle(RunePreWarnBase? circle)
    {
        if (circle != null && AliveLeader is { } hero && circle.Covers(hero.Position)) StartRoutine(Watch(hero, circle));
    }

    IEnumerator<Wait> Watch(CharacterCom hero, RunePreWarnBase circle)
    {
        bool isInside = true;
        while (!isClosed && hero.IsAlive && circle.IsWarning)
        {
            isInside = circle.Covers(hero.Position);
            uiInterface?.ShowCircle(isInside);
            yield return Wait.Frame;
        }
        uiInterface?.ShowCircle(false);
        if (!isClosed && !isInside && hero.IsAlive) Inspire(hero);
    }

    static void Inspire(CharacterCom hero)
    {
        var attack = hero.characterAttack;
        int seconds = ModBoss.DodgeSeconds;
        float share = ModBoss.DodgePower / 100f;
        BuffPhysicsPower.ChangeAttackPower(hero, seconds, share * attack.originPhysicsPower, Inspired, InspiredIcon);
        BuffMagicPower.ChangeMagicPower(hero, seconds, share * attack.originMagicPower, "", 0);
        hero.characterHealth.hud.ShowBuff($"躲开了！攻击+{ModBoss.DodgePower}%");
    }
}
