using Game;

namespace GameUI;

/// <summary>One hero's slot on a play board: its head, its life with what works on it, and its main skill.</summary>
public sealed class HeroInfoButton : Component
{
    public Picture sprGround = null!, sprHero = null!, sprFrame = null!;
    public Label labLevel = null!;
    public ChangeControlButton head = null!;
    public HUDProgressBase life = null!;
    public SkillButton skill = null!;

    /// <summary>An empty place isn't shown.</summary>
    public void SetData(HeroInfo? hero)
    {
        Node.Active = hero is not null;
        if (hero is null) return;
        var icon = hero.GetIcon();
        sprHero.Show(icon.Content);
        sprFrame.Show(icon.Frame);
        sprGround.ShowGroundOf(icon.Frame);
        labLevel.Write(hero.Level.Level);
        skill.skillIndex = hero.MainSkill;
        skill.SetSkillActive(true);
        this.SetGrey(false);
    }

    /// <summary>Shows who comes into this place next, unhurt and with their own skill, while nobody stands there yet.</summary>
    public void Announce(HeroInfo? hero)
    {
        SetData(hero);
        life.characterHealth = null;
        skill.skillInfo = null;
        skill.sprSkill.Show(hero?.Skills[hero.MainSkill].Data.Icon);
    }

    public void ShowDead()
    {
        this.SetGrey(true);
        skill.ThisDied();
    }
}
