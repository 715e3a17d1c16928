namespace GameUI;

/// <summary>
/// What <see cref="FightPrepareBoard"/> has to know of one kind of fight: who may go, and what becomes of the team. A mode writes one
/// such class in its own folder and hands it to the board; one that needs no arguments is also found by its <see cref="Class"/>.
/// </summary>
public abstract partial class Preparation
{
    /// <summary>Why somebody who is away on a task can't join a team.</summary>
    public const string AwayText = "该英雄正在仙魔榜任务中，请选择其他英雄！";

    protected const string BeginFight = "开始战斗";

    static readonly Type[] kinds = Array.FindAll(Subclasses.Of<Preparation>(), static kind => kind.GetConstructor([]) is not null);

    public abstract FightPrepareClass Class { get; }

    /// <summary>Where the team is going, in a few words.</summary>
    public virtual string Goal => "";

    /// <summary>What the button says that confirms the team.</summary>
    public virtual string ConfirmText => "保存修改";

    public virtual List<HeroInfo> Heroes => Client.Me.GetMyHeros();
    public virtual List<PetInfo> Pets => Client.Pet.GetPetList(static pet => pet.Status != PetStatus.Wild);
    public virtual string NoHeroText => "当前没有可用英雄";

    /// <summary>Whether a pet may go along.</summary>
    public virtual bool TakesPets => true;

    /// <summary>With fewer than so many in a team that has room, the player is asked first; 0 never asks.</summary>
    public virtual int UsableHeroes => 0;

    /// <summary>The seconds after which the board closes by itself; null for as long as the player likes.</summary>
    public virtual float? TimeLimit => null;

    public static Preparation Of(FightPrepareClass fightClass) =>
        kinds.Select(static kind => (Preparation)Activator.CreateInstance(kind)!).FirstOrDefault(kind => kind.Class == fightClass)
        ?? throw new InvalidOperationException($"No team can be prepared for {fightClass}");

    /// <summary>The team that is edited; usually a <see cref="CopyOf"/> the mode's own.</summary>
    public abstract TeamInfo MakeTeam();

    /// <summary>Whether others also step forward when that team was set, but could take more.</summary>
    public virtual bool FillsGaps => false;

    /// <summary>
    /// Who steps forward, as far as there is room, when that team is still empty or somebody of it is away: the strongest who could go at
    /// once, one of whom heals.
    /// </summary>
    public virtual IEnumerable<HeroInfo> Volunteers =>
    [
        .. StrongestFirst(Heroes.Where(IsFit)).WithHealer(Client.Game.OpenTeamPlaces),
        .. TakesPets ? Pets.Where(IsFit).OrderByDescending(static pet => pet.BattlePoint).Take(1) : [],
    ];

    /// <summary>Whether somebody who is offered may step forward.</summary>
    protected virtual bool IsFit(HeroInfo member) => true;

    /// <summary>Those of some heroes who aren't away on a task.</summary>
    public static IEnumerable<HeroInfo> StrongestFirst(IEnumerable<HeroInfo> heroes) =>
        heroes.Where(static hero => !hero.IsWorking).OrderByDescending(static hero => hero.BattlePoint);

    /// <summary>Whether nobody of these teams is away on a task; tells the player if somebody is.</summary>
    public static bool AreAllHere(params IEnumerable<TeamInfo> teams)
    {
        if (!teams.Any(static team => team.HasWorkingHero)) return true;
        TextTip.Show("队伍中含有仙魔榜任务中英雄，请重新选择");
        return false;
    }

    /// <summary>False when it can't go ahead, after saying why.</summary>
    public virtual bool Check(TeamInfo team, bool isGuiding) => true;

    /// <summary>Saves the team and starts what it is for. Always calls back: with true when the board is to close.</summary>
    public abstract void Confirm(TeamInfo team, Action<bool> onDone);

    /// <summary>The player leaves without it; calls back if that is allowed.</summary>
    public virtual void Cancel(Action close) => close();

    protected static TeamInfo CopyOf(TeamInfo team)
    {
        var copy = new TeamInfo();
        team.ApplyTo(copy);
        return copy;
    }

    /// <summary>Starts a battle to the sound of the drum. The board stays: a battle that begins puts it away.</summary>
    public static void StartBattle(Action<Action<bool>> start, Action<bool> onDone)
    {
        AudioController.Instance?.PauseBKMusic();
        AudioController.Instance?.SetAudio(AudioName.Audio_Start_Fight);
        start(_ =>
        {
            if (Client.Game.MapInfo is null) AudioController.Instance?.SetBKMusic(UIType.None); // a battle has music of its own
            onDone(false);
        });
    }
}
