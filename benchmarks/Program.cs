using BenchmarkDotNet.Running;
using Ostrevia.Benchmarks;

// Run this with -c Release and one of these words. "game" holds the real game against its limits. "picture" shows the game in low quality.
// "interface", "database", "editor", "buildings" and "plates" each measure one part of it. "traffic" measures the traffic of a full city, and
// "traffic HOURS" plays it for so long. "traffic cities MINUTES" watches the traffic of many cities, or only of the folders and random seeds
// that follow. "show-me" asks for the way to everything, in cities of the levels or folders that follow. "trips COUNT" plays random flights,
// and a seed may follow. "visits COUNT" visits other cities, and the folder of the player's city may follow. All other words go to the small
// benchmarks. Without any word, these ask which of them to run.
if (args is ["game", .. var words]) Environment.ExitCode = GameBenchmark.Run(words);
else if (args is [Measuring.Command, var folder, var now, .. var figures]) Measuring.Run(folder, DateTimeOffset.Parse(now), figures);
else if (args is ["picture", .. var views]) PictureBenchmark.Run(views);
else if (args is ["buildings"]) BuildingsBenchmark.Run();
else if (args is ["visits", var visits, .. var city]) VisitsBenchmark.Run(int.Parse(visits), city.FirstOrDefault());
else if (args is ["plates"]) PlatesBenchmark.Run();
else if (args is ["interface"]) InterfaceBenchmark.Run();
else if (args is ["database"]) DatabaseBenchmark.Run();
else if (args is ["editor"]) EditorBenchmark.Run();
else if (args is ["traffic"]) TrafficBenchmark.MeasureFrame();
else if (args is ["traffic", "cities", var minutes, .. var folders]) CityTrafficBenchmark.Run(int.Parse(minutes), folders);
else if (args is ["traffic", var hours]) TrafficBenchmark.PlayDay(int.Parse(hours));
else if (args is ["show-me", .. var cities]) Environment.ExitCode = ShowMeBenchmark.Run(cities);
else if (args is ["trips", var flights]) new TripsBenchmark(int.Parse(flights), seed: 1).Run();
else if (args is ["trips", var count, var seed]) new TripsBenchmark(int.Parse(count), int.Parse(seed)).Run();
else BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
