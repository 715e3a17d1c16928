using Game;

namespace GameUI;

/// <summary>A hero's head on a play board: a click lets the player steer that hero.</summary>
public sealed class ChangeControlButton : Component, IClickable
{
    public int index;

    /// <summary>The mark of the steered hero; its motions play whenever it appears.</summary>
    public Node light = null!;

    public Motion headScale = null!;
    public Picture sprHPFG = null!;

    public void OnClick(Pointer pointer) => UIInterface.ChangeControledHere(index);

    public void SetSelected(bool isSelected)
    {
        if (light.Active == isSelected) return;
        light.Active = isSelected;
        headScale.Play(isSelected);
        sprHPFG.Color = isSelected ? DisplayHUD.Green : DisplayHUD.Blue;
    }
}

/// <summary>Lets the player steer the next hero who lives.</summary>
public sealed class ChangeControledHero : Component, IClickable
{
    public void OnClick(Pointer pointer)
    {
        int steered = Hero.currentControledHero?.index ?? 0;
        var next = Hero.Party.Where(static hero => hero.IsAlive).OrderBy(hero => hero.index <= steered).FirstOrDefault();
        if (next == null) return;
        if (next.index == steered) TextTip.Show("场上没有别的英雄了");
        else UIInterface.ChangeControledHere(next.index);
    }
}

/// <summary>Ends the opening battle; in others it isn't there.</summary>
public sealed class SkipButton : Component, IClickable
{
    public void OnClick(Pointer pointer) => (GameManager.ins?.gameModeBase as ISkippableMode)?.SkipTutorial();

    protected override void OnStart() => Node.Active = Client.Game.IsOpening;
}
