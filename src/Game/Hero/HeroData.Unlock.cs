namespace GameClient;

// Whether the player has the hero, and how they get it.
public partial class HeroData
{
    /// <summary>The player's own; null before they have it.</summary>
    public HeroInfo? MyInfo => Client.Me.GetMyHero(ID);

    /// <summary>The name in the color of the player's own.</summary>
    public string NameColored => MyInfo is { } mine ? $"<color=#{mine.Rating.Data.Color}>{Name}</color>" : Name;

    public EthincType Ethnic => (HeroType & 0x80) != 0 ? EthincType.Human : (HeroType & 0x100) != 0 ? EthincType.Monster
        : (HeroType & 0x200) != 0 ? EthincType.Immortal : EthincType.None;
    public string EthincName => Ethnic switch { EthincType.Human => "人", EthincType.Monster => "妖", EthincType.Immortal => "仙", _ => "无" };

    /// <summary>Whether players can have it.</summary>
    public bool IsHero => SoulStone is not null;
    public bool IsGirl => (HeroType & 0x1) != 0;

    public int NowSoulStone => SoulStone?.NowAmount ?? 0;
    public int UnlockSoulStoneCost => Client.Hero.Ranks[InitRank].UnlockSoulStone;
    public int UnlockGoldCost => Client.Hero.Ranks[InitRank].UnlockGold;

    /// <summary>The soul stones that a second one of it turns into.</summary>
    public int SoulStoneConvert => Client.Hero.Ranks[InitRank].SoulStoneConvert;

    /// <summary>The share of the needed soul stones that the player has, from 0 to 1.</summary>
    public float UnlockProgress => UnlockSoulStoneCost <= 0 ? 1 : Math.Clamp((float)NowSoulStone / UnlockSoulStoneCost, 0, 1);

    /// <summary>Whether the soul stones suffice.</summary>
    public bool CanBeUnlocked => GetUnlockState() is HeroUnlockState.NoGold or HeroUnlockState.CanUnlock;

    public HeroUnlockState GetUnlockState() =>
        MyInfo is not null ? HeroUnlockState.AlreadyHave
        : NowSoulStone < UnlockSoulStoneCost ? HeroUnlockState.NoSoulStone
        : Client.Me.Gold.Amount < UnlockGoldCost ? HeroUnlockState.NoGold
        : HeroUnlockState.CanUnlock;

    /// <summary>Gets the hero for soul stones and gold.</summary>
    public void Unlock(Action<bool>? onDone)
    {
        if (GetUnlockState() != HeroUnlockState.CanUnlock)
        {
            onDone?.Invoke(false);
            return;
        }
        Client.DataPack.Ask("Hero", "UnlockHero", [ID], onDone, told =>
        {
            SoulStone!.SetAmount(told[0].AsInt());
            Client.Me.Gold.SetAmount(told[1].AsInt());
            Client.Bag.ApplyItemAmount(told[2].GetArray(), null); // the common stones that a hero brings
            Client.Me.AddHero(ID);
            Client.EventMgr.Send(new HeroUnlocked(ID));
            Client.EventMgr.SendEvent(EventEnum.Task_UnLockHero, []);
        });
    }

    /// <summary>Gives a new player their first hero and a name.</summary>
    public void FirstUnlock(string nickName, Action<bool>? onDone) =>
        Client.DataPack.Ask("Hero", "FirstUnlockHero", [ID, nickName], onDone, _ =>
        {
            var me = Client.Me;
            me.AddHero(ID);
            me.Nickname = nickName;
            me.AvatarID = ID;
            me.Role = this;
            Client.EventMgr.Send(new HeroUnlocked(ID));
            Client.EventMgr.Send(new AvatarChanged(ID));
            SDKManager.SubmitRoleData(RoleData.Get(1));
        });

    /// <summary>Makes one to look at, as it is at the beginning.</summary>
    public HeroInfo CreateHeroInfo() => new(ID, 1, 1, 1);

    /// <summary>The skills that it has together with others.</summary>
    public List<ComboSkillData> GetComboSkillDatas() => Client.Skill.GetComboSkillDatas(ID);

    /// <summary>Lights or puts out its red dot.</summary>
    public override void CheckNotify() => NotifyMark?.ChangeNotify(CanBeUnlocked);

    protected override NotifyMark? MarkAbove => Client.Hero.NotifyMark;

    protected override void Follow(bool isOn)
    {
        if (SoulStone is null) return;
        if (isOn) SoulStone.OnAmountChange += CheckNotify;
        else SoulStone.OnAmountChange -= CheckNotify;
    }
}
