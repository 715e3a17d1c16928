namespace GameUI;

/// <summary>
/// A level as <see cref="GameLevelInfoDialog"/> offers it: what is said of it, and how it is entered and swept. A mode that uses the
/// dialog writes such a class and adds it to <see cref="Of"/>.
/// </summary>
public abstract class LevelOffer
{
    public abstract string Title { get; }
    public abstract string Description { get; }
    public abstract Image? Scenery { get; }
    public abstract List<EnemyDef> Enemies { get; }

    /// <summary>Which of them is seen in full.</summary>
    public virtual EnemyDef? Foremost => Enemies.Find(static enemy => enemy.IsBoss) ?? Enemies.LastOrDefault();

    public abstract int Stars { get; }

    /// <summary>What it takes to win all of them; empty where none are to be won.</summary>
    public virtual string StarRule => "";

    /// <summary>What a win costs, and the part of it that the start takes.</summary>
    public abstract (int Whole, int AtStart) Stamina { get; }

    /// <summary>Today's attempts; null without a limit.</summary>
    public abstract (int Left, int Limit)? Attempts { get; }

    /// <summary>The player's level that lets them in.</summary>
    public abstract int EnterLevel { get; }

    public bool IsTooEarly => Client.Me.Level < EnterLevel;

    /// <summary>Whether nothing is left to be won there.</summary>
    public abstract bool IsSpent { get; }

    /// <summary>Whether the boards of its battle's end offer another attempt.</summary>
    public abstract bool CanPlayAgain { get; }

    public virtual bool CanBuyAttempts => false;

    /// <summary>Whether the player may buy them already, rather than only read when.</summary>
    public virtual bool SellsAttempts => false;

    public abstract bool IsSweepable { get; }

    /// <summary>The runs that the second sweep button offers, and the gems for one.</summary>
    public abstract int MultiSweepCount { get; }

    public abstract int SweepGemCost { get; }

    /// <summary>Null for a kind of level that the dialog doesn't know.</summary>
    public static LevelOffer? Of(MapInfo? level) => level switch
    {
        GuildCampaignInfo raid => new GuildLevelOffer(raid),
        CampaignInfo campaign => new CampaignOffer(campaign),
        TrialInfo trial => new TrialOffer(trial),
        _ => null,
    };

    /// <summary>Opens the preparation, or says why not.</summary>
    public abstract void Challenge(bool isGuided);

    public virtual void BuyAttempts(Action onBought) { }

    public abstract CampaignEnterState GetSweepState(int count, bool useGem);

    public abstract void Sweep(int count, bool useGem, Action<bool, SweepResult?> onDone);
}

public class CampaignOffer(CampaignInfo level) : LevelOffer
{
    const int MostRuns = 10;

    public override string Title => level.Data.MapName;
    public override string Description => level.Data.Description;
    public override Image? Scenery => AdventureLevelBoard.PictureOf(level.Data.Chapter!);
    public override int Stars => level.Progress >= 1 ? CampaignInfo.AllStars : level.ClearRank;
    public override string StarRule => level is { CountsStars: true, ClearRank: < CampaignInfo.AllStars }
        ? VictoryBoard.StarRule(level.Data.StarAcchievementLimitTime) : "";
    public override (int, int) Stamina => (level.Data.EnterStamina, level.GetEnterStamina());
    public override (int, int)? Attempts => level.IsElite ? (level.RemainPlayTimes, level.Data.PlayLimit) : null;
    public override int EnterLevel => level.Data.Chapter!.EnterLevel;
    public override bool CanPlayAgain => level.IsElite ? level.RemainPlayTimes > 0 : level.Data.IsRepeat || level.ClearRank == 0;
    public override bool CanBuyAttempts => level.IsElite && level.RemainPlayTimes < 1;
    public override bool SellsAttempts => level.IsElite && level.GetResetEliteFunc() is not { Unlocked: false };
    public override bool IsSweepable => level.Data.IsRepeat;
    public override int SweepGemCost => level.SweepGemCost;
    public override List<EnemyDef> Enemies => level.Data.GetDisplayEnemyTeam();
    public override EnemyDef? Foremost => level.Data.HasBoss ? base.Foremost : OneOfTheFoes;
    public override bool IsSpent => !CanPlayAgain;

    public override int MultiSweepCount =>
        level.IsElite ? level.RemainPlayTimes : Client.Me.SweepTicket is { Amount: > 0 and < MostRuns } few ? few.Amount : MostRuns;

    public override void Challenge(bool isGuided)
    {
        if (isGuided || CampaignEnterMsg.Allows(level.GetEnterState())) FightPrepareBoard.Show(new CampaignPreparation(level));
    }

    public override void BuyAttempts(Action onBought)
    {
        if (level.GetResetEliteFunc() is { Unlocked: false } locked) UIInfo.ShowFuncTip(locked);
        else if (level.TodayResetElite < level.LimitResetElite)
            NoticeTip.Show(NoticeTipData.Price($"重置关卡进入次数需要花费 {level.ResetEliteGemCost} 元宝。\n是否继续？（今日已重置{level.TodayResetElite}次）",
                () => ResetElite(onBought)));
        else
            GameUIInterface.ShowLimit($"今日已重置精英关{level.TodayResetElite}次，重置精英关次数不足", "，提升VIP等级可获得更多次数。",
                static row => row.LimitResetElite);
    }

    public override CampaignEnterState GetSweepState(int count, bool useGem) => level.GetSweepState(count, useGem);

    public override void Sweep(int count, bool useGem, Action<bool, SweepResult?> onDone) => level.Sweep(count, useGem, onDone);

    protected CampaignInfo Level => level;

    /// <summary>The levels without a boss take them in turn: the same wait in all of a chapter, in another order.</summary>
    EnemyDef OneOfTheFoes
    {
        get
        {
            int turn = level.Data.Chapter!.Campaigns.Values.TakeWhile(other => other != level).Count(static other => !other.Data.HasBoss);
            return Enemies.OrderBy(static foe => foe.ID).ElementAt(turn % Enemies.Count);
        }
    }

    void ResetElite(Action onBought)
    {
        switch (level.GetResetEliteState())
        {
            case ResetEliteState.NotElite: TextTip.Show("当前不是精英关卡"); break;
            case ResetEliteState.HasRemainPlayTimes: TextTip.Show("还有剩余次数未用完"); break;
            case ResetEliteState.Limited: TextTip.Show("达到购买次数上限"); break;
            case ResetEliteState.NoGem: GameUIInterface.ShowNoGemTip(); break;
            default:
                level.ResetElite(isDone =>
                {
                    if (!isDone) return;
                    TextTip.Show("重置精英关卡挑战次数成功");
                    onBought();
                });
                break;
        }
    }
}
