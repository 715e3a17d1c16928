using System.Runtime.InteropServices;
using Engine;

DataFolder.ProgramName = "legend";
Resources.AddFolder(DataFolder.Content);
Window.Open(1280, 720, "Legend");
using (var world = new World())
{
    var events = world.Get<AppEvents>();
    void EndOrderly(PosixSignalContext signal) { signal.Cancel = true; world.Post(events.Quit); }
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, EndOrderly);
    using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, EndOrderly);

    var audio = world.Get<Audio>();
    audio.OpenDevice();
    audio.PlayMusic(Resources.Load<Sound>("sounds/music/title"), 3);
    while (!Window.ShouldClose && !events.IsQuitting) Window.PlayFrame(world);
}
Window.Close();
