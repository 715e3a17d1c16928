/*
 * Logs how a hero and the boss fare over twelve slices of 0.7 seconds, 8.4 in all, and asserts
 * nothing itself.
 */
using Game.Tests.Battle;
using Game.Tests.Ui;
using GameClient;
namespace Game.Tests.Features;
public sealed class TmpProbe
{
    /// <summary>
    /// AppendAllText creates the file but not its folder, which must exist beforehand.
    /// </summary>
    static void L(string s) => File.AppendAllText("/tmp/worldboss/probe", s + "\n");
    [Fact] public void Probe()
    {
        var clock = Lair.ClockAt(20);
        using var stage = new SignedInStage(clock: clock);
        Lair.Fight();
        var h = Lair.Room.AliveLeader!; var b = Lair.Room.Boss!;
        // Subscribed only after Fight returns, when the leader stands.
        b.characterHealth.doHurt += (s, d, m, _, _, _) => L($"PROBE hurt {d} {m?.c.heroInfo?.Data.Name}");
        b.characterHealth.DoDodge += () => L("PROBE dodge");
        for (int i = 0; i < 12; i++) { clock.Pass(0.7); L($"PROBE {h.characterState.animator.State} d={h.DistanceTo(b)} blows={h.characterAttack.BlowsBegun} t={h.characterAttack.attackTarget} r={h.characterAttack.attackRadius} {b.characterState.union}"); }
    }
}
