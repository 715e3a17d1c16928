/*
 * Takes the player's own side through a cycle of attempts: heroes fight in turn, the server is
 * told of the end once all have fallen, the team waits, and a new attempt is asked for. The
 * inherited state and _cdTimer decide which countdown the board shows. While a beginning or an end
 * awaits its answer the state is WaitClientCallback, which also holds back damage reports. Once
 * isOver is set, late answers and retries stop short.
 */
namespace Game;

/// <summary>The player in a boss's room: the server hears of each attempt's beginning and end, and of the damage in between.</summary>
public sealed partial class OwnBossPlayer : FakeWorldBossPlayer, IEggsGetter
{
    const float RetrySeconds = 3, AfterRevival = 0.5f;

    /// <summary>
    /// isAttemptOpen says whether leaving now must still end an attempt. EndAttempt clears it when
    /// it asks and sets it again if the request fails.
    /// </summary>
    bool isAttemptOpen = true, isOver;

    public OwnBossPlayer(GameModeFakeWorldBoss room, List<List<HeroInfo?>> teams)
        : base(room, Client.Me.PlayerID, Client.Me.GetNickName(), teams)
    {
        DamageOnServer = Field.MyDamage;
        Client.EventMgr.AddListener(Field.Events.GemRevive, OnGemRevive);
        if (!room.IsAlone) room.StartRoutine(KeepReporting());
    }

    BossInfo Field => room.worldBossInfo;
    IWorldBossUI? Board => room.uiInterface;
    /// <summary>
    /// For display only: 2.4 shows as 3 and 0.2 as 1, so a running count doesn't reach 0.
    /// </summary>
    int SecondsLeft => (int)_cdTimer + 1;

    public CharacterCom? GetAliveCharacter() => CurrentHeros.Find(static hero => hero.characterState.IsAlive)?.characterState;

    public void GetEggs(WorldBossEgg egg)
    {
        if (isOver || GetAliveCharacter() is not { } user) return;
        if (CharacterManager.GetPreloadSkill(egg.SkillData.Prefab) is not { } sample) return;
        var args = CharacterSkillSlot.ArgsOf(new(egg.EggID) { Level = 1 });
        SkillBase.SpawnSkill(sample, new(args, GameModeFakeWorldBoss.SideOf(sample)) { user = user, target = room.Boss }, false);
    }

    /// <summary>The room is closed or left.</summary>
    public void OnGameOver()
    {
        // Set before EndAttempt, so that its answer can't restart the cycle. If an end is already
        // on its way, isAttemptOpen is false and no second one is sent.
        isOver = true;
        Client.EventMgr.RemoveListener(Field.Events.GemRevive, OnGemRevive);
        if (isAttemptOpen) EndAttempt(null);
    }

    protected override CharacterCom Enlist(Node made, HeroInfo hero, int slot)
    {
        Board?.CloseWaitingTime();
        var fighter = Hero.CreateHero(made, hero, slot);
        fighter.SetNickName(NamePlate(hero, "#8DFF31"));
        return fighter;
    }

    protected override void WaitForNextTeam()
    {
        base.WaitForNextTeam();
        Board?.ShowWaitingTime(SecondsLeft);
    }

    protected override void OnAllFallen()
    {
        if (isOver) return;
        state = State.WaitClientCallback;
        EndAttempt(isEnded =>
        {
            if (isOver) return;
            // The failed request has put its damage back into DamageOnClient by now, so the next
            // try sends it along again.
            if (!isEnded) room.gameManager.AfterReal(RetrySeconds, OnAllFallen);
            else
            {
                base.OnAllFallen();
                Board?.ShowTeamWaitingTime(SecondsLeft);
            }
        });
    }

    protected override void OnTeamWaitOver()
    {
        state = State.WaitClientCallback;
        isAttemptOpen = true; // who leaves before the answer has to end it too
        ModDataPack.Unasked(() => Field.Start(isStarted =>
        {
            if (isOver) return;
            if (isStarted) ComeBack();
            else
            {
                // Back to waiting for at least 3 seconds, so a refusal with no wait left isn't
                // followed by a new request at once: a TeamReviveCD of 0 gives 3, one of 12 gives
                // 12.
                state = State.WaitTeamCD;
                _cdTimer = Math.Max(RetrySeconds, Field.TeamReviveCD);
                isAttemptOpen = false;
            }
        }));
    }

    protected override void Update()
    {
        if (isOver) return;
        room.gameManager.WaitTeamRevive = state != State.Playing;
        if (state == State.WaitTeamCD && !Field.IsOurs) room.gameManager.AreaTime = 0; // it ends as at the field's close
        if (state == State.WaitHeroCD) Board?.UpdateWaitingTime(SecondsLeft);
        else if (state == State.WaitTeamCD) Board?.UpdateTeamWaitingTime(SecondsLeft);
        base.Update();
    }

    void ComeBack()
    {
        Board?.CloseTeamWaitingTime();
        ReSpawn();
        room.UpdateWorldBossBuffs();
    }

    void OnGemRevive(EventEnum _, object[] args) => _cdTimer = AfterRevival;
}
