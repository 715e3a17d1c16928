@rem Runs all tests on Windows, or those with one of the words in their names or rows: test Audio Mount SellDialog
@setlocal
@set words=%*
@set result=8
@dotnet build "%~dp0Legend.slnx" -c Release -v q
@if not %errorlevel%==0 exit /b 1
@for %%p in (Engine Framework Realm Game) do @call :run %%p
@if %result%==8 echo No test has one of these words in its name.
@exit /b %result%

:run
@dotnet "%~dp0artifacts\bin\%1.Tests\release\%1.Tests.dll" %words% 2>"%~dp0artifacts\%1.log"
@set code=%errorlevel%
@if %code%==8 exit /b
@if %result%==8 set result=0
@if not %code%==0 set result=1
@exit /b
