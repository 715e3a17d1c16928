namespace GameUI;

/// <summary>Folds a group of entries away and out again. While they are away, its red dot speaks for them.</summary>
public abstract class GroupToggle : Component, IClickable
{
    const float LookSeconds = 0.25f;

    public TopRightMenuEffect effectList = null!;
    public CommonRedPoint redPoint = null!;
    bool isActive = true;

    /// <summary>Whether the group is out.</summary>
    [NotASetting] public bool value { get => isActive; set => SetValue(value); }

    public virtual void SetValue(bool isOpen)
    {
        isActive = isOpen;
        effectList.SetMenuEffect(isOpen ? TopRightButtonEffect.Open : TopRightButtonEffect.Close);
        ShowDot();
    }

    public virtual void OnClick(Pointer pointer) => value = !value;

    protected override void OnCreate()
    {
        effectList.Toggle = this;
        Every(LookSeconds, ShowDot);
    }

    protected override void OnEnable() => value = true;

    void ShowDot() => redPoint.SetRedPoint(!isActive && effectList.HasNews);
}
