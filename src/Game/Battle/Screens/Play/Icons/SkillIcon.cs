using Game;

namespace GameUI;

/// <summary>One icon of a <see cref="SkillIconManager"/>, whose ring runs down with its time.</summary>
public sealed class SkillIcon : Component
{
    /// <summary>What lasts longer has no countdown.</summary>
    const float LongestCounted = 10000;

    SkillIconManager iconManager = null!;
    float time, timer;
    bool needDisable;

    public Picture Icon = null!, Frame = null!;
    public Picture? CdTag;

    /// <summary>The picture that it was made for, and the one that it shows.</summary>
    public int InitId { get; private set; }
    public int IconId { get; private set; }

    /// <summary>The row of its skill; null for a buff's.</summary>
    public int? SkillId { get; private set; }

    public void Init(SkillIconManager strip, int iconId, int? skillId)
    {
        iconManager = strip;
        InitId = iconId;
        SkillId = skillId;
        needDisable = false;
        ShowPicture(iconId);
        RefreshCd(0);
    }

    public void DisableByTime(float seconds)
    {
        needDisable = true;
        RefreshCd(seconds);
    }

    public void RefreshCd(float seconds)
    {
        time = seconds;
        timer = 0;
        CdTag?.Filled = 0;
    }

    public void ShowPicture(int iconId)
    {
        IconId = iconId;
        Icon.Show(Client.Icon[iconId]);
        Frame.SetShown(false);
    }

    /// <summary>Shows its first picture again; after a pet's skill, in the frame of that.</summary>
    public void Revert()
    {
        int changed = IconId;
        ShowPicture(InitId);
        if (Client.Pet.GetPetSkill(changed) is null) return;
        Frame.Show(Client.Pet.GetPetSkillIconSpriteByData(changed));
        Frame.SetShown(true);
    }

    protected override void OnFrame()
    {
        if (time is <= 0 or > LongestCounted) return;
        if (!CharacterBuff.StandStill) timer += Time.Delta;
        CdTag?.Filled = Math.Max(1 - timer / time, 0);
        if (timer > time && needDisable) iconManager.Hide(this);
    }
}
