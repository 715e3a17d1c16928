/*
 * Spends materials on the growth systems that are open, mostly for the five fighters. Act books
 * each system in the ledger, beginning with spare soul stones and ending with the other heroes.
 * Many of the methods loop in the same way: pick a candidate from the current state, ask for one
 * step, and pick again until none is left or a request fails.
 */
using Game.Tests.Tables;

namespace Game.Tests.Steady;

/// <summary>The systems of growth beside the heroes' own: mantras, badges, artifacts, pets and mounts.</summary>
sealed class SteadyGrowth : SteadyHabit
{
    public override void Act()
    {
        // SteadyDiary looks for these ledger names when it counts the kinds of growth, so a
        // renamed one must change there too.
        Player.Ledger.Book("SpareStones", UseSpareStones);
        if (IsOpen("HeroBadge")) Player.Ledger.Book("Badges", RaiseBadges);
        if (IsOpen("Hero.Mantra")) Player.Ledger.Book("Mantras", RaiseMantras);
        if (IsOpen("Artifact")) Player.Ledger.Book("Artifacts", RaiseArtifact);
        if (IsOpen("Pet")) Player.Ledger.Book("Pets", RaisePets);
        if (IsOpen("Mount")) Player.Ledger.Book("Mounts", RaiseMounts);
        Player.Ledger.Book("StandIns", SteadyHeroes.FeedOthers);
    }

    static void RaiseBadges()
    {
        // The lowest badge is picked anew after each upgrade, which keeps the five level: from 3,
        // 4 and 5 the 3 goes first.
        while (SteadyHeroes.Five.Where(static hero => hero.SoulBadge!.GetState() == SoulBadgeUpgradeState.CanUpgrade)
            .MinBy(static hero => hero.SoulBadge!.Level) is { } hero && Ask(hero.SoulBadge!.Upgrade)) { }
    }

    // They take the potions that no hero can drink any more, and no more gems than the table Pace has for them.
    static void RaiseMantras()
    {
        double pace = ShippedTables.All.Number("Pace", "Mantra", ("Level", Client.Me.Level.Level));
        // Mantras at or above the pace for the player's level get no more potions, and the one
        // with the least experience is fed first.
        while (SteadyHeroes.Five.SelectMany(static hero => hero.Mantras.Values).Where(mantra => mantra.Level < pace)
            .MinBy(static mantra => mantra.Level.Exp) is { } mantra && Feed(mantra)) { }
        while (SteadyHeroes.Five.SelectMany(static hero => hero.Mantras.Values).SelectMany(static mantra => mantra.Buffs.Values)
            .FirstOrDefault(static buff => buff.GetUpgradeState(false) == MantraBuffUpgradeState.OK) is { } buff
            && Ask(onDone => buff.Upgrade(false, onDone))) { }
    }

    static bool Feed(MantraInfo mantra)
    {
        var choice = mantra.GetIntensifier();
        foreach (var potion in Client.Item.GetItems(ItemType.ExpPotion).Where(static potion => potion.NowAmount > 0))
        {
            var material = new MantraIntensifierMat(choice, new(potion, potion.NowAmount));
            // Potions go in one by one until the choice has enough, so none is added beyond that.
            while (choice.IsMatNotEnough && material.Add() == MantraIntensifyState.OK) { }
        }
        return Ask(onDone => choice.Intensify((isDone, _) => onDone(isDone)));
    }

    // The stones of heroes who don't fight raise what the five have for themselves and together.
    static void UseSpareStones()
    {
        foreach (var hero in SteadyHeroes.Five.Where(SteadyHeroes.WantsOwnPiece))
        {
            int own = Client.Exclusive.FindDataByHeroID(hero.Data.ID)!.ID;
            // The piece is forged only when the full cost of its first step is at hand.
            if (Client.Exclusive.FindBreakDataByIndex(own, 0)!.Materials.TrueForAll(static cost => cost.Data.NowAmount >= cost.Amount))
                Ask(onDone => Client.Exclusive.ForgingExclusive(own, onDone));
        }
        foreach (var combo in Client.Me.GetComboSkills().ToList())
        {
            var choice = combo.GetIntensifier();
            foreach (var stones in choice.MatList.Where(static stones => IsSpare(stones.Data)))
                while (choice.AddMat(stones) == ComboSkillIntensifyState.OK) { }
            Ask(choice.Intensify);
        }
        var pieces = SteadyHeroes.Five.Select(static hero => hero.ExclusiveEquipInfo).OfType<ExclusiveEquipInfo>();
        // The stones are listed after the combo skills have had their share. What is left goes
        // into the lowest exclusive piece of the five, or to the first of them when nobody has
        // such a piece.
        var spare = Client.Item.GetItems(ItemType.SoulStone).Where(static stone => stone.NowAmount > 0 && IsSpare(stone)).ToList();
        if (spare.Count == 0) return;
        if (pieces.MinBy(static own => own.Level.Level) is { } piece) Raise(piece, spare);
        else if (IsOpen("Hero.UpgradeTalent"))
            Ask(onDone => SteadyHeroes.Five[0].GetSophia(spare.ConvertAll(static stone => new ItemAmount(stone, stone.NowAmount)), onDone));
    }

    // As many stones as there is gold for.
    static void Raise(ExclusiveEquipInfo piece, List<ItemData> stones)
    {
        var choice = new ExclusiveIntensifier(piece);
        foreach (var stone in stones)
            while (!choice.isMax && choice.Change(stone, 1))
                if (choice.CostIn(ItemType.Gold) > Client.Me.Gold.Amount)
                {
                    choice.Change(stone, -1);
                    break;
                }
        if (!choice.IsEmpty) Ask(choice.Intensify);
    }

    /// <summary>
    /// Stones of a hero the player doesn't own are not spare, nor are those of the five.
    /// </summary>
    static bool IsSpare(ItemData stone) =>
        Client.Hero[stone.ItemParam]?.MyInfo is { } hero && !SteadyHeroes.Five.Contains(hero);

    static void RaiseArtifact()
    {
        var artifacts = Client.Artifact;
        if (artifacts.GetUsable().MaxBy(static artifact => artifact.GetBattlePoint()) is not { } best) return;
        // An artifact already in use stays the main one, even if another is stronger by now.
        if (Client.Me.Artifact is null) Ask(best.SetMain);
        var main = Client.Me.Artifact!;
        // Breaches and feedings share these twenty steps, and a breach comes first whenever it is
        // possible.
        for (int steps = 0; steps < 20; steps++)
        {
            if (main.CanBreach)
            {
                var tickets = Client.Item.GetItems(ItemType.ArtifactBreachTicket).FindAll(static ticket => ticket.NowAmount > 0);
                if (!Ask(onDone => main.Breach(tickets, (isDone, _) => onDone(isDone)))) return;
                continue;
            }
            var plan = main.GetIntensifier();
            // The main artifact is left out of its own materials.
            plan.Fill([.. artifacts.GetInfoSortByMat(true).Where(artifact => artifact != main)]);
            if (!Ask(onDone => plan.Intensify(state => onDone(state == ArtifactIntensifyState.OK)))) return;
        }
    }

    static void RaisePets()
    {
        var pets = Client.Pet;
        if (!pets.hasGotFreeEgg)
        {
            // This call takes no callback, so Settle comes before the eggs are looked at.
            pets.GetFreeEgg();
            SteadyPlayer.Settle();
        }
        // A finished egg is fetched first, since the next one starts only when nothing is
        // hatching.
        if (pets.CurrentHatchID != 0 && pets.RemainHatchTime <= 0)
            Ask(static onDone => Client.Pet.FinishHatch(Client.Pet.CurrentHatchID, false, onDone));
        if (pets.CurrentHatchID == 0 && pets.GetPetList().Count < pets.TotalGridCount
            && Client.Item.GetItems(ItemType.PetEgg).Find(static egg => egg.NowAmount > 0) is { } egg)
            Ask(onDone => Client.Pet.StartHatch(egg.ID, onDone));
        if (pets.GetPetList().MaxBy(static pet => pet.BattlePoint) is not { } best) return;
        if (!best.IsFollowing) Ask(onDone => Client.Pet.Follow(best, onDone));
        for (var aptitude = QualityType.Life; !best.IsWild && aptitude < QualityType.Growth; aptitude++)
            while (!best.QualityIsMax(aptitude) && Client.Item.FindItemByType(ItemType.PetQuality) is { NowAmount: > 0 } fruit
                && Ask(onDone => Client.Pet.UseQualityPotion(best, fruit, 1, aptitude, onDone))) { }
        foreach (var potion in Client.Item.GetItems(ItemType.PetExpPotion).Where(static potion => potion.NowAmount > 0))
            Ask(onDone => Client.Pet.UseExpPotion(best, potion, potion.NowAmount, onDone));
        // Each washing is paid for, but its result is kept only if it beats the present one: at
        // 500 points a 480 is passed over, and a 530 is saved and becomes the new mark.
        while (Client.Item.FindItemByType(ItemType.WashingPotion)!.NowAmount >= pets.GetWashingCost(best, WashingOption.None).Amount
            && Ask(onDone => Client.Pet.Washing(best, WashingOption.None, onDone)))
            if (best.GetWashed()?.PetBattlePoint > best.PetBattlePoint) Ask(onDone => Client.Pet.SaveWashing(best, onDone));
    }

    static void RaiseMounts()
    {
        foreach (int mount in Client.Mount.MountInfos.Keys.ToList()) // a star makes the record anew
            while (Client.Mount.MountInfos[mount].CanGainStar && Ask(onDone => Client.Mount.UpgradeStar(mount, onDone))) { }
        // A mount that is already followed stays; otherwise the first one is taken.
        if (Client.Me.FollowMount is null && Client.Mount.MountInfos.Count > 0)
            Ask(static onDone => Client.Mount.Follow(Client.Mount.MountInfos.GetAt(0).Key, onDone));
    }
}
