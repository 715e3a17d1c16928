using Game.Tests;
using GameClient;

Realm.Services.Credential.Rounds = 100;
TestRun.AfterFailure = static () =>
{
    Replaced.UndoAll();
    if (Client.Ins != null) Client.Ins.World.Dispose();
};
return args is ["--look", .. var wishes] ? Look.Run(wishes) : TestRun.Run(args);
