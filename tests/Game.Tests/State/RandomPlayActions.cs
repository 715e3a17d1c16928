using Realm.Actions;
using Realm.Modules;
using Realm.Players;

namespace Game.Tests.State;

/// <summary>What only the random player can ask of the realm.</summary>
sealed class RandomPlayActions : ModuleActions
{
    public const int GrownLevel = 65;
    public const string No = "不行";

    /// <summary>Gives the level and VIP level 15, each with its experience.</summary>
    public JArray Rise(int level = GrownLevel, int vip = 15)
    {
        My<PlayerActions>().ChangeLimits(() =>
        {
            (Me.Profile.Level, Me.Profile.Exp) = (level, Tables.Find<PlayerRows.Player>(level - 1)!.Exp);
            (Me.Profile.VipLevel, Me.Profile.VipPaidGem) = (vip, Tables.Find<PlayerRows.VIP>(vip - 1)?.PaidGem ?? 0);
        });
        return [Me.Profile.Level, Me.Profile.Exp, Me.Profile.VipLevel, Me.Profile.VipPaidGem];
    }

    /// <summary>The player, their heroes and their pets win much experience.</summary>
    public void Train(int exp)
    {
        My<PlayerActions>().EarnExp(exp);
        foreach (var hero in Heroes.Known) Heroes.AddExp(hero, exp);
        foreach (var kind in Me["Pet"])
            foreach (var pet in kind.AsObject()) My<PetActions>().AddExp(new(pet.AsObject()), exp);
    }

    public JArray Ascend(int levels)
    {
        Me.Profile.AdvancedLevel += levels;
        return [Me.Profile.AdvancedLevel];
    }

    /// <summary>Stands for any request that a rule speaks against.</summary>
    public void Refuse(params JToken[] _) => throw Refusal.Because(No);

    public JArray Power() => [Me.Profile.BattlePower];

    /// <summary>Spends stamina, as adventures do.</summary>
    public JArray Tire(int amount)
    {
        var stamina = My<StaminaActions>().Value;
        Check(amount >= 0 && amount <= stamina.NowValue, "体力不足");
        stamina.Change(-amount);
        return [stamina.Value, stamina.RestoreStart];
    }

    /// <summary>The player has a strong hero whom the tables have lost since.</summary>
    public void MeetStranger()
    {
        var stranger = Me["Hero"].First().Copy();
        (stranger["ID"], stranger["Level"]) = (99, 100);
        Me["Hero"][99] = stranger;
    }

    /// <summary>Somebody else takes a title.</summary>
    public void Rob(int title) => My<PlayerActions>().LoseTitle(title, "Bajie");

    public JArray GiveEquip(int id, int rating, int level, int exp) =>
        [new Pieces(Me).Add(new(new()) { ID = id, Rating = rating, Level = level, Exp = exp })];

    public JArray Give(int item, int amount)
    {
        Bag.Give(item, amount);
        return [Bag.Rows];
    }
}
