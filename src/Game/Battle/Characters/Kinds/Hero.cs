using System.Numerics;

namespace Game;

/// <summary>One of the player's party in a battle, the pet included.</summary>
public sealed class Hero : CharacterKind
{
    static readonly Hero?[] heroList = new Hero?[6];

    /// <summary>The party by its places; null where nobody is.</summary>
    public static IList<Hero?> HeroList => heroList;

    /// <summary>All of them that are in the scene, fallen or not.</summary>
    public static IEnumerable<Hero> Party => heroList.OfType<Hero>();

    /// <summary>The one that the player steers.</summary>
    public static Hero? currentControledHero { get => field.OrNull(); set; }

    public static Hero? CurrentAliveLeader => Array.Find(heroList, static hero => hero is { IsAlive: true });

    /// <summary>How many more of them still stand than of those against them.</summary>
    public static int Lead => Living(heroList) - Living(Foes);

    /// <summary>Its place in the team.</summary>
    public int index { get; private set; }

    /// <summary>Its place when the party gathers, and whether it has come there.</summary>
    [NotASetting] public int GetherIndex;
    [NotASetting] public bool Gethered;

    public bool isControled => ReferenceEquals(currentControledHero, this);
    public HeroFormationController heroFormationController => Node.GetOrAdd<HeroFormationController>();

    /// <summary>Whether it comes before or after the first other hero whom the player doesn't steer.</summary>
    public bool IsLeft => OtherFollower is not { } other || index < other.index;
    public bool IsRight => OtherFollower is { } other && index > other.index;

    protected override FloatingText SkillNameStyle => FloatingText.AllySkill;

    static IGameUI? Board => GameModeBase.gameUIInterface;

    static IEnumerable<CharacterCom?> Foes => Client.Game.Pvp ? Rival.Places : Enemy.enemies;

    Hero? OtherFollower => Party.FirstOrDefault(other => !other.isControled && other != this);

    /// <summary>Makes a hero of a character that was just built; the first of the team is the one that the player steers.</summary>
    public static Hero CreateHero(Node copy, HeroInfo heroInfo, int index)
    {
        var hero = SetTemplateToHero(copy, index);
        hero.c.ApplyAttr(heroInfo, false);
        hero.characterAi.AutoFindPath = GameManager.ins!.AutoFindPath;
        hero.characterAi.AutoUseSkill = GameManager.ins.AutoUseSkill;
        foreach (var slot in hero.characterSkill.skillSlots)
            if (slot.clientInfo!.IsMainSkill) Board?.InitHeroSkill(index, slot.index, slot);
        heroList[index] = hero;
        if (index == 0) hero.SetControled();
        return hero;
    }

    /// <summary>Reads a team's templates and sets it up in formation.</summary>
    public static List<Hero> CreateParty(IReadOnlyList<HeroInfo?> team, Node spawnPoint)
    {
        CharacterManager.LoadPreloadTeam(team, false);
        var party = new List<Hero>();
        foreach (var (place, member) in team.Index())
        {
            if (member is null) continue;
            var copy = CharacterManager.InsCharacterFromPreload(member, GetPositionByType(spawnPoint, place), spawnPoint.WorldRotation);
            party.Add(CreateHero(copy, member, place));
        }
        if (currentControledHero == null) CurrentAliveLeader?.SetControled();
        SetGetherIndex();
        return party;
    }

    /// <summary>The places of a formation: one in front and two rows of two behind, with the pet in the middle of the last.</summary>
    public static Vector3 GetPositionByType(Node spawnPoint, int index)
    {
        var (right, back) = index switch { 1 => (-2, 1.5f), 2 => (2, 1.5f), 3 => (-2, 3), 4 => (2, 3), 5 => (0, 3), _ => (0, 0) };
        return spawnPoint.WorldPosition + spawnPoint.Right * right - spawnPoint.Forward * back;
    }

    /// <summary>The steered hero gathers in front, and the others fill the places from the back.</summary>
    public static void SetGetherIndex()
    {
        if (currentControledHero is { IsAlive: true } leader) leader.GetherIndex = 0;
        var others = Party.Where(static hero => hero.IsAlive && !hero.isControled).ToList();
        if (others.Count > 4) return;
        for (int i = 0; i < others.Count; i++) others[i].GetherIndex = 5 - others.Count + i;
    }

    public void SetControled()
    {
        if (!isControled) currentControledHero?.OnUnSetControled();
        currentControledHero = this;
        ControlledHero.Ins?.SetTarget(this);
        Hud.BarColor = DisplayHUD.Green;
        (Board as ICampaignUI)?.OnControlHeroChanged();
    }

    public void OnUnSetControled()
    {
        Hud.BarColor = DisplayHUD.Blue;
        characterSkill.ForgetWishedPlace();
    }

    public void SetNickName(string name) => Hud.InitNickName(name);
    public void ShowHero(bool show) => Node.Active = show;
    public void ActiveSelf() => ShowHero(true);

    public override void OnApplyHeroInfo(HeroInfo heroInfo, bool applyIntensity, AttrBuff fightAttrBuff)
    {
        Hud.InitProgress(HealthBar.Ally, index == 0 ? DisplayHUD.Green : DisplayHUD.Blue);
        if (Board is not { } board) return;
        board.SetHeroInfo(heroInfo, index);
        board.InitHeroHpProgress(index, characterHealth, false);
        board.InitBuffIconManager(index, characterBuff, characterSkill, characterHealth);
    }

    protected override void OnStart()
    {
        base.OnStart();
        characterRenderer.SetAsPlayer();
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(heroList[index], this)) heroList[index] = null;
        if (isControled) currentControledHero = null;
    }

    protected override void HandleOnDeath(CharacterCom? murderer)
    {
        base.HandleOnDeath(murderer);
        Board?.HeroDied(index, false);
    }

    static int Living(IEnumerable<CharacterCom?> side) => side.Count(static one => one is { IsAlive: true });

    static Hero SetTemplateToHero(Node copy, int index)
    {
        var hero = copy.Add<Hero>(made => made.index = index);
        hero.Enlist(CharacterUnion.Union_2, new HeroAI(hero));
        hero.characterAi.AutoAvoidSkill = Client.Game.IsLedByPlayer;
        return hero;
    }
}
