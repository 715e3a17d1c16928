namespace GameClient;

public enum ComboSkillIntensifyState { Locked, AlreadyMaxLevel, MatUsedOut, MatNotUsed, ExpFull, NoGold, OK }

/// <summary>
/// A choice of soul stones to raise a skill with that heroes have together. Nothing leaves the bag before the server agrees.
/// </summary>
public sealed class ComboSkillIntensifier : ExpChoice
{
    readonly ComboSkillInfo target;

    public ComboSkillIntensifier(ComboSkillInfo target)
    {
        this.target = target;
        NowInfo = new(target.Data, 1, 0);
        Begin();
    }

    /// <summary>The skill as it would be.</summary>
    public ComboSkillInfo NowInfo { get; }

    public List<CIntensifierMat> MatList { get; } = [];

    /// <summary>What the chosen ones cost.</summary>
    public int TotalGold => MatList.Sum(static mat => mat.UsedAmount * mat.CostGold);

    /// <summary>Whether it can be raised at all.</summary>
    public ComboSkillIntensifyState GetInitState() =>
        !target.Data.HasAllHero ? ComboSkillIntensifyState.Locked
        : target.Level.IsMaxLevel ? ComboSkillIntensifyState.AlreadyMaxLevel
        : ComboSkillIntensifyState.OK;

    /// <summary>Whether it can be raised with what is chosen.</summary>
    public ComboSkillIntensifyState GetIntensifyState()
    {
        var state = GetInitState();
        if (state != ComboSkillIntensifyState.OK) return state;
        if (UsedMatCount == 0) return ComboSkillIntensifyState.MatNotUsed;
        return Client.Me.Gold.Amount < TotalGold ? ComboSkillIntensifyState.NoGold : ComboSkillIntensifyState.OK;
    }

    /// <summary>Lists the player's soul stones, those of the skill's heroes first.</summary>
    public void FindAvailableMat()
    {
        MatList.Clear();
        foreach (var stack in Client.Bag)
            if (stack.Data.ItemType == ItemType.SoulStone) MatList.Add(new(this, stack));
        MatList.Sort(static (left, right) =>
            (!left.IsOfHero, left.AddExp, left.Data.ID).CompareTo((!right.IsOfHero, right.AddExp, right.Data.ID)));
    }

    /// <summary>Chooses one more.</summary>
    public ComboSkillIntensifyState AddMat(CIntensifierMat mat)
    {
        var state = GetInitState();
        if (state != ComboSkillIntensifyState.OK) return state;
        if (NowInfo.Level.IsMaxLevel) return ComboSkillIntensifyState.AlreadyMaxLevel;
        return Take(mat) ? ComboSkillIntensifyState.OK : ComboSkillIntensifyState.MatUsedOut;
    }

    /// <summary>Takes one back.</summary>
    public ComboSkillIntensifyState RemoveMat(CIntensifierMat mat) =>
        PutBack(mat) ? ComboSkillIntensifyState.OK : ComboSkillIntensifyState.MatNotUsed;

    /// <summary>Raises the skill with what is chosen.</summary>
    public void Intensify(Action<bool>? onDone)
    {
        if (GetIntensifyState() != ComboSkillIntensifyState.OK)
        {
            onDone?.Invoke(false);
            return;
        }
        Client.DataPack.Ask("Hero", "UpgradeComboSkill", [target.Data.ID, Chosen], onDone, (IntensifyReply reply) =>
        {
            int old = target.Level;
            target.Level.SetExp(reply.Exp);
            Client.Me.Gold.SetAmount(reply.Gold);
            Client.Bag.ApplyItemAmount(reply.Rows, null);
            Begin();
            foreach (int hero in target.Data.ComboHeros) Client.Me.GetMyHero(hero)?.FindComboSkills();
            if (target.Level != old) Client.EventMgr.Send(new ComboSkillRaised(old, target.Level.Level));
        });
    }

    protected override LevelModel Outcome => NowInfo.Level;

    void Begin()
    {
        Begin(target.Level);
        FindAvailableMat();
    }
}

/// <summary>A kind of soul stone to choose from.</summary>
public sealed class CIntensifierMat : ExpMaterial
{
    readonly ComboSkillIntensifier intensifier;

    public CIntensifierMat(ComboSkillIntensifier intensifier, BagItemInfo held) : base(held)
    {
        this.intensifier = intensifier;
        CostGold = Client.System.GetMiscValue<int>("Hero.UpgradeComboSkillCost");
        IsOfHero = held.Data is SoulStone { Hero: { } hero } && intensifier.NowInfo.Data.CheckHero(hero.ID);
        AddExp = Client.System.GetMiscValue<int>("Hero.AddComboSkillExp_a") * (IsOfHero
            ? Client.System.GetMiscValue<int>("Hero.AddComboSkillExp_b")
            : 1);
    }

    /// <summary>What one of them costs.</summary>
    public int CostGold { get; }

    /// <summary>Whether it is the stone of one of the skill's heroes, which gives more.</summary>
    public bool IsOfHero { get; }

    public ComboSkillIntensifyState Add() => intensifier.AddMat(this);
    public ComboSkillIntensifyState Remove() => intensifier.RemoveMat(this);
}
