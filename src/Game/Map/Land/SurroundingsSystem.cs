using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>Adds the scenery that stands around every city and never changes.</summary>
public sealed class SurroundingsSystem(World world) : IShouldInitializeOnGameLoad
{
    // The work begins at once, on another thread, while the other services are created.
    readonly Task<Surroundings> _surroundings = Task.Run(() => new Surroundings());

    async Task<LoadingState> IShouldInitializeOnGameLoad.Load()
    {
        world.Add(await _surroundings);
        return LoadingState.Loaded;
    }
}

public static class SurroundingsSystemRegistrator
{
    public static void AddSurroundingsSystem(this ServicesSystem services)
    {
        if (services.Get<Stage>().Display.IsWatched) services.AddToLoadSequence(services.New<SurroundingsSystem>());
    }
}
