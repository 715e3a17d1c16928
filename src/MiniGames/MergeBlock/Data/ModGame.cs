namespace MergeBlock;

public enum GameMode { Normal = 1, Endless, Tutorial }

/// <summary>Which game is played and how its blocks look, and the player's records and first times.</summary>
public sealed class ModGame : ClientModule
{
    public const int LowestStart = 5;
    const int NumeralGoal = 25, LetterGoal = 26, SkinsApart = 6;

    readonly List<BlockInfo> CurIcons = [];

    public GameMode Mode { get; set; } = GameMode.Normal;

    /// <summary>Whether the tutorial leads on to a normal game or an endless one.</summary>
    public bool IsNormal { get; set; } = true;

    /// <summary>The mode of the game that is played, or that the tutorial leads on to.</summary>
    public GameMode RealMode => IsNormal ? GameMode.Normal : GameMode.Endless;

    public bool IsTutorial => Mode == GameMode.Tutorial;

    /// <summary>The highest number of the next normal game's first row. It may have been paid for, so it outlasts the visit.</summary>
    public int InitNumber { get => Host.Save["InitNumber"].OptInt(LowestStart); set => Host.Save["InitNumber"] = value; }

    /// <summary>The same for the chosen mode's next game.</summary>
    public int StartNumber => Mode == GameMode.Normal ? InitNumber : LowestStart;

    /// <summary>The goal of the normal game.</summary>
    public int MaxCount => HasLetters ? LetterGoal : NumeralGoal;

    /// <summary>Whether the blocks wear the skin of the letters, which has clasps of its own.</summary>
    public bool IsStarSkin => Mode != GameMode.Endless && ClientData.Package.SelectBlockTheme == ItemType.Theme_Bag;

    public bool GameOver_Normal => Kept(GameMode.Normal) is null;

    public bool TutorialFinished { get => Flag("TutorialFinished"); set => Host.Save["TutorialFinished"] = value; }
    public bool UnlockTimer { get => Flag("UnlockTimer"); set => Host.Save["UnlockTimer"] = value; }
    public bool UnlockSaw { get => Flag("UnlockSaw"); set => Host.Save["UnlockSaw"] = value; }

    /// <summary>Whether the player has rated the game.</summary>
    public bool Judged { get => Flag("Judged"); set => Host.Save["Judged"] = value; }

    /// <summary>Whether a key, which pays for a skin, has been won and not yet spent.</summary>
    public bool GetKey { get => Flag("GetKey"); set => Host.Save["GetKey"] = value; }

    public int FinishedGames { get => Host.Save["FinishedGames"].OptInt(0); set => Host.Save["FinishedGames"] = value; }

    // Records keep the better of what they have and what they are given.
    public int BestNumber
    {
        get => Host.Save["BestNumber"].OptInt(LowestStart);
        set => Host.Save["BestNumber"] = Math.Max(BestNumber, value);
    }

    public int EndlessBestNumber
    {
        get => Host.Save["EndlessBestNumber"].OptInt(0);
        set => Host.Save["EndlessBestNumber"] = Math.Max(EndlessBestNumber, value);
    }

    /// <summary>The most goals of one game.</summary>
    public int MaxCount26 { get => Host.Save["MaxCount25"].OptInt(0); set => Host.Save["MaxCount25"] = Math.Max(MaxCount26, value); }

    /// <summary>The fewest seconds to a game's first goal; numbers and letters have one each.</summary>
    public int BestFirst26Time
    {
        get => Host.Save[$"BestFirst{MaxCount}Time"].OptInt(int.MaxValue);
        set => Host.Save[$"BestFirst{MaxCount}Time"] = Math.Min(BestFirst26Time, value);
    }

    public int BestScore => Mode == GameMode.Endless ? ClientData.GameData.EndlessBestScore : ClientData.GameData.BestScore;

    /// <summary>The mode's game that was begun and hasn't ended.</summary>
    public JObject? Kept(GameMode mode) => GetPath(mode) is { } path ? Host.Save[path] as JObject : null;

    /// <summary>Keeps a game as its blocks lie. The tutorial isn't kept, and leaves the player's own games alone.</summary>
    public void Keep(GameManager game)
    {
        if (GetPath(game.Mode) is not { } path) return;
        Host.Save[path] = game.ToRecord();
        Host.Save["LastMode"] = (int)game.Mode;
    }

    public void Forget(GameMode mode)
    {
        if (GetPath(mode) is { } path) Host.Save[path] = "";
    }

    /// <summary>Whether the blocks read letters in place of their numbers.</summary>
    public bool ReadsLetters => HasLetters && Mode == GameMode.Normal;

    static bool HasLetters => ClientData.Package.SelectThemeBag == EThemeBagType.letter;

    // Before any screen listens, so that those find the new skins.
    public override void LoadData()
    {
        IsNormal = Host.Save["LastMode"].OptInt(0) != (int)GameMode.Endless || Kept(GameMode.Endless) is null;
        Mode = RealMode;
        EventManager.RefreshBlockSkin.Register((_, _) => Init());
        EventManager.ChangeThemeBag.Register((_, _) => Init());
    }

    /// <summary>Chooses the skins for the mode. The endless game always has the first ones.</summary>
    public void Init()
    {
        bool isEndless = Mode == GameMode.Endless;
        CurIcons.Clear();
        CurIcons.AddRange(Enumerable.Range(1, isEndless ? NumeralGoal : LetterGoal).Select(number =>
            ClientData.Item.Skins[isEndless ? (int)ItemType.Block_1 * 100 + number : ClientData.Package.BlockShowPackageId(number)]));
    }

    /// <summary>Numbers beyond the skins borrow one by chance, but none that one of the six numbers before them has.</summary>
    public BlockInfo SkinOf(int number)
    {
        while (CurIcons.Count < number)
        {
            var free = CurIcons.Take(NumeralGoal).Except(CurIcons.TakeLast(SkinsApart)).ToList();
            CurIcons.Add(free[Random.Shared.Next(free.Count)]);
        }
        return CurIcons[number - 1];
    }

    /// <summary>What a block reads: its number, or its letter.</summary>
    public string TextOf(int number) => ReadsLetters ? LetterOf(number) : $"{number}";

    public static string LetterOf(int number) => $"{(char)('A' + number - 1)}";

    static string? GetPath(GameMode mode) => mode switch
    {
        GameMode.Normal => "SaveData",
        GameMode.Endless => "EndlessData",
        _ => null,
    };

    static bool Flag(string key) => Host.Save[key].OptBool(false);
}
