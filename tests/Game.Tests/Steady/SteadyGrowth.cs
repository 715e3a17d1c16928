using GameClient;

namespace Game.Tests.Steady;

/// <summary>The systems of growth beside the heroes' own: mantras, badges, artifacts, pets and mounts.</summary>
sealed class SteadyGrowth : SteadyHabit
{
    public override void Act()
    {
        if (IsOpen("HeroBadge")) Player.Ledger.Book("Badges", RaiseBadges);
        if (IsOpen("Hero.Mantra")) Player.Ledger.Book("Mantras", RaiseMantras);
        if (IsOpen("Artifact")) Player.Ledger.Book("Artifacts", RaiseArtifact);
        if (IsOpen("Pet")) Player.Ledger.Book("Pets", RaisePets);
        if (IsOpen("Mount")) Player.Ledger.Book("Mounts", RaiseMounts);
    }

    static void RaiseBadges()
    {
        while (SteadyHeroes.Five.Where(static hero => hero.SoulBadge!.GetState() == SoulBadgeUpgradeState.CanUpgrade)
            .MinBy(static hero => hero.SoulBadge!.Level) is { } hero && Ask(hero.SoulBadge!.Upgrade)) { }
    }

    static void RaiseMantras()
    {
        while (SteadyHeroes.Five.SelectMany(static hero => hero.Mantras.Values).SelectMany(static mantra => mantra.Buffs.Values)
            .FirstOrDefault(static buff => buff.GetUpgradeState(false) == MantraBuffUpgradeState.OK) is { } buff
            && Ask(onDone => buff.Upgrade(false, onDone))) { }
    }

    static void RaiseArtifact()
    {
        var artifacts = Client.Artifact;
        if (artifacts.GetUsable().MaxBy(static artifact => artifact.GetBattlePoint()) is not { } best) return;
        if (Client.Me.Artifact is null) Ask(best.SetMain);
        var main = Client.Me.Artifact!;
        for (int steps = 0; steps < 20; steps++)
        {
            if (main.CanBreach)
            {
                if (!Ask(onDone => main.Breach([], (isDone, _) => onDone(isDone)))) return;
                continue;
            }
            var plan = main.GetIntensifier();
            plan.Fill([.. artifacts.GetInfoSortByMat(true).Where(artifact => artifact != main)]);
            if (!Ask(onDone => plan.Intensify(state => onDone(state == ArtifactIntensifyState.OK)))) return;
        }
    }

    static void RaisePets()
    {
        var pets = Client.Pet;
        if (!pets.hasGotFreeEgg)
        {
            pets.GetFreeEgg();
            SteadyPlayer.Settle();
        }
        if (pets.CurrentHatchID != 0 && pets.RemainHatchTime <= 0)
            Ask(static onDone => Client.Pet.FinishHatch(Client.Pet.CurrentHatchID, false, onDone));
        if (pets.CurrentHatchID == 0 && pets.GetPetList().Count < pets.TotalGridCount
            && Client.Item.GetItems(ItemType.PetEgg).Find(static egg => egg.NowAmount > 0) is { } egg)
            Ask(onDone => Client.Pet.StartHatch(egg.ID, onDone));
        if (pets.GetPetList().MaxBy(static pet => pet.BattlePoint) is not { } best) return;
        if (!best.IsFollowing) Ask(onDone => Client.Pet.Follow(best, onDone));
        foreach (var potion in Client.Item.GetItems(ItemType.PetExpPotion).Where(static potion => potion.NowAmount > 0))
            Ask(onDone => Client.Pet.UseExpPotion(best, potion, potion.NowAmount, onDone));
    }

    static void RaiseMounts()
    {
        foreach (var mount in Client.Mount.MountInfos.Values)
            while (mount.CanGainStar && Ask(onDone => Client.Mount.UpgradeStar(mount.Data.ID, onDone))) { }
        if (Client.Me.FollowMount is null && Client.Mount.MountInfos.Count > 0)
            Ask(static onDone => Client.Mount.Follow(Client.Mount.MountInfos.GetAt(0).Key, onDone));
    }
}
