using System.Globalization;
using Game;

namespace GameUI;

public enum SkillType { Normal, Artifact }

/// <summary>The main skill of a hero, or an artifact's. This half shows whether it is ready; the other casts it.</summary>
public sealed partial class SkillButton : Component
{
    /// <summary>A cooldown longer than this is as good as endless, and shows no number.</summary>
    const float LongestShown = 1000;

    static readonly Color cooling = new(0.62f, 0.62f, 0.62f); // or its rays would read as part of the number

    int shownTenths;

    /// <summary>The shade of the cooldown, and the seconds that are left of it.</summary>
    public Picture cdTag = null!;
    public Label cdTimeLabel = null!;

    /// <summary>Shown while an aimed cast is under way.</summary>
    public Node lockTag = null!;

    /// <summary>Shown while a press waits until the hero is free.</summary>
    public Node keptTag = null!;

    /// <summary>Takes the skill's picture, where the button has no other.</summary>
    public Picture? sprSkill;

    /// <summary>The flash at the end of a cooldown, which ends by itself, and the light that stays while the skill is ready.</summary>
    public Node? goSkillLight, goCDOverLight;

    /// <summary>The marks of the steered hero, of a passive skill in force, and of a skill that the hero doesn't have yet.</summary>
    public Node? IconControled, passiveEffect, goUnlearned;

    public int heroIndex;
    public SkillType whoSkill;

    /// <summary>Its place among the hero's skills.</summary>
    [NotASetting] public int skillIndex;

    [NotASetting]
    public CharacterSkillSlot? skillInfo
    {
        get;
        set
        {
            field = value;
            if (value is null) return;
            sprSkill.Show(value.clientInfo?.Data.Icon);
            goUnlearned?.Active = !value.unlocked;
        }
    }

    public bool isDied { get; private set; }

    bool TakesInput => skillInfo is { currentCD: <= 0 } && !isDied && !lockTag.Active;

    public void UnlockSkill() => lockTag.Active = false;
    public void ChangeControled() => IconControled?.Active = Hero.HeroList[heroIndex] is { isControled: true };

    public void ThisDied()
    {
        isDied = true;
        SetSkillActive(false);
    }

    public void SetSkillActive(bool active)
    {
        if (active) isDied = false;
        else
        {
            skillInfo = null;
            lockTag.Active = false;
        }
        Get<Button>()!.Usable = active;
    }

    /// <summary>"4" while more than a second is left, then "0.9", and never "0.0".</summary>
    public static string CooldownText(float seconds) => seconds switch
    {
        <= 0 or > LongestShown => "",
        <= 1 => (MathF.Ceiling(seconds * 10) / 10).ToString("0.0", CultureInfo.InvariantCulture),
        _ => LayoutParts.TextOf((int)MathF.Ceiling(seconds)),
    };

    protected override void OnStart() => ChangeControled();

    protected override void OnFrame()
    {
        if (whoSkill == SkillType.Artifact && skillInfo is { } slot) RunArtifact(slot);
        ShowCooldown(skillInfo is { unlocked: true } ? skillInfo.currentCD : 0);
        passiveEffect?.Active = skillInfo is { isPassive: true, isActive: true };
        keptTag.Active = skillInfo is { Wish: not null } && !lockTag.Active && GameManager.ins is { gameIsOver: false };
        goCDOverLight?.Active = TakesInput && !keptTag.Active && skillInfo is { unlocked: true, isPassive: false };
        if (pressing) KeepAiming();
    }

    // An artifact belongs to no character who would count its cooldown or cast it.
    void RunArtifact(CharacterSkillSlot slot)
    {
        if (GameManager.ins is not { NotInBattle: false, gameIsOver: false, holdGame: false } battle) return;
        slot.UpdateCd(Time.Delta);
        if (battle.AutoUseSkill) CastArtifact(slot);
        else slot.Wish?.Invoke();
    }

    void ShowCooldown(float left)
    {
        if (left <= 0 && cdTag.Filled > 0 && skillInfo is not null) goSkillLight?.Active = true;
        cdTag.Filled = left > 0 ? left / skillInfo!.CD : 0;
        sprSkill?.Color = left > 0 ? cooling : Color.White;
        int tenths = left <= 0 ? 0 : left <= 1 ? (int)MathF.Ceiling(left * 10) : 10 * (int)MathF.Ceiling(left);
        if (tenths != shownTenths)
        {
            shownTenths = tenths;
            cdTimeLabel.Text = CooldownText(left);
        }
    }
}
