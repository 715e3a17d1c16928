namespace GameClient;

public enum ComboSkillIntensifyState { Locked, AlreadyMaxLevel, MatUsedOut, MatNotUsed, ExpFull, NoGold, OK }

/// <summary>
/// A choice of soul stones to raise a skill with that heroes have together. Nothing leaves the bag before the server agrees.
/// </summary>
public sealed class ComboSkillIntensifier
{
    readonly ComboSkillInfo target;
    readonly OrderedDictionary<int, int> usedMat = []; // how many of each stone, by its number
    int totalExp;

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
    public int TotalGold { get; private set; }

    public int UsedMatCount => usedMat.Count;

    /// <summary>Whether it can be raised at all.</summary>
    public ComboSkillIntensifyState GetInitState() =>
        !target.Data.HasAllHero ? ComboSkillIntensifyState.Locked
        : target.Level.IsMaxLevel ? ComboSkillIntensifyState.AlreadyMaxLevel
        : ComboSkillIntensifyState.OK;

    /// <summary>Whether it can be raised with what is chosen.</summary>
    public ComboSkillIntensifyState GetIntensifyState() =>
        GetInitState() is not ComboSkillIntensifyState.OK and var state ? state
        : UsedMatCount == 0 ? ComboSkillIntensifyState.MatNotUsed
        : Client.Me.Gold.Amount < TotalGold ? ComboSkillIntensifyState.NoGold
        : ComboSkillIntensifyState.OK;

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
        if (GetInitState() is not ComboSkillIntensifyState.OK and var state) return state;
        if (NowInfo.Level.IsMaxLevel) return ComboSkillIntensifyState.AlreadyMaxLevel;
        if (mat.Amount < 1) return ComboSkillIntensifyState.MatUsedOut;
        Choose(mat, 1);
        return ComboSkillIntensifyState.OK;
    }

    /// <summary>Takes one back.</summary>
    public ComboSkillIntensifyState RemoveMat(CIntensifierMat mat)
    {
        if (mat.UsedAmount == 0) return ComboSkillIntensifyState.MatNotUsed;
        Choose(mat, -1);
        return ComboSkillIntensifyState.OK;
    }

    /// <summary>Raises the skill with what is chosen.</summary>
    public void Intensify(Action<bool>? onDone)
    {
        if (GetIntensifyState() != ComboSkillIntensifyState.OK)
        {
            onDone?.Invoke(false);
            return;
        }
        var stones = new JArray(usedMat.Select(static used => new JArray { used.Key, used.Value }));
        Client.DataPack.Ask("Hero", "UpgradeComboSkill", [target.Data.ID, stones], onDone, reply =>
        {
            int old = target.Level;
            target.Level.SetExp(reply[0].AsInt());
            Client.Me.Gold.SetAmount(reply[1].AsInt());
            Client.Bag.ApplyItemAmount(reply[2].AsArray(), null);
            Begin();
            foreach (int hero in target.Data.ComboHeros) Client.Me.GetMyHero(hero)?.FindComboSkills();
            if (target.Level != old) Client.EventMgr.SendEvent(EventEnum.Hero_UpgradeComboSkill, [old, target.Level.Level]);
        });
    }

    void Begin()
    {
        NowInfo.Level.SetValue(target.Level);
        FindAvailableMat();
        usedMat.Clear();
        totalExp = NowInfo.Level.Exp;
        TotalGold = 0;
    }

    void Choose(CIntensifierMat mat, int count)
    {
        mat.Amount -= count;
        if (mat.UsedAmount == 0) usedMat.Remove(mat.Data.ID);
        else usedMat[mat.Data.ID] = mat.UsedAmount;
        totalExp += count * mat.AddExp;
        TotalGold += count * mat.CostGold;
        NowInfo.Level.SetExp(totalExp);
    }
}

/// <summary>A kind of soul stone to choose from; its amount is what is left.</summary>
public sealed class CIntensifierMat : ItemAmount
{
    readonly ComboSkillIntensifier intensifier;

    public CIntensifierMat(ComboSkillIntensifier intensifier, BagItemInfo held) : base(held)
    {
        this.intensifier = intensifier;
        TotalAmount = held.Amount;
        CostGold = Client.System.GetMiscValue<int>("Hero.UpgradeComboSkillCost");
        IsOfHero = held.Data is SoulStone { Hero: { } hero } && intensifier.NowInfo.Data.CheckHero(hero.ID);
        AddExp = Client.System.GetMiscValue<int>("Hero.AddComboSkillExp_a") * (IsOfHero
            ? Client.System.GetMiscValue<int>("Hero.AddComboSkillExp_b")
            : 1);
    }

    /// <summary>What one of them gives and costs.</summary>
    public int AddExp { get; }
    public int CostGold { get; }

    /// <summary>Whether it is the stone of one of the skill's heroes, which gives more.</summary>
    public bool IsOfHero { get; }

    public int TotalAmount { get; }
    public int UsedAmount => TotalAmount - Amount;

    public ComboSkillIntensifyState Add() => intensifier.AddMat(this);
    public ComboSkillIntensifyState Remove() => intensifier.RemoveMat(this);
}
