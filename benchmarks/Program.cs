using BenchmarkDotNet.Running;
using Ostrevia.Benchmarks;

// Run this with -c Release. "game" holds the real game against its limits, and "picture" shows it in low quality. "interface", "database" and
// "editor" measure these parts of it, "buildings" the work of 300 buildings, "plates" 100 plates, and "traffic" that of a full city, or with a number so many hours of it. "traffic cities" watches the
// traffic of many cities for so many minutes each, or only of the folders and random seeds that follow. "show-me" walks all guidance, in cities
// of the given levels or folders. "trips" plays so many random flights, with a seed if one follows. "visits" makes so many visits, from the
// city in a folder if one follows. Everything else goes to the small benchmarks, which ask without a filter which of them to run.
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
