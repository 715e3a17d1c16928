namespace GameUI;

/// <summary>A buff with how many the player has, counting the one at work; grey without any. Held down, it describes itself.</summary>
public sealed class WorldBossBuffIcon : Component
{
    BossBuff? buff;

    public Picture sprIcon = null!, sprLight = null!;
    public Label labAmount = null!;

    public void SetData(BossBuff shown)
    {
        buff?.OnAmountChange -= OnAmountChange;
        buff = shown;
        if (IsWorking) OnEnable();
    }

    protected override void OnCreate() =>
        Node.GetOrAdd<HeldTip>().Show = () => buff is null ? null : SkillInfoTipDialog.Show(buff.Skill, Node);

    protected override void OnEnable()
    {
        if (buff is null) return;
        buff.OnAmountChange += OnAmountChange;
        OnAmountChange();
    }

    protected override void OnDisable() => buff?.OnAmountChange -= OnAmountChange;

    void OnAmountChange()
    {
        bool isInUse = buff!.IsActive && Client.Game.MapInfo is BossInfo;
        int amount = buff.NowAmount + (isInUse ? 1 : 0);
        sprIcon.Show(buff.Icon.Content);
        labAmount.Write(amount);
        sprLight.SetShown(isInUse);
        this.SetGrey(amount < 1);
    }
}

/// <summary>Counts down the wait of a team that has fallen, and sells the rest of it.</summary>
public sealed class WorldBossBuyLifeDialog : Component
{
    bool isBuying;

    public Label labTime = null!, labPrice = null!;
    public WorldBossAutoBuyLifeButton auto = null!;

    static BossInfo? Field => Client.Game.MapInfo as BossInfo;

    public void BuyLife()
    {
        if (isBuying || Field is not { } field) return;
        if (Client.Me.Gem.Amount < field.GemReviveCost)
        {
            GameUIInterface.ShowNoGemTip();
            return;
        }
        isBuying = true;
        field.GemRevive(isUp =>
        {
            isBuying = false;
            if (!isUp) TextTip.ShowFailed("购买失败");
            else if (!IsDestroyed) Node.Active = false;
        });
    }

    protected override void OnEnable()
    {
        labPrice.Write(Field?.GemReviveCost ?? 0);
        if (!auto.isAuto) return;
        TextTip.Show("自动购买复活中...");
        BuyLife();
    }
}

/// <summary>Whether each revival is bought without asking; off again in every room.</summary>
public sealed class WorldBossAutoBuyLifeButton : Component, IClickable
{
    public Node goActive = null!;

    public bool isAuto => goActive.Active;

    public void OnClick(Pointer pointer)
    {
        if (FeatureDoor.IsOpen(ModBoss.GetAutoReviveFunc())) goActive.Active = !isAuto;
    }
}
