/*
 * Starts a battle of nearly every mode, with or without the preparation board, and compares the
 * track that the audio plays with the one expected for the mode. A battle that is refused must
 * leave the town's music playing and not paused.
 */
using Game.Tests.Features;

namespace Game.Tests.Battle;

public sealed class BattleMusicTests : IDisposable
{
    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    static string? Music => World.Current.Get<Audio>().Music?.Path;

    /// <summary>Some begin at a drum from the board where the team is chosen, and some by themselves, as those of the story.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void EachKindOfBattleEndsTheMusicOfTheTown(bool hasDrum)
    {
        GameMode[] without = [GameMode.None, GameMode.Tutorial, GameMode.EvilArena];
        var team = PlayedLevel.TeamAtPace(30);
        foreach (var mode in Enum.GetValues<GameMode>().Except(without))
        {
            // The menu's track is put back in each round, or the music of the battle before could
            // pass for that of this one.
            AudioController.Instance!.PlayBgm(nameof(AudioName.Music_Menu));
            if (hasDrum) Preparation.StartBattle(Begin, static _ => { });
            else Begin(static _ => { });
            bool isBoss = mode is GameMode.WorldBoss or GameMode.GuildBoss;
            string expected = isBoss ? nameof(AudioName.Music_WorldBoss) : AudioController.BattleMusic;
            Assert.Equal((mode, AudioController.Find(expected)!.Path), (mode, Music));
            Client.Game.CloseMap();

            // The level must be set up before StartGame; onDone(true) then reports that the battle
            // has begun.
            void Begin(Action<bool> onDone)
            {
                Client.Game.SetUp(Duels.With(team), mode, team);
                Client.Game.StartGame("ArenaDay");
                onDone(true);
            }
        }
    }

    [Fact]
    public void ABattleThatIsRefusedLeavesTheTownItsMusic()
    {
        // Answering false is how a start reports that it was refused.
        Preparation.StartBattle(static onDone => onDone(false), static _ => { });
        Assert.Equal((AudioController.Find(AudioController.TownMusic)!.Path, false), (Music, World.Current.Get<Audio>().IsMusicPaused));
    }
}
