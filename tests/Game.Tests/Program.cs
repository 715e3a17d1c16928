using Engine;
using Game.Tests;

Realm.Services.Credential.Rounds = 100;
TestRun.AfterFailure = static () =>
{
    Replaced.UndoAll();
    World.Current?.Dispose();
};
return args is ["--look", .. var wishes] ? Look.Run(wishes) : TestRun.Run(args);
