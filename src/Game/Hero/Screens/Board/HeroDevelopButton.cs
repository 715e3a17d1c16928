namespace GameUI;

/// <summary>Raises the rank of the hero on the character board, once its meridians are full.</summary>
public sealed class HeroDevelopButton : Component, IClickable
{
    public CommonRedPoint redPoint = null!;

    /// <summary>Whether there is no way on for a hero: at the highest rank, or while the player has no meridians to fill.</summary>
    public static bool IsClosedTo(HeroInfo hero) => hero.Rank.GetUpgradeState() switch
    {
        HeroRankUpgradeState.MaxRank => true,
        HeroRankUpgradeState.SoulStoneNotFull => Client.Meridian.GetUpgradeFunc() is { Unlocked: false },
        _ => false,
    };

    public void SetRedPiont(HeroInfo info) => redPoint.SetData(info.Rank.NotifyMark);

    public void OnClick(Pointer pointer) => Develop(CharacterBoard.ShowHeroInfo);

    public static void Develop(HeroInfo hero)
    {
        var state = hero.Rank.GetUpgradeState();
        if (!hero.IsUnlocked) TextTip.Show("该英雄还未被召唤");
        else if (state == HeroRankUpgradeState.MaxRank) TextTip.Show("已进化至最高星级，无法进化");
        else if (state == HeroRankUpgradeState.SoulStoneNotFull)
        {
            if (!FeatureDoor.IsOpen(Client.Meridian.GetUpgradeFunc())) return;
            CharacterBoard.instance?.ShowTogglePage(CharacterBoard.Meridian);
            TextTip.Show("精魄未注入满，无法进化");
        }
        else NoticeTip.Show(NoticeTipData.Price($"进化需要花费{hero.Rank.UpgradeGoldCost}金币，是否确认继续？", () => Raise(hero)));
    }

    /// <summary>Pays for the next rank and presents it.</summary>
    public static void Raise(HeroInfo hero)
    {
        CharacterBoard.instance?.Commit();
        if (hero.Rank.GetUpgradeState() == HeroRankUpgradeState.NoGold) GameUIInterface.ShowNoGoldTip();
        else hero.Rank.UpgradeRank((isDone, before, after) =>
        {
            if (!isDone) return;
            Client.EventMgr.SendEvent(EventEnum.Task_MeridianRank, []);
            HeroRatingUpEffect.Play(() => RankUpDialog.Show(hero, before!, after!));
        });
    }
}

/// <summary>The great moment of a rise: the figure floats up in light while nothing can be pressed. It is off until then.</summary>
public sealed class HeroRatingUpEffect : Component
{
    public CharacterRotate figure = null!;

    /// <summary>Plays it on the character board and then presents the rise, once.</summary>
    public static void Play(Action present)
    {
        if (CharacterBoard.instance?.Node.GetBelow<HeroRatingUpEffect>() is not { } effect) return; // the player has left
        CharacterBoard.Refresh();
        TextTip.Close();
        effect.Node.Active = true;
        AudioController.Instance?.SetAudio(AudioName.Audio_Ranking_Up);
        effect.figure.ShowEffect("effects/Rising");
        effect.figure.Perform("show");
        effect.figure.view.Stage.lift!.OnShow(() => effect.OnEffectOver(present));
    }

    void OnEffectOver(Action present)
    {
        Node.Active = false;
        present();
    }
}
