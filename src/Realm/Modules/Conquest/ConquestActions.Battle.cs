/*
 * Carries one stage of the march through its battle. Start checks the stage, the heroes and the
 * pet and leaves the team, the pet and the march's number as notes with the battle; Win or Fail
 * reads them back when it ends. Damage is a share of a life, from 0 for unhurt to 1 for fallen,
 * kept by hero, by pet key and, for the enemy, by place. Both endings go through KeepWounds, and
 * only a win moves the stage on to its reward.
 */
namespace Realm.Modules;

// Wounds may heal in a fight, but nobody who has fallen fights again, on either side. A fight that breaks off changes nothing. No pet is an
// empty object here.
sealed partial class ConquestActions
{
    public void Start(int id, JArray heroes, JObject pet)
    {
        CheckOpen(id);
        Teams.CheckHeroes(heroes);
        foreach (var hero in heroes.OfType<JInt>().Select(hero => Heroes.Find(hero.AsInt())))
        {
            Check(hero.Level >= Tables.Number("Conquest.HeroRequireLevel"), "英雄等级不足");
            Check(Way.HeroDamage[hero.ID].OptFloat(0) < 1, "该英雄已阵亡，请选择其他英雄！");
        }
        Check(FindPet(pet) is null || Way.PetDamage[KeyOf(pet)].OptFloat(0) < 1, "该宠物已阵亡");
        var notes = My<BattleActions>().Begin(GameMode.Conquest, id);
        notes["Team"] = heroes.Copy();
        notes["Pet"] = pet.Copy();
        notes["March"] = Way.Number;
    }

    /// <summary>Gives [level, experience] for each place of the team.</summary>
    public JArray Win(int id, JArray wounds, JObject pet) => My<BattleActions>().End(GameMode.Conquest, id, isWon: true, notes =>
    {
        KeepWounds(id, notes, wounds, pet);
        Way.State = ConquestState.Passed;
        WoundAll(Way.Enemy, 1);
        if (IsLast(id)) Finish();
        return [Teams.GiveExp(notes["Team"].AsArray(), FindPet(notes["Pet"]), Tables.Number("Conquest.HeroExp"))];
    });

    public JArray Fail(int id, JArray wounds, JArray enemyWounds, JObject pet, JObject enemyPet) =>
        My<BattleActions>().End(GameMode.Conquest, id, isWon: false, notes =>
        {
            KeepWounds(id, notes, wounds, pet);
            var kept = Way.Enemy["Damage"].AsArray();
            // Wounds go by place here, so a list that is too short gives null for the rest, which
            // passes only where the enemy had already fallen.
            for (int place = 0; place < kept.Count; place++) kept[place] = After(kept[place], enemyWounds.ElementAtOrDefault(place));
            // Nothing is told of one whom the game's tables have lost.
            if (Way.Enemy["Pet"] is JObject beast && enemyPet.Count > 0) beast["Damage"] = After(beast["Damage"], enemyPet["Damage"]);
            return [];
        });

    static string KeyOf(JToken pet) => $"{pet["ID"].AsInt()}_{pet["Index"].AsInt()}";

    /// <summary>
    /// The new share replaces the old one and isn't added to it: 0.3 told after 0.6 leaves 0.3,
    /// while after 1 it stays 1 whatever is told. A missing share becomes -1 and is refused.
    /// </summary>
    static float After(JToken before, JToken? told)
    {
        if (before.OptFloat(0) >= 1) return 1;
        float share = told?.OptFloat(-1) ?? -1;
        return share is >= 0 and <= 1 ? share : throw Refusal.WrongRequest("This is no share of a life");
    }

    JObject? FindPet(JToken pet) => pet is JObject { Count: > 0 } ? Teams.FindPet(pet) : null;

    void CheckOpen(int id) => Check(id == Way.Stage && Way.State == ConquestState.UnPass, "当前层数不可进入");

    /// <summary>
    /// Stage, state and march are checked again, since a reset during the battle leaves the notes
    /// with an older number than Way has now.
    /// </summary>
    void KeepWounds(int id, JObject notes, JArray wounds, JObject pet)
    {
        CheckOpen(id);
        Check(Way.Number == notes["March"].AsInt(), "远征已经重置");
        foreach (int hero in notes["Team"].AsArray().OfType<JInt>().Select(static hero => hero.AsInt()))
        {
            // A wound is a pair of hero and share. The team comes from the notes, so pairs for
            // other heroes are ignored, and a living hero without a pair is refused by After.
            var told = wounds.FirstOrDefault(wound => wound is JArray { Count: 2 } && wound[0].GetInt() == hero);
            Way.HeroDamage[hero] = After(Way.HeroDamage[hero], told?[1]);
        }
        if (notes["Pet"] is JObject { Count: > 0 } own) Way.PetDamage[KeyOf(own)] = After(Way.PetDamage[KeyOf(own)], pet["Damage"]);
        Me.Deeds.Add("PlayConquest");
    }

    void Finish()
    {
        Me.Deeds.Add(ConquestFinishChecker.Key);
        My<BroadcastActions>().Praise("走完了远征的最后一重");
    }
}
