namespace OrvPlugin.Tests.Lua;

// There is one environment for the whole process, and other tests count the lines of the log.
[CollectionDefinition("Lua", DisableParallelization = true)]
public sealed class LuaCollection;
