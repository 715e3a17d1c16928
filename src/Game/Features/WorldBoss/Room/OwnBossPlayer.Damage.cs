using OrvPlugin.Pack;

namespace Game;

// Damage moves from the client to the buffer when it is sent, and from there on to the server or back, so none is lost or counted twice.
public sealed partial class OwnBossPlayer
{
    const int LeastReported = 100;
    const float ReportSeconds = 5, LookSeconds = 1;

    public long DamageOnClient { get; private set; }
    public long DamageOnBuffer { get; private set; }
    public long DamageOnServer { get; private set; }

    public long TotalDamage() => DamageOnClient + DamageOnBuffer + DamageOnServer;

    /// <summary>Counts what the boss has taken, if it came from the player's own during an attempt; a poison may outlast that.</summary>
    public void Count(float damage, CharacterCom? murderer)
    {
        bool isFighting = !isOver && state is State.Playing or State.WaitHeroCD;
        if (isFighting && murderer != null && CurrentHeros.Contains(murderer.c)) DamageOnClient += (long)damage;
    }

    IEnumerator<Wait> KeepReporting()
    {
        while (!isOver)
        {
            yield return Wait.Seconds(ReportSeconds);
            while (DamageOnClient < LeastReported || state == State.WaitClientCallback || !isAttemptOpen)
                yield return Wait.Seconds(LookSeconds);
            if (!isOver) Send(ReportDamage, null);
            while (DamageOnBuffer > 0) yield return Wait.Frame;
        }
    }

    void ReportDamage(long damage, Action<bool> onDone)
    {
        var report = new PackItem
        {
            M = room.ModeName, A = "ReportDamage", P = [Field.ID, damage], NotShowWating = true, FailsAtOnce = true,
            CallBack = pack =>
            {
                if (pack.Success) Log.Info($"汇报伤害成功{TotalDamage()}");
                else Log.Error($"汇报伤害失败{pack.RetCode}");
            },
        };
        // Perhaps only the answer was lost: the same report, sent again, counts once, and a new one would count anew. Behind the attempt's
        // end it wouldn't count at all.
        report.OnDone = isCounted =>
        {
            if (report.RetCode == ErrorCode.NET_CONNECT_ERROR) Client.DataPack.AddPack(report, first: true);
            else onDone(isCounted);
        };
        Client.DataPack.AddPack(report);
    }

    void EndAttempt(Action<bool>? onDone)
    {
        isAttemptOpen = false;
        ModDataPack.Unasked(() => Send(Field.BattleOver, isEnded =>
        {
            isAttemptOpen = !isEnded;
            onDone?.Invoke(isEnded);
        }));
    }

    void Send(Action<long, Action<bool>> request, Action<bool>? onDone)
    {
        long damage = DamageOnClient;
        DamageOnClient = 0;
        DamageOnBuffer += damage;
        request(damage, isCounted =>
        {
            DamageOnBuffer -= damage;
            if (isCounted) DamageOnServer += damage;
            else DamageOnClient += damage;
            onDone?.Invoke(isCounted);
        });
    }
}
