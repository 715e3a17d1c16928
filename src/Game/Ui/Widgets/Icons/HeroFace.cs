using OrvPlugin.UI;

namespace GameUI;

/// <summary>The picture of any hero of the game data: in the frame of its rating when the player has it, else grey.</summary>
public sealed class HeroFace : Component
{
    public Picture sprGround = null!, sprIcon = null!, sprFrame = null!, sprRace = null!;
    public Fade look = null!;

    public void SetData(HeroData hero)
    {
        SetData(hero, hero.MyInfo?.Rating.Data.Frame ?? hero.Icon.Frame);
        if (hero.MyInfo is null) sprIcon.Cut = PictureCut.Corners; // as the frame of a soul stone is
        look.Grey = hero.MyInfo is null;
    }

    /// <summary>The same in a given frame.</summary>
    public void SetData(HeroData hero, SpriteData frame)
    {
        sprIcon.Show(hero.Icon.Content);
        sprIcon.Cut = PictureCut.None;
        sprFrame.Show(frame);
        sprGround.ShowGroundOf(frame);
        sprRace.Show(hero is PetData or { Ethnic: EthincType.None } ? null : RaceIcon(hero));
    }

    public static SpriteData RaceIcon(HeroData hero) =>
        new() { AtlasName = AtlasManager.UIAtlasName, SpriteName = $"Icon_Race_{(int)hero.Ethnic}" };
}

public static class HeroFaces
{
    /// <summary>Shows a team's heroes, without its pet, and hides the faces that are left over.</summary>
    public static void ShowHeroes(this HeroFace[] faces, IEnumerable<HeroInfo?> team) => faces.ShowEach(
        [.. team.OfType<HeroInfo>().Where(static hero => !hero.IsPet)],
        static (HeroFace face, HeroInfo hero) => face.SetData(hero.Data, hero.GetIcon().Frame));
}
