@rem Opens the game on Windows, which needs the .NET SDK 10.
@rem   --watch  in front: what is changed in the code while the game runs is seen in it
@setlocal
@set DOTNET_WATCH_RESTART_ON_RUDE_EDIT=1
@set how=run --project "%~dp0src\App" -c Release
@set words=%*
@if "%~1"=="--watch" set how=watch --project "%~dp0src\App" -c Debug
@if "%~1"=="--watch" set words=%words:*--watch=%
@dotnet %how% -- %words%
@rem Or a window that a double click has opened would close with what it says.
@if not %errorlevel%==0 pause
