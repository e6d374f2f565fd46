using BenchmarkDotNet.Running;
using Ostrevia.Benchmarks;

// Run with -c Release. "frame" measures a late city in its window; all else goes to the small benchmarks, which ask
// without a filter which of them to run.
if (args is ["frame"]) FrameBenchmark.Run();
else BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
