@rem Opens the game on Windows, which needs the .NET SDK 10.
@dotnet run --project "%~dp0src\App" -- %*
