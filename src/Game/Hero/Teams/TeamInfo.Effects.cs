/*
 * Keeps the buffs, artifact and decorations for a battle and hands them to the heroes. Their Load
 * methods only store; the Make methods pass what is stored to whoever stands in Heros at that
 * moment, and the Remove methods pass null instead. So loading comes before making, and a hero who
 * joins later has to wait for the next Make call.
 */
namespace GameClient;

// What the team lends its heroes for a battle, and takes back afterwards.
public partial class TeamInfo
{
    public List<BuffInfo> BuffInfos { get; private set; } = [];
    public ArtifactInfo? Artifact { get; private set; }
    public BuffInfo? FrameBuff { get; private set; }
    public BuffInfo? TitleBuff { get; private set; }
    public PlayerHeadTitleBuffInfo? TitleBuffInfo { get; private set; }

    public void LoadComboSkill(List<ComboSkillInfo> comboSkillInfos) => Each(hero => hero.LoadComboSkills(comboSkillInfos));
    /// <summary>
    /// Copies, because the artifact's talents are added to this list and taken out again, which the
    /// caller's list mustn't feel.
    /// </summary>
    public void LoadBuff(List<BuffInfo> buffInfos) => BuffInfos = [.. buffInfos];
    public void LoadArtifact(ArtifactInfo? artifact) => Artifact = artifact;

    public void LoadDecorateBuff(BuffInfo? frameBuff, BuffInfo? titleBuff, PlayerHeadTitleBuffInfo? titleBuffInfo)
    {
        FrameBuff = frameBuff;
        TitleBuff = titleBuff;
        TitleBuffInfo = titleBuffInfo;
    }

    public void MakeDecorateBuffEffect() => Each(hero => hero.LoadDecorateBuff(FrameBuff, TitleBuff, TitleBuffInfo));
    public void RemoveDecorateBuffEffect() => Each(static hero => hero.LoadDecorateBuff(null, null, null));
    public void MakeBuffEffect() => Each(hero => hero.LoadBuffs(BuffInfos));
    public void RemoveBuffEffect() => Each(static hero => hero.LoadBuffs(null));

    /// <summary>The artifact's talents come on top of the buffs that the heroes already hold.</summary>
    public void MakeArtifactEffect()
    {
        Each(hero => hero.LoadArtifact(Artifact));
        // Appends on every call, so two calls without RemoveArtifactEffect between them leave the
        // talents in twice.
        BuffInfos.AddRange(ArtifactSkills());
    }

    public void RemoveArtifactEffect()
    {
        Each(static hero => hero.LoadArtifact(null));
        // Works the talents out anew and drops one equal entry for each, so Artifact and its
        // unlocked slots must still be those that were added.
        foreach (var skill in ArtifactSkills()) BuffInfos.Remove(skill);
    }

    /// <summary>Lends all of it.</summary>
    public void MakeExtraEffect()
    {
        MakeDecorateBuffEffect();
        MakeBuffEffect();
        MakeArtifactEffect();
    }

    /// <summary>Takes all of it back.</summary>
    public void RemoveExtraEffect()
    {
        RemoveDecorateBuffEffect();
        RemoveBuffEffect();
        RemoveArtifactEffect();
    }

    // A place for a talent may be open and empty.
    IEnumerable<BuffInfo> ArtifactSkills() => Artifact is null ? []
        : Artifact.Skills.Where((talent, slot) => talent is { Skill.Data.IsNullSkill: false } && Artifact.IsSkillUnlock(slot))
            .Select(static talent => talent!.Skill);

    /// <summary>
    /// Skips empty places. The change mustn't add or remove heroes, since that breaks the running
    /// loop.
    /// </summary>
    void Each(Action<HeroInfo> change)
    {
        foreach (var hero in Heros)
            if (hero is not null) change(hero);
    }
}
