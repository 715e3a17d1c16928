/*
 * Raises a skill ahead of the server's answer and then settles it with that answer.
 * SimulateUpgrade spends the gold and the point locally, lifts the level and queues a step;
 * Upgrade sends one request, whose answer reaches OnAnswer. Success confirms the oldest queued
 * step and takes over the server's numbers, while failure undoes that step. The queue holds no
 * request IDs, so answers have to come in the order of the simulated levels. The red dot follows
 * the same upgrade check, through events that are listened to only while NotifyEnabled is on.
 */
using OrvPlugin.Pack;

namespace GameClient;

public enum SkillUpgradeState { Locked, MaxLevel, NoSkillPoint, NoGold, CanUpgrade, MaxLimit }

// Raising a hero's skill for gold and a skill point.
public partial class SkillInfo
{
    readonly Queue<Action<bool>> stepsAhead = []; // one for each level that waits for the server's answer

    public NotifyMark? NotifyMark { get; private set; }
    /// <summary>
    /// Depends on the present level: with a = 100 and b = 50, going from level 3 to 4 costs 100 +
    /// 50 * 2 = 200.
    /// </summary>
    public int UpgradeGoldCost => Data.UpgradeGoldCost_a + Data.UpgradeGoldCost_b * (Level - 1);
    public bool CanUpgrade => GetUpgradeState() == SkillUpgradeState.CanUpgrade;

    /// <summary>Whether it keeps a red dot.</summary>
    public bool NotifyEnabled
    {
        get => NotifyMark is not null;
        set
        {
            // Setting the same value twice must not subscribe the handlers twice.
            if (value == NotifyEnabled) return;
            if (value)
            {
                NotifyMark = NotifyMark.Below(Hero!.NotifyMark);
                Listen();
                CheckModify();
            }
            else
            {
                StopListening();
                NotifyMark!.Reset();
                NotifyMark = null;
            }
        }
    }

    /// <summary>
    /// The first obstacle wins. Locked comes first because a skill without a hero counts as locked,
    /// so the later branches can rely on Hero. At its cap a skill gives MaxLimit while the hero can
    /// still level, otherwise MaxLevel.
    /// </summary>
    public SkillUpgradeState GetUpgradeState() =>
        !Unlocked ? SkillUpgradeState.Locked
        : IsMaxLevel ? Hero!.Level.IsMaxLevel ? SkillUpgradeState.MaxLevel : SkillUpgradeState.MaxLimit
        : Client.Hero.SkillPoint is not { NowValue: > 0 } ? SkillUpgradeState.NoSkillPoint
        : Client.Me.Gold.Amount < UpgradeGoldCost ? SkillUpgradeState.NoGold
        : SkillUpgradeState.CanUpgrade;

    /// <summary>Raises it here at once. One <see cref="Upgrade"/> has to follow for each level.</summary>
    public void SimulateUpgrade(Action<bool>? onDone)
    {
        if (!CanUpgrade)
        {
            onDone?.Invoke(false);
            return;
        }
        // Has to come before Level++, which would change the price. The two delegates are joined,
        // so one call settles both gold and point.
        stepsAhead.Enqueue(Client.Me.Gold.Data.StepAhead(-UpgradeGoldCost) + Client.Hero.SkillPoint!.StepAhead(-1));
        Level++;
        CheckModify();
        Hero!.CalcProperty();
        onDone?.Invoke(true);
    }

    public void Upgrade(Action<bool>? onDone)
    {
        if (Hero is null)
        {
            onDone?.Invoke(false);
            return;
        }
        Client.DataPack.AddPack(new() { M = "Hero", A = "UpgradeSkill", P = [Hero.Data.ID, Index], OnDone = onDone, CallBack = OnAnswer });
    }

    /// <summary>Makes it the skill whose cooldown battles show.</summary>
    public void SetAsMainSkill(Action<bool>? onDone)
    {
        if (!Unlocked)
        {
            onDone?.Invoke(false);
            return;
        }
        Client.DataPack.Ask("Hero", "SetMainSkill", [Hero!.Data.ID, Index], onDone, _ => Hero.MainSkill = Index);
    }

    /// <summary>Lights or puts out its red dot.</summary>
    public void CheckModify() => NotifyMark?.ChangeNotify(CanUpgrade && Client.Skill.GetUpgradeFunc() is { Unlocked: true });

    // OnDone would be too late to take a step back: who waits for several requests hears of the last one before that.
    void OnAnswer(PackItem pack)
    {
        if (pack.Success) OnUpgraded(ServerReply.Read<SkillReply>(pack.Msg));
        else if (stepsAhead.TryDequeue(out var step)) TakeBack(step);
    }

    void TakeBack(Action<bool> step)
    {
        // Lowers the level by one instead of restoring a stored one, as later steps may still be
        // waiting.
        step(false);
        Level--;
        CheckModify();
        Hero!.CalcProperty();
    }

    void OnUpgraded(SkillReply reply)
    {
        // Dequeued before the count below, so that only unanswered levels are added. Raised from 5
        // to 8, the first answer says 6 and two steps remain: 6 + 2 = 8, and the shown level
        // doesn't jump back.
        if (stepsAhead.TryDequeue(out var step)) step(true);
        Level = reply.Level + stepsAhead.Count;
        Client.Me.Gold.SetAmount(reply.Gold);
        Client.Hero.SkillPoint!.SetValue(reply.SkillPoints, reply.RestoreStart);
        CheckModify();
        Hero!.CalcProperty();
        // Reports the confirmed level, not Level, which may include steps still waiting.
        Client.EventMgr.Send(new SkillRaised(Hero.Data.ID, Index, reply.Level - 1, reply.Level));
    }

    void Listen()
    {
        Client.Me.Gold.Data.OnAmountChange += CheckModify;
        Client.Hero.SkillPoint!.OnChange += OnStepOfOther;
        Hero!.Rank.OnUpgrade += OnStepOfOther;
        Hero.Rating.OnUpgrade += OnStepOfOther;
        Hero.Level.OnLevelChange += OnStepOfOther;
        Client.EventMgr.AddListener(EventEnum.System_ClientInited, OnStarted);
    }

    /// <summary>
    /// Mirrors Listen; a handler added there has to be removed here too. Unlike there, the skill
    /// points may be null.
    /// </summary>
    void StopListening()
    {
        Client.Me.Gold.Data.OnAmountChange -= CheckModify;
        if (Client.Hero.SkillPoint is { } points) points.OnChange -= OnStepOfOther;
        Hero!.Rank.OnUpgrade -= OnStepOfOther;
        Hero.Rating.OnUpgrade -= OnStepOfOther;
        Hero.Level.OnLevelChange -= OnStepOfOther;
        Client.EventMgr.RemoveListener(EventEnum.System_ClientInited, OnStarted);
    }

    /// <summary>
    /// Named methods fit the events' signatures and let -= find the handler that += added.
    /// </summary>
    void OnStepOfOther(int old, int now) => CheckModify();
    void OnStarted(EventEnum eventType, object[] args) => CheckModify();
}
