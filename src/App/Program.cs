/*
 * Runs the game from the command line to the exit code: 0 after a rehearsal or a finished game, 1
 * if the options call for an answer or no window opens. LocalGame starts loading before the window
 * opens; then Open fills the world, and one loop steps it until the window should close or
 * AppEvents is quitting. The world is disposed before Window.Close, and the game with its services
 * last.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using App;
using Engine;

const string Title = "灯火西行";
NativeHeap.Share();
NativeEnvironment.Prepare();
DataFolder.ProgramName = "legend";
StandFirm();
if (args is [Rehearsal.Argument])
{
    Resources.AddFolder(DataFolder.Content);
    Rehearsal.Play();
    return 0;
}
if (OperatingSystem.IsWindows()) KeepTraces(); // elsewhere, a terminal or ./play tells what went wrong
var options = new StartOptions(args);
if (options.Answer is { } answer)
{
    Console.Error.WriteLine(answer);
    MessageBox.Show(Title, answer);
    return 1;
}
bool hasWindow = options.HasWindow;
if (hasWindow) WarmUp.Begin();
using var game = new LocalGame(DataFolder.Content) { TestFight = options.Fight };
if (hasWindow && !OpenWindow()) return 1;
using (var world = new World())
{
    var events = world.Get<AppEvents>();
    bool hasLeft = false;
    // Cancel keeps the signal from ending the process at once. The handler runs on another thread,
    // so it posts Quit to the world; the loop then ends and Leave still runs.
    void EndOrderly(PosixSignalContext signal) { signal.Cancel = true; world.Post(events.Quit); }
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, EndOrderly);
    using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, EndOrderly);
    using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, EndOrderly); // the terminal was closed

    if (hasWindow)
    {
        Window.BeforeLoss(Leave);
        world.Get<Audio>().OpenDevice();
    }
    GameClient.DeviceLevel.CalcDeviceScore();
    if (!GraphicsCard.IsThere) world.Get<Drawing>().Quality = Quality.Low;
    game.Open(world);
    if (hasWindow)
    {
        Window.PlayFrame(world);
        WindowIcon.Set(Image.Load("icon")!);
        Log.Info($"[Start] The first picture came after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.00} s");
        Rehearsal.Begin(typeof(LocalGame).Assembly.Location);
    }
    while (!Window.ShouldClose && !events.IsQuitting)
        if (hasWindow) Window.PlayFrame(world);
        else PlayUnseen(world);
    Leave();

    // Reached from Window.BeforeLoss or after the loop, whichever comes first; hasLeft keeps the
    // farewell from being played twice. It steps the world, so it has to run before that is
    // disposed.
    void Leave()
    {
        if (hasLeft) return;
        hasLeft = true;
        LocalGame.Close(world);
    }
}
Window.Close();
return 0;

// The folder that the program was started in may be gone, or closed to its user. And without one, no other program can be started.
static void StandFirm() => Environment.CurrentDirectory = OperatingSystem.IsWindows() ? Environment.SystemDirectory : "/";

static void KeepTraces()
{
    string file = Path.Combine(DataFolder.User, "log.txt");
    Log.Written += new LogFile(file).Note;
    AppDomain.CurrentDomain.UnhandledException += (_, end) =>
    {
        var fault = (Exception)end.ExceptionObject;
        Log.Exception("[Start] The program ends", fault);
        MessageBox.Show(Title, $"游戏出错，只能关闭：{fault.Message}\n\n详细的记录在这里：\n{file}");
        Environment.Exit(1); // or the system says once more that it has ended
    };
}

static bool OpenWindow()
{
    // A refusal that throws is only logged; IsOpen decides whether the program goes on.
    try { Window.Open(1280, 720, Title, smoothEdges: GraphicsCard.IsThere, keepsPlace: true, onRefusal: TellOfDriver); }
    catch (InvalidOperationException fault) { Log.Error($"[Start] {fault.Message}"); }
    return Window.IsOpen;
}

static void TellOfDriver() => MessageBox.Show(Title, "游戏窗口无法打开：显卡驱动不支持OpenGL 3.3。请更新显卡驱动后再试。");

static void PlayUnseen(World world)
{
    const float frame = 1 / 60f;
    long begun = Stopwatch.GetTimestamp();
    world.Step(frame);
    // A frame has about 16.7 ms: after a step of 5 ms it sleeps some 11.7 ms, after one of 20 ms
    // not at all. The world still advances by 1/60 s, so slow steps make its time lag.
    if (TimeSpan.FromSeconds(frame) - Stopwatch.GetElapsedTime(begun) is { Ticks: > 0 } rest) Thread.Sleep(rest);
}
