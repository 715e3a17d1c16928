Realm.Services.Credential.Rounds = 100;
return args is ["--look", .. var wishes] ? Game.Tests.Look.Run(wishes) : Tests.TestRun.Run(args);
