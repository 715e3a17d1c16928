/*
 * Runs the screen of the catch game from the start button to the result. ButtonStartGame makes a
 * new round, and its Spawned event has ShowItem build a FallingItem for each drop. Each frame,
 * OnFrame turns input into a direction, lets the round pass by it, and then copies the round's
 * state to the player, the items and the clock. The round decides what is caught; the board only
 * reads that and shows it.
 */
namespace MiniGame;

/// <summary>The catch game: the player's hero runs to and fro under what falls. It keeps no record.</summary>
public sealed class LittleGameBoard : DialogUI
{
    const int LastSeconds = 3, ShortestStreak = 2, HighestNote = 11;
    const float SideTurn = 70;

    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_LittleGame, [MenuBackground, "UI/Dialog/Mail/LittleGameBoard"]) { SortIndex = 0 };

    readonly List<FallingItem> falling = [];
    int secondsShown;

    public Node prepareUI = null!, gameUI = null!, player = null!;
    public Tally endUI = null!;

    /// <summary>Where things fall; its origin is the middle of the ground.</summary>
    public UiRect spawnParent = null!;

    public CharacterStateShow figure = null!;
    public Basket basket = null!;
    public Label timeLeftText = null!, scoreGetText = null!, streakText = null!, bestText = null!;
    public Template item = null!;

    /// <summary>The drawings of what falls.</summary>
    public string[] icons = [];

    /// <summary>The color of the last seconds.</summary>
    public Color hurry;

    /// <summary>The round that is on or has just ended.</summary>
    [NotASetting] public LittleGameManager? gameManager { get; private set; }

    static Memory Kept => UI.Dialog.Remember<Memory>();

    public static void Show() => UI.Dialog.ShowUI<LittleGameBoard>(ThisInfo);

    public void ButtonStartGame()
    {
        prepareUI.Active = false;
        endUI.Node.Active = false;
        gameUI.Active = true;
        basket.Empty();
        scoreGetText.Write(0);
        // One above LastSeconds, so that the first call comes once the time left rounds up to 3.
        secondsShown = LastSeconds + 1;
        timeLeftText.Color = Color.White;
        gameManager = new(Random.Shared);
        gameManager.Spawned += ShowItem;
    }

    protected override void OnStart()
    {
        Template.Build(Client.Me.Figure.Model, figure.Stage.characterPos)?.Get<Animator>()?.SetBool("run", true);
    }

    protected override void OnFrame()
    {
        float direction = 0;
        // The frame in which gameEnd turns true still runs through this block; later ones skip it,
        // so OnGameOver comes once a round.
        if (gameManager is { gameEnd: false } game && World.Get<AppEvents>().HasFocus) // or it waits for the player
        {
            direction = Direction(game);
            game.Pass(Time.Delta, direction);
            player.Position = player.Position with { X = game.PlayerX };
            // Has to follow Pass, to see what was just caught, and precede OnGameOver, so that a
            // last catch is in the basket and on the counter by then.
            MoveItems(game);
            ShowTime(game.TimeLeft);
            if (game.gameEnd) OnGameOver(game);
        }
        figure.Stage.characterPos.Angles = new(0, -SideTurn * direction, 0); // the camera faces the figure
        basket.LeanBack(direction);
    }

    /// <summary>By the keys, of which the left one comes first, or else towards the pointer while it is held down.</summary>
    float Direction(LittleGameManager game)
    {
        var input = World.Get<Input>();
        if (input.IsDown(Key.A) || input.IsDown(Key.Left)) return -1;
        if (input.IsDown(Key.D) || input.IsDown(Key.Right)) return 1;
        if (!input.IsDown(PointerButton.Left)) return 0;
        return game.DirectionTo(spawnParent.FromScreen(input.PointerPosition).X, Time.Delta);
    }

    void ShowItem(DropItem dropped)
    {
        var shown = item.Build(spawnParent.Node).Get<FallingItem>()!;
        shown.Item = dropped;
        shown.icon.Path = icons[Random.Shared.Next(icons.Length)];
        falling.Add(shown);
    }

    void MoveItems(LittleGameManager game)
    {
        foreach (var shown in falling)
        {
            // Asked before gameEnd, or something caught in the final frame would be destroyed with
            // the rest.
            if (shown.Item.IsCaught) Catch(shown, game);
            else if (game.gameEnd) shown.Node.Destroy();
            else shown.Follow();
        }
        // Waits until the loop is over, because a list can't be changed while foreach goes through
        // it.
        falling.RemoveAll(static shown => shown.IsDestroyed || shown.Item.IsCaught);
        streakText.Node.Active = game.Streak >= ShortestStreak;
    }

    void Catch(FallingItem caught, LittleGameManager game)
    {
        // Ends the FallingItem's own work first; its node goes on into the basket's heap.
        caught.Rest();
        basket.Put(caught.Node);
        scoreGetText.Write(game.ItemGetAmount);
        scoreGetText.Node.Bounce(1.5f);
        streakText.Text = $"×{game.Streak}";
        streakText.Node.Bounce(1.6f);
        World.Get<Audio>().Play(AudioController.Find("catch/caught"), pitch: RisingNotes.PitchOf(game.Streak, HighestNote));
    }

    /// <summary>The last seconds are called out.</summary>
    void ShowTime(float left)
    {
        timeLeftText.Text = $"{left:0.0}";
        int seconds = (int)Math.Ceiling(left);
        // Seconds are rounded up, so 2.4 left counts as 3. As secondsShown only falls during a
        // round, a number is called once at most, and 0 is left out.
        if (seconds is 0 || seconds >= secondsShown) return;
        secondsShown = seconds;
        timeLeftText.Color = hurry;
        timeLeftText.Node.Bounce(1.5f);
        AudioController.Instance?.SetAudio("catch/tick", false, AudioState.Play);
    }

    void OnGameOver(LittleGameManager game)
    {
        Log.Info($"共获得{game.ItemGetAmount}个");
        gameUI.Active = streakText.Node.Active = false;
        // Compares with the old best, so it has to come before the update below. A tie is no new
        // best, and catching nothing while the best is 0 gives the last text.
        bestText.Text = game.ItemGetAmount > Kept.Best ? "今晚手气最旺的一回"
            : Kept.Best > 0 ? $"今晚最多接到 {Kept.Best} 个"
            : "福气还在天上，再来一次";
        Kept.Best = Math.Max(Kept.Best, game.ItemGetAmount);
        endUI.Show(basket, !game.HasMissed);
    }

    sealed class Memory
    {
        public int Best;
    }
}
