namespace GameClient;

public sealed partial class ModLeaderboard
{
    /// <summary>Answers with when the open or last field began, that field, which takes its damage from the reply, and its best.</summary>
    public void GetWorldBossLeaderBoard(Action<bool, long, WorldBossInfo?, List<IPlayerLeader>?> onDone) =>
        Client.DataPack.Ask("WorldBoss", "GetLeaderBoard", null, isDone =>
        {
            if (!isDone) onDone(false, 0, null, null);
        }, (BossBoardReply reply) =>
        {
            var field = Client.WorldBoss[reply.Field];
            field?.TotalDamage = reply.TotalDamage;
            field?.MyDamage = reply.MyDamage;
            field?.Ranking = reply.Place;
            onDone(true, reply.OpenTime, field, [.. BossLeaderPlayer.ReadAll<WorldBossLeaderInfo>(reply.Leaders)]);
        });
}
