namespace Game.Tests.Hero;

/// <summary>The board of a hero, opened at one of its pages.</summary>
static class HeroPages
{
    public const int LingXiao = 8001, HongLing = 8002, LuMing = 8027;

    public static CharacterBoard Board => CharacterBoard.instance!;

    /// <summary>The hero whom it shows.</summary>
    public static HeroInfo Hero => CharacterBoard.ShowHeroInfo;

    public static SignedInStage Open(Account account, int hero, int page = 0)
    {
        var stage = new SignedInStage(account);
        CharacterBoard.Show(Client.Hero[hero]!.CreateHeroInfo(), page);
        stage.Run(1);
        return stage;
    }
}
