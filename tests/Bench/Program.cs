/*
 * Chooses by the arguments between a single run in this process and the table of measurements. The
 * bare window and the returning player come before the shared set-up, while the host's run comes
 * after it, as it needs the content folder and the settings. Otherwise the rows are created and
 * either one is printed by name or the table is.
 */
using Bench;
using Engine;

if (args is ["--bare-window"]) return BareWindow.Open();
if (args is ["--register"] or ["--return"]) return ReturningRow.PlayOnce(isNew: args[0] == "--register");

Log.InfoEnabled = false;
Engine.Tests.DrawnFrames.SmoothEdges = false; // as the game has it without a graphics card
Resources.AddFolder(DataFolder.Content);
OrvPlugin.Security.SettingsAES.Use(new Game.Tests.TestSettings(), new byte[32]);
if (args is ["--host"]) return HostRow.StartOnce();
Measurement[] rows =
[
    new InterfaceRow(), new FullScreenRow(), new FiguresRow(), new SteppingRow(), new StartRow(), new ReturningRow(),
    new JsonRow(), new RequestsRow(), new ResidentsRow(), new HostRow(), new StateRow(),
    new ListRow(), new DialogRow(), new ScreensRow(), new HeroesRow(), new TenMinutesRow(),
    new FightRow(), new FightSharesRow(), new FightMixRow(),
    new DrawnTitleRow(), new DrawnMenuRow(), new DrawnHeroRow(), new DrawnChapterRow(), new DrawnTeamRow(), new DrawnTowerRow(),
    new DrawnCrowdRow(), new DrawnSceneRow(),
    new DrawnCityByDayRow(), new DrawnCityByNightRow(), new CityRow(),
    new DrawnLevelRow(), new BossRoomRow(), new LevelRow(),
    new DrawnTapMergeRow(), new DrawnMergeBlockRow(), new DrawnShootMergeRow(), new DrawnCatchRow(), new CasualVisitRow(),
];
// The name must be the exact class name of a separate measurement, or First throws.
if (args is [SeparateMeasurement.Argument, var name])
    return rows.OfType<SeparateMeasurement>().First(row => row.GetType().Name == name).Print();
// A row is taken if its class name holds every word, in any case: "drawn merge" takes three rows.
// Without arguments it takes them all.
return Table.Print(rows.Where(row => args.All(word => row.GetType().Name.Contains(word, StringComparison.OrdinalIgnoreCase)))) ? 0 : 1;
