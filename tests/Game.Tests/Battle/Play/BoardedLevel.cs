using System.Numerics;

namespace Game.Tests.Battle;

using Hero = Game.Hero;

/// <summary>A level under its board, at the moment when its first wave stands. Nobody can fall, or casts unless told to.</summary>
public abstract class BoardedLevel : IDisposable
{
    private protected readonly SignedInStage stage;

    protected BoardedLevel(Account account = Account.Tester)
    {
        stage = new(account);
        BattleRandom.Seed(Luck.Of());
    }

    protected static AdventurePlayBoard Board => (AdventurePlayBoard)GameModeBase.gameUIInterface!;
    protected static GameManager Driver => PlayedLevel.Driver;
    protected static float Speed => World.Current.Time.Scale;
    protected static Camera Camera => World.Current.Get<Drawing>().MainCamera!;

    static Input Input => World.Current.Get<Input>();

    // The switches are saved on the device, which all tests share.
    public void Dispose()
    {
        Client.Game.Mode = GameMode.Campaign;
        Client.Game.IsBoostFight = Client.Game.IsAutoFight = false;
        stage.Dispose();
    }

    /// <summary>The texts that float over the scene.</summary>
    protected static string[] Floating() =>
        [.. Studio.Find<HUDText>(UI.HUD.Node).Where(static text => !text.isMenu).Select(static text => text.txtHUD.Text)];

    protected static Vector2 Seen(Vector3 place) => Camera.ToScreen(place).AsVector2();

    protected void Enter(int mapID = 1001, int teamLevel = 30)
    {
        PlayedLevel.Rehearse(Client.Campaign[mapID]!, PlayedLevel.TeamAtPace(teamLevel));
        AwaitWave();
    }

    protected void AwaitWave()
    {
        PlayedLevel.Until(static () => !Driver.NotInBattle && CharacterManager.Everybody(CharacterUnion.Union_4).ToList().Count > 0);
        foreach (var enemy in Enemy.enemies) enemy.characterHealth.ResetLife(1e8f);
        foreach (var character in CharacterManager.Everybody().ToList())
        foreach (var slot in character.characterSkill.skillSlots)
            slot.currentCD = slot.CD = 900;
        foreach (var hero in Hero.Party) hero.characterHealth.ResetLife(1e8f);
        stage.Run(1);
    }

    /// <summary>Presses at the first of some points of the screen, moves over the others and lets go at the last.</summary>
    protected void Drag(params Vector2[] way)
    {
        Input.FeedPointer(way[0]);
        stage.Run(0);
        Input.Feed(PointerButton.Left, true);
        foreach (var point in way)
        {
            Input.FeedPointer(point);
            stage.Run(0.05f);
        }
        Input.Feed(PointerButton.Left, false);
        stage.Run(0);
    }
}
