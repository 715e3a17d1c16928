namespace Realm.Modules;

/// <summary>The conquest: a march against residents, which lasts with all its wounds until the player resets it.</summary>
[Feature("Conquest")]
sealed partial class ConquestActions : ModuleActions
{
    const int RivalsToChooseFrom = 3;

    public ConquestReply GetState() => new(
        JArray.From(Way.HeroDamage, static hero => new JArray { int.Parse(hero.Name!), hero.AsFloat() }),
        Tell(Way.Stage),
        JArray.From(Way.PetDamage, static pet => new JArray { pet.Name, pet.AsFloat() }));

    /// <summary>Gives the day's resets and the first stage.</summary>
    public JArray ResetConquest()
    {
        int resets = CountToday(ModConquest.ResetsKey, Tables.Reached<Rows.VIP>(Me.Profile.VipLevel).LimitResetConquest);
        Way.Clear();
        return [resets, Tell(Way.Stage)];
    }

    public JArray GetNextConquest(int id) => [Tell(id + 1)];
    public JArray GetPrevConquest(int id) => [Tell(id - 1)];

    /// <summary>Gives what the chest held, and item rows.</summary>
    public JArray GetReward(int id)
    {
        Check(id == Way.Stage && Way.State == ConquestState.Passed, "没有可领取的奖励");
        var row = Tables.Find<Rows.Conquest>(id)!;
        Goods[] goods = [new(Bag.First(ItemType.Gold), row.Gold), new(Bag.First(ItemType.ConquestCoin), row.ConquestCoin), .. row.Reward];
        Bag.Give(goods);
        Me.Deeds.Add("PlayConquest");
        if (IsLast(id)) Way.State = ConquestState.Rewarded;
        else MeetNext(Way);
        return [Goods.Write(goods), Bag.Rows];
    }

    March Way
    {
        get
        {
            var way = new March(Me["_Conquest"]);
            if (way.Stage > Tables.All<Rows.Conquest>().Length) way.Clear(); // the road was longer once
            if (way.Stage == 0) SetOut(way);
            if (way.State == ConquestState.Rewarded && !IsLast(way.Stage)) MeetNext(way); // or shorter
            return way;
        }
    }

    TeamActions Teams => My<TeamActions>();

    bool IsLast(int id) => id == Tables.All<Rows.Conquest>().Length;

    // The strongest five count, whoever is sent; growing on the way makes the rest of it easier.
    void SetOut(March way)
    {
        way.Power = Teams.PowerOf(JArray.From(Teams.Strongest.Take(TeamActions.Places), static id => id));
        MeetNext(way);
    }

    // The team is kept as it is today, since residents grow and wounds go by place.
    void MeetNext(March way)
    {
        int power = (int)(way.Power * Tables.Find<Rows.Conquest>(way.Stage + 1)!.Power);
        var near = Residents.NearPower(power, way.Stage + RivalsToChooseFrom).Select(static resident => resident.ID)
            .Except(way.Rivals.Select(static id => id.AsInt())).Take(RivalsToChooseFrom).ToArray();
        int rival = near[Random.Next(near.Length)];
        way.Rivals.Add(rival);
        way.State = ConquestState.UnPass;
        way.Enemy = Show(rival, 0);
    }

    JObject Tell(int id)
    {
        Check(id >= 1 && id <= Way.Stage, "此关卡尚未解锁");
        var (state, enemy) = id == Way.Stage ? (Way.State, Way.Enemy.Copy())
            : (ConquestState.Rewarded, Show(Way.Rivals[id - 1].AsInt(), 1));
        return new() { ["ID"] = id, ["State"] = (int)state, ["EnemyInfo"] = enemy };
    }

    JObject Show(int rival, float damage)
    {
        var enemy = Of<TeamActions>(rival).Show();
        enemy["PlayerID"] = $"{rival}";
        WoundAll(enemy, damage);
        return enemy;
    }

    static void WoundAll(JObject enemy, float damage)
    {
        enemy["Damage"] = JArray.From(enemy["Team"].AsArray(), _ => damage);
        if (enemy["Pet"] is JObject pet) pet["Damage"] = damage;
    }

    sealed class March(JObject json) : Record(json)
    {
        /// <summary>How many resets came before it.</summary>
        public int Number { get => Get(0); set => Set(value); }

        /// <summary>The residents that were met, one for each stage so far.</summary>
        public JArray Rivals => List();
        public int Stage => Rivals.Count;

        /// <summary>Begins anew, so that a battle of the march before no longer counts.</summary>
        public void Clear()
        {
            int marches = Number;
            Json.Clear();
            Number = marches + 1;
        }

        /// <summary>Of the player's team when it set out.</summary>
        public int Power { get => Get(0); set => Set(value); }

        public ConquestState State { get => (ConquestState)Get(0); set => Set((int)value); }
        public JObject Enemy { get => Group(); set => Set(value); }

        public JObject HeroDamage => Group();
        public JObject PetDamage => Group();
    }

    internal static class Rows
    {
        public sealed record Conquest(int ID, float Power, int Gold, int ConquestCoin, Goods[] Reward);
        public sealed record VIP(int VipLevel, int LimitResetConquest);
    }
}
