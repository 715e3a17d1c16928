using System.Numerics;
using Game;

namespace GameUI;

/// <summary>The board of a boss's room: its life layer by layer, the player's damage and buffs, the waits, and the eggs.</summary>
public sealed class WorldBossPlayBoard : PlayBoard, IWorldBossUI, IEggsShower
{
    public const string ITEM_NAME = "UI/Dialog/WorldBoss/WorldBossPlayBoard";
    const float TrailSeconds = 0.25f, NumberSeconds = 0.2f, EggsFrom = 0.33f, EggsTo = 0.66f;

    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_WorldBossPlay, [ITEM_NAME]) { SortIndex = 0 };

    FakeWorldBossDamageInfo? damageInfo;
    float nowSpeed;

    /// <summary>What is left of the present layer, the bar that trails it, and the next layer behind both.</summary>
    public Picture sprHpFG = null!, sprHpMid = null!, sprHpBG = null!;

    /// <summary>The layers' colors, taken in turn.</summary>
    public Color[] bossHpColor = [];

    public Picture sprBossIcon = null!;
    public Label labBossName = null!, labDamageLv = null!, labNowDamage = null!;
    public BossRace race = null!;
    public WorldBossBuffIcon[] buffList = [];

    /// <summary>What is of no use while no hero of the player's stands.</summary>
    public Node[] goDiedDisable = [];

    /// <summary>Only the world boss has a channel.</summary>
    public Node goChat = null!;

    public Node goWaiting = null!;

    /// <summary>Says how to get out of a red circle.</summary>
    public Node goCircle = null!;
    public Label labWaitingTime = null!;
    public WorldBossBuyLifeDialog buyLife = null!;

    public static void Show()
    {
        UI.Dialog.ShowUI<WorldBossPlayBoard>(ThisInfo);
        AudioController.Instance?.SetBKMusic(UIType.None);
    }

    public void ShowBossHP(EnemyDef bossInfo, FakeWorldBossDamageInfo damageinfo)
    {
        damageInfo = damageinfo;
        labBossName.Text = bossInfo.HeroData.Name;
        sprBossIcon.Show(bossInfo.HeroData.Icon.Content);
        if (GameModeFakeWorldBoss.Ins is { IsAlone: false } room) race.Follow(room.worldBossInfo);
        UpdateBossHPBar();
    }

    public void ShowWaitingTime(int time)
    {
        SwitchWait(goWaiting, true);
        UpdateWaitingTime(time);
    }

    public void ShowTeamWaitingTime(int time)
    {
        SwitchWait(buyLife.Node, true);
        UpdateTeamWaitingTime(time);
    }

    public void UpdateWaitingTime(int time) => labWaitingTime.Write(time);
    public void UpdateTeamWaitingTime(int time) => buyLife.labTime.Write(time);
    public void CloseWaitingTime() => SwitchWait(goWaiting, false);
    public void CloseTeamWaitingTime() => SwitchWait(buyLife.Node, false);

    public void ShowCircle(bool isInside) => goCircle.Active = isInside;

    public override void UnlockSkill(int heroIndex) => SkillActionCDShow.instance?.OffCD();

    public void ShowNewEggs(WorldBossEgg egg)
    {
        Log.Info($"掉落{egg.SkillData.Name}");
        var share = new Vector2(BattleRandom.Range(EggsFrom, EggsTo), BattleRandom.Range(EggsFrom, EggsTo));
        EggItem.ShowDropItem(egg, share * World.Get<UiSystem>().WindowSize, GameModeFakeWorldBoss.Ins!.MinePlayer);
    }

    public void AskToLeave() => NoticeTip.Show(
        new($"已造成的伤害不会丢失，但两轮之间要等{GameModeFakeWorldBoss.Ins!.mod.TeamReviveCD}秒。是否离开战场？", Leave));

    protected override void OnStart()
    {
        base.OnStart();
        Client.Game.IsAutoFight = true;
        goChat.Active = Client.Game.Mode != GameMode.GuildBoss;
        buffList.ShowEach(ModBoss.GetBuffList(), static (icon, buff) => icon.SetData(buff));
        Every(NumberSeconds, UpdateBossHPBar);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        sprHpMid.Filled = MathF.Max(sprHpFG.Filled, Damp.Number(sprHpMid.Filled, sprHpFG.Filled, ref nowSpeed, TrailSeconds, Time.Delta));
    }

    // The guild's boss has a board to come back to, which tells the same.
    static void Leave()
    {
        if (Client.Game.MapInfo is WorldBossInfo field) UI.Interface.ShowAfterResult(() => WorldBossDoors.TellResult(field));
        UI.Interface.ExitGame(UIBackType.Back);
    }

    void SwitchWait(Node wait, bool isWaiting)
    {
        foreach (var node in goDiedDisable) node.Active = !isWaiting;
        wait.Active = isWaiting;
    }

    void UpdateBossHPBar()
    {
        if (damageInfo is not { Floor: var floor }) return;
        sprHpFG.Filled = damageInfo.T;
        sprHpFG.Color = bossHpColor[floor % bossHpColor.Length];
        sprHpBG.Color = bossHpColor[(floor + 1) % bossHpColor.Length];
        labDamageLv.Text = $"Lv.{floor}";
        labNowDamage.Text = BossWords.Damage(damageInfo.MinePlayerDamage);
        race.ShowOwn(damageInfo.MinePlayerDamage);
    }
}
