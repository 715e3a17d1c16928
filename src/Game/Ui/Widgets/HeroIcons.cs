namespace GameUI;

/// <summary>A hero's picture with frame, stars, level and whatever else its layout has room for.</summary>
public abstract class CommonHeroIconBase : Component
{
    public void SetData(HeroInfo? info) => throw new NotImplementedException();
    public void SetStars(int rank) => throw new NotImplementedException();
    public void SetHP(float hp) => throw new NotImplementedException();
}

/// <summary>Describes the hero while it is held down.</summary>
public sealed class CommonHeroIcon : CommonHeroIconBase;

/// <summary>Opens the hero's page with a click.</summary>
public sealed class CommonHeroIconClick : CommonHeroIconBase;

/// <summary>A pet's picture.</summary>
public sealed class CommonPetIcon : Component
{
    public void SetData(PetInfo info) => throw new NotImplementedException();
}

/// <summary>An artifact's picture.</summary>
public sealed class CommonArtifactIcon : Component
{
    public void SetData(ArtifactInfo? info) => throw new NotImplementedException();
}

/// <summary>A player's picture with name, level and title.</summary>
public class CommonPlayerIcon : Component
{
    public virtual void SetData(PlayerInfo? info) => throw new NotImplementedException();
}
