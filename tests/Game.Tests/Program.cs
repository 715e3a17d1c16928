using Game.Tests;
using Game.Tests.Battle;
using Game.Tests.Steady;

Engine.NativeHeap.Share(); // as the game does, so that long walks tell its memory
Realm.Services.Credential.Rounds = 100;
SameFrames.BeginAnew();
TestRun.AfterFailure = static () =>
{
    Replaced.UndoAll();
    if (Client.Ins != null) Client.Ins.World.Dispose();
};
return args switch
{
    ["--look", .. var wishes] => Look.Run(wishes),
    ["--steady", .. var days] => SteadyRun.Run(days),
    [Course.Command, var level] => Course.Tell(level),
    _ => TestRun.Run(args),
};
