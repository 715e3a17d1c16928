namespace GameUI;

/// <summary>Gives a button the red dot of the rank of the hero on the character board, which limits the talents.</summary>
public sealed class TalentButton : Component
{
    public CommonRedPoint redPoint = null!;

    protected override void OnEnable() => redPoint.SetData(CharacterBoard.ShowHeroInfo.Rank.NotifyMark);
}
