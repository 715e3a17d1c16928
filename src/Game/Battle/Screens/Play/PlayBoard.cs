using Game;
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>
/// What the boards over all battles have in common: the party's slots, the artifact, the countdown and the account's bonuses.
/// A board keeps nothing of the battle; it shows what it is told through <see cref="IGameUI"/>.
/// </summary>
public abstract class PlayBoard : DialogUI, IGameUI
{
    const int WarningSeconds = 20;

    int shownTime = -1;

    /// <summary>All that <see cref="ShowPlayUi"/> hides.</summary>
    public Node goThis = null!;

    /// <summary>One for each place of the team, the pet's last; a board may have none.</summary>
    public HeroInfoButton[] heroInfos = [];

    public SkillButton skiArtifact = null!;
    public CommonArtifactIcon artifactIcon = null!;
    public Label TimeLabel = null!;
    public Node TimeOutTip = null!;

    /// <summary>The sample for the icons of the account's bonuses, on boards that show them.</summary>
    public BuffIcon? buffMe;

    /// <summary>How far each of them stands to the right of the last, in widths of an icon.</summary>
    public float buffStep = -1.1f;

    public virtual void UnlockSkill(int heroIndex) => Slot(heroIndex)?.skill.UnlockSkill();
    public virtual void SetHeroInfo(HeroInfo heroInfo, int heroIndex)
    {
        Slot(heroIndex)?.SetData(heroInfo);
        OfferHeads();
    }

    public virtual void InitHeroSkill(int heroIndex, int slotId, CharacterSkillSlot skillInfo) =>
        Slot(heroIndex)?.skill.skillInfo = skillInfo;
    public virtual void InitTeamSkill(CharacterSkillSlot skillInfo) { }
    public virtual void InitEnemyArtifactSkill(CharacterSkillSlot? skillInfo, ArtifactInfo? artifactInfo) { }
    public virtual void GetPackage() { }
    public virtual void ShowPlayUi(bool show) => goThis.Active = show;

    public virtual void InitHeroHpProgress(int heroIndex, CharacterHealth characterHealth, bool isEnemy) =>
        Slot(heroIndex)?.life.characterHealth = characterHealth;

    public virtual void InitBuffIconManager(int heroIndex, CharacterBuff characterBuff, CharacterSkill characterSkill,
        CharacterHealth characterHealth) => Slot(heroIndex)?.life.SkillIconManager?.Init(characterHealth);

    public virtual void InitArtifactSkill(CharacterSkillSlot? skillInfo, ArtifactInfo? artifactInfo)
    {
        skiArtifact.SetShown(skillInfo is not null);
        skiArtifact.skillInfo = skillInfo;
        artifactIcon.SetData(artifactInfo);
    }

    public virtual void HeroDied(int heroIndex, bool isEnemy)
    {
        Slot(heroIndex)?.ShowDead();
        OfferHeads();
    }

    public virtual void SelectHero(int heroIndex)
    {
        foreach (var slot in heroInfos) slot.head.SetSelected(slot.head.index == heroIndex);
    }

    protected override void OnCreate()
    {
        GameModeBase.gameUIInterface = this;
        FocusManager.Ins.ForgetFight(Node); // each fight begins on the first skill
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(GameModeBase.gameUIInterface, this)) GameModeBase.gameUIInterface = null;
    }

    protected override void OnStart()
    {
        SetUIInfo();
        if (buffMe != null) ShowBuffs(buffMe, Client.Buff.MyBuffs, buffStep);
    }

    protected override void OnFrame() => UpdateTime();

    protected HeroInfoButton? Slot(int heroIndex) => heroIndex < heroInfos.Length ? heroInfos[heroIndex] : null;

    protected virtual bool Shows(BuffInfo buff) => buff.Data.IsShowInGame;

    /// <summary>Lines bonuses up beside a sample, so many of its widths apart.</summary>
    protected void ShowBuffs(BuffIcon sample, List<BuffInfo> buffs, float step)
    {
        foreach (var (place, buff) in buffs.Index())
            if (Shows(buff)) BuffIcon.Instantiate(sample, new(step * sample.Node.Rect!.Size.X * place, 0)).SetData(buff);
    }

    /// <summary>With keys, the arrow down leads from the skills to the heads only while there is another hero to steer.</summary>
    void OfferHeads()
    {
        bool isChoice = heroInfos.Count(static slot => slot.Node.Active && !slot.skill.isDied) > 1;
        foreach (var slot in heroInfos) slot.head.Get<FocusItem>()!.IsActive = isChoice;
    }

    void SetUIInfo()
    {
        foreach (var (place, slot) in heroInfos.Index()) slot.SetData(Client.Game.GameInfo.Team?.GetHero(place));
        OfferHeads();
    }

    void UpdateTime()
    {
        int seconds = Math.Max(UIInterface.CurrentTime(), 0);
        if (seconds == shownTime) return;
        shownTime = seconds;
        TimeLabel.Text = CommonUtil.GetSimpleFormatTime(seconds);
        TimeOutTip.Active = seconds <= WarningSeconds;
    }
}
