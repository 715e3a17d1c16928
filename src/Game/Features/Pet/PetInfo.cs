namespace GameClient;

/// <summary>A pet that the player owns; in teams and icons it stands for a hero.</summary>
public partial class PetInfo : HeroInfo
{
    public override bool IsPet => true;
}
