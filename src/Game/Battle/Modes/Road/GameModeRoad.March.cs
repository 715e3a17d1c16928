/*
 * Leads the party to an area's gathering node. MarchTo raises ForceMoveAfterWave and numbers the
 * places; while that flag is up, OnModeLateFrame lets SendOn renew the heroes' goals at intervals,
 * until leader and party have arrived and EndMarch lowers it. GetherIndex and Gethered keep each
 * hero's part between passes, so GivePlaces must run before PlaceOf is asked.
 */
using System.Numerics;

namespace Game;

// The forced walk between two fights: the hero whom the player steers goes ahead, the others close up and take their places.
public abstract partial class GameModeRoad
{
    /// <summary>How near to its place a hero has arrived, and how near to the gathering the last one is through the gate.</summary>
    const float NearEnough = 0.6f, ThroughTheGate = 6;

    const float SecondsBetweenWays = 0.2f, PetBehind = 4.5f;
    const int PetPlace = 5;

    float sinceNewWays;

    /// <summary>The area that the party is led to.</summary>
    public int nextAreaIndex { get; private set; }

    Node Gathering => roadLine.roadLineEnemys[nextAreaIndex].EnterGether;

    static IEnumerable<Hero> Walkers => Hero.Party.Where(static hero => hero.IsAlive);

    public override void OnModeLateFrame()
    {
        if (!inGame || !ForceMoveAfterWave || gameManager.holdGame) return;
        var leader = Hero.currentControledHero!;
        if (IsNear(leader, Gathering.WorldPosition, NearEnough) && IsPartyThrough()) EndMarch();
        else if ((sinceNewWays += gameManager.Time.Delta) >= SecondsBetweenWays) SendOn(leader);
    }

    public override void OnAutoFindPathChange(bool on)
    {
        if (!ForceMoveAfterWave) base.OnAutoFindPathChange(on);
    }

    public override void OnAutoUseSkillChange(bool on)
    {
        if (ForceMoveAfterWave) uiInterface?.ShowAutoWalk(!on);
        base.OnAutoUseSkillChange(on);
    }

    void MarchTo(int area)
    {
        nextAreaIndex = area;
        ForceMoveAfterWave = true;
        // Starts full, so the next late frame that isn't held sends the heroes off at once, not
        // after 0.2 seconds.
        sinceNewWays = SecondsBetweenWays;
        if (!gameManager.AutoFindPath) uiInterface?.ShowAutoWalk(true);
        GivePlaces();
        foreach (var hero in Walkers)
        {
            hero.characterSkill.InteruptSkill();
            hero.characterAttack.StopAttack();
            hero.Gethered = false;
            hero.characterAi.AutoFindPath = true;
            if (area == 0) hero.Node.WorldPosition = PlaceOf(hero, roadLine.spawn.Node);
        }
    }

    void EndMarch()
    {
        // With the flag down and no area open yet, OnModeFrame opens the first and brings its
        // enemies.
        ForceMoveAfterWave = false;
        if (!gameManager.AutoFindPath) uiInterface?.ShowAutoWalk(false);
        foreach (var hero in Walkers) hero.characterControl.ChangeMoveSpeed(hero.characterControl.originMoveSpeed, true);
    }

    void SendOn(Hero leader)
    {
        sinceNewWays = 0;
        foreach (var hero in Walkers)
        {
            hero.characterControl.ChangeMoveSpeed(Client.Game.RunToNextSpeed, true);
            var behindLeader = PlaceOf(hero, leader.Node);
            // Once true, it stays so until the next MarchTo, even if the leader draws away again.
            // When he is within ThroughTheGate of the gathering, stragglers count as gathered too.
            hero.Gethered |= hero == leader || IsNear(hero, behindLeader, NearEnough)
                || IsNear(leader, Gathering.WorldPosition, ThroughTheGate);
            var goal = hero == leader ? Gathering.WorldPosition : hero.Gethered ? PlaceOf(hero, Gathering) : behindLeader;
            // Half the arrival distance keeps the leader running until he is well inside the range
            // that ends the march.
            if (!IsNear(hero, goal, NearEnough / 2)) hero.characterState.RunTo(goal);
        }
    }

    bool IsPartyThrough()
    {
        foreach (var hero in Hero.HeroList)
            if (hero is { IsAlive: true } && !IsNear(hero, Gathering.WorldPosition, ThroughTheGate)) return false;
        return true;
    }

    // Five walk in formation; a sixth, the pet, trots farther behind than it stands in a fight.
    static void GivePlaces()
    {
        Hero.SetGetherIndex();
        List<Hero> followers = [.. Walkers.Where(static hero => !hero.isControled)];
        if (followers.Count < PetPlace) return;
        // Five followers get places 1 to 5, the last of them PetPlace; fewer keep the numbers from
        // SetGetherIndex.
        foreach (var (place, hero) in followers.Index()) hero.GetherIndex = place + 1;
    }

    static Vector3 PlaceOf(Hero hero, Node front) =>
        hero.GetherIndex == PetPlace ? front.WorldPosition - front.Forward * PetBehind : Hero.GetPositionByType(front, hero.GetherIndex);

    /// <summary>
    /// Height doesn't count, as the place is put level with the hero. With a StopCheckDis of 0.4, a
    /// distance of 0.6 reaches 1.0.
    /// </summary>
    static bool IsNear(Hero hero, Vector3 place, float distance) =>
        Vector3.Distance(hero.Position, place with { Y = hero.Position.Y }) <= distance + hero.characterControl.StopCheckDis;
}
