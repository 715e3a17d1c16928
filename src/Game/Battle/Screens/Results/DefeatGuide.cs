namespace GameUI;

/// <summary>Leads from a defeat to the city, and there to a screen on which the player can grow.</summary>
public sealed class DefeatGuide : Component
{
    GuideData way = null!;

    public Picture Icon = null!;
    public Label labName = null!, labWhy = null!;

    public void SetData(GuideData guide)
    {
        way = guide;
        labName.Text = guide.Name;
        labWhy.Text = guide.Description;
        Icon.Show(guide.Icon);
    }

    public void Go() =>
        UI.Interface.BackToMainToGuide(() => TaskGoToButton.Follow(way.GotoViewName, way.GotoViewArgs, isOver: false));
}
