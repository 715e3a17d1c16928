// The host, the log and the resources are shared by the whole process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
