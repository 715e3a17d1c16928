namespace GameClient;

/// <summary>A hero's meridians: filled stone by stone here, then told to the server in one go.</summary>
public sealed class MeridianInfo(HeroInfo info, int meridianLevel, int stoneInNextLevel)
{
    public const int DefaultLevel = 0, MaxLevel = 9;

    public HeroInfo info { get; } = info;

    /// <summary>How many levels of the hero's rank are full.</summary>
    public int MeridianLevel { get; set; } = meridianLevel;

    /// <summary>The stones in the next level.</summary>
    public int StoneInNextLevel { get; set; } = stoneInNextLevel;

    /// <summary>The stones that the server doesn't know of yet.</summary>
    public int StoneUse { get; private set; }

    /// <summary>Whether the last stone filled a level.</summary>
    public bool NowUpgrade { get; private set; }

    public NotifyMark? NotifyMark { get; private set; }

    /// <summary>The level reached and the next; null where there is none.</summary>
    public MeridianData? Data => throw new NotImplementedException();
    public MeridianData? NextData => throw new NotImplementedException();
    public int UpgradeNeedStone => NextData?.UpgradeStone ?? 0;

    /// <summary>What the hero gains by them; null for nothing.</summary>
    public MeridianAttrInfo? Attr => null; // before its rules are written

    /// <summary>Whether all levels of the hero's rank are full, so that it can rise.</summary>
    public bool UpgradeState => false; // before its rules are written

    public int CommSoulStoneAmount { get => Client.Me.CommonSoulStone.Amount; set => Client.Me.CommonSoulStone.SetAmount(value); }

    /// <summary>Whether it keeps a red dot.</summary>
    public bool NotifyEnabled { get => NotifyMark is not null; set { } } // no dots before its rules are written

    /// <summary>Puts one stone in.</summary>
    public void SimulatePutStone(Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Tells the server of all stones put in.</summary>
    public void PutStone(Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>Begins anew for the next rank.</summary>
    public void OnHeroRankUpgrade() => throw new NotImplementedException();

    public void CheckNotify() => throw new NotImplementedException();
}
