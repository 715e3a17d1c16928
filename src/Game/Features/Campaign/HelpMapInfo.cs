namespace GameClient;

/// <summary>A level of the campaign that is only shown: the server hears nothing of it, and its enemies leave nothing.</summary>
public sealed class HelpMapInfo(CampaignData data) : MapInfo(data)
{
    public override bool CanAutoFight => false;
    public override bool CanBoostFight => false;

    public override void StartGame(Action<bool>? onDone) { }
    public override void GameWin(Action<bool>? onDone) { }
    public override void GameFail(Action<bool>? onDone) { }
    public override GameReward OnKillEnemy(EnemyDef enemy) => new();
}
