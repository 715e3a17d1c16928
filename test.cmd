@rem Runs all tests on Windows, or those with a word in their names: test Audio
@if "%~1"=="" (dotnet test "%~dp0Legend.slnx") else dotnet test "%~dp0Legend.slnx" --filter "FullyQualifiedName~%~1"
