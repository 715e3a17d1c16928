namespace GameClient;

/// <summary>
/// What a passive skill does to a fighter's attributes. Its data say so in words, such as "AddLife|AddPAttackPct":
/// the first adds the skill's value to the life, the second raises the physical attack by that many percent.
/// </summary>
readonly record struct AttributeKeyword(AttributeKeyword.Way Effect, int Attributes, int Ratings)
{
    public enum Way { Add, Percent, Shorten }

    const int LifeArmorAndAttack = 5;
    static readonly Dictionary<string, AttributeKeyword> known = List();

    /// <summary>The words of a text; those that mean something else are passed over.</summary>
    public static AttributeKeyword[] Parse(string text) => [.. text.Split('|').Where(known.ContainsKey).Select(static word => known[word])];

    /// <summary>Changes both blocks by the skill's value.</summary>
    public void Apply(float value, ref PrimaryAttr attr, ref ExtraBuff buff)
    {
        if (Effect == Way.Shorten)
        {
            buff.SkillBoost = 100 * (1 - (1 - buff.SkillBoost / 100) * (1 - value / 100));
            return;
        }
        Change(attr.Values, Attributes, value);
        Change(buff.Values, Ratings, value);
    }

    void Change(Span<float> values, int places, float value)
    {
        float factor = 1 + value / 100;
        for (int i = 0; places != 0; i++, places >>= 1)
            if ((places & 1) != 0) values[i] = Effect == Way.Add ? values[i] + value : values[i] * factor;
    }

    static Dictionary<string, AttributeKeyword> List()
    {
        var list = new Dictionary<string, AttributeKeyword>
        {
            // These two are percentages, whatever their names say.
            ["AddMoveSpeed"] = new(Way.Percent, 1 << 5, 0),
            ["AddAttackRate"] = new(Way.Percent, 1 << 6, 0),
            ["AddAttr"] = new(Way.Percent, (1 << LifeArmorAndAttack) - 1, 0),
            ["AddCritical"] = new(Way.Add, 0, 0b11),
            ["AddCriticalPct"] = new(Way.Percent, 0, 0b11),
            ["AddSkillBoost"] = new(Way.Shorten, 0, 0),
        };
        for (int i = 0; i < LifeArmorAndAttack; i++) AddBoth(PrimaryAttr.Names[i], 1 << i, 0);
        for (int i = 0; i < ExtraBuff.ColumnCount; i++) AddBoth(ExtraBuff.Names[i], 0, 1 << i);
        return list;

        void AddBoth(string name, int attributes, int ratings)
        {
            list[$"Add{name}"] = new(Way.Add, attributes, ratings);
            list[$"Add{name}Pct"] = new(Way.Percent, attributes, ratings);
        }
    }
}
