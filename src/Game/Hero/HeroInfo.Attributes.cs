namespace GameClient;

// Its attributes, layer upon layer, and its battle power. A layer is reckoned anew with each look at it.
public partial class HeroInfo
{
    int battlePower;

    /// <summary>What the game data give at its level, rank and rating.</summary>
    public virtual PrimaryAttr ProtoAttr => throw new NotImplementedException();

    /// <summary>The same with what it has grown itself.</summary>
    public virtual AttrBuff BaseAttrBuff => throw new NotImplementedException();

    /// <summary>What talents and equipment add.</summary>
    public AttrBuff PlusAttrBuff => throw new NotImplementedException();

    /// <summary>What it fights with: all of that, and what its team lends it.</summary>
    public virtual AttrBuff FightAttrBuff => throw new NotImplementedException();

    /// <summary>Whether changes count in its battle power at once; turning it on counts them.</summary>
    public bool NeedCalcProperty
    {
        get;
        set
        {
            field = value;
            if (value) CalcProperty();
        }
    } = true;

    /// <summary>Its battle power as it was last reckoned.</summary>
    public int BattlePoint
    {
        get => battlePower == 0 ? CalcBattlePoint() : battlePower;
        set => battlePower = value;
    }

    /// <summary>Reckons its battle power anew.</summary>
    public int CalcBattlePoint() => throw new NotImplementedException();

    /// <summary>The same, unless <see cref="NeedCalcProperty"/> is off.</summary>
    public virtual void CalcProperty()
    {
        if (NeedCalcProperty) CalcBattlePoint();
    }
}
