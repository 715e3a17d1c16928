namespace Game;

/// <summary>Its user is out of sight between two moments of the skill, or until that ends.</summary>
public sealed class Stealth : SkillBaseAssist
{
    public float DisappearTime;
    public SkillArg AppearTime = new();

    /// <summary>Whether the user's clip waits meanwhile.</summary>
    public bool PauseCharaAnim;

    CharacterCom? hidden;
    float originSpeed;

    protected override void OnCreate() => skillBase.doSkillSpawned += () =>
    {
        if (DisappearTime > 0) skillBase.After(DisappearTime, Hide);
        else Hide();
        skillBase.After(AppearTime.Value(skillBase), Show);
    };

    protected override void OnDisable() => Show();

    void Hide()
    {
        hidden = User;
        SetVisible(User, false);
        if (PauseCharaAnim) (originSpeed, User.characterState.animator.Speed) = (User.characterState.animator.Speed, 0);
    }

    // A state that the user has entered meanwhile has set a speed of its own.
    void Show()
    {
        if (hidden is { IsDestroyed: false })
        {
            SetVisible(hidden, true);
            if (PauseCharaAnim && hidden.characterState.animator is { Speed: 0 } clips) clips.Speed = originSpeed > 0 ? originSpeed : 1;
        }
        hidden = null;
    }

    static void SetVisible(CharacterCom character, bool visible)
    {
        character.characterRenderer.MainRenderer.Visible = visible;
        foreach (var weapon in character.characterRenderer.Weapons) weapon.Visible = visible;
    }
}
