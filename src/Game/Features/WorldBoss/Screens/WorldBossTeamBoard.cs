namespace GameUI;

/// <summary>A team that a module keeps, and the rules by which <see cref="WorldBossTeamBoard"/> changes it.</summary>
public abstract class KeptTeam
{
    /// <summary>Null until the module has fetched it.</summary>
    public abstract TeamInfo? Team { get; }

    /// <summary>The menu that follows when it is saved.</summary>
    public abstract UIType BackTo { get; }

    public abstract int MostHeroes { get; }
    public virtual int MostDefenders => MostHeroes;
    public virtual string FullText => "当前队伍已满!";

    public abstract void Fetch(Action<bool> onDone);
    public abstract void Save(TeamInfo team, Action<bool>? onDone);

    /// <summary>It is saved, and the menu that follows is there.</summary>
    public virtual void OnSaved() { }

    /// <summary>Heroes who are away on a task have been taken out of it.</summary>
    public virtual void OnCleaned(TeamInfo team) => Save(team, null);

    /// <summary>Why one more can't join these; null when they can.</summary>
    public string? Refuse(List<HeroInfo> chosen, HeroInfo hero) =>
        hero.IsWorking ? Preparation.AwayText
        : chosen.Count >= MostHeroes ? FullText
        : IsDefender(hero) && chosen.Count(IsDefender) >= Math.Max(MostDefenders, 1) ? $"最多上阵{MostDefenders}名防御型英雄" : null;

    static bool IsDefender(HeroInfo hero) => hero.Data.Career?.CareerType is CareerType.PArmor or CareerType.MArmor;
}

public sealed class KeptWorldBossTeam : KeptTeam
{
    public override TeamInfo? Team => Client.WorldBoss.Team;
    public override UIType BackTo => UIType.Menu_WorldBossInfo;
    public override int MostHeroes => Client.Game.OpenTeamPlaces;

    public override void Fetch(Action<bool> onDone) => Client.WorldBoss.GetTeam(onDone);
    public override void Save(TeamInfo team, Action<bool>? onDone) => Client.WorldBoss.SetTeam(team, onDone);

    public override void OnCleaned(TeamInfo team)
    {
        if (team.ActualCount > 0) base.OnCleaned(team); // an empty one would be refused
    }
}

/// <summary>All of the player's heroes beside those who are chosen for a team. Nothing changes until it is saved.</summary>
public sealed class WorldBossTeamBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_WorldBossTeam, [MenuBackground, "UI/Dialog/WorldBoss/WorldBossTeamBoard"])
        {
            SortIndex = 0
        };

    TeamInfo teamInfo = null!;

    public LoopListContent leftPanel = null!, rightPanel = null!;
    public Label labBattlePower = null!;
    public TeamStage stage = null!;

    public static WorldBossTeamBoard? instance => UI.Dialog.GetBaseUI<WorldBossTeamBoard>(ThisInfo.Type);

    /// <summary>The chosen heroes, in the order of their choosing.</summary>
    public List<HeroInfo> rightList { get; } = [];

    static KeptTeam Edited { get => UI.Dialog.Remember<Memory>().Team; set => UI.Dialog.Remember<Memory>().Team = value; }

    public static void Show(KeptTeam team) => team.Fetch(isThere =>
    {
        if (!isThere) return;
        Edited = team;
        UI.Dialog.ShowUI<WorldBossTeamBoard>(ThisInfo);
    });

    public override void SetData()
    {
        teamInfo = new(Edited.Team ?? new());
        bool hasBusyHero = teamInfo.HasWorkingHero;
        rightList.Clear();
        rightList.AddRange(teamInfo.Heros.OfType<HeroInfo>().Where(static hero => hero is { IsWorking: false, IsPet: false }));
        if (teamInfo.ActualCount == 0 || hasBusyHero) FillWithStrongest();
        leftPanel.Refill(Client.Me.GetMyHeros(), popsUp: true);
        SetRightList();
        if (hasBusyHero) ModDataPack.Unasked(() => Edited.OnCleaned(teamInfo));
    }

    public void AddHero(HeroInfo info)
    {
        if (Edited.Refuse(rightList, info) is { } why) TextTip.Show(why);
        else if (!rightList.Contains(info)) rightList.Add(info);
        SetRightList();
    }

    public void RemoveHero(HeroInfo info)
    {
        rightList.Remove(info);
        SetRightList();
    }

    public void ClearRightListButton()
    {
        rightList.Clear();
        SetRightList();
    }

    public void SaveBattleTeam()
    {
        if (rightList.Count == 0) TextTip.Show("请先设置上阵英雄");
        else if (Preparation.AreAllHere(teamInfo))
            Edited.Save(teamInfo, static isSaved =>
            {
                if (!isSaved) return;
                UI.Dialog.UIBackTo(new UIStack(Edited.BackTo));
                UI.Dialog.AfterChange(Edited.OnSaved);
            });
    }

    void FillWithStrongest()
    {
        foreach (var hero in Preparation.StrongestFirst(Client.Me.GetMyHeros().Except(rightList)))
            if (Edited.Refuse(rightList, hero) is null) rightList.Add(hero);
    }

    void SetRightList()
    {
        teamInfo.SetHeros([.. rightList]);
        rightPanel.Refill(rightList);
        leftPanel.RefreshItemData();
        stage.Show(teamInfo.Heros, "greet");
        labBattlePower.WriteLarge(teamInfo.TotalBattlePoint);
    }

    sealed class Memory
    {
        public KeptTeam Team = new KeptWorldBossTeam();
    }
}

/// <summary>A hero in either list of that board; a click takes it into the team or out of it.</summary>
public sealed class WorldHeroListItem : ListItem<HeroInfo>
{
    public CommonHeroIcon heroIcon = null!;
    public Node goSelected = null!;

    WorldBossTeamBoard Board => Node.GetAbove<WorldBossTeamBoard>()!;
    bool IsChosen => Board.rightList.Contains(Info);

    public override void RefreshData()
    {
        heroIcon.SetData(Info);
        goSelected.Active = IsChosen && Node.GetAbove<LoopListContent>() == Board.leftPanel;
    }

    public void Choose()
    {
        World.Get<UiSystem>().ForgetPress(); // the second press of two would undo the first
        if (IsChosen) Board.RemoveHero(Info);
        else Board.AddHero(Info);
    }
}
