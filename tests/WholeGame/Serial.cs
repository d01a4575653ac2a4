// The current stage, its clock and the log belong to the process. So several projects play the whole game, side by side.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
