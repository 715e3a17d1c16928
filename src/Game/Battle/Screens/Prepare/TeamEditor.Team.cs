using Game;

namespace GameUI;

// Who joins and who leaves. Only the team is edited; icons and figures then follow it.
public abstract partial class TeamEditor
{
    const int PlacesAtFirst = 4;

    readonly List<HeroIconFlyItem> flyIcons = [];
    List<HeroInfo?> lastHeros = [];

    public TeamMemberButton[] commonSelectPos = [];

    /// <summary>What icons lie in: over the list and the places.</summary>
    public Node moveParent = null!;

    public RunningNumber labBattlePower = null!;
    public TeamStage stage = null!;

    /// <summary>The icon that follows the pointer.</summary>
    [NotASetting] public HeroIconFlyItem? movingIcon { get; private set; }

    public PetInfo? CurSelectedPet => TeamInfo.PetInfo;

    protected static bool IsLastPlaceLocked => Client.Me.Level < Client.Game.LastTeamPosUnlockLevel;
    protected int PlacedHeroes => TeamInfo.Heros.Count(static member => member is { IsPet: false });
    int OpenPlaces => IsLastPlaceLocked ? Math.Min(PlacesAtFirst, TeamInfo.HeroCount) : TeamInfo.HeroCount;
    protected bool HasRoom => PlacedHeroes < OpenPlaces;

    /// <summary>Whether the list marks somebody as taken.</summary>
    public virtual bool IsChosen(FightHeroData entry) => entry.isSelect;

    /// <summary>What a click on an entry of the list does.</summary>
    public virtual void Choose(FightHeroData entry)
    {
        if (entry.isSelect) MemberButton(entry.heroInfo);
        else AutoAddTeamMember(entry.heroInfo);
    }

    /// <summary>Puts a hero into the first free place, or a pet into its own; gives the place, or -1 after saying why not.</summary>
    public int AutoAddTeamMember(HeroInfo data)
    {
        if (WhyNot(data) is { } why)
        {
            Refuse(why);
            return -1;
        }
        int place = TakeIn(data);
        CheckTeamHeros();
        return place;
    }

    /// <summary>Puts a hero into this place. Who stood there goes to the one that the hero came from, or else leaves.</summary>
    public void AddTeamMember(int index, HeroInfo data, int from = -1)
    {
        if (data is PetInfo || index < 0) AutoAddTeamMember(data);
        else if (index >= OpenPlaces) Refuse(index < TeamInfo.HeroCount ? LockedPlaceText : "这是宠物的位置");
        else
        {
            if (from >= 0) TeamInfo.SetHero(TeamInfo.GetHero(index), from);
            TeamInfo.SetHero(data, index);
            CheckTeamHeros();
        }
    }

    public void RemoveTeamMember(int index)
    {
        if (TeamInfo.RemoveHero(index)) CheckTeamHeros();
    }

    /// <summary>Shows the tab of those who could stand in a free place, unless it is open.</summary>
    public void ShowWhoFits(int place)
    {
        bool isForPets = place >= TeamInfo.HeroCount;
        if (!isForPets && place >= OpenPlaces) Refuse(LockedPlaceText);
        else if (!Fits(tabs.Current)) ChooseTab(Enumerable.Range(0, tabs.Node.Children.Count).First(Fits));

        bool Fits(int tab) => tabs[tab].Get<FightPrepareTagButton>()!.tagType == FightPrepareTagType.Pet == isForPets;
    }

    public void MemberButton(HeroInfo info) => RemoveTeamMember(TeamInfo.Heros.IndexOf(info));

    /// <summary>Lets somebody's icon follow the pointer, out of the list or out of their place.</summary>
    public void Lift(HeroInfo member)
    {
        if (movingIcon != null) return;
        var entry = EntryOf(member);
        movingIcon = entry.flyIcon ?? MakeIcon(entry);
        movingIcon.FollowMouse();
        rect.Usable = false;
        MemberButton(member);
    }

    /// <summary>The pointer has let go of the icon, over a place or elsewhere.</summary>
    public void Drop(TeamMemberButton? place)
    {
        var icon = movingIcon!;
        movingIcon = null;
        rect.Usable = true;
        if (place != null && CheckDragging()) AddTeamMember(place.index, icon.data.heroInfo, icon.teamIndex);
        CheckTeamHeros();
    }

    /// <summary>False where the team arranges itself, after saying so.</summary>
    public bool CheckDragging()
    {
        if (TeamInfo.AutoArrange) TextTip.Show("当前处于自动排列状态，不可拖动");
        return !TeamInfo.AutoArrange;
    }

    public override void Renew()
    {
        foreach (var icon in flyIcons) icon.CheckIconData(icon.data); // they may have grown
        CheckTeamHeros();
    }

    /// <summary>Shows the team as it is now; those who have joined speak up.</summary>
    public virtual void CheckTeamHeros()
    {
        ResetHeroPos();
        stage.Show(TeamInfo.Heros, "greet");
        labBattlePower.Show(TeamInfo.TotalBattlePoint, run: !lastHeros.SequenceEqual(TeamInfo.Heros));
        foreach (var joined in TeamInfo.Heros.Except(lastHeros).OfType<HeroInfo>()) CharacterUIShow.PlayChooseAudio(joined.Data.Prefab);
        lastHeros = [.. TeamInfo.Heros];
        scrollContent.RefreshItemData();
    }

    static string LockedPlaceText => $"到达{Client.Game.LastTeamPosUnlockLevel}级才能解锁第五个英雄位哦";

    static bool IsFrontRow(HeroInfo? hero) => hero is { IsPet: false, Data.Career.CareerType: CareerType.PArmor or CareerType.MArmor };

    string? WhyNot(HeroInfo member)
    {
        if (member.IsPet) return null;
        if (!HasRoom) return IsLastPlaceLocked ? LockedPlaceText : "当前队伍已满!";
        int frontLimit = Client.Game.FrontHeroLimit(Class);
        bool isTooMuch = frontLimit > 0 && IsFrontRow(member) && TeamInfo.Heros.Count(IsFrontRow) >= frontLimit;
        return isTooMuch ? "御类英雄上阵个数已满!" : null;
    }

    /// <summary>Gives the member's place, or -1 when there is none.</summary>
    int TakeIn(HeroInfo member) =>
        WhyNot(member) is not null ? -1 : member is PetInfo pet ? TeamInfo.SetPet(pet, -1) : TeamInfo.SetHero(member, -1);

    protected void Refuse(string why)
    {
        TextTip.Show(why);
        foreach (var place in commonSelectPos) place.ShowTeamLight();
    }

    // Members needn't be on offer: a pet may have been set free since the team was saved.
    FightHeroData EntryOf(HeroInfo member) =>
        allMyHeros.Concat(allMyPets).Concat(flyIcons.Select(static icon => icon.data)).FirstOrDefault(entry => entry.heroInfo == member)
        ?? new(member);

    /// <summary>Sends each member's icon to their place, and the icons of all others away.</summary>
    void ResetHeroPos()
    {
        foreach (var icon in flyIcons.FindAll(icon => icon != movingIcon && !TeamInfo.Heros.Contains(icon.data.heroInfo)))
        {
            flyIcons.Remove(icon);
            icon.FlyOut();
        }
        foreach (var (place, member) in TeamInfo.Heros.Index())
        {
            if (member is null) continue;
            var entry = EntryOf(member);
            var icon = entry.flyIcon ?? MakeIcon(entry);
            icon.SetIconParent(commonSelectPos[place], isNew: !lastHeros.Contains(member));
        }
    }

    void DropIcons()
    {
        foreach (var icon in flyIcons)
        {
            icon.data.flyIcon = null;
            icon.Node.Destroy();
        }
        flyIcons.Clear();
        movingIcon = null;
        rect.Usable = true;
    }

    HeroIconFlyItem MakeIcon(FightHeroData entry)
    {
        var icon = UI.LoadMenuAsSceneObject(moveParent, ListItemName.FightFlyHeroIcon)!.Get<HeroIconFlyItem>()!;
        icon.CheckIconData(entry);
        flyIcons.Add(icon);
        return icon;
    }
}
