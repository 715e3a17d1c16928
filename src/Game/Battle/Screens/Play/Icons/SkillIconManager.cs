/*
 * Runs on the events of one character, which Init subscribes to and Detach lets go of. Shown icons
 * are kept in two maps, buffs under their icon id and skills under their data id, so a repeated
 * event finds the icon that is there. An icon leaves through Hide, when its buff is removed, its
 * own countdown ends or the character dies, and then waits in a queue until AddIcon uses it again.
 */
using Game;

namespace GameUI;

/// <summary>The strip of small icons for what works on a character: its buffs, and its skills while they last.</summary>
public sealed class SkillIconManager : Component
{
    /// <summary>Which of a skill's numbers says how long its icon stays.</summary>
    const int TimeArgIndex = 4;

    readonly Queue<SkillIcon> DisableIcons = [];
    readonly Dictionary<int, SkillIcon> SkillIconsDic = [], BuffIconDic = [];
    CharacterCom? character;
    (SkillIcon Icon, DelayedCall Call)? pendingRevert;

    public Template icon = null!;

    public bool IsEmpty => SkillIconsDic.Count + BuffIconDic.Count == 0;

    /// <summary>Shows what works on this character from now on, and no more of the last one.</summary>
    public void Init(CharacterCom owner)
    {
        // Must come before the field is overwritten, as it unsubscribes from the character stored
        // there.
        Detach();
        HideAll(null);
        character = owner;
        owner.characterBuff.OnBuffIconAdd += OnBuffIconAdd;
        owner.characterBuff.OnBuffIconRemove += OnBuffIconRemove;
        owner.characterSkill.OnSkillIconAdd += OnSkillIconAdd;
        owner.characterSkill.OnSkillIconChanged += OnSkillIconChanged;
        owner.characterHealth.doDeath += HideAll;
    }

    /// <summary>Takes an icon out of the strip and keeps it for the next.</summary>
    public void Hide(SkillIcon shown)
    {
        // The icon may soon stand for something else, and a late revert would change that one's
        // picture.
        if (pendingRevert?.Icon == shown) DropRevert();
        (shown.SkillId is null ? BuffIconDic : SkillIconsDic).Remove(shown.SkillId ?? shown.InitId);
        shown.Node.Active = false;
        DisableIcons.Enqueue(shown);
    }

    protected override void OnDestroy() => Detach();

    static int IdOf(SkillBase skill) => skill.skillInfo.ClientInfo!.Data.ID;

    void Detach()
    {
        if (character == null) return;
        character.characterBuff.OnBuffIconAdd -= OnBuffIconAdd;
        character.characterBuff.OnBuffIconRemove -= OnBuffIconRemove;
        character.characterSkill.OnSkillIconAdd -= OnSkillIconAdd;
        character.characterSkill.OnSkillIconChanged -= OnSkillIconChanged;
        character.characterHealth.doDeath -= HideAll;
    }

    void HideAll(CharacterCom? murderer)
    {
        // Hide removes from these maps, so the loop runs over a copy.
        foreach (var shown in SkillIconsDic.Values.Concat(BuffIconDic.Values).ToList()) Hide(shown);
    }

    void OnBuffIconAdd(float time, int iconId)
    {
        // A buff that is added again restarts the countdown of its icon; a time of 0 leaves it
        // without one until the buff is removed.
        if (!BuffIconDic.TryGetValue(iconId, out var shown)) shown = BuffIconDic[iconId] = AddIcon(iconId, null);
        shown.DisableByTime(time);
    }

    void OnBuffIconRemove(int iconId)
    {
        if (BuffIconDic.TryGetValue(iconId, out var shown)) Hide(shown);
    }

    void OnSkillIconAdd(SkillBase skill, int iconId)
    {
        // A passive skill gets 0 only to pass the null check; it is given no countdown, so its
        // icon stays.
        float? time = skill.skillInfo.isPassive ? 0 : skill.skillInfo.args.ElementAtOrDefault(TimeArgIndex);
        if (time is null) return;
        int id = IdOf(skill);
        if (!SkillIconsDic.TryGetValue(id, out var shown)) shown = SkillIconsDic[id] = AddIcon(iconId, id);
        if (!skill.skillInfo.isPassive) shown.DisableByTime(time.Value);
    }

    void OnSkillIconChanged(SkillBase skill, int iconId, float time)
    {
        if (!SkillIconsDic.TryGetValue(IdOf(skill), out var shown)) return;
        shown.ShowPicture(iconId);
        // Without a time the new picture stays. With 3, the ring runs for 3 seconds and the first
        // picture then returns.
        if (time <= 0) return;
        DropRevert();
        pendingRevert = (shown, After(time, shown.Revert));
        shown.RefreshCd(time);
    }

    void DropRevert()
    {
        pendingRevert?.Call.Cancel();
        pendingRevert = null;
    }

    SkillIcon AddIcon(int iconId, int? skillId)
    {
        var added = DisableIcons.TryDequeue(out var kept) ? kept : icon.Build(Node).Get<SkillIcon>()!;
        added.Init(this, iconId, skillId);
        // Puts a reused icon last too, so the strip keeps the order of adding.
        added.Node.SiblingIndex = Node.Children.Count - 1;
        added.Node.Active = true;
        return added;
    }
}
