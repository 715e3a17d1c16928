/*
 * Draws each wanted move of each wanted hero as one row of ten figures, posed at even steps
 * through its clip.
 */
namespace Game.Tests.Hero;

/// <summary>Moves as strips of moments, a line each. HEROES="8001 9005" MOVES="attack1 skill0" says whose and which.</summary>
static class MoveStrips
{
    const int Moments = 10;

    [Sheet]
    static void MoveStrip(Studio studio)
    {
        studio.SignIn();
        string[] moves = Wanted("MOVES") ?? ["attack0", "attack1", "skill0", "skill1", "skill2", "death"];
        var rows = from hero in Wanted("HEROES") ?? ["8001"] from move in moves select (Id: int.Parse(hero), Move: move);
        // Strip yields Moments figures, so inRow has to be the same number or the moves would run
        // into each other's lines.
        Lineup.Draw(studio, [.. rows.SelectMany(static row => Strip(row.Id, row.Move))], inRow: Moments, apart: 3.4f, scale: 1.15f);
    }

    static string[]? Wanted(string variable) => Environment.GetEnvironmentVariable(variable)?.Split(' ');

    static IEnumerable<Node> Strip(int id, string move)
    {
        for (int moment = 0; moment < Moments; moment++)
        {
            // Built anew each time, as all ten stand in the picture together.
            var figure = GameUtils.LoadHeroTemplate(id)!.Build();
            float length = figure.GetBelow<Animator>()!.ClipLength(move);
            // Takes the middle of each tenth: a clip of 2 seconds is shown at 0.1, 0.3 and so on
            // to 1.9.
            yield return Lineup.Pose(figure, move, length * (moment + 0.5f) / Moments, turn: 125);
        }
    }
}
