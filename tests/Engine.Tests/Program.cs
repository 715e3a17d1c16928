// Runs the tests and returns their result as the exit code.
return Tests.TestRun.Run(args);
