using OrvPlugin.UI;

namespace GameUI;

/// <summary>One place for a talent, with the lock that keeps it through a draw where the layout has one.</summary>
public sealed class ArtifactTalentItem : Component
{
    const float FaintLock = 0.3f;

    public SkillLine line = null!;
    public Picture? imgTalentLock;
    public Node lockBg = null!;

    [NotASetting] public bool IsLock
    {
        get;
        set
        {
            field = lockBg.Active = value;
            imgTalentLock.Show(AtlasManager.UIAtlasName, value ? "Icon_UI_Talent_Lock" : "Icon_UI_Talent_Unlock");
        }
    }

    /// <summary>Shows a place of the artifact, with the talent that these have there.</summary>
    public static void Show(SkillLine line, ArtifactInfo info, int slot, List<ArtifactSkillData?> talents)
    {
        if (info.Data.IsMat) line.SetEmpty("材料神器没有天赋");
        else if (!info.IsSkillUnlock(slot)) line.SetEmpty($"升级至{info.GetUnLockLevel(slot)}级后解锁该天赋槽");
        else if (talents.ElementAtOrDefault(slot) is { } talent)
        {
            line.SetData(talent.Skill, talent.Rating.NormalFrame);
            line.txtName.Write(talent.FullName);
        }
        else line.SetEmpty("尚无天赋");
    }

    /// <summary>The lock is faint where there is no talent to keep yet.</summary>
    public void SetOpen(bool isOpen) => imgTalentLock.SetAlpha(isOpen ? 1 : FaintLock);

    public void TalentLockButton()
    {
        World.Get<UiSystem>().ForgetPress(); // the second press of two would undo the first
        Node.GetAbove<ArtifactTalentList>()!.ToggleLock(this);
    }
}

/// <summary>The three talents of an artifact or of a draw, and which of them the player has locked.</summary>
public sealed class ArtifactTalentList : Component
{
    ArtifactInfo? artifact;

    public ArtifactTalentItem[] items = [];

    /// <summary>The player has set or taken off a lock.</summary>
    public Signal Changed { get; } = new();

    [NotASetting] public int[] Locked
    {
        get => [.. Enumerable.Range(0, items.Length).Where(slot => items[slot].IsLock)];
        set
        {
            for (int slot = 0; slot < items.Length; slot++) items[slot].IsLock = value.Contains(slot);
        }
    }

    public static void OfferLocks() => NoticeTip.Show(new("当前天赋锁不足，是否购买天赋锁？", BuyTalentLockDialog.Show));

    /// <summary>Shows its own talents. Locks stay as long as it is the same artifact and the player has enough of them.</summary>
    public void SetInfo(ArtifactInfo info)
    {
        Locked = info == artifact ? [.. Locked.Where(info.IsSkillUnlock)] : [];
        Show(info, info.Skills);
        if (Client.Me.TalentLock.Amount >= Locked.Length) return;
        TextTip.Show("天赋锁不足，已打开被锁天赋！");
        Locked = [];
    }

    public void Show(ArtifactInfo info, List<ArtifactSkillData?> talents)
    {
        artifact = info;
        for (int slot = 0; slot < items.Length; slot++)
        {
            ArtifactTalentItem.Show(items[slot].line, info, slot, talents);
            items[slot].SetOpen(info.IsSkillUnlock(slot));
        }
    }

    public void ToggleLock(ArtifactTalentItem item)
    {
        if (!artifact!.IsSkillUnlock(Array.IndexOf(items, item))) TextTip.Show("未解锁该天赋，不可使用天赋锁");
        else if (!item.IsLock && Locked.Length >= Client.Me.TalentLock.Amount) OfferLocks();
        else
        {
            item.IsLock = !item.IsLock;
            Changed.Send();
        }
    }
}

/// <summary>Three talents as small pictures; places that aren't open show a lock.</summary>
public sealed class ArtifactTalentIcons : Component
{
    public Picture[] icons = [], frames = [], locks = [];

    /// <summary>Without talents the frames stay empty.</summary>
    public void Show(ArtifactInfo info, List<ArtifactSkillData?>? talents)
    {
        for (int slot = 0; slot < icons.Length; slot++)
        {
            var talent = info.IsSkillUnlock(slot) ? talents?.ElementAtOrDefault(slot) : null;
            icons[slot].Show(talent?.Skill.Data.Icon);
            locks[slot].SetShown(talents is not null && !info.IsSkillUnlock(slot));
            if (talent is null) frames[slot].ShowFrame(0);
            else frames[slot].Show(talent.Rating.NormalFrame);
            var frame = frames[slot].Node;
            frame.GetOrAdd<HeldTip>().Show = () => talent is null ? null : SkillInfoTipDialog.Show(talent, frame);
        }
    }
}

/// <summary>An artifact's talents for the dialog that exchanges them; it lists only places that are open and filled.</summary>
sealed class ArtifactTalents(ArtifactInfo artifact) : ITalentOwner
{
    public List<TalentLook> InUse => Slots.ConvertAll(slot => TalentLook.Of(artifact.Skills[slot]!));
    public List<TalentLook> Discarded => artifact.DiscardedTalents!.ConvertAll(static talent => TalentLook.Of(talent.data));

    List<int> Slots => [.. artifact.OpenSlots.Where(slot => artifact.Skills[slot] is not null)];

    public ItemAmount CostOf(int discardedIndex, int nowIndex) => new(Client.Item.Gem, artifact.Data.Rating.ExchangeCostGem);

    public void Exchange(int discardedIndex, int nowIndex, Action<bool> onDone) =>
        artifact.ExchangeTalents(artifact.DiscardedTalents![discardedIndex].index, Slots[nowIndex], onDone);
}
