namespace GameClient;

public enum EquipIntensifyState { CanNotIntensify, AlreadyMaxLevel, AlreadyNextLevel, MatUsedOut, MatNotUsed, ExpFull, NoGold, OK }

/// <summary>A choice of materials to intensify a piece with; also breaks it through and raises its quality.</summary>
public sealed partial class EquipIntensifier
{
    readonly EquipInfo target;
    readonly List<ItemData> usedMat = [];
    readonly List<EquipInfo> useEquip = [];
    int totalExp, addExp; // all that is chosen counts, even what the piece can't take

    public EquipIntensifier(EquipInfo target)
    {
        this.target = target;
        NowInfo = new(target.Data, target.Rating, target.Level.Exp, target.EnhantLevel);
        StartOver();
    }

    /// <summary>The piece as it would be.</summary>
    public EquipInfo NowInfo { get; }

    /// <summary>What can be chosen: <see cref="IntensifierMat"/> and <see cref="IntensifierEquipMat"/>.</summary>
    public List<IIntensifierMat> MatList { get; } = [];

    /// <summary>What the chosen ones cost.</summary>
    public int TotalGold => PriceOf(addExp);

    /// <summary>The gold that it takes to give a piece so much experience.</summary>
    internal static int PriceOf(int exp) => exp * Client.System.GetMiscValue<int>("Equip.GoldForExp");

    /// <summary>
    /// The first that the player can pay for by itself, and isn't too good to be used up, rather one that no hero needs; null without any.
    /// </summary>
    public IIntensifierMat? Affordable =>
        MatList.Find(static mat => IsAffordable(mat) && !IsNeeded(mat)) ?? MatList.Find(IsAffordable);

    public int UsedMatCount => usedMat.Count;
    public int UsedEquipCount => useEquip.Count;

    public void FindAvailableMat()
    {
        MatList.Clear();
        foreach (var stack in Client.Bag)
            if (stack is { Data.ItemType: ItemType.IntensifyMat, Amount: > 0 }) MatList.Add(new IntensifierMat(this, stack));
        foreach (var piece in Client.Equip.GetInfo()) if (piece != target) MatList.Add(new IntensifierEquipMat(this, piece));
    }

    /// <summary>Chooses one, or takes it back.</summary>
    public EquipIntensifyState AddMat(IIntensifierMat? mat)
    {
        if (NowInfo.Level.IsMaxLevel) return EquipIntensifyState.ExpFull;
        if (mat is not (IntensifierMat or IntensifierEquipMat)) return EquipIntensifyState.CanNotIntensify;
        if (mat is IntensifierMat { Amount: < 1 } or IntensifierEquipMat { TotalAmount: < 1 }) return EquipIntensifyState.MatUsedOut;
        if (NowInfo.EnhantLevel < NowInfo.Level) return EquipIntensifyState.AlreadyNextLevel;
        if (mat is IntensifierMat item)
        {
            item.Amount--;
            usedMat.Add(item.Data);
        }
        else if (mat is IntensifierEquipMat equip)
        {
            equip.TotalAmount--;
            useEquip.Add(equip.info);
        }
        return Count(ExpOf(mat));
    }

    public EquipIntensifyState RemoveMat(IIntensifierMat? mat)
    {
        switch (mat)
        {
            case IntensifierMat { UsedAmount: < 1 } or IntensifierEquipMat { TotalAmount: > 0 }: return EquipIntensifyState.MatNotUsed;
            case IntensifierMat item:
                item.Amount++;
                usedMat.Remove(item.Data);
                break;
            case IntensifierEquipMat equip:
                equip.TotalAmount++;
                useEquip.Remove(equip.info);
                break;
            default: return EquipIntensifyState.CanNotIntensify;
        }
        return Count(-ExpOf(mat));
    }

    /// <summary>Whether the piece can be intensified at all, with what is chosen, and with the gold there is.</summary>
    public EquipIntensifyState GetInitState() => target.IntensifyState;

    public EquipIntensifyState GetIntensifyState() => GetInitState() == EquipIntensifyState.OK && usedMat.Count + useEquip.Count == 0
        ? EquipIntensifyState.MatNotUsed : GetCanIntensifyState();

    public EquipIntensifyState GetCanIntensifyState()
    {
        var state = GetInitState();
        if (state != EquipIntensifyState.OK) return state;
        return Client.Me.Gold.Amount < TotalGold ? EquipIntensifyState.NoGold : EquipIntensifyState.OK;
    }

    static bool IsAffordable(IIntensifierMat mat) =>
        mat is not IntensifierEquipMat { info.IsRare: true } && PriceOf(ExpOf(mat)) <= Client.Me.Gold.Amount;

    static bool IsNeeded(IIntensifierMat mat) => mat is IntensifierEquipMat { info: var piece }
        && Client.Me.GetMyHeros().Exists(hero => hero.GetRecommondEquip(piece.Data.EqIndex) == piece);

    static int ExpOf(IIntensifierMat mat) => mat is IntensifierEquipMat equip ? equip.AddExp() : ((IntensifierMat)mat).Data.ItemParam;

    EquipIntensifyState Count(int gain)
    {
        totalExp += gain;
        addExp += gain;
        NowInfo.Level.SetExp(Math.Min(totalExp, NowInfo.Level.GetExpByLevel(NowInfo.Level.MaxLevel - 1)));
        return EquipIntensifyState.OK;
    }

    void StartOver()
    {
        FindAvailableMat();
        usedMat.Clear();
        useEquip.Clear();
        addExp = 0;
        totalExp = NowInfo.Level.Exp;
    }
}
