namespace Ostrevia.Game;

/// <summary>How the loading of a service went. "Failed" ends the start, because the game cannot run without this service.</summary>
public enum LoadingState { NotLoaded, Loaded, Failed }

/// <summary>A service that has work to do behind the loading screen.</summary>
public interface IShouldInitializeOnGameLoad
{
    Task<LoadingState> Load();

    /// <summary>Returns the place of the service in the order of loading: one of the numbers in <see cref="LoadOrder"/>.</summary>
    int GetPriority() => LoadOrder.BeforeCity;
}
