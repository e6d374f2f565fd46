using BenchmarkDotNet.Running;

// Run with -c Release; without a filter it asks which benchmarks to run.
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
