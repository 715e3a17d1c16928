namespace GameUI;

/// <summary>What the screens share on which a team is put together: those on offer under their tabs, and the places they fly to.</summary>
public abstract partial class TeamEditor : DialogUI
{
    List<FightHeroData> allMyHeros = [], allMyPets = [];

    public LoopListContent scrollContent = null!;
    public ScrollView rect = null!;
    public Label labNoHero = null!;
    public Node goNoHero = null!, goPetLock = null!;
    public TabBar tabs = null!;

    /// <summary>The tabs that take the careers in their order.</summary>
    public FightPrepareTagButton[] tagButtons = [];

    /// <summary>The team that is edited.</summary>
    [NotASetting] public TeamInfo TeamInfo { get; private set; } = null!;

    /// <summary>What the team is for.</summary>
    public abstract FightPrepareClass Class { get; }

    protected virtual string NoHeroText => "当前没有可用英雄";
    protected virtual string NoPetText => "当前没有可用宠物";

    public void ChooseTab(int place)
    {
        var tag = tabs[place].Get<FightPrepareTagButton>()!;
        if (!tag.CheckOpen()) return;
        if (place != tabs.Current) scrollContent.ClearData();
        tabs.Current = place;
        SetHeroListData(tag.data, tag.tagType == FightPrepareTagType.Pet);
    }

    public void SetHeroListData(CareerData? career, bool isPet)
    {
        var listed = isPet ? allMyPets : allMyHeros.FindAll(entry => career is null || entry.heroInfo.Data.Career?.Name == career.Name);
        goNoHero.Active = listed.Count == 0;
        labNoHero.Text = isPet ? NoPetText : NoHeroText;
        scrollContent.Refill(listed, popsUp: true);
    }

    /// <summary>Fills the list with those who may join; <see cref="Edit"/> follows.</summary>
    protected void Offer(List<HeroInfo> heroes, List<PetInfo> pets)
    {
        allMyHeros = heroes.ConvertAll(EntryOf);
        allMyPets = pets.ConvertAll(EntryOf);
        goPetLock.Active = Client.Pet.GetFunc() is { Unlocked: false };
        tagButtons.ShowEach(Client.Hero.GetAllCareers(), static (tag, career) => tag.SetData(career));
        ChooseTab(tabs.Current);
    }

    protected bool IsOffered(HeroInfo hero) => allMyHeros.Exists(entry => entry.heroInfo == hero);

    /// <summary>Whoever is away on a journey leaves a team, and the first of the volunteers who may steps in for them.</summary>
    protected void LetOthersStandIn(TeamInfo team, IEnumerable<HeroInfo> volunteers)
    {
        TeamInfo = team;
        team.LetOthersStandIn(() => volunteers.FirstOrDefault(hero => !hero.IsPet && !team.Heros.Contains(hero) && TakeIn(hero) >= 0));
    }

    /// <summary>Shows a team in place of the last one; nobody flies for that.</summary>
    /// <param name="volunteers">They take the places that are free.</param>
    protected void Edit(TeamInfo team, IEnumerable<HeroInfo>? volunteers = null)
    {
        DropIcons();
        TeamInfo = team;
        foreach (var volunteer in volunteers ?? [])
            if (!team.Heros.Contains(volunteer) && (!volunteer.IsPet || team.PetInfo is null)) TakeIn(volunteer);
        lastHeros = [.. team.Heros];
        CheckTeamHeros();
    }
}
