// The current stage, its clock and the log belong to the process. So two projects share the samples, side by side.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
