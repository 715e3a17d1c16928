namespace MiniGame;

/// <summary>The catch game: the player's hero runs to and fro under what falls. It keeps no record.</summary>
public sealed class LittleGameBoard : DialogUI
{
    const int FirstHero = 8001;
    const float PointerSlack = 12, SideTurn = 70;

    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_LittleGame, ["UI/Dialog/Common/MenuBackgroundNoClick", "UI/Dialog/Mail/LittleGameBoard"]) { SortIndex = 0 };

    public Node prepareUI = null!, gameUI = null!, endUI = null!, player = null!;

    /// <summary>Where things fall; its origin is the middle of the ground.</summary>
    public UiRect spawnParent = null!;

    public CharacterStateShow figure = null!;
    public Label timeLeftText = null!, scoreGetText = null!, scoreGetEndText = null!;
    public Template item = null!, sparks = null!;

    /// <summary>The drawings of what falls.</summary>
    public string[] icons = [];

    readonly List<(DropItem Item, Node Picture)> falling = [];

    /// <summary>The round that is on or has just ended.</summary>
    [NotASetting] public LittleGameManager? gameManager { get; private set; }

    public static void Show() => UI.Dialog.ShowUI<LittleGameBoard>(ThisInfo);

    public void ButtonStartGame()
    {
        (prepareUI.Active, endUI.Active, gameUI.Active) = (false, false, true);
        gameManager = new(Random.Shared);
        gameManager.Spawned += ShowItem;
    }

    protected override void OnStart()
    {
        var hero = Client.Hero[Client.Me.AvatarID] ?? Client.Hero[FirstHero]!;
        Template.Build(hero.Model, figure.Stage.characterPos)?.Get<Animator>()?.SetBool("run", true);
    }

    protected override void OnFrame()
    {
        if (gameManager is not { gameEnd: false } game) return;
        int direction = Direction(game.PlayerX);
        game.Pass(Time.Delta, direction);
        player.Position = player.Position with { X = game.PlayerX };
        figure.Stage.characterPos.Angles = new(0, -SideTurn * direction, 0); // the camera faces the figure
        timeLeftText.Text = $"{game.TimeLeft:0.0}";
        scoreGetText.Write(game.ItemGetAmount);
        MoveItems(game.gameEnd);
        if (game.gameEnd) OnGameOver(game.ItemGetAmount);
    }

    /// <summary>By the keys, of which the left one comes first, or else towards the pointer while it is held down.</summary>
    int Direction(float from)
    {
        var input = World.Get<Input>();
        if (input.IsDown(Key.A) || input.IsDown(Key.Left)) return -1;
        if (input.IsDown(Key.D) || input.IsDown(Key.Right)) return 1;
        float way = input.IsDown(PointerButton.Left) ? spawnParent.FromScreen(input.PointerPosition).X - from : 0;
        return Math.Abs(way) > PointerSlack ? Math.Sign(way) : 0;
    }

    void ShowItem(DropItem dropped)
    {
        var picture = item.Build(spawnParent.Node);
        picture.Find("Icon")!.Get<Picture>()!.Path = icons[Random.Shared.Next(icons.Length)];
        falling.Add((dropped, picture));
    }

    void MoveItems(bool isOver)
    {
        foreach (var (dropped, picture) in falling)
        {
            picture.Position = new(dropped.Place, 0);
            if (dropped.IsCaught)
            {
                sparks.Build(spawnParent.Node, burst => burst.Position = picture.Position);
                AudioController.Instance?.SetAudio("ui/coin", false, AudioState.Play);
            }
            if (dropped.IsGone || isOver) picture.Destroy();
        }
        falling.RemoveAll(static shown => shown.Picture.IsDestroyed);
    }

    void OnGameOver(int count)
    {
        Log.Info($"共获得{count}个");
        figure.Stage.characterPos.Angles = default;
        scoreGetEndText.Write(count);
        (gameUI.Active, endUI.Active) = (false, true);
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Reward);
    }
}
