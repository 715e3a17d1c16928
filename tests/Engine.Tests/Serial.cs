// Resources, the log and the window are shared by the whole process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
