using System.Numerics;
using OrvPlugin.UI;

namespace GameUI;

/// <summary>A hero's picture with frame, stars, level and whatever else its layout has room for.</summary>
public abstract class CommonHeroIconBase : Component
{
    const float StarOverlap = 2;

    /// <summary>What is shown only while there is a hero.</summary>
    public Node? widget { get; set; }

    public Picture sprIcon { get; set; } = null!;
    public Picture? sprFrame { get; set; }

    /// <summary>What lies behind the hero, as it belongs to the frame.</summary>
    public Picture? sprGround { get; set; }

    public Picture? sprCareer { get; set; }
    public Picture? imgBadge { get; set; }
    public Picture? ImgRace { get; set; }
    public Label? labLevel { get; set; }
    public Label? labName { get; set; }
    public Label? labBattlePower { get; set; }
    public Label? txtBadgeLevel { get; set; }
    public Label? TxtEnergy { get; set; }
    public ProgressBar? barHP { get; set; }

    /// <summary>The stars are the pictures right below this.</summary>
    public Node? sprStars { get; set; }

    /// <summary>Whether the life that is left in the conquest is shown.</summary>
    public bool showHP { get; set; }

    public Node? goWorking { get; set; }
    public Node? badgeLevel { get; set; }

    /// <summary>The badge's sizes by its type.</summary>
    public Vector2[] badgeSize { get; set; } = [];

    /// <summary>Who is shown; a pet as well.</summary>
    [NotASetting] public HeroInfo? info { get; private set; }

    public void SetData(HeroInfo? info)
    {
        this.info = info;
        if (info is not null) ShowHero(info);
        if (widget != null) widget.Active = info is not null;
        bool hasRace = info is { IsPet: false } && (int)info.Data.Ethnic != 0;
        if (hasRace && ImgRace != null) ImgRace.Show(AtlasManager.UIAtlasName, $"Icon_Race_{(int)info!.Data.Ethnic}");
        ImgRace.SetShown(hasRace);
        SetPetEnergy();
    }

    /// <summary>Shows so many stars in the middle; more than there is room for change nothing.</summary>
    public void SetStars(int rank)
    {
        if (sprStars == null || rank > sprStars.Children.Count) return;
        for (int i = 0; i < sprStars.Children.Count; i++)
        {
            var star = sprStars.Children[i];
            star.Active = i < rank;
            if (i < rank) star.Position = star.Position with { X = (i - (rank - 1) * 0.5f) * (star.Rect!.Size.X - StarOverlap) };
        }
    }

    public void SetPetEnergy()
    {
        if (info is null) return;
        TxtEnergy.SetShown(info.IsPet);
        if (info is PetInfo pet) TxtEnergy.Write(pet.PetEnergy.NowValue);
    }

    public void SetHP(float hp)
    {
        barHP.SetShown(true);
        if (barHP != null) barHP.Value = hp;
    }

    void ShowHero(HeroInfo info)
    {
        var icon = info.GetIcon();
        sprIcon.Show(icon.Content);
        sprFrame.Show(icon.Frame);
        sprGround.ShowGroundOf(icon.Frame);
        SetStars(icon.Rank ?? 0);
        sprCareer.Show(info.Data.Career?.Icon);
        labName.Write(Label.Escape(info.Data.Name) + icon.RatingSuffix); // players name their pets
        ShowBadge(info.SoulBadge);
        if (icon.Level is { } level) labLevel.Write(level); else labLevel.Write("");
        if (showHP) SetHP(info.ConquestLife);
        else barHP.SetShown(false);
        if (labBattlePower != null) labBattlePower.WriteLarge(info.BattlePoint);
        if (goWorking != null) goWorking.Active = info.IsWorking;
    }

    void ShowBadge(SoulBadgeInfo? badge)
    {
        if (imgBadge == null) return;
        bool isShown = badge is not null && badge.GetIsUnlock();
        imgBadge.SetShown(isShown);
        if (badgeLevel != null) badgeLevel.Active = isShown;
        if (!isShown) return;
        imgBadge.Show(badge!.GetAtlasName(), badge.GetSpriteName());
        if (badge.GetBadgeType() <= badgeSize.Length) imgBadge.Node.Rect!.Size = badgeSize[badge.GetBadgeType() - 1];
        txtBadgeLevel.Write(badge.GetBadgeLevel());
    }
}

/// <summary>Describes the hero while it is held down.</summary>
public sealed class CommonHeroIcon : CommonHeroIconBase
{
    /// <summary>Where the tip stands; without it there is none.</summary>
    public Node? infoPos { get; set; }

    protected override void OnCreate()
    {
        if (infoPos != null)
            Node.GetOrAdd<HeldTip>().Show = () => info is null ? null : HeroInfoTipDialog.Show(new EnemyDef(info), infoPos);
    }
}

/// <summary>Shows with a click all that the hero has grown, whoever owns it.</summary>
public sealed class CommonHeroIconClick : CommonHeroIconBase, IClickable
{
    public void OnClick(Pointer pointer)
    {
        if (info is PetInfo pet) PetDetailDialog.Show(pet);
        else if (info is not null) HeroInfoDetailsDialog.Show(info);
    }
}

public static class HeroCards
{
    /// <summary>Shows all members of a team and hides the cards that are left over.</summary>
    public static void ShowTeam(this IReadOnlyList<CommonHeroIconBase> cards, IEnumerable<HeroInfo?>? team) =>
        cards.ShowEach([.. team?.OfType<HeroInfo>() ?? []], static (CommonHeroIconBase card, HeroInfo hero) => card.SetData(hero));
}
