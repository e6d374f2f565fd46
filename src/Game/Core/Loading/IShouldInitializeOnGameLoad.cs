namespace Ostrevia.Game;

/// <summary>Failed ends the start: without this service there is no game.</summary>
public enum LoadingState { NotLoaded, Loaded, Failed }

/// <summary>A service with work to do behind the loading screen.</summary>
public interface IShouldInitializeOnGameLoad
{
    Task<LoadingState> Load();

    /// <summary>A <see cref="LoadOrder"/>.</summary>
    int GetPriority() => LoadOrder.BeforeCity;
}
