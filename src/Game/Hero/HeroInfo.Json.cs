/*
 * Builds a hero either from plain numbers or from a JSON document, and writes a shorter document
 * back. Both ways go through Begin, which looks up the game data and fills the places with
 * defaults; the document's lists then overwrite those places, so Begin must come first. Talents
 * are the exception: Begin leaves them empty and each constructor adds its own. ToJson leaves out
 * equipment, talents, mantras, meridian and soul badge, so a hero read back from it lacks them.
 */
namespace GameClient;

// Making a hero from its numbers or from a document, and writing it down for teams.
public partial class HeroInfo
{
    /// <summary>
    /// Caps only talents written as a bare number; those written as objects pass their level on as
    /// it is.
    /// </summary>
    const int HighestPlainTalent = 5;

    /// <summary>A hero by its numbers; with isCal its battle power is reckoned at once.</summary>
    public HeroInfo(int heroID, int rank, int rating, int level, int exp = 0, int meridianLevel = 0, int stoneInNextLevel = 0,
        int soulBadgeLevel = 0, bool isCal = true)
    {
        // Held off while the parts are put in, so that no step reckons battle power from a
        // half-built hero. It stays off if Begin fails, when there is no Data to reckon with.
        NeedCalcProperty = false;
        if (!Begin(heroID, rank, rating, level, exp, meridianLevel, stoneInNextLevel, soulBadgeLevel)) return;
        for (int i = 0; i < Data.Talents.Count; i++)
        {
            var talent = new TalentInfo(this, Data.Talents[i], 1, i);
            Talents.Add(talent);
            talent.SetLevel(1);
        }
        // Turning it on reckons once, with everything in place. With isCal false later changes
        // don't count either, until someone turns it on.
        NeedCalcProperty = isCal;
    }

    /// <summary>Reads a hero as the player's document and teams hold it.</summary>
    public HeroInfo(JObject json, bool isCal)
    {
        NeedCalcProperty = false;
        if (!Begin(json["ID"].AsInt(), json["Rank"].AsInt(), json["Rating"].AsInt(), json["Level"].AsInt(), json["Exp"].OptInt(0),
            json.Get("Meridian.Level").OptInt(0), json.Get("Meridian.StoneCount").OptInt(0), json["SoulBadge"].OptInt(0))) return;
        MainSkill = json["MainSkill"].OptInt(0);
        Each("Skill", Skills.Count, (level, place) => Skills[place].Level = level.OptInt(1));
        if (json["Exclusive"] is JObject exclusive) LoadExclusiveEquip(exclusive);
        Each("Equip", EquipCount, LoadEquip);
        Each("Spirit", SpiritStones.Count, (isWorn, place) => SpiritStones[place].Equiped = isWorn.OptBool(false));
        Each("History", HistoryCount, LoadHistory);
        // Talents has no places prepared, so the list in the document alone decides how many there
        // are.
        Each("Talent", int.MaxValue, AddTalent);
        foreach (var token in json["Mantra"].GetObject() ?? [])
            if (int.TryParse(token.Name, out int mantra) && KnownData.Has(Client.Mantra[mantra], "Mantra", mantra))
                Mantras[mantra] = new(this, token.AsObject());
        // Needs both the skills from Begin and the ExclusiveEquipID read above.
        LoadExclusiveSkill();
        NeedCalcProperty = isCal;

        void Each(string list, int places, Action<JToken, int> load)
        {
            // An entry's position is its slot. Entries beyond the places are dropped, and places
            // without an entry keep what Begin gave them.
            foreach (var (place, token) in json[list].OptArray().Take(places).Index()) load(token, place);
        }
    }

    public HeroInfo(string json) : this(JObject.Parse(json)!, true) { }

    /// <summary>The hero as teams keep it.</summary>
    public virtual JObject ToJson() => new()
    {
        ["ID"] = Data.ID,
        ["Rank"] = (int)Rank, // pets have none
        ["Rating"] = (int)Rating,
        ["Level"] = Level.Level,
        ["Exp"] = Level.Exp,
        ["MainSkill"] = MainSkill,
        ["Skill"] = JArray.From(Skills, static skill => skill.Level),
        ["Spirit"] = JArray.From(SpiritStones, static stone => stone.Equiped),
        ["History"] = JArray.From(Historys.OfType<HistoryInfo>(), static history => history.Equiped),
    };

    public virtual string ToJsonString() => ToJson().ToString()!;

    /// <summary>Takes its exclusive equipment from the document, and what that changes in its skills.</summary>
    public void LoadExclusiveEquip(JObject? json)
    {
        if (json is null)
        {
            Log.Error("专属武器JObject为空");
            return;
        }
        // Without an ID, or when the piece has no game data, the hero keeps the exclusive
        // equipment it had.
        int id = json["ID"].OptInt(0);
        if (id != 0 && new ExclusiveEquipInfo(json) is { Data: not null } piece)
        {
            ExclusiveEquipID = id;
            ExclusiveEquipInfo = piece;
        }
    }

    public void LoadExclusiveSkill()
    {
        if (IsPet || ExclusiveEquipID == 0 || Client.Exclusive[ExclusiveEquipID]?.ExclusiveSkillData is not { } better) return;
        // Only the data are exchanged, under the same ID; the skill keeps its object and its place
        // in the list.
        if (Skills.Find(skill => skill.Data.ID == better.ID) is { } replaced) replaced.Data = better;
    }

    // Everything but the talents; false, and nothing is there, when the game data don't know the hero.
    bool Begin(int heroID, int rank, int rating, int level, int exp, int meridianLevel, int stoneInNextLevel, int soulBadgeLevel)
    {
        if (Client.Hero[heroID] is not { } data)
        {
            Log.Error($"Can not find hero with ID: {heroID}");
            return false;
        }
        Data = data;
        // The rank is held between the hero's initial rank and the maximum: with 3 and 12, a 1
        // becomes 3 and a 15 becomes 12.
        Rank = new(this, Math.Max(data.InitRank, Math.Min(rank, Client.Hero.MaxRank)));
        Rating = new(this, Math.Min(rating, Client.Hero.MaxRating));
        Level = new(level, exp);
        Level.OnLevelChange += OnLevelChange;
        for (int i = 0; i < data.Skills.Count; i++) Skills.Add(new(this, data.Skills[i], i));
        // A rating without a suit leaves no spirit stones, and the document's "Spirit" list then
        // has no effect.
        if (data.Ratings.TryGetValue(rating, out var suit))
            for (int i = 0; i < suit.Slots.Count; i++) SpiritStones.Add(new(this, suit.Slots[i], i));
        // Fills from the front; places beyond the hero's histories stay null, and LoadHistory
        // passes over them.
        for (int i = 0; i < data.Historys.Count; i++) Historys[i] = new(this, false, i);
        if (data.MeridianID != 0) Meridian = new(this, meridianLevel, stoneInNextLevel);
        if (data.Career is { ID: not 0 }) SoulBadge = new(this, Math.Min(soulBadgeLevel, Client.SoulBadge.MaxLevel));
        foreach (var mantra in Client.Mantra.MantraDatas.Values) Mantras.Add(mantra.ID, new(this, mantra, 0, 0));
        return true;
    }

    void LoadEquip(JToken token, int place)
    {
        // An empty object or any other token means that nothing is worn in this place.
        if (token is not JObject { Count: > 0 } equip) return;
        int id = equip["ID"].OptInt(0);
        if (KnownData.Has(Client.Equip[id], "Equip", id)) Equips[place] = new(equip, this);
    }

    void LoadHistory(JToken isOpen, int place)
    {
        if (Historys[place] is not null) Historys[place] = new(this, isOpen.OptBool(false), place);
    }

    // A bare number is the level of the talent that the game data give this place.
    void AddTalent(JToken token, int place)
    {
        // A bare 7 becomes level 5. A token that fits neither form still adds an empty talent at
        // level 0, so that the talents behind it keep their places.
        var (talent, level) = token switch
        {
            JObject => (new TalentInfo(this, token["TalentID"].AsInt(), token["Rating"].AsInt(), place), token["Level"].AsInt()),
            JInt when place < Data.Talents.Count => (new(this, Data.Talents[place], 1, place), Math.Min(token.AsInt(), HighestPlainTalent)),
            _ => (new(this, Client.Talent.NullTalent, 0, 0), 0),
        };
        Talents.Add(talent);
        talent.SetLevel(level);
    }
}
